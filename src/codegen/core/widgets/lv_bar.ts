import { notBuilt } from '../not-built.ts';

export const barContext = () => notBuilt('lv_bar');
