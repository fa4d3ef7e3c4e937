import { notBuilt } from '../not-built.ts';

export const arcContext = () => notBuilt('lv_arc');
