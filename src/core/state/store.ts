import { applyMiddleware, legacy_createStore, type Reducer } from 'redux';
import { type ThunkDispatch, thunk } from 'redux-thunk';
import { type AppState, initialState } from './app-state';
import { type AnyAction, reduce } from './reducers';

export type Dispatch = ThunkDispatch<AppState, undefined, AnyAction>;

export const createStore = () =>
  legacy_createStore(
    reduce as Reducer<AppState, AnyAction, AppState>,
    initialState,
    applyMiddleware<Dispatch, AppState>(thunk),
  );

/** The app's one store. */
export const store = createStore();

export type Store = ReturnType<typeof createStore>;
