// Finds the kind of some goods; those without a view of their own are plain items.
#include "data/global/market/goods_views.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/storage.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/market.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdBourseItem.h"
#include "tables/StdItem_Stuff.h"

using Show = bool (*)(GoodsView& view, const BourseOpenWinData& goods);
// The map lives inside a function because the GoodsViewOf constants of other source files fill it
// during static initialisation, in an order across files that C++ leaves open. The first call
// builds it, whichever file that comes from, so no kind registers into a map that does not exist
// yet.
static Dict<int, Show>& Shows() {
  static Dict<int, Show> shows;
  return shows;
}
GoodsViewOf::GoodsViewOf(int kind, Show show) { Shows()[kind] = show; }

// Uid and Sid stay at their defaults, so a listing is read through Goods alone. A one of a kind
// whose item row is missing falls back to Stack.
BourseOpenWinData GlobalDatas::ListedGoods(const Ref<BourseGoodsInfo>& goods) {
  const auto item = FindMetaData<StdItem_Stuff>(int(goods->ItemStdID));
  return {.ItemId = goods->ItemStdID,
          .ItemType = goods->IsItemTo && item ? std::uint32_t(item->item_type) : GoodsKind::Stack,
          .Goods = goods};
}
// The key is ten times the item id, plus 0 for a stack or 1 for one of a kind: item 1234 gives
// 12340 or 12341.
Row<StdBourseItem> GlobalDatas::OfferOf(const BourseOpenWinData& goods) {
  return FindMetaData<StdBourseItem>(int(goods.ItemId * 10 + (goods.ItemType == GoodsKind::Stack ? 0 : 1)));
}

void GlobalDatas::GoodsView::TellExp(const std::string& title, std::int64_t held, std::int64_t needed) {
  Tell(title + (held >= needed ? Localise("ID_Bourse_jys_Describe003") : Format("{0}/{1}", held, needed)));
}

static bool ShowItem(GoodsView& view, const BourseOpenWinData& goods) {
  const auto own = goods.Goods ? nullptr : Datas<Storage>().GetStuffCountByStdUID(goods.Uid);
  if (!goods.Goods && !own) return false;
  view.num = goods.Goods ? goods.Goods->GoodsNum : own->Count;
  view.icon = GameUtil::GetItemTexture2DPath(view.item);
  view.TellTitle(Localise("ID_Bourse_jys_Describe016"));
  view.Tell(GameUtil::GetItemDesc(view.item));
  return true;
}
std::optional<GoodsView> GlobalDatas::InitBourseGoodsPropertyBase(const BourseOpenWinData& goods) {
  GoodsView view{.item = FindMetaData<StdItem_Stuff>(int(goods.ItemId))};
  if (!view.item) return std::nullopt;
  view.name = view.item->item_name;
  view.icon = GameUtil::GetItemIcon(view.item);
  view.frame = GameUtil::GoodsFrame(view.item->item_quality);
  view.colour = GameUtil::GetShipNameColorByBousrse(0);
  if (goods.Goods) view.num = goods.Goods->GoodsNum;
  const auto offer = OfferOf(goods);
  // Plans arrive as ordinary stacks, and only the offer's Type2 tells them apart. Without an offer
  // they are shown as plain items.
  const bool isPlan = goods.ItemType == GoodsKind::Stack && offer && offer->Type2 == StackGroup::Plans;
  const auto* show = Shows().TryGet(int(isPlan ? StackGroup::Plans : goods.ItemType));
  // A view that fails may already have filled some fields, so the whole of it is dropped.
  if (!(show ? *show : &ShowItem)(view, goods)) return std::nullopt;
  return view;
}
