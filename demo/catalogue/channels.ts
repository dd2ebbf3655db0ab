/*
 * Builds the channel list at import, in the English file's order.
 */
import { readWords, type Translated } from "./titles";

export interface Channel {
  id: string;
  words: Translated;
}

export const channels: Channel[] = [...readWords("channels")].map(([id, words]) => ({ id, words }));
