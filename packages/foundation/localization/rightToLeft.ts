import { RTL_LANGUAGES } from "@sunvale/host/appIdentity";
import { getHost } from "@sunvale/host/current";
import { useMemo } from "react";
import { useSelector } from "react-redux";
import type { StoreState } from "../store/model";

/** The device's language as a list of one; empty when the device names none. */
export function getDeviceLocales(): string[] {
  const [language] = getHost().localeIdentifier.split("_");
  if (!language) return [];
  // Android's old name for Hebrew
  return [language === "iw" ? "he" : language];
}

/** Whether the language in which the device shows these texts runs from right to left. */
export function getIsRTLFromLocalizations(localizations: unknown): boolean {
  const languages = Object.keys(localizations ?? {});
  const shown = getDeviceLocales().find((language) => languages.includes(language));
  return RTL_LANGUAGES.has(shown ?? languages[0]);
}

/** Follows the device's language, not the one that the viewer chose in the app. */
export function useIsRTL(): boolean {
  const localizations = useSelector(
    (state: StoreState) => state.remoteConfigurations?.localizations,
  );
  return useMemo(() => getIsRTLFromLocalizations(localizations), [localizations]);
}

export const applyRTLStylesIfNeeded = <Style extends object>(
  style: Style,
  isRTL: boolean,
): Style | (Style & { flexDirection: "row-reverse" }) =>
  isRTL ? { ...style, flexDirection: "row-reverse" } : style;
