/*
 * Puts its children in an element that the page's focus engine knows from mount to unmount; the
 * engine reads the props through the ref at each move, so a redraw registers nothing again.
 */
import { useLayoutEffect, useRef } from "react";
import { useLatest } from "../useLatest";
import type { FocusViewProps } from "./contract";
import { focusEngine } from "./pageEngine";

/** Takes no room of its own in the page. */
const style = { display: "contents" };

export function FocusView(props: FocusViewProps) {
  const element = useRef<HTMLDivElement>(null);
  const latest = useLatest(props);
  useLayoutEffect(
    () => (element.current ? focusEngine.add(element.current, latest) : undefined),
    [],
  );
  return (
    <div ref={element} style={style}>
      {props.children}
    </div>
  );
}
