/*
 * Holds the texts of the about, terms and notice pages in each language, for pages.ts to put into
 * HTML. Record<Language, Words> makes the compiler demand a full set of texts as soon as a
 * language is added. Headings, leads, parts and link texts go into the markup as they are, so they
 * must be valid HTML. Button labels are escaped on the way and have to be plain text.
 */
import type { Language } from "@sunvale/config/service/texts";

interface Words {
  /**
   * Each pair in parts becomes a heading with a paragraph below it, in this order, and languages
   * may differ in their number. The title also names the item that the share button offers, and
   * terms is the text of the link to the terms page.
   */
  about: { title: string; lead: string; parts: [heading: string, text: string][]; terms: string };
  terms: { title: string; parts: string[]; back: string };
  /**
   * Two of the buttons end the notice: watch reports success as true and leave reports it as
   * false. The third, details, opens the entry of another title instead, so its label has to suit
   * that title.
   */
  notice: { title: string; lead: string; watch: string; leave: string; details: string };
  /**
   * The last three label the buttons of the about page: this one opens the favourites screen, the
   * next shares the page's address, and the last closes the page.
   */
  list: string;
  share: string;
  close: string;
}

export const WORDS: Record<Language, Words> = {
  en: {
    about: {
      title: "About Sunvale",
      lead: "Films and series for every evening, from people who love them as you do.",
      parts: [
        ["What is on", "New titles arrive every week. What leaves is announced a month ahead."],
        ["On every device", "Begin on the television, go on with the phone on the way home."],
        ["For the whole family", "Titles for children have a shelf of their own."],
      ],
      terms: "Terms of use",
    },
    terms: {
      title: "Terms of use",
      parts: [
        "Sunvale is for you and the people you live with.",
        "You may stop at any time; what you have begun waits for you.",
      ],
      back: "About Sunvale",
    },
    notice: {
      title: "Before you watch",
      lead: "This one has loud storms and a quiet ending.",
      watch: "Watch it",
      leave: "Not now",
      details: "Something calmer",
    },
    list: "Open my list",
    share: "Tell a friend",
    close: "Back to the app",
  },
  es: {
    about: {
      title: "Acerca de Sunvale",
      lead: "Películas y series para cada noche, de gente que las ama como tú.",
      parts: [
        [
          "Qué puedes ver",
          "Cada semana llegan títulos nuevos. Lo que se va se anuncia un mes antes.",
        ],
        ["En cada dispositivo", "Empieza en la tele y sigue en el móvil de camino a casa."],
        ["Para toda la familia", "Los títulos infantiles tienen su propio espacio."],
      ],
      terms: "Condiciones de uso",
    },
    terms: {
      title: "Condiciones de uso",
      parts: [
        "Sunvale es para ti y para quienes viven contigo.",
        "Puedes dejarlo cuando quieras; lo que has empezado te espera.",
      ],
      back: "Acerca de Sunvale",
    },
    notice: {
      title: "Antes de ver",
      lead: "Aquí hay tormentas ruidosas y un final tranquilo.",
      watch: "Ver",
      leave: "Ahora no",
      details: "Algo más tranquilo",
    },
    list: "Abrir mi lista",
    share: "Contárselo a alguien",
    close: "Volver a la aplicación",
  },
  he: {
    about: {
      title: "על סאנווייל",
      lead: "סרטים וסדרות לכל ערב, מאנשים שאוהבים אותם לא פחות ממך.",
      parts: [
        ["מה משודר", "בכל שבוע מגיעים כותרים חדשים. על מה שיורד מודיעים חודש מראש."],
        ["בכל מכשיר", "מתחילים בטלוויזיה וממשיכים בטלפון בדרך הביתה."],
        ["לכל המשפחה", "לכותרים לילדים יש מדף משלהם."],
      ],
      terms: "תנאי שימוש",
    },
    terms: {
      title: "תנאי שימוש",
      parts: [
        "סאנווייל היא בשבילך ובשביל מי שגר איתך.",
        "אפשר להפסיק בכל עת; מה שהתחלת לראות יחכה לך.",
      ],
      back: "על סאנווייל",
    },
    notice: {
      title: "לפני הצפייה",
      lead: "יש כאן סערות רועשות וסוף שקט.",
      watch: "לצפייה",
      leave: "לא עכשיו",
      details: "משהו רגוע יותר",
    },
    list: "לרשימה שלי",
    share: "לספר לחברים",
    close: "חזרה לאפליקציה",
  },
};
