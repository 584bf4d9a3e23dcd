export { AccountGround } from './account-ground';
export { followScroll, type HeaderThemes, Heading, PageHeader, useScroll } from './page-header';
export { PanelPage } from './panel-page';
