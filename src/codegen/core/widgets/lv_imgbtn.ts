import { notBuilt } from '../not-built.ts';

export const imageButtonContext = () => notBuilt('lv_imgbtn');
