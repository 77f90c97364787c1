// Berths and details are those of other teams.
#include "guild/boss/GuildBossTeamUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/guild.h"
#include "core/doors/toasts.h"
#include "core/stages/depot_stage.h"
#include "core/stages/where.h"
#include "core/text/text_shield.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/hunted_boss.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/ladder_ids.h"
#include "engine/lang/localise.h"
#include "guild/boss/GuildBossInviteUILogic.h"
#include "guild/boss/GuildBossTeamSelectShipFrame.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialTeamMemberInfo.h"
#include "tables/StdFleetBossRandom.h"
using PROTO_FLEET_BOSS::TMemberInfo;
using PROTO_SOCIAL_TEAM::stTeamMember;

// Runs the screen of a team that gathers against the guild's boss. The team is held in
// Datas<GuildBoss>().BossTeamInfo, which the methods read anew through OwnTeam(); clicks send
// requests to the server and leave that data alone, and ReloadDatas() draws what it holds. Members
// are turned into stTeamMember so that the berths and details of social teams can show them.
// OnUpdate() watches the name field and keeps the voice recording going.
const TemplateOf<GuildBossTeamUILogic> kTemplate{"GuildBossTeamFrame"};

// Refers to the shared field itself, which can be empty. OnMemberSort() reads it without a test
// and relies on ReloadDatas() having made one.
static const auto& OwnTeam() { return Datas<GuildBoss>().BossTeamInfo; }
static Ref<TMemberInfo> Self() { return Datas<GuildBoss>().GetBossTeamMemberInfo(Datas<Player>().RoleId()); }
static bool IsCaptain() { return Datas<GuildBoss>().FleetBossTeamIsCaptain(Datas<Player>().RoleId()); }
// Carries only what the shared berths know. Military rank, frame and ladder score are not in it,
// so LooksOfMember() fetches them from the TMemberInfo.
static stTeamMember AsTeamMember(const TMemberInfo& member) {
  return {.Role = PROTO_SOCIAL_TEAM::stRole{.RoleID = member.roleid, .RoleName = member.rolename},
          .Position = member.index,
          .WarshipStdID = member.warshipstdid,
          .WarshipRank = member.warshiprank,
          .IsCaptain = member.iscaptain,
          .IsReady = member.ready,
          .IsElite = member.elite,
          .WarshipMedal = member.warshipmedal};
}

class GuildBossMemberInfo : public SocialTeamMemberInfo {
  Ref<stTeamMember> MemberOf(const std::string& role) const override {
    const auto member = Datas<GuildBoss>().GetBossTeamMemberInfo(role);
    return member ? Ref<stTeamMember>(AsTeamMember(*member)) : nullptr;
  }
  // With two ladders open, the details show the single one's score, fights and wins; otherwise the
  // base class decides.
  Ladder LadderOf(const PROTO_COMMON::TRoleInfo& role) const override {
    if (!DoubleLadderIsOpen()) return SocialTeamMemberInfo::LadderOf(role);
    return {role.LadderScore_single, role.LadderFightCount_single, role.LadderWinCount_single};
  }
  void Kick(const std::string& role) override { SendToServerBossKick(OwnTeam()->teamid, role); }
  // It doesn't matter who quit: the reload looks the shown member up again, and MemberOf() gives
  // null for one who is no longer in the team.
  void OnQuit(const PROTO_FLEET_BOSS::TSM_BOSS_QUIT_TEAM_MEMBER&) { ReloadDatas(); }
  WhileShown mQuit{this, &GuildBossMemberInfo::OnQuit, OnDelegateReceiveBossQuitTeamMember};
};
const TemplateOf<GuildBossMemberInfo> kDetails{"SocialTeamMemberInfoFrame"};

// In and out

void ShowBossTeamUILogic() {
  const bool isInLobby = IsInLobby() && DepotStage::DepotReady;
  // Nothing can open before the harbour is ready, so only this flag is set in the team's data.
  if (!isInLobby) return void(Datas<Team>().MInitTeam = true);
  CloseByName("BattleReportUILogic");
  if (!IsOpenByName("GuildBossTeamUILogic")) Open<GuildBossTeamUILogic>();
}
void GuildBossTeamUILogic::OnOpen(const Any&) {
  // With the field and mNameToldLast both empty, the first ReloadDatas() takes a team name that
  // isn't empty for a new one and writes it into the field.
  mTeamNameChange->Set("");
  mNameToldLast.clear();
}
void GuildBossTeamUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The voice channel below needs the team's id, so without a team the screen closes at once.
  if (!OwnTeam()) return OnClose();
  mChatUI->UpdateChatData();
  mChatUI->VoiceRecord().JoinVoiceChannel(OwnTeam()->teamid);
  SendToServerBossUpdateHP();
}
void GuildBossTeamUILogic::OnClose() {   // the team stays together
  // The dialogs go before the screen does: GuildBossMemberInfo holds a callback with a reference
  // to this screen's chat.
  for (const char* dialog : {"GuildBossTeamSelectShipFrame", "GuildBossInviteUILogic", "GuildBossMemberInfo"})
    CloseByName(dialog);
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}

