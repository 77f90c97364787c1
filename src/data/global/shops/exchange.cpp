// Works out which offers the player can afford.
#include "data/global/shops/exchange.h"

#include "core/device/game_prefs.h"
#include "core/lookups/feature_switches.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_ROLE.h"
using namespace PROTO_EXCHANGE;

// Tells which exchange offers the player can take, and stores whether an offer may remind him.
// There are two separate paths: FriendExchangeRedPiont goes through CanExchange, which looks up
// the times taken and checks costs with CanAfford, whereas CanExchangeNow gets the count from its
// caller and adds level, hours and CanPay. Each path has its own reminder setting in GamePrefs,
// and the two encode "on" differently.
static bool CanAfford(const TExchangeData& offer) {
  for (const Ref<PROTO_EXCHANGE::TItem>& item : offer.ItemFrom)
    if (!CostItem{int(item->StdItemId), int(item->Count)}.IsInStore()) return false;   // money, too, may be an item
  return offer.MoneyItemStdID == 0 || CostItem{int(offer.MoneyItemStdID), int(offer.MoneyNum)}.IsInStore();
}

Ref<TExchangeData> Exchange::GetTExchangeData(std::uint32_t id) const { return ValueAt(StdTExchangeDatas, id); }

std::uint32_t Exchange::TimesTaken(const TExchangeData& offer) const {
  // An activity or offer without a record counts as taken 0 times.
  const Ref<TExchange> taken =
      FindBy(ValueAt(ListTExchange, int(offer.ActivityID)), &TExchange::ExchangeID, offer.ExchangeID);
  return taken ? taken->Count : 0;
}
bool Exchange::CanExchange(const TExchangeData& offer) const {
  // A LimitCount of 0 means no limit. With a limit of 3, the offer is open at 2 times taken and
  // closed at 3.
  return (!offer.LimitCount || TimesTaken(offer) < offer.LimitCount) && CanAfford(offer);
}
static bool IsItsHour(const TExchangeData& offer) {
  const int hour = LocalTime(CurServerTime()).hour;
  // The stop hour is excluded: 10 to 12 covers 10:00 to 11:59. A range can't cross midnight, as 22
  // to 2 matches no hour, and an offer without ranges is never open.
  return AnyOf(offer.TimeRange, [=](auto& range) { return int(range->start) <= hour && hour < int(range->stop); });
}
static bool CanPay(const TExchangeData& offer) {
  const bool lacksItem = AnyOf(offer.ItemFrom, [](auto& item) {
    // Entries with an id or a count of 0 cost nothing.
    return item->StdItemId && item->Count && !Datas<Storage>().IsItemCountEnough(item->StdItemId, item->Count);
  });
  // Here money is counted by MoneyType, while CanAfford goes by MoneyItemStdID.
  return !lacksItem && GameUtil::GetCurrencyNum(int(offer.MoneyType)) >= int(offer.MoneyNum);
}
bool Exchange::CanExchangeNow(const TExchange& taken) const {
  const auto offer = GetTExchangeData(taken.ExchangeID);
  const auto role = Datas<Player>().PlayerInfo;
  return offer && role && role->Level >= offer->NeedLv && (!offer->LimitCount || taken.Count < offer->LimitCount) &&
         IsItsHour(*offer) && CanPay(*offer);
}
bool Exchange::FriendExchangeRedPiont() const {
  const auto activity = GetNewExchangeActivity();
  if (!activity) return false;
  return AnyOf(StdTExchangeDatas, [&](auto& entry) {
    const auto& [id, offer] = entry;
    // The map's key, written as text, is also the name under which the reminder is stored, so it
    // must match what SetFriendExchangeRedmine is given.
    return offer->ActivityID == activity->id && !offer->IsDelete && CanExchange(*offer) &&
           GetFriendExchangeRedmine(ToText(id));
  });
}

Ref<PROTO_ACTIVITY::TActivity> GlobalDatas::GetNewExchangeActivity() {
  Ref<PROTO_ACTIVITY::TActivity> first;
  for (const auto& [place, activity] : Datas<Activities>().GetActivityEntries())
    if (activity->type == PROTO_ACTIVITY::ID_NewExChange && (!first || activity->id < first->id)) first = activity;
  return first;
}

bool GlobalDatas::GetFriendExchangeRedmine(const std::string& id) {
  // The default of 1 leaves the reminder on until it is switched off. The key starts with the
  // role's id, so each role has its own setting.
  return GamePrefs::GetInt(Datas<Player>().RoleId() + id, 1) == 1;
}
void GlobalDatas::SetFriendExchangeRedmine(const std::string& id, int flag) {
  GamePrefs::SetInt(Datas<Player>().RoleId() + id, flag);
}

static std::string ReminderKey(std::uint32_t exchange) { return Format("PrefsType_ActivityExchange{0}", exchange); }
// Stored the other way round from the friend flag: 0 is on and 1 is off. Reader and writer must
// keep to this together.
bool GlobalDatas::IsExchangeReminderOn(std::uint32_t exchange) { return GamePrefs::GetInt(ReminderKey(exchange)) == 0; }
void GlobalDatas::SetExchangeReminder(std::uint32_t exchange, bool isOn) {
  GamePrefs::SetInt(ReminderKey(exchange), !isOn);
}

bool IsNewExchangeDue() {
  const auto activity = GetNewExchangeActivity();
  return activity && !AuditIsOpen() && IsActivityOpen(*activity);
}
bool HasNewExchangeNews() { return Datas<Exchange>().FriendExchangeRedPiont(); }
