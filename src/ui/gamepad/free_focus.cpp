// Finds the nearest button on that side.
#include "ui/gamepad/free_focus.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <set>

#include "core/doors/guide.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touch_count.h"
#include "ui/gamepad/menu_keys.h"

struct PadStart : Component {};   // he begins there, and not at the golden or the first one
const ComponentWord kPadStart{"PadStart", AddPlain<PadStart>};
struct PadPage : Component {};   // while it is in view, no button beside it is meant
const ComponentWord kPadPage{"PadPage", AddPlain<PadPage>};

constexpr int kFocusFinger = -3;   // the keyboard's mark is -2

// Beside its own plus and minus it isn't needed.
static Weak<Slider> SliderOf(const SceneObject& object) {
  const Weak<Slider> slider = object.Get<Slider>();
  if (!slider || dynamic_cast<ScrollBar*>(slider.Get())) return nullptr;
  for (const auto& beside : object.Parent()->Children())
    if (beside->Get<Button>()) return nullptr;
  return slider;
}

static bool IsControl(const SceneObject& object) {
  const Weak<EventListener> listener = object.Get<EventListener>();
  return SliderOf(object) || object.Get<Button>() || object.Get<Toggle>() || object.Get<InputField>() ||
         object.Get<PopupList>() || (listener && listener->onClick.Count() > 0);
}

// Grounds that close a window when they are touched are no goal.
static bool IsWide(const BoxCollider& collider) {
  const glm::vec4 box = collider.LocalBounds();
  return box.z - box.x > InterfaceSize().width / 2 && box.w - box.y > InterfaceSize().height / 2;
}

struct Spot {
  glm::vec2 point{0}, half{0};   // where a touch reaches it, and half its size
  const SceneObject* button = nullptr;
};
static Spot SpotOf(const SceneObject& button, glm::vec2 point) {
  const Weak<BoxCollider> collider = button.Get<BoxCollider>();   // wider than it looks, for fingers
  return {point, BoundsOnScreen(button).Size() / 2.f / (collider ? collider->enlarged : 1), &button};
}
// Of two, the one that came into the scene later: words over a page that has opened a panel.
const SceneObject& PageMeant() {
  if (gChosenRow) return *gChosenRow->Parent();   // an open list lies over everything
  const List<PlacedPanel> panels = Arrange();
  const auto isReached = [&](const Weak<BoxCollider>& part) { return bool(ReachPoint(part->Object(), panels)); };
  for (const Weak<PadPage>& page : Scene().Top().GetBelow<PadPage>() | std::views::reverse)
    if (std::ranges::any_of(page->Object().GetBelow<BoxCollider>(), isReached)) return page->Object();
  return Scene().Top();
}
static List<Spot> Buttons() {
  List<Spot> places;
  for (const Weak<BoxCollider>& collider : PageMeant().GetBelow<BoxCollider>()) {
    if (!IsControl(collider->Object()) || IsWide(*collider)) continue;
    if (const auto point = ClickPoint(collider->Object())) places.push_back(SpotOf(collider->Object(), *point));
  }
  return places;
}

static std::optional<glm::vec2> Lit() {
  const Weak<SceneObject> object = HoveredObject();
  return object && IsControl(*object) && object->IsBelow(PageMeant()) ? ClickPoint(*object) : std::nullopt;
}

bool IsLitByKeys() {
  return gKeyFocus && gKeyFocus == HoveredObject() && ReachPoint(*gKeyFocus) && gKeyFocus->IsBelow(PageMeant());
}

static bool IsInBar(glm::vec2 point) {   // on top of a page
  constexpr float kBar = 70;
  return point.y > InterfaceSize().height / 2 - kBar;
}

// The less, the sooner it is meant: what lies straight ahead of a wide button is any that it faces. What stands in the
// same row or column is meant before what lies aslant, unless that is much nearer.
static float CostOfWay(const Spot& start, const Spot& end, glm::vec2 direction) {
  constexpr float kAtLeast = 5, kBeside = 1000, kLeavesPage = 1e5f;
  const float aslant = direction.x != 0 ? 600 : 80;   // pages are read in rows
  const glm::vec2 way = glm::abs(end.point - start.point), across = 1.f - glm::abs(direction);
  const float ahead = glm::dot(end.point - start.point, direction), aside = glm::dot(way, across);
  const float gap = std::max(0.f, aside - glm::dot(start.half + end.half, across));
  if (ahead <= kAtLeast || (direction.x != 0 && gap > 2 * ahead)) return INFINITY;   // it lies above or below
  const bool leavesPage = direction.y == 0 && IsInBar(end.point) != IsInBar(start.point);
  const bool isOnIt = glm::all(glm::lessThan(way + end.half, start.half));   // a card's own buttons
  const bool isBeside = !isOnIt && ahead < glm::dot(start.half, glm::abs(direction));
  const float cost = ahead + 6 * gap + aside / 4 + (gap > 0 ? aslant : 0);
  return cost + (leavesPage ? kLeavesPage : isBeside ? kBeside : 0);
}

