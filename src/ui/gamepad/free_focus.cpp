// Finds the nearest button on that side.
#include "ui/gamepad/free_focus.h"

#include <algorithm>
#include <cmath>

#include "core/doors/guide.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/label.h"
#include "engine/widgets/touch_count.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/next_button.h"

constexpr int kFocusFinger = -3;   // the keyboard's mark is -2

static std::optional<glm::vec2> Lit() {
  const Weak<SceneObject> object = HoveredObject();
  return object && IsControl(*object) && object->IsBelow(PageMeant()) ? ClickPoint(*object) : std::nullopt;
}

bool IsLitByKeys() {
  return gKeyFocus && gKeyFocus == HoveredObject() && ReachPoint(*gKeyFocus) && gKeyFocus->IsBelow(PageMeant());
}

// "Tap anywhere to close", and its like; or a mark
static Weak<SceneObject> WordsToGoOn() {
  for (const Weak<PadStart>& start : Scene().Top().GetBelow<PadStart>())
    if (!start->Object().Get<BoxCollider>()) return &start->Object();
  return nullptr;
}
bool IsLitToBeTold() {
  const Weak<SceneObject> lit = HoveredObject();
  return lit && !lit->Get<Button>() && !lit->Get<Toggle>() && !lit->Get<InputField>() && WordsToGoOn();
}

// Where a touch anywhere leads on, as the screen says.
static std::optional<glm::vec2> Ground() {
  const bool isTold = bool(WordsToGoOn());
  for (const glm::vec2 point : {glm::vec2(0, 0), {0, -340}, {0, 340}}) {
    const auto ground = ObjectAt(point);
    const auto collider = ground ? ground->Get<BoxCollider>() : nullptr;
    if (collider && IsControl(*ground) && IsWide(*collider)) return point;
    if (!isTold) break;   // beside a window it would only close that
  }
  return std::nullopt;
}

// What A would press

static Weak<SceneObject> gOffered;
static bool gIsChosen = false;   // by pushes that led there
static glm::vec2 gLitAt{0};
static std::string gPressed;   // the caption of what was, if no other button there has it and nothing was lit since
static List<Weak<SceneObject>> gLeft;   // lit as a window or a panel opened, the latest last

static bool NoteLeft(const Weak<SceneObject>& lit) {   // false: it is still in reach
  constexpr std::size_t kMost = 30;
  if (!lit || lit != HoveredObject() || (lit->IsBelow(PageMeant()) && ReachPoint(*lit))) return false;
  gLeft.push_back(lit);
  if (gLeft.size() > kMost) gLeft.erase(gLeft.begin());
  return true;
}
static void Light(glm::vec2 button) {
  NoteLeft(gKeyFocus);
  PointerMoved(kFocusFinger, button);
  gKeyFocus = HoveredObject();
  gIsChosen = gIsRelit = false;
  gOfferedAt = -1;
  gLitAt = button;
  gPressed.clear();
}

static void LightInView(glm::vec2 button) {
  Light(button);
  if (!gKeyFocus) return;
  ScrollTo(*gKeyFocus);
  if (const auto moved = ClickPoint(*gKeyFocus)) Light(*moved);
}

static bool IsGone(const Weak<SceneObject>& lit) { return !lit || !lit->IsActiveInHierarchy(); }
void RelightButton() {
  if (gLeft.empty() || gKeyFocus != HoveredObject() || !IsGone(gKeyFocus)) return;
  for (std::size_t i = gLeft.size(); i-- > 0;) {
    const auto place = IsGone(gLeft[i]) ? std::nullopt : ReachPoint(*gLeft[i]);
    if (!place) continue;
    Light(*place);
    gLeft.resize(i);
    gIsRelit = true;
    return;
  }
}
void ForgetLeftButtons() { gLeft.clear(); }
static void Choose() {
  gOffered = nullptr;
  gIsChosen = true;
}
bool IsChosenByKeys() { return gIsChosen && IsLitByKeys(); }
static void PutOut(const Weak<SceneObject>& lit) {
  constexpr glm::vec2 kNowhere{1e5f, 1e5f};
  if (lit && lit == HoveredObject()) PointerMoved(kFocusFinger, kNowhere);
  gOffered = nullptr;
}

static bool Ends(const Spot& spot, const char* kind) {
  const Weak<Button> button = spot.button->Get<Button>();
  return button && button->normalSprite.ends_with(kind);
}
// Nobody has come for that: in a window that can be closed, not for what only tells about itself, either.
static bool IsAside(const Spot& spot, bool isWindow) {
  const Weak<Toggle> toggle = spot.button->Get<Toggle>();
  constexpr float kCard = 80;   // half the size from which on it is a choice
  const bool isCard = spot.half.x >= kCard && spot.half.y >= kCard;
  const bool isTip = isWindow && !isCard && !toggle && !spot.button->Get<Button>();
  return isTip || spot.button->Get<InputField>() || (toggle && !toggle->group) || Ends(spot, "close") ||
         Ends(spot, "help");
}

