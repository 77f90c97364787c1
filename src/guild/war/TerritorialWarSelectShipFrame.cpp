/*
 * Lets the player pick a ship for one of two war places. ChooseFor fixes the place, the overrides
 * supply the limits of the signed sea to the base selection, and confirming sends the choice to
 * the server. The ship in the other place is consulted both when judging limits and when
 * preselecting.
 */
#include "guild/war/TerritorialWarSelectShipFrame.h"

#include "core/lookups/ship_names.h"
#include "data/global/matches/clan_war.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/clan_wars.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdWarship.h"

static const TemplateOf<TerritorialWarSelectShipFrame> kTemplate{"SelectShipFrame"};

// The place is set before opening, because the limits and the preselection depend on mIsMain.
void TerritorialWarSelectShipFrame::ChooseFor(bool isMain) {
  GetUI<TerritorialWarSelectShipFrame>().mIsMain = isMain;
  Open<TerritorialWarSelectShipFrame>();
}
SelectShipBase::Stars TerritorialWarSelectShipFrame::LimitShipStarOrType() {
  mSelectDescLabel->text = Localise("ID_TerritorialWar_zhanjianxuanzetips1");
  const auto area = AreaRow(SignedArea());
  // With no signed sea an empty range is returned, and IsLimitShip likewise applies no limits of a
  // sea.
  return area ? Stars{area->LimitShipLevelMin, area->LimitShipLevelMax} : Stars{};
}

static bool IsBarred(const StdClanWarsArea& area, int ship) {   // the list ends with the first that is none
  for (const int barred : GetPropertyList<std::int32_t>(area, "LimitShipID")) {
    // With the entries 5, 7, 0, 9 the search stops at 0, so ship 9 is not barred.
    if (barred < 1) return false;
    if (barred == ship) return true;
  }
  return false;
}
bool TerritorialWarSelectShipFrame::IsLimitType(int type) const { return type == Ship_Type_Limit; }
bool TerritorialWarSelectShipFrame::IsLimitShip(const AWarship& ship) const {
  const auto chosen = [](bool isMain) {
    const auto one = Datas<ClanWar>().GetClanWarChosseShip(isMain);
    return one ? int(one->warshipstdid) : 0;
  };
  const int id = int(ship.StdWarshipID()), other = chosen(!mIsMain);
  const auto row = ship.GetStdWarship();
  if (Datas<Warships>().GetLimitShipById(id) > 0) return true;   // she is only lent
  // Must come before the type check: this ship is the one in the other place, so she would match
  // her own type and be refused.
  if (id == other) return false;                                 // the two may change places
  if (id == chosen(mIsMain)) return true;
  // With no ship in the other place the id is 0. If that finds no row, the type sets no limit.
  const auto otherRow = FindMetaData<StdWarship>(other);
  if (otherRow && otherRow->type == row->type) return true;
  const auto area = AreaRow(SignedArea());
  // Both ends are allowed: with limits 3 and 6, levels 3 and 6 pass while 2 and 7 are refused.
  return area && (row->level < area->LimitShipLevelMin || row->level > area->LimitShipLevelMax || IsBarred(*area, id));
}
void TerritorialWarSelectShipFrame::OtherUpdate() {   // rather another one than her who has the other place
  if (mIsListed) return;
  const auto other = Datas<ClanWar>().GetClanWarChosseShip(!mIsMain);
  // Takes the first ship that is not in the other place. If the list holds no such ship, nothing
  // is selected here.
  for (const auto& ship : mShipLists)
    if (!other || ship->StdWarshipID() != other->warshipstdid) return OnSelectPlayerShip(ship, true);
}
void TerritorialWarSelectShipFrame::OnClickSureOk() {
  // With an empty list or no selected ship nothing is sent, yet the frame closes all the same.
  if (!mShipLists.empty() && mDefaultShip) SendToServerClanWarsChosseShip(mIsMain, mDefaultShip->StdWarshipID());
  Close();
}
