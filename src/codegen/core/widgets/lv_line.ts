import { notBuilt } from '../not-built.ts';

export const lineContext = () => notBuilt('lv_line');
