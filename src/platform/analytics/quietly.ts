/** Sends a report. One that fails must not stop what it tells of. */
export async function quietly(send: () => unknown) {
  try {
    await send();
  } catch (cause) {
    console.warn('A report was not sent', cause);
  }
}
