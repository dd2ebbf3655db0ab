import type { Translated } from "./titles";
import { readWords } from "./titles";

export interface Channel {
  id: string;
  words: Translated;
}

const wordsOf = readWords("channels");

export const channels: Channel[] = ["sunvale-one"].map((id) => ({ id, words: wordsOf(id) }));
