import { dirname } from "node:path/posix";
import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { expect, onTestFinished, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { spoil } from "./outage";
import { openSection } from "./sections";
import { move, playWithThumb, positionOf, sendLink } from "./walk";

const open = deviceOpener();

const FILM = "the-falconers-debt";

async function chooseFilm(device: Device) {
  await openSection(device, "titles");
  await device.page.getByText("The Falconer's Debt").waitFor();
  await move(device, "ArrowDown");
  for (let film = 1; film < 4; film++) await move(device, "ArrowRight");
  expect(await device.focus()).toContain(FILM);
}

/** Confirms or denies the code on the page that the television names, as on a phone. */
async function answer({ page }: Device, button: string, email = "viewer@sunvale.example") {
  const code = await page.getByTestId("user-code").textContent();
  const phone = await page.context().newPage();
  await phone.goto(new URL(`/api/app/link?code=${code}`, page.url()).href);
  await phone.getByRole("textbox", { name: "E-mail" }).fill(email);
  await phone.getByText(button, { exact: true }).click();
  await phone.getByRole("status").waitFor();
  await phone.close();
}

test("a film begins once the viewer has confirmed the code, and the account names and forgets them", async () => {
  const device = await open("android_tv");
  const { page, press, focus, service, errors, screenshot } = device;
  const said: string[] = [];
  page.on("console", (message) => said.push(message.text()));
  await page.exposeFunction("hear", (text: string) => void said.push(text));
  await page.evaluate(() =>
    addEventListener("hostevent", (event) =>
      Reflect.get(window, "hear")(JSON.stringify(Reflect.get(event, "detail"))),
    ),
  );
  const video = page.locator("video");
  await chooseFilm(device);
  await press("Enter");
  await page.getByTestId("user-code").waitFor();
  expect(await focus()).toBe("skip-sign-in");
  await screenshot("sign-in");

  await press("Escape");
  await expect.poll(focus).toContain(FILM);
  expect(await video.count()).toBe(0);

  await press("Enter");
  await page.getByTestId("user-code").waitFor();
  const refused = await page.getByTestId("user-code").textContent();
  await answer(device, "This was not me");
  await expect.poll(() => page.getByTestId("user-code").textContent()).not.toBe(refused);
  const code = await page.getByTestId("user-code").textContent();
  await answer(device, "Sign in");
  await video.waitFor();
  await press("Escape");
  await expect.poll(focus).toContain(FILM);

  // The next film needs no sign-in, and its stream is signed for the known viewer.
  service.requests.length = 0;
  await press("Enter");
  await video.waitFor();
  const signer = service.requests.find(({ path }) => path.startsWith("/streams/"));
  const token = signer?.headers.authorization?.replace("Bearer ", "") ?? "";
  expect(token).toMatch(/^[\w-]+\.[\w-]+\.[\w-]+$/);
  expect(service.requests.some(({ path }) => path === "/api/app/device")).toBe(false);
  await press("Escape");
  await expect.poll(focus).toContain(FILM);

  await openSection(device, "account");
  await page.getByText("viewer@sunvale.example").waitFor();
  await screenshot("account");
  await move(device, "ArrowDown");
  await press("Enter");
  await page.getByText("Sign in", { exact: true }).waitFor();

  service.requests.length = 0;
  await openSection(device, "titles");
  await page.getByText("The Falconer's Debt").waitFor();
  expect(JSON.stringify(service.requests)).not.toContain(token);
  for (const secret of [token, code, "viewer@sunvale.example"]) {
    expect(said.join()).not.toContain(secret);
  }
  expect(errors).toEqual([]);
});

/** Signs in for the film, and leaves it. The service takes the token for two seconds; the app renews it for the next film. */
async function playOnce(device: Device) {
  const { page, press, focus, service } = device;
  service.signIns.tokenLife = 2;
  spoil(device, { path: "/api/app/token", set: { expires_in: -1 } });
  await chooseFilm(device);
  await press("Enter");
  await page.getByTestId("user-code").waitFor();
  await answer(device, "Sign in");
  await page.locator("video").waitFor();
  await press("Escape");
  await expect.poll(focus).toContain(FILM);
}

test("a viewer whom the server does not know any more signs in again, also when a connection is cut", async () => {
  const device = await open("android_tv");
  const { page, press, focus, service, errors } = device;
  const code = page.getByTestId("user-code");
  const video = page.locator("video");
  await playOnce(device);

  service.faults.push({ path: "/api/app/refresh", answer: "refused", delay: 4000 });
  const place = { "entry.*.extensions.resumeTime": 25 };
  service.faults.push({ path: "/catalogue/entries/", set: place });
  await press("Enter");
  await page.getByRole("progressbar").waitFor({ timeout: 3500 });
  await code.waitFor();
  service.faults.push({ path: "/api/app/token", answer: "cut", times: 2 });
  await answer(device, "Sign in", "another@sunvale.example");
  // The film's entry was loaded with the last viewer's position.
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
  expect(await positionOf(video)).toBeLessThan(25);

  // Free films are also for guests, which this viewer is once the server refuses the token.
  await press("Escape");
  await expect.poll(focus).toContain(FILM);
  await page.waitForTimeout(2000);
  await move(device, "ArrowLeft");
  await press("Enter");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
  expect(errors).toEqual([]);
});

test("a viewer whose sign-in server is stopped behind a proxy may sign in anew, and need not once it is back", async () => {
  const device = await open("samsung_tv");
  const { page, press, focus, service, errors } = device;
  const code = page.getByTestId("user-code");
  const video = page.locator("video");
  await playOnce(device);

  service.faults.push({ path: "/api/app/refresh", answer: "unrouted" });
  await press("Enter");
  await code.waitFor();
  await press("Escape");
  await expect.poll(focus).toContain(FILM);
  service.faults.pop();
  await press("Enter");
  await video.waitFor();
  expect(errors).toEqual([]);
});

/** Opens the sign-in from the account screen. */
async function beginSignIn(device: Device) {
  const { page, press, focus } = device;
  await openSection(device, "account");
  await page.getByText("Sign in", { exact: true }).waitFor();
  expect(await move(device, "ArrowDown")).toContain("login-button");
  await press("Enter");
  await page.getByTestId("user-code").waitFor();
  return { email: page.getByText("viewer@sunvale.example"), focus, page, press };
}

test("a viewer who presses OK to go on after the sign-in is not signed out, but may sign out with the next keys", async () => {
  const device = await open("android_tv");
  const { email, focus, page, press } = await beginSignIn(device);
  await answer(device, "Sign in");
  await email.waitFor();
  await expect.poll(focus).toContain("navbar-item");
  await press("Enter", 3);
  expect(await move(device, "ArrowDown")).toContain("logout");
  await press("Enter");
  await page.getByText("Sign in", { exact: true }).waitFor();
  expect(device.errors).toEqual([]);
});

test("the account names a viewer who has left the sign-in before the server's answer came", async () => {
  const device = await open("android_tv");
  let release = () => {};
  const left = new Promise<void>((resolve) => {
    release = resolve;
  });
  await device.page.route("**/api/app/token", async (route) => {
    await left;
    await route.continue();
  });
  const { email, focus, page, press } = await beginSignIn(device);
  await answer(device, "Sign in");
  await press("Escape");
  await page.getByText("Sign in", { exact: true }).waitFor();
  release();
  await email.waitFor();
  await expect.poll(focus).toContain("navbar-item");
  expect(device.errors).toEqual([]);
});

test("a phone plays nothing when the viewer declines to sign in", async () => {
  const link = `sunvale://open?type=video&id=${FILM}`;
  const device = await open("android", { link });
  const { page, tap, errors } = device;
  const films = () => page.getByTestId("video-modal").count();
  await page.getByTestId("user-code").waitFor();
  // The next link must not open its screen below the sign-in.
  await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
  await page.getByText("1. The Green Door").waitFor();
  expect(await films()).toBe(0);
  await sendLink(device, link);
  await tap(page.getByTestId("skip-sign-in"));
  await expect.poll(films).toBe(0);
  expect(errors).toEqual([]);
});

test("a phone's viewers sign in and out by touch: the next one finds the last one's film closed, and begins where a link says", async () => {
  const device = await open("android");
  const { page, tap, back, errors } = device;
  const signIn = async (email: string) => {
    await answer(device, "Sign in", email);
    await page.getByText(email).waitFor();
  };
  const video = await playWithThumb(device);
  // Otherwise the film might end by itself.
  await video.evaluate((film: HTMLVideoElement) => film.pause());
  await back();
  await tap(page.getByTestId("nav_bar_left_icon"));
  await tap("Sign in");
  await signIn("anna@sunvale.example");
  expect(await video.count()).toBe(1);
  await tap("Sign out");
  await tap("Sign in");
  await signIn("berta@sunvale.example");
  await video.waitFor({ state: "detached" });

  await tap("Sign out");
  await page.getByText("Sign in", { exact: true }).waitFor();
  await sendLink(device, `sunvale://open?type=video&id=${FILM}&resumeTime=20`);
  await answer(device, "Sign in", "carla@sunvale.example");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(20);
  expect(errors).toEqual([]);
});

test("a link closes the sign-in that a heart has opened, and nothing else covers its screen", async () => {
  const device = await open("android");
  const { page, tap, errors } = device;
  spoil(
    device,
    {
      path: dirname(runtimeConfigurationUrls("").plugin_configurations_url),
      answer: "lists-in-step",
      set: { "*.configuration_json.debug_mock_user_id_enabled": "off" },
    },
    {
      path: "/catalogue/featured/",
      set: { "entry.0.id": FILM, "entry.0.type.value": "video" },
    },
  );
  await page.reload();
  await tap(page.getByLabel(/^local_storage_favourites_action/).first());
  await page.getByTestId("user-code").waitFor();
  await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
  await tap("Season 2");
  await page.getByText("1. The Green Door").waitFor({ state: "detached" });
  expect(errors).toEqual([]);
});

test("a small phone that lies shows the whole code beside its other texts, and above a docked film", async () => {
  const device = await open("android", { language: "es" });
  const { page, tap, back } = device;
  await playWithThumb(device);
  await back();
  await tap(page.getByTestId("nav_bar_left_icon"));
  await tap("Iniciar sesión");
  const code = page.getByTestId("user-code");
  await code.waitFor();
  await page.setViewportSize({ width: 568, height: 320 });
  const end = async () => {
    const { y = 0, height = 0 } = (await code.boundingBox()) ?? {};
    return y + height;
  };
  await expect.poll(end).toBeLessThan(320 - 60);
  await device.screenshot("sign-in-lying-phone");
});

test("a sign-in after which the layout leads back ends on the screen where the film was chosen", async () => {
  const device = await open("ios");
  const { page, tap, service, errors } = device;
  onTestFinished(() => void service.faults.splice(0));
  service.faults.push({
    path: runtimeConfigurationUrls("", "mobile").layout_url,
    set: {
      "screens.*.general.login_completion_action": "go_back",
      "screens.*.styles.show_maybe_later_button": false,
    },
  });
  await page.reload();
  await page.getByText("Trending now").waitFor();
  await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
  await page.getByText("1. The Green Door").waitFor();
  const link = `sunvale://open?type=video&id=${FILM}`;
  await sendLink(device, link);
  // The only way back on an iPhone, even if the service does not offer to skip the sign-in.
  await tap(page.getByTestId("skip-sign-in"));
  await page.getByTestId("user-code").waitFor({ state: "detached" });
  await sendLink(device, link);
  await page.getByTestId("user-code").waitFor();
  await answer(device, "Sign in");
  await page.getByTestId("user-code").waitFor({ state: "detached" });
  await tap("Season 2");
  expect(errors).toEqual([]);
});
