import type { TabButton } from '#shared/ui/tab-buttons/tab-buttons.component';

/** A category of places around a project. */
export interface NearbyCategory extends TabButton {
  /** The place types of the search, parted by "|". */
  key: string;
  icon: string;
  /** Picture of its markers. */
  iconImg: string;
}

/** In the order of their tabs; the page opens with the first. */
export const nearbyCategories: readonly NearbyCategory[] = [
  {
    key: 'subway_station|train_station|bus_station|transit_station',
    value: 'Transport',
    icon: 'owicon-train',
    iconImg: 'ic_transport_circle.svg',
    selected: true,
  },
  {
    key: 'school|university',
    value: 'School',
    icon: 'owicon-school',
    iconImg: 'ic_school_circle.svg',
  },
  {
    key: 'bakery|bar|cafe|restaurant',
    value: 'Dining',
    icon: 'owicon-restaurant',
    iconImg: 'ic_food_circle.svg',
  },
  {
    key: 'clothing_store|department_store|home_goods_store|shopping_mall',
    value: 'Shopping',
    icon: 'owicon-shopping',
    iconImg: 'ic_shopping_circle.svg',
  },
  {
    key: 'church|hindu_temple|mosque|synagogue',
    value: 'Worship',
    icon: 'owicon-worship',
    iconImg: 'ic_worship_circle.svg',
  },
  {
    key: 'doctor|hospital|pharmacy|police',
    value: 'Medical',
    icon: 'owicon-hospital',
    iconImg: 'ic_hospital_circle.svg',
  },
];
