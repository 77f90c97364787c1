// What comes and goes is heard, and so is what a finger switches.
#include "core/game_manager.h"
#include "core/sound/ui_sound_player.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/presence.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// A screen that closes shows the one below it again: that is no opening.
static bool IsShownAgain() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top && top->IsShowUIRestored();
}

namespace {
struct PanelSounds : Tracked {
  PanelSounds() {
    Presence::onTurn += {this, &PanelSounds::OnTurn};
    Toggle::onTurnedByHand += {this, &PanelSounds::OnToggle};
  }
  void OnTurn(const Presence& panel, bool comes) {
    const bool isWindow = panel.isLarge && panel.way != Presence::Way::Fade;
    const bool isMeant = comes || !panel.Object().IsActive();   // else it goes with what it stands in
    if (!GameManager::Exists() || !isWindow || !isMeant || (comes && IsShownAgain())) return;
    if (!comes && openedAt == gClock.seconds) return;   // one gives way to the other
    if (comes) openedAt = gClock.seconds;
    UISoundPlayer::PlayAnswer(comes ? UISoundPlayer::Opened : UISoundPlayer::Closed);
  }
  void OnToggle(Toggle& toggle) {
    if (!GameManager::Exists()) return;
    if (toggle.group != 0) return UISoundPlayer::PlayAnswer(UISoundPlayer::TabChosen);
    UISoundPlayer::PlayAnswer(toggle.Value() ? UISoundPlayer::SwitchedOff : UISoundPlayer::SwitchedOn);
  }
  double openedAt = -1;
};
static PanelSounds sSounds;
}
