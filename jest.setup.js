// The test environment has no media queries. These match nothing.
if (typeof window !== 'undefined')
  window.matchMedia ??= () => ({ matches: false, addEventListener() {}, removeEventListener() {} });
