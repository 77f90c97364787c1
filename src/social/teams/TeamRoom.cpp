// Draws the team as it stands in the store, and sends what its members want.
#include "social/teams/TeamRoom.h"

#include "core/doors/chat.h"
#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/depot_stage.h"
#include "core/stages/where.h"
#include "core/text/durations.h"
#include "core/text/text_shield.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialTeamMemberInfo.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdTeamCtrl.h"
#include "teams/TeamInviteUILogic.h"
#include "teams/live_voice.h"
#include "ui/framework/ui_manager.h"
using PROTO_SOCIAL_TEAM::stTeam;
using PROTO_SOCIAL_TEAM::stTeamMember;

// Shows the team held in SocialTeam and turns touches into requests, keeping for itself little
// more than clocks, the queue of newcomers and the name field. Requests change nothing here
// directly: news of the team comes in through OnReceiveTeamInfo and OnReceiveTeamJoin, which
// redraw by ReloadDatas. OnUpdate drives what depends on time: the pause between invitations, the
// search clock, the greetings and the sending of a new name. The team may vanish between two
// steps, so OwnTeam is asked anew instead of being stored. ShowTeamRoom and LeaveTeamRoom pick the
// screen by the type of team.
Ref<stTeam> TeamRoom::OwnTeam() {
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  return info ? info->Team : nullptr;
}
static bool IsInTeam() { return Datas<SocialTeam>().SocialTeamInfo && Datas<SocialTeam>().SocialTeamInfo->Team; }
bool TeamRoom::IsCaptain() { return Datas<SocialTeam>().SocialTeamIsCaptain(Datas<Player>().RoleId()); }
// Null when the player has no seat, so callers test it before reading.
static Ref<stTeamMember> OwnSeat() { return Datas<SocialTeam>().GetSocialTeamMemberInfo(Datas<Player>().RoleId()); }
static bool IsOperation(const stTeam& team) { return team.Team_Type == PROTO_SOCIAL_TEAM::ETeamType_PVE; }
static bool IsFull(const stTeam& team) { return team.Members.size() >= team.Member_CountMax; }
static Row<StdTeamCtrl> ControlOf(const stTeam& team) { return FindMetaData<StdTeamCtrl>(int(team.Team_Ctrl_ID)); }

// In and out

// By ETeamType; the first one for teams without a type.
static const char* const kRooms[] = {"TeamMainUILogic", "SocialPVPTeamUILogic", "SocialPveTeamUILogic"};

static void ShowPartysRoom() {   // on top of whatever is open, but for what would come back over it
  constexpr int kBehindHisPage = 1;
  CloseByName("BattleReportUILogic");
  // The exchange reads the state and clears it in one step, so the chat is closed for the page it
  // belongs to and the mark doesn't outlast this call.
  if (std::exchange(Datas<LobbyFlags>().MemberInfoDetialState, 0) == kBehindHisPage) CloseByName("SocialChatUILogic");
  OpenByName(kRooms[0]);
}
void ShowTeamRoom() {
  const int type = Datas<SocialTeam>().GetSocialETeamType();
  // The type is an index into kRooms, so anything outside it has to leave before the first use.
  if (type < 0 || type >= int(std::size(kRooms))) return;
  if (type == 0 && Datas<Team>().TeamInfo->MemberInfo.empty()) return;
  const bool isInLobby = IsInLobby() && DepotStage::DepotReady;
  // Outside the lobby, or before the depot is ready, no room is opened; the flag is what remains
  // of the call.
  if (!isInLobby) return void(Datas<Team>().MInitTeam = true);
  // Must come before PopAllUIS, which would otherwise sweep away a room that is already open.
  if (IsOpenByName(kRooms[type])) return;
  if (type == 0) return ShowPartysRoom();
  Datas<LobbyFlags>().MemberInfoDetialState = 0;   // the chat that led here doesn't come back
  GameManager::UIManager().PopAllUIS();
  const bool isOperation = type == PROTO_SOCIAL_TEAM::ETeamType_PVE;   // it opens also over a question
  // Asked after PopAllUIS, so only a question still open then holds back the room.
  if (isOperation || !IsOpenByName("DialogUILogic")) OpenByName(kRooms[type]);
}
void LeaveTeamRoom() {
  LiveVoice::LeaveCompany();
  for (const char* room : {kRooms[0], kRooms[1], kRooms[2], "GuildBossTeamUILogic"}) {
    if (!IsOpenByName(room)) continue;
    CloseByName("GamePlayerBattleDataShowUILogic");
    // Goes through the screen's own OnClose, by which a TeamRoom also brings back the screen below
    // it.
    UIByName(room)->OnClose();
  }
}

