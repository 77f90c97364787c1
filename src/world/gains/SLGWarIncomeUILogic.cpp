/*
 * Lists the grids where the player's own teams are stationed or, on the other tab, those his
 * country holds, with what each one brings. ShowUI asks for news of both kinds of grid, and the
 * answers and team changes lead to ReloadDatas. That rebuilds and sorts mEntries before the grid
 * is filled, since ShowItem reads the entries by row. Giving up a place only sends a request; the
 * list follows when news comes in.
 */
#include "world/gains/SLGWarIncomeUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "data/global/worldmap/war_yields.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarMap.h"
#include "ui/framework/touch.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/war_places.h"
#include "world/orders/ArmyGroupStationedUILogic.h"

const TemplateOf<SLGWarIncomeUILogic> kTemplate{"SLGWarSubUI/SLGWarIncomeFrame"};

SLGWarIncomeUILogic::SLGWarIncomeUILogic()
    : mNews(this, &SLGWarIncomeUILogic::ReloadDatas, OnReceiveSLGGridGiveUp, OnReceiveSLGGridInfo),
      mTeams(this, &SLGWarIncomeUILogic::ReloadDatas, OnReceiveSLGRoleTeamUpdate) {}

// The order goes back to its default on opening, while a reload keeps the one the player chose.
void SLGWarIncomeUILogic::OnOpen(const Any&) { mIsBackwards = false; }
void SLGWarIncomeUILogic::ShowUI(const Any& param) {
  // Grids of both tabs are asked for at once, so OnTab can redraw without a request of its own. No
  // country yet simply means that only the teams' grids are sent.
  List<std::uint32_t> grids;
  for (const auto& team : Datas<WarTeams>().GetRoleTeamListByStatusType(TeamIsStationed)) grids.push_back(team->GridID);
  if (const auto own = Datas<WarMap>().MySLGCountryInfo())
    for (const std::uint32_t grid : own->OccupiedGrids) grids.push_back(grid);
  SendSLGMapArean(grids);
  Screen::ShowUI(param);
}

// A grid without a row counts as level 0 and so sorts ahead of places with a level.
static int LevelOf(int grid) {
  const auto place = FindMetaData<StdSLGWarMap>(grid);
  return place ? place->Level : 0;
}
void SLGWarIncomeUILogic::ListEntries() {
  mEntries.clear();
  if (IsOwnTab()) {
    for (const auto& team : Datas<WarTeams>().GetRoleTeamListByStatusType(TeamIsStationed))
      mEntries.push_back({int(team->GridID), team});
  } else if (const auto own = Datas<WarMap>().MySLGCountryInfo()) {
    for (const std::uint32_t grid : own->OccupiedGrids) mEntries.push_back({int(grid), nullptr});
  }
  // Places of the country sort by level, then by id; teams all get 0 and so sort by grid id alone.
  // Grids 12 and 7 of level 3 and 40 of level 1 come out as 40, 7, 12, and backwards as 12, 7, 40.
  const auto placeOf = [](const Entry& one) { return std::pair(one.team ? 0 : LevelOf(one.grid), one.grid); };
  Sort(mEntries, [&](const Entry& a, const Entry& b) { return placeOf(a) < placeOf(b); });
  if (mIsBackwards) std::ranges::reverse(mEntries);
}

void SLGWarIncomeUILogic::ReloadDatas() {
  // The order matters: IsOwnTab takes index 0 for the player's own teams.
  const char* const tabs[] = {"ID_SlgWarIncomeMyBtnTxt", "ID_SlgWarIncomeUnionBtnTxt"};
  mTabs.Fill(std::size(tabs), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(tabs[i]); });
  ListEntries();
  // Must follow ListEntries, because the number of rows comes from the new entries.
  mLandGrid.Fill(mEntries.size());
  mFlashback.SetText(Localise(mIsBackwards ? "ID_SlGWarIncomeDownBtn" : "ID_SlGWarIncomeUpBtn"));
}
void SLGWarIncomeUILogic::OnTab(int) { ReloadDatas(); }
void SLGWarIncomeUILogic::ShowItem(Item& item, int row) { item.UpdateItem(mEntries[std::size_t(row)]); }

