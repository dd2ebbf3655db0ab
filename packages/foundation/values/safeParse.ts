/** Parses a text as JSON; returns the text itself if it is not valid. */
export function safeParse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
