// Some time later one of the computer's captains may answer.
#include "battle/hud/news/BattleQuickVoice.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/modes.h"
#include "battle/ships/effect_notices.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "ui/hud/SmallMapZoom.h"

// Offers the lines that a player can call out, sends the one clicked and holds back the next for
// five seconds. Lines gives the choice for the current mode, Show ties a cell to one line, and a
// click sends its effect id. The time of the last call is one static for all cells, so a click on
// one makes them all wait. Some lines also start a timer that brings an answer.
constexpr float kBetweenVoices = 5;   // seconds
// So far back that the first call needs no wait: at clock 0 the gap is already 100 seconds.
static double gLastTriggerTime = -100;

List<BattleQuickVoice::Line> BattleQuickVoice::Lines() {
  List<Line> lines{
      {CaptainsCall::Greeting, "ID_BattleVoice_Greetings"},  {CaptainsCall::Understood, "ID_BattleVoice_OK"},
      {CaptainsCall::Charge, "ID_BattleVoice_Charge"},       {CaptainsCall::Defend, "ID_BattleVoice_Defense"},
      {CaptainsCall::WellDone, "ID_BattleVoice_Encouraged"}, {CaptainsCall::Laugh, "ID_BattleVoice_Amusement"},
      {CaptainsCall::Provocation, "ID_BattleVoice_Provoke"}, {CaptainsCall::Help, "ID_BattleVoice_Assist"},
      {CaptainsCall::Gather, "ID_BattleVoice_Aggregation"}};
  using namespace WARSHIP;
  if (BattleMode() == emBattleType_MobaPVE) lines.push_back({CaptainsCall::Surround, "ID_BattleVoice_Encirclement"});
  if (IsOneOf(BattleMode(), {emBattleType_Moba, emBattleType_MobaPVE}))
    for (const Line& line : {Line{CaptainsCall::HelpUpperWay, "ID_BattleVoice_Assist_Up"},
                             Line{CaptainsCall::HelpMiddleWay, "ID_BattleVoice_Assist_Center"},
                             Line{CaptainsCall::HelpLowerWay, "ID_BattleVoice_Assist_Down"}})
      lines.push_back(line);
  return lines;
}

void BattleQuickVoice::Show(const Line& line) {
  mEffectID = line.effect;
  mButton.SetText(Localise(line.text));
}
void BattleQuickVoice::Update() {
  // Runs from 1 down to 0: two seconds after a call it is 3 / 5 = 0.6.
  mCD->fillAmount = std::max(float(gLastTriggerTime + kBetweenVoices - gClock.seconds), 0.f) / kBetweenVoices;
}
bool BattleQuickVoice::CanSend() { return gClock.seconds - gLastTriggerTime > kBetweenVoices; }

static int AnswerTo(int line) {   // 0: none
  switch (line) {
    case CaptainsCall::Charge: return CaptainsCall::WithYou;
    case CaptainsCall::Defend: return CaptainsCall::Holding;
    case CaptainsCall::Provocation: return CaptainsCall::AsIf;
    default: return 0;
  }
}

void BattleQuickVoice::OnClickQuickVoice() {
  if (!CanSend()) return;
  SendToServerPlayerQuickVoice(mEffectID);
  gLastTriggerTime = gClock.seconds;
  if (const auto map = SmallMapZoom::Instance()) map->DoOnZoomClick(true);
  if (const int answer = AnswerTo(mEffectID))
    GameManager::TimeManager().RegisteTime(kBetweenVoices, Callback([answer] {
                                             if (!Battle().IsGameEnd()) RandomPlayQuickVoice(answer, VoiceOf::Team);
                                           }));
}