static bool MayGiveUpPlaces() {
  constexpr std::uint32_t kGiveUp = 6;   // an action of country jobs
  // Until the role's information is there the answer is no, so the button stays hidden for places
  // of the country.
  const auto& role = Datas<WarMap>().MySLGRoleInfo;
  return role && role->BaseInfo && IsHaveKob(kGiveUp, role->BaseInfo->Job);
}
void SLGWarIncomeUILogic::Item::UpdateItem(const Entry& entry) {
  // The cell keeps its own copy, since clicks come later and mEntries is cleared at each reload.
  mEntry = entry;
  // Grid and team together tell rows apart even when two teams stand on one grid.
  StandsFor(*mRoot, Format("{0} {1}", entry.grid, entry.team ? ToText(entry.team->TeamID) : ""));
  const Cell cell = SLGWarMapDataIdToPos(entry.grid);
  const auto place = FindMetaData<StdSLGWarMap>(entry.grid);
  // May be none until the server has answered. The number of teams and the time are then set to
  // empty texts, so that a cell used again doesn't show those of its last entry.
  const auto grid = Datas<WarMap>().GetMapGridInfo(entry.grid);
  mLandIcon->spriteName = PictureOfPlace(entry.grid);
  mLandName->text = place ? GetSLGMapBuildName(place->Type) + " " + Localise("ID_UtilityLV_1", place->Level)
                          : Localise("ID_SLGWAR_Title003");
  mLandPos->text = Localise("ID_SLGwarIncomePos", cell.x, cell.y);
  mCurPlayerNum->text = grid ? Localise("ID_SLGwarIncomePlayerNum", grid->TeamNum, GetSLGMapParam().GridMaxStationed) +
                                   "   " + Localise("ID_SLGwarIncomeWinCount", grid->DefendNum)
                             : "";
  mOccupationTime->text = grid && grid->OccupyTime ? Localise("ID_SLGwarIncomeOccupationTime.",
                                                              ToText(LocalTime(grid->OccupyTime), "yyyy/MM/dd HH:mm"))
                                                   : "";
  // A team is shown the yield of all the periods it has held the grid, a place of the country that
  // of one period.
  const auto yields = YieldsOf(entry.grid, entry.team ? PeriodsHeld(*entry.team) : 1);
  mRewards.Fill(yields.size(),
                [&](NewSimpleItemBase& reward, int i) { reward.UpdateData(yields[i].item, ToText(yields[i].count)); });
  // A player may call back his own team whatever his job; giving up a place of the country needs
  // the right one. Sending teams is offered only for places of the country.
  mGiveUp.SetActive(entry.team || MayGiveUpPlaces());
  mFast.SetActive(!entry.team);
}
void SLGWarIncomeUILogic::Item::OnClickBeStationedBtn() {
  // The dialog is answered later, when a reload may have put another entry in this cell. The copy
  // makes sure that the place given up is the one named in the question.
  const Entry entry = mEntry;
  const auto giveUp = [entry] {
    entry.team ? SendSLGTeamExit({ToText(entry.team->TeamID)}) : SendSLGGridGiveup(std::uint32_t(entry.grid));
  };
  const std::string place = mLandName->text + "  " + mLandPos->text;
  ShowNewDialog(DialogData(Localise(entry.team ? "ID_SLGWar_giveup_geren" : "ID_SLGWar_giveup_lianmeng", place),
                           Localise("ID_OK"), {this, giveUp}, Localise("ID_Cancel")));
}
void SLGWarIncomeUILogic::Item::OnClickFastBtn() {
  ArmyGroupStationedUILogic::Show(mEntry.grid, ArmyGroupStationedUILogic::BeStationed);
}
void SLGWarIncomeUILogic::Item::OnClickLand() {   // shows it on the map
  // Read before the screen closes, so that nothing here touches the cell afterwards.
  const int grid = mEntry.grid;
  Owner<SLGWarIncomeUILogic>().Close();
  if (const auto map = SLGMapSubSystem::Current()) map->GoToGrid(grid);
}

void SLGWarIncomeUILogic::OnClickFlashback() {
  mIsBackwards = !mIsBackwards;
  ReloadDatas();
  // Turning the order changes which entries come first, so the view returns to the top.
  mLandGrid.ShowFromStart();
}
void SLGWarIncomeUILogic::OnClickGetBtn() { SendSLGwarGetStationedReward(); }
