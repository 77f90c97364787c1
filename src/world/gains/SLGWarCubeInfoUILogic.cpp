/*
 * Shows one place of the war map: its facts and rewards, and the teams stationed there with what
 * the player may do about them. OnOpen takes the grid, ShowUI asks for its garrison, and the
 * answer fills mMapTeam, from which ReloadDatas draws the rows and decides on the buttons.
 * Messages about removals, used supplies and own teams ask for the garrison again, so the list
 * follows the server and not the player's own clicks. Orders that move teams go out only after a
 * dialog has been confirmed.
 */
#include "world/gains/SLGWarCubeInfoUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "data/tables/queries.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarMapReward.h"
#include "tables/StdWarship.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/map/war_places.h"
#include "world/teams/ArmyGroupStationedFormationUILogic.h"
#include "world/teams/war_team_texts.h"
using namespace PROTO_SOCIAL_SLG_WAR;

const TemplateOf<SLGWarCubeInfoUILogic> kTemplate{"SLGWarSubUI/SLGWarCubeInfoFrame"};

SLGWarCubeInfoUILogic::SLGWarCubeInfoUILogic()
    : mTeamNews(this, &SLGWarCubeInfoUILogic::ReceiveSLGMapTeamInfo, OnReceiveSLGMapTeamInfo),
      mRemoved(this, &SLGWarCubeInfoUILogic::OnReciveGridStationedRemove, OnReceiveSLGStationedRemove),
      mUsed(this, &SLGWarCubeInfoUILogic::AskForGarrison, OnReceiveSLGWarUseItem, OnReceiveSLGStationed),
      mOwnTeams(this, &SLGWarCubeInfoUILogic::OnOwnTeam, OnReceiveSLGRoleTeamUpdate) {}

void SLGWarCubeInfoUILogic::OnOpen(const Any& param) {
  // Opened without a number, the page keeps the grid of before; the garrison and the choices are
  // forgotten either way.
  if (const auto* grid = param.TryGet<int>()) mGrid = *grid;
  mMapTeam = nullptr;
  mChosenTeams.clear();
  mStationed.clear();
}
void SLGWarCubeInfoUILogic::ShowUI(const Any& param) {
  if (mMapTeam) mMapTeam = Datas<WarMarches>().GetMapWarTeam(MapTeamId());   // it may have gone while he was away
  Screen::ShowUI(param);
  // Whatever is known is shown first, and the server's answer corrects it later.
  AskForGarrison();
}
std::string SLGWarCubeInfoUILogic::MapTeamId() const {
  return Datas<WarMarches>().GetStationedTeamInfo(std::uint32_t(mGrid));
}
void SLGWarCubeInfoUILogic::AskForGarrison() {
  // No team is stationed here when the id is empty, so there is nothing to ask for.
  if (!MapTeamId().empty()) SendSLGGetMapWarTeamInfo(MapTeamId());
}
bool SLGWarCubeInfoUILogic::IsOwner() const {
  const auto grid = Datas<WarMap>().GetMapGridInfo(mGrid);
  // A grid that isn't known or has no owner belongs to nobody, which also hides the owner's
  // buttons.
  return grid && grid->Owner && ToText(grid->Owner->RoleID) == Datas<Player>().RoleId();
}

