import { NIGHT, SUN, WHITE } from "@sunvale/config/service/colors";
import type { Language } from "@sunvale/config/service/texts";
import type { Answer } from "../answer";

const ENTITIES = new Map([
  ["&", "&amp;"],
  ["<", "&lt;"],
  [">", "&gt;"],
  ['"', "&quot;"],
]);

export const escaped = (text: string) =>
  text.replace(/[&<>"]/g, (sign) => ENTITIES.get(sign) ?? sign);

const STYLE = `
  * { box-sizing: border-box; font: inherit; color: inherit }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; padding: 24px;
    background: ${NIGHT}; color: ${WHITE}; font: 18px/1.5 Ubuntu, system-ui, sans-serif }
  main { width: 100%; max-width: 380px }
  h1 { font-size: 28px; line-height: 1.2; font-weight: 700 }
  button { width: 100%; margin-top: 12px; padding: 13px; border: 0; border-radius: 26px;
    background: rgba(255, 255, 255, 0.12); font-weight: 700; cursor: pointer }
  .first { background: ${SUN}; color: ${NIGHT} }
  :focus-visible { outline: 3px solid ${SUN}; outline-offset: 2px }`;

interface PageContent {
  language?: Language;
  title: string;
  /** Markup. */
  body: string;
  style?: string;
  script?: string;
}

/** A page of the service's website. */
export const htmlPage = ({
  language = "en",
  title,
  body,
  style = "",
  script = "",
}: PageContent): Answer => ({
  status: 200,
  type: "text/html",
  body: `<!doctype html><html lang="${language}" dir="${language === "he" ? "rtl" : "ltr"}">
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escaped(title)}</title><style>${STYLE}${style}</style><main>${body}</main>${script}</html>`,
});
