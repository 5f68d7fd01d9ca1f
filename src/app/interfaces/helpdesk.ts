/** At the help desk a whole company is one contact, named by its id. */
export interface HelpDeskContactRecord {
  id: number;
  name: string;
}

export interface HelpDeskTicketRecord {
  id: number;
  subject: string;
  status: number;
  created_at: string;
  updated_at: string;
}

export interface HelpDeskAttachment {
  name: string;
  content_type: string;
  attachment_url: string;
}

/** One message of a ticket. */
export interface ConversationEntryRecord {
  id: number;
  /** It came from the company's side. */
  incoming: boolean;
  /** The help desk's own note, which customers don't see. */
  private?: boolean;
  body_text?: string;
  created_at: string;
  attachments?: HelpDeskAttachment[];
}

export interface NewTicketRequest {
  description: string;
  subject: string;
  requester_id: number;
  priority: 1;
  status: 2;
  source: 3;
}

export interface NewContactRequest {
  name: string;
  email: string;
  mobile: string;
}
