import { RTL_LANGUAGES } from "@sunvale/host/appIdentity";
import { getHost } from "@sunvale/host/current";
import { useMemo } from "react";
import { useSelector } from "react-redux";
import type { OrvoStore } from "../store/appStore";
import type { StoreState } from "../store/model";
import { modernCode } from "./inLanguage";

/** The device's language as a list of one; empty when the device names none. */
export function getDeviceLocales(): string[] {
  const [language] = getHost().localeIdentifier.split("_");
  return language ? [modernCode(language)] : [];
}

/** Whether the language in which the device shows these texts runs from right to left. */
export function getIsRTLFromLocalizations(localizations: unknown): boolean {
  const languages = Object.keys(localizations ?? {}).map(modernCode);
  const shown = getDeviceLocales().find((language) => languages.includes(language));
  return RTL_LANGUAGES.has(shown ?? languages[0]);
}

/**
 * Keeps the device's reading direction equal to the app's. Listeners of the store that subscribe later find the new
 * direction.
 */
export function followReadingDirection({ getState, subscribe }: OrvoStore): void {
  let isRTL: boolean | undefined;
  const follow = () => {
    const wasRTL = isRTL;
    isRTL = getIsRTLFromLocalizations(getState().remoteConfigurations.localizations);
    if (isRTL !== wasRTL) getHost().setReadingDirection(isRTL ? "rtl" : "ltr");
  };
  follow();
  subscribe(follow);
}

const selectLocalizations = (state: StoreState) => state.remoteConfigurations?.localizations;

/** Depends on the device's language, not on the one that the viewer chose in the app. */
export function useIsRTL(): boolean {
  const localizations = useSelector(selectLocalizations);
  return useMemo(() => getIsRTLFromLocalizations(localizations), [localizations]);
}

export const applyRTLStylesIfNeeded = <Style extends object>(
  style: Style,
  isRTL: boolean,
): Style | (Style & { flexDirection: "row-reverse" }) =>
  isRTL ? { ...style, flexDirection: "row-reverse" } : style;
