// Finds the kind of some goods, and its view.
#include "data/global/market/goods_views.h"

#include "data/tables/meta_data.h"
#include "tables/StdBourseItem.h"
#include "tables/StdItem_Stuff.h"
constexpr int kStacks = 9999;

static Dict<int, GoodsViewOf::Make>& Makers() {
  static Dict<int, GoodsViewOf::Make> makers;
  return makers;
}
GoodsViewOf::GoodsViewOf(int itemType, Make make) { Makers()[itemType] = make; }

static int KindOf(const BourseOpenWinData& goods, const Row<StdBourseItem>& offer) {
  if (offer) return offer->Type == kStacks ? offer->Type2 : offer->Type;
  const auto item = GetMetaData<StdItem_Stuff>(goods.ItemId);
  return item ? item->item_type : 0;
}
Ref<BourseGoodsPropertyBase> GoodsViews::InitBourseGoodsPropertyBase(const BourseOpenWinData& goods) {
  const auto offer = GetMetaData<StdBourseItem>(goods.ItemId * 10 + (goods.ItemType == kStacks ? 0 : 1));
  const int kind = KindOf(goods, offer);
  const auto* make = Makers().TryGet(kind);
  Ref<BourseGoodsPropertyBase>& view = mGoodClassArray[make ? kind : 0];
  if (!view) view = make ? (*make)() : New<BourseGoodsPropertyBase>();
  view->Init(goods, offer);
  view->ReloadDatas();
  return view;
}
Ref<BourseGoodsPropertyBase> GoodsViews::InitBourseGoodsPropertyBase(std::uint32_t itemId) {
  return InitBourseGoodsPropertyBase({.ItemId = itemId});
}
Ref<BourseGoodsPropertyBase> GoodsViews::InitBourseGoodsPropertyBase(const std::string& sid, std::uint32_t uid,
                                                                     std::uint32_t itemId, const std::string& goodsNo) {
  return InitBourseGoodsPropertyBase({.Sid = sid, .Uid = uid, .ItemId = itemId, .GoodsNo = goodsNo});
}

void BourseGoodsPropertyBase::Init(const BourseOpenWinData& goods, const Row<StdBourseItem>& offer) {
  _bourseGoodsData = goods, _bourseGoodsTable = offer, _num = 1;
}
Row<StdItem_Stuff> BourseGoodsPropertyBase::ItemTable() const {
  return GetMetaData<StdItem_Stuff>(_bourseGoodsData.ItemId);
}
