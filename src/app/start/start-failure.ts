/**
 * Says that the app can't start, and resolves when the user wants to try again. There is no framework and no dictionary
 * yet. It doesn't reload the page: the portal's token has left the address by now.
 */
export async function showStartFailure(): Promise<void> {
  const text = document.createElement('p');
  text.textContent = 'Norvale could not load its settings. Please check your internet connection.';
  const retry = document.createElement('button');
  retry.className = 'nv-button';
  retry.textContent = 'Try again';
  const panel = document.createElement('div');
  panel.className = 'nv-start-failure';
  panel.role = 'alert';
  panel.append(text, retry);

  const root = document.querySelector('app-root')!;
  root.replaceWith(panel);
  await new Promise((resolve) => retry.addEventListener('click', resolve));
  panel.replaceWith(root);
}
