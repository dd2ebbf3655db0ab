import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { valueAt } from "@sunvale/foundation/values/path";
import { isTV } from "@sunvale/host/platform";
import { useMemo, useState } from "react";
import { useActionPlugin } from "../../actions/useActions";
import { useEntryActionState } from "../../actions/useEntryActionState";

export interface ImageSource {
  uri: string;
  maxWidth?: number;
  maxHeight?: number;
}

/** An action's picture for a state of the element. A list holds the plain picture and the focused one. */
export function extractAsset(isTouch: boolean, asset: unknown, state: string): string | undefined {
  if (typeof asset === "string") return asset;
  // On phones a list holds variants of one picture.
  const [plain, focused = plain] = Array.isArray(asset) ? asset : [];
  const pictures = Array.isArray(asset)
    ? { default: plain, focused: isTouch ? plain : focused }
    : asset;
  const picture = valueAt(pictures, [state]) ?? valueAt(pictures, ["default"]);
  return typeof picture === "string" ? picture : undefined;
}

export interface ImageSourceOptions {
  uri?: string | null;
  entry?: FeedEntry;
  /** The element's other properties: `source` may name an action plugin, which has a picture for each `state`. */
  otherProps?: { source?: { context?: string; uri?: string }; state?: string };
}

/** The picture of an action, or the element's own if the app does not have the action. */
export function useImageSource({
  uri,
  entry,
  otherProps: { source, state } = {},
}: ImageSourceOptions): ImageSource | null {
  const action = useActionPlugin(source?.context);
  const [entryState] = useEntryActionState(action, entry);
  const isOfAction = action && state;
  const address = isOfAction ? extractAsset(!isTV(), entryState?.asset, state) : uri || source?.uri;
  return address ? { uri: address } : null;
}

/** The same with a placeholder, which also replaces a picture that has failed (`showDefault`). */
export function useImageSourceWithDefault({
  showDefault = false,
  placeholderImage = "",
  ...options
}: ImageSourceOptions & { showDefault?: boolean; placeholderImage?: string }): ImageSource {
  const source = useImageSource(options);
  return showDefault || !source ? { uri: placeholderImage } : source;
}

interface MaxSize {
  maxWidth: number;
  maxHeight: number;
}

/** Whether a picture that has failed shows its placeholder, is being requested again, or has loaded at last. */
export type Recovery = "failed" | "retried" | "loaded";

/** The picture at the address, or the placeholder if there is no address or the picture does not load. */
export function useRetriedSource(
  uri: string,
  placeholderImage: string,
  { maxWidth, maxHeight }: Partial<MaxSize>,
) {
  // A reused cell shows another picture, so a failure belongs to one address only.
  const [last, setLast] = useState<{ uri: string; recovery?: Recovery }>({ uri });
  const recovery = last.uri === uri ? last.recovery : undefined;
  const shown = recovery === "failed" ? placeholderImage : uri || placeholderImage;
  const source = useMemo<ImageSource>(
    () => ({ uri: shown, ...(maxWidth && { maxWidth, maxHeight }) }),
    [shown, maxWidth, maxHeight],
  );
  const { fail, retry, arrive } = useMemo(() => {
    const become = (next: Recovery) => () => setLast({ uri, recovery: next });
    return { fail: become("failed"), retry: become("retried"), arrive: become("loaded") };
  }, [uri]);
  return {
    source,
    recovery,
    retry,
    // Nothing can stand in for the placeholder.
    onError: shown === placeholderImage ? undefined : fail,
    onLoad: recovery === "retried" ? arrive : undefined,
  };
}

export const isValidSource = ({ uri }: ImageSource) => /^(http|data:image|file:\/\/)/.test(uri);
