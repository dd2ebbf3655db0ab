import { useState } from "react";

export type Status = "placeholder" | "default" | "focused";

/** How the bar stands there; without a text it shows what could be typed. */
export function useStatus(query: string) {
  const [status, setStatus] = useState<Status>("placeholder");
  return {
    status,
    setStatusDefault: () => setStatus("default"),
    setStatusFocused: () => setStatus("focused"),
    resetStatus: () => setStatus(query ? "default" : "placeholder"),
  };
}
