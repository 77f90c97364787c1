// Keeps groups of gifts and chains of packs.
#include "data/global/shops/gifts.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "tables/StdChainPack.h"
using PROTO_NEW_PLAYER_GIFT::TGiftGroup;

void Gifts::InitGiftGroupMap(const List<Ref<TGiftGroup>>& groups) {
  GiftGroupMap.Clear();
  for (const Ref<TGiftGroup>& group : groups) GiftGroupMap[group->GiftGroupID] = group;
}
void Gifts::RefreshGiftGroup(const Ref<TGiftGroup>& group) {
  if (GiftGroupMap.Contains(group->GiftGroupID)) GiftGroupMap[group->GiftGroupID] = group;
}
bool Gifts::IsOpenGift() const {
  for (const auto& [id, group] : GiftGroupMap)
    if (group->IsOpen) return true;
  return false;
}

Dict<int, List<Ref<PROTO_CHAIN_PACK::TPack>>> Gifts::ChainPackByActivity() const {
  Dict<int, List<Ref<PROTO_CHAIN_PACK::TPack>>> packs;
  for (const auto& [id, pack] : ChainPackDic)
    if (const auto row = GetMetaData<StdChainPack>(id)) packs[row->activityid].push_back(pack);
  return packs;
}
