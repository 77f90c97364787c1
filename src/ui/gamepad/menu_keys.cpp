// Finds the field or the button that is meant.
#include "ui/gamepad/menu_keys.h"

#include <algorithm>

#include <SDL_keycode.h>

#include "core/game_manager.h"
#include "core/stages/where.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/question.h"

// Decides whom a key belongs to, the battle, a text field or the light, and acts on it.
// AnswerMenuKey is the way in: Enter presses what is lit, arrows go to the connector, and Tab
// tries the fields before it moves the light; false hands the key back to the caller. The selected
// field and gKeyFocus compete for Enter, so whoever takes the one for writing clears the other.
bool IsBattleOnTop() { return IsInBattle() && !gQuestions && GameManager::UIManager().GetCurrentUICount() < 2; }
bool IsAtTheHelm() { return gHasHelm && IsBattleOnTop(); }
// This holds at the helm, too; LooksAbout asks for gHasHelm itself.
bool IsBattleInView() { return !gHasPage && IsBattleOnTop(); }

// Her adjutant only speaks beside the helm: the arrow keys and the left stick are hers.
bool IsLessonInView() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  const std::string screen = top ? top->GetUIID() : "";
  return !gQuestions && IsInLesson() && (screen.starts_with("Guide") || screen == "BattleUILogic");
}

// Whoever goes on with that as she sinks chooses nothing, until he pauses.
bool LooksAbout() {
  constexpr double kPause = 1;   // seconds
  const bool goesOn = gLookedAt >= 0 && gClock.seconds - gLookedAt < kPause && !gLight.IsLed();
  const bool isIt = IsBattleInView() && (gHasHelm || goesOn);
  // Each push that counts starts the pause anew: after a look at 10.0, one at 10.8 still counts,
  // and the next may come until just before 11.8.
  if (isIt) gLookedAt = gClock.seconds;
  return isIt;
}

// Fields

static bool SelectNextField() {
  List<Weak<InputField>> fields;
  for (const Weak<InputField>& field : Scene().Top().GetBelow<InputField>())
    if (ClickPoint(field->Object())) fields.push_back(field);
  const bool isOnItsWay = InputField::Selected() || gLight.IsLed();
  if (fields.empty() || (fields.size() == 1 && isOnItsWay)) return false;   // a lone one would keep the key
  const auto now = std::find(fields.begin(), fields.end(), InputField::Selected());
  const std::size_t next = now == fields.end() ? 0 : std::size_t(now - fields.begin()) + 1;
  const bool isBack = gHeldModifiers & KMOD_SHIFT;
  // Going back adds size - 2 to the place after the present one: of three fields, from the first,
  // (1 + 1) % 3 = 2, the last. With a lone field the subtraction wraps round, but % 1 still gives
  // 0.
  const Weak<InputField> chosen = fields[(next + (isBack ? fields.size() - 2 : 0)) % fields.size()];
  gKeyFocus = nullptr;   // Enter is the field's
  chosen->SetSelected(true);
  chosen->Select(0, int(chosen->Value().size()));
  return true;
}

// Asking this can change the selection, so it is read again for the answer.
static bool IsWriting() {
  const Weak<InputField> field = InputField::Selected();
  if (field && !ReachPoint(field->Object())) SelectObject(nullptr);   // something has come to lie over it
  return bool(InputField::Selected());
}

static Weak<InputField> LitField() {
  const Weak<InputField> field = gKeyFocus ? gKeyFocus->Get<InputField>() : nullptr;
  return field && ReachPoint(*gKeyFocus) ? field : nullptr;
}
Weak<InputField> FieldMeant() { return InputField::Selected() ? InputField::Selected() : LitField(); }
void WriteInLitField() {
  const Weak<InputField> field = InputField::Selected() ? nullptr : LitField();
  if (!field) return;
  field->SetSelected(true);
  // A marking that the field still has is kept.
  if (field->SelectedText().empty()) field->Select(INT_MAX, INT_MAX);
}

bool LeaveField() {
  // The field is fetched first, as nothing is selected after the next line. The selection goes in
  // any case, whatever is returned.
  const Weak<InputField> field = IsWriting() ? InputField::Selected() : nullptr;
  SelectObject(nullptr);
  return field && !field->Value().empty() && !IsBattleOnTop();
}

static bool StaysInLine(glm::vec2 way) {
  const Weak<InputField> field = InputField::Selected();
  // In an empty field there is nothing to walk through, so the arrows move the light; Up and Down
  // stay only where there may be several lines.
  return field && !field->Value().empty() && (way.y == 0 || field->isMultiline);
}

// Keys

bool IsEnter(int key) { return key == SDLK_RETURN || key == SDLK_KP_ENTER; }

static bool Enter() {
  if (IsWriting()) {
    gKeyFocus = nullptr;   // the next one goes on
    return false;
  }
  // A light that the page has set by itself isn't enough here; he must have chosen it.
  if (IsBattleOnTop() && !gHasChart && !gLight.IsLed()) return false;   // it opens the chat
  gLight.Press();
  return true;
}

static bool Move(glm::vec2 way) {
  // LooksAbout comes last because it notes the time: a push that the field or the lesson keeps
  // mustn't prolong the looking about.
  if (StaysInLine(way) || IsLessonInView() || LooksAbout()) return false;
  InputUIConnector::Instance().Move(way);
  return true;
}

static bool MoveOn() {
  if (IsAtSea()) return false;   // there the key has a window of its own
  gLight.MoveOn(gHeldModifiers & KMOD_SHIFT);
  return bool(gKeyFocus);
}

bool AnswerMenuKey(int key) {
  if (!GameManager::Exists()) return false;
  if (IsEnter(key)) return Enter();
  switch (key) {
    // SelectNextField acts as it answers, so the helm has to be ruled out before it.
    case SDLK_TAB: return !IsAtTheHelm() && (SelectNextField() || MoveOn());
    case SDLK_LEFT: return Move({-1, 0});
    case SDLK_RIGHT: return Move({1, 0});
    case SDLK_UP: return Move({0, 1});
    case SDLK_DOWN: return Move({0, -1});
    default: return false;
  }
}
