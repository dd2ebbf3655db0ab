/** `PORT`, else 8080. */
export function chosenPort(): number {
  // An empty PORT also gives 8080, while "0" is a non-empty string and stays 0.
  const port = Number(process.env.PORT || 8080);
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`PORT is no port number: ${process.env.PORT}`);
  }
  return port;
}
