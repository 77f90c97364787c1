// Consumables and effects that the player takes into battles.
#pragma once
#include "data/global/store.h"

struct StdArenaSpecialEffect;
namespace PROTO_ARENA_ITEM {
struct TArenaItem;
struct TArenaItemMode;
}
namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT {
struct TSpecialEffect;
}

inline namespace GlobalDatas {
struct ArenaItems : Facet {
  List<Ref<PROTO_ARENA_ITEM::TArenaItem>> arenaItems;           // one for each kind
  List<Ref<PROTO_ARENA_ITEM::TArenaItemMode>> arenaItemModes;   // what was chosen for each mode of battle

  int UpdateArenaItem(const Ref<PROTO_ARENA_ITEM::TArenaItem>& arenaItem);      // how many came; less than 0: went
  Ref<PROTO_ARENA_ITEM::TArenaItem> GetArenaItem(std::uint32_t itemID) const;   // a new record; counts the storage too
  List<Ref<PROTO_ARENA_ITEM::TArenaItem>>& GetAllArenaItems() { return arenaItems; }

  void UpdateArenaItemMode(const Ref<PROTO_ARENA_ITEM::TArenaItemMode>& mode);
  Ref<PROTO_ARENA_ITEM::TArenaItemMode> GetArenaItemMode(int mode);   // made when it isn't there
  std::uint32_t GetArenaItemModeId(const Ref<PROTO_ARENA_ITEM::TArenaItemMode>& arenaItemMode, int arenaItemType) const;

  // What runs short is bought by itself.
  double AutoBuyNumSeconds = 0;             // of the clock: from then on the shop takes one more purchase
  Dict<std::uint32_t, double> mPurchases;   // when the last one of each item starts
  List<std::uint32_t> mTipsOpen;            // that were told to be sold out
  List<std::uint32_t> mSold;                // by himself: what goes next isn't bought back
};

struct ArenaSpecialEffects : Facet {
  List<Ref<PROTO_CLIENT_ARENA_SPECIAL_EFFECT::TSpecialEffect>> mArenaSpecialEffects;

  Ref<PROTO_CLIENT_ARENA_SPECIAL_EFFECT::TSpecialEffect> GetArenaSpecialEffectData(std::uint32_t id) const;
  List<Row<StdArenaSpecialEffect>> GetArenaSpecialEffectList(
      int type) const;   // those in use first, then what is owned
  int GetArenaSpecialEffectSortParam(const Row<StdArenaSpecialEffect>& cfg) const;
};
// Of a player's effects, the one of that type. resType 1: its name in battle, 2: its picture, else its name.
std::string GetPlayerArenaSpecialEffectName(const List<std::uint32_t>& mSpecial_effect, int type, int resType);
}
