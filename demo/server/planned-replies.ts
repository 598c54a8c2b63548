import type { Reply } from '../contract/endpoint';

interface Plan {
  endpoint: string;
  times: number;
  delay?: number;
  pending?: boolean;
  fail?: number;
  reply?: Reply;
}

/** What is to happen to one reply. */
export interface PlannedReply {
  fail?: number;
  /** Laid over the real reply. */
  reply?: Reply;
  /** Resolves when the reply may be sent. */
  ready: Promise<void>;
}

/** What tests want to happen to the next replies. */
export class PlannedReplies {
  private plans: Plan[] = [];
  private waiting: { endpoint: string; release: () => void }[] = [];

  next(plan: Partial<Plan> & { endpoint: string }): void {
    this.plans.push({ times: 1, ...plan });
  }

  /** Uses the oldest plan for an endpoint, and drops it once it has been used `times` times. */
  planFor(endpoint: string): PlannedReply | undefined {
    const plan = this.plans.find((one) => one.endpoint === endpoint);
    if (!plan) return undefined;
    plan.times -= 1;
    if (plan.times < 1) this.plans = this.plans.filter((one) => one !== plan);
    const { fail, reply } = plan;
    return { fail, reply, ready: this.wait(plan) };
  }

  /** Sends the waiting replies of an endpoint. If the request is still on its way, its reply won't wait. */
  release(endpoint: string): void {
    const go = this.waiting.filter((one) => one.endpoint === endpoint);
    this.waiting = this.waiting.filter((one) => one.endpoint !== endpoint);
    go.forEach((one) => one.release());
    const next = this.plans.find((one) => one.endpoint === endpoint && one.pending);
    if (!go.length && next) next.pending = false;
  }

  /** Drops all plans and sends every waiting reply. */
  clear(): void {
    this.plans = [];
    this.waiting.forEach((one) => one.release());
    this.waiting = [];
  }

  private wait({ endpoint, delay = 0, pending }: Plan): Promise<void> {
    if (pending) return new Promise((release) => this.waiting.push({ endpoint, release }));
    return new Promise((go) => setTimeout(go, delay));
  }
}
