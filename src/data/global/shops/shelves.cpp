// Sorts goods into their categories, and compares limits with the player.
#include "data/global/shops/shelves.h"

#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/text/durations.h"
#include "data/global/battle/arena_items.h"
#include "data/global/crew/members.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/storage.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/pets/pets.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopSheet.h"
#include "tables/StdSports.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
using namespace PROTO_SHOP;

// Categories

namespace {
// Decides what a shop shows and to whom. Its sheet row is read into Sortings, whose Fits filters
// the goods for a category; categories left without goods are dropped. Separate helpers compare
// purchase counts, VIP level and ladder rank with the player, count what he holds already, and
// list the items his ships need next. HasShopNews builds on the limits and on free vouchers to
// decide whether a shop gets a mark. All of it reads the data stores afresh, and only SeeShop
// changes anything.
struct Sorting : ShopCategory {
  bool takesAll = false;
  std::string types, qualities;   // "1,2"; "4", or the lowest and the highest: "3,5"

  bool Fits(const StdItem_Stuff& item) const {
    if (takesAll) return true;
    const List<std::string> range = Split(qualities, ",");
    // Doubles as the index of the upper bound: "4" uses range[0] for both ends, so only quality 4
    // fits, while "3,5" uses range[1] and lets 3 to 5 through.
    const bool isRange = range.size() > 1;
    return Split(types, ",").Contains(ToText(item.commodity_type)) && item.item_quality >= ParseOrZero(range[0]) &&
           item.item_quality <= ParseOrZero(range[isRange]);
  }
};
}
static List<Sorting> SortingsOf(std::uint32_t shop) {
  constexpr int kMost = 6;
  const auto sheet = ShopSortDatas(int(shop));
  List<Sorting> sortings;
  if (!sheet || sheet->active == 0) return sortings;
  const auto text = [&](const char* column, int number) {
    const Any value = GetProperty(sheet, Format(column, number));
    return value ? value.Get<std::string>() : "";
  };
  for (int n = 1; n <= kMost; ++n) {
    const int id = GetProperty(sheet, Format("title{0}_id", n)).Get<std::int32_t>();
    const std::string name = text("title{0}_name", n);
    // The first unused title ends the list, so columns after a gap are not read.
    if (id == -1 || name.empty()) break;
    // The column number becomes the place by which GoodsOn finds the category again. A title id of
    // 0 marks the category that takes everything.
    sortings.push_back({{n, Localise(name)}, id == 0, text("type{0}", n), text("quality{0}", n)});
  }
  return sortings;
}

// The first goods stand for the whole shop item; if there are none, or their row is missing, the
// item isn't shown.
static Row<StdItem_Stuff> ItemOf(const TShopItem& item) {
  return item.ShopGoods.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(int(item.ShopGoods[0]->ItemStdID));
}
List<Ref<TShopItem>> GoodsOn(std::uint32_t shop, int category) {
  const Ref<sShopDatas> data = Datas<Shops>().GetShopData(shop);
  if (!data || !data->itemList) return {};
  // A category that the sheet doesn't have leaves this empty, and then all goods of the shop are
  // let through.
  const List<Sorting> sortings = Where(SortingsOf(shop), [=](auto& one) { return one.place == category; });
  List<std::pair<Row<StdItem_Stuff>, Ref<TShopItem>>> goods;
  for (const auto& item : data->itemList->items)
    if (const auto row = ItemOf(*item); row && (sortings.empty() || sortings[0].Fits(*row)))
      goods.push_back({row, item});
  Sort(goods, [](auto& a, auto& b) {
    // The id settles equal showsort values, so the order doesn't hang on how the server sent the
    // goods: (2, 900) comes before (3, 100), and (2, 100) before both.
    return std::pair(a.first->showsort, a.first->id) < std::pair(b.first->showsort, b.first->id);
  });
  List<Ref<TShopItem>> items;
  for (const auto& [row, item] : goods) items.push_back(item);
  return items;
}
// Filters the shop's goods once for each sorting. Only the ShopCategory part is copied into the
// result; the filter stays behind.
List<ShopCategory> CategoriesOf(std::uint32_t shop) {
  List<ShopCategory> categories;
  for (const Sorting& sorting : SortingsOf(shop))
    if (!GoodsOn(shop, sorting.place).empty()) categories.push_back(sorting);
  return categories;
}

