import { notBuilt } from '../not-built.ts';

export const animatedImageContext = () => notBuilt('lv_animimg');
