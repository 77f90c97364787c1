// One question stands for all that a touch sends. It repeats what he has touched.
#include "handlers/ask_first.h"

#include "core/doors/dialogs.h"
#include "core/doors/guide.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "data/global/player/money.h"
#include "data/global/store.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/label.h"
#include "engine/widgets/touch_count.h"
#include "net/codec/handlers.h"
#include "ui/cells/prices.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/lookup.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/question.h"

namespace {
// Holds back what a touch would send until the player has said yes to one question. AskFirst gets
// each request: the first of a touch opens the question through Ask, and later ones of the same
// touch join the list in Unread. His yes files the touch under agreed, so that the same button,
// visit, price and meaning aren't asked about again, and then sends the list. AskWhetherToPay is
// the shared way to the dialog, and OnceHeAgrees lets other work wait for the same yes.
struct Touched {
  int button = 0, visit = 0;   // an object's id; of the page on top
  std::string price, about;    // "" if nobody says it; all that the page says that it stands for
  bool operator==(const Touched&) const = default;
};
struct Unread : Facet {
  int touch = -1;
  List<std::pair<Command, std::string>> requests;
  List<Touched> agreed;
  bool isOpen = false;          // a question
  double askedAt = -1;          // seconds of the clock
  Weak<SceneObject> paysWith;   // while his yes sends what he meant
  List<Callback> next;          // after his yes
};
}

static bool HasQuestionGone() {   // or it never came: another one stood there
  const auto& screens = GameManager::UIManager();
  return !screens.IsChanging() && !screens.GetStackUI<DialogUILogic>();
}
static Routine AwaitAnswer() {
  Datas<Unread>().isOpen = true;
  co_await Until(HasQuestionGone);
  Datas<Unread>().isOpen = false;
}
// Callbacks still waiting for an earlier question are dropped here. The clicked button is captured
// now, as gClicked may be another one by the time he answers.
void AskWhetherToPay(const std::string& question, Callback pay, std::function<bool()> isDue) {
  Datas<Unread>().askedAt = gClock.seconds;
  Datas<Unread>().next.clear();
  const auto agree = [pay, button = gClicked] {
    // PaysWith returns this button only while pay runs, so it is cleared right after. The
    // callbacks are then taken out of the list before they run, and one that adds to it can't
    // disturb the loop.
    Datas<Unread>().paysWith = button;
    pay();
    Datas<Unread>().paysWith = nullptr;
    for (const Callback& next : std::exchange(Datas<Unread>().next, {})) next();
  };
  const auto data = New<DialogData>(question, Localise("ID_OK"), agree, Localise("ID_Cancel"));
  data->ResponseAtOnce = true;   // or for a moment nobody would be paying
  ShowDialog(data, std::move(isDue));
  AwaitAnswer();
}
bool IsAskedToPay() { return Datas<Unread>().isOpen; }
// Waits only if the question was opened at this very reading of the clock. With no question, or
// with one from an earlier moment, next runs at once.
void OnceHeAgrees(Callback next) {
  Unread& unread = Datas<Unread>();
  const bool isJustAsked = unread.isOpen && unread.askedAt == gClock.seconds;
  isJustAsked ? unread.next.push_back(std::move(next)) : next();
}

static List<Weak<ShownPrice>> PricesIn(const SceneObject& box, const SceneObject& button) {   // but on other buttons
  auto prices = box.GetBelow<ShownPrice>();
  // Drops prices that aren't running and those whose nearest button above is another one. A price
  // under no button at all stays.
  std::erase_if(prices, [&](const Weak<ShownPrice>& price) {
    const Weak<Button> below = price->Object().GetInParents<Button>();
    return !price->IsRunning() || (below && &below->Object() != &button);
  });
  return prices;
}
// On it, or beside it in a box that has no other button, or no other price.
static List<Weak<ShownPrice>> PricesOf(const SceneObject& button) {
  const auto own = PricesIn(button, button);
  const Weak<SceneObject> box = own.empty() ? button.Parent() : nullptr;
  if (!box) return own;
  const auto beside = PricesIn(*box, button);
  // With two buttons and one loose price in the box, that price counts for both. With two buttons
  // and two loose prices nobody can tell whose they are, so the button's own list is returned,
  // which is empty here.
  return beside.size() == 1 || box->GetBelow<Button>().size() == 1 ? beside : own;
}
// The texts are joined without a separator, "100" and "5" giving "1005", since the result is only
// compared and never shown. It is empty when the button is gone or has neither a meaning nor a
// price.
static std::string PriceOf(const Weak<SceneObject>& button) {
  if (!button) return "";
  const Weak<Meaning> meaning = button->Get<Meaning>();
  std::string price = meaning ? meaning->what : "";
  for (const Weak<ShownPrice>& shown : PricesOf(*button)) price += shown->Object().Get<Label>()->text;
  return price;
}
static std::string CurrencyOf(const Label& label) {   // " Gold"; "": only words stand there
  const Weak<ShownPrice> price = label.Object().Get<ShownPrice>();
  // The label must still show the figure that the price wrote. If other words have replaced it, it
  // counts as words.
  const bool hasCurrency = price && price->currency && price->figure == label.text;
  return hasCurrency ? " " + GameUtil::GetCurrencyText(price->currency) : "";
}
struct Offer {
  std::string words, price;   // "Rank Up", "453,600 Gold"
};
static Offer OfferOf(const SceneObject& button) {   // what he sees on it, wherever that is kept, and beside it
  const Bounds ground = BoundsOnScreen(button);
  const Weak<SceneObject> box = button.Parent();
  List<Weak<Label>> labels = (box ? *box : button).GetBelow<Label>();
  // Position decides, not parentage: a label elsewhere in the box counts if its centre lies within
  // the button on the screen. Prices beside the button are added below, unless they are in the
  // list already.
  std::erase_if(labels, [&](auto& label) {
    return !label->IsVisible() || !ground.Has(BoundsOnScreen(label->Object()).Centre());
  });
  for (const Weak<ShownPrice>& price : PricesOf(button))
    if (const Weak<Label> label = price->Object().Get<Label>(); !labels.Contains(label)) labels.push_back(label);
  Offer offer;
  for (const Weak<Label>& label : labels) {
    const std::string text(Trim(StripMarkup(label->text))), currency = CurrencyOf(*label);
    std::string& part = currency.empty() ? offer.words : offer.price;
    // Words are joined by a space and prices by a plus. "Rank Up" and "453,600" with Gold give the
    // words "Rank Up" and the price "453,600 Gold"; a further price would follow after " + ".
    if (!text.empty()) part += (part.empty() ? "" : currency.empty() ? " " : " + ") + text + currency;
  }
  return offer;
}

