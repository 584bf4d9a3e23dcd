import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import BadgeDollarSign from 'lucide-react-native/icons/badge-dollar-sign';
import Bell from 'lucide-react-native/icons/bell';
import Bike from 'lucide-react-native/icons/bike';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Camera from 'lucide-react-native/icons/camera';
import Car from 'lucide-react-native/icons/car';
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Circle from 'lucide-react-native/icons/circle';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import CircleX from 'lucide-react-native/icons/circle-x';
import Clock from 'lucide-react-native/icons/clock';
import Copy from 'lucide-react-native/icons/copy';
import CreditCard from 'lucide-react-native/icons/credit-card';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Gift from 'lucide-react-native/icons/gift';
import Heart from 'lucide-react-native/icons/heart';
import History from 'lucide-react-native/icons/history';
import House from 'lucide-react-native/icons/house';
import Info from 'lucide-react-native/icons/info';
import List from 'lucide-react-native/icons/list';
import Lock from 'lucide-react-native/icons/lock';
import LogOut from 'lucide-react-native/icons/log-out';
import Mail from 'lucide-react-native/icons/mail';
import MapDrawing from 'lucide-react-native/icons/map';
import MapPin from 'lucide-react-native/icons/map-pin';
import Menu from 'lucide-react-native/icons/menu';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Minus from 'lucide-react-native/icons/minus';
import Navigation from 'lucide-react-native/icons/navigation';
import Pencil from 'lucide-react-native/icons/pencil';
import Percent from 'lucide-react-native/icons/percent';
import Phone from 'lucide-react-native/icons/phone';
import Plus from 'lucide-react-native/icons/plus';
import QrCode from 'lucide-react-native/icons/qr-code';
import Receipt from 'lucide-react-native/icons/receipt';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Search from 'lucide-react-native/icons/search';
import Share2 from 'lucide-react-native/icons/share-2';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Soup from 'lucide-react-native/icons/soup';
import SquarePen from 'lucide-react-native/icons/square-pen';
import Star from 'lucide-react-native/icons/star';
import Store from 'lucide-react-native/icons/store';
import Tag from 'lucide-react-native/icons/tag';
import Ticket from 'lucide-react-native/icons/ticket';
import Trash2 from 'lucide-react-native/icons/trash-2';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import Trophy from 'lucide-react-native/icons/trophy';
import Truck from 'lucide-react-native/icons/truck';
import User from 'lucide-react-native/icons/user';
import UserCheck from 'lucide-react-native/icons/user-check';
import UserX from 'lucide-react-native/icons/user-x';
import Users from 'lucide-react-native/icons/users';
import Utensils from 'lucide-react-native/icons/utensils';
import X from 'lucide-react-native/icons/x';
import { Apple, Facebook, Google } from './logos';

/** What is drawn for each Font Awesome 5 name. A new name is a line here; each drawing is loaded by itself. */
export const drawings = {
  'angle-down': ChevronDown,
  'angle-left': ChevronLeft,
  'angle-right': ChevronRight,
  'angle-up': ChevronUp,
  apple: Apple,
  'arrow-left': ArrowLeft,
  'arrow-right': ArrowRight,
  'arrow-up': ArrowUp,
  'badge-dollar': BadgeDollarSign,
  bars: Menu,
  bell: Bell,
  'calendar-alt': CalendarDays,
  camera: Camera,
  car: Car,
  check: Check,
  'check-circle': CircleCheck,
  'chevron-down': ChevronDown,
  'chevron-left': ChevronLeft,
  'chevron-right': ChevronRight,
  'chevron-up': ChevronUp,
  circle: Circle,
  clock: Clock,
  'comment-alt-lines': MessageSquareText,
  copy: Copy,
  'credit-card': CreditCard,
  edit: SquarePen,
  'ellipsis-v': EllipsisVertical,
  envelope: Mail,
  'exclamation-circle': CircleAlert,
  'exclamation-triangle': TriangleAlert,
  'external-link-alt': ExternalLink,
  eye: Eye,
  'eye-slash': EyeOff,
  facebook: Facebook,
  gift: Gift,
  google: Google,
  heart: Heart,
  history: History,
  home: House,
  'home-alt': House,
  'info-circle': Info,
  'list-ul': List,
  'location-arrow': Navigation,
  lock: Lock,
  map: MapDrawing,
  'map-marker': MapPin,
  'map-marker-alt': MapPin,
  minus: Minus,
  mobile: Smartphone,
  motorcycle: Bike,
  pen: Pencil,
  percent: Percent,
  phone: Phone,
  plus: Plus,
  qrcode: QrCode,
  'question-circle': CircleQuestionMark,
  receipt: Receipt,
  search: Search,
  'share-alt': Share2,
  'shopping-bag': ShoppingBag,
  'shopping-cart': ShoppingCart,
  'sign-out-alt': LogOut,
  'sort-down': ChevronDown,
  'sort-up': ChevronUp,
  soup: Soup,
  star: Star,
  store: Store,
  sync: RefreshCw,
  tag: Tag,
  'ticket-alt': Ticket,
  times: X,
  'times-circle': CircleX,
  'trash-alt': Trash2,
  trophy: Trophy,
  truck: Truck,
  user: User,
  'user-check': UserCheck,
  'user-times': UserX,
  users: Users,
  utensils: Utensils,
};

/** Shapes that the solid weight fills. */
export const filledWhenSolid = new Set(['bell', 'circle', 'heart', 'star']);
