/** Family name of the icon font, for text on a canvas. */
export const ICON_FONT = 'norvale-icons';

/**
 * The Tabler glyph of each icon class; `-filled` takes it from the filled font.
 * Where an element has two of these classes, the later one here shows.
 */
export const ICON_GLYPHS = {
  'owicon-circle': 'point-filled',

  // Directions
  'owicon-arrow-back': 'arrow-left',
  'owicon-arrow-down': 'chevron-down',
  'owicon-arrow-left': 'chevron-left',
  'owicon-arrow-right': 'chevron-right',
  'owicon-arrow-up': 'chevron-up',
  'owicon-double-arrow-left': 'chevrons-left',
  'owicon-double-arrow-right': 'chevrons-right',
  'owicon-down-circled': 'circle-arrow-down',
  'owicon-up-circled': 'circle-arrow-up',

  // States
  'owicon-cancel-circled': 'circle-x-filled',
  'owicon-checked': 'circle-check-filled',
  'owicon-chevron-purple': 'label-important-filled',
  'owicon-chevron-red': 'label-important-filled',
  'owicon-clock': 'clock-filled',
  'owicon-help': 'help-circle',
  'owicon-info': 'info-circle',
  'owicon-minus-circled': 'circle-minus',
  'owicon-ok-circled': 'circle-check-filled',
  'owicon-tips': 'bulb',
  'owicon-warning': 'alert-triangle-filled',
  'owicon-warning-o': 'alert-triangle',

  // Switched on and off: a marked entry has the bookmark whose name ends in -o
  'owicon-bookmark': 'bookmark',
  'owicon-bookmark-o': 'bookmark-filled',
  'owicon-star': 'star-filled',
  'owicon-star-o': 'star',
  'select-empty-radio': 'circle',
  'select-filled-radio': 'circle-check-filled',
  'sort-active': 'check',

  // Actions
  'owicon-cancel': 'x',
  'owicon-cancel-circled-o': 'circle-x',
  'owicon-change': 'refresh',
  'owicon-download': 'download',
  'owicon-edit': 'pencil',
  'owicon-filter': 'filter',
  'owicon-fullscreen': 'maximize',
  'owicon-hide': 'eye-off',
  'owicon-menu': 'menu-2',
  'owicon-minus': 'minus',
  'owicon-minus-circled-o': 'circle-minus',
  'owicon-more-v': 'dots-vertical',
  'owicon-ok': 'check',
  'owicon-ok-circled-o': 'circle-check',
  'owicon-plus': 'plus',
  'owicon-plus-circled-o': 'circle-plus',
  'owicon-search': 'search',
  'owicon-share-o': 'share',
  'owicon-show': 'eye',
  'owicon-sort': 'arrows-sort',
  'owicon-trash': 'trash',
  'owicon-unlock-o': 'lock-open',
  'owicon-upload': 'upload',

  // People, messages and time
  'owicon-agent': 'id-badge-2',
  'owicon-calendar': 'calendar',
  'owicon-clock-o': 'clock',
  'owicon-lineapp': 'brand-line',
  'owicon-mail-o': 'mail',
  'owicon-notification-o': 'bell',
  'owicon-phone-o': 'phone',
  'owicon-street-view': 'user-pin',
  'owicon-user-o': 'user',
  'owicon-whatsapp': 'brand-whatsapp',

  // Areas of the app
  'owicon-board': 'layout-kanban',
  'owicon-rows': 'list',
  'owicon-cog-o': 'settings',
  'owicon-detail': 'file-description',
  'owicon-copy': 'copy',
  'owicon-document': 'file-text',
  'owicon-document-pdf': 'file-type-pdf',
  'owicon-graph-o': 'chart-bar',
  'owicon-help-o': 'help-circle',
  'owicon-impression': 'signature',
  'owicon-list': 'checklist',
  'owicon-norvale': 'building-store',
  'owicon-overview': 'list-details',
  'owicon-photo': 'photo',
  'owicon-ticket': 'ticket',
  'owicon-video': 'video',
  'owicon-video-o': 'video',
  'owicon-virtualtour': 'view-360',

  // Projects and units
  'owicon-am-swi': 'swimming',
  'owicon-area': 'ruler-measure',
  'owicon-bank': 'building-bank',
  'owicon-building': 'building',
  'owicon-condo': 'buildings',
  'owicon-district': 'map-2',
  'owicon-floorplan': 'layout-board-split',
  'owicon-key': 'key',
  'owicon-location-o': 'map-pin',
  'owicon-lock-o': 'lock',
  'owicon-money': 'coin',
  'owicon-newproject': 'building-plus',
  'owicon-starting-price': 'tag',
  'owicon-tenure': 'certificate',
  'owicon-total-units': 'layout-grid',
  'owicon-townhouse': 'building-community',

  // Places nearby
  'owicon-bus': 'bus',
  'owicon-hospital': 'first-aid-kit',
  'owicon-restaurant': 'tools-kitchen-2',
  'owicon-school': 'school',
  'owicon-shopping': 'shopping-bag',
  'owicon-train': 'train',
  'owicon-walk': 'walk',
  'owicon-worship': 'pray',
} as const;

/** Icons written on a canvas, which takes characters instead of classes. The font's maker checks them. */
export const CANVAS_ICONS = {
  'owicon-photo': '\ueb0a',
  'owicon-video': '\ued22',
  'owicon-virtualtour': '\ued84',
} as const satisfies Partial<Record<keyof typeof ICON_GLYPHS, string>>;
