import { type ComponentType, useEffect, useState } from "react";
import { messageOf } from "../values/messageOf";

type Load = () => Promise<unknown>;

/** Thrown for code that cannot be had. The whole app says so: other screens may need the same code. */
export class MissingCodeError extends Error {}

/** The loads of all that no one has needed so far. */
const ahead = new Set<Load>();

/**
 * Makes a component whose code arrives when it is first drawn: once the code is there it is drawn at once,
 * before that nothing is. Code that cannot be had fails where it is drawn, and the next drawing asks again.
 * The toolkit's own way stays empty for 300 ms even when the code is there.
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

/** Loads one component that nobody has needed yet; tells whether there was one. What fails is asked for when it is drawn. */
export async function loadOneAhead(): Promise<boolean> {
  const [load] = ahead;
  if (!load) return false;
  await load().catch(() => undefined);
  return true;
}
