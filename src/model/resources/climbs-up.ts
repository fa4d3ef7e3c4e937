/**
 * Whether a path goes up a folder somewhere. No image or font is found by such a path, in the editor
 * as little as in the generated code, whether or not it comes back into the project.
 */
export function climbsUp(path: string): boolean {
  return path.split(/[\\/]/).includes('..');
}
