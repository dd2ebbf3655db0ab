import type { NavItem } from "@sunvale/config/formats";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";

/** The label of a menu item, translated where the item has a text in the viewer's language. */
export function useNavItemLabel({ localizations, title }: NavItem): string | undefined {
  return useLocalizedStrings({ localizations }).localized_label || title;
}
