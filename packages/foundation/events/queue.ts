type RunInTurn = <Result>(run: () => Promise<Result>) => Promise<Result>;

/** Runs operations one after the other, for those that read and then write the same values. */
export function createQueue(): RunInTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (run) => {
    const result = last.then(run);
    last = result.catch(() => {});
    return result;
  };
}
