// Looks up offers, and whether a free VIP gift waits.
#include "data/global/shops/recharge.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdVip.h"
using PROTO_RECHARGE::TItemInfo;

int Recharge::SetVipLevel(std::uint32_t level, std::uint32_t experience) {
  std::int64_t gain = std::int64_t(experience) - CurVIPEXP;
  for (; OldVIPLV < std::min(level, std::uint32_t(EveryRow<StdVip>().size())); ++OldVIPLV)
    if (const auto passed = GetMetaData<StdVip>(int(OldVIPLV) + 1)) gain += passed->lvUpNeedExp;
  CurVIPLV = level, CurVIPEXP = experience;
  return int(gain);
}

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
std::string GlobalDatas::PriceText(const TItemInfo& product) {
  std::string price = ToText(product.Price / 100) + "." + ToText(100 + product.Price % 100).substr(1);
  price.erase(price.find_last_not_of('0') + 1);
  if (price.back() == '.') price.pop_back();
  return Format("{0} {1}", Localise(ToText(product.CurrencyName)), price);
}
List<Row<StdVip>> GlobalDatas::VipVIPFileData() { return EveryRow<StdVip>(); }

bool HasVipNews() { return Datas<Recharge>().MainUIVIPRedPointState; }
