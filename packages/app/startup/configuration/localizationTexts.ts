import type { RemoteConfigurations } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { within } from "@sunvale/foundation/events/timeLimit";
import { coreAppLogger } from "@sunvale/foundation/logging/loggers";
import { appStore } from "@sunvale/foundation/store/appStore";
import { fetchFileOnce } from "./configurationParts";

/** Less than the limit for the whole configuration, which can be used without these texts. */
const TEXTS_TIMEOUT = 10_000;

const logger = coreAppLogger.addSubsystem("localizations");

/** Requests the text files early, while other files are still loading. */
export function requestTexts({ localizations }: RemoteConfigurations): void {
  for (const texts of Object.values(localizations ?? {})) {
    if (typeof texts === "string") fetchFileOnce(texts);
  }
}

async function fetchTexts(language: string, url: string): Promise<Record<string, unknown>> {
  const answer = await within(TEXTS_TIMEOUT, fetchFileOnce(url)).catch(() => undefined);
  if (isRecord(answer)) return answer;
  logger.warning({ message: `The texts for "${language}" cannot be had`, data: { url } });
  const { localizations } = appStore.get("remoteConfigurations");
  const known = isRecord(localizations) ? ownMember(localizations, language) : undefined;
  return isRecord(known) ? known : {};
}

/** Replaces the address of each language's text file by its texts, and keeps the order of the languages. */
export async function withLocalizationTexts(
  remoteConfigurations: RemoteConfigurations,
): Promise<RemoteConfigurations> {
  const { localizations } = remoteConfigurations;
  if (!isRecord(localizations)) return remoteConfigurations;
  const entries = await Promise.all(
    Object.entries(localizations).map(async ([language, texts]) => [
      language,
      typeof texts === "string" ? await fetchTexts(language, texts) : texts,
    ]),
  );
  return { ...remoteConfigurations, localizations: Object.fromEntries(entries) };
}
