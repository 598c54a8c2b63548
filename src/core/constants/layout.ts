/** Measures of the layout, in pixels, and the album of saved pictures. */
export const LayoutConstant = {
  DESKTOP_SIZE: 959,
  ALBUM_NAME: 'Norvale',
  // Nothing reads those below. What the bars really measure is in `app/menu/slide-menu.component.scss`.
  SCROLL_THRESHOLD: 5,
  SIDE_HEADER_WIDTH: 68,
  TOP_HEADER_HEIGHT: 70,
  BREADCRUMB_HEIGHT: 38,
  STACK_CELL_MIN_FONT: 8,
} as const;
export type LayoutConstant = (typeof LayoutConstant)[keyof typeof LayoutConstant];

/** Colours of the dot beside an agent's picture. */
export const OnlineColor = {
  ONLINE: '#42BA84',
  OFFLINE: '#b61d22',
} as const;
export type OnlineColor = (typeof OnlineColor)[keyof typeof OnlineColor];

/** Kinds of info banners. */
export const InfoMessageType = {
  SUCCESS: 'success',
  WARNING: 'warning',
  INFO: 'info',
} as const;
export type InfoMessageType = (typeof InfoMessageType)[keyof typeof InfoMessageType];

/** Folders of pictures. */
export const AssetPaths = {
  images: 'assets/images/',
} as const;
export type AssetPaths = (typeof AssetPaths)[keyof typeof AssetPaths];

/** Time of day on unit cards, such as 03:45PM. */
export const TimeOfDayFormat = 'hh:mma';

/** Gives scroll bars their plain look back. No page uses it. */
export const ScrollbarStyle = `
  ::-webkit-scrollbar { -webkit-appearance: none; }
  ::-webkit-scrollbar:vertical { width: 10px; }
  ::-webkit-scrollbar:horizontal { height: 10px; }
  ::-webkit-scrollbar-thumb { background: rgba(80, 80, 80, 0.8); border-radius: 16px; }
`;
