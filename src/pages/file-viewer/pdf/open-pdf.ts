import type { PDFDocumentProxy } from 'pdfjs-dist';

/** Fetches a PDF, and with the first one the code that reads it. Aborting ends the transfer and frees the document. */
export async function openPdf(address: string, signal: AbortSignal): Promise<PDFDocumentProxy> {
  // The other build needs a newer web view than many phones have.
  const pdfjs = await import('pdfjs-dist/legacy/build/pdf.mjs');
  signal.throwIfAborted();
  // With the version, since a browser may still have an older one, which doesn't work with this code.
  const worker = `assets/generated/pdf.worker.js?${pdfjs.version}`;
  pdfjs.GlobalWorkerOptions.workerSrc = new URL(worker, document.baseURI).href;
  const assets = new URL('pdfjs/', document.baseURI).href;
  const task = pdfjs.getDocument({
    url: address,
    cMapUrl: `${assets}cmaps/`,
    standardFontDataUrl: `${assets}standard_fonts/`,
    wasmUrl: `${assets}wasm/`,
    useSystemFonts: false, // a stand-in of the device has other widths
    isEvalSupported: false,
    // Its warnings quote the address, which may contain the sign-in token.
    verbosity: pdfjs.VerbosityLevel.ERRORS,
  });
  signal.addEventListener('abort', () => void task.destroy());
  return task.promise;
}
