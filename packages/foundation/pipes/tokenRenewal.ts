/** Renews the viewer's token if it has ended; resolves to false if it cannot be renewed. */
type Renewal = () => Promise<boolean>;

let renew: Renewal = async () => false;

/** Called by the plugin that signs viewers in. */
export const registerTokenRenewal = (renewal: Renewal): void => {
  renew = renewal;
};

export const renewToken: Renewal = () => renew();
