/** The time zone of the countries that have just one here. */
export const TIME_ZONES: Readonly<Record<string, string>> = { India: 'Asia/Kolkata', 'Saudi Arabia': 'Asia/Riyadh' };
