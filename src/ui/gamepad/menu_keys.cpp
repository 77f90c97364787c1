// Finds the field or the button that is meant.
#include "ui/gamepad/menu_keys.h"

#include <algorithm>

#include <SDL_keycode.h>

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/singletons.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/free_focus.h"
#include "ui/gamepad/paying.h"
#include "ui/gamepad/question.h"

constexpr int kMenuFinger = -5;
static bool gMenusByKeys = false;   // and not by the mouse

static bool IsBattle() { return GameManager::StageManager().GetCurStageType() == StageType_Arena; }
bool IsAtSea() { return IsBattle() || GameManager::StageManager().GetCurStageType() == StageType_Guide; }
bool IsBattleOnTop() { return IsBattle() && !gQuestions && GameManager::UIManager().GetCurrentUICount() < 2; }
bool IsAtTheHelm() { return gHasHelm && IsBattleOnTop(); }
bool IsBattleInView() { return !gHasPage && IsBattleOnTop(); }

void PlayByKeys() {
  gPlaysByKeys = true;
  TSingleton<InputManagerCompat>::GetInstance().PutAway();
}

void PutKeysAway() { gPlaysByKeys = gMenusByKeys = false; }

static bool SelectNextField() {
  List<Weak<InputField>> fields;
  for (const Weak<InputField>& field : Scene().Top().GetBelow<InputField>())
    if (ClickPoint(field->Object())) fields.push_back(field);
  if (fields.empty()) return false;
  const auto now = std::find(fields.begin(), fields.end(), InputField::Selected());
  const std::size_t next = now == fields.end() ? 0 : std::size_t(now - fields.begin()) + 1;
  const bool isBack = gHeldModifiers & KMOD_SHIFT;
  const Weak<InputField> chosen = fields[(next + (isBack ? fields.size() - 2 : 0)) % fields.size()];
  ForgetLitButton();   // Enter is the field's
  chosen->SetSelected(true);
  chosen->Select(0, int(chosen->Value().size()));
  return true;
}

bool IsGolden(const SceneObject& object) {
  const Weak<Button> button = object.Get<Button>();
  return button &&
         (button->normalSprite.starts_with("primary") || button->normalSprite.starts_with("start"));   // the title's
}

static bool SellsNothing() {   // before the lobby, and in the lesson
  const StageType stage = GameManager::StageManager().GetCurStageType();
  return stage < StageType_Depot || stage == StageType_Guide;
}

// Whoever presses on without reading pays nothing: only what he has led the light to, or what that asks him, does.
static bool gHasLed = true;   // to what was pressed last
void NotePress(const SceneObject& button, bool isLed) {
  gEnteredAt = gClock.seconds;
  gHasLed = isLed || ForcedGuideStep() || (gHasLed && button.GetInParents<Question>());
}
bool CostsNothing(const SceneObject& button) {
  const Weak<Question> question = button.GetInParents<Question>();
  const bool isMeant = ForcedGuideStep() || (question && question->isAsked && gHasLed);
  const bool seesIt = IsAtSea() && !gMenusByKeys;   // there a gamepad shows what A would press
  return isMeant || seesIt || SellsNothing() || !HasPrice(button);
}

// Not every button that pays looks so.
bool IsHabit() {
  constexpr double kAsked = 3;   // seconds in which what it asks for is sent
  return !gHasLed && !SellsNothing() && !IsAtSea() && gEnteredAt >= 0 && gClock.seconds - gEnteredAt < kAsked;
}

// The largest: a small one may lie beside it, and is only an offer.
std::optional<glm::vec2> GoldenButton() {
  std::optional<glm::vec2> best;
  float width = 0;
  for (const Weak<Button>& button : PageMeant().GetBelow<Button>()) {
    const auto point =
        IsGolden(button->Object()) && CostsNothing(button->Object()) ? ClickPoint(button->Object()) : std::nullopt;
    const auto face = button->Object().Get<Widget>();
    if (point && (!best || (face && face->width > width))) {
      best = point;
      width = face ? face->width : 0;
    }
  }
  return best;
}
static void TapAt(glm::vec2 place) {
  PointerDown(kMenuFinger, place);
  PointerUp(kMenuFinger, place);
}
bool PressGoldenButton() {
  const auto button = GoldenButton();
  if (button) TapAt(*button);
  return bool(button);
}

