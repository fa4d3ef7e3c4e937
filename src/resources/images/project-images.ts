/*
 * Binds the shared resource file operations to the images folder and its extensions.
 */
import { imageExtensions } from '../../model/resources/import-extensions.ts';
import { resourceFiles } from '../folders/resource-files.ts';

export const projectImages = resourceFiles({
  name: 'image',
  folder: 'images',
  extensions: imageExtensions,
});
