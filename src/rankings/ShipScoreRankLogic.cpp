// The server keeps the score with which a ship was entered: she is entered anew when it has changed.
#include "rankings/ShipScoreRankLogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "rankings/SandEnterShipUILogic.h"
#include "tables/StdWarship.h"

// Runs a ranking in which the captain enters one usable ship of the list's type. Each showing
// gathers the ships that qualify, starts the ranking afresh and asks for their scores. Once scores
// and own row are both there, a differing score is sent again; the answer to any entry or
// withdrawal reloads the ranking.
static List<std::uint32_t> ShipsToEnter(int type) {
  constexpr std::uint32_t kRank = 10;
  constexpr int kStars = 6;
  List<std::uint32_t> ids;
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (const auto row = ship->GetStdWarship(); row && ship->IsUsable() && ship->Rank() >= kRank &&
                                                row->level >= kStars && row->type == type && row->time_limit < 1)
      ids.push_back(ship->StdWarshipID());
  return ids;
}

void ShipScoreRankLogic::ShowUI(const Any& param) {
  Forget();   // his own row may have changed
  mKnowsScores = mHasRenewed = false;
  // Ready before the base shows the page, since drawing chooses its text by whether there are
  // ships.
  mWarshipIds = ShipsToEnter(ShipTypeOf(OfList()));
  RankUIBase::ShowUI(param);
  if (!mWarshipIds.empty()) SendWarShipWeaponFight(mWarshipIds);
}

std::uint32_t ShipScoreRankLogic::EnteredShip() const {
  const auto own = Data().OwnRow();
  // A score of 0 means no entry, whatever value2 holds.
  return own && own->value1 ? std::uint32_t(own->value2) : 0;
}

void ShipScoreRankLogic::ReloadDatas() {
  RankUIBase::ReloadDatas();
  const auto ship = FindMetaData<StdWarship>(int(EnteredShip()));
  mAddShipButton.SetActive(mKnowsScores);
  mEntered->text = ship                  ? Localise("ID_WarshipRank_Entered", ship->name)
                   : mWarshipIds.empty() ? Localise("ID_WarshipRank_NoShip")
                                         : Localise("ID_WarshipRank_Choose");
  KeepScoreCurrent();
}

void ShipScoreRankLogic::OnScores() {
  // Stays false without ships, which keeps the button hidden.
  mKnowsScores = !mWarshipIds.empty();
  ReloadDatas();
}
void ShipScoreRankLogic::OnAnswer(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP_SELECT&) { AskAnew(); }

void ShipScoreRankLogic::KeepScoreCurrent() {
  const std::uint32_t ship = EnteredShip();
  const auto* score = Datas<FightCapacity>().ShipCapatityDic.TryGet(ship);
  // With 5200 in the own row and 5350 known here, the ship is sent again. A ship other than 0
  // implies an own row, so reading it is possible by then.
  if (!ship || !mKnowsScores || mHasRenewed || !score || *score == Data().OwnRow()->value1) return;
  // Set before sending: the answer reloads the ranking and leads back here, and a score that still
  // differs would otherwise be sent endlessly.
  mHasRenewed = true;   // once at each showing, whatever the server makes of it
  SendSelectShipEnterRank(ship);
}

void ShipScoreRankLogic::OnClickAddShip() { Open<SandEnterShipUILogic>(ShipEntry{mWarshipIds, EnteredShip()}); }