// Who is there

// The captain first, then the player himself, then the others by their places.
static List<Ref<TMemberInfo>> OnMemberSort() {
  List<Ref<TMemberInfo>> members = OwnTeam()->member;
  // Tuples compare from the left and false sorts before true, hence the negated captain flag. A
  // captain at index 2 gives (false, true, 2), the player at 3 (true, false, 3) and another at 0
  // (true, true, 0), which is also their order.
  const auto place = [](const TMemberInfo& member) {
    return std::tuple(!member.iscaptain, ToText(member.roleid) != Datas<Player>().RoleId(), member.index);
  };
  Sort(members, [&](auto& one, auto& other) { return place(*one) < place(*other); });
  return members;
}
void GuildBossTeamUILogic::ReloadDatas() {
  if (!OwnTeam()) return;
  UpdateMemberInfo();
  UpdateOtherButton();
  mChatUI->UpdateChatData();
  const std::string name = OwnTeam()->team_name;
  // While the player types, the exchange isn't reached, so his text stays and the new name is
  // still noticed at a later reload. An unchanged name isn't written again either, which spares a
  // text that the server hasn't confirmed yet.
  if (!mTeamNameChange->IsSelected() && std::exchange(mNameToldLast, name) != name) mTeamNameChange->Set(name);
}
void GuildBossTeamUILogic::UpdateMemberInfo() {
  constexpr std::size_t kPlaces = 5;
  const auto boss = HuntedBoss();
  const auto members = OnMemberSort();
  const std::size_t places = boss ? std::size_t(boss->MaxMember) : kPlaces;
  if (boss) mPVEName->text = Localise(boss->Name);
  // Free berths get a cell too: with 5 places and 2 members, cells 2 to 4 are shown with null.
  mBossTeamMemberItem.Fill(places, [&](GuildBossTeamMemberItem& berth, int i) {
    berth.Show(std::size_t(i) < members.size() ? members[i] : nullptr);
  });
  mMemberNumber->text = std::to_string(members.size());
  mTeamMaxNumber->text = Format("/{0}", places);
}
void GuildBossTeamUILogic::GuildBossTeamMemberItem::Show(const Ref<TMemberInfo>& member) {
  UpdateItemData(member ? Ref<stTeamMember>(AsTeamMember(*member)) : nullptr);
  // Only the captain gets the button to remove somebody, and not on his own berth or a free one.
  mCloseButton.SetActive(member && IsCaptain() && !member->iscaptain);
}
SocialTeamMemberItem::Looks GuildBossTeamUILogic::GuildBossTeamMemberItem::LooksOfMember() const {
  Looks looks = SocialTeamMemberItem::LooksOfMember();
  const auto role = Datas<Player>().PlayerInfo;
  if (GetTeamMemberRoleID() == Datas<Player>().RoleId()) {
    // For the player himself the single ladder replaces the base class's looks only if its score
    // is higher: 1500 against 1400 does, equal scores don't.
    if (DoubleLadderIsOpen() && role->LadderScore_single > role->LadderScore_team) {
      looks.score = role->LadderScore_single;
      looks.ladder = ELadderType_Single;
    }
    return looks;
  }
  const auto member = Datas<GuildBoss>().GetBossTeamMemberInfo(GetTeamMemberRoleID());
  if (!member) return looks;
  looks.rank = int(member->militaryrank);
  looks.frame = member->frameid;
  looks.score = member->ladderscore;
  looks.ladder = int(member->ladder_type);
  looks.shipGroups = member->warshipmedal;
  return looks;
}
void GuildBossTeamUILogic::GuildBossTeamMemberItem::OnClickInviteButton() {
  if (OwnTeam()) Open<GuildBossInviteUILogic>();
}
void GuildBossTeamUILogic::GuildBossTeamMemberItem::OnClickSelectShipButton() {
  Chat& chat = *Owner<GuildBossTeamUILogic>().mChatUI;
  // On somebody else's berth the click opens his details. Their callback puts his name into the
  // chat input and refers to the chat directly, so it must not outlive this screen.
  if (GetTeamMemberRoleID() != Datas<Player>().RoleId())
    return void(Open<GuildBossMemberInfo>(SocialTeamMemberInfo::Shown{
        GetTeamMemberRoleID(), [&chat](const std::string& name) { chat.SetChatContentInput("@" + name + " "); }}));
  // A member who is ready has to take that back before he can change his ship. The captain has no
  // such step, as his button starts the battle, so he may change at any time.
  if (HuntedBoss() && (mInfo->IsCaptain || !mInfo->IsReady)) Open<GuildBossTeamSelectShipFrame>();
}
void GuildBossTeamUILogic::GuildBossTeamMemberItem::OnClickCloseButton() {
  if (OwnTeam()) SendToServerBossKick(OwnTeam()->teamid, GetTeamMemberRoleID());
}

