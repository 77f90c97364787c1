/*
 * Runs the room where a fleet's team prepares for the cup. Showing the room asks the server for
 * the cup and the ships, and news that comes in leads to ReloadDatas, which redraws the team, the
 * ships, the place in the bracket and the warnings from the shared data. Clicks mostly send a
 * request or open another screen and leave the shown state alone, so a change appears when its
 * news arrives. The clock is read anew at each update, and voice marks have a lighter path of
 * their own through OnVoice.
 */
#include "guild/cup/TerritorialWar2ReadyUILogic.h"

#include "core/doors/territorial_war.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "guild/cup/TerritorialWar2FleetMemberUILogic.h"
#include "guild/cup/TerritorialWar2SelectShipFrame.h"
#include "guild/cup/Tw2BattleMapSelectPanelUILogic.h"
#include "guild/cup/Tw2LuckDrawTeamPanel.h"
#include "guild/cup/cup_rules.h"
#include "guild/war/war_rules.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "tables/StdCwCupCompetition.h"
#include "tables/StdWarship.h"
#include "teams/voice_marks.h"
#include "ui/common/help.h"
using namespace PROTO_CW_CUP;

const TemplateOf<TerritorialWar2ReadyUILogic> kTemplate{"TerritorialWar2ReadyFrame"};
void OpenCupRoom() { Open<TerritorialWar2ReadyUILogic>(); }
void LeaveCupRoom() {   // he may speak to another team by now
  const auto& guild = Datas<Guild>().GuildInfo;
  // Leaves only the fleet's own channel, the one that ShowUI joins. Without guild data there is no
  // id to compare, and whatever channel is live is left.
  if (!guild || LiveVoice::ChannelName() == guild->fleetid.Get()) LiveVoice::LeaveCompany();
}

constexpr Colour4 kGood{0.42f, 0.9f, 0.5f, 1}, kBad{1, 0.42f, 0.36f, 1};

// Gives an empty list while no team is known, so callers need no null check.
static List<Ref<TTeamMember>> Team() {
  const auto& team = Datas<ClanWarCup>().CucubTeamInfo;
  return team ? team->member : List<Ref<TTeamMember>>();
}
static std::string Self() { return Datas<Player>().RoleId(); }

void TerritorialWar2ReadyUILogic::LoadResource() {
  Screen::LoadResource();
  // A finished recording goes out to the fleet; clips that come in take the other way, through
  // OnClip.
  mVoice->RecordFinishedCallback = OnSendServerFleetVoice;
}
void TerritorialWar2ReadyUILogic::OnOpen(const Any&) { mMenu->Close(); }
void TerritorialWar2ReadyUILogic::ShowUI(const Any& param) {
  // The answers come later through the delegates bound in the header, so the room must be able to
  // draw without them: cup, guild, team and rules may all still be null.
  SendServerCwcubInfoSimple();
  SendServerCwcubShipInfo();
  SendServerCwcubShipListInfo();
  Screen::ShowUI(param);
  mChat->UpdateChatData();
  if (const auto& guild = Datas<Guild>().GuildInfo) mVoice->JoinVoiceChannel(guild->fleetid);
}
void TerritorialWar2ReadyUILogic::ReloadDatas() {
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  const auto& guild = Datas<Guild>().GuildInfo;
  // The menu's entries were made for one player. Once he is no longer in the team they make no
  // sense, so the menu goes with him.
  if (!Datas<ClanWarCup>().GetCwcubMemberInfo(mMenu->RoleId())) mMenu->Close();
  mCup->text = cup ? CupName(cup->stdid) : "";
  mPhase->text = CupStatus();
  // The map button is there only while no cup is known; after that the draw button leads to the
  // rounds.
  mMap.SetActive(!cup);
  mMembers.SetText(Localise("ID_TerriotrialWar2_Member", guild ? guild->member.size() : 0));
  ShowTeam();
  ShowShips();
  ShowPlace();
  ShowWarnings();
}
void TerritorialWar2ReadyUILogic::OnUpdate() {
  mTime->text = CupTimeLeft();
  mVoice->UpdateRecord();
}
void TerritorialWar2ReadyUILogic::OnClip(const PROTO_CLIENT_FLEET::TSM_VOICE& spoken) {
  mVoice->AddVoice(spoken.RoleId, spoken.DataStream);
}
// The first close shuts an open menu and only the next one leaves the room.
void TerritorialWar2ReadyUILogic::OnClose() { mMenu->IsVisible() ? mMenu->Close() : Close(); }
void TerritorialWar2ReadyUILogic::ClickHelp() { ShowHelp("ID_Tw2HelpDesc"); }
void TerritorialWar2ReadyUILogic::ClickMap() { Open<Tw2BattleMapSelectPanelUILogic>(); }
void TerritorialWar2ReadyUILogic::ClickMembers() { Open<TerritorialWar2FleetMemberUILogic>(); }

