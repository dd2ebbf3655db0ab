type Receiver = (url: string) => void;

let receiver: Receiver | undefined;

/** The app takes links here that its own entries open, as if they came from outside. */
export function registerLinkReceiver(receive: Receiver): () => void {
  receiver = receive;
  return () => {
    if (receiver === receive) receiver = undefined;
  };
}

export const deliverLink = (url: string): void => receiver?.(url);
