import type { LocalizedTexts } from "../formats";

/** Each text in English, Spanish and Hebrew. */
type Table = Record<string, readonly [en: string, es: string, he?: string]>;

/** Some of the keys are misspelled: that is how the plugins read them. */
const SIGN_IN = {
  general_error_title: ["Error", "Error", "שגיאה"],
  general_error_message: [
    "Something went wrong. Please try again later",
    "Algo ha salido mal. Inténtalo de nuevo más tarde",
    "משהו השתבש. כדאי לנסות שוב מאוחר יותר",
  ],
  sing_in_title: ["Sign in", "Inicia sesión", "התחברות"],
  sign_in_go_to_title: ["Go to:", "Ve a:", "כתובת לגלישה:"],
  sign_in_activation_code_title: [
    "Enter this activation code:",
    "Introduce este código de activación:",
    "קוד ההפעלה להקלדה שם:",
  ],
  sign_in_qr_text: ["Or scan the QR code", "O escanea el código QR", "או סריקה של קוד ה־QR"],
  sign_in_support_title: [
    "If you need help, visit",
    "Si necesitas ayuda, visita",
    "לעזרה אפשר לפנות אל",
  ],
  sign_in_support_link: ["help.sunvale.example", "ayuda.sunvale.example", "help.sunvale.example"],
  sing_in_later: ["Maybe later", "Quizá más tarde", "אולי אחר כך"],
  sign_out_title: ["Sign out", "Cerrar sesión", "התנתקות"],
  sign_out_description: [
    "Are you sure you want to sign out?",
    "¿Seguro que quieres cerrar la sesión?",
    "להתנתק מהחשבון?",
  ],
  cancel_sign_out: ["Cancel", "Cancelar", "ביטול"],
  sign_out: ["Sign out", "Cerrar sesión", "התנתקות"],
  close_button_text: ["Close", "Cerrar"],
  title_text: ["Your account", "Tu cuenta"],
  title_text_hook: ["Sign in to watch", "Inicia sesión para ver"],
  sing_in_button: ["Sign in", "Iniciar sesión"],
  logout_dialog_title: ["Sign out", "Cerrar sesión"],
  logout_dialog_message: ["Do you want to sign out?", "¿Quieres cerrar la sesión?"],
  general_error_dialog_title: ["Something went wrong", "Algo ha salido mal"],
  general_error_dialog_message: ["Please try again", "Inténtalo de nuevo"],
  confirmation_alert_action_title: ["OK", "Aceptar"],
  distructive_alert_action_title: ["Cancel", "Cancelar"],
  prefix_login_title: ["Sign in with", "Inicia sesión con"],
  prefix_logout_title: ["Sign out of", "Cerrar la sesión de"],
  generic_error: ["That did not work", "No ha funcionado"],
  expired_error: ["The code has expired", "El código ha caducado"],
  email: ["E-mail", "Correo electrónico"],
  password: ["Password", "Contraseña"],
  back_to_login: ["Back to sign in", "Volver a iniciar sesión"],
  create_account: ["Create an account", "Crear una cuenta"],
  intro_heading: ["Welcome to Sunvale", "Te damos la bienvenida a Sunvale"],
  intro_subtitle: ["Stories for every evening", "Historias para cada noche"],
  create_account_title: ["New here?", "¿Es tu primera vez?"],
  external_link_text: ["Read more", "Más información"],
  register_heading: ["Create your account", "Crea tu cuenta"],
  first_name: ["First name", "Nombre"],
  last_name: ["Last name", "Apellidos"],
  confirm_password: ["Repeat the password", "Repite la contraseña"],
  link_to_login_from_registration_form: ["I have an account", "Ya tengo una cuenta"],
  approve_terms_of_use: ["I accept the terms of use", "Acepto las condiciones de uso"],
  approve_marketing_checkbox: ["Send me news", "Quiero recibir novedades"],
  login_title: ["Sign in", "Iniciar sesión"],
  login: ["Sign in", "Iniciar sesión"],
  forgot_password: ["Forgot your password?", "¿Has olvidado la contraseña?"],
  successfully_registered: ["Your account is ready", "Tu cuenta está lista"],
  enter_info_to_login: ["Enter your details to sign in", "Introduce tus datos para iniciar sesión"],
  forgot_password_title: ["New password", "Nueva contraseña"],
  forgot_password_heading: ["Forgot your password?", "¿Has olvidado la contraseña?"],
  forgot_password_subheading: [
    "We will send you a link to choose a new one",
    "Te enviaremos un enlace para elegir otra",
  ],
  send_email: ["Send", "Enviar"],
  forgot_password_confirmation_heading: ["Check your mail", "Revisa tu correo"],
  forgot_password_confirmation_subheading: ["The link is on its way", "El enlace está en camino"],
  connect_device_heading: ["Connect this television", "Conecta este televisor"],
  connect_device_subheading: [
    "Open the address on your phone and enter the code",
    "Abre la dirección en el móvil e introduce el código",
  ],
  next: ["Next", "Siguiente"],
  logged_in_title: ["You are signed in", "Has iniciado sesión"],
  success_message: ["Enjoy the show", "Que lo disfrutes"],
} satisfies Table;

const ACCOUNT = {
  account_title: ["Signed in as", "Has iniciado sesión como", "החשבון המחובר"],
  logout_title_text: ["Sign out", "Cerrar sesión", "התנתקות"],
  delete_account_title_text: ["Delete account", "Eliminar la cuenta", "מחיקת החשבון"],
  login_button_1_title_text: ["Sign in", "Iniciar sesión", "התחברות"],
  login_button_2_title_text: ["Sign in 2", "Iniciar sesión 2", "התחברות 2"],
  alert_warning_title_text: ["Delete account", "Eliminar la cuenta", "מחיקת החשבון"],
  alert_delete_account_description_text: [
    "Are you sure you want to delete your account? Your lists and your places in films will be lost.",
    "¿Seguro que quieres eliminar tu cuenta? Perderás tus listas y los puntos donde dejaste cada película.",
    "למחוק את החשבון? הרשימות שלך והמקומות שבהם עצרת בסרטים יאבדו.",
  ],
  alert_confirmation_button_text: ["Yes", "Sí", "כן"],
  alert_cancelation_button_text: ["No", "No", "לא"],
  alert_error_title_text: ["Something went wrong", "Algo ha salido mal", "משהו השתבש"],
  alert_general_error_description_text: [
    "Please try again later",
    "Inténtalo de nuevo más tarde",
    "כדאי לנסות שוב מאוחר יותר",
  ],
  alert_ok_button_text: ["OK", "Aceptar", "אישור"],
} satisfies Table;

/** Leaves out the texts that a language lacks; for those the plugin has English ones. */
const byLanguage = (table: Table): LocalizedTexts =>
  Object.fromEntries(
    ["en", "es", "he"].map((language, index) => [
      language,
      Object.fromEntries(
        Object.entries(table).flatMap(([key, texts]) => {
          const text = texts[index];
          return text === undefined ? [] : [[key, text]];
        }),
      ),
    ]),
  );

export const signInTexts = byLanguage(SIGN_IN);
export const accountTexts = byLanguage(ACCOUNT);
