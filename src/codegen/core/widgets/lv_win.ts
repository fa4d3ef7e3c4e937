import { notBuilt } from '../not-built.ts';

export const windowContext = () => notBuilt('lv_win');