static std::string CountryName(std::uint32_t id) {
  const auto row = FindMetaData<StdSLGCountry>(int(id));
  return row ? ToText(row->des) : "—";
}
// The columns are numbered from 1 to 5: "FixedRewardType" reads the pairs FixedRewardTypeID and
// FixedRewardTypeNum. Pairs without an item are left out, and a missing row gives an empty grid.
void SLGWarCubeInfoUILogic::ShowRewards(GUIGrid<NewSimpleItemBase>& cells, const Row<StdSLGWarMapReward>& reward,
                                        const std::string& columns) {
  List<std::pair<int, int>> rewards;
  for (int i = 1; reward && i <= 5; ++i)
    if (const int item = NumberedColumn(reward, columns + "ID", i); item > 0)
      rewards.push_back({GameUtil::GetCurrencyItemID(item), NumberedColumn(reward, columns + "Num", i)});
  cells.Fill(rewards.size(), [&](NewSimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(rewards[i].first), ToText(rewards[i].second));
  });
}
void SLGWarCubeInfoUILogic::ShowFacts() {
  const Cell cell = SLGWarMapDataIdToPos(mGrid);
  const auto grid = Datas<WarMap>().GetMapGridInfo(mGrid);
  const auto place = FindMetaData<StdSLGWarMap>(mGrid);
  const auto reward = place ? FindMetaData<StdSLGWarMapReward>(place->MapRewardID) : Row<StdSLGWarMapReward>();
  mPlace->text = place ? GetSLGMapBuildName(TypeOfPlace(mGrid)) + " " + Localise("ID_UtilityLV_1", place->Level)
                       : Localise("ID_SLGWar_Info_2");
  mDescs[0]->text = Localise("ID_SLGWar_Info_3", cell.x, cell.y);
  // An unknown grid counts as country 0; a country without a row in the table is shown as a dash.
  mDescs[1]->text = Localise("ID_SLGWar_Info_4", CountryName(grid ? grid->CountryID : 0));
  // An OccupyTime of 0 means there is no moment to show, so the line stays empty rather than
  // giving the first day of the calendar.
  mDescs[2]->text = grid && grid->OccupyTime
                        ? Localise("ID_SLGWar_Info_5", ToText(LocalTime(grid->OccupyTime), "yyyy/MM/dd HH:mm"))
                        : "";
  mDescs[3]->text = Localise("ID_SLGWar_Info_6", grid ? grid->DefendNum : 0);
  mFixed->text =
      reward ? Localise("ID_SLGWar_Info_8", GameUtil::FormatTimeToStr(reward->FixedRewardTimes, TimeFormat::Auto)) : "";
  mOccupied->text =
      reward ? Localise("ID_SLGWar_Info_8_1", GameUtil::FormatTimeToStr(reward->OccupyRewardCD, TimeFormat::Auto)) : "";
  ShowRewards(mFixedItems, reward, "FixedRewardType");
  ShowRewards(mOccupiedItems, reward, "OccupyRewardType");
}

void SLGWarCubeInfoUILogic::ReloadDatas() {
  ShowFacts();
  const auto teams = mMapTeam ? mMapTeam->SLGWarTeams : List<Ref<Team>>();
  const std::string owner = mMapTeam ? ToText(mMapTeam->OwnerID) : "";
  bool isThere = false, hasOthers = false;
  // Emptied first, because only a team of the owner writes it below; otherwise the holder of
  // before would remain.
  mHolder->text = "";
  // While filling the rows, this also gathers isThere and hasOthers, so the buttons can be set
  // only afterwards. With one own team and one of a stranger, both become true.
  mGuards.Fill(teams.size(), [&](Guard& row, int i) {
    const Team& team = *teams[i];
    const std::string role = team.RoleInfo ? ToText(team.RoleInfo->RoleID) : "";
    // A team without RoleInfo has an empty role and so can't pass for the owner's. This also
    // guards the use of RoleInfo for mHolder.
    const bool isOwn = role == Datas<Player>().RoleId(), isOwners = !role.empty() && role == owner;
    (isOwn ? isThere : hasOthers) = true;
    if (isOwners) mHolder->text = Localise("ID_SLG_zhanlingchengzhu", team.RoleInfo->FleetName);
    row.Fresh(team, isOwn, isOwners, IsOwner() && !isOwn, mChosenTeams.Contains(ToText(team.TeamID)));
  });
  // The owner may send away others, but not his own teams; to clear the place needs just any team,
  // and leaving or healing needs one of the player's.
  mKickOut.SetActive(IsOwner() && hasOthers);
  mReturnCity.SetActive(IsOwner() && !teams.empty());
  mExit.SetActive(isThere);
  mHeal.SetActive(isThere);
}

void SLGWarCubeInfoUILogic::Guard::Fresh(const Team& team, bool isOwn, bool isOwners, bool canSendAway, bool isChosen) {
  const auto commander = team.CommandID ? FindMetaData<StdMemberProp>(int(team.CommandID)) : Row<StdMemberProp>();
  mPos->text = Localise("ID_SLGWar_Info_14", Index() + 1);
  mPlayer->text = NameOfWarTeam(team);
  mCountry->text = team.RoleInfo ? CountryName(team.RoleInfo->CountryID) : "";
  mCommonder->text = Labelled(Localise("ID_SLGWar_Info_21"),
                              commander ? ToText(commander->member_name) : Localise("ID_SLGWar_Info_12"));
  std::string ships;
  for (int place = 0; place < kWarTeamShips; ++place)
    if (const auto ship = WarshipAt(team, place))
      if (const auto row = FindMetaData<StdWarship>(int(ship->WarshipStdId)))
        ships += (ships.empty() ? "" : " · ") + ToText(row->name);
  mShips->text = ships;
  mOwn.SetActive(isOwn);
  mOwner.SetActive(isOwners);
  mChoose.SetActive(canSendAway);
  mChosen.SetActive(isChosen);
}
void SLGWarCubeInfoUILogic::Guard::ClickChoose() {
  auto& screen = Owner<SLGWarCubeInfoUILogic>();
  // Rows exist only while mMapTeam is set, and in its order. Whoever replaces mMapTeam has to call
  // ReloadDatas, or the index would point to another team.
  const std::string team = screen.mMapTeam->SLGWarTeams[std::size_t(Index())]->TeamID;
  if (screen.mChosenTeams.Contains(team))
    std::erase(screen.mChosenTeams, team);
  else
    screen.mChosenTeams.push_back(team);
  screen.ReloadDatas();
}
void SLGWarCubeInfoUILogic::Guard::ClickInfo() {
  ArmyGroupStationedFormationUILogic::Show(Owner<SLGWarCubeInfoUILogic>().mMapTeam->SLGWarTeams[std::size_t(Index())]);
}