static Touched LatestTouch() {
  const Weak<UIBase> page = GameManager::Exists() ? GameManager::UIManager().GetTopUI() : nullptr;
  Touched touched{gClicked ? gClicked->id : 0, page ? page->Visit() : 0, PriceOf(gClicked)};
  // Gathers meanings from the button up through all its parents, so the same button on a page that
  // now stands for something else is a different touch.
  for (Weak<SceneObject> box = gClicked; box; box = box->Parent())
    if (const Weak<Meaning> meaning = box->Get<Meaning>()) touched.about += meaning->what + " ";
  return touched;
}
static bool HasAgreed() {
  const Touched touched = LatestTouch();
  // A touch without a price never counts as agreed, so he is asked each time.
  return !touched.price.empty() && Datas<Unread>().agreed.Contains(touched);
}

static std::string QuestionAbout(const SceneObject& touched) {
  const Weak<Question> last = touched.GetInParents<Question>();
  const Weak<Label> asked = last ? GetUIComponet<Label>(last->Object(), "Description") : nullptr;
  if (asked) return asked->text;   // once more, as he can't have read it
  const auto [words, price] = OfferOf(touched);
  if (price.empty()) return words.empty() ? Localise("ID_PayAtAll") : Localise("ID_PayFor", words);
  return words.empty() ? Localise("ID_PayPrice", price) : Localise("ID_PayThis", words, price);
}
static void Ask() {
  // The touch is recorded as it is now, because his answer is a touch too. The requests are read
  // only when he agrees, so those that come after the question opened go out as well.
  const auto pay = [touched = LatestTouch(), button = gClicked] {
    Datas<Unread>().agreed.push_back(touched);
    gAgreedTo = button;
    NoteAgreed(button);
    for (const auto& [command, body] : std::exchange(Datas<Unread>().requests, {})) SendBytes(command, body);
  };
  // Holds while the button still has the price that he was asked about, or when the button is
  // gone.
  const auto isDue = [button = gClicked, price = PriceOf(gClicked)] { return !button || PriceOf(button) == price; };
  AskWhetherToPay(gClicked ? QuestionAbout(*gClicked) : Localise("ID_PayAtAll"), pay, isDue);
}

Weak<SceneObject> PaysWith() {
  const bool hasClicked = gClicked && gClickedAt == gClock.seconds;
  // The button kept during a yes goes first. Otherwise a click counts only if it came at this
  // reading of the clock, so that what is sent later isn't put down to an old click.
  return Datas<Unread>().paysWith ? Datas<Unread>().paysWith : hasClicked ? gClicked : nullptr;
}
bool MustAskFirst() {
  if (!IsAskedFor() || ForcedGuideStep()) return false;   // the game sends it, or a guide leaves no choice
  return (gWasUnread || gWasUnchosen) && !HasAgreed();
}
bool AskFirst(Command command, const std::string& body) {
  if (!MustAskFirst()) return false;
  Unread& unread = Datas<Unread>();
  // A new touch discards requests that were never agreed to. If touch 7 sends two requests after
  // touch 6 was the last one asked about, the first clears the list and asks, and the second finds
  // 7 and only joins.
  if (std::exchange(unread.touch, gTouches) != gTouches) {
    unread.requests.clear();
    Ask();
  }
  unread.requests.push_back({command, body});
  return true;
}
