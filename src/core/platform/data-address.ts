/** The content as a data address, such as "data:image/png;base64,…". */
export function dataAddress(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(new Error('The content cannot be read.'));
    reader.readAsDataURL(content);
  });
}
