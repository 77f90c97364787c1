// Whom the player has ticked stays ticked, wherever he stands.
#include "guild/recruiting/MemberInvitationUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/touch.h"
using namespace PROTO_CLIENT_FLEET;

// Runs one screen in two modes: in one an officer looks for captains by stars and ship type, ticks
// some and invites them; in the other the player answers guilds that have invited him. A new
// filter or the refresh button goes to OnRefreshButton, which empties the list and asks the
// server; the answer comes back through OnReceiveFleetRecruitList into mFound. Ticks are kept in
// mSelectArray by role id, apart from the cells. ReloadDatas draws both modes from these fields
// and from GuildInvitations, so changes to them end with a call to it.
const TemplateOf<MemberInvitationUILogic> kTemplate{"MemberInvitationFrame"};
// The mode is passed as an int because OnOpen looks for exactly that type; the bare enum value
// wouldn't be found.
const LobbyEntry kEntry{"FleetRecruitInviteList",
                        "ID_jianduizhaomu027",
                        [] { Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::BeInvited)); },
                        FunctionPreviewHelper::JianDui,
                        {.isDue = IsGuildInvitationDue}};

// Defined here and not in the header, where TMemberInfo is only declared: the list of references
// to it may need the whole type.
MemberInvitationUILogic::MemberInvitationUILogic() = default;
MemberInvitationUILogic::~MemberInvitationUILogic() = default;

void MemberInvitationUILogic::LoadResource() {
  // Keeps a second call from loading and wiring the drop-downs again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  // The place chosen in the list is itself the filter's value, and a new choice at once starts a
  // new search.
  mStars->onChosen = [this](int stars) {
    mStarFilter = stars;
    OnRefreshButton();
  };
  mShipType->onChosen = [this](int type) {
    mTypeFilter = type;
    OnRefreshButton();
  };
}
// Begins afresh on opening, not in ShowUI, so that found captains and ticks outlast a mere hiding
// and showing. Without an int in param, the mode stays as it was.
void MemberInvitationUILogic::OnOpen(const Any& param) {
  if (const int* mode = param.TryGet<int>()) mMode = *mode;
  mFound.clear();
  mSelectArray.clear();
  mStarFilter = mTypeFilter = 0;
}
void MemberInvitationUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Asks only if nothing is listed, since a new search would throw away the ticks. Invitations, in
  // the next line, are asked for at each showing.
  if (mMode == Invite && mFound.empty()) OnRefreshButton();
  if (mMode == BeInvited) OnSendServerFleetRecruitInviteList();
}

void MemberInvitationUILogic::ReloadDatas() {
  const bool isInvite = mMode == Invite;
  const auto invitations = Datas<GuildInvitations>().FleetRecruitInviteList;
  mInvitePanel.SetActive(isInvite);
  mBeInvitedPanel.SetActive(!isInvite);
  mAccepts.SetActive(Datas<GuildInvitations>().GetFleetRecruitInviteIsAccept());
  // Only a member can invite: if the guild is lost while this mode is open, the next reload closes
  // the screen. The other mode needs no guild.
  if (isInvite && !Datas<Guild>().GuildInfo) return Close();
  ShowFilters();
  if (isInvite)
    mRecruits.Fill(mFound.size());
  else
    mInviters.Fill(invitations ? invitations->FleetList.size() : 0);
  mInviteButton->SetState(mSelectArray.empty() ? Button::State::Disabled : Button::State::Normal,
                          true);   // grey: tells why
}
void MemberInvitationUILogic::ShowFilters() {
  // Both lists begin with the choice for all. The stars have it among their 7 texts, so their
  // places run from 0 to 6; the types get it put in front of 5 names, so theirs run from 0 to 5.
  // The filters are used as places in these lists and must stay within them.
  constexpr int kStarChoices = 7, kTypes = 5;
  List<std::string> stars, types{Localise("ID_jianduizhaomu019")};
  for (int i = 1; i <= kStarChoices; ++i) stars.push_back(Localise(Format("ID_jianduizhaomujungangxingji00{0}", i)));
  for (int type = 1; type <= kTypes; ++type) types.push_back(GameUtil::GetShipTypeNameLong(type));
  mStars->Show(stars[mStarFilter], stars, mStarFilter);
  mShipType->Show(types[mTypeFilter], types, mTypeFilter);
}

// Captains without a guild

