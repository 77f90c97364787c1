// What he has just paid for is held back until there is an answer.
#include "handlers/paid_once.h"

#include <cmath>
#include <map>

#include "core/doors/toasts.h"
#include "data/global/player/currencies.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TIPOFF.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "net/codec/awaited.h"

namespace {
struct Purchase {
  Command command;
  std::string body;
  double at = gClock.seconds;
  int touch = gTouches;
  bool isAnswered = false;

  double Age() const { return std::abs(gClock.seconds - at); }
  // Two touches in one go mean one thing, however quick the server is.
  static constexpr double kDoubleTouch = 0.35;
  // Without an answer for so long the connection is dead, and the next one begins anew.
  bool IsFresh() const {
    constexpr double kPatience = 30;
    return Age() < (isAnswered ? kDoubleTouch : kPatience);
  }
  // One touch may ask for several, at once or one after the other.
  bool HoldsBack() const { return touch != gTouches && (!isAnswered || gIsDoubleClick); }
  // The second of two may name something else, since the first has brought the next rank, which wants other parts.
  bool IsLike(Command other, const std::string& text) const {
    return command == other && (body == text || (gIsDoubleClick && Age() < kDoubleTouch));
  }
};
struct Answer {   // the last one, whose messages may still be coming
  Command request;
  int purchases = 0;   // that a touch has asked for
  double at = 0;
  std::map<Command, int> heard;
};
struct Purchases : Facet {
  List<Purchase> all;
  Answer last;
};
}

