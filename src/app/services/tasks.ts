/** Ends in another task: the page can answer before what follows. */
export const task = () => new Promise<void>(resolve => setTimeout(resolve));

/** The same for what a hidden page does too: its timers come late. */
export const hiddenTask = () =>
  new Promise<void>(resolve => {
    const { port1, port2 } = new MessageChannel();
    port2.onmessage = () => {
      port2.close();
      resolve();
    };
    port1.postMessage(null);
  });
