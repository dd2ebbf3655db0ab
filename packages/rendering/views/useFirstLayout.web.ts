import { useLayoutEffect, useRef } from "react";

/**
 * A page has laid out whatever it shows. The toolkit tells that some frames late, and until then the viewer
 * would see a component without the focus.
 */
export function useFirstLayout(report: (() => void) | undefined): undefined {
  const first = useRef(report);
  useLayoutEffect(() => first.current?.(), []);
}
