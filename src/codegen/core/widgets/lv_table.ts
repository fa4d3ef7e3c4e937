import { notBuilt } from '../not-built.ts';

export const tableContext = () => notBuilt('lv_table');
