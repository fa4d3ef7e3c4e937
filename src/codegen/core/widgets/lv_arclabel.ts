import { notBuilt } from '../not-built.ts';

export const arcLabelContext = () => notBuilt('lv_arclabel');
