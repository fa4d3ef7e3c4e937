import { notBuilt } from '../not-built.ts';

export const chartContext = () => notBuilt('lv_chart');
