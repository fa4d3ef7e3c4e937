// Percent.
export const canvasZoomMin = 25;
export const canvasZoomMax = 400;
export const canvasZoomStep = 10;
