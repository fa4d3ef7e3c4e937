import { notBuilt } from '../not-built.ts';

export const buttonMatrixContext = () => notBuilt('lv_btnmatrix');
