/*
 * Exercises the contexts with real drawings: how often a reader is redrawn, and whether writes
 * build on each other. The entry test writes through setters kept from the first drawing. The
 * other test uses a context of its own, and reads it through both the selecting hook and the plain
 * context.
 */
import { useContext, useRef } from "react";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { createOrvoPipesContext } from "./createOrvoPipesContext";
import { OrvoPipesEntryContext } from "./entryContext";

const drawn: Record<string, number> = {};
const writers: Record<string, (entry: unknown) => void> = {};

/** Keeps the setter of its first drawing, as a cell does for its taps. */
function Reader({ route }: { route: string }) {
  const [entry, write] = OrvoPipesEntryContext.useOrvoPipesContext(route);
  const first = useRef(write);
  writers[route] = first.current;
  drawn[route] = (drawn[route] ?? 0) + 1;
  return <p data-testid={route}>{JSON.stringify(entry ?? null)}</p>;
}

test("an entry redraws only the screens that it opens, and no write is lost", async () => {
  // The second route's parent is the first route. The parents of the other two, `/` and
  // `/river/other`, are never written.
  const routes = ["/river/home", "/river/home/river/a", "/river/other/river/b"];
  const screen = await render(
    <OrvoPipesEntryContext.Provider>
      {routes.map((route) => (
        <Reader key={route} route={route} />
      ))}
    </OrvoPipesEntryContext.Provider>,
  );

  // Three writes without a wait between them. Each must start from the store's current record, or
  // a later one would drop the entry `a`.
  writers["/river/home"]?.({ id: "a" });
  writers["/river/other/river/b"]?.({ id: "b" });
  writers["/river/home/river/a"]?.({ id: "c" });

  await expect.element(screen.getByTestId("/river/home/river/a")).toHaveTextContent('{"id":"a"}');
  // Only the reader below `/river/home` selects another value, so it alone is drawn a second time.
  expect(drawn).toEqual({ "/river/home": 1, "/river/home/river/a": 2, "/river/other/river/b": 1 });
});

test("a reader may select a new record each time, and set a value or change the current one", async () => {
  const Query = createOrvoPipesContext(
    { context: "", setContext: () => {} },
    {
      // Makes a new object on each call. React compares snapshots by identity, so the hook must
      // remember the selection for an unchanged context to avoid endless redraws.
      selector: (text: string, separator: string) => ({ words: text.split(separator) }),
      prepareContext: (text: string) => text,
    },
  );
  // Replaced at each drawing, so a step uses the functions of the latest one.
  let change: (() => void)[] = [];
  function Words() {
    const [{ words }, write] = Query.useOrvoPipesContext(" ");
    const { setContext } = useContext(Query.Context);
    change = [
      () => write("snow"),
      () => setContext((text) => `${text} day`),
      () => setContext("owl"),
    ];
    return <p>{words.join("+")}</p>;
  }
  // Reads the whole context without a selector, to show that both ways see the same text.
  const Text = () => <p>{`text: ${useContext(Query.Context).context}`}</p>;
  const screen = await render([<Words key="words" />, <Text key="text" />], {
    wrapper: Query.Provider,
  });
  // The order matters: the second step appends to the first one's text, giving "snow day", and the
  // third replaces it.
  for (const [step, words] of ["snow", "snow+day", "owl"].entries()) {
    change[step]?.();
    await expect.element(screen.getByText(words, { exact: true })).toBeInTheDocument();
    const text = `text: ${words.replace("+", " ")}`;
    await expect.element(screen.getByText(text, { exact: true })).toBeInTheDocument();
  }
});