void TeamRoom::OnOpen(const Any&) {
  mTeamNameChange->Set("");
  // Forgetting the last name makes the next ReloadDatas write the team's name into the field that
  // was just emptied.
  mNameToldLast.clear();
}
void TeamRoom::ShowUI(const Any& param) {
  // Cleared before Welcome below, or the player's own greeting would be lost with the old ones.
  mNewcomers.clear();
  mGreetingLeft = 0;
  Screen::ShowUI(param);
  mGreeting.SetActive(false);
  // Has to stand before the lines that read the TeamID.
  if (!OwnTeam()) return OnClose();
  // The exchange takes the mark away, so the player's own arrival is greeted once and not at every
  // showing.
  if (std::exchange(Datas<SocialTeam>().IsNewcomer, false)) Welcome(Datas<Player>().RoleId());
  mChatUI->UpdateChatData();
  mChatUI->VoiceRecord().JoinVoiceChannel(OwnTeam()->TeamID);
  SendToServerGetMatchServerList();
}
void TeamRoom::OnClose() {   // the team stays together
  Close();
  if (!IsOpenByName(ScreenBelow())) OpenByName(ScreenBelow());
}

void TeamRoom::ShowInvitePlayerFrame() { Open<SocialPveInvitePlayerFrame>(); }
void TeamRoom::ShowTeamMemberInfo(const std::string& roleId) {
  // The member's page gets a way back into this room's chat: a name given to it lands in the input
  // as a mention.
  Open<SocialTeamMemberInfo>(
      SocialTeamMemberInfo::Shown{roleId, [this](const std::string& name) { ChatPrivateFriend(name); }});
}
void TeamRoom::ChatPrivateFriend(const std::string& name) { mChatUI->SetChatContentInput("@" + name + " "); }

// What it shows

void TeamRoom::ReloadDatas() {
  const auto team = OwnTeam();
  if (!team) return;
  UpdateMemberInfo();
  ShowBattle(*team);
  UpdateOtherButton();
  const std::string name = team->Team_Name;
  // A name from the server isn't written while the player is typing. The selection is tested
  // first, so mNameToldLast then keeps its old value: told A, B arrives during typing, and the
  // first reload after the field is left still sees a difference and writes B.
  if (!mTeamNameChange->IsSelected() && std::exchange(mNameToldLast, name) != name) mTeamNameChange->Set(name);
  // The exchange stores the present id and returns the former one, so this is true for the first
  // team shown as well as for a change of teams.
  const bool isOther = std::exchange(mTeamId, ToText(team->TeamID)) != ToText(team->TeamID);
  // A negative mSearchBegan means that no search is shown. A search already running keeps its
  // start through reloads; it begins anew for another team or after a pause.
  if (!team->IsOpenSearchMember || IsFull(*team))
    mSearchBegan = -1;
  else if (isOther || mSearchBegan < 0)
    BeginSearch();
}
void TeamRoom::BeginSearch() {
  // The wait for the next member also counts from here, and the question about a long wait may be
  // put again.
  mSearchBegan = mLastCame = gClock.seconds;
  mIsLongWaitTold = false;
}

