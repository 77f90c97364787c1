// Lists the player's ships, the strongest first.
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"

#include "core/lookups/match_modes.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "lobby/ship_strip/ship_filters.h"
#include "lobby/ship_strip/ship_order.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdSports.h"
#include "tables/StdWarship.h"

static const TemplateOf<GamePlayerBattleSelectShipFrame> kTemplate{"SelectShipFrame"};

// On the ladder each division has its own ships.
GamePlayerBattleSelectShipFrame::Stars GamePlayerBattleSelectShipFrame::AllowedStars() const {
  const auto role = Datas<Player>().PlayerInfo;
  if (modeType != emMatchMode_Athletics || !role) return {};
  const bool isDouble = DoubleLadderIsOpen();
  const auto division =
      PlayerShipHelper::GetSprots(int(isDouble ? role->LadderScore_single : role->LadderScore), isDouble ? 2 : 1);
  return division ? Stars{division->starlimit, division->Maxlimit} : Stars{1, 0};
}

void GamePlayerBattleSelectShipFrame::ShowFilters() {
  const int chosen = mOffered.empty() ? int(Ship_Type_ALL) : mOffered[mTypes.CurTagIndex()];
  List<const char*> captions;
  mOffered.clear(), mTypes.SetCurTagIndex(0);
  for (const ShipFilter& filter : ShipFilters()) {
    if (!filter.IsOffered()) continue;
    if (filter.type == chosen) mTypes.SetCurTagIndex(int(mOffered.size()));
    mOffered.push_back(filter.type), captions.push_back(filter.caption);
  }
  mTypes.Fill(captions.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(captions[i]); });
  const Stars allowed = AllowedStars();
  mStars.Fill(allowed.most - allowed.least + 2, [&](LabelledTag& tab, int i) {
    tab.mLabel->text = i == 0 ? Localise("ID_ALL") : Format("{0}★", allowed.least + i - 1);
  });
}

void GamePlayerBattleSelectShipFrame::ReloadDatas() {
  ShowFilters();
  const Stars allowed = AllowedStars();
  const int stars = mStars.CurTagIndex() ? allowed.least + mStars.CurTagIndex() - 1 : 0;
  mShips = Datas<Warships>().GetWarShipListByType(mOffered[mTypes.CurTagIndex()]);
  std::erase_if(mShips, [&](const Ref<AWarship>& ship) {
    const int level = ship->GetStdWarship()->level;
    return level < allowed.least || level > allowed.most || (stars && level != stars);
  });
  SortByStrength(mShips, SelectShipId);
  mLimits.SetActive(modeType == emMatchMode_Athletics);
  mNoShip.SetActive(mShips.empty());
  mGrid.Fill(int(mShips.size()));
}
void GamePlayerBattleSelectShipFrame::OnFilter(int) {
  ReloadDatas();
  mGrid.ShowFromStart();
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
