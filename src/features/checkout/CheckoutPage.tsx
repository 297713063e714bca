/** A step on the way to a paid booking: `CheckoutContent`, and below it a `CheckoutBar`. */
export {
  BarPage as CheckoutPage,
  BarContent as CheckoutContent,
  BottomBar as CheckoutBar,
} from '@/core/ui/BarPage'
