/** The help desk's contact for a company: all its users share one, whose name is the company's id. */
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
  /** Whether the company has written the message. */
  incoming: boolean;
  /** Whether it is an internal note of the help desk, which customers must not see. */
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