bool PressWayOut() {
  if (!IsBattleInView() || gHasHelm) return false;
  for (const Weak<Button>& button : Scene().Top().GetBelow<Button>()) {
    const Weak<SceneObject> place = button->Object().Parent();
    const auto point = place && place->name == "WayOut" ? ClickPoint(button->Object()) : std::nullopt;
    if (point) TapAt(*point);
    if (point) return true;
  }
  return false;
}

bool IsEnter(int key) { return key == SDLK_RETURN || key == SDLK_KP_ENTER; }

static bool IsWriting() {
  const Weak<InputField> field = InputField::Selected();
  if (field && !ReachPoint(field->Object())) SelectObject(nullptr);   // something has come to lie over it
  return bool(InputField::Selected());
}

static Weak<UIBase> PageOnTop() {
  Weak<UIBase> page = GameManager::UIManager().GetTopUI();
  while (page && page->GetSubTopUI()) page = page->GetSubTopUI();
  return page;
}
static Weak<UIBase> gLastPage;    // on which a key was pressed
static bool gHasClosed = false;   // by the last Enter: what was lit below is lit again
static void MeansThisPage() {     // from now on
  gLastPage = PageOnTop();
  gHasClosed = gIsRelit = false;
}
// What is lit was so before something else lay over it, and the next Enter may be meant for that. After the back key it
// isn't a repetition.
static bool IsOnlyBack() {
  const bool isAnotherPage = gHasClosed || gLastPage != PageOnTop();
  return gBackAt <= gEnteredAt && (gIsRelit || (isAnotherPage && gOfferedAt < 0));
}

static Weak<InputField> LitField() {
  const Weak<InputField> field = gKeyFocus ? gKeyFocus->Get<InputField>() : nullptr;
  return field && IsLitByKeys() ? field : nullptr;
}
Weak<InputField> FieldMeant() { return InputField::Selected() ? InputField::Selected() : LitField(); }
void WriteInLitField() {
  const Weak<InputField> field = InputField::Selected() ? nullptr : LitField();
  if (!field) return;
  PressLitButton();
  if (field->IsSelected() && field->SelectedText().empty()) field->Select(INT_MAX, INT_MAX);
}
bool HasMenusByKeys() { return gMenusByKeys; }

bool LeaveField() {
  const Weak<InputField> field = IsWriting() ? InputField::Selected() : nullptr;
  SelectObject(nullptr);
  return field && !field->Value().empty() && !IsBattleOnTop();
}

// Her adjutant only speaks beside the helm: the arrow keys and the left stick are hers.
bool IsLessonInView() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  const std::string screen = top ? top->GetUIID() : "";
  return !gQuestions && GameManager::StageManager().GetCurStageType() == StageType_Guide &&
         (screen.starts_with("Guide") || screen == "BattleUILogic");
}
// Whoever has a hand on the mouse sees first what Enter would press.
static bool PressPlainWayOut(bool playsByKeys, bool isHasty) {
  const auto place = PlainWayOut();
  if (!place) return false;
  if (!playsByKeys)
    LightButtonAt(*place);
  else if (!isHasty && !IsResting(*ObjectAt(*place))) {
    TapAt(*place);
    gHasClosed = true;
  }
  return true;
}
static bool ReadOn() {   // there her words have no golden button while what they ask for leads on, too
  const Weak<SceneObject> next = IsLessonInView() ? Scene().Find("NextButton") : nullptr;
  const auto place = next ? ClickPoint(*next) : std::nullopt;
  if (place) TapAt(*place);
  return place || (IsLessonInView() && PressGround());
}

static bool HasReadQuestion(const SceneObject& button, double since) {   // it may cost something
  constexpr double kReading = 1;                                         // seconds
  return !button.GetInParents<Question>() || gClock.seconds - since >= kReading;
}

// The arrow keys turn it, unless they lead through her chart or an open chat.
static bool HasView() { return IsAtTheHelm() && !gHasChart && !(gHasPage && IsLitByKeys()); }

