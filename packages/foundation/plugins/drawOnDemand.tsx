import { type ComponentType, useEffect, useState } from "react";
import { messageOf } from "../values/messageOf";
import { onDemand, type Purpose } from "./onDemand";

/**
 * Thrown if a component's code cannot be loaded. The whole app shows the error, since other screens may need the same
 * code.
 */
export class MissingCodeError extends Error {}

type Outcome = "waiting" | "loaded" | MissingCodeError;

/**
 * Makes a component whose code is loaded when it is first drawn. Until then it draws nothing; later it is drawn at
 * once. If loading fails, drawing it throws, and the next drawing tries again. The toolkit's own function would draw
 * nothing for 300 ms even if the code is already there.
 */
export function drawOnDemand<Props extends object>(
  importComponent: () => Promise<ComponentType<Props>>,
  purpose?: Purpose,
): ComponentType<Props> {
  let Loaded: ComponentType<Props> | undefined;
  const load = onDemand(async () => {
    Loaded = await importComponent();
  }, purpose);

  return function OnDemand(props) {
    const [outcome, setOutcome] = useState<Outcome>(Loaded ? "loaded" : "waiting");
    // biome-ignore lint/correctness/useExhaustiveDependencies: the code may arrive after the first drawing, and before this
    useEffect(() => {
      if (outcome === "loaded") return;
      let isDrawn = true;
      const end = (ended: Outcome) => {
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
