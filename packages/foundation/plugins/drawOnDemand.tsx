import { type ComponentType, useEffect, useState } from "react";
import { messageOf } from "../values/messageOf";

type Load = () => Promise<unknown>;

/**
 * Thrown if a component's code cannot be loaded. The whole app shows the error, since other screens may need the same
 * code.
 */
export class MissingCodeError extends Error {}

/** The components that have not been needed so far, by the function that loads each. */
const ahead = new Set<Load>();

/**
 * Makes a component whose code is loaded when it is first drawn. Until then it draws nothing; later it is drawn at
 * once. If loading fails, drawing it throws, and the next drawing tries again. The toolkit's own function would draw
 * nothing for 300 ms even if the code is already there.
 */
export function drawOnDemand<Props extends object>(
  importComponent: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let Loaded: ComponentType<Props> | undefined;
  let request: Promise<void> | undefined;

  const load = () => {
    ahead.delete(load);
    request ??= importComponent().then(
      (Component) => {
        Loaded = Component;
      },
      (error: unknown) => {
        request = undefined;
        throw error;
      },
    );
    return request;
  };
  ahead.add(load);

  return function OnDemand(props) {
    const [outcome, setOutcome] = useState<"waiting" | "loaded" | MissingCodeError>("waiting");
    useEffect(() => {
      if (Loaded) return;
      let isDrawn = true;
      const end = (ended: typeof outcome) => {
        if (isDrawn) setOutcome(ended);
      };
      load().then(
        () => end("loaded"),
        (reason: unknown) => end(new MissingCodeError(messageOf(reason))),
      );
      return () => {
        isDrawn = false;
      };
    }, []);
    if (typeof outcome === "object") throw outcome;
    return Loaded ? <Loaded {...props} /> : null;
  };
}

/**
 * Loads one component that has not been needed yet; returns whether there was one. A failure is ignored, because the
 * component is loaded again when it is drawn.
 */
export async function loadOneAhead(): Promise<boolean> {
  const [load] = ahead;
  if (!load) return false;
  await load().catch(() => undefined);
  return true;
}