// Limits

std::uint32_t PurchasesMade(const TShopGoods& goods) {   // the server tells the new count only with the next purchase
  // A BuyResetTime of 0 means that the count is never renewed. Once the time has passed, the old
  // count is treated as 0.
  const bool isFilledAgain = goods.BuyResetTime && GameUtil::DelayTimer(std::int64_t(goods.BuyResetTime)) == 0;
  return isFilledAgain ? 0 : goods.CurBuyCount;
}
std::int64_t PurchasesLeft(const TShopGoods& goods) {
  if (goods.MaxBuyCount == 0) return kNoLimit;
  // A limit of 5 with 2 added and 4 bought leaves 3. The sum is signed and 64 bits wide, so a
  // count above the limit ends at 0 instead of wrapping.
  return std::max<std::int64_t>(std::int64_t(goods.MaxBuyCount) + goods.BuyCountAdd - PurchasesMade(goods), 0);
}
// Only periods of exactly one or seven days have a note; others give an empty text.
std::string RenewalNote(const TShopGoods& goods) {
  constexpr std::uint32_t kDay = 24 * 3600;
  return goods.ResetBuyTime == kDay       ? Localise("ID_Shop_RenewedDaily")
         : goods.ResetBuyTime == 7 * kDay ? Localise("ID_Shop_RenewedWeekly")
                                          : "";
}
// Returns the first limit that the player fails, so that the shop can name what is in the way. If
// he meets them all it is the first one, and null if there are none of these two kinds.
Ref<TItemLimit> LimitOf(const TShopGoods& goods) {
  Ref<TItemLimit> first;
  for (const auto& limit : goods.Limit) {
    // MeetsLimit and NameOf take whatever isn't a VIP limit for a ladder rank, so other kinds must
    // be kept from them here.
    if (limit->type != ShopLimit_Vip && limit->type != ShopLimit_LadderRank) continue;
    if (!MeetsLimit(*limit)) return limit;
    if (!first) first = limit;
  }
  return first;
}
bool MeetsLimit(const TItemLimit& limit) {
  const Player& player = Datas<Player>();
  if (limit.type == ShopLimit_Vip) return player.PlayerVIPLevel >= int(limit.value);
  // Until the player's info has arrived, he ranks as if his score were 0.
  const int score = player.PlayerInfo ? int(player.PlayerInfo->LadderScore) : 0;
  return PlayerShipHelper::GetSprotsLevelByScore(score, ELadderType_All) >= int(limit.value);
}

std::string NameOf(const TItemLimit& limit) {
  if (limit.type == ShopLimit_Vip) return GameUtil::GetNewVipName(int(limit.value));
  for (const auto& rank : EveryRow<StdSports>())
    if (rank->ranktype == ELadderType_All && rank->rewardid == int(limit.value)) return rank->name;
  return "";
}

