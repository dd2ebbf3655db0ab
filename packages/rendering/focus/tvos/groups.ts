import type { FocusScope } from "../../model";

/** The groups that something lies in, the nearest first. */
export function groupIdsOf(start: FocusScope | null | undefined): string[] {
  const ids: string[] = [];
  for (let scope = start; scope; scope = scope.parent) if (scope.groupId) ids.push(scope.groupId);
  return ids;
}
