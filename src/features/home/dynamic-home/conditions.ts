import type { AppState } from '@/core/state/app-state';

const unreadable = Symbol('unreadable');

function readValue(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return unreadable;
  }
}

/** There, and not empty: an empty record still counts. */
const isPresent = (value: unknown) => (Array.isArray(value) ? value.length > 0 : Boolean(value));

/** One operand: "user", "!user", "user===false". What it can't read is false, negated or not. */
function evaluateSimpleCondition(operand: unknown, state: AppState): boolean {
  if (typeof operand !== 'string') return false;
  const isNegated = operand.startsWith('!');
  const [name, json] = operand.slice(isNegated ? 1 : 0).split('===');
  if (!Object.hasOwn(state, name)) return false;
  const value = state[name as keyof AppState];
  const wanted = json === undefined ? undefined : readValue(json);
  if (wanted === unreadable) return false;
  const holds = json === undefined ? isPresent(value) : value === wanted;
  return holds !== isNegated;
}

/**
 * A chain such as ["user", "AND", "activeOrders"], read from left to right. The first pair that decides it settles
 * it, whatever follows: "AND" binds no more tightly than "OR".
 */
export function evaluateConditions(condition: readonly unknown[], state: AppState): boolean {
  for (let at = 0; at < condition.length; at += 2) {
    const left = evaluateSimpleCondition(condition[at], state);
    const operator = condition[at + 1];
    if (operator !== 'AND' && operator !== 'OR') return left;
    const right = evaluateSimpleCondition(condition[at + 2], state);
    if (operator === 'AND' && !(left && right)) return false;
    if (operator === 'OR' && (left || right)) return true;
  }
  return false;
}
