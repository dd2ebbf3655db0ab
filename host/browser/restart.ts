/** Milliseconds. */
const PATIENCE = 3000;

/** Loads the page with its newest code, if its server answers, and leaves out the link that the first start opened. */
export async function restart(): Promise<boolean> {
  const address = new URL(window.location.href);
  address.searchParams.delete("link");
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), PATIENCE);
  try {
    const { ok } = await fetch(address.href, { cache: "no-store", signal: limit.signal });
    if (ok) {
      window.history.replaceState(null, "", address.href);
      window.location.reload();
    }
    return ok;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}
