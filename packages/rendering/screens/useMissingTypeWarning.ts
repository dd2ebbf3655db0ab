import { useEffect } from "react";
import { riverLogger } from "./loggers";

/** Names a component type that no plugin draws, such as a misspelt one. */
export function useMissingTypeWarning(componentType: string, isMissing: boolean): void {
  useEffect(() => {
    if (!isMissing) return;
    const message = `Component ${componentType} is null - skipping rendering`;
    riverLogger.warning({ message, data: { componentType } });
  }, [isMissing, componentType]);
}
