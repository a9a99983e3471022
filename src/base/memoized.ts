/** Caches the result for each name, without limit. */
export function memoized<Answer>(make: (name: string) => Answer): (name: string) => Answer {
  const answers = new Map<string, Answer>();
  return (name) => {
    const answer = answers.get(name) ?? make(name);
    answers.set(name, answer);
    return answer;
  };
}
