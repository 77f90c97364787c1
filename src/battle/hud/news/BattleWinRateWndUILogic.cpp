/*
 * Slides a bar to the side's chance to win, and in a second screen runs two bars down with the
 * time left. Both work alike: a call shows the screen, notes the clock and runs OnUpdate once so
 * that no old values are seen. OnUpdate works everything out from the clock and hides the screen
 * at the end.
 */
#include "battle/hud/news/BattleWinRateWndUILogic.h"

#include "core/doors/battle.h"
#include "core/lookups/global_variables.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "tables/StdGhostMatchRules.h"

const TemplateOf<BattleWinRateWndUILogic> kTemplate{"BattleWinRateWnd"};
const TemplateOf<BattleZombieInfoUILogic> kGhosts{"BattleZombieInfo"};

void ShowWinRate(std::uint32_t percent) { GetUI<BattleWinRateWndUILogic>().SetShowInfo(int(percent)); }

// The rules have a few levels, each with words of its own: "30|50|70|100".
static std::string WordsFor(int percent) {
  const std::string levels = GameUtil::GetStdGlobalVariablesString(Variable::WinChanceWords);
  if (levels.empty()) return "";
  int level = 0;
  // Takes the first level above the percentage: of the levels named above, 42 gets 50 and 50 gets
  // 70. For 100 none is above, and the last one stays.
  for (const std::string& text : Split(levels, "|"))
    if ((level = ParseOrZero(text)) > percent) break;
  return Localise(Format("ID_BattleSendWinGate{0}", level), percent);
}

void BattleWinRateWndUILogic::SetShowInfo(int percent) {
  ShowUI();
  mWanted = std::clamp(percent, 0, 100);
  mSince = gClock.seconds;
  mMsg->text = WordsFor(mWanted);
  OnUpdate();
}
void BattleWinRateWndUILogic::OnUpdate() {
  constexpr double kStays = 5, kSlides = 30;   // seconds; percent a second
  const double passed = gClock.seconds - mSince;
  if (passed > kStays) return HideUI();
  // After half a second way is 15, so a wanted 80 shows 65 and a wanted 20 shows 35. The clamp
  // stops the bar at mWanted.
  const int way = int(passed * kSlides), shown = 50 + std::clamp(mWanted - 50, -way, way);
  mProgressBar->Set(float(shown) / 100);
  mBlueValue->text = Format("{0}%", shown);
  mRedValue->text = Format("{0}%", 100 - shown);
}

void BattleZombieInfoUILogic::ShowBreakTime(float seconds) {
  constexpr int kRule = 5001;
  const auto rule = GetMetaData<StdGhostMatchRules>(kRule);
  if (!rule || seconds <= 0) return;
  ShowUI();
  // The larger of the two keeps the bars from starting above full: with 20 seconds in the rule, 15
  // start them at 0.75 and 25 at 1.
  mWhole = std::max(float(rule->DamageCountdown / 1000), seconds);
  mEnds = gClock.seconds + seconds;
  OnUpdate();
}
void BattleZombieInfoUILogic::OnUpdate() {
  const float left = float(mEnds - gClock.seconds);
  if (left <= 0) return HideUI();
  for (const auto* bar : {&mProgress1, &mProgress2}) (*bar)->Set(left / mWhole);
}