// The captain first, then the player himself, then the others by their places.
static List<Ref<stTeamMember>> OnMemberSort(const stTeam& team) {
  List<Ref<stTeamMember>> members = team.Members;
  // False sorts before true, hence the negated flags. A captain at place 3 comes before the player
  // at place 1, and he before another member at place 0; the place decides only among those left.
  const auto place = [](const stTeamMember& member) {
    const bool isSelf = ToText(member.Role->RoleID) == Datas<Player>().RoleId();
    return std::tuple(!member.IsCaptain, !isSelf, member.Position);
  };
  Sort(members, [&](auto& one, auto& other) { return place(*one) < place(*other); });
  return members;
}
void TeamRoom::UpdateMemberInfo() {
  const auto team = OwnTeam();
  if (!team) return;
  const auto members = OnMemberSort(*team);
  // Places beyond the members give null, which is how a berth learns that it is empty.
  const auto at = [&](std::size_t place) { return place < members.size() ? members[place] : nullptr; };
  // Relies on the order of OnMemberSort, which puts the captain at index 0; the berths below begin
  // at index 1.
  mCaptainItem->UpdateItemData(at(0));
  // The captain has an item of his own, so a team of 4 needs 3 berths. The maximum with 1 comes
  // before the subtraction because the count is unsigned: 0 would wrap round to a huge number
  // instead of giving no berths.
  mMembers.Fill(std::max<std::size_t>(team->Member_CountMax, 1) - 1,
                [&](Berth& berth, int i) { berth.UpdateItemData(at(std::size_t(i) + 1)); });
  mMemberNumber->text = std::to_string(members.size());
  mTeamMaxNumber->text = Format("/{0}", team->Member_CountMax);
}

// Expects a team; ReloadDatas has tested it before calling.
void TeamRoom::UpdateOtherButton() {
  const auto team = OwnTeam();
  const auto self = OwnSeat();
  const auto control = ControlOf(*team);
  const bool isCaptain = IsCaptain(), isReady = self && self->IsReady;
  mSendInviteButton.SetActive(isCaptain && IsOpenToOthers());
  // A team without a row in StdTeamCtrl gets no search button, just like one whose row forbids it.
  mFindMemberButton.SetActive(isCaptain && IsOpenToOthers() && !IsFull(*team) && control &&
                              control->CanSearchMember > 0);
  mFindMemberButton.SetText(
      Localise(team->IsOpenSearchMember ? "ID_SocialTeamPVECancelSearch" : "ID_SocialTeamPVESearchMember"));
  // One button with three meanings, in step with OnClickReadyButton: the captain starts the
  // battle, a member takes back his readiness or declares it.
  mReadyButton.SetText(Localise(isCaptain ? "ID_SocialTeamPVEStartBattle"
                                : isReady ? "ID_SocialTeamPVEEndReady"
                                          : "ID_SocialTeamPVEStartReady"));
  // Being ready settles a member's ship, so his preparation is hidden until he takes it back. The
  // captain keeps it. A WarshipStdID of 0 means no ship to prepare.
  mReadyUIShow.SetActive(GamePlayerBattleDataShowUILogic::IsOpen() && self && self->WarshipStdID &&
                         (isCaptain || !isReady));
  mTeamNameChange.SetActive(isCaptain);
  // Comes last, when it is settled which buttons are shown, so that the grid can close the gaps.
  mButtonGrid->Get<Grid>()->Reposition();
}

void TeamRoom::Berth::OnClickSelectShipButton() {
  auto& room = Owner<TeamRoom>();
  // The seat of another opens his page; only the player's own goes on to the ship choice, which a
  // member has while he isn't ready and the captain has at any time.
  if (GetTeamMemberRoleID() != Datas<Player>().RoleId()) return room.ShowTeamMemberInfo(GetTeamMemberRoleID());
  if (mInfo->IsCaptain || !mInfo->IsReady) room.ShowSelectShipFrame();
}

// Who comes

void TeamRoom::OnReceiveTeamInfo() { ReloadDatas(); }
void TeamRoom::OnReceiveTeamJoin(const Ref<stTeamMember>& member) {
  ReloadDatas();
  mLastCame = gClock.seconds;
  // ReloadDatas ran first and has set mSearchBegan to -1 if this member filled the team, so no new
  // search starts then. In an operation the shown clock returns to 0; in other teams it runs on
  // and only mLastCame moves.
  if (mSearchBegan >= 0 && IsOperation(*OwnTeam())) BeginSearch();   // for the next one
  Welcome(member->Role->RoleID);
}
void TeamRoom::Welcome(const std::string& roleId) { mNewcomers.push_back(roleId); }

