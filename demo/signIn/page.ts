import type { Answer } from "../answer";
import { escaped, htmlPage } from "../pages/document";

const STYLE = `
  label { display: block; margin: 18px 0 }
  input { width: 100%; margin-top: 6px; padding: 12px 16px; border: 0; border-radius: 12px;
    background: rgba(255, 255, 255, 0.12) }
  input[name=code] { font-size: 26px; letter-spacing: 3px; text-transform: uppercase }`;

const FORM = (code: string) => `
  <p>Type the code that your television shows.</p>
  <form method="post" action="/api/app/link">
    <label>Code <input name="code" value="${escaped(code)}" required autocomplete="off"></label>
    <label>E-mail <input name="email" type="email" value="viewer@sunvale.example" required></label>
    <button class="first" name="answer" value="allow">Sign in</button>
    <button name="answer" value="deny">This was not me</button>
  </form>`;

/** The page on the viewer's phone. Without a code it shows only the message. */
export const confirmationPage = ({ code, message }: { code?: string; message?: string }): Answer =>
  htmlPage({
    title: "Sunvale",
    style: STYLE,
    body: `<h1>Connect your television</h1>
${message ? `<p role="status">${escaped(message)}</p>` : ""}${code === undefined ? "" : FORM(code)}`,
  });
