/*
 * Holds the wording of the sign-in and account screens and exports it in two sets, signInTexts and
 * accountTexts. Each table lists a text key with its wording in several languages, and byLanguage
 * converts the tables once, when the module is loaded. The tables differ in how complete they are:
 * SIGN_IN and ACCOUNT have English, Spanish and Hebrew for each key, while UNSHOWN has English and
 * Spanish, which its Partial type permits. The account component takes accountTexts as its
 * localizations.
 */
import { byLanguage, type Names } from "./texts";

/** Some of the keys are misspelled: that is how the plugins read them. */
const SIGN_IN: Record<string, Names> = {
  general_error_title: { en: "Error", es: "Error", he: "שגיאה" },
  general_error_message: {
    en: "Something went wrong. Please try again later",
    es: "Algo ha salido mal. Inténtalo de nuevo más tarde",
    he: "משהו השתבש. כדאי לנסות שוב מאוחר יותר",
  },
  sing_in_title: { en: "Sign in", es: "Inicia sesión", he: "התחברות" },
  sign_in_go_to_title: { en: "Go to:", es: "Ve a:", he: "כתובת לגלישה:" },
  sign_in_activation_code_title: {
    en: "Enter this activation code:",
    es: "Introduce este código de activación:",
    he: "קוד ההפעלה להקלדה שם:",
  },
  sign_in_qr_text: {
    en: "Or scan the QR code",
    es: "O escanea el código QR",
    he: "או סריקה של קוד ה־QR",
  },
  sign_in_support_title: {
    en: "If you need help, visit",
    es: "Si necesitas ayuda, visita",
    he: "לעזרה אפשר לפנות אל",
  },
  sign_in_support_link: {
    en: "help.sunvale.example",
    es: "ayuda.sunvale.example",
    he: "help.sunvale.example",
  },
  sing_in_later: { en: "Maybe later", es: "Quizá más tarde", he: "אולי אחר כך" },
  sign_out_title: { en: "Sign out", es: "Cerrar sesión", he: "התנתקות" },
  sign_out_description: {
    en: "Are you sure you want to sign out?",
    es: "¿Seguro que quieres cerrar la sesión?",
    he: "להתנתק מהחשבון?",
  },
  cancel_sign_out: { en: "Cancel", es: "Cancelar", he: "ביטול" },
  sign_out: { en: "Sign out", es: "Cerrar sesión", he: "התנתקות" },
};

/** The configuration holds these as well, but no screen shows them. */
const UNSHOWN: Record<string, Partial<Names>> = {
  close_button_text: { en: "Close", es: "Cerrar" },
  title_text: { en: "Your account", es: "Tu cuenta" },
  title_text_hook: { en: "Sign in to watch", es: "Inicia sesión para ver" },
  sing_in_button: { en: "Sign in", es: "Iniciar sesión" },
  logout_dialog_title: { en: "Sign out", es: "Cerrar sesión" },
  logout_dialog_message: { en: "Do you want to sign out?", es: "¿Quieres cerrar la sesión?" },
  general_error_dialog_title: { en: "Something went wrong", es: "Algo ha salido mal" },
  general_error_dialog_message: { en: "Please try again", es: "Inténtalo de nuevo" },
  confirmation_alert_action_title: { en: "OK", es: "Aceptar" },
  distructive_alert_action_title: { en: "Cancel", es: "Cancelar" },
  prefix_login_title: { en: "Sign in with", es: "Inicia sesión con" },
  prefix_logout_title: { en: "Sign out of", es: "Cerrar la sesión de" },
  generic_error: { en: "That did not work", es: "No ha funcionado" },
  expired_error: { en: "The code has expired", es: "El código ha caducado" },
  email: { en: "E-mail", es: "Correo electrónico" },
  password: { en: "Password", es: "Contraseña" },
  back_to_login: { en: "Back to sign in", es: "Volver a iniciar sesión" },
  create_account: { en: "Create an account", es: "Crear una cuenta" },
  intro_heading: { en: "Welcome to Sunvale", es: "Te damos la bienvenida a Sunvale" },
  intro_subtitle: { en: "Stories for every evening", es: "Historias para cada noche" },
  create_account_title: { en: "New here?", es: "¿Es tu primera vez?" },
  external_link_text: { en: "Read more", es: "Más información" },
  register_heading: { en: "Create your account", es: "Crea tu cuenta" },
  first_name: { en: "First name", es: "Nombre" },
  last_name: { en: "Last name", es: "Apellidos" },
  confirm_password: { en: "Repeat the password", es: "Repite la contraseña" },
  link_to_login_from_registration_form: { en: "I have an account", es: "Ya tengo una cuenta" },
  approve_terms_of_use: { en: "I accept the terms of use", es: "Acepto las condiciones de uso" },
  approve_marketing_checkbox: { en: "Send me news", es: "Quiero recibir novedades" },
  login_title: { en: "Sign in", es: "Iniciar sesión" },
  login: { en: "Sign in", es: "Iniciar sesión" },
  forgot_password: { en: "Forgot your password?", es: "¿Has olvidado la contraseña?" },
  successfully_registered: { en: "Your account is ready", es: "Tu cuenta está lista" },
  enter_info_to_login: {
    en: "Enter your details to sign in",
    es: "Introduce tus datos para iniciar sesión",
  },
  forgot_password_title: { en: "New password", es: "Nueva contraseña" },
  forgot_password_heading: { en: "Forgot your password?", es: "¿Has olvidado la contraseña?" },
  forgot_password_subheading: {
    en: "We will send you a link to choose a new one",
    es: "Te enviaremos un enlace para elegir otra",
  },
  send_email: { en: "Send", es: "Enviar" },
  forgot_password_confirmation_heading: { en: "Check your mail", es: "Revisa tu correo" },
  forgot_password_confirmation_subheading: {
    en: "The link is on its way",
    es: "El enlace está en camino",
  },
  connect_device_heading: { en: "Connect this television", es: "Conecta este televisor" },
  connect_device_subheading: {
    en: "Open the address on your phone and enter the code",
    es: "Abre la dirección en el móvil e introduce el código",
  },
  next: { en: "Next", es: "Siguiente" },
  logged_in_title: { en: "You are signed in", es: "Has iniciado sesión" },
  success_message: { en: "Enjoy the show", es: "Que lo disfrutes" },
};