// The team

void TerritorialWar2ReadyUILogic::ShowTeam() {
  constexpr std::size_t kPlaces = 10;
  const auto team = Team();
  const auto rules = CupRules();
  // A negative TeamMin is raised to 0 first, as it would turn into a huge number when cast to
  // std::size_t.
  const std::size_t least = rules ? std::size_t(std::max(rules->TeamMin, 0)) : 0;
  // There are never fewer than ten places, and more if the rules or the team need them. With a
  // TeamMin of 8, three members give ten cells of which seven are free, and twelve members give
  // twelve cells.
  mTeam.Fill(std::max({kPlaces, least, team.size()}),
             [&](Tw2MemberItem& cell, int i) { cell.UpdateInfo(i < int(team.size()) ? team[i] : nullptr); });
  // Comes after the Fill, because the marks are looked up by the role that UpdateInfo has just put
  // into each cell.
  OnVoice();
}
void TerritorialWar2ReadyUILogic::Tw2MemberItem::UpdateInfo(const Ref<Member>& member) {
  // Set before the early return, so that a place which has become free doesn't keep the id of the
  // player who left. OnClick and UpdateVoiceInfo both take an empty role for a free place.
  mRole = member ? ToText(member->roleid) : "";
  mMember.SetActive(bool(member));
  mFree.SetActive(!member);
  if (!member) return;
  // A captain is ready when his ship is found in the warship table. If it isn't, the type icon is
  // hidden, the ship's name stays blank and he is shown as not ready.
  const auto ship = FindMetaData<StdWarship>(int(member->shipid));
  mHead->path = GameUtil::SmallHeadIcon(int(member->headicon));
  mLadder->spriteName = PlayerShipHelper::GetSprotsIconName(int(member->ladderscore), int(member->laddertype));
  mCaptain.SetActive(Datas<ClanWarCup>().IsCwcubTeamCaptain(mRole));
  mName->text = member->rolename;
  mType.SetActive(bool(ship));
  if (ship) mType->spriteName = GameUtil::GetUIShipType(ship->type, 0);
  mShip->text = ship ? ToText(ship->name) : "";
  mReady->text = Localise(ship ? "ID_Tw2Ready" : "ID_Tw2NotReady");
  mReady->color = ship ? kGood : kBad;
}
void TerritorialWar2ReadyUILogic::OnVoice() {
  for (int i = 0; i < mTeam.Size(); ++i) mTeam[i].UpdateVoiceInfo();
}
void TerritorialWar2ReadyUILogic::Tw2MemberItem::UpdateVoiceInfo() {
  mVoice.SetActive(LiveVoice::EnableRecord());
  // A free place has nobody to look up, and a hidden mark needs no state.
  if (mRole.empty() || !mVoice.IsActive()) return;
  const std::uint32_t voice = GetPlayerVoiceId(mRole);
  const bool isHeard = LiveVoice::CheckPlayerIsListenOpen(voice);
  mVoice->SetClose(!isHeard);
  mVoice->SetMute(!LiveVoice::CheckPlayerIsMicOpen(voice));
  // Volume is read only for others whom the player hears; his own mark gets none here.
  if (isHeard && mRole != Self()) mVoice->SetVolume(LiveVoice::GetPlayerVolumeInfo(voice));
}
// A taken place opens the menu for its player. A free one asks to join, unless the player is in
// the team already. The request carries no place, so it doesn't matter which free one is touched.
void TerritorialWar2ReadyUILogic::Tw2MemberItem::OnClick() {
  if (!mRole.empty()) return Owner<TerritorialWar2ReadyUILogic>().ShowOperations(mRole, *mRoot);
  if (!IsInCupTeam()) SendToServerCwcubAddTeam();
}
// The role must belong to a current member, since his name is read straight from the team's data.
void TerritorialWar2ReadyUILogic::ShowOperations(const std::string& role, const SceneObject& seat) {
  const auto& cup = Datas<ClanWarCup>();
  const bool isSelf = role == Self(), isCaptain = cup.IsCwcubTeamCaptain(Self());
  const std::uint32_t voice = GetPlayerVoiceId(role);
  const bool isHeard = LiveVoice::CheckPlayerIsListenOpen(voice);
  // Each entry is a text, whether it is allowed, and what it does. The actions run after this
  // method has returned, so they hold copies of the role and the name. On his own seat a player
  // may only leave; on another's, the captain may hand over his rank, and the captain or a war
  // officer may remove him.
  List<RoomMemberMenu::Entry> entries{
      {Localise("ID_Room_ChangeCaptainButton"), !isSelf && isCaptain, [=] { SendToServerCwcubChangeCaptain(role); }},
      {Localise(isHeard ? "ID_RealVoice_MuteVoice" : "ID_RealVoice_OpenVoice"), !isSelf && LiveVoice::EnableRecord(),
       [=, name = ToText(cup.GetCwcubMemberInfo(role)->rolename)] { SilenceOrHear(role, name); }},
      {Localise("ID_Tw2_KickTeamButton"), !isSelf && (isCaptain || IsWarOfficer()),
       [=] { SendToServerCwcubDeleteMember(role); }},
      {Localise("ID_Tw2_ExitTeamButton"), isSelf, SendServerCwcubExitTeam}};
  // With nothing allowed the menu isn't opened. This is so when a plain member touches somebody
  // else while live voice is off.
  if (AnyOf(entries, [](const auto& entry) { return entry.isAllowed; }))
    mMenu->Open(role, cup.GetCwcubMemberInfo(role)->rolename, entries, seat);
}

