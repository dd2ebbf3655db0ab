type MobileParts = typeof import("./mobile/parts");

let parts: MobileParts | undefined;

/** Called before the app is composed on a phone. Televisions never load it. */
export async function loadMobileParts(): Promise<void> {
  parts = await import("./mobile/parts");
}

export function getMobileParts(): MobileParts {
  if (!parts) throw new Error("The parts of phones have not been loaded");
  return parts;
}
