import { notBuilt } from '../not-built.ts';

export const canvasContext = () => notBuilt('lv_canvas');
