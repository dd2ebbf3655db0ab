/** Milliseconds that the start waits for anything that is not essential. */
export const START_TIMEOUT = 5000;

/** Milliseconds. A timer with a longer time ends at once. */
export const LONGEST_TIMER = 2 ** 31 - 1;

/** Milliseconds within which two presses of a heart count as one. */
export const DOUBLE_PRESS = 450;

export const wait = (milliseconds = 200) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** Rejects when the work takes longer than this. The work itself goes on, but its result is ignored. */
export async function within<Result>(milliseconds: number, work: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    const error = new Error(`no answer within ${milliseconds / 1000} s`);
    timer = setTimeout(() => reject(error), milliseconds);
  });
  try {
    return await Promise.race([work, limit]);
  } finally {
    clearTimeout(timer);
  }
}
