/** Messages about files; these texts are the same in every language. */
export const FileMessage = {
  Downloaded: 'File has been downloaded',
  DownloadFailed: 'Error when downloading the file',
  NotSaved: 'Unable to download the file',
  PhotosRefused: 'Please provide permission to access photos',
  WaitForPrevious: 'Please wait for the previous download to complete',
} as const;
