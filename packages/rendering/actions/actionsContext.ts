import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { createContext } from "react";

export interface ActionsContextValue {
  /** The action plugins by identifier; an empty list when the app has no plugins. */
  actions: Record<string, PluginRecord> | PluginRecord[];
}

export const ActionsContext = createContext<ActionsContextValue | undefined>(undefined);
