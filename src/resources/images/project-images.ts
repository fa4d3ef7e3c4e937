import { resourceFiles } from '../folders/resource-files.ts';

export const imageExtensions = ['png', 'jpg', 'jpeg', 'bmp', 'gif'];

export const projectImages = resourceFiles({
  name: 'image',
  folder: 'images',
  extensions: imageExtensions,
});
