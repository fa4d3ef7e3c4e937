/** A switch has nothing but its place and its styles. */
export const switchContext = () => ({});
