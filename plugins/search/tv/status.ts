import { useState } from "react";

export type Status = "placeholder" | "default" | "focused";

/** The state of the bar, which selects its styles. Without a text the bar shows the placeholder. */
export function useStatus(query: string) {
  const [status, setStatus] = useState<Status>("placeholder");
  return {
    status,
    setStatusDefault: () => setStatus("default"),
    setStatusFocused: () => setStatus("focused"),
    resetStatus: () => setStatus(query ? "default" : "placeholder"),
  };
}