// The first one lights the golden button. Who presses twice by habit hasn't seen what the second one would do, and who
// has just answered in a window may press once too often.
static bool Enter() {
  const bool isBack = IsOnlyBack();
  MeansThisPage();
  const double seenSince = std::max(std::exchange(gEnteredAt, gClock.seconds), gOfferedAt);
  const bool isHasty = gClock.seconds - seenSince < kGlance;
  const bool isForChat = HasView() || (IsBattleOnTop() && !gHasChart && !IsChosenByKeys());
  const bool hasWritten = bool(InputField::Selected()), playsByKeys = std::exchange(gMenusByKeys, true);
  if (IsWriting()) ForgetLitButton();   // the next one goes on
  if (IsWriting() || isForChat) return false;
  const bool isLed = IsChosenByKeys() && !isBack;
  const bool isLit = IsLitByKeys() && !IsLitToBeTold() && (isLed || CostsNothing(*gKeyFocus));
  const auto place = isLit ? PlaceOfLitButton() : GoldenButton();
  if (!place)   // lit: it rests from the last press
    return isLit || ReadOn() || PressPlainWayOut(playsByKeys, isHasty) || LightFirstButton() || IsLessonInView();
  const SceneObject& button = *ObjectAt(*place);
  if (!isLit && (hasWritten || !SellsNothing()))
    LightButtonAt(*place);
  else if (!isHasty && !(isLit && isBack) && !IsResting(button) && HasReadQuestion(button, seenSince)) {
    NotePress(button, isLed);
    isLit ? PressLitButton() : PressGoldenButton();
  }
  return true;
}

// At the helm the arrow keys turn the view. Whoever goes on with that as she sinks chooses no button, until he pauses.
static bool LooksAbout() {
  constexpr double kPause = 1;
  const bool goesOn = gLookedAt >= 0 && gClock.seconds - gLookedAt < kPause;
  const bool isIt = HasView() || (goesOn && IsBattleInView());
  if (isIt) gLookedAt = gClock.seconds;
  return isIt;
}

static bool LeavesLine(glm::vec2 way) {   // there is nothing on that side
  const Weak<InputField> field = !IsAtSea() || gHasPage ? InputField::Selected() : nullptr;
  const bool isAtEnd = field && (field->Value().empty() || (way.y != 0 && !field->isMultiline));
  return isAtEnd && LightButtonAt(PlaceOnScreen(field->Object()));
}
static bool Move(E_InputHandle direction, glm::vec2 way) {
  if (LeavesLine(way)) SelectObject(nullptr);   // it stays lit
  if (InputField::Selected() || IsLessonInView() || LooksAbout()) return false;
  MeansThisPage();
  gMenusByKeys = true;
  if (IsBattle()) {
    MoveToNextButton(way);
    return true;
  }   // the gamepad steers there
  InputUIConnector::Instance();
  TSingleton<InputManagerCompat>::GetInstance().OnEventHandle(direction);
  return true;
}

static bool SelectNextButton() {
  if (IsAtSea()) return false;   // there the key has a window of its own
  MeansThisPage();
  gMenusByKeys = true;
  return LightNextInText(gHeldModifiers & KMOD_SHIFT);
}

void KeepLight() {
  if (std::ranges::any_of(FingersDown(), [](const TouchPoint& touch) { return touch.id >= 0; })) {
    gMenusByKeys = false;
    gHasLed = true;
    ForgetLeftButtons();
  }
  RelightButton();
  LightWhatIsMeant(gMenusByKeys && (!IsAtSea() || Scene().Find("PopupList")) && !InputField::Selected());
  gIsKeyLightPale = gMenusByKeys && IsOnlyBack();
}

bool AnswerMenuKey(int key) {
  if (!GameManager::Exists()) return false;
  if (IsEnter(key)) return Enter();
  switch (key) {
    case SDLK_TAB: return !IsAtTheHelm() && (SelectNextField() || SelectNextButton());
    case SDLK_LEFT: return Move(C_DPAD_Left, {-1, 0});
    case SDLK_RIGHT: return Move(C_DPAD_Right, {1, 0});
    case SDLK_UP: return Move(C_DPAD_Up, {0, 1});
    case SDLK_DOWN: return Move(C_DPAD_Down, {0, -1});
    default: return false;
  }
}
