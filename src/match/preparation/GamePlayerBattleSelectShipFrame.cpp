// Lists the player's ships, the strongest first.
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"

#include "core/lookups/match_modes.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "lobby/ship_strip/ship_order.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "ships/AWarship.h"

static const TemplateOf<GamePlayerBattleSelectShipFrame> kTemplate{"SelectShipFrame"};

bool GamePlayerBattleSelectShipFrame::IsLimitShip(const AWarship& ship) const {
  const auto role = Datas<Player>().PlayerInfo;
  if (modeType != emMatchMode_Athletics || !role) return false;
  const bool isSingle = DoubleLadderIsOpen();
  std::string allowed;
  return !PlayerShipHelper::IsShipStarLimitByScore(int(ship.StdWarshipID()),
                                                   int(isSingle ? role->LadderScore_single : role->LadderScore),
                                                   allowed, isSingle ? 2 : 1);
}

void GamePlayerBattleSelectShipFrame::ReloadDatas() {
  mShips.clear();
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (ship->IsUsable() && !IsLimitShip(*ship)) mShips.push_back(ship);
  SortByStrength(mShips, SelectShipId);
  mLimits.SetActive(modeType == emMatchMode_Athletics);
  mGrid.Fill(int(mShips.size()));
}
void GamePlayerBattleSelectShipFrame::ShowShip(ShipItem& item, int row) {
  item.mShip = int(mShips[row]->StdWarshipID());
  item.mCard->RefreshData(mShips[row]);
  item.mHighlight->SetActive(item.mShip == SelectShipId);
}
void GamePlayerBattleSelectShipFrame::ShipItem::OnClick() {
  auto& frame = Owner<GamePlayerBattleSelectShipFrame>();
  frame.SelectShipId = mShip;
  for (int i = 0; i < frame.mGrid.Size(); ++i) frame.mGrid[i].mHighlight->SetActive(frame.mGrid[i].mShip == mShip);
}
void GamePlayerBattleSelectShipFrame::OnClickSureOk() {
  GetUI<GamePlayerBattleDataShowUILogic>().SetShipID(SelectShipId);
  Close();
}