int HeldLike(const StdItem_Stuff& item) {
  constexpr int kDrop = 23;   // a box that stands for what it gives
  constexpr int kFrame = 30, kPortrait = 37, kFigure = 50;
  constexpr int kPetSkin = 79, kEffect = 80, kCommanderSkin = 81, kTrainingMap = 82;
  const Storage& storage = Datas<Storage>();
  // For these types the first parameter is the id in the type's own store. Things owned once, such
  // as ships, frames or skins, give 0 or 1; weapons, members and parts give a count.
  switch (item.item_type) {
    case EItemType_Warship: return bool(Datas<Warships>().GetWarShipByStdId(item.item_to_xxx_param1));
    case EItemType_Weapon: return storage.GetWeaponCount(item.item_to_xxx_param1);
    case EItemType_Member: return int(Datas<Members>().GetMembersWithStdId(item.item_to_xxx_param1).size());
    case EItemType_ExtraPart: return Datas<ExtraParts>().GetExtrpPartCount(item.item_to_xxx_param1);
    case kFrame: return Datas<HeadIcons>().FrameUnitDic.Contains(std::uint32_t(item.item_to_xxx_param1));
    case kPortrait: return bool(Datas<HeadIcons>().GetNewHeadIcon(item.item_to_xxx_param1));
    case kFigure: return Datas<HeadIcons>().HeadSkin.ObtainSkin.Contains(std::uint32_t(item.item_to_xxx_param1));
    case kPetSkin: return Datas<Pets>().IsHavePokemonSkin(item.item_to_xxx_param1);
    case kEffect:
      return bool(Datas<ArenaSpecialEffects>().GetArenaSpecialEffectData(std::uint32_t(item.item_to_xxx_param1)));
    case kCommanderSkin: return Datas<MemberSkins>().GetMemberSkinIsHave(std::uint32_t(item.item_to_xxx_param1));
    case kTrainingMap: {
      const auto* map = Datas<TrainingMaps>().TrainingMapDic.TryGet(std::uint32_t(item.item_to_xxx_param1));
      return map && (*map)->isGet;
    }
    case kDrop:
      // A box that names an item in its fourth parameter is counted by that item. Without one it
      // leaves the switch and is counted by its own id, like ordinary stuff.
      if (item.item_to_xxx_param4 > 0) return int(storage.GetStuffCountByStdID(std::uint32_t(item.item_to_xxx_param4)));
  }
  return int(storage.GetStuffCountByStdID(std::uint32_t(item.id)));
}

// At a login the ships are told before their weapons.
List<int> ItemsNeededNext() {
  // An item may appear several times, once for each part or weapon that needs it.
  List<int> needed;
  for (const auto& ship : Datas<Warships>().GetWarshipList()) {
    const auto row = ship->GetStdWarship();
    if (!row || row->have_type == HaveType::Bought) continue;
    for (int part = 0; part < AWarship::kParts; ++part)
      for (const CostItem& item : ShipResearchUtil::CostOfPart(*ship, part).items) needed.push_back(item.itemId);
    for (const auto& weapon : ship->GetInstalledWeapons()) {
      // A slot can be empty, and a weapon's row can be missing; both are passed over.
      const auto kind = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
      // Only weapons at their top level or top rank go on to the cost of the next rank, of which
      // the first item alone is noted.
      if (!kind || (weapon->Level() != AWeapon::kMaxLevel && weapon->Rank() != AWeapon::kMaxRank)) continue;
      const Cost rise(ShipResearchUtil::GetWarshipWeaponRankupStdExpend(*kind, weapon->Rank()));
      if (!rise.items.empty()) needed.push_back(rise.items[0].itemId);
    }
  }
  return needed;
}

// News

static bool IsGiftForVip(const TShopItem& item) {
  if (item.ShopGoods.empty()) return false;
  const TShopGoods& goods = *item.ShopGoods[0];
  // The player must meet a VIP limit and have purchases left. Goods without a purchase limit don't
  // count, since buying them would never make the mark go away.
  return AnyOf(goods.Limit, [](auto& limit) { return limit->type == ShopLimit_Vip && MeetsLimit(*limit); }) &&
         goods.MaxBuyCount != 0 && PurchasesLeft(goods) > 0;
}
void SeeShop(std::uint32_t shop) {
  // Sets the state that HasShopNews checks, so the mark of the daily deals goes out once the shop
  // was seen. Other shops keep theirs until the cause is gone.
  if (shop == ShopId::DailyDeals) Datas<RedPontStateController>().AddState(RedPontStateController::eWuZiZhongXin);
}
bool HasShopNews(std::uint32_t shop) {
  const Ref<sShopDatas> data = Datas<Shops>().GetShopData(shop);
  if (!data) return false;
  // Shops not named here never have news.
  switch (shop) {
    case ShopId::Requisitions: return HasFreeVoucher(shop);
    case ShopId::DailyDeals:
      // Needs refreshes left as well as a shop not seen yet; without its status there is no mark.
      return data->statu && data->statu->RefreshCount != 0 &&
             !Datas<RedPontStateController>().HaveState(RedPontStateController::eWuZiZhongXin);
    case ShopId::NewCaptains: return Datas<Shops>().NewPlayerGiftRedStatus;
    case ShopId::VipSpecials:
      return data->itemList && AnyOf(data->itemList->items, [](auto& item) { return IsGiftForVip(*item); });
  }
  return false;
}
