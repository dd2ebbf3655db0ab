type RunInTurn = <Result>(run: () => Promise<Result>) => Promise<Result>;

/** For operations that read and then write the same values: each begins once the one before it has ended. */
export function createQueue(): RunInTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (run) => {
    const result = last.then(run);
    last = result.catch(() => {});
    return result;
  };
}
