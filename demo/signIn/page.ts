/*
 * Renders the page on which a viewer enters a device's code and allows or denies the sign-in. It
 * keeps no state: the caller passes the language, the kind of device, the typed code and the
 * outcome so far. The form posts the code, the e-mail address and the chosen answer to
 * "/api/app/link". A page for a decision already made has the outcome but no form.
 */
import type { Language } from "@sunvale/config/service/texts";
import type { Answer } from "../answer";
import { escaped, htmlPage } from "../pages/document";

/**
 * The upper case is only for show: the form sends the letters as they were typed.
 */
const STYLE = `
  label { display: block; margin: 18px 0 }
  input { width: 100%; margin-top: 6px; padding: 12px 16px; border: 0; border-radius: 12px;
    background: rgba(255, 255, 255, 0.12) }
  input[name=code] { font-size: 26px; letter-spacing: 3px; text-transform: uppercase }`;

/** The kinds of devices that show a code; "device" is one that is not known yet. */
export type Kind = "tv" | "mobile" | "tablet" | "web" | "device";

interface Words {
  /**
   * These complete other texts, as in "Sign in" and "on your television", so they carry no capital
   * and no full stop. The lead and done texts likewise end without a stop.
   */
  places: Record<Kind, string>;
  title: string;
  lead: string;
  code: string;
  email: string;
  allow: string;
  deny: string;
  unknown: string;
  denied: string;
  done: string;
}

const WORDS: Record<Language, Words> = {
  en: {
    places: {
      tv: "on your television",
      mobile: "on your phone",
      tablet: "on your tablet",
      web: "in your browser",
      device: "on your device",
    },
    title: "Sign in",
    lead: "Type the code that you see",
    code: "Code",
    email: "E-mail",
    allow: "Sign in",
    deny: "This was not me",
    unknown: "No device shows this code.",
    denied: "The sign-in was cancelled.",
    done: "Done. You can continue",
  },
  es: {
    places: {
      tv: "en tu televisor",
      mobile: "en tu móvil",
      tablet: "en tu tableta",
      web: "en tu navegador",
      device: "en tu dispositivo",
    },
    title: "Inicia sesión",
    lead: "Escribe el código que aparece",
    code: "Código",
    email: "Correo electrónico",
    allow: "Iniciar sesión",
    deny: "No he sido yo",
    unknown: "Ningún dispositivo muestra este código.",
    denied: "Se ha cancelado el inicio de sesión.",
    done: "Listo. Puedes seguir",
  },
  he: {
    places: {
      tv: "בטלוויזיה",
      mobile: "בטלפון",
      tablet: "בטאבלט",
      web: "בדפדפן",
      device: "במכשיר",
    },
    title: "התחברות",
    lead: "כאן מקלידים את הקוד שמופיע",
    code: "קוד",
    email: "דוא״ל",
    allow: "התחברות",
    deny: "זה לא אני",
    unknown: "הקוד הזה לא מופיע באף מכשיר.",
    denied: "ההתחברות בוטלה.",
    done: "זהו. אפשר להמשיך",
  },
};

/**
 * The code and the message are independent: with "unknown" and a code, the page shows the message
 * above the form, ready for another try.
 */
interface ConfirmationPage {
  language: Language;
  /** The device that shows the code. */
  kind: Kind;
  /** What the viewer has typed; undefined once they have decided. */
  code?: string;
  message?: "unknown" | "denied" | "done";
}

/** The page on which the viewer types a device's code, and confirms it. */
export function confirmationPage({ language, kind, code, message }: ConfirmationPage): Answer {
  const words = WORDS[language];
  const place = words.places[kind];
  // Only "done" needs the place, as in "Done. You can continue on your phone."; the other messages
  // are full sentences. Without a message this is undefined, and the status line is left out.
  const said = message === "done" ? `${words.done} ${place}.` : message && words[message];
  // Built in any case but shown only when code is defined; an empty string counts as defined and
  // gives an empty field. The code is escaped because it is the viewer's own input. Both fields
  // run from left to right even on a Hebrew page. The Enter key acts as the first button, so
  // "allow" has to stay ahead of "deny".
  const form = `
  <p>${words.lead} ${place}.</p>
  <form method="post" action="/api/app/link">
    <label>${words.code} <input name="code" value="${escaped(code ?? "")}" required autocomplete="off" dir="ltr"></label>
    <label>${words.email} <input name="email" type="email" value="viewer@sunvale.example" required dir="ltr"></label>
    <button class="first" name="answer" value="allow">${words.allow}</button>
    <button name="answer" value="deny">${words.deny}</button>
  </form>`;
  return htmlPage({
    language,
    title: "Sunvale",
    style: STYLE,
    body: `<h1>${words.title} ${place}</h1>
${said ? `<p role="status">${said}</p>` : ""}${code === undefined ? "" : form}`,
  });
}
