/** Calls back for each connected group of cells with a value. The array of their indices is reused after the call. */
export function eachPart(values, width, value, call) {
  const isLeft = new Uint8Array(values.length);
  for (let index = 0; index < values.length; index++) isLeft[index] = values[index] === value ? 1 : 0;
  const part = new Int32Array(values.length);
  for (let start = isLeft.indexOf(1); start !== -1; start = isLeft.indexOf(1, start)) {
    let count = 0;
    const reach = (index) => {
      if (!isLeft[index]) return;
      isLeft[index] = 0;
      part[count++] = index;
    };
    reach(start);
    for (let next = 0; next < count; next++) {
      const index = part[next];
      const column = index % width;
      reach(index - width);
      reach(index + width);
      if (column > 0) reach(index - 1);
      if (column < width - 1) reach(index + 1);
    }
    call(part.subarray(0, count));
  }
}

export function countParts(values, width) {
  let count = 0;
  eachPart(values, width, true, () => count++);
  return count;
}
