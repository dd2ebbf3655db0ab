/**
 * Whether a text begins as web pages do: some networks answer requests with a page of their own. Other data, such as
 * encrypted films, may begin with "<", too.
 */
export const isWebPage = (text: string): boolean => /^\s*<(!doctype\s+html|html)\b/i.test(text);
