import { notBuilt } from '../not-built.ts';

export const imageContext = () => notBuilt('lv_img');
