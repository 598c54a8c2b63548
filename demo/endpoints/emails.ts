import { signedIn } from '../contract/endpoint';
import { id, listOf, nullable, oneOf, optional, text } from '../contract/kinds';
import { escape } from '../media/pictures/shapes';
import { TaskType } from '../records/lead';
import { NO_LEAD, leadsOf } from './lead-fields';
import { logContact } from './task-changes';

const email = {
  Ccto: optional(text),
  FileId: text,
  Message: text,
  PropertyId: nullable(id),
  Address: listOf(text),
};

const SENT = { Message: 'E-mail sent' };

/** E-mails. None is really sent; one to a lead is kept among the lead's tasks. */
export const emails = {
  sendEmailToBuyer: signedIn({ ...email, BuyerId: id, IsFileFocus: oneOf(false) }, (mail, call) => {
    const lead = leadsOf(call).find(mail.BuyerId);
    if (!lead) return NO_LEAD;
    const paragraphs = mail.Message.split(/\n+/).map((line) => `<p>${escape(line)}</p>`);
    const activity = {
      id: leadsOf(call).entryId(),
      type: TaskType.EMAIL,
      title: `E-mail to ${mail.Address.join(', ')}`,
      time: Date.now(),
      by: call.session.person,
      emailBody: paragraphs.join(''),
    };
    logContact(activity, lead, call);
    return SENT;
  }),
  sendEmail2: signedIn({ ...email, UnitId: optional(id) }, () => SENT),
};