// The player's ships

void TerritorialWar2ReadyUILogic::ShowShips() {
  const auto ships = CupShips();
  // CupShips must give an entry for each of the kCupShips places, as the cells index it without a
  // check.
  mShips.Fill(kCupShips, [&](Tw2ShipItem& cell, int i) { cell.UpdateInfo(ships[i]); });
  List<int> types;
  // Shows the types that are still open to the player: if only type 2 is lost, the icons are those
  // of 1, 3, 4 and 5.
  for (int type = 1; type <= 5; ++type)
    if (!IsTypeLost(type)) types.push_back(type);
  mTypes.Fill(types.size(),
              [&](TypeIcon& cell, int i) { cell.mIcon->spriteName = PlayerShipHelper::GetShipType(types[i]); });
}
void TerritorialWar2ReadyUILogic::Tw2ShipItem::UpdateInfo(std::uint32_t id) {
  // The id must be in the ship table before the player's own ships are asked for it. If either
  // lookup finds nothing, the place counts as empty and mShip becomes 0.
  const auto ship = FindMetaData<StdWarship>(int(id)) ? Datas<Warships>().GetWarship(int(id)) : nullptr;
  mShip = ship ? id : 0;
  mHave.SetActive(bool(ship));
  mEmpty.SetActive(!ship);
  // A ship can be both lost and sent. Lost goes first in the text and the colour below, and it
  // also takes the keys away.
  const bool isLost = ship && Datas<ClanWarCup>().bIsCwcubDestroyShip(id), isSent = ship && CupShipSent() == id;
  mKeys.SetActive(ship && !isLost);
  // Only a ship that is neither lost nor already sent can be sent, and only by a player who is in
  // the team.
  mSend.SetActive(ship && !isLost && !isSent && IsInCupTeam());
  mStateGround.SetActive(isLost || isSent);
  mState.SetActive(isLost || isSent);
  // The labels below may keep old text for an empty place; the state label and its ground were
  // hidden just above.
  if (!ship) return;
  mFace->Show(*ship);
  mFace->Darken(isLost);
  mState->text = Localise(isLost ? "ID_TW2DestroyShip" : "ID_TW2ShipAlreadyGoToWar");
  mStateGround->color = isLost ? kBad : kGood;
  const int type = ship->GetStdWarship()->type;
  // The skill group is kept by ship type and not by ship, so the type is what is asked for.
  mSkills.SetText(
      GameUtil::GetSkillGroupTypeName(type, int(Datas<ShipSkills>().GetCurSelectSkillGroup(std::uint32_t(type)))));
}
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickPlace() { TerritorialWar2SelectShipFrame::ChooseFor(Index()); }
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickWeapons() {
  OpenByName("ShipResearchBaseUILogic", Datas<Warships>().GetWarship(int(mShip)));
}
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickCrew() { OpenByName("NewMemberMainUILogic"); }
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickPaints() {
  // The painting screen is opened without a parameter, so the ship has to be selected beforehand.
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(int(mShip)));
  OpenByName("ShipPaintingUILogic");
}
// Needs a ship in the place, as the type comes from her table row. Group 0 becomes 1 and any other
// becomes 0. The label changes when the skill news reloads the room.
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickSkills() {   // to the other one of two groups
  const auto type = std::uint32_t(GetMetaData<StdWarship>(int(mShip))->type);
  SendToServerSkillChangeSkillTeam(Datas<ShipSkills>().GetCurSelectSkillGroup(type) == 0 ? 1 : 0, type);
}
// Nothing is marked as sent here; the cell changes once CupShipSent gives this ship at a later
// reload.
void TerritorialWar2ReadyUILogic::Tw2ShipItem::ClickSend() { SendToServerCwcubChangeShip(mShip); }