bool IsJustPaid(Command command, const std::string& body) {
  auto& purchases = Datas<Purchases>().all;
  std::erase_if(purchases, [](const Purchase& purchase) { return !purchase.IsFresh(); });
  for (const Purchase& purchase : purchases)
    if (purchase.IsLike(command, body) && purchase.HoldsBack()) {
      if (purchase.Age() > 1) ShowToast(Localise("ID_NewPlayerGift_liandian"));   // he wonders why nothing happens
      return true;
    }
  return false;
}
static bool MaySend(Command command, const std::string& body) {
  const CommandEntry* entry = FindCommand(Direction::ToServer, command);
  if (!entry || !entry->isPaid) return true;
  if (IsJustPaid(command, body)) return false;
  Datas<Purchases>().all.push_back({command, body});
  return true;
}
// Here servers also tell each player what others do.
static bool IsShared(std::uint8_t module) {
  constexpr std::uint8_t modules[] = {PROTO_CHAT::SM_CHAT.module,
                                      PROTO_CLIENT_FLEET::SM_ERROR.module,
                                      PROTO_CAMP_FIGHT::SM_ERROR.module,
                                      PROTO_GLOBAL_SHOP::SM_ERROR.module,
                                      PROTO_FINANCE_SHOP::SM_ERROR.module,
                                      PROTO_SALE_SHOP::SM_ERROR.module,
                                      PROTO_SHOOTING::SM_ERROR.module,
                                      PROTO_LUCKYSHOOTING::SM_LUCKYSHOOTING_ERROR.module,
                                      PROTO_CASTING_WARSHIPS::SM_ERROR.module,
                                      PROTO_RED_PACKET::SM_ERROR.module,
                                      PROTO_JACKPOT::SM_JACKPOT_ERROR.module,
                                      PROTO_TIPOFF::SM_ROOM_TIP_ERROR.module,
                                      PROTO_FLEET_CLANWARS::SM_ERROR.module,
                                      PROTO_CLIENT_GLOBAL_ROOM::SM_ERROR.module,
                                      PROTO_WORLDBOSS::SM_WORLDBOSS_ERROR.module,
                                      PROTO_SOCIAL_DDZ::SCM_DDZ_ERROR.module,
                                      PROTO_SOCIAL_RICH_MAN::SCM_RICH_MAN_ERROR.module,
                                      PROTO_SOCIAL_CASTSHIP::SCM_CASTSHIP_ERROR.module,
                                      PROTO_SOCIAL_PRESENT::SCM_PRESENT_ERROR.module,
                                      PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ERROR.module,
                                      PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_ERROR.module,
                                      PROTO_LOTTERY_CORE::SCM_LOTTERY_CORE_ERROR.module};
  return std::ranges::find(modules, module) != std::end(modules);
}
static bool IsForHimAlone(Command message) {   // what he has drawn, what he still holds, and whether he may
  const CommandEntry* entry = FindCommand(Direction::FromServer, message);
  const std::string_view name = entry ? entry->name : "";
  return std::ranges::any_of(std::initializer_list<const char*>{"_ERROR", "_RESULT", "_HIT", "_WAY", "_CARD_ITEM"},
                             [&](const char* part) { return name.find(part) != name.npos; });
}
static bool IsOfPurse(Command message) {
  constexpr std::uint8_t modules[] = {
      PROTO_ROLE::SM_GOLD.module,       PROTO_ITEM::SM_ITEM_UPDATE.module,
      PROTO_DIAMOND::SM_DIAMOND.module, PROTO_GASHAPON::SCM_GASHAPON_CURRENCY.module,
      PROTO_SKIN::SM_SKIN_MONEY.module, PROTO_NAVALPORTROLE::SM_NP_BUILDING_MONEY.module,
      PROTO_STAMINA::SM_STAMINA.module};
  return std::ranges::find(modules, message.module) != std::end(modules);
}
// Whoever pays hears of his purse or his goods, if not of what he has paid for.
static bool IsAnswerTo(Command request, Command message) {
  return IsOfPurse(message) ||
         (message.module == request.module && (!IsShared(message.module) || IsForHimAlone(message)));
}
// Nobody pays by getting more: a prize, a friend's gift, the hour's fuel.
template <class Message, class Amount>
static bool IsMore(const AnyMessage& news, Amount Message::* amount, int type) {
  const std::int64_t* before = Datas<Currencies>().CurrencyDic.TryGet(type);
  const auto now = news.As<Message>();
  return before && now && (*now).*amount > *before;
}
static bool IsGain(const AnyMessage& news) {
  using namespace WARSHIP;
  return IsMore(news, &PROTO_ROLE::TSM_GOLD::gold, ECurrencyType_Gold) ||
         IsMore(news, &PROTO_DIAMOND::TSM_DIAMOND::Diamond, ECurrencyType_Diamond) ||
         IsMore(news, &PROTO_DIAMOND::TSM_SUPER_DIAMOND::Super_Diamond, ECurrencyType_SuperDiamond) ||
         IsMore(news, &PROTO_NAVALPORTROLE::TSM_NP_BUILDING_MONEY::building_money, ECurrencyType_Building) ||
         IsMore(news, &PROTO_STAMINA::TSM_STAMINA::Value, 0);
}
// An answer is several messages, which come together. After a pause of the network so do several answers.
static bool BelongsTo(Answer& answer, Command message) {
  constexpr double kTogether = 0.1;
  if (std::abs(gClock.seconds - answer.at) > kTogether || !IsAnswerTo(answer.request, message)) return false;
  return IsOfPurse(message) || ++answer.heard[message] <= answer.purchases;
}
// Servers answer in order, so what comes belongs to the oldest touch that has no answer yet.
static void Hear(Command message, const AnyMessage& body) {
  constexpr double kLatest = 10;   // seconds: a server that still talks has no answer to this
  auto& [all, last] = Datas<Purchases>();
  if (message == PROTO_ROOM_MAIN::SM_READY) return all.clear();   // a new connection answers nothing from before
  for (Purchase& purchase : all) purchase.isAnswered |= purchase.Age() > kLatest;
  if (IsGain(body) || BelongsTo(last, message)) return;
  const auto isNext = [&](const Purchase& one) { return !one.isAnswered && IsAnswerTo(one.command, message); };
  const auto next = std::ranges::find_if(all, isNext);
  if (next == all.end()) return;
  last = {.request = next->command, .at = gClock.seconds, .heard = {{message, 1}}};
  for (Purchase& purchase : all)
    if (purchase.touch == next->touch) purchase.isAnswered = true, ++last.purchases;
}
static const bool kIsPaidOnce = (gPaidOnce = {MaySend, Hear}, true);