// What they do

void GuildBossTeamUILogic::UpdateOtherButton() {
  // One button has three meanings. The texts test captain first and then ready, as
  // OnClickReadyButton() does; change both together, or the button says one thing and does
  // another.
  const auto self = Self();
  mReadyButton.SetText(Localise(IsCaptain()           ? "ID_SocialTeamPVEStartBattle"
                                : self && self->ready ? "ID_SocialTeamPVEEndReady"
                                                      : "ID_SocialTeamPVEStartReady"));
  mTeamNameChange.SetActive(IsCaptain());
}
void GuildBossTeamUILogic::OnClickReadyButton() {
  const auto self = Self();
  if (!self) return;
  if (IsCaptain()) return SendToServerBossEnter(OwnTeam()->teamid);
  // A ship id of 0 means none chosen yet; such a member is told so, and no ready request is sent.
  if (!self->warshipstdid) return ShowToast(Localise("ID_BossTeamNotChooseShipError"), Refusal);
  // Sends the opposite of the state last received, so the same click sets ready and takes it back.
  SendToServerBossReady(OwnTeam()->teamid, !self->ready);
}
void GuildBossTeamUILogic::OnClickExitButton() {
  if (!OwnTeam()) return OnClose();
  // Members leave at once. Only the captain is asked first, with a text that depends on whether he
  // is alone in the team.
  if (!IsCaptain()) return mOKCallback();
  const bool isAlone = OwnTeam()->member.size() == 1;
  ShowDialog(DialogData(Localise(isAlone ? "ID_Team_DisbandTeam" : "ID_SocialTeamPVEExitCaptainChange"),
                        Localise("ID_OK"), {this, &GuildBossTeamUILogic::mOKCallback}, Localise("ID_Cancel")),
             [] { return bool(OwnTeam()); });
}
void GuildBossTeamUILogic::mOKCallback() {
  // Tested again because the team may be gone by the time the captain answers the dialog.
  if (OwnTeam()) SendToServerQuitBossTeam(OwnTeam()->teamid);
}
bool GuildBossTeamUILogic::GuildBossTeamChat::Say(const std::string& text) {
  SendToServerBossChat(text);
  return true;
}

void GuildBossTeamUILogic::GuildBossTeamChat::OnVoice(const PROTO_FLEET_BOSS::TSM_TEAM_VOICE& spoken) {
  VoiceRecord().AddVoice(spoken.role_id, spoken.DataStream);
}

void GuildBossTeamUILogic::changeTeamName() {   // when the field is left
  const auto team = OwnTeam();
  const std::string name = mTeamNameChange->Value();
  // Leaving the field without a change sends nothing, and neither does one who isn't the captain.
  if (!team || !IsCaptain() || name == ToText(team->team_name)) return;
  // An empty name has no words to check and is sent directly.
  if (name.empty()) return SendToServerBossTeamName(team->teamid, "");
  // The checked text comes back through a callback, so the team's id is copied into it and the
  // team needn't exist any more by then.
  TextShieldTool::ChekShiledWordText(
      name, [id = ToText(team->teamid)](const std::string& text) { SendToServerBossTeamName(id, text); });
}
void GuildBossTeamUILogic::OnUpdate() {
  mChatUI->VoiceRecord().UpdateRecord();
  const bool isSelected = mTeamNameChange->IsSelected();
  // The exchange stores the present state and returns that of the last frame, so the name is
  // handled once, in the frame where true turns to false. It has to stay on the left, or the state
  // would not be stored while the field is selected.
  if (std::exchange(inputSelected, isSelected) && !isSelected) changeTeamName();
}
