/*
 * Lists war teams for an order on a grid and sends that order. Show stores grid, type and rally in
 * the screen before opening it; the type then decides which teams are listed, how many may be
 * chosen and which buttons appear. ReloadDatas asks for the teams of others where needed, rebuilds
 * mTeams and redraws. An order runs from ClickOrder through checks on the teams and, for most
 * types, on the orders left, then through questions to a message to the server. OnUpdate keeps the
 * clock running and asks for a rally's departure when its time is up.
 */
#include "world/orders/ArmyGroupStationedUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_grids.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/cells/ship_pictures.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/teams/ArmyGroupStationedFormationUILogic.h"
#include "world/teams/SLGMapFormationUILogic.h"
#include "world/teams/war_team_texts.h"
using namespace PROTO_SOCIAL_SLG_WAR;

const TemplateOf<ArmyGroupStationedUILogic> kTemplate{"ArmyGroupStationedFrame"};

// TitleText takes an Action other than 0 as a defence.
constexpr std::uint32_t kAttackRally = 0, kDefenceRally = 1;   // its Action

ArmyGroupStationedUILogic::ArmyGroupStationedUILogic()
    : mTeamNews(this, &ArmyGroupStationedUILogic::ReloadDatas, OnReceiveSLGRoleTeamUpdate, OnReceiveSLGMapTeamInfo),
      mRallyGone(this, &ArmyGroupStationedUILogic::OnReceiveRallyGone, OnReceiveSLGWarFightGroupDepart,
                 OnReceiveSLGFightGroupRemove),
      mRallyTeams(this, &ArmyGroupStationedUILogic::OnReceiveRallyTeams, OnReceiveSLGWarFightGroupUpdateMapTeam) {}

void ArmyGroupStationedUILogic::Show(int grid, UILogicType type, const Ref<Rally>& rally, bool isDefence) {
  auto& screen = GetUI<ArmyGroupStationedUILogic>();
  // These fields are written before Open, because the drawing works from them. Without a rally the
  // map team is emptied, so that nothing stays from an earlier showing.
  screen.mGrid = grid;
  screen.mType = type;
  screen.mRally = rally;
  screen.mIsDefence = isDefence;
  screen.mMapTeam = rally ? ToText(rally->MapTeamID) : "";
  Open<ArmyGroupStationedUILogic>();
}
void ArmyGroupStationedUILogic::ShowMapTeam(int grid, const std::string& mapTeam) {
  Show(grid, TeamDetails);
  GetUI<ArmyGroupStationedUILogic>().mMapTeam = mapTeam;
}

void ArmyGroupStationedUILogic::OnOpen(const Any&) { mChosen.clear(); }
void ArmyGroupStationedUILogic::ShowUI(const Any& param) {
  mHasAskedToDepart = mHasAskedForTeams = false;
  Screen::ShowUI(param);
}

// What is shown

