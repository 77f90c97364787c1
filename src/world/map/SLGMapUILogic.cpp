/*
 * Fills the war map's screen from the local data stores and refills the parts that a message
 * touches. The constructor ties messages to refill methods, and these read Datas<> anew instead of
 * taking values from the message. Outside callers use the static functions, which reach the screen
 * through sShown and do nothing unless it is visible. A grid's panel opens at once if the grid is
 * known; otherwise its number waits in mAwaited until news of grids comes. The team rows are also
 * refilled on a timer, because they show a running countdown.
 */
#include "world/map/SLGMapUILogic.h"

#include "core/stages/stage_manager.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "data/global/social/chat.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "engine/scene/clock.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdSLGWarCountry.h"
#include "ui/chat/chat_texts.h"
#include "ui/common/help.h"
#include "world/country/CountryChat.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/war_places.h"

const TemplateOf<SLGMapUILogic> kTemplate{"SLGMapUIFrame"};

// OnReceiveSLGRoleInfo stands in two lists because the role's data feeds both the country's
// counters and the limits.
SLGMapUILogic::SLGMapUILogic()
    : mCountryNews(this, &SLGMapUILogic::RefershCountryInfo, OnReceiveSLGRoleInfo, OnReceiveSLGCountryInfo,
                   OnReceiveSLGCountryInfoUpdate, OnReceiveSLGGridOccupied, OnReceiveSLGGridGiveUp),
      mTeamNews(this, &SLGMapUILogic::RefershTeamFormation, OnReceiveSLGRoleTeamList, OnReceiveSLGRoleTeamUpdate),
      mLimits(this, &SLGMapUILogic::RefLimitInfo, OnReceiveSLGRoleInfo, OnReceiveSLGWarFightGroupInfo),
      mGridNews(this, &SLGMapUILogic::OnMessageGridInfo, OnReceiveSLGGridInfo),
      mChats(this, &SLGMapUILogic::RefershChat, OnDelegateReciveSLGChat),
      mRallyNews(this, &SLGMapUILogic::RefershRally, OnReceiveSLGFightGroupList, OnReceiveSLGFightGroupUpdate,
                 OnReceiveSLGFightGroupAppend, OnReceiveSLGFightGroupRemove, OnReceiveSLGWarFightGroupDepart,
                 OnReceiveSLGWarFightGroupUpdateMapTeam) {}

// sShown still points to the screen after HideUI, so a pointer that is set isn't enough: the
// screen must be visible, too.
static Weak<SLGMapUILogic> InView(const Weak<SLGMapUILogic>& screen) {
  return screen && screen->IsVisible() ? screen : nullptr;
}
bool SLGMapUILogic::IsOnTop() { return bool(InView(sShown)); }
bool SLGMapUILogic::HideOperate() {
  const auto screen = InView(sShown);
  if (!screen) return false;
  // The wait ends even if no panel is open; otherwise a late answer would open a panel for a grid
  // the player has already left.
  screen->mAwaited = 0;
  if (!screen->mOperatePanel->IsVisible()) return false;
  screen->mOperatePanel->HideUI();
  if (const auto map = SLGMapSubSystem::Current()) map->Unchoose();
  return true;
}
void SLGMapUILogic::ShowOperate(int grid) {
  const auto screen = InView(sShown);
  if (!screen) return;
  const auto place = Datas<WarMap>().GetMapGridInfo(grid);
  const bool isCapital = bool(Datas<WarMap>().GetSLGMapCountryInfoGridId(std::uint32_t(grid)));
  // Say grid 1234 is neither known nor a capital: mAwaited becomes 1234 and no panel opens. When
  // its data is there, the next call sets mAwaited to 0 and opens the panel if the grid takes
  // orders. A known grid that can't be held or isn't charted ends the wait without a panel.
  // Capitals need no grid data.
  screen->mAwaited = place || isCapital ? 0 : grid;
  const bool takesOrders = place && MayBeHeld(int(place->Type)) && IsCharted(grid);
  if (isCapital || takesOrders) screen->mOperatePanel->ShowUI(grid);
}
// The news may be about another grid. Then ShowOperate still doesn't find the awaited one, stores
// the same number again, and the wait goes on.
void SLGMapUILogic::OnMessageGridInfo() {
  if (mAwaited) ShowOperate(mAwaited);
}
void SLGMapUILogic::ShowOrHideOperateMask(bool isOn) {
  if (const auto screen = InView(sShown)) screen->mOperateMask.SetActive(isOn);
}

