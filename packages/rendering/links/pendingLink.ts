type Receiver = (url: string) => void;

let receiver: Receiver | undefined;

/** Registers the function that handles links from the app's own entries as if they came from outside. */
export function registerLinkReceiver(receive: Receiver): () => void {
  receiver = receive;
  return () => {
    if (receiver === receive) receiver = undefined;
  };
}

export const deliverLink = (url: string): void => receiver?.(url);