bool ArmyGroupStationedUILogic::IsCalledByPlayer() const {
  return mRally && ToText(mRally->Originator) == Datas<Player>().RoleId();
}
void ArmyGroupStationedUILogic::AskForTeams() {
  // Once the store has the map team the flag is lowered, so a reload after the store has lost it
  // asks again. While a reply is awaited, further reloads send nothing.
  if (IsOwnTeams() || Datas<WarMarches>().GetMapWarTeam(mMapTeam))
    mHasAskedForTeams = false;   // the store may forget them
  else if (!std::exchange(mHasAskedForTeams, true))
    SendSLGGetMapWarTeamInfo(mMapTeam);
}
void ArmyGroupStationedUILogic::ListTeams() {
  if (IsOwnTeams()) {
    mTeams = Where(Datas<WarTeams>().RoleWarTeam, [](const Ref<Team>& team) { return CountShips(*team) > 0; });
  } else {
    const auto mapTeam = Datas<WarMarches>().GetMapWarTeam(mMapTeam);
    mTeams = mapTeam ? mapTeam->SLGWarTeams : List<Ref<Team>>();
  }
  // A team that has left the list must leave the choice too, or it would still count against
  // MostChosen and go out with the next order.
  std::erase_if(mChosen, [&](const std::string& id) { return !FindBy(mTeams, &Team::TeamID, id); });
}
// Fight and Join take their limit from the rules. The other types allow 1, which makes Choose swap
// teams instead of adding them.
std::size_t ArmyGroupStationedUILogic::MostChosen() const {
  constexpr int kCall = 58, kJoin = 60;   // rules
  return mType == Fight ? std::size_t(WarParam(kCall, 1)) : mType == Join ? std::size_t(WarParam(kJoin, 1)) : 1;
}
std::string ArmyGroupStationedUILogic::TitleText() const {
  // An existing rally settles this by its Action; mIsDefence counts while there is none.
  const bool isDefence = mRally ? mRally->Action != kAttackRally : mIsDefence;
  switch (mType) {
    case Fight: return Localise(isDefence ? "ID_SlGWar_jijie005" : "ID_StdSLGWarjiemianmiaoshu026");
    case BeStationed: return Localise("ID_StdSLGWarjiemianmiaoshu027");
    case Attack: return Localise("ID_StdSLGWarjiemianmiaoshu028");
    case Concentrate: return Localise(isDefence ? "ID_SlGWar_jijie007" : "ID_SlGWar_jijie006");
    case Join: return Localise(isDefence ? "ID_SlGWar_jijie009" : "ID_SlGWar_jijie008");
    case TeamDetails: return Localise("ID_ArmyGroupStationedTeamDetails");
  }
  return "";
}
static const char* OrderText(ArmyGroupStationedUILogic::UILogicType type) {
  switch (type) {
    case ArmyGroupStationedUILogic::Fight: return "ID_StdSLGWarjiemianmiaoshu019";
    case ArmyGroupStationedUILogic::BeStationed: return "ID_StdSLGWarjiemianmiaoshu020";
    case ArmyGroupStationedUILogic::Join: return "ID_SlGWar_jijie002";
    default: return "ID_StdSLGWarjiemianmiaoshu017";
  }
}

void ArmyGroupStationedUILogic::ReloadDatas() {
  AskForTeams();
  // Must come before the drawing: the rows follow the order of mTeams, Member::Index() later
  // points into it, and the buttons depend on what it holds.
  ListTeams();
  const Cell cell = SLGWarMapDataIdToPos(mGrid);
  const auto place = FindMetaData<StdSLGWarMap>(mGrid);
  mTitle->text = TitleText();
  mTarget->text =
      (place ? Localise("ID_ArmyGroupStationedTargetName", GetSLGMapBuildName(place->Type), place->Level) + "   "
             : "") +
      Localise("ID_ArmyGroupStationedTargetPos", cell.x, cell.y);
  mList.Fill(mTeams.size(),
             [&](Member& row, int i) { row.RefreshDate(*mTeams[i], mChosen.Contains(ToText(mTeams[i]->TeamID))); });
  const bool hasOwn = !ListedTeamsOf(Datas<Player>().RoleId()).empty();
  mNoFormation.SetActive(mTeams.empty());
  mNoFormation->text = IsOwnTeams() ? Localise("ID_StdSLGWarjiemianmiaoshu022") : "";
  mOrder.SetText(Localise(OrderText(mType)));
  // With own teams the button needs at least one to send. In a gathering it orders departure, so
  // it is shown to the caller alone, and in TeamDetails it is hidden.
  mOrder.SetActive(IsOwnTeams() ? !mTeams.empty() : mType == Concentrate && IsCalledByPlayer());
  mKickOut.SetActive(mType == Concentrate && IsCalledByPlayer());
  mSignOut.SetActive(mType == Concentrate && hasOwn);
  mFormation.SetActive(IsOwnTeams());
  mRecovery.SetActive(IsOwnTeams() && !mTeams.empty());
  ShowTime();
}