static std::string CaptionOf(const SceneObject& button) {
  const auto captions = button.GetBelow<Label>();
  return captions.empty() ? "" : captions[0]->text;
}
static bool IsChoice(const Spot& spot) { return spot.button->Get<Button>() && !CaptionOf(*spot.button).empty(); }
std::optional<glm::vec2> PlainWayOut() {
  List<Spot> buttons = Buttons();
  std::erase_if(buttons, [](const Spot& button) { return !IsChoice(button); });
  if (buttons.empty() && WordsToGoOn()) return Ground();
  return buttons.size() == 1 && CostsNothing(*buttons[0].button) ? std::optional(buttons[0].point) : std::nullopt;
}

// The bar on top leads back: only a guide that lights nothing else means that.
static std::optional<glm::vec2> UpperButton() {
  List<Spot> buttons = Buttons();
  if (!ForcedGuideStep()) std::erase_if(buttons, [](const Spot& button) { return IsInBar(button.point); });
  const bool isWindow = std::ranges::any_of(buttons, [](const Spot& button) { return Ends(button, "close"); });
  std::erase_if(buttons, [](const Spot& button) { return !CostsNothing(*button.button); });
  const auto isAside = [isWindow](const Spot& button) { return IsAside(button, isWindow); };
  if (!std::ranges::all_of(buttons, isAside)) std::erase_if(buttons, isAside);
  const auto first = std::ranges::min_element(buttons, {}, PlaceInText);
  return first == buttons.end() ? std::nullopt : std::optional(first->point);
}

static std::optional<glm::vec2> FirstButton() {
  const SceneObject& page = PageMeant();
  for (const Weak<PadStart>& start : page.GetBelow<PadStart>()) {
    if (const auto meant = ClickPoint(start->Object())) return meant;
    if (&page != &Scene().Top() && ReachPoint(start->Object())) return std::nullopt;   // until the last card has turned
  }
  const auto golden = GoldenButton();
  return golden ? golden : UpperButton();
}
bool LightFirstButton() {
  const auto first = FirstButton();
  if (first) LightInView(*first);
  return bool(first);
}

// He has chosen it, or it was pressed a moment ago.
static bool StaysLit() {
  const Weak<SceneObject> lit = HoveredObject();
  const bool isShown = lit && lit == gKeyFocus;   // where the mouse rests, nothing tells that A would press it
  if (!isShown || !IsControl(*lit) || !ReachPoint(*lit, Arrange())) return false;
  const Weak<EventListener> listener = lit->Get<EventListener>();
  return lit != gOffered || (listener && !listener->IsReady());
}

void OfferButton(Offer offer) {
  if (offer == Offer::Nothing) return PutOut(gOffered);
  if (StaysLit()) return;
  const bool isAny = offer == Offer::Any && (GoldenButton() || !Ground());
  const auto next = isAny ? FirstButton() : GoldenButton();
  if (!next) return ForgetLitButton();   // it may lie under a window now
  const Weak<SceneObject> before = gKeyFocus;
  Light(*next);
  gOffered = gKeyFocus;
  if (before && before != gKeyFocus && ReachPoint(*before, Arrange())) gDrawnAwayAt = gClock.seconds;
}

// Lists

void ScrollList(float steps) {
  constexpr float kBeside = 320;
  const auto lit = Lit();
  for (const glm::vec2 point : {lit ? *lit : glm::vec2(0), {0, 0}, {kBeside, 0}, {-kBeside, 0}})
    if (!HitAt(point).scrolls.empty()) return PointerScrolled(point, steps);
}

// The first push only shows where he is.
void MoveToNextButton(glm::vec2 direction) {
  const auto lit = Lit();
  if (!lit) OfferButton(Offer::Any);
  if (const auto first = lit || Lit() ? std::nullopt : FirstButton()) Light(*first);   // over a ground that closes
  if (const auto first = lit ? std::nullopt : Lit()) {
    LightInView(*first);
    return Choose();
  }
  if (lit && MoveSlider(*HoveredObject(), direction.x)) return;
  const List<Spot> buttons = Buttons();
  const Spot* next = NextOf(buttons, lit ? SpotOf(*HoveredObject(), *lit) : Spot{}, direction);
  if (!next) return lit ? Choose() : void();   // it is the only one
  LightInView(next->point);
  if (gKeyFocus) Choose();
}

bool LightNextInText(bool isBackwards) {
  List<Spot> buttons = Buttons();
  std::ranges::sort(buttons, {}, PlaceInText);
  if (isBackwards) std::ranges::reverse(buttons);
  const auto isLit = [](const Spot& button) { return IsLitByKeys() && button.button == gKeyFocus.Get(); };
  const auto lit = std::ranges::find_if(buttons, isLit);
  if (lit != buttons.end())
    LightInView((lit + 1 == buttons.end() ? buttons.front() : lit[1]).point);
  else if (!LightFirstButton())
    return false;
  Choose();
  return true;
}

