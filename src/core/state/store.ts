import { configureStore, type Reducer } from '@reduxjs/toolkit';
import { type AppState, initialState } from './app-state';
import { reduce } from './reducers';

export const createStore = () =>
  configureStore({
    reducer: reduce as Reducer<AppState>,
    preloadedState: initialState,
    devTools: false,
    // The library's checks walk the whole state at every action, a menu of several megabytes included.
    middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }),
    enhancers: (defaults) => defaults({ autoBatch: false }),
  });

/** The app's one store. */
export const store = createStore();

export type Store = ReturnType<typeof createStore>;
export type Dispatch = Store['dispatch'];
