// The best of both sides, and the way back into the cup.
#include "reports/BattleTerritorialWar2ReportUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/territorial_war.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdWarship.h"

// Adds the cup's counts of wins and battles, and the best player of each side, to what TeamReport
// fills in. GoBack looks at the stored report again to tell the cup whether his side has won.
static const TemplateOf<BattleTerritorialWar2ReportUILogic> kTemplate{"BattleTerritorialWar2ReportFrame"};

void BattleTerritorialWar2ReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TeamReport::Fill(report, own);
  const auto& cup = Datas<WholeDatas>();
  mWinItem->mTitle->text = Localise("ID_ShengLiChangCi");
  mWinItem->mValue->text = ToText(cup.TW2WinCount);
  mPlayItem->mTitle->text = Localise("ID_BiSaiChangCi");
  mPlayItem->mValue->text = ToText(cup.TW2RaceCount);
  Ref<ReportPlayer> best, other;
  // Without an own entry the sides can't be told apart, so both places stay null and are shown
  // empty.
  for (const auto& player : report.Players)
    if (own && player->is_mvp) (player->Camp == own->Camp ? best : other) = player;
  mOwnMvp->Show(best);
  mOtherMvp->Show(other);
}

void BattleTerritorialWar2ReportUILogic::Mvp::Show(const Ref<ReportPlayer>& player) {
  // Ship and player are tested separately below: a player whose ship isn't found keeps his name
  // and mark, only without a picture.
  const auto ship = player ? FindMetaData<StdWarship>(int(player->Warship->StdWarShipID)) : Row<StdWarship>();
  mName->text = player ? ToText(player->RoleName) : "";
  mShip.SetActive(bool(ship));
  mMark.SetActive(bool(player));
  if (ship) mShip->path = PathManager::GetShipIconPath(ship->icon_id);
}

void BattleTerritorialWar2ReportUILogic::GoBack() {
  const auto own = Datas<BattleReports>().GetReportPlayer(Datas<Player>().RoleId());
  // The report must still be held when this runs. A player with no entry counts as not having won.
  const bool hasWon = own && own->Camp == Datas<BattleReports>().MBattleReport->WinCamp;
  ReturnFromCupBattle(hasWon);
}