// The fleet's place in the bracket

void TerritorialWar2ReadyUILogic::ShowPlace() {
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  // Place 0 stands for a fleet that hasn't drawn yet, and also for a cup that isn't known. Both
  // show the general title and a dash.
  const std::uint32_t place = cup ? cup->groupid : 0;
  mGroup->text = place ? GroupName(GroupOfPlace(place)) : Localise("ID_TW2Group");
  mPair->text = place ? PairOfPlace(place) : "-";
  mDraw.SetText(Localise(place ? "ID_CupMatchBattleMap" : "ID_TW2ClickExtractGroup"));
}
// The order of the checks matters. Once there is a place, anybody may look at the rounds, whatever
// the phase. Before that, the player must be a war officer and the cup must be in its draw phase,
// and he is told which of these is missing, his rank first.
void TerritorialWar2ReadyUILogic::ClickPlace() {
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  if (!cup) return;
  if (cup->groupid) return OpenCupRounds();
  if (!IsWarOfficer()) return ShowToast(Localise("ID_TW2FleetCaptainCanDrowTeam"));
  if (cup->tatus != ECwCStatus_DrawShow) return ShowToast(Localise("ID_TW2Status_DrawCanDrowTeam"));
  Open<Tw2LuckDrawTeamPanel>();
}

// What the team still lacks

void TerritorialWar2ReadyUILogic::ShowWarnings() {
  constexpr int kCupTeam = 100, kLadder = 2;   // of StdTeamShipLimit
  const auto team = Team();
  const auto rules = CupRules();
  // The 8 only gives the ship rule a size while the cup's rules are unknown. The warning about too
  // few members doesn't rely on it.
  const int least = rules ? rules->TeamMin : 8;
  // Counts ships by type, with type 1 at index 0 and type 6 at index 5. Members without a known
  // ship, or with a type outside that range, aren't counted, so the index stays within the list.
  List<int> ships(6);
  for (const auto& member : team)
    if (const auto ship = FindMetaData<StdWarship>(int(member->shipid));
        ship && ship->type >= 1 && ship->type <= int(ships.size()))
      ++ships[ship->type - 1];
  // The rule is shown for the larger of the least size and the real team: 8 and 11 give 11, 8 and
  // 5 give 8.
  mRule->Show(kCupTeam, kLadder, std::max(least, int(team.size())), ships);

  std::string warnings;
  // An empty team is always warned about, a small one only when the rules are known. Seven members
  // get the warning with a TeamMin of 10, but not while there are no rules.
  if (team.empty() || (rules && int(team.size()) < least)) warnings += Localise("ID_WarningMemberNotEnough") + "\n";
  // Asked only after Show has given the rule this team's counts.
  if (!mRule->bIsEnough()) warnings += Localise("ID_WarningShipLimitNotEnough") + "\n";
  if (AnyOf(team, [](const auto& member) { return member->shipid == 0; }))
    warnings += Localise("ID_WarningNotSelectShip");
  mWarnings->text = warnings;
}
