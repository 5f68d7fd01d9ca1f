/** Time zones by country, for countries with only one. For all others the app can't tell. */
export const TIME_ZONES: Readonly<Record<string, string>> = { India: 'Asia/Kolkata', 'Saudi Arabia': 'Asia/Riyadh' };