static Row<StdMember> LooksOf(std::uint32_t commander) {
  const auto row = commander ? FindMetaData<StdMemberProp>(int(commander)) : Row<StdMemberProp>();
  return row ? FindMetaData<StdMember>(row->membericonid) : Row<StdMember>();
}
void ArmyGroupStationedUILogic::Member::RefreshDate(const Team& team, bool isChosen) {
  const auto looks = LooksOf(team.CommandID);
  const TeamStrength strength = StrengthOf(team);
  mHeadTexture->path = PathManager::GetIconHeadPath(looks ? looks->icon : std::string("item_zhihuiguan_null"));
  mName->text = NameOfWarTeam(team);
  mState->text = Owner<ArmyGroupStationedUILogic>().IsOwnTeams() ? StateOfWarTeam(team)
                 : team.RoleInfo                                 ? ToText(team.RoleInfo->FleetName)
                                                                 : "";
  mStrength->text = Format("{0}/{1}", strength.now, strength.most);
  // 30 of 120 gives 0.25. With a most of 0 the bar is set to 0, which avoids the division.
  mStrengthBar->Set(strength.most ? float(strength.now) / strength.most : 0);
  List<Row<StdWarship>> ships;
  // Empty places and ships without a table row are skipped, so the pictures close up and a cell's
  // index is not the ship's place.
  for (int place = 0; place < kWarTeamShips; ++place)
    if (const auto ship = WarshipAt(team, place))
      if (const auto row = FindMetaData<StdWarship>(int(ship->WarshipStdId))) ships.push_back(row);
  mShips.Fill(ships.size(), [&](ShipPicture& cell, int i) { SetShipPicture(*ships[i], *cell.mPicture); });
  mSelect.SetActive(isChosen);
}
void ArmyGroupStationedUILogic::Member::OnSelectTop() {
  auto& screen = Owner<ArmyGroupStationedUILogic>();
  if (screen.mType != TeamDetails) screen.Choose(screen.mTeams[std::size_t(Index())]->TeamID);
}
void ArmyGroupStationedUILogic::Member::OnApplyButton() {
  ArmyGroupStationedFormationUILogic::Show(Owner<ArmyGroupStationedUILogic>().mTeams[std::size_t(Index())]);
}

// Where one team goes, a touch chooses another; otherwise it adds or takes away.
void ArmyGroupStationedUILogic::Choose(const std::string& team) {
  // Read before the list is cleared. With a limit of 1 and A chosen, touching B leaves B alone,
  // while touching A again leaves nothing chosen. With a limit of 3 and three chosen, touching a
  // fourth shows the toast and changes nothing.
  const bool wasChosen = mChosen.Contains(team);
  if (MostChosen() == 1) mChosen.clear();
  if (wasChosen)
    std::erase(mChosen, team);
  else if (mChosen.size() < MostChosen())
    mChosen.push_back(team);
  else
    return ShowToast(Localise("ID_StdSLGWarjiemianmiaoshu025"));
  ReloadDatas();
}
// Looks through mTeams alone and leaves out teams without RoleInfo, so what it returns depends on
// the list on show.
List<std::string> ArmyGroupStationedUILogic::ListedTeamsOf(const std::string& role) const {
  List<std::string> ids;
  for (const auto& team : mTeams)
    if (team->RoleInfo && ToText(team->RoleInfo->RoleID) == role) ids.push_back(team->TeamID);
  return ids;
}

void ArmyGroupStationedUILogic::ShowTime() {
  constexpr int kSetsOutByItself = 43;   // of StdSLGWarParam, in milliseconds
  // Widened to 64 bits before the subtraction, so that an end already past gives a negative
  // number, which becomes 0, and not a huge unsigned one.
  const auto left = [](std::uint32_t end) { return std::max<std::int64_t>(std::int64_t(end) - CurServerTime(), 0); };
  std::string text;
  if (mRally) {
    const std::int64_t seconds = left(mRally->EndTime);
    // The division drops the rest: a rule of 60500 gives 60, so the text changes when 60 seconds
    // are left.
    const bool isAboutToSail = seconds <= WarParam(kSetsOutByItself) / 1000;
    text = Localise(isAboutToSail ? "ID_SlGWar_jijie011" : "ID_SlGWar_jijie010",
                    GameUtil::FormatTimerStringClock1(seconds));
  }
  if (const auto march = mType == TeamDetails ? Datas<WarMarches>().GetMapMoveTeam(mMapTeam) : nullptr)
    text = Localise("ID_SLGWAR_MovingTeamArrive", GameUtil::FormatTimerStringClock1(left(march->ArriveTime)));
  if (MostChosen() > 1)
    text += (text.empty() ? "" : "   ") + Localise("ID_StdSLGWarjiemianmiaoshu024", mChosen.size(), MostChosen());
  mCount->text = text;
}
void ArmyGroupStationedUILogic::OnUpdate() {
  ShowTime();
  // The order of the tests matters: the flag is raised once the time is up, not before, and from
  // then on it keeps later updates from asking again.
  if (!mRally || CurServerTime() < mRally->EndTime || std::exchange(mHasAskedToDepart, true)) return;
  SendSLGWarGetFightGroupDepart(mRally->FightGroupID);
}

