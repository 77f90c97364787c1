/*
 * Shows the places for lent ships and lets the player fill a place, change its ship or collect the
 * present. ReloadDatas() gets the number of places from the science level of the maritime centre
 * and gives each cell its ship, if there is one; OnUpdate() keeps the countdowns going. A cell is
 * steered by mStartTime: 0 means nobody is there, otherwise Left() decides between changing and
 * collecting. Cells only send messages to the server; what they show changes with the next
 * ReloadDatas().
 */
#include "port/maritime/LentShips.h"

#include "core/lookups/global_variables.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/six_star_step.h"
#include "data/global/port/voyages.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "handlers/port/ocean_centre.h"
#include "lobby/ship_strip/ship_order.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "port/main/ShipChoiceUILogic.h"

static std::int64_t Period() {
  constexpr int kUsual = 36'000;   // seconds
  const int told = GameUtil::GetStdGlobalVariablesInt(Variable::LentShipSeconds);
  // A 0 in the variable counts as not set; Update() divides by this period, so it must not be 0.
  return told ? told : kUsual;
}

void LentShips::ReloadDatas() {
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(NavalPortHelper::HAI_SHI_ZHONG_XIN);
  const int science = building ? int(building->sciencelevel) : 0;
  const int places = MaritimeHelper::GetSupportPosCountWithLevel(science),
            next = MaritimeHelper::GetNextSupportPosUnLockLevel(science);
  const auto& centre = Datas<OceanCentre>();
  mTips1->text = Localise("ID_NavalPortOC_TeamNow", centre.mOceanCentreOwnSupportList.size(), places);
  // If a further level unlocks more, one locked cell is added: 2 places and a next level of 5 make
  // three cells, the last of them naming level 5. Places are counted from 1 in the data, cells
  // from 0.
  mPlaces.Fill(std::size_t(places + (next > 0)), [&](MaritimeAssistCell& cell, int i) {
    if (i < places)
      cell.ReloadData(centre.GetOceanCentreOwnSupportByIndex(std::uint32_t(i + 1)));
    else
      cell.SetLocked(next);
  });
}
void LentShips::OnUpdate() {
  for (int i = 0; i < mPlaces.Size(); ++i) mPlaces[i].Update();
}

void LentShips::MaritimeAssistCell::ReloadData(const Ref<PROTO_NAVALPORT_OCEANCENTRE::TSUPPORT>& support) {
  mShipNode.SetActive(bool(support));
  mSelectNode.SetActive(!support);
  mUnlockNode.SetActive(false);
  // Set before the return, so that a place which has become free stops counting.
  mStartTime = support ? support->settime : 0;
  if (!support) return;
  if (const auto ship = GetAwarShip(int(support->shipid))) mFace->Show(*ship);
  mReward->UpdataInfo(GameUtil::GetStdGlobalVariablesInt(Variable::LentShipReward), 1);
  Update();
}
void LentShips::MaritimeAssistCell::SetLocked(int level) {
  mStartTime = 0;
  mShipNode.SetActive(false);
  mSelectNode.SetActive(false);
  mUnlockNode.SetActive(true);
  mUnlockLevel->text = Localise("ID_NavalPortOC_SetPosUnlockTips", level);
}
std::int64_t LentShips::MaritimeAssistCell::Left() const {
  // Started at 1000 with a period of 36000, at 10000 there are 27000 seconds left, and the bar in
  // Update() stands at a quarter. The clamp keeps the bar between empty and full when the clock
  // lies outside the period.
  return std::clamp<std::int64_t>(mStartTime + Period() - CurServerTime(), 0, Period());
}
void LentShips::MaritimeAssistCell::Update() {
  if (!mStartTime) return;
  mProgressBar->SetQuietly(1 - float(Left()) / float(Period()));
  mRemainTime->text = Left() ? GameUtil::FormatTimerString(Left()) : "";
  mActionButton.SetText(Localise(Left() ? "ID_NavalPortOC_SupportShipChange" : "ID_NavalPortOC_SupportShipCollect"));
}
void LentShips::MaritimeAssistCell::OnAction() {
  // Only a ship whose time has run out is collected; an empty place or a running one leads to the
  // choice.
  if (!mStartTime || Left()) return ChooseShip();
  SendToServerOceanCentreCollectSupportShip(std::uint32_t(Index() + 1));
}
void LentShips::MaritimeAssistCell::ChooseShip() {
  ShipChoice choice{.title = "ID_NavalPortOC_SetSupportShip",
                    .onChosen = [place = std::uint32_t(Index() + 1)](int, int ship) {
                      SendToServerOceanCentreSetSupport(place, std::uint32_t(ship));
                    }};
  List<Ref<AWarship>> ships = MaritimeHelper::FreeShips();
  SortForBeginners(ships);
  for (const auto& ship : ships) choice.ships.push_back({ship});
  Open<ShipChoiceUILogic>(choice);
}
