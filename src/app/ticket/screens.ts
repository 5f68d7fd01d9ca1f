/*
 * Lists the ticket screens by path. A page's code is imported only when load is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'ticket', path: 'ticket', load: () => import('./ticket.page') },
  { name: 'ticket-conversation', path: 'ticket-conversation', load: () => import('./ticket-conversation.page') },
];
