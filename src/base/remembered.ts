/** Makes the answer for each name once. For the few things that take long to make and are never many. */
export function remembered<Answer>(make: (name: string) => Answer): (name: string) => Answer {
  const answers = new Map<string, Answer>();
  return (name) => {
    const answer = answers.get(name) ?? make(name);
    answers.set(name, answer);
    return answer;
  };
}
