import type { PDFDocumentProxy } from 'pdfjs-dist';

/** Fetches a PDF, and with the first one the code that reads it. Aborting ends the transfer and frees the document. */
export async function openPdf(address: string, signal: AbortSignal): Promise<PDFDocumentProxy> {
  // The other build needs a newer web view than many phones have.
  const pdfjs = await import('pdfjs-dist/legacy/build/pdf.mjs');
  signal.throwIfAborted();
  const assets = new URL('pdfjs/', document.baseURI).href;
  pdfjs.GlobalWorkerOptions.workerSrc = `${assets}pdf.worker.min.mjs`;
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
