// Contests and their seasons.
#include "data/global/battle/diamond_battle.h"
#include "data/global/esports/season.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/switch_ids.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Lists the buttons for contests and picks the screen behind three of them at the moment of the
// tap. The choice follows whichever battle is open or whichever season's features are visible, so
// one button can lead to different screens over time. With no diamond battle open, its tap does
// nothing.
static void OnClickDiamondBattleButton() {
  if (const std::uint32_t battle = GetDiamondBattleCurOpenedId()) OpenByName("DiamondBattleUILogic", battle);
}
// Battles of the peak season: three screens over the years.
static void OnClickDianFengButton() {
  using namespace FunctionPreviewHelper;
  constexpr int kPeaks = 1;   // PeaksBattleType
  // The older season wins if both are visible. These two cases return early, so only the last one
  // adds the red point's state.
  if (GetIsFunctionVisible(PeaksBattleOld)) return void(OpenByName("BattlePeaksUILogic"));
  if (GetIsFunctionVisible(PeaksBattle)) return void(OpenByName("NewBattlePeaksMainUILogic", kPeaks));
  OpenByName("BattlePeaksUILogic");
  Datas<RedPontStateController>().AddState(RedPontStateController::eDianFengZhiZhan);
}
static void OnClickCupMatchSeasonButton() {
  using namespace FunctionPreviewHelper;
  // The older screen opens only while StarRoadOld is visible and StarRoadNew isn't; every other
  // combination leads to the newer one.
  const bool isRoadToStars = !GetIsFunctionVisible(StarRoadNew) && GetIsFunctionVisible(StarRoadOld);
  OpenByName(isRoadToStars ? "CupMatchSeasonUILogic" : "NewBattlePeaksMainUILogic");
}

const LobbyEntry kEntries[]{
    {"DiamondBattleButton",
     "ID_QuickUIJump_67",
     OnClickDiamondBattleButton,
     0,
     {.isDue = IsDiamondBattleDue, .name = DiamondBattleName}},
    {"DianFengBattleButton",
     "ID_BattlePeaks_ac_Button",
     OnClickDianFengButton,
     0,
     {.isDue = IsPeakBattleDue, .hasNews = HasPeakBattleNews}},
    {"CupMatchSeasonButton",
     "ID_CupMatchSeason_MainBtnTxt",
     OnClickCupMatchSeasonButton,
     0,
     {.part = FunctionSwitch::CupSeason, .isDue = IsCupSeasonDue, .name = CupSeasonName}},
    {"StrongestKingButton",
     "ID_StrongestKing",
     "KingStrongestMainUILogic",
     WangZhe,
     {.abroad = FunctionSwitch::StrongestKing}},
};
