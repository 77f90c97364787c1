// Looks up offers, and whether a free VIP gift waits.
#include "data/global/shops/recharge.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/letters.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdVip.h"
using PROTO_RECHARGE::TItemInfo;

// Keeps the VIP level and its gifts, finds offers, and turns prices into text. SetVipLevel stores
// the level that SetVIPRedPointState later compares gifts with, so the level has to be set first.
// HasVipNews merely reads the flag this leaves behind. The helpers for experience and privileges
// use the StdVip rows sorted by level, where the position in the list serves as the level.
int Recharge::SetVipLevel(std::uint32_t level, std::uint32_t experience) {
  std::int64_t gain = std::int64_t(experience) - CurVIPEXP;
  // Experience starts over with each level, so the needs of the levels passed are added. From
  // level 2 with 30 to level 3 with 10, where the row passed needs 100, the gain is 10 - 30 + 100
  // = 80. OldVIPLV moves along, so no level is counted twice.
  for (; OldVIPLV < std::min(level, std::uint32_t(EveryRow<StdVip>().size())); ++OldVIPLV)
    if (const auto passed = GetMetaData<StdVip>(int(OldVIPLV) + 1)) gain += passed->lvUpNeedExp;
  CurVIPLV = level;
  CurVIPEXP = experience;
  return int(gain);
}

// One gift for each level from 0 on. That of the player's own level doesn't count yet, nor does the last one.
void Recharge::SetVIPRedPointState(const PROTO_VIP::TSM_GET_STATE& states) {
  VipGifts = states;
  MainUIVIPRedPointState = false;
  // With six gifts and level 4 the loop looks at 1 to 3. An empty list gives -1 and the loop
  // doesn't run.
  const int most = std::min(int(states.nocost_state.size()) - 1, int(CurVIPLV));
  for (int level = 1; level < most; ++level)
    if (!states.nocost_state[level]->state) MainUIVIPRedPointState = true;
}

// These lookups search RechargeBuyItems alone, not LimitedGoods or the separate card offers.
Ref<TItemInfo> Recharge::GetRechargeById(int id) const { return FindBy(RechargeBuyItems, &TItemInfo::Type_ID, id); }
Ref<TItemInfo> Recharge::GetRechargeByItem(const std::string& id) const {
  return FindBy(RechargeBuyItems, &TItemInfo::ItemID, id);
}
Ref<TItemInfo> Recharge::GetRechargeByType(int card) const {
  return FindBy(RechargeBuyItems, &TItemInfo::CardType, card);
}
static std::string WithoutNumbers(const std::string& currency) {   // "¥ 1 in place of" would be a price of its own
  // Full-width digits don't fit in one byte, so the search runs over whole letters. Text without a
  // digit is kept entire.
  const std::u32string letters = ToLetters(currency);
  const auto isDigit = [](char32_t letter) {
    return (letter >= '0' && letter <= '9') || (letter >= U'０' && letter <= U'９');
  };
  return std::string(Trim(ToBytes({letters.begin(), std::ranges::find_if(letters, isDigit)})));
}
std::string GlobalDatas::MoneyText(const std::string& currency, std::uint32_t cents) {
  // Adding 100 keeps the leading zero of the cents: 605 gives "105", then "05", hence "6.05". 600
  // becomes "6.00", and the next lines cut it to "6"; the point protects the zeros of 10 or 100.
  std::string price = ToText(cents / 100) + "." + ToText(100 + cents % 100).substr(1);
  price.erase(price.find_last_not_of('0') + 1);
  if (price.back() == '.') price.pop_back();
  return Format("{0} {1}", WithoutNumbers(Localise(currency)), price);
}
std::string GlobalDatas::PriceText(const TItemInfo& product) {
  const std::string* own = gStorePrices.TryGet(ToText(product.ItemID));
  return own ? *own : MoneyText(ToText(product.CurrencyName), product.Price);
}
std::string GlobalDatas::PriceText(const Ref<TItemInfo>& product) {
  return product ? PriceText(*product) : Localise("ID_Recharge_NotOnSale");
}
List<Row<StdVip>> GlobalDatas::VipVIPFileData() {
  List<Row<StdVip>> levels = EveryRow<StdVip>();
  Sort(levels, [](auto& a, auto& b) { return a->vipLv < b->vipLv; });
  return levels;
}
List<std::string> GlobalDatas::VipPrivileges(int level) {
  const auto levels = VipVIPFileData();
  List<std::string> lines;
  if (level < int(levels.size()))
    for (const std::string& key : GetPropertyList<std::string>(levels[level], "describe")) {
      if (key.empty()) break;
      lines.push_back(Localise(key));
    }
  return lines;
}
std::int64_t GlobalDatas::VipExperienceUntil(std::uint32_t level) {
  std::int64_t sum = 0;
  const auto levels = VipVIPFileData();
  for (std::size_t i = 0; i < std::min<std::size_t>(level, levels.size()); ++i) sum += levels[i]->lvUpNeedExp;
  return sum;
}
float GlobalDatas::VipProgress() {
  const Recharge& vip = Datas<Recharge>();
  // Both sums start at level 0, so the bar isn't empty after a rise. If the levels need 100 and
  // 200, level 1 with 50 gives 150 / 300 = 0.5.
  const float whole = float(VipExperienceUntil(vip.CurVIPLV + 1));
  return whole > 0 ? std::min(float(VipExperienceUntil(vip.CurVIPLV) + vip.CurVIPEXP) / whole, 1.0f) : 1;
}

bool HasVipNews() { return Datas<Recharge>().MainUIVIPRedPointState; }
