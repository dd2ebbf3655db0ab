import { NIGHT, SUN, WHITE } from "@sunvale/config/service/colors";
import type { Answer } from "../answer";

const ENTITIES = new Map([
  ["&", "&amp;"],
  ["<", "&lt;"],
  [">", "&gt;"],
  ['"', "&quot;"],
]);

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => ENTITIES.get(sign) ?? sign);

const STYLE = `
  * { box-sizing: border-box; font: inherit; color: inherit }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; padding: 24px;
    background: ${NIGHT}; color: ${WHITE}; font: 18px/1.5 Ubuntu, system-ui, sans-serif }
  main { width: 100%; max-width: 380px }
  h1 { font-size: 28px; line-height: 1.2; font-weight: 700 }
  label { display: block; margin: 18px 0 }
  input { width: 100%; margin-top: 6px; padding: 12px 16px; border: 0; border-radius: 12px;
    background: rgba(255, 255, 255, 0.12) }
  input[name=code] { font-size: 26px; letter-spacing: 3px; text-transform: uppercase }
  button { width: 100%; margin-top: 12px; padding: 13px; border: 0; border-radius: 26px;
    background: rgba(255, 255, 255, 0.12); font-weight: 700; cursor: pointer }
  button[value=allow] { background: ${SUN}; color: ${NIGHT} }
  :focus-visible { outline: 3px solid ${SUN}; outline-offset: 2px }`;

const FORM = (code: string) => `
  <p>Type the code that your television shows.</p>
  <form method="post" action="/api/app/link">
    <label>Code <input name="code" value="${escaped(code)}" required autocomplete="off"></label>
    <label>E-mail <input name="email" type="email" value="viewer@sunvale.example" required></label>
    <button name="answer" value="allow">Sign in</button>
    <button name="answer" value="deny">This was not me</button>
  </form>`;

/** What the viewer sees on their phone. Without a code to type there is only the message. */
export const confirmationPage = ({
  code,
  message,
}: {
  code?: string;
  message?: string;
}): Answer => ({
  status: 200,
  type: "text/html",
  body: `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>Sunvale</title>
<style>${STYLE}</style><main><h1>Connect your television</h1>
${message ? `<p role="status">${escaped(message)}</p>` : ""}${code === undefined ? "" : FORM(code)}</main></html>`,
});