// Runs every frame and greets one newcomer at a time; the others wait in the queue in the order
// they came.
void TeamRoom::GreetNext() {
  constexpr float kCrossing = 1.8f, kPatience = 3, kWay = 1300;   // seconds; pixels
  constexpr int kArrival = 62;                                    // of StdUiSound
  // Counts the present greeting down and stops here until its time is used up. When none is on
  // show the countdown is skipped and the next in line is taken.
  if (mGreetingLeft > 0 && (mGreetingLeft -= gClock.delta) > 0) return;
  mGreeting.SetActive(false);
  if (mNewcomers.empty()) return;
  const std::string role = mNewcomers.front();
  const bool isKnown = Datas<Friends>().SocialOtherPlayerInfo.Contains(role);
  // Waits up to 3 seconds, added up over the frames, for the data of the first in line. He stays
  // in the queue meanwhile, so those behind him wait too. After that he is greeted with face 1 and
  // without a known skin.
  if (!isKnown && (mUnknownFor += gClock.delta) < kPatience) return;   // who he is may still arrive
  mUnknownFor = 0;
  mNewcomers.erase(mNewcomers.begin());
  const auto member = Datas<SocialTeam>().GetSocialTeamMemberInfo(role);
  if (!member) return;   // he has left again
  const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(role);
  const auto skin = FindMetaData<StdHeadSkin>(known && *known ? int((*known)->HeadSkinStdid) : 0);
  GameUtil::CreateParticle(mGreetingEffect, skin ? skin->SkinGetInSpcEffects : "");
  // A HeadIcon of 0 is raised to 1, the same face that an unknown player gets.
  mGreetingFace->path = GameUtil::BigHeadIcon(known && *known ? std::max(int((*known)->HeadIcon), 1) : 1);
  mGreetingText->text = ToText(member->Role->RoleName) + Localise("ID_Sundrel_HeadSkin_Getin");
  mGreetingLeft = kCrossing;
  mGreeting.SetActive(true);
  // Starts 1300 pixels to the left and slides to the middle in 0.3 seconds. Of the 1.8 seconds of
  // a greeting, about 1.5 are left for reading it.
  mGreeting->position.x = -kWay;
  TweenPosition::Begin(*mGreeting, 0.3f, {0, mGreeting->position.y, 0});
  UISoundPlayer::PlayUISound(kArrival);
}

// What its members do

static bool HasAgreed() {   // to sail at once
  const bool* answer = Datas<SocialTeam>().SocialPVETeamCofirmDic.TryGet(Datas<Player>().RoleId());
  // No answer yet and a refusal count the same: only a stored true is consent.
  return answer && *answer;
}
void TeamRoom::OnClickReadyButton() {
  const auto team = OwnTeam();
  // MayGetReady is asked before the roles part, so the captain's start has to pass it too.
  if (!team || !MayGetReady(*team)) return;
  if (IsCaptain()) return StartBattle(*team);
  // Who has agreed to sail can no longer change his readiness by this button.
  if (HasAgreed()) return;
  if (Datas<SocialTeam>().SocialTeamMemberIsReady(Datas<Player>().RoleId()))
    SendToServerSocialTeamUnReady();
  else
    SendToServerSocialTeamReady();
}

void TeamRoom::OnClickExitButton() {
  const auto team = OwnTeam();
  if (!team) return OnClose();
  if (!IsCaptain()) {
    // Consent binds a member only outside operations; there he may quit even after agreeing.
    if (!IsOperation(*team) && HasAgreed()) return ShowToast(Localise("ID_CaptionCofirmTrueCanNotKick"));
    return SendToServerSocialTeamQuit();
  }
  // A captain alone is asked about disbanding, one with company about leaving the team to another.
  const bool isAlone = team->Members.size() == 1;
  ShowDialog(DialogData(Localise(isAlone ? "ID_Team_DisbandTeam" : "ID_SocialTeamPVEExitCaptainChange"),
                        Localise("ID_OK"), {this, &TeamRoom::QuitTeam}, Localise("ID_Cancel")),
             IsInTeam);
}
void TeamRoom::QuitTeam() {
  // Looks at the team again, since it may have changed while the question stood open. If the
  // captain was alone when asked and somebody joined before he confirmed, the size is now 2, and
  // he quits instead of deleting the team under the newcomer.
  const auto team = OwnTeam();
  if (!team) return;
  if (team->Members.size() > 1)
    SendToServerSocialTeamQuit();
  else
    SendToServerSocialTeamDelete(team->TeamID);
}

