// The files that a project takes in.

export const imageExtensions = ['png', 'jpg', 'jpeg', 'bmp', 'gif'];

/** Fonts that text can be converted from. */
export const fontExtensions = ['ttf', 'otf'];