void ArmyGroupStationedUILogic::OnReceiveRallyGone(const std::string& rally) {
  if (mRally && ToText(mRally->FightGroupID) == rally) Close();
}
void ArmyGroupStationedUILogic::OnReceiveRallyTeams(const std::string& rally) {
  // Asks directly and not through AskForTeams, which would send nothing while the store still
  // holds the older teams.
  if (mRally && ToText(mRally->FightGroupID) == rally && !IsOwnTeams()) SendSLGGetMapWarTeamInfo(mMapTeam);
}

// Orders

void ArmyGroupStationedUILogic::Ask(const std::string& question, const std::function<void()>& then,
                                    const std::string& title) {
  ShowNewDialog(DialogData(question, Localise("ID_OK"), {this, then}, Localise("ID_Cancel"), {}, title));
}
static bool IsReady(const TSLGWarTeam& team) { return !IsMapWarTeamCanRecover(team); }
// Shows one toast at most: for an empty choice, or for a chosen team that can still recover. An id
// that GetRoleTeamWar does not find is passed over.
bool ArmyGroupStationedUILogic::HasReadyTeams() {
  const char* why = mChosen.empty() ? "ID_SlGWar_jijie012" : nullptr;
  for (const std::string& id : mChosen)
    if (const auto team = Datas<WarTeams>().GetRoleTeamWar(id); team && !IsReady(*team)) why = "ID_SlGWar_jijie016";
  if (why) ForceToast({.mDesc = Localise(why)});
  return !why;
}
// Runs `then` at once unless a chosen team is stationed; in that case the player must agree first.
// Callers put what follows into `then`, because code after Warned would not wait for the answer.
void ArmyGroupStationedUILogic::Warned(const std::function<void()>& then) {
  const bool leaves = AnyOf(mChosen, [](const std::string& id) {
    const auto team = Datas<WarTeams>().GetRoleTeamWar(id);
    return team && team->Status == TeamIsStationed;
  });
  leaves ? Ask(Localise("ID_SLG_War_jijietixing"), then) : then();
}
static bool HasOrdersLeft() {
  const bool has = Datas<WarTeams>().CheckActionNum();
  if (!has) ForceToast({.mDesc = Localise("ID_SlGWar_Tips1")});
  return has;
}

void ArmyGroupStationedUILogic::ClickOrder() {
  // Handled before HasReadyTeams, because a choice made here marks a team to kick out; departure
  // needs none.
  if (mType == Concentrate) {
    if (HasOrdersLeft())
      Ask(Localise("ID_ArmyGroupStationedSetOut"), [this] { SendSLGWarGetFightGroupDepart(mRally->FightGroupID); });
    return;
  }
  if (!HasReadyTeams()) return;
  switch (mType) {
    case BeStationed: return Station();
    case Attack: return SetOut();
    case Fight: return CallRally();
    case Join: return JoinRally();
    default: return;
  }
}
// Does not look at the orders left. With a stationed team chosen the player answers two questions,
// first the warning and then the one about the place.
void ArmyGroupStationedUILogic::Station() {
  const auto station = [this] {
    SendSLGTeamMoveStationed(mChosen, std::uint32_t(mGrid));
    Close();
  };
  Warned([=, this] {
    const Cell cell = SLGWarMapDataIdToPos(mGrid);
    Ask(Localise("ID_SLGWAR_SendTeamStationTip", cell.x, cell.y), station, Localise("ID_SLGWAR_TeamStation"));
  });
}
void ArmyGroupStationedUILogic::SetOut() {
  if (!HasOrdersLeft()) return;
  // One team that cannot act on this grid stops the order for all of them, before a question is
  // asked.
  for (const std::string& id : mChosen)
    if (!Datas<WarTeams>().CheckRoleTeamCanAction(id, std::uint32_t(mGrid)))
      return ForceToast({.mDesc = Localise("ID_SlGWar_Tips2")});
  Warned([this] {
    SendSLGTeamAttack(mChosen, std::uint32_t(mGrid));
    Close();
  });
}
void ArmyGroupStationedUILogic::JoinRally() {
  if (!mRally || !HasOrdersLeft()) return;
  Warned([this] {
    SendSLGJoinFightGroup(mRally->FightGroupID, mChosen);
    Close();
  });
}

