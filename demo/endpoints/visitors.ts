import { signedIn } from '../contract/endpoint';
import { anyRecord, id, listOf, optional } from '../contract/kinds';
import { visitorForm } from '../records/form-fields';
import { refuse } from './account-rules';
import { interestsOf } from './interests';
import { leadsOf } from './lead-fields';
import { duplicateQuestion, otherFields, textIn } from './lead-form';

/** Signing in at the reception desk, or registering as a prospect. */
export const visitors = {
  CreateBuyerByESignIn: signedIn(
    { ESignInInfo: anyRecord, Units: optional(listOf(id)) },
    ({ ESignInInfo: form, Units = [] }, call) => {
      const { world, session } = call;
      const [name, chosen] = [textIn(form, 'Name'), textIn(form, 'PropertyId')];
      const projects = chosen.split(',').flatMap((one) => world.project(one, session) ?? []);
      if (!name || !projects.length) return refuse('Please give a name and a project.');
      // A prospect must not learn whose number it is.
      const own = session.prospect && { Message: 'We know this number already. Register anyway?' };
      const question = duplicateQuestion(form, call);
      if (question) return { ...question, ...own, CustomMessage: { Body: chosen } };

      const units = Units.flatMap((one) => world.unit(one, session) ?? []);
      const campaign = Number(textIn(form, 'CampaignId')) || undefined;
      for (const project of projects) {
        const lead = leadsOf(call).add({
          name,
          mobile: textIn(form, 'Mobile'),
          email: textIn(form, 'Email'),
          project,
          agent: session.prospect ? undefined : session.person,
          enquiries: campaign ? [{ campaign, time: Date.now() }] : [],
          fields: otherFields(form, visitorForm),
        });
        const wanted = units.filter((unit) => unit.project === project);
        interestsOf(call).set(lead, project, wanted);
      }
      return { Message: `Thank you, ${name}. You are registered.` };
    },
  ),
};
