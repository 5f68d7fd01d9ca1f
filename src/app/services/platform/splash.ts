/** In a phone's app the splash screen goes, and the status bar stands out from the dark frame. */
export async function uncover(): Promise<void> {
  await attempt(async () => {
    const { StatusBar, Style } = await import('@capacitor/status-bar');
    await StatusBar.setStyle({ style: Style.Dark });
  });
  await attempt(async () => (await import('@capacitor/splash-screen')).SplashScreen.hide());
}

export const attempt = (ask: () => Promise<unknown>) => ask().catch(error => console.error(error));
