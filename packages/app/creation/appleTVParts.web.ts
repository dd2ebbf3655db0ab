type AppleTVParts = typeof import("./apple-tv/parts");

let parts: AppleTVParts | undefined;

/** Called before the app is composed on Apple TV. No other device loads it. */
export async function loadAppleTVParts(): Promise<void> {
  parts = await import("./apple-tv/parts");
}

export function getAppleTVParts(): AppleTVParts {
  if (!parts) throw new Error("The parts of Apple TV have not been loaded");
  return parts;
}
