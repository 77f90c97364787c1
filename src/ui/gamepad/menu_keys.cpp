// Finds the field or the button that is meant.
#include "ui/gamepad/menu_keys.h"

#include <SDL_keyboard.h>

#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/singletons.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/free_focus.h"

constexpr int kMenuFinger = -5;

static bool IsBattle() { return GameManager::StageManager().GetCurStageType() == StageType_Arena; }
bool IsAtSea() { return IsBattle() || GameManager::StageManager().GetCurStageType() == StageType_Guide; }
static bool HasNoWindow() { return GameManager::UIManager().GetCurrentUICount() < 2; }
bool IsAtTheHelm() { return IsBattle() && gHasHelm && HasNoWindow(); }
bool IsBattleInView() { return IsBattle() && !gHasPage && HasNoWindow(); }

static bool SelectNextField() {
  List<Weak<InputField>> fields;
  for (const Weak<InputField>& field : Scene().Top().GetBelow<InputField>())
    if (ClickPoint(field->Object())) fields.push_back(field);
  if (fields.empty()) return false;
  const auto now = std::find(fields.begin(), fields.end(), InputField::Selected());
  const std::size_t next = now == fields.end() ? 0 : std::size_t(now - fields.begin()) + 1;
  const bool isBack = SDL_GetModState() & KMOD_SHIFT;
  const Weak<InputField> chosen = fields[(next + (isBack ? fields.size() - 2 : 0)) % fields.size()];
  chosen->SetSelected(true);
  chosen->Select(0, int(chosen->Value().size()));
  return true;
}

static bool IsGolden(const Button& button) {
  return button.normalSprite.starts_with("primary") || button.normalSprite.starts_with("start");   // the title's
}

// The largest: a small one may lie beside it, and is only an offer.
std::optional<glm::vec2> GoldenButton() {
  std::optional<glm::vec2> best;
  float width = 0;
  for (const Weak<Button>& button : Scene().Top().GetBelow<Button>()) {
    const auto point = IsGolden(*button) ? ClickPoint(button->Object()) : std::nullopt;
    const auto face = button->Object().Get<Widget>();
    if (point && (!best || (face && face->width > width))) {
      best = point;
      width = face ? face->width : 0;
    }
  }
  return best;
}
bool PressGoldenButton() {
  const auto button = GoldenButton();
  if (button) {
    PointerDown(kMenuFinger, *button);
    PointerUp(kMenuFinger, *button);
  }
  return bool(button);
}

bool PressWayOut() {
  if (!IsBattleInView() || gHasHelm) return false;
  for (const Weak<Button>& button : Scene().Top().GetBelow<Button>()) {
    const Weak<SceneObject> place = button->Object().Parent();
    const auto point = place && place->name == "WayOut" ? ClickPoint(button->Object()) : std::nullopt;
    if (!point) continue;
    PointerDown(kMenuFinger, *point);
    PointerUp(kMenuFinger, *point);
    return true;
  }
  return false;
}

static bool Enter() {
  const Weak<InputField> field = InputField::Selected();
  if (field && (field->isMultiline || field->onSubmit.Count())) return false;
  if (!IsLitByKeys()) return PressGoldenButton();
  PressLitButton();
  return true;
}

static bool Move(E_InputHandle direction, glm::vec2 way) {
  if (InputField::Selected()) return false;
  if (IsBattle()) {
    MoveToNextButton(way);
    return true;
  }   // the gamepad steers there
  InputUIConnector::Instance();
  TSingleton<InputManagerCompat>::GetInstance().OnEventHandle(direction);
  return true;
}

bool AnswerMenuKey(int key) {
  if (!GameManager::Exists() || IsAtTheHelm()) return false;
  switch (key) {
    case SDLK_TAB: return SelectNextField();
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Enter();
    case SDLK_LEFT: return Move(C_DPAD_Left, {-1, 0});
    case SDLK_RIGHT: return Move(C_DPAD_Right, {1, 0});
    case SDLK_UP: return Move(C_DPAD_Up, {0, 1});
    case SDLK_DOWN: return Move(C_DPAD_Down, {0, -1});
    default: return false;
  }
}
