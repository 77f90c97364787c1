/*
 * Shows the seas as a grid of pictures and has the derived class show the prizes of the chosen
 * one. Opening sets mCurSelectId through the virtual FirstChoice, a click replaces it, and
 * ReloadDatas then redraws every cell and passes the chosen row to ShowPrizesOf.
 */
#include "guild/war/WarAreaList.h"

#include "data/global/matches/clan_war.h"
#include "data/tables/queries.h"
#include "guild/war/war_rules.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdClanWarsArea.h"

static bool IsOpen(const StdClanWarsArea& row) {   // as the server says, or else the rules
  const auto area = Datas<ClanWar>().GetClanWarAreaInfo(std::uint32_t(row.Id));
  return area ? area->isopen : row.IsOpen > 0;
}

void WarAreaList::OnOpen(const Any&) { mCurSelectId = FirstChoice(); }
int WarAreaList::FirstChoice() const {
  const auto seas = EveryRow<StdClanWarsArea>();
  return seas.empty() ? 0 : seas[0]->Id;
}
void WarAreaList::ReloadDatas() {
  const auto rows = SortedBy(&StdClanWarsArea::Id, EveryRow<StdClanWarsArea>());
  mAreas.Fill(rows.size(), [&](Area& cell, int i) { cell.UpdataInfo(*rows[i], rows[i]->Id == mCurSelectId); });
  // An id without a row, such as the 0 of an empty table, leaves the prizes as they are.
  if (const auto chosen = FindMetaData<StdClanWarsArea>(mCurSelectId)) ShowPrizesOf(*chosen);
}
void WarAreaList::Area::UpdataInfo(const StdClanWarsArea& area, bool isChosen) {
  mArea = area.Id;
  mName->text = ToText(area.AreaName);
  mPicture->spriteName = "poster/" + ToText(area.areaTexture);
  mSelect.SetActive(isChosen);
  mOwn.SetActive(std::uint32_t(area.Id) == OwnArea());
  mNotOpen.SetActive(!IsOpen(area));
}
void WarAreaList::Area::OnClick() {
  auto& list = Owner<WarAreaList>();
  list.mCurSelectId = mArea;
  list.ReloadDatas();
}
