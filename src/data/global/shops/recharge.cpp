// Looks up offers, and whether a free VIP gift waits.
#include "data/global/shops/recharge.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdVip.h"
using PROTO_RECHARGE::TItemInfo;

// One gift for each level from 0 on. That of the player's own level doesn't count yet, nor does the last one.
void Recharge::SetVIPRedPointState(const PROTO_VIP::TSM_GET_STATE& states) {
  MainUIVIPRedPointState = false;
  const int most = std::min(int(states.nocost_state.size()) - 1, int(CurVIPLV));
  for (int level = 1; level < most; ++level)
    if (!states.nocost_state[level]->state) MainUIVIPRedPointState = true;
}

Ref<TItemInfo> Recharge::GetRechargeById(int id) const { return FindBy(RechargeBuyItems, &TItemInfo::Type_ID, id); }
Ref<TItemInfo> Recharge::GetRechargeByType(int card) const {
  return FindBy(RechargeBuyItems, &TItemInfo::CardType, card);
}
List<Row<StdVip>> GlobalDatas::VipVIPFileData() { return EveryRow<StdVip>(); }

bool HasVipNews() { return Datas<Recharge>().MainUIVIPRedPointState; }