// "Tap anywhere to close", and its like
static Weak<Label> TipToGoOn() {
  std::set<std::string> tips;
  for (const char* key :
       {"ID_ModeSelect_CloseTips", "ID_MemberBrach_CloseTip", "ID_Commond_BlankSpaceClose", "ID_Guide_TapToContinue",
        "ID_Increase_FinishCloseTip", "ID_ModeSelect_CloseSkipTips", "ID_PeaksCombat_CloseTip",
        "ID_StarAtlasPray_CloseUITips", "ID_StarAtlasPray_ShowAllCardReward", "ID_DDZ_jiesuanfanhui",
        "ID_PetOpenDoorDesc", "ID_Pad_GoOn"})
    tips.insert(Localise(key));
  for (const Weak<Label>& label : Scene().Top().GetBelow<Label>())
    if (tips.contains(label->text)) return label;
  return nullptr;
}
bool IsLitToBeTold() {
  const Weak<SceneObject> lit = HoveredObject();
  if (!lit || lit->Get<Button>() || lit->Get<Toggle>() || lit->Get<InputField>()) return false;
  const Weak<Label> tip = TipToGoOn();
  const auto says = [&](const char* key) { return tip->text == Localise(key); };   // there cards are to be chosen, too
  return tip && !says("ID_Commond_BlankSpaceClose") && !says("ID_StarAtlasPray_ShowAllCardReward");
}
void NameButtonToGoOn() {
  if (const auto tip = TipToGoOn()) tip->text = Localise("ID_Pad_GoOn");
}

// Where a touch anywhere leads on, as the screen says.
static std::optional<glm::vec2> Ground() {
  const bool isTold = bool(TipToGoOn());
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

// So far that the next one shows itself, too.
static void BringIntoView(const SceneObject& button) {
  const auto list = button.GetInParents<ScrollView>();
  if (!list) return;
  const Bounds seen = BoundsOnScreen(button);
  Bounds own;
  own.Include(PointIn(list->Object(), {seen.left, seen.bottom}));
  own.Include(PointIn(list->Object(), {seen.right, seen.top}));
  const glm::vec4 region = list->GetPanel().FinalClipRegion();
  const glm::vec2 size = own.Size(), half = glm::vec2(region.z, region.w) / 2.f;
  const glm::vec2 beside = glm::clamp(half - size / 2.f, glm::vec2(0), size);
  const glm::vec2 low = glm::vec2(region) - half - glm::vec2(own.left, own.bottom) + beside;
  const glm::vec2 high = glm::vec2(region) + half - glm::vec2(own.right, own.top) - beside;
  const glm::vec2 by = glm::max(low, glm::vec2(0)) + glm::min(high, glm::vec2(0));
  list->StopMoving();
  list->MoveRelative({list->CanMoveHorizontally() ? by.x : 0, list->CanMoveVertically() ? by.y : 0, 0});
  list->ContentChanged();
}

static void LightInView(glm::vec2 button) {
  Light(button);
  if (!gKeyFocus) return;
  BringIntoView(*gKeyFocus);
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
static bool IsOk(const Spot& spot) {
  return spot.button->Get<Button>() && CaptionOf(*spot.button) == Localise("ID_OK");
}
static bool IsFreeChoice(const Spot& spot) {
  return spot.button->Get<Button>() && !CaptionOf(*spot.button).empty() && CostsNothing(*spot.button);
}
std::optional<glm::vec2> PlainWayOut() {
  List<Spot> buttons = Buttons();
  if (TipToGoOn() && std::ranges::none_of(buttons, IsOk)) return Ground();
  std::erase_if(buttons, [](const Spot& button) { return !IsFreeChoice(button); });
  return buttons.size() == 1 && IsOk(buttons[0]) ? std::optional(buttons[0].point) : std::nullopt;
}

static auto PlaceInText(const Spot& button) {   // pages are read in rows
  constexpr float kRow = 40;
  return std::pair(-std::round((button.point.y + button.half.y) / kRow), button.point.x);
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
  if (gChosenRow) return ClickPoint(*gChosenRow);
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

static bool MoveSlider(float way) {   // false: it is at its end
  constexpr float kStep = 0.1f;
  const Weak<Slider> slider = SliderOf(*HoveredObject());
  if (!slider || !way) return false;
  const float before = slider->Value();
  slider->Set(before + std::copysign(kStep, way));
  if (slider->Value() != before) slider->onDragFinished();
  return slider->Value() != before;
}

static const Spot* NextOf(const List<Spot>& buttons, const Spot& start, glm::vec2 direction) {
  constexpr float kAsNear = 20;   // of two such, the golden one is meant
  float best = INFINITY;
  const Spot* next = nullptr;
  for (const Spot& button : buttons)
    if (const float cost = CostOfWay(start, button, direction) - IsGolden(*button.button) * kAsNear; cost < best) {
      best = cost;
      next = &button;
    }
  return next;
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
  if (lit && MoveSlider(direction.x)) return;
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
  return gPointer && gPointer->IsActiveInHierarchy() ? std::optional(PlaceOnScreen(*gPointer)) : std::nullopt;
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
