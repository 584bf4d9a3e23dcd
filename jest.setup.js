// The test environment has no media queries. These match nothing.
if (typeof window !== 'undefined')
  window.matchMedia ??= () => ({ matches: false, addEventListener() {}, removeEventListener() {} });

// Nor does it lay anything out, so nothing ever changes its size.
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
