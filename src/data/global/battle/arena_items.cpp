// Keeps what the player takes into battles, and buys what runs short.
#include "data/global/battle/arena_items.h"

#include <cmath>

#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "tables/StdArenaItem.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_ARENA_ITEM;
using PROTO_CLIENT_ARENA_SPECIAL_EFFECT::TSpecialEffect;

static Row<StdItem_Stuff> ItemOf(std::uint32_t arenaItem) {
  const auto row = GetMetaData<StdArenaItem>(arenaItem);
  return row ? GetMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
}
static void TellChange(std::uint32_t id, int change) {
  const auto item = ItemOf(id);
  if (!item || change == 0) return;
  ShowToast(
      {.mDesc = Localise(change < 0 ? "ID_Info_UseStuff" : "ID_Info_GainStuff", item->item_name, std::abs(change)),
       .mMsgType = change < 0 ? UnPositive : Positive,
       .mItemToastData = ItemToastData{.itemId = item->id, .mNumber = change}});
}

void ArenaItems::UpdateArenaItem(const Ref<TArenaItem>& item, bool tells) {
  const auto before = FindBy(arenaItems, &TArenaItem::ID, item->ID);
  const std::uint32_t had = before ? before->Num : 0;
  PutBy(arenaItems, item, &TArenaItem::ID);
  if (item->Num < item->AutoBuyNum && had >= item->Num) PlanPurchase(item->ID);
  if (tells) TellChange(item->ID, int(item->Num) - int(had));
}

// Purchases start some seconds apart: the shop takes one at a time.
void ArenaItems::PlanPurchase(std::uint32_t id) {
  double& start = mPurchases[id];
  if (start > gClock.seconds) return;   // one is on its way already
  start = gClock.seconds + AutoBuyNumSeconds;
  GameManager::TimeManager().RegisteTime(AutoBuyNumSeconds, [id] { Datas<ArenaItems>().AutoBuyNum(id); });
  AutoBuyNumSeconds += 3;
}
void ArenaItems::AutoBuyNum(std::uint32_t id) {
  const auto item = FindBy(arenaItems, &TArenaItem::ID, id);
  const auto row = item ? GetMetaData<StdArenaItem>(id) : Row<StdArenaItem>();
  const int left = row ? WebShopGoodsLeft(row->BDCGoodsId) : -1;
  if (left == 0 && !mTipsOpen.Contains(id)) {
    mTipsOpen.push_back(id);
    if (const auto stuff = ItemOf(id)) ShowToast(Localise("ID_ArenaItem_desc130024", stuff->item_name));
  }
  const int missing = item ? int(item->AutoBuyNum) - int(item->Num) : 0;
  if (const int count = std::min(missing, left); count > 0) BuyWebShopGoods(row->BDCGoodsId, count);
}

Ref<TArenaItem> ArenaItems::GetArenaItem(std::uint32_t id) const {
  const auto own = FindBy(arenaItems, &TArenaItem::ID, id);
  const auto row = GetMetaData<StdArenaItem>(id);
  const Ref<TArenaItem> item = own ? TArenaItem(*own) : TArenaItem{.ID = id};
  if (row) item->Num += Datas<Storage>().GetStuffCountByStdID(row->item_id);
  return item;
}

void ArenaItems::UpdateArenaItemMode(const Ref<TArenaItemMode>& mode) {
  PutBy(arenaItemModes, mode, &TArenaItemMode::Mode);
}
Ref<TArenaItemMode> ArenaItems::GetArenaItemMode(int mode) {
  Ref<TArenaItemMode> own = FindBy(arenaItemModes, &TArenaItemMode::Mode, mode);
  if (!own) arenaItemModes.push_back(own = TArenaItemMode{.Mode = std::uint32_t(mode)});
  return own;
}
std::uint32_t ArenaItems::GetArenaItemModeId(const Ref<TArenaItemMode>& mode, int type) const {
  for (const std::uint32_t id : mode ? mode->ArenaItemID : List<std::uint32_t>())
    if (const auto row = GetMetaData<StdArenaItem>(id); row && row->item_type == type) return id;
  return 0;
}

Ref<TSpecialEffect> ArenaSpecialEffects::GetArenaSpecialEffectData(std::uint32_t id) const {
  return FindBy(mArenaSpecialEffects, &TSpecialEffect::ID, id);
}
int ArenaSpecialEffects::GetArenaSpecialEffectSortParam(const Row<StdArenaSpecialEffect>& row) const {
  const auto own = GetArenaSpecialEffectData(row->ID);
  if (!own) return 4;
  if (own->IsEquip) return 1;
  return own->IsShow ? 2 : 3;
}
List<Row<StdArenaSpecialEffect>> ArenaSpecialEffects::GetArenaSpecialEffectList(int type) const {
  auto effects = Where(RowsWhere(&StdArenaSpecialEffect::Type, type), [](auto& row) { return row->IsOpen != 0; });
  Sort(effects,
       [&](auto& a, auto& b) { return GetArenaSpecialEffectSortParam(a) < GetArenaSpecialEffectSortParam(b); });
  return effects;
}
std::string GlobalDatas::GetPlayerArenaSpecialEffectName(const List<std::uint32_t>& effects, int type, int resType) {
  enum { InBattle = 1, Picture };
  for (const std::uint32_t id : effects) {
    const auto row = id ? GetMetaData<StdArenaSpecialEffect>(id) : Row<StdArenaSpecialEffect>();
    if (!row || row->Type != type) continue;
    if (resType == Picture) return row->SmallPicture;
    return resType == InBattle ? row->warEffectName : row->EffectName;
  }
  return "";
}
