import { notBuilt } from '../not-built.ts';

export const gifContext = () => notBuilt('lv_gif');
