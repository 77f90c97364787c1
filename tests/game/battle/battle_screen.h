// A battle with its screen, which fingers can touch.
#pragma once
#include "battle/hud/BattleUILogic.h"
#include "core/device/game_prefs.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/interface.h"
#include "tests/game/battle/sea_battle.h"
#include "ui/framework/lookup.h"

// Adds the battle's HUD to the sea battle: widgets are found by name below BattleUILogic, and the
// destructor lifts keys and touches that would otherwise outlast the test.
struct Screened : SeaBattle {
  explicit Screened(bool byHand = false) {
    GamePrefs::SetBoolValue(PrefsType_GameAutoControllMode, !byHand);
    Pass(0.5f);
  }
  ~Screened() override { gHeldKeys.clear(), ForgetTouches(); }
  SceneObject& Node(const char* name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
  std::string Text(const char* name) { return Node(name).Get<Label>()->text; }
  void Tap(const char* name) {
    const auto point = ClickPoint(Node(name));
    if (!point) throw GameError(Format("{0} can't be touched", name));
    // Two frames run between down and up, at one point, so this is a tap and no drag.
    PointerDown(0, *point), Pass(0.1f), PointerUp(0, *point);
  }
};
