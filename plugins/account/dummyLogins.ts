import { DebugFeatures } from "@sunvale/foundation/storage/debugFeatures";
import { PLUGIN_ID } from "./identity";
import type { LoginButton } from "./loginButtons";
import type { LoginKeysModel } from "./loginKeys";
import { localStorageRemove, localStorageSet } from "./storedLogin";

/** Lets developers see the screen signed in, without any login plugin. */
export const isDebugDummyDataSourceEnabled = async (): Promise<boolean> =>
  DebugFeatures.getInstance().isFeatureFlagEnabled(`${PLUGIN_ID}.debug_dummy_data_source`);

const keySet = (button: LoginButton) => ({
  title: `Dummy${button}`,
  tokenKey: "access_token",
  namespace: `${PLUGIN_ID}-dummy-${button}`,
  userIdKey: "user_id",
  screenId: `dummy-${button}`,
});

export const DUMMY_KEY_SETS = { 1: keySet("1"), 2: keySet("2") } satisfies Record<
  LoginButton,
  LoginKeysModel
>;

export const dummy_model_1 = { token: "demo_value", userId: "first.viewer@sunvale.example" };
export const dummy_model_2 = { token: "demo_value", userId: "second.viewer@sunvale.example" };

async function mimicLogin(button: LoginButton, model: typeof dummy_model_1): Promise<void> {
  const { tokenKey, userIdKey, namespace } = DUMMY_KEY_SETS[button];
  await localStorageSet(tokenKey, model.token, namespace);
  await localStorageSet(userIdKey, model.userId, namespace);
}

export const mimicLoginForDummy1 = () => mimicLogin("1", dummy_model_1);
export const mimicLoginForDummy2 = () => mimicLogin("2", dummy_model_2);

export async function mimicLogout(): Promise<void> {
  const removals = Object.values(DUMMY_KEY_SETS).flatMap(({ tokenKey, userIdKey, namespace }) =>
    [tokenKey, userIdKey].map((key) => localStorageRemove(key, namespace)),
  );
  await Promise.all(removals);
}