void SLGMapUILogic::ShowUI(const Any& param) {
  sShown = this;
  SendSLGGetFightGroupList();
  Screen::ShowUI(param);
  // This tab's text is joined from two, since its list holds both the waiting teams and those that
  // gather.
  mTabs[0].SetText(Localise("ID_SLGWAR_TeamWaiting") + "/" + Localise("ID_SLGWAR_TeamMassed"));
  mMarkers->ShowUI();
}
void SLGMapUILogic::HideUI() {
  // This comes before the screen is hidden: HideOperate returns early for an invisible screen, and
  // the panel and the chosen grid would stay as they were.
  HideOperate();
  Screen::HideUI();
}
void SLGMapUILogic::OnClose() { StageManagerSubsystem::EnterDepotStage(); }

void SLGMapUILogic::ReloadDatas() {
  RefershCountryInfo();
  // Showing the current tab again keeps the player's choice and refills the team list with it.
  ShowTab(mTeamType);
  RefLimitInfo();
  RefershChat();
  RefershRally();
}

void SLGMapUILogic::RefershCountryInfo() {
  constexpr int kMostGrids = 1;
  mMyInfomation->text = Localise("ID_SLGWAR_OccpiedMySelf", Datas<WarTeams>().GetRoleTeamOccpiedGridNum(),
                                 GetSLGMapParam().SelfOccopedMax);
  // The player's own count is already written here, so it is right even while his country isn't
  // known. Flag, name and the country's count then keep what they showed.
  const auto own = Datas<WarMap>().MySLGCountryInfo();
  if (!own) return;
  // A limit of 0 leaves the label as it is.
  if (const int most = WarParam(kMostGrids))
    mCountryInfomation->text = Localise("ID_SLGWAR_OccpiedCountry", own->OccupiedGrids.size(), most);
  mFlag->spriteName = FlagOfCountry(int(own->ID), true);
  if (const auto row = GetMetaData<StdSLGWarCountry>(own->ID)) mCountryName->text = Localise(row->des);
}

// The limits come from GetSLGMapParam, the numbers beside them from the role and the rallies.
// Either of these may not be there yet; its labels then keep their text, while the tip about
// closed attacks is still set.
void SLGMapUILogic::RefLimitInfo() {
  const SLGMapParam most = GetSLGMapParam();
  mWarTip.SetActive(!most.IsAttackOpen);
  if (const auto& role = Datas<WarMap>().MySLGRoleInfo)
    mActionNum->text = Format("{0}/{1}", role->ActionNum, most.ActionNumMax);
  const auto& rallies = Datas<WarRallies>().MyFightGroupInfo;
  if (!rallies) return;
  mFightGroupFree->text = Format("{0}/{1}", rallies->FightGroupFreeNum, most.FightGroupFreeNum);
  mFightGroupCost->text = Format("{0}/{1}", rallies->FightGroupPayNum, most.FightGroupCostNum);
}
void SLGMapUILogic::ShowWarInfo(bool isOpen) {
  mWarInfo.SetActive(isOpen);
  mWarOpen.SetActive(!isOpen);
}

// The status serves as the tab's index as well, so the order of mTabs must follow WarTeamStatus.
void SLGMapUILogic::ShowTab(int status) {
  mTeamType = status;
  for (int i = 0; i < 3; ++i) mTabs[i]->normalSprite = i == status ? "shahe_anniu11" : "shahe_anniu12";
  RefershTeamFormation();
}
void SLGMapUILogic::RefershTeamFormation() {
  List<Ref<WarTeams::Team>> teams;
  // Gathering teams have no tab of their own. They are put in front of the waiting ones.
  if (mTeamType == TeamWaits) teams = Datas<WarTeams>().GetRoleTeamListByStatusType(TeamGathers);
  for (const auto& team : Datas<WarTeams>().GetRoleTeamListByStatusType(mTeamType)) teams.push_back(team);
  mTeams.Fill(teams.size(), [&](TeamRow& row, int i) { row.UpdateItem(teams[i]->TeamID); });
  // The number of grids the player holds comes from WarTeams, so news of teams can change it.
  RefershCountryInfo();
}
// Twice a second the rows now in the list are refilled by their own team ids, which moves the
// countdown on. The list itself isn't built anew here: a team changes tabs through
// RefershTeamFormation.
void SLGMapUILogic::OnUpdate() {
  mCheckDely -= gClock.delta;
  if (mCheckDely > 0) return;
  mCheckDely = 0.5f;
  for (int i = 0; i < mTeams.Size(); ++i) mTeams[i].UpdateItem(mTeams[i].mTeam);
}