/**
 * The type Names, without Partial, makes the compiler refuse an entry that lacks a required
 * language, so a new text needs all its translations at once. The keys are read by name elsewhere
 * and have to keep their spelling, as in alert_cancelation_button_text. Some wordings occur twice:
 * delete_account_title_text and alert_warning_title_text are the same in all three languages, and
 * logout_title_text repeats sign_out from the sign-in table. Whoever rewords one of them has to
 * change the other by hand, since nothing links them.
 */
const ACCOUNT: Record<string, Names> = {
  account_title: { en: "Signed in as", es: "Has iniciado sesión como", he: "החשבון המחובר" },
  logout_title_text: { en: "Sign out", es: "Cerrar sesión", he: "התנתקות" },
  delete_account_title_text: { en: "Delete account", es: "Eliminar la cuenta", he: "מחיקת החשבון" },
  login_button_1_title_text: { en: "Sign in", es: "Iniciar sesión", he: "התחברות" },
  login_button_2_title_text: { en: "Sign in 2", es: "Iniciar sesión 2", he: "התחברות 2" },
  alert_warning_title_text: { en: "Delete account", es: "Eliminar la cuenta", he: "מחיקת החשבון" },
  alert_delete_account_description_text: {
    en: "Are you sure you want to delete your account? This cannot be undone.",
    es: "¿Seguro que quieres eliminar tu cuenta? Esta acción no se puede deshacer.",
    he: "למחוק את החשבון? אי אפשר לבטל את המחיקה.",
  },
  alert_confirmation_button_text: { en: "Yes", es: "Sí", he: "כן" },
  alert_cancelation_button_text: { en: "No", es: "No", he: "לא" },
  alert_error_title_text: {
    en: "Something went wrong",
    es: "Algo ha salido mal",
    he: "משהו השתבש",
  },
  alert_general_error_description_text: {
    en: "Please try again later",
    es: "Inténtalo de nuevo más tarde",
    he: "כדאי לנסות שוב מאוחר יותר",
  },
  alert_ok_button_text: { en: "OK", es: "Aceptar", he: "אישור" },
};

/**
 * The two tables share no key at present, so the order of the spreads makes no difference. If a
 * key were in both, the entry from UNSHOWN would replace the whole entry from SIGN_IN, not just
 * the languages it has: a text with English, Spanish and Hebrew would be left with English and
 * Spanish. A text that starts to appear on a screen therefore belongs in SIGN_IN, with its Hebrew
 * wording, and has to be taken out of UNSHOWN.
 */
export const signInTexts = byLanguage({ ...SIGN_IN, ...UNSHOWN });
/**
 * Kept apart from the sign-in texts because the account component attaches this set to its own
 * record. The result is one shared object, built at load time: each account component refers to
 * the same one, so a change made to it in one place would show in all of them.
 */
export const accountTexts = byLanguage(ACCOUNT);
