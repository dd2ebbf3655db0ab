/*
 * Answers a request with one of the website's HTML pages, or with undefined so that the service's
 * router can go on to its next handler. The path chooses the page, and the request's context or
 * query chooses the language. The text pages are built from WORDS and get a script that hands
 * button messages to the surrounding app, while title pages come from titlePage and contain only
 * links. Both kinds end in htmlPage, which receives the finished body and the style.
 */
import { WEB_PATH } from "@sunvale/config/service/feeds";
import { screenId } from "@sunvale/config/service/sections";
import type { Language } from "@sunvale/config/service/texts";
import type { Answer } from "../answer";
import { titles } from "../catalogue/titles";
import { titleEntry } from "../feeds/entries";
import { languageOf } from "../language";
import type { ReceivedRequest } from "../requests";
import { escaped, htmlPage } from "./document";
import { TITLE_STYLE, titlePage } from "./titlePage";
import { WORDS } from "./words";

const STYLE = `
  body { place-items: start center }
  h2 { margin: 24px 0 0; font-size: 19px; font-weight: 700 }
  p { margin: 8px 0 }
  a { display: inline-block; margin-top: 12px; padding: 10px 0; font-weight: 500 }`;

/** The buttons send messages to the app that shows the page; elsewhere they do nothing. */
const SCRIPT = `<script>
  addEventListener("click", function (event) {
    var message = event.target.dataset && event.target.dataset.message;
    if (message && window.ReactNativeWebView) window.ReactNativeWebView.postMessage(message);
  });
</script>`;

/**
 * The message is JSON inside an HTML attribute, so it is escaped to keep its quotes from ending
 * the attribute; the browser undoes that before the script reads it. JSON.stringify drops an
 * undefined payload: the close button sends just {"type":"CLOSE_WEBVIEW"}.
 */
const button = (text: string, type: string, payload?: unknown, name = "") =>
  `<button class="${name}" data-message="${escaped(JSON.stringify({ type, payload }))}">${escaped(text)}</button>`;

type Make = (language: Language, origin: string) => { title: string; body: string };

const CALM = "the-lighthouse-shift";

/**
 * Each key is the part of the path after WEB_PATH, so the links between "about" and "terms" can be
 * relative. Those links repeat the language, because following them loses the context of the first
 * request.
 */
const PAGES: Record<string, Make> = {
  about(language, origin) {
    const { about, list, share, close } = WORDS[language];
    const item = { title: about.title, link: { href: `${origin}${WEB_PATH}about` } };
    const parts = about.parts.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`);
    return {
      title: about.title,
      body: `<h1>${about.title}</h1><p>${about.lead}</p>${parts.join("")}
<a href="terms?language=${language}">${about.terms}</a>
${button(list, "NAVIGATE_TO_SCREEN", { screenId: screenId("favourites") }, "first")}
${button(share, "OPEN_NATIVE_SHARE", { item })}${button(close, "CLOSE_WEBVIEW")}`,
    };
  },
  terms(language) {
    const { title, parts, back } = WORDS[language].terms;
    const body = `<h1>${title}</h1>${parts.map((text) => `<p>${text}</p>`).join("")}
<a href="about?language=${language}">${back}</a>`;
    return { title, body };
  },
  notice(language, origin) {
    const { title, lead, watch, leave, details } = WORDS[language].notice;
    const calm = titles.find(({ id }) => id === CALM);
    // Without a title of that id, entry is undefined and the button's payload becomes an empty
    // object.
    const entry = calm && titleEntry(calm, { language, origin });
    return {
      title,
      body: `<h1>${title}</h1><p>${lead}</p>
${button(watch, "DISMISS_HOOK", { success: true }, "first")}
${button(leave, "DISMISS_HOOK", { success: false })}${button(details, "NAVIGATE_TO_ENTRY", { entry })}`,
    };
  },
};

/** The close button for pages without a bar. The app fills it with its own colour. */
const CLOSE_BUTTON = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><path fill-rule="evenodd" d="M20 3a17 17 0 1 0 0 34 17 17 0 0 0 0-34zm6.4 9 1.6 1.6-6.4 6.4 6.4 6.4-1.6 1.6-6.4-6.4-6.4 6.4-1.6-1.6 6.4-6.4-6.4-6.4 1.6-1.6 6.4 6.4z"/></svg>`;

/** Pages of the service's website, some of which talk to the app that shows them. */
export function webPage({ path, origin, context, query }: ReceivedRequest): Answer | undefined {
  if (path.endsWith("/webview_screen_kf/close-button.svg")) {
    return { status: 200, type: "image/svg+xml", body: CLOSE_BUTTON, age: 3600 };
  }
  const name = path.startsWith(WEB_PATH) ? path.slice(WEB_PATH.length) : "";
  // Object.hasOwn keeps a path such as "constructor" from finding a member that every object
  // inherits.
  const make = Object.hasOwn(PAGES, name) ? PAGES[name] : undefined;
  const shown = titles.find(({ id }) => name === `titles/${id}`);
  const language = languageOf(context.languageCode ?? query.language);
  if (shown) {
    const content = titlePage(shown, language, origin);
    // TITLE_STYLE comes second so that its rules win over those of STYLE for the same elements,
    // such as the margin of "p".
    return htmlPage({ language, ...content, style: STYLE + TITLE_STYLE });
  }
  return make && htmlPage({ language, ...make(language, origin), style: STYLE, script: SCRIPT });
}
