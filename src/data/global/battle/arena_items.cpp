// Keeps what the player takes into battles.
#include "data/global/battle/arena_items.h"

#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "tables/StdArenaItem.h"
#include "tables/StdArenaSpecialEffect.h"
using namespace PROTO_ARENA_ITEM;
using PROTO_CLIENT_ARENA_SPECIAL_EFFECT::TSpecialEffect;

int ArenaItems::UpdateArenaItem(const Ref<TArenaItem>& item) {
  const auto before = FindBy(arenaItems, &TArenaItem::ID, item->ID);
  const std::uint32_t had = before ? before->Num : 0;
  PutBy(arenaItems, item, &TArenaItem::ID);
  return int(item->Num - had);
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
