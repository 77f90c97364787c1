// Sorts the players by their sides.
#include "reports/BattleWatchReportUILogic.h"

#include "core/doors/lobby.h"
#include "core/game_manager.h"
#include "core/lookups/report_fields.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "reports/team_scores.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROOM_WATCH;

// Shows a watched battle in rows of two, a blue player beside one of the other side. ReloadDatas
// splits the players by camp and needs WatchReport, which stays set until OnClose drops it. ShowUI
// and HideUI switch the camera's blur on and off and have to stay a pair.
static const TemplateOf<BattleWatchReportUILogic> kTemplate{"BattleWatchReportFrame"};
constexpr int kBlue = 1;

// An absent field counts as 0, so a player without kills still shows a number.
static int ValueOf(const List<Ref<PROTO_ROOM_WATCH::TReportField>>& fields, int id) {
  const auto field = FindBy(fields, &PROTO_ROOM_WATCH::TReportField::id, id);
  return field ? field->value : 0;
}

void BattleWatchReportUILogic::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
  Datas<WholeDatas>().ShowReport = true;
}
void BattleWatchReportUILogic::HideUI() {
  CameraEffectManager::DisableCameraBlur();
  Screen::HideUI();
}

void BattleWatchReportUILogic::ReloadDatas() {
  const auto report = Datas<BattleReports>().WatchReport;
  if (!report) return;
  List<Ref<PROTO_ROOM_WATCH::TReportPlayer>> sides[2];
  // The comparison serves as the index: camp 1 gives false and goes to sides[0], any other camp
  // goes to sides[1].
  for (const auto& player : report->Players) sides[int(player->Camp) != kBlue].push_back(player);
  // The watcher has no side, so blue takes the place of the own team.
  const TeamScores scores = TeamScoresOf(report->Camps, kBlue);
  mTeamScore->text = ToText(scores.own);
  mEnemyScore->text = ToText(scores.other);
  mRecordLabel->text = Localise(int(report->WinCamp) == kBlue ? "ID_BlueTeamWin" : "ID_RedTeamWin");
  // The longer side sets the number of rows: 3 against 5 gives 5 rows, the last two with an empty
  // left half.
  mRows.Fill(std::max(sides[0].size(), sides[1].size()), [&](WatchReportItem& row, int i) {
    const auto playerOf = [&](int side) { return i < int(sides[side].size()) ? sides[side][i] : nullptr; };
    row.mPlayerA->UpdateInfo(playerOf(0));
    row.mPlayerB->UpdateInfo(playerOf(1));
    row.mGround.SetActive(i % 2 == 0);
  });
}

void BattleWatchReportUILogic::WatchReportPlayerItem::UpdateInfo(const Ref<PROTO_ROOM_WATCH::TReportPlayer>& player) {
  const auto ship = player ? FindMetaData<StdWarship>(int(player->warship->StdWarShipID)) : Row<StdWarship>();
  // An empty half shows blanks, which keeps it apart from a player whose count is 0.
  const auto countOf = [&](int field) { return player ? ToText(ValueOf(player->Fields, field)) : ""; };
  mName->text = player ? ToText(player->RoleName) : "";
  // Blank means no player, dashes mean a player without a team.
  mTeamName->text = !player ? "" : player->TeamName.Get().empty() ? "--" : ToText(player->TeamName);
  mShipName->text = ship ? ToText(ship->name) : "";
  mShipType.SetActive(bool(ship));
  if (ship) mShipType->spriteName = PlayerShipHelper::GetShipType(ship->type, 0);
  mKillCounter->text = countOf(EReportField_AtkKill);
  mHelpCount->text = countOf(EReportField_Assist);
  mLightCount->text = countOf(EReportField_Lighting);
  // Raised to 0 before the cast, because -1 as an unsigned number would read 4294967295.
  mDamageNumber->text =
      player ? GameUtil::SpiltMoney(std::uint32_t(std::max(ValueOf(player->Fields, EReportField_AtkOut), 0))) : "";
  mMvp.SetActive(player && player->is_mvp);
}

void BattleWatchReportUILogic::OnClose() {
  GameManager::UIManager().PopAllUIS1();
  // From here on ReloadDatas returns at once, so a late call draws nothing.
  Datas<BattleReports>().WatchReport = nullptr;
  ReturnFromBattle();
}
