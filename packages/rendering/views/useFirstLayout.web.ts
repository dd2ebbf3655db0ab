import { useLayoutEffect, useRef } from "react";

/**
 * In a page the layout is complete as soon as a view is mounted. The toolkit's own event comes some frames later, and
 * until then the viewer would see a component without the focus.
 */
export function useFirstLayout(report: (() => void) | undefined): undefined {
  const first = useRef(report);
  useLayoutEffect(() => first.current?.(), []);
}
