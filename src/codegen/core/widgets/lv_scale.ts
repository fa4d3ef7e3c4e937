import { notBuilt } from '../not-built.ts';

export const scaleContext = () => notBuilt('lv_scale');
