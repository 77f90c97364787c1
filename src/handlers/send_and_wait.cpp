// Keeps in mind what the player waits for, and what he has just paid for.
#include "handlers/send_and_wait.h"

#include <cmath>

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/store.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/awaited.h"

namespace {
struct Purchase {
  Command command;
  std::string body;
  double at = gClock.seconds;
  int touch = gTouches;
  bool isAnswered = false;

  double Age() const { return std::abs(gClock.seconds - at); }
  // Two touches in one go mean one thing, however quick the server is. Without an answer for so long the connection is
  // dead, and the next one begins anew.
  bool IsFresh() const {
    constexpr double kDoubleTouch = 0.25, kPatience = 30;
    return Age() < (isAnswered ? kDoubleTouch : kPatience);
  }
  // One touch may ask for several, at once or one after the other.
  bool HoldsBack() const { return touch != gTouches && (!isAnswered || gIsDoubleClick); }
};
struct Purchases : Facet {
  List<Purchase> all;
};
}

static bool IsJustPaid(Command command, const std::string& body) {
  auto& purchases = Datas<Purchases>().all;
  std::erase_if(purchases, [](const Purchase& purchase) { return !purchase.IsFresh(); });
  for (const Purchase& purchase : purchases)
    if (purchase.command == command && purchase.body == body && purchase.HoldsBack()) {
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
// Whoever pays hears of his purse or his goods, if not of what he has paid for.
static bool IsAnswerTo(Command request, Command message) {
  constexpr std::uint8_t modules[] = {PROTO_ROLE::SM_GOLD.module, PROTO_ITEM::SM_ITEM_UPDATE.module,
                                      PROTO_DIAMOND::SM_DIAMOND.module, PROTO_GASHAPON::SCM_GASHAPON_CURRENCY.module};
  return message.module == request.module || std::ranges::find(modules, message.module) != std::end(modules);
}
static void Hear(Command message) {
  auto& purchases = Datas<Purchases>().all;
  if (message == PROTO_ROOM_MAIN::SM_READY) return purchases.clear();   // a new connection answers nothing from before
  for (Purchase& purchase : purchases) purchase.isAnswered |= IsAnswerTo(purchase.command, message);
}
static const bool kIsPaidOnce = (gPaidOnce = {MaySend, Hear}, true);

bool BeginWaiting(Command command, std::string body) {
  if (IsJustPaid(command, body)) return false;
  const std::pair<Command, std::string> request{command, std::move(body)};
  if (IsWaitingUIVisible() && gAwaited == request) return false;   // without an answer one may ask again after 5 s
  gAwaited = request;
  ShowWaitingUI();
  return true;
}
