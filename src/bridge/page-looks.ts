/** Where the page's storage keeps how it looks. The host sends the page looking so already. */
export const pageLooksKeys = { language: 'language', theme: 'kz54-theme' } as const;
