/** The installed app has its typefaces built in: `app.config.ts` names them. */
export const addTypefaces = () => {}
