// Some time later one of the computer's captains may answer.
#include "battle/hud/news/BattleQuickVoice.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/modes.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "ui/hud/SmallMapZoom.h"

constexpr float kBetweenVoices = 5;   // seconds
static double gLastTriggerTime = -100;

enum { Charge = 2050, Defend, Provoke = 2054 };   // lines that get an answer

List<BattleQuickVoice::Line> BattleQuickVoice::Lines() {
  List<Line> lines{
      {2048, "ID_BattleVoice_Greetings"},  {2049, "ID_BattleVoice_OK"},         {Charge, "ID_BattleVoice_Charge"},
      {Defend, "ID_BattleVoice_Defense"},  {2052, "ID_BattleVoice_Encouraged"}, {2053, "ID_BattleVoice_Amusement"},
      {Provoke, "ID_BattleVoice_Provoke"}, {7017, "ID_BattleVoice_Assist"},     {7018, "ID_BattleVoice_Aggregation"}};
  using namespace WARSHIP;
  if (BattleMode() == emBattleType_MobaPVE) lines.push_back({7019, "ID_BattleVoice_Encirclement"});
  if (IsOneOf(BattleMode(), {emBattleType_Moba, emBattleType_MobaPVE}))
    for (const Line& line : {Line{7020, "ID_BattleVoice_Assist_Up"}, Line{7021, "ID_BattleVoice_Assist_Center"},
                             Line{7022, "ID_BattleVoice_Assist_Down"}})
      lines.push_back(line);
  return lines;
}

void BattleQuickVoice::Show(const Line& line) {
  mEffectID = line.effect;
  mButton.SetText(Localise(line.text));
}
void BattleQuickVoice::Update() {
  mCD->fillAmount = std::max(float(gLastTriggerTime + kBetweenVoices - gClock.seconds), 0.f) / kBetweenVoices;
}
bool BattleQuickVoice::CanSend() { return gClock.seconds - gLastTriggerTime > kBetweenVoices; }

static int AnswerTo(int line) {   // in StdEffectNotify; 0: none
  switch (line) {
    case Charge: return 7013;
    case Defend: return 7014;
    case Provoke: return 7015;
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
