import type { FocusScope } from "../../model";

/** The ids of the surrounding groups, the nearest first. */
export function groupIdsOf(start: FocusScope | null | undefined): string[] {
  const ids: string[] = [];
  for (let scope = start; scope; scope = scope.parent) if (scope.groupId) ids.push(scope.groupId);
  return ids;
}
