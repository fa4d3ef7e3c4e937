import { notBuilt } from '../not-built.ts';

export const qrCodeContext = () => notBuilt('lv_qrcode');
