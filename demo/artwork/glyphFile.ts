const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];

/** Four bits for each pixel. */
const SHADES = 16;

function checksum(bytes: number[]): number {
  let rest = -1;
  for (const byte of bytes) {
    rest ^= byte;
    for (let bit = 0; bit < 8; bit++) rest = (rest >>> 1) ^ (rest & 1 ? 0xedb88320 : 0);
  }
  return ~rest;
}

const number = (value: number) => [24, 16, 8, 0].map((shift) => (value >>> shift) & 255);

function chunk(name: string, data: number[]): number[] {
  const body = [...Array.from(name, (letter) => letter.charCodeAt(0)), ...data];
  return [...number(data.length), ...body, ...number(checksum(body))];
}

async function deflate(bytes: Uint8Array<ArrayBuffer>): Promise<number[]> {
  const packed = new Blob([bytes]).stream().pipeThrough(new CompressionStream("deflate"));
  return Array.from(new Uint8Array(await new Response(packed).arrayBuffer()));
}

/** The opacity that most pixels of a shade have, so that only edges are rounded. */
const mostCommon = (opacities: Map<number, number>, shade: number): number =>
  [...opacities].sort(([, one], [, other]) => other - one)[0]?.[0] ?? shade * 17;

/**
 * Encodes a drawing in one color as a PNG that stores only its opacity: a quarter of the size that a canvas
 * produces.
 */
export async function glyphFile(canvas: OffscreenCanvas): Promise<number[]> {
  const { width, height } = canvas;
  const pixels = canvas.getContext("2d")?.getImageData(0, 0, width, height).data ?? [];
  const rowLength = 1 + width / 2;
  const rows = new Uint8Array(rowLength * height);
  let color = [0, 0, 0];
  /** How many pixels of each shade have which opacity. */
  const opacities = Array.from({ length: SHADES }, () => new Map<number, number>());
  for (let pixel = 0; pixel < width * height; pixel++) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = pixels.slice(pixel * 4, pixel * 4 + 4);
    if (alpha > 127) color = [red, green, blue];
    const column = pixel % width;
    const place = Math.floor(pixel / width) * rowLength + 1 + (column >> 1);
    const shade = Math.round((alpha / 255) * (SHADES - 1));
    opacities[shade]?.set(alpha, (opacities[shade]?.get(alpha) ?? 0) + 1);
    rows[place] = (rows[place] ?? 0) | (shade << (column % 2 ? 0 : 4));
  }
  return [
    ...SIGNATURE,
    ...chunk("IHDR", [...number(width), ...number(height), 4, 3, 0, 0, 0]),
    ...chunk(
      "PLTE",
      opacities.flatMap(() => color),
    ),
    ...chunk("tRNS", opacities.map(mostCommon)),
    ...chunk("IDAT", await deflate(rows)),
    ...chunk("IEND", []),
  ];
}
