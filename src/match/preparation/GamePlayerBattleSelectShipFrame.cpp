// On the ladder each division has its own ships.
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"

#include "core/lookups/match_modes.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdSports.h"

static const TemplateOf<GamePlayerBattleSelectShipFrame> kTemplate{"SelectShipFrame"};

void GamePlayerBattleSelectShipFrame::SetMode(int ship, int mode) {
  mDefaultShip = Datas<Warships>().GetWarship(ship), modeType = mode;
}

SelectShipBase::Stars GamePlayerBattleSelectShipFrame::LimitShipStarOrType() {
  const auto role = Datas<Player>().PlayerInfo;
  if (modeType != emMatchMode_Athletics || !role) return {};
  mSelectDescLabel->text = Localise("ID_zhanqianzhengbei_SelectAthleticsDesc");
  const bool isDouble = DoubleLadderIsOpen();
  const auto division =
      PlayerShipHelper::GetSprots(int(isDouble ? role->LadderScore_single : role->LadderScore), isDouble ? 2 : 1);
  return division ? Stars{division->starlimit, division->Maxlimit} : Stars{1, 0};
}

void GamePlayerBattleSelectShipFrame::OnClickSureOk() {
  if (mDefaultShip) GetUI<GamePlayerBattleDataShowUILogic>().SetShipID(int(mDefaultShip->StdWarshipID()));
  Close();
}
