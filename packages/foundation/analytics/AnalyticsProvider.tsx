import { createContext, type ReactNode } from "react";
import { AnalyticsPlugins } from "./AnalyticsPlugins";
import { type AnalyticsSenders, getAnalyticsFunctions } from "./senders";

type SenderFactory = (component: Parameters<typeof getAnalyticsFunctions>[0]) => AnalyticsSenders;

const ignore = () => {};

const SILENT: AnalyticsSenders = {
  sendOnClickEvent: ignore,
  sendHeaderClickEvent: ignore,
  sendMenuClickEvent: ignore,
  sendMenuToggleEvent: ignore,
  sendBackButtonClickEvent: ignore,
  sendOnNavItemClickEvent: ignore,
  sendHardwareBackButtonClickEvent: ignore,
  sendScreenEvent: ignore,
  sendDownloadsEvent: ignore,
};

/** Outside of the provider nothing is reported. */
export const AnalyticsContext = createContext<SenderFactory>(() => SILENT);

export const AnalyticsProvider = ({ children }: { children?: ReactNode }) => (
  <AnalyticsContext value={getAnalyticsFunctions}>
    <AnalyticsPlugins />
    {children}
  </AnalyticsContext>
);