void MemberInvitationUILogic::OnRefreshButton() {
  const auto guild = Datas<Guild>().GuildInfo;
  // The old captains go before the question is sent, and their ticks with them, so nobody can be
  // invited from a list that is out of date. Without a guild nothing is asked and the list stays
  // empty.
  mFound.clear();
  mSelectArray.clear();
  ReloadDatas();
  if (guild) OnSendServerFleetRecruitList(guild->fleetid, std::uint32_t(mStarFilter), std::uint32_t(mTypeFilter));
}
void MemberInvitationUILogic::OnReceiveFleetRecruitList(const TSM_FLEET_RECRUIT_LIST& answer) {
  mFound = answer.MemberInfo;
  // An answer can come after some were ticked, for instance the second of two quick refreshes.
  // Ticks on captains who are no longer listed are dropped: with A and B ticked and an answer of B
  // and C, only B stays, so nobody is invited unseen.
  std::erase_if(mSelectArray, [&](const std::string& role) { return !FindBy(mFound, &TMemberInfo::RoleSID, role); });
  ReloadDatas();
}
void MemberInvitationUILogic::ShowRecruit(Recruit& cell, int row) {
  // A row behind the end leaves the cell as it is.
  if (row < int(mFound.size())) cell.RefreshDate(*mFound[row], mSelectArray.Contains(mFound[row]->RoleSID));
}
void MemberInvitationUILogic::Recruit::RefreshDate(const TMemberInfo& who, bool isTicked) {
  // Kept for the click, which hands the role and not the row to Tick.
  mRoleId = who.RoleSID;
  mSelect->spriteName = isTicked ? "kuang02" : "kuang01";
  mStars->spriteName = GameUtil::StarsName(int(who.RoleLevel));
  mVip->SetRechargeVIPLV(who.VipLevel);
  mName->text = who.Name;
  mRank->text = GameUtil::GetMilitaryRankName(int(who.Military_rank));
  mSingle->text = ToText(who.LadderSingleScore);
  mTeam->text = ToText(who.LadderTeamScore);
  mScore->text = GameUtil::SpiltMoney(who.Cur_battle_score);
  mShipType->text = GameUtil::GetShipTypeNameLong(int(who.BestWarshipType));
}
void MemberInvitationUILogic::Tick(const std::string& roleId) {
  // std::erase tells how many it took out. If it was 0, the role wasn't ticked and is added; so a
  // click switches the tick, and no role stands in the list twice. Don't use roleId after the
  // reload: it refers to the cell's own field, which may be filled anew.
  if (!std::erase(mSelectArray, roleId)) mSelectArray.push_back(roleId);
  ReloadDatas();
}
void MemberInvitationUILogic::OnInviteButton() {
  const auto guild = Datas<Guild>().GuildInfo;
  // The grey button still comes here, and this toast is its reason.
  if (mSelectArray.empty() || !guild) return ShowToast(Localise("ID_jianduizhaomuweishaixuan"));
  OnSendServerFleetRecruitMember(mSelectArray, guild->fleetid);
  // Shown as soon as the request is out, without waiting for an answer. The ticks are left in
  // place.
  ShowToast(Localise("ID_jianduizhaomu017"), Positive);
}

// Guilds that want the player

void MemberInvitationUILogic::ShowInviter(Inviter& cell, int row) {
  const auto invitations = Datas<GuildInvitations>().FleetRecruitInviteList;
  // The invitations are fetched again for each cell and may be null; then the cell isn't touched.
  if (invitations && row < int(invitations->FleetList.size())) cell.RefreshDate(*invitations->FleetList[row]);
}
void MemberInvitationUILogic::Inviter::RefreshDate(const TFleetInfo& guild) {
  // May be null if the captain isn't known yet. The name is then blank until role data arrives,
  // which makes the screen reload.
  const auto captain = RoleInList(guild.CaptainSID);
  mGuildId = guild.Fleetid;
  StandsFor(*mRoot, mGuildId);
  mArms->path = "Gui/Icons/Fleet/arms:" + ToText(guild.Name);
  mName->text = guild.Name;
  mLevel->text = ToText(guild.Level);
  mCaptain->text = captain ? ToText(captain->Name) : "";
  mScore->text = GameUtil::SpiltMoney(std::int64_t(guild.BattleScore));
  mMembers->text = ToText(guild.FleetMemberCnt);
  mRank->text = ToText(guild.Rank);
}
// Only asks and thanks; the screen closes through mJoined, when the server's answer comes.
void MemberInvitationUILogic::Inviter::OnAgreeButton() {
  OnSendServerFleetRecruitMemberAgree(mGuildId);
  ShowToast(Localise("ID_Guild_InvitationTaken"), Positive);
}
void MemberInvitationUILogic::Inviter::OnRefuseButton() {
  OnSendServerFleetRecruitMemberRefuse(mGuildId);
  ShowToast(Localise("ID_jianduizhaomu028"));
}
// Asks for the opposite of what is shown but doesn't switch the mark: ReloadDatas does that from
// the stored setting once the answer is in. Two clicks before then ask for the same thing.
void MemberInvitationUILogic::OnAcceptInviteTop() { OnSendServerFleetRecruitChooseAccept(!mAccepts.IsActive()); }