void SLGWarCubeInfoUILogic::ReceiveSLGMapTeamInfo(const TSCM_SLGWAR_MAPTEAM_INFO& info) {
  const auto team = FindBy(info.SLGWarMapTeams, &TSLGWarMapTeam::MapTeamID, MapTeamId());
  if (!team) return;   // somebody else asked for another one
  mMapTeam = team;
  // Remembers who was here, so that OnOwnTeam can tell a team that has left this place from one
  // that was elsewhere.
  mStationed.clear();
  for (const auto& one : team->SLGWarTeams) mStationed.push_back(one->TeamID);
  // Teams that have left are dropped from the choice, or the owner would send them away although
  // he no longer sees them.
  std::erase_if(mChosenTeams, [&](const std::string& id) { return !FindBy(team->SLGWarTeams, &Team::TeamID, id); });
  ReloadDatas();
}
void SLGWarCubeInfoUILogic::OnReciveGridStationedRemove(std::uint32_t grid) {
  if (int(grid) != mGrid) return;
  // The old garrison is cleared and drawn as gone at once; the question after it finds out whether
  // another has taken its place.
  mMapTeam = nullptr;
  ReloadDatas();
  AskForGarrison();
}

void SLGWarCubeInfoUILogic::OnOwnTeam(const Team& team) {
  // Erasing the id makes the toast come once for each departure, even if several updates follow.
  if (team.Status != TeamIsStationed && std::erase(mStationed, ToText(team.TeamID)))
    ShowToast(Localise("ID_SLGWAR_CubeInfo_KickOut"));
  AskForGarrison();
}

void SLGWarCubeInfoUILogic::Ask(const char* question, const std::function<void()>& then) {
  // Ties the action to this page and runs it only on OK.
  ShowNewDialog(DialogData(Localise(question), Localise("ID_OK"), {this, then}, Localise("ID_Cancel")));
}
void SLGWarCubeInfoUILogic::ClickKickOut() {
  if (mChosenTeams.empty()) return ShowToast(Localise("ID_SlGWar_jijie012"));
  Ask("ID_SLGWar_zhuzha_tichuqueren", [this] {
    // The choice is emptied while it is read, so a second confirmation can't send the same teams
    // again. Two chosen teams make two messages.
    for (const std::string& team : std::exchange(mChosenTeams, {})) SendSLGTeamKick(team, std::uint32_t(mGrid));
  });
}
void SLGWarCubeInfoUILogic::ClickReturnCity() {
  Ask("ID_SLGWar_zhuzha_jiesanqueren", [this] {
    SendSLGTeamReturnCity(std::uint32_t(mGrid));
    Close();
  });
}
void SLGWarCubeInfoUILogic::ClickExit() {
  // The own team is looked up after the confirmation, because the garrison may change while the
  // dialog is open. With no own team or no country nothing is sent, but the page still closes.
  Ask("ID_SLGWar_zhuzha_tuichuqueren", [this] {
    std::string own;   // the last one
    for (const auto& team : mMapTeam ? mMapTeam->SLGWarTeams : List<Ref<Team>>())
      if (team->RoleInfo && ToText(team->RoleInfo->RoleID) == Datas<Player>().RoleId()) own = team->TeamID;
    const auto country = Datas<WarMap>().MySLGCountryInfo();
    if (!own.empty() && country) SendSLGTeamMoveStationed({own}, country->MainCityGridID);
    Close();
  });
}
void SLGWarCubeInfoUILogic::ClickHeal() {
  List<std::string> teams;
  // Passes on every team of the garrison, not just the player's; their number is also how many the
  // supply page lets him choose for an item that doesn't help all.
  for (const auto& team : mMapTeam ? mMapTeam->SLGWarTeams : List<Ref<Team>>()) teams.push_back(team->TeamID);
  NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, teams);
}
