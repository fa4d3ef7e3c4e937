/** What a new QR code or barcode says, and what a barcode without data shows. */
export const defaultCodeData = 'https://tarnwick.example';
