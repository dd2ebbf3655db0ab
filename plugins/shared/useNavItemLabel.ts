import type { NavItem } from "@sunvale/config/formats";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";

/** What a menu calls one of its items, in the viewer's language where that has a word for it. */
export function useNavItemLabel({ localizations, title }: NavItem): string | undefined {
  return useLocalizedStrings({ localizations }).localized_label || title;
}
