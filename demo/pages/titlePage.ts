/*
 * Builds the title and body of a title's page, which webPage wraps into a document. The name,
 * summary and facts come from titleEntry, the function that also makes the entry for the notice
 * page, and the headings come from PHRASES. Below them stand the paragraphs of MAKING, which are
 * the same for each title, and links to the titles that follow in the catalogue.
 */
import { SOFT_WHITE, SUN } from "@sunvale/config/service/colors";
import { WEB_PATH } from "@sunvale/config/service/feeds";
import type { Language } from "@sunvale/config/service/texts";
import { PHRASES } from "../catalogue/phrases";
import { type Title, titles } from "../catalogue/titles";
import { titleEntry } from "../feeds/entries";
import { escaped } from "./document";

const MAKING: Record<Language, string[]> = {
  en: [
    "Every picture of ours begins as a sketch of light: where the sun stands, what it touches last, and what stays in the dark.",
    "The rest is patience. The crew waited eleven evenings for the one that you see.",
  ],
  es: [
    "Cada imagen nuestra empieza como un boceto de luz: dónde está el sol, qué toca por último y qué se queda a oscuras.",
    "El resto es paciencia. El equipo esperó once tardes hasta la que ves.",
  ],
  he: [
    "כל תמונה שלנו מתחילה כרישום של אור: איפה עומדת השמש, במה היא נוגעת אחרון, ומה נשאר בחושך.",
    "כל השאר הוא סבלנות. הצוות חיכה אחד־עשר ערבים לערב שמופיע כאן.",
  ],
};

/** Wider than the pages that contain only text. */
export const TITLE_STYLE = `
  body { display: block; padding: 0 }
  main { max-width: 680px; margin: 0 auto; padding: 0 20px 48px }
  img { display: block; width: calc(100% + 40px); margin: 0 -20px; aspect-ratio: 16 / 9;
    object-fit: cover; background: rgba(255, 255, 255, 0.08) }
  h1 { margin: 24px 0 4px } p { margin: 12px 0 }
  .facts { margin: 0; color: ${SUN}; font-size: 15px }
  a { display: flex; align-items: center; min-height: 48px; margin: 0; color: ${SOFT_WHITE};
    border-top: 1px solid rgba(255, 255, 255, 0.12); text-decoration: none }
  a::after { content: "›"; margin-inline-start: auto; color: ${SUN}; font-size: 24px }
  [dir=rtl] a::after { transform: scaleX(-1) }`;

const paragraphs = (texts: string[]) => texts.map((text) => `<p>${escaped(text)}</p>`).join("");

/**
 * The address has the form that webPage compares with "titles/" and an id, and it carries the
 * language because a followed link brings no context.
 */
const link = ({ id, words }: Title, language: Language) =>
  `<a href="${WEB_PATH}titles/${id}?language=${language}">${escaped(words[language].title)}</a>`;

/** The page about a title, with links to three others. */
export function titlePage(title: Title, language: Language, origin: string) {
  const { behind, related } = PHRASES[language];
  const { title: name, summary, extensions } = titleEntry(title, { origin, language });
  // Takes the titles after this one and starts over at the first when they run out: of A, B, C and
  // D, the page of C links to D, A and B. The list needs at least four titles, or the page would
  // link to itself. indexOf compares by identity, so the caller must pass the object from the list
  // and not a copy.
  const others = [...titles.slice(titles.indexOf(title) + 1), ...titles].slice(0, 3);
  return {
    title: name,
    body: `<img alt="" src="/pictures/wide/${title.id}.webp"><h1>${escaped(name)}</h1>
<p class="facts">${escaped(String(extensions.details))}</p>${paragraphs([summary])}
<h2>${behind}</h2>${paragraphs(MAKING[language])}
<h2>${related}</h2>${others.map((other) => link(other, language)).join("")}`,
  };
}
