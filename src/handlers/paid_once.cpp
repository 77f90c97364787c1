// What he has just paid for is held back until there is an answer.
#include "handlers/paid_once.h"

#include <cmath>
#include <map>
#include <optional>

#include "core/doors/dialogs.h"
#include "core/doors/screens.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/player/currencies.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "handlers/ask_again.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/slow_answers.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "messages/paid_answers.h"
#include "net/codec/awaited.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/light.h"

// A page may have pushed it itself, and it may have tabs, which are pages, too.
static Weak<UIBase> PopUpOnTop() {
  Weak<UIBase> popUp;
  Weak<UIBase> screen = GameManager::Exists() ? GameManager::UIManager().GetTopUI() : nullptr;
  for (; screen; screen = screen->GetSubTopUI())
    if (!screen->IsHidePreUI() || screen->IsWindowUI()) popUp = screen;
  const bool isQuestion = dynamic_cast<const AnyDialog*>(popUp.Get()) != nullptr;
  return isQuestion ? nullptr : popUp;   // that goes by itself, and another may follow
}

// The last card, ticket, pennant or free try may be on its way. Then the server takes money for the next one, or more
// than before, which the player can't know until it has answered.
static bool TakesGoodsOrMoney(Command command) {
  constexpr Command all[] = {PROTO_CAMP_FIGHT::CM_ASK_LIKES,
                             PROTO_CLIENT_FLEET::CM_ASK_CHANGE_NAME,
                             PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_WAY,
                             PROTO_MEMBER_RECRUIT::CSM_MEMBER_RECRUIT,
                             PROTO_MUNITION_STORE::CSM_MUNITION_STORE_BOX,
                             PROTO_NOVICE_GUIDANCE::CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK,
                             PROTO_ROLE::CM_CHANGE_ROLENAME,
                             PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::CSM_SLGWAR_FIGHTGROUP_START,
                             PROTO_SPECIALTASK::CM_SPECIALTASK_REFRESH};
  return std::ranges::find(all, command) != std::end(all);
}

namespace {
struct Purchase {
  Command command;
  std::string body;
  Weak<UIBase> popUp = PopUpOnTop();   // where he touched
  double at = gClock.seconds;
  int touch = gTouches;
  Weak<SceneObject> button = gClicked;
  std::optional<double> answeredAt;
  int touchBeforeAnswer = 0;
  bool isLineLost = false;   // before an answer. Until the lobby is back nobody knows whether he has got it

