/** On an HTTPS page, the browser also makes all other requests over HTTPS. Test servers without it stay usable. */
export function upgradeInsecureRequests(): void {
  if (location.protocol !== 'https:') return;
  const policy = document.createElement('meta');
  policy.httpEquiv = 'Content-Security-Policy';
  policy.content = 'upgrade-insecure-requests';
  document.head.append(policy);
}