// To players of all servers, as a card that leads into the team.
static void PostInvitation(const stTeam& team, const PROTO_SOCIAL_TEAM::stTeamChatInfo& call) {
  using namespace CHAT_SERVICE;
  // What concerns the team is read from team, what concerns its captain from call, so the fleet
  // has to be filled in before this runs.
  SocialChatSubSystem::SendCoustomMessage(SocialChatChannel_ALL, SocialChatType::SOCIALTEAMINVATE,
                                          SocialTeamInviate{.TeamID = team.TeamID,
                                                            .TeamType = std::uint32_t(team.Team_Type),
                                                            .TeamMode = team.Team_Mode,
                                                            .MemberCountMax = team.Member_CountMax,
                                                            .PveID = call.PVEID,
                                                            .Captaion = RoleInfoExt{.VipLevel = call.VipLv,
                                                                                    .RoleId = team.Captain_RoleID,
                                                                                    .FleetName = call.FleetName,
                                                                                    .FleetPos = call.FleetJob,
                                                                                    .FleetLevel = call.FleetLevel,
                                                                                    .RoleTitleId = call.RoleTitleStdID},
                                                            .MatchMode = team.Match_Mode,
                                                            .MemberCount = std::uint32_t(team.Members.size()),
                                                            .TeamName = team.Team_Name},
                                          {.isSilent = true});
}
void TeamRoom::OnClickSendInviteButton() {
  const auto team = OwnTeam();
  const auto role = Datas<Player>().PlayerInfo;
  // A time of 0 or more means that the pause still runs; UpdateCD sets it back to -1 when it is
  // over.
  if (mInvitedAt >= 0 || !team || !role) return;
  mInvitedAt = gClock.seconds;
  // The VIP level is held at 0 or above before the cast, since a negative one would become a huge
  // unsigned number. PVEID and Team_Name are filled for operations alone.
  PROTO_SOCIAL_TEAM::stTeamChatInfo call{.TeamID = team->TeamID,
                                         .Team_Type = team->Team_Type,
                                         .Team_Mode = team->Team_Mode,
                                         .Match_Mode = team->Match_Mode,
                                         .Member_CountMax = team->Member_CountMax,
                                         .Member_Count = std::uint32_t(team->Members.size()),
                                         .Captain_RoleID = team->Captain_RoleID,
                                         .LadderScore = std::uint32_t(role->LadderScore),
                                         .VipLv = std::uint32_t(std::max(Datas<Player>().PlayerVIPLevel, 0)),
                                         .RoleTitleStdID = role->RoleTitleStdID,
                                         .FleetName = "",
                                         .PVEID = IsOperation(*team) ? team->Team_Mode : 0,
                                         .Ladder_type = ELadderType_All,
                                         .Team_Name = IsOperation(*team) ? ToText(team->Team_Name) : ""};
  if (DoubleLadderIsOpen()) {
    // Shows the better of the two scores together with its ladder. Team 1200 and single 1500 give
    // 1500 and the single ladder; equal scores count as the team's.
    const bool isBetterAlone = role->LadderScore_team < role->LadderScore_single;
    call.LadderScore = std::uint32_t(isBetterAlone ? role->LadderScore_single : role->LadderScore_team);
    call.Ladder_type = isBetterAlone ? ELadderType_Single : ELadderType_Team;
  }
  // Without a fleet the name stays empty. This must precede both sendings below, as they use the
  // same call.
  if (const auto fleet = Datas<Guild>().GuildInfo) {
    call.FleetJob = std::uint32_t(Datas<Guild>().GetGuildMemberJob(Datas<Player>().RoleId()));
    call.FleetLevel = fleet->level;
    call.FleetName = ToText(fleet->name);
  }
  SendToServerSocialTeamChatInvite(call);
  PostInvitation(*team, call);
}
float TeamRoom::PauseBetweenCalls() const { return TeamInvoteCDTime(); }
void TeamRoom::UpdateCD() {
  // Called at 100 with a pause of 30, the button shows 18 at 112. The number is cut and not
  // rounded, so the last second reads 0. At nothing left the time goes back to -1, and the button
  // works again.
  const double left = mInvitedAt < 0 ? 0 : mInvitedAt + PauseBetweenCalls() - gClock.seconds;
  if (left <= 0) mInvitedAt = -1;
  mSendInviteButton.SetText(left > 0 ? Localise("ID_SendInviteWaiting", int(left))
                                     : Localise("ID_SocialTeamPVESendInvite"));
}

