// Keeps the latest payment in mind until it is answered.
#include "handlers/paid_once.h"

#include <cmath>

#include "core/doors/screens.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "data/global/player/currencies.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "handlers/ask_again.h"
#include "handlers/ask_first.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/slow_answers.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/awaited.h"
#include "net/codec/handlers.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

constexpr double kPatience = 5;   // seconds, as long as the waiting screen stays

namespace {
struct Payment {
  Command command{};
  int touch = -1;                            // which may ask for several
  double at = 0;                             // seconds of the clock
  bool isOpen = false, isLineLost = false;   // no answer yet; there will be none, only all his data
  Weak<SceneObject> button;                  // that he clicked for it
  Weak<UIBase> popUp;                        // where
};
struct Payments : Facet {
  Payment last;
};
}
static Payment& Last() { return Datas<Payments>().last; }

// A page may have pushed it itself, and it may have tabs, which are pages, too. A question goes by itself.
static Weak<UIBase> PopUpOnTop() {
  Weak<UIBase> popUp, screen;
  for (const Weak<UIBase>& inView : GameManager::Exists() ? GameManager::UIManager().GetInView() : List<Weak<UIBase>>())
    if (!dynamic_cast<const AnyDialog*>(inView.Get())) screen = inView;
  for (; screen; screen = screen->GetSubTopUI())
    if (!screen->IsHidePreUI() || screen->IsWindowUI()) popUp = screen;
  return popUp;
}
static bool IsOpen(const UIBase& popUp) {   // perhaps below a page that he has opened since
  const Weak<UIBase> owner = popUp.GetOwner();
  return popUp.IsVisible() || (owner ? owner->GetSubTopUI().Get() == &popUp : IsOpenByName(popUp.GetUIID()));
}

// Before a payment

bool HasOpenPayment() { return Last().isOpen; }
static bool IsAnswerDue() { return HasOpenPayment() && std::abs(gClock.seconds - Last().at) < kPatience; }
bool IsPaying() { return IsAskedToPay() || IsAnswerDue(); }
static bool Refuse(const char* why) {
  ShowToast(Localise(why), Refusal);
  return false;
}
bool MustWait() { return IsAnswerDue() && !Refuse("ID_webShopBuyAgainNotice"); }

// It may be on its way, or never come.
static bool AskToPayAgain(Command command, const std::string& body) {
  const auto isMissing = [] { return Last().isOpen && !Last().isLineLost; };
  const auto payAgain = [=] {
    if (!isMissing()) return;
    Last().isOpen = false;
    SendBytes(command, body);
  };
  AskWhetherToPay(Localise("ID_PayAgain"), payAgain, isMissing);
  return false;
}

static bool IsPaid(Command command) {
  const CommandEntry* entry = FindCommand(Direction::ToServer, command);
  return entry && entry->isPaid;
}
bool MayPay(Command command, const std::string& body) {
  if (!IsPaid(command)) return true;
  Payment& last = Last();
  if (last.isOpen && last.touch != gTouches) {
    LogWarn(Net, "{0} has no answer yet", NameOf(Direction::ToServer, last.command));
    if (last.isLineLost || IsAnswerDue()) return Refuse("ID_webShopBuyAgainNotice");
    if (last.command == command) return AskToPayAgain(command, body);
  }
  if (AskFirst(command, body)) return false;
  last = {.command = command, .touch = gTouches, .at = gClock.seconds, .isOpen = true, .popUp = PopUpOnTop()};
  if ((last.button = PaysWith())) Rest(*last.button, kPatience);
  return true;
}
static bool MaySend(Command command, const std::string& body) {
  if (!MayPay(command, body)) return false;
  IsPaid(command) ? OnPaymentSent(command) : NoteQuestion(command, body);
  NoteAsked(command);
  return true;
}

// Its answer

static void EndPayment() {
  Payment& last = Last();
  if (!last.isOpen || last.isLineLost) return;
  last.isOpen = false;
  const double left = last.at + kRest - gClock.seconds;
  if (last.button) left > 0 ? Rest(*last.button, left) : Rest(*last.button);   // a click may cross a late answer
}
static Routine EndOnceTaken() {
  const CommandEntry* paid = FindCommand(Direction::ToServer, Last().command);
  const double at = Last().at;
  if (paid && !paid->answers.empty()) co_await RealSeconds(kRest);   // they follow at once, but not from all servers
  if (Last().at == at) EndPayment();
}
static void Hear(Command message) {
  NoteAnswer(message);
  NoteHeard();
  if (message == PROTO_ROOM_MAIN::SM_READY)   // a new connection answers nothing from before
    Last().isLineLost = Last().isOpen;
  else if (Last().isOpen && IsAnswerTo(Last().command, message))
    EndPayment();
}

namespace {
struct Answers : Tracked {
  Answers() {
    OnSpent += {this, &Answers::OnTaken};
    OnReceiveDepotServerEndNext += {this, &Answers::OnLobbyIsBack};
  }
  void OnTaken() { EndOnceTaken(); }
  void OnLobbyIsBack() {   // he may have got it: what stays open would sell it again
    const Payment lost = Last();
    if (!lost.isLineLost) return;
    Last() = {};
    if (lost.popUp && IsOpen(*lost.popUp)) lost.popUp->OnClose();   // as the back key does: it ends no lesson
  }
} sAnswers;
}
static const bool kIsPaidOnce = (gPaidOnce = {MaySend, Hear}, true);
