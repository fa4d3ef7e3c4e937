/** Fails for a file that is no image. */
export async function decodeImage(url: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = url;
  await image.decode();
  return image;
}

/** A data URL of the image, turned clockwise by quarters. */
export function turnedImageUrl(image: HTMLImageElement, degrees: number): string {
  const { naturalWidth: w, naturalHeight: h } = image;
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = degrees % 180 === 0 ? [w, h] : [h, w];
  const context = canvas.getContext('2d');
  context?.translate(canvas.width / 2, canvas.height / 2);
  context?.rotate((degrees * Math.PI) / 180);
  context?.drawImage(image, -w / 2, -h / 2);
  return canvas.toDataURL('image/png');
}