// A moving team whose march isn't known gives 0 as well, just like a gathering one, so callers
// must treat 0 as "no goal" and not as a grid.
static std::uint32_t GoalOf(const WarTeams::Team& team) {   // 0: it waits in port
  if (team.Status == TeamIsStationed) return team.GridID;
  const auto march = Datas<WarMarches>().GetMapMoveTeam(team.MapTeamID);
  return team.Status == TeamMoves && march ? march->TargetGridID : 0;
}
void SLGMapUILogic::TeamRow::UpdateItem(const std::string& id) {
  // Kept before the lookup, so that the timer tries the same team again if it isn't known yet.
  mTeam = id;
  const auto team = Datas<WarTeams>().GetRoleTeamWar(id);
  if (!team) return;
  mFormationLabel->text = Localise("ID_SLGWAR_Team", Datas<WarTeams>().GetRoleTeamIndex(id) + 1);
  mRecoverBtn.SetActive(IsMapWarTeamCanRecover(*team));
  const char* const states[] = {"ID_SLGWAR_TeamWaiting", "ID_SLGWAR_TeamMoveTo", "ID_SLGWAR_TeamStation",
                                "ID_SLGWAR_TeamMassing"};
  // This guards the index into states: a status beyond TeamGathers has no text there, and the row
  // keeps its old one.
  if (team->Status > TeamGathers) return;
  mInfoLabel->text = Localise(states[team->Status]);
  const std::uint32_t goal = GoalOf(*team);
  if (!goal) return;
  const Cell cell = SLGWarMapDataIdToPos(int(goal));
  mInfoLabel->text += Format("[5cc6e3][u]({0},{1})[/u][-]", cell.x, cell.y);
  // The time left stops at zero: with arrival at 1000 and the server's clock at 1003, the
  // difference of -3 becomes 0.
  if (const auto march = Datas<WarMarches>().GetMapMoveTeam(team->MapTeamID))
    mInfoLabel->text += "\n" + GameUtil::TimeLeft(std::max<std::int64_t>(march->ArriveTime - CurServerTime(), 0));
}
// A team without a goal leads the view to the main city.
void SLGMapUILogic::TeamRow::ClickLabel() {
  const auto team = Datas<WarTeams>().GetRoleTeamWar(mTeam);
  const auto map = SLGMapSubSystem::Current();
  if (!team || !map) return;
  const std::uint32_t goal = GoalOf(*team);
  goal ? map->GoToGrid(int(goal)) : map->GoToMainCity();
}
void SLGMapUILogic::TeamRow::ClickRevert() {
  NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, {mTeam});
}

void SLGMapUILogic::ClickMainCity() {
  if (const auto map = SLGMapSubSystem::Current()) map->GoToMainCity();
}
void SLGMapUILogic::ClickMap() {   // it leads elsewhere
  HideOperate();
  OpenByName("SLGMapMiniUILogic");
}
void SLGMapUILogic::ClickHelp() { ShowHelp("ID_SLGWAR_MainHelp"); }

void SLGMapUILogic::RefershChat() {
  const auto& lines = Datas<LobbyChat>().SLGMessageList;
  // With no messages the whole item is hidden and its old text stays unseen; back() must not be
  // called on an empty list.
  mChatItem.SetActive(!lines.empty());
  if (!lines.empty())
    mChatLine->text = Labelled(Format("[FFB12C]{0}[-]", AsTyped(lines.back()->RoleName.Get())),
                               AsSaidInCountry(lines.back()->Text.Get()));
}
void SLGMapUILogic::ClickChat() { GoToPlaceInText(*mChatLine); }

void SLGMapUILogic::RefershRally() {   // the first one that is called
  const auto& rallies = Datas<WarRallies>().MapWarFightInfos;
  mRallyItem.SetActive(!rallies.empty());
  if (rallies.empty()) return;
  const auto& rally = *rallies[0];
  const Cell cell = SLGWarMapDataIdToPos(int(rally.TarGridID));
  // Action chooses between the defence and the attack text. For cell 12,7 and 3 of 5 players, the
  // text gets "(12,7)" and "(3/5)".
  mRallyLine->text =
      ToText(rally.OriginatorName) + "  " +
      Localise(rally.Action ? "ID_SLGDefenseInfo" : "ID_SLGFightInfo", Format("({0},{1})", cell.x, cell.y),
               Format("({0}/{1})", rally.PlayerNum, rally.MaxPlayerNum));
}
