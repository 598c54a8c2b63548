import { agentMetrics } from './agent-metrics';
import { dueTasks } from './due-tasks';
import { inventory } from './inventory';
import { leadSummary } from './lead-summary';
import { pipelines } from './pipelines';
import { sales } from './sales';

/** The dashboard's subjects. Every figure is counted from the stores behind the lists that it opens. */
export const dashboard = [dueTasks, pipelines, inventory, sales, leadSummary, agentMetrics];
