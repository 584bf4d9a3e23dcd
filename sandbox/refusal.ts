/** Thrown by an operation that the backend refuses; the reply carries both as `errors`. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    readonly detail: string,
    readonly status: 400 | 401 | 404 = 400,
  ) {
    super(`${code}: ${detail}`);
  }
}
