import { notBuilt } from '../not-built.ts';

export const rollerContext = () => notBuilt('lv_roller');
