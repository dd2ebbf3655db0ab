import type { Navigator } from "@sunvale/foundation/navigation/model";
import { Fragment, type ReactNode, useRef } from "react";

export interface TransitionScene {
  key: string;
  element: ReactNode;
}

/** Which scenes are held after a navigation; the last one is drawn. */
export function nextScenes(
  scenes: TransitionScene[],
  action: Navigator["previousAction"],
  scene: TransitionScene,
): TransitionScene[] {
  if (action === "PUSH") return [...scenes, scene];
  if (action === "POP") return scenes.length > 1 ? scenes.slice(0, -1) : scenes;
  // Nothing is left to go back to.
  if (action === "REPLACE") return [scene];
  return scenes;
}

/** Every change of scene mounts a fresh screen. */
export function TVTransitioner({
  navigator,
  children,
}: {
  navigator: Pick<Navigator, "key" | "previousAction">;
  children?: ReactNode;
}) {
  const { key, previousAction } = navigator;
  const held = useRef({ key, scenes: [{ key, element: children }] });
  if (held.current.key !== key) {
    const scenes = nextScenes(held.current.scenes, previousAction, { key, element: children });
    held.current = { key, scenes };
  }
  const scene = held.current.scenes.at(-1);
  return <Fragment key={scene?.key}>{scene?.element}</Fragment>;
}