void ArmyGroupStationedUILogic::CallRally() {
  // A defence is called without a look at orders left or at free and paid calls. For an attack,
  // payment is offered when no free call remains.
  if (mIsDefence) return StartRally(true);
  if (!HasOrdersLeft()) return;
  if (Datas<WarRallies>().CheckFightGroupFreeNum()) return StartRally(false);
  if (Datas<WarRallies>().CheckFightGroupPayNum()) return PayForRally();
  ForceToast({.mDesc = Localise("ID_SlGWar_Tips3")});
}
void ArmyGroupStationedUILogic::PayForRally() {
  constexpr int kIsMoney = 55, kCurrency = 56, kAmount = 57;   // rules
  const SLGMapParam rules = GetSLGMapParam();
  const bool isMoney = WarParam(kIsMoney) != 0;
  const int price = isMoney ? WarParam(kAmount) : rules.FightGroupCostItemNum;
  // Price and holding are copied when the question is put. With a price of 100 and 80 held the
  // player sees both, and OK brings the toast; with 100 held it goes on to StartRally.
  const int held = isMoney ? int(GameUtil::GetCurrencyNum(WarParam(kCurrency)))
                           : int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(rules.FightGroupCostItem)));
  Ask(Localise(isMoney ? "ID_Free_Assembly_Expend" : "ID_SlGWar_Tips4", price, held), [=, this] {
    if (held >= price) return StartRally(false);
    ForceToast({.mDesc = Localise(isMoney ? "ID_Assembly_Money_NotEnough" : "ID_SlGWar_Tips5")});
  });
}
void ArmyGroupStationedUILogic::StartRally(bool isDefence) {
  constexpr std::uint32_t kCountry = 0, kFleet = 1;
  const auto isFree = [isDefence] { return isDefence || Datas<WarRallies>().CheckFightGroupFreeNum(); };
  // Makes the action for one of the dialog's two buttons, which differ by type alone. Values are
  // captured by copy, since the locals are gone once StartRally has returned.
  const auto call = [this, isDefence, isFree](std::uint32_t type) {
    return AtPrice(isFree, {this, [=, this] {
                              SendSLGStartFightGroup(std::uint32_t(mGrid), type, mChosen,
                                                     isDefence ? kDefenceRally : kAttackRally);
                              Close();
                            }});
  };
  Warned([=, cell = SLGWarMapDataIdToPos(mGrid)] {
    ShowNewDialog(DialogData(
        Localise(isDefence ? "ID_SLGWAR_SendTeamGroupDefTip" : "ID_SLGWAR_SendTeamGroupFightTip", cell.x, cell.y),
        Localise("ID_SLGWAR_SendTeamGroupCounty"), call(kCountry), Localise("ID_SLGWAR_SendTeamGroupFleet"),
        call(kFleet), Localise(isDefence ? "ID_SLGWAR_SendTeamGroupDef" : "ID_SLGWAR_SendTeamGroupFight")));
  });
}

void ArmyGroupStationedUILogic::OnKickOutButton() {
  if (mChosen.empty()) return ForceToast({.mDesc = Localise("ID_SlGWar_jijie012")});
  Ask(Localise("ID_SlGWar_jijie013"), [this] {   // with a team go all others of its player
    // MostChosen gives 1 for Concentrate, so one player is removed at a time. The team is looked
    // up in mTeams because it may belong to someone else.
    for (const std::string& id : mChosen)
      if (const auto team = FindBy(mTeams, &Team::TeamID, id); team && team->RoleInfo)
        SendSLGWarFightGroupKick(mRally->FightGroupID, ListedTeamsOf(team->RoleInfo->RoleID));
  });
}
void ArmyGroupStationedUILogic::OnSignOutButton() {
  if (!mRally) return;
  // The caller ends the whole rally, while another player takes back just his own teams.
  if (IsCalledByPlayer())
    return Ask(Localise("ID_SlGWar_jijie014"), [this] { SendSLGCannelFightGroup(mRally->FightGroupID); });
  Ask(Localise("ID_SlGWar_jijie015"),
      [this] { SendSLGWarFightGroupQuit(mRally->FightGroupID, ListedTeamsOf(Datas<Player>().RoleId())); });
}
void ArmyGroupStationedUILogic::OnFormationButton() { Open<SLGMapFormationUILogic>(); }
void ArmyGroupStationedUILogic::OnRecoveryButton() {
  NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, mChosen);
}