void TeamRoom::OnClickFindMemberButton() {
  // Asks for the opposite of the present state, so one button both begins and ends the search. The
  // test for the captain is repeated here because the question about a long wait calls this too.
  if (const auto team = OwnTeam(); team && IsCaptain()) SendToServerSocialSearchMember(!team->IsOpenSearchMember);
}
void TeamRoom::UpdateFindMember() {
  constexpr int kPatience = 15;   // seconds
  mFindMemberIng.SetActive(mSearchBegan >= 0);
  if (mSearchBegan < 0) return;
  mFindTimeValue->text = GameUtil::FormatTimerStringMinuteSecond(int(gClock.seconds - mSearchBegan));
  // Measured from the last arrival and not from the start of the search, so each newcomer puts the
  // question off even where the shown clock runs on.
  const bool isLong = int(gClock.seconds - mLastCame) >= GameUtil::GetStdGlobalVariablesInt(Variable::LongSearch, 0);
  // Another open question merely delays this one: the mark isn't set yet, so the next frames try
  // again.
  if (mIsLongWaitTold || !IsCaptain() || !isLong || IsOpenByName("DialogUILogic")) return;
  // Set before the dialog is shown; without it the question would come back once it is closed, for
  // as long as the wait stays long.
  mIsLongWaitTold = true;
  // In an operation the call that ends the search belongs to the second answer, in other teams to
  // the first, so the two dialogs can't simply share their arguments.
  if (IsOperation(*OwnTeam()))   // who says nothing gives up
    return ShowDialog(DialogData(Localise("ID_TeamWaitMemberLongTime"), Localise("ID_TeamWaitMemberLongTimeDEs2"), {},
                                 Localise("ID_TeamWaitMemberLongTimeDEs1"), {this, &TeamRoom::OnClickFindMemberButton},
                                 "", 4, true, kPatience),
                      IsInTeam);
  ShowDialog(DialogData(Localise("ID_TeamWaitMemberLongTime"), Localise("ID_TeamWaitMemberLongTimeDEs1"),
                        {this, &TeamRoom::OnClickFindMemberButton}, Localise("ID_TeamWaitMemberLongTimeDEs2")),
             IsInTeam);
}

void TeamRoom::OnClickPreparation() {
  if (const auto self = OwnSeat(); self && self->WarshipStdID) Prepare(int(self->WarshipStdID));
}
void TeamRoom::ChangeTeamName() {   // when the field is left
  const auto team = OwnTeam();
  const std::string name = mTeamNameChange->Value();
  // A field left without a change sends nothing, because its text still equals the stored name.
  if (!team || !IsCaptain() || name == ToText(team->Team_Name)) return;
  // An empty name has no words to check and goes out directly, without the shield.
  if (name.empty()) return SendToServerChangeTeamName("");
  // What is sent is the text the shield hands back, not the one in the field. It comes through a
  // callback, so nothing after this line may count on the name having been sent.
  TextShieldTool::ChekShiledWordText(name, [](const std::string& text) { SendToServerChangeTeamName(text); });
}

void TeamRoom::OnUpdate() {
  UpdateCD();
  UpdateFindMember();
  GreetNext();
  mChatUI->VoiceRecord().UpdateRecord();
  const bool isSelected = mTeamNameChange->IsSelected();
  // The exchange keeps this frame's state and returns the last one, so the condition holds in just
  // the one frame after the field is left. That sends a new name once, not at every letter or
  // every frame.
  if (std::exchange(mWasNameSelected, isSelected) && !isSelected) ChangeTeamName();
}