List<const SceneObject*> OutOfReach() {
  const List<Spot> buttons = Buttons();
  const auto first = FirstButton();
  List<const Spot*> reached;
  const auto leaveFrom = [&](const Spot& start) {
    for (const glm::vec2 way : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}})
      if (const Spot* next = NextOf(buttons, start, way); next && !reached.Contains(next)) reached.push_back(next);
  };
  for (const Spot& button : buttons)
    if (first && button.point == *first) reached.push_back(&button);
  if (reached.empty()) leaveFrom({});
  for (std::size_t i = 0; i < reached.size(); ++i) leaveFrom(*reached[i]);
  List<const SceneObject*> others;
  for (const Spot& button : buttons)
    if (!reached.Contains(&button)) others.push_back(button.button);
  return others;
}

// Of a row that moves on by itself, the next one has come there.
static void FollowWhatTurns() {
  const bool hasMovedOn = !IsGone(gKeyFocus) && gKeyFocus == HoveredObject() && !ReachPoint(*gKeyFocus);
  const Weak<SceneObject> next = hasMovedOn ? ObjectAt(gLitAt) : nullptr;
  if (!next || next->Parent() != gKeyFocus->Parent() || !IsControl(*next)) return;
  gKeyFocus = nullptr;   // he doesn't go back to that one
  Light(gLitAt);
  gOfferedAt = gClock.seconds;
}

// A list that is arranged anew by a press has something else in that place.
static std::string NameOf(const SceneObject& button) {   // some lie over a whole row, beside its caption
  const std::string own = CaptionOf(button);
  return own.empty() ? CaptionOf(*button.Parent()) : own;
}
static List<Spot> CalledAs(const std::string& name) {
  List<Spot> all = Buttons();
  std::erase_if(all, [&](const Spot& one) { return NameOf(*one.button) != name; });
  return all;
}
static void NotePressed() {
  gPressed = NameOf(*gKeyFocus);
  if (CalledAs(gPressed).size() != 1) gPressed.clear();
}
static void FollowWhatWasPressed() {
  if (gPressed.empty() || !IsLitByKeys() || NameOf(*gKeyFocus) == gPressed) return;
  const List<Spot> places = CalledAs(std::exchange(gPressed, ""));
  if (places.size() != 1) return;
  LightInView(places[0].point);
  if (gKeyFocus) Choose();
}

// Looked for now and then, as that takes a while.
void LightWhatIsMeant(bool inMenus) {
  gIsChosen &= !IsGone(gKeyFocus);
  constexpr double kGap = 0.2;   // seconds
  static double last = -1;
  if (std::abs(gClock.seconds - last) < kGap) return;
  last = gClock.seconds;
  gIsChosen &= IsLitByKeys();   // what comes back by itself, he hasn't led the light to
  if (!inMenus) return;
  FollowWhatTurns();
  FollowWhatWasPressed();
  const bool isLimited = ForcedGuideStep() || &PageMeant() != &Scene().Top();
  const bool isLit = IsLitByKeys();
  const bool isAnew = gIsRelit && isLimited && isLit && Buttons().size() == 1;   // the adjutant's next words
  if (isAnew) gIsRelit = false;
  if (isAnew || (isLimited && !isLit && LightFirstButton())) gOfferedAt = gClock.seconds;
}

void ForgetLitButton() {
  const bool isLeft = NoteLeft(gKeyFocus);
  PutOut(gKeyFocus);
  if (isLeft) gKeyFocus = nullptr;
}
std::optional<glm::vec2> PlaceOfLitButton() { return IsLitByKeys() ? Lit() : std::nullopt; }
bool LightButtonAt(glm::vec2 place) {
  constexpr float kNear = 8;
  for (const Spot& button : Buttons())
    if (glm::distance(button.point, place) < kNear) {
      Light(button.point);
      return true;
    }
  return false;
}

static void PressAt(glm::vec2 point) {
  PointerDown(kFocusFinger, point);
  PointerUp(kFocusFinger, point);
}

bool PressGround() {
  const auto point = Ground();
  if (point) PressAt(*point);
  return bool(point);
}

static std::optional<glm::vec2> Pointed() {
  const Weak<SceneObject> mark = WordsToGoOn();
  return mark ? std::optional(PlaceOnScreen(*mark)) : std::nullopt;
}
void LightUnderPointer() {
  if (const auto place = Pointed()) Light(*place);
}

bool PressLitButton() {
  auto point = PlaceOfLitButton();
  if (const auto place = Pointed(); place && ObjectAt(*place) == HoveredObject()) point = place;
  if (!point) {
    ++gTouches;
    return false;
  }
  if (SliderOf(*HoveredObject())) return true;
  NotePressed();
  PressAt(*point);
  return true;
}
