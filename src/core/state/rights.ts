import { computed, inject, Injectable } from '@angular/core';
import { GlobalService } from './global.service';

/** Who the signed-in user is, and what they may do with leads. */
@Injectable({ providedIn: 'root' })
export class Rights {
  private readonly globals = inject(GlobalService);

  /** A prospective buyer, not a member of the organisation's staff. */
  readonly isProspect = computed(() => this.globals.isProspect);
  /** The user manages other agents. Unknown, and so false, until the agents have been read. */
  readonly isManager = computed(() => !!this.globals.User?.IsManager);

  /** The user sees the bookings of others too. */
  readonly managesTransactions = computed(() => this.globals.TransactionManager);

  readonly mayCreateLeads = computed(() => !!this.globals.orgSettings.AllowCreateProspect);
  /** Their tasks too. */
  readonly mayEditLeads = computed(() => !!this.globals.orgSettings.AllowEditProspect);
  readonly mayAssignLeads = computed(() => !!this.globals.orgSettings.AllowAssignProspect);
  readonly mayDeleteLeads = computed(() => !!this.globals.orgSettings.AllowDeleteProspect);
  /** There is something to do with several leads at once, and so they can be selected. */
  readonly maySelectLeads = computed(
    () => this.mayAssignLeads() || this.mayEditLeads() || this.mayDeleteLeads(),
  );
  /** The user may create, edit or delete leads, and so gets the menu of a lead. */
  readonly hasLeadMenu = computed(
    () => this.mayCreateLeads() || this.mayEditLeads() || this.mayDeleteLeads(),
  );
}
