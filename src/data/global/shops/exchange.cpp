// Works out which offers the player can afford.
#include "data/global/shops/exchange.h"

#include "core/device/game_prefs.h"
#include "core/lookups/feature_switches.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE.h"
using namespace PROTO_EXCHANGE;

static bool CanAfford(const TExchangeData& offer) {
  for (const Ref<TItem>& item : offer.ItemFrom)
    if (!Datas<Storage>().IsItemCountEnough(item->StdItemId, item->Count)) return false;
  return offer.MoneyItemStdID == 0 || CostItem{int(offer.MoneyItemStdID), int(offer.MoneyNum)}.IsInStore();
}

Ref<TExchangeData> Exchange::GetTExchangeData(std::uint32_t id) const { return ValueAt(StdTExchangeDatas, id); }

std::uint32_t Exchange::TimesTaken(const TExchangeData& offer) const {
  const Ref<TExchange> taken =
      FindBy(ValueAt(ListTExchange, int(offer.ActivityID)), &TExchange::ExchangeID, offer.ExchangeID);
  return taken ? taken->Count : 0;
}
bool Exchange::CanExchange(const TExchangeData& offer) const {
  return TimesTaken(offer) < offer.LimitCount && CanAfford(offer);
}
bool Exchange::FriendExchangeRedPiont() const {
  const auto activity = GetNewExchangeActivity();
  if (!activity) return false;
  for (const auto& [id, offer] : StdTExchangeDatas)
    if (offer->ActivityID == activity->id && CanExchange(*offer) && GetFriendExchangeRedmine(ToText(id))) return true;
  return false;
}

Ref<PROTO_ACTIVITY::TActivity> GlobalDatas::GetNewExchangeActivity() {
  Ref<PROTO_ACTIVITY::TActivity> first;
  for (const auto& [place, activity] : Datas<Activities>().GetActivityEntries())
    if (activity->type == PROTO_ACTIVITY::ID_NewExChange && (!first || activity->id < first->id)) first = activity;
  return first;
}

bool GlobalDatas::GetFriendExchangeRedmine(const std::string& id) {
  return GamePrefs::GetInt(Datas<Player>().RoleId() + id, 1) == 1;
}
void GlobalDatas::SetFriendExchangeRedmine(const std::string& id, int flag) {
  GamePrefs::SetInt(Datas<Player>().RoleId() + id, flag);
}

bool IsNewExchangeDue() {
  const auto activity = GetNewExchangeActivity();
  return activity && !AuditIsOpen() && IsActivityOpen(*activity);
}
bool HasNewExchangeNews() { return Datas<Exchange>().FriendExchangeRedPiont(); }
