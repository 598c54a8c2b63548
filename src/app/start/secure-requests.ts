/** On a page that came encrypted, the browser asks for everything else encrypted as well. Plain test servers stay usable. */
export function upgradeInsecureRequests(): void {
  if (location.protocol !== 'https:') return;
  const policy = document.createElement('meta');
  policy.httpEquiv = 'Content-Security-Policy';
  policy.content = 'upgrade-insecure-requests';
  document.head.append(policy);
}
