/*
 * Joins the fixed radio schedule with its translated words at import.
 */
import { readWords, type Translated } from "./titles";

export interface Programme {
  id: string;
  words: Translated;
  /** The id of the title whose picture is shown. */
  picture: string;
  from: string;
  to: string;
}

/**
 * A programme may run past midnight, so its end can be the smaller time.
 */
const FACTS: [id: string, picture: string, from: string, to: string][] = [
  ["lamp-and-page", "small-hours", "21:00", "23:30"],
  ["harbour-nights", "the-sea-is-not-for-sale", "23:30", "06:00"],
];

const words = readWords("radio");

/**
 * Entries without words are left out.
 */
export const programmes: Programme[] = FACTS.flatMap(([id, picture, from, to]) => {
  const known = words.get(id);
  return known ? [{ id, words: known, picture, from, to }] : [];
});
