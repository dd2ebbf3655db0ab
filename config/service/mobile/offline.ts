import { NIGHT, SOFT_WHITE, SUN, WHITE } from "../colors";
import { plugin } from "../pluginConfigurations";
import type { Language } from "../texts";

const texts = (
  title: string,
  message: string,
  alert: string,
  cancel: string,
  retry: string,
  home: string,
) => ({
  offline_alert_title: title,
  offline_alert_message: alert,
  offline_cancel_button_label: cancel,
  offline_retry_button_label: retry,
  offline_fallback_screen_title: title,
  offline_fallback_screen_message: message,
  offline_fallback_screen_retry_button_label: retry,
  offline_fallback_screen_action_button_label: home,
});

/** The plugin that informs the viewer when a phone has no network. */
export const offlineExperience = plugin(
  "offline-experience",
  "Offline Experience",
  "general",
  ["mobile"],
  {
    text_label_1_font_size: 22,
    text_label_1_number_of_lines: 2,
    text_label_1_font_color: WHITE,
    text_label_1_ios_font_family: "Ubuntu-Bold",
    text_label_1_android_font_family: "Ubuntu-Bold",
    text_label_2_font_color: SOFT_WHITE,
    text_label_2_ios_font_family: "Ubuntu-Medium",
    text_label_2_android_font_family: "Ubuntu-Medium",
    text_label_2_number_of_lines: 2,
    text_label_2_margin_top: 8,
    button_margin_top: 24,
    button_padding_top: 12,
    button_padding_bottom: 12,
    button_background_color: SUN,
    button_corner_radius: 22,
    button_label_font_color: NIGHT,
    button_label_font_size: 15,
    button_label_ios_font_family: "Ubuntu-Bold",
    button_label_android_font_family: "Ubuntu-Bold",
    button_label_text_transform: "default",
    localizations: {
      en: texts(
        "You are offline",
        "This will be here as soon as you are connected again.",
        "Connect to a network to open this.",
        "Cancel",
        "Try again",
        "Go to home",
      ),
      es: texts(
        "Sin conexión",
        "Esto aparecerá aquí en cuanto vuelvas a tener conexión.",
        "Conéctate a una red para abrir esto.",
        "Cancelar",
        "Reintentar",
        "Ir al inicio",
      ),
      he: texts(
        "אין חיבור לרשת",
        "התוכן יופיע כאן ברגע שהחיבור יחזור.",
        "כדי לפתוח את זה צריך להתחבר לרשת.",
        "ביטול",
        "ניסיון נוסף",
        "לדף הבית",
      ),
    } satisfies Record<Language, object>,
  },
);