  double Age() const { return std::abs(gClock.seconds - at); }
  // Two touches in one go mean one thing, however quick the server is.
  static constexpr double kDoubleTouch = 0.35;
  // He tapped on because nothing happened, and can't have seen yet that the answer is there.
  bool HasCrossedAnswer() const {
    constexpr double kReaction = 0.25;
    return answeredAt && *answeredAt - at > kDoubleTouch && touchBeforeAnswer != gTouches &&
           std::abs(gClock.seconds - *answeredAt) < kReaction;
  }
  // Some servers take their time. Whoever wants it once more is asked then: it may be on its way, or never come.
  bool IsOverdue() const {
    constexpr double kUsual = 10;
    return !answeredAt && !isLineLost && Age() > kUsual;
  }
  bool IsFresh() const {
    constexpr double kLongest = 90;
    return isLineLost || Age() < (answeredAt ? kDoubleTouch : kLongest) || HasCrossedAnswer();
  }
  // One touch may ask for several, at once or one after the other.
  bool HoldsBack() const { return touch != gTouches && (!answeredAt || gIsDoubleClick || HasCrossedAnswer()); }
  // The next touch may name something else, since this one has brought the next rank, which wants other parts. The
  // button may even raise the level by then.
  bool IsLike(Command other, const std::string& text) const {
    const bool isSameTouch = gIsDoubleClick && Age() < kDoubleTouch;
    const bool mayCostMore = !answeredAt && TakesGoodsOrMoney(command);
    return (command == other && (body == text || isSameTouch || mayCostMore)) ||
           (HasCrossedAnswer() && button == gClicked);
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
  List<Command> questions;   // that pages ask meanwhile
  Answer last;
};
}

static const Purchase* HeldBackBy(Command command, const std::string& body) {   // the latest
  auto& purchases = Datas<Purchases>().all;
  std::erase_if(purchases, [](const Purchase& purchase) { return !purchase.IsFresh(); });
  const auto holds = [&](const Purchase& one) { return one.IsLike(command, body) && one.HoldsBack(); };
  const auto found = std::find_if(purchases.rbegin(), purchases.rend(), holds);
  return found == purchases.rend() ? nullptr : &*found;
}
static void AskToPayAgain(Command command, const std::string& body) {
  const auto isUnanswered = [=] {
    const Purchase* before = HeldBackBy(command, body);
    return before && before->IsOverdue();
  };
  const auto payAgain = [=] {
    if (!isUnanswered()) return;
    Datas<Purchases>().all.push_back({command, body});
    gLink.send(command, body);
  };
  ShowDialog(DialogData(Localise("ID_PayAgain"), Localise("ID_OK"), payAgain, Localise("ID_Cancel")), isUnanswered);
}
bool IsJustPaid(Command command, const std::string& body) {
  const Purchase* before = HeldBackBy(command, body);
  if (!before) return false;
  if (before->IsOverdue())
    AskToPayAgain(command, body);
  else if (before->Age() > 1)
    ShowToast(Localise("ID_NewPlayerGift_liandian"), Refusal);   // he wonders why nothing happens
  return true;
}
bool IsPaidAnswerAwaited() {
  return std::ranges::any_of(Datas<Purchases>().all,
                             [](const Purchase& one) { return !one.answeredAt && one.IsFresh(); });
}
bool IsStillRolling(Command roll) {
  const bool isOpen = std::ranges::any_of(Datas<Purchases>().all, [=](const Purchase& one) {
    return one.command == roll && one.IsFresh() && (!one.answeredAt || one.HasCrossedAnswer());
  });
  if (isOpen) ShowToast(Localise("ID_NewPlayerGift_liandian"), Refusal);
  return isOpen;
}
// He has pressed what the page had lit, and may not know what it does. All that this sends waits for one answer.
namespace {
struct Unasked : Facet {
  int touch = -1;
  List<std::pair<Command, std::string>> requests;
};
}
static std::string PriceOf(const Weak<SceneObject>& button) {
  const Weak<Meaning> price = button ? button->Get<Meaning>() : nullptr;
  return price ? price->what : "";
}
static bool AskWhetherToPay(Command command, const std::string& body) {
  auto& [touch, requests] = Datas<Unasked>();
  const bool isFirst = std::exchange(touch, gTouches) != gTouches;
  if (isFirst) requests.clear();
  requests.push_back({command, body});
  const auto isDue = [button = gClicked, price = PriceOf(gClicked)] { return !button || PriceOf(button) == price; };
  const auto pay = [] {
    for (const auto& [asked, bytes] : std::exchange(Datas<Unasked>().requests, {})) SendBytes(asked, bytes);
  };
  if (isFirst) ShowDialog(DialogData(Localise("ID_PayAtAll"), Localise("ID_OK"), pay, Localise("ID_Cancel")), isDue);
  return false;
}
static bool MaySend(Command command, const std::string& body) {
  const CommandEntry* entry = FindCommand(Direction::ToServer, command);
  if (!entry || !entry->isPaid) {
    NoteQuestion(command, body);
    NoteAsked(command);
    if (IsPaidAnswerAwaited()) Datas<Purchases>().questions.push_back(command);
    return true;
  }
  if (IsJustPaid(command, body)) return false;
  if (gLight.HasPressedUnled()) return AskWhetherToPay(command, body);
  NoteAsked(command);
  Datas<Purchases>().all.push_back({command, body});
  return true;
}
static bool IsOfPurse(Command message) {
  constexpr std::uint8_t modules[] = {
      PROTO_ROLE::SM_GOLD.module,       PROTO_ITEM::SM_ITEM_UPDATE.module,
      PROTO_DIAMOND::SM_DIAMOND.module, PROTO_GASHAPON::SCM_GASHAPON_CURRENCY.module,
      PROTO_SKIN::SM_SKIN_MONEY.module, PROTO_NAVALPORTROLE::SM_NP_BUILDING_MONEY.module,
      PROTO_STAMINA::SM_STAMINA.module};
  return std::ranges::find(modules, message.module) != std::end(modules);
}
// A team that can't sail hears it from the module that all kinds of teams share.
static bool RefusesTeam(Command request, Command message) {
  return request.module == PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER.module &&
         (message == PROTO_SOCIAL_TEAM::SCM_TEAM_ERROR || message == PROTO_SOCIAL_TEAM::SCM_TEAM_MEMBER_ERROR);
}
// Whoever pays hears of his purse or his goods, if not of what he has paid for. Where schema/registry.txt names no
// answer this is a guess: anything of the request's module.
static bool IsAnswerTo(Command request, Command message) {
  if (IsOfPurse(message) || RefusesTeam(request, message)) return true;
  const auto isOfRequest = [&](const PaidAnswer& one) { return one.request == request; };
  if (std::ranges::none_of(kPaidAnswers, isOfRequest)) return message.module == request.module;
  return std::ranges::any_of(kPaidAnswers, [&](auto& one) { return isOfRequest(one) && one.answer == message; });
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
// Some servers tell a list at once, but take their time to sell: CM_SHOP_STATUS is answered by SM_SHOP_STATUS.
static bool AnswersAQuestion(Command message) {
  auto& questions = Datas<Purchases>().questions;
  const auto asked =
      std::ranges::find_if(questions, [=](Command question) { return AnswersByName(question, message); });
  if (asked == questions.end()) return false;
  questions.erase(asked);
  return true;
}
static void BeginAnew() {   // a new connection answers nothing from before
  auto& purchases = Datas<Purchases>();
  purchases.questions.clear();
  std::erase_if(purchases.all, [](const Purchase& purchase) { return purchase.answeredAt.has_value(); });
  for (Purchase& purchase : purchases.all) purchase.isLineLost = true;
}
static bool IsOpen(const UIBase& popUp) {   // perhaps below a page that he has opened since
  const Weak<UIBase> owner = popUp.GetOwner();
  return popUp.IsVisible() || (owner ? owner->GetSubTopUI().Get() == &popUp : IsOpenByName(popUp.GetUIID()));
}
namespace {
struct Unanswered : Tracked {
  Unanswered() { OnReceiveDepotServerEndNext += {this, &Unanswered::OnLobbyIsBack}; }
  void OnLobbyIsBack() {   // he may have got it: what stays open would sell it again
    List<Weak<UIBase>> popUps;
    std::erase_if(Datas<Purchases>().all, [&](const Purchase& purchase) {
      if (purchase.isLineLost) popUps.push_back(purchase.popUp);
      return purchase.isLineLost;
    });
    for (const Weak<UIBase>& popUp : popUps)
      if (popUp && IsOpen(*popUp)) popUp->OnClose();   // as the back key does: it ends no lesson
  }
} sUnanswered;
}

// Servers answer in order, so what comes belongs to the oldest touch that has no answer yet. Some have none to some
// requests: what is overdue comes last.
static void Hear(Command message, const AnyMessage& body) {
  NoteAnswer(message);
  NoteHeard();
  if (message == PROTO_ROOM_MAIN::SM_READY) return BeginAnew();
  auto& [all, questions, last] = Datas<Purchases>();
  if (!IsPaidAnswerAwaited()) questions.clear();
  if (IsGain(body) || BelongsTo(last, message) || AnswersAQuestion(message)) return;
  const auto isNext = [&](const Purchase& one) {
    return !one.answeredAt && !one.isLineLost && IsAnswerTo(one.command, message);
  };
  auto next = std::ranges::find_if(all, [&](const Purchase& one) { return isNext(one) && !one.IsOverdue(); });
  if (next == all.end()) next = std::ranges::find_if(all, isNext);
  if (next == all.end()) return;
  last = {.request = next->command, .at = gClock.seconds, .heard = {{message, 1}}};
  for (Purchase& purchase : all)
    if (purchase.touch == next->touch) {
      purchase.answeredAt = gClock.seconds;
      purchase.touchBeforeAnswer = gTouches;
      ++last.purchases;
    }
}
static const bool kIsPaidOnce = (gPaidOnce = {MaySend, Hear}, true);
