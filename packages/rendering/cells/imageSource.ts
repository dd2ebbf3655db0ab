/*
 * Decides which picture an image element shows. With a context and a state, the picture comes from
 * the action's asset for the entry; otherwise it is the entry's own address, or else the one in
 * the source. The second hook wraps the first and puts in the placeholder where nothing was found
 * or the default is asked for.
 */
import type { FeedEntry } from "@sunvale/foundation/model";
import { isTV } from "@sunvale/host/platform";
import { useActionPlugin } from "../actions/useActions";
import { useEntryActionState } from "../actions/useEntryActionState";

export interface ImageSource {
  uri?: string;
  maxWidth?: number;
  maxHeight?: number;
}

interface ActionSource {
  context?: string;
  uri?: string;
}

export interface SourceProps {
  source?: ActionSource;
  state?: string;
}

const asText = (value: unknown) => (typeof value === "string" ? value : undefined);

/** An action's picture for a state: a list holds the plain one first, then the focused one; records name states. */
export function extractAsset(_isTouch: boolean, asset: unknown, state: string): ImageSource | null {
  if (typeof asset === "string") return { uri: asset };
  if (Array.isArray(asset)) {
    // A list with a single picture serves the focused state too: ["a.png"] gives a.png for both.
    const uri = asText(state === "focused" ? (asset[1] ?? asset[0]) : asset[0]);
    return uri ? { uri } : null;
  }
  // Reflect.get throws on anything but an object, so Object() turns a missing asset into an empty
  // record, which then yields null.
  const uri = asText(Reflect.get(Object(asset), state)) ?? asText(Reflect.get(Object(asset), "default"));
  return uri ? { uri } : null;
}

export const isValidSource = (source: ImageSource | null): source is ImageSource =>
  /^(http|data:image|file:\/\/)/.test(source?.uri ?? "");

interface SourceOptions {
  uri?: string | null;
  entry?: FeedEntry;
  otherProps: SourceProps;
}

export function useImageSource({
  uri,
  entry,
  otherProps: { source, state },
}: SourceOptions): ImageSource | null {
  const action = useActionPlugin(source?.context);
  const [entryState] = useEntryActionState(action, entry);
  // The action's answer is final: if its asset has no picture for the state, the result is null
  // and the addresses below are not tried.
  if (source?.context && state && action) {
    return extractAsset(!isTV(), entryState?.asset, state);
  }
  const address = uri || source?.uri;
  return address ? { uri: address } : null;
}

export function useImageSourceWithDefault({
  showDefault,
  placeholderImage = "",
  ...options
}: SourceOptions & { showDefault: boolean; placeholderImage?: string }): ImageSource {
  const source = useImageSource(options);
  const { source: named, state } = options.otherProps;
  const isOfAction = Boolean(named?.context && state && source);
  // With a context and a state, a source that was found is kept even when the default is asked
  // for.
  return (showDefault && !isOfAction) || !source ? { uri: placeholderImage } : source;
}
