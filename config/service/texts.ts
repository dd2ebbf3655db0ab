/** What the app itself says, in each language that the service speaks. The first serves everybody else. */
export const texts = {
  en: {
    stream_error_message: "Cannot play stream",
  },
  es: {
    stream_error_message: "No se puede reproducir el vídeo",
  },
  he: {
    stream_error_message: "לא ניתן לנגן את הסרטון",
  },
} as const;

export type Language = keyof typeof texts;

export const isLanguage = (code: unknown): code is Language =>
  typeof code === "string" && Object.hasOwn(texts, code);
