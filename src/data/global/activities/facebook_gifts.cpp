// Sorts the gifts of Facebook.
#include "data/global/activities/facebook_gifts.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_FACEBOOK.h"
#include "tables/StdFacebook.h"
using PROTO_FACEBOOK::TGift;

// Keeps Facebook's gifts sorted by their table row; a gift without one gets place 0.
static int PlaceOf(const TGift& gift) {
  const auto row = FindMetaData<StdFacebook>(int(gift.id));
  return row ? row->sort : 0;
}
void FacebookData::ReloadDataGift(const List<Ref<TGift>>& gifts) {
  mGifts = gifts;
  Sort(mGifts, [](auto& a, auto& b) { return PlaceOf(*a) < PlaceOf(*b); });
}
// Doesn't sort again: the place depends on the id alone, and a replacement has the same id.
void FacebookData::UpdateGiftState(const List<Ref<TGift>>& gifts) {
  for (const auto& gift : gifts) ReplaceBy(mGifts, gift, &TGift::id);
}
List<Ref<TGift>> FacebookData::GiftsOf(int type) const { return AllBy(mGifts, &TGift::type, type); }
