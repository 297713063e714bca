import type { Listing, ServiceItem } from '@/core/api/records/listing'

export type Service = NonNullable<Listing['service']>
export type ServiceListing = Listing & { service: Service }

export const isService = (listing: Listing): listing is ServiceListing => Boolean(listing.service)

/** Where somebody can have a service of the menu: the provider may have given up one of the two. */
export const placesFor = ({ atShop, atHome }: Service, { where }: ServiceItem) => ({
  shop: atShop && where !== 'home',
  home: atHome && where !== 'shop',
})
