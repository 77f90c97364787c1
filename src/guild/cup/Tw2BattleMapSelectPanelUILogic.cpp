/*
 * Keeps the cup's phase and remaining time current at every update, with a general countdown title
 * while the phase has no text.
 */
#include "guild/cup/Tw2BattleMapSelectPanelUILogic.h"

#include "engine/lang/localise.h"
#include "guild/cup/cup_rules.h"

const TemplateOf<Tw2BattleMapSelectPanelUILogic> kBattleMap{"Tw2BattleMapSelectPanel"};

void Tw2BattleMapSelectPanelUILogic::OnUpdate() {
  const std::string phase = CupStatus();
  mReadyTimeTitle->text = phase.empty() ? Localise("ID_TW2Countdown") : phase;
  mReadyTimeValue->text = CupTimeLeft();
}
