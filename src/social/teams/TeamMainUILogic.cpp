// The server counts ships and fuel once more when the captain starts.
#include "social/teams/TeamMainUILogic.h"

#include "core/doors/chat.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/match_modes.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/enumeration.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "match/modes/entry_rules.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdTeamMode.h"
#include "tables/StdTeamShipLimit.h"
#include "tables/StdWarship.h"
#include "ui/common/purchases.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
using namespace PROTO_CLIENT_TEAM;

// Runs the team's room: it draws the members, checks the ships against the mode's rule, and
// carries the captain's and the members' wishes to the server. The helpers below read
// Datas<Team>() afresh at each call, and an empty member list stands for having no team. The
// clicks here mostly send a request and change nothing themselves; the server's answer alters the
// store, and its signal leads back to ReloadDatas. The cooldown of the chat invitation is the
// exception: it is kept in the screen and counted down in OnUpdate.
static const TemplateOf<TeamMainUILogic> kTemplate{"TeamFrame"};
static const TemplateOf<TeamSelecrShipUILogic> kShips{"TeamShipFrame"};
static const TemplateOf<TeamMainInviteFrame> kInvitations{"TeamFriendsFrame"};

static const TSM_TEAM_INFO& OwnTeam() { return *Datas<Team>().TeamInfo; }
static bool IsInTeam() { return !OwnTeam().MemberInfo.empty(); }
static bool IsCaptain() { return Datas<Team>().METeamStatus == ETeamStatus_Header; }
static bool IsReady() { return Datas<Team>().METeamBattleStatus == ETeamBattleStatus_WaitingBattle; }
// Null when the player isn't on the list, so callers test it.
static Ref<TMemberInfo> Self() { return FindBy(OwnTeam().MemberInfo, &TMemberInfo::RoleID, Datas<Player>().RoleId()); }
static Row<StdTeamMode> Mode() { return FindMetaData<StdTeamMode>(int(Datas<Team>().TeamRoomMode)); }
// A battle mode of 0 is read as mode 1.
static std::uint32_t MatchMode() { return std::max<std::uint32_t>(Datas<Team>().TeamBattleMode, 1); }

void TeamMainUILogic::LoadResource() {
  constexpr int kWelcome = 59;   // of StdUiSound
  // Asked before the base class loads; a screen that is already set up stays silent.
  if (!IsInitUI()) UISoundPlayer::PlayUISound(kWelcome);
  Screen::LoadResource();
  // The function itself is handed over, not its answer of now, because the captaincy may change
  // while the screen is open.
  mChoice->mayOpen = IsCaptain;
  // Only asks the server. The choice is drawn anew when OnReceiveUpdateMode arrives.
  mChoice->onChosen = [](const StdTeamMode& mode) {
    SendToServerChangeMode(std::uint32_t(mode.battle_mode), std::uint32_t(mode.mode_id));
  };
}
void TeamMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The team may be gone by the time the screen is shown; then it leads back to the depot and
  // joins no voice channel.
  if (OwnTeam().MemberInfo.empty()) return OnClose();
  mChatUI->UpdateChatData();
  mChatUI->VoiceRecord().JoinVoiceChannel(OwnTeam().TeamId);
}
// Tells the server nothing, so the player remains a member. The depot is opened only if it isn't
// open already.
void TeamMainUILogic::OnClose() {
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}
void TeamMainUILogic::OnUpdate() {
  UpdateCD();
  mChatUI->VoiceRecord().UpdateRecord();
}
void TeamMainUILogic::ReloadDatas() {
  // Once the team is gone the last picture stays, rather than a room of free places.
  if (OwnTeam().MemberInfo.empty()) return;
  ShowMembers();
  RefreshShipLimit();
  UpdateBattleButtonStatus();
  mChoice->Show(Mode());
  const auto match = GetMatchModeData(MatchMode());
  mModeDesc->text = match ? match->TeamDesc : "";
  mChatInviteButton.SetActive(IsCaptain());
}

// Who is in it

void TeamMainUILogic::MemberItem::ShowMember(const TMemberInfo* member) {
  using namespace PROTO_SOCIAL_TEAM;
  const bool isCaptain = member && member->RoleID == OwnTeam().Captain_RoleId;
  // Set before the return below, so that a free place loses the button too. Only the captain sees
  // it, and not on himself.
  mCloseButton.SetActive(member && IsCaptain() && !isCaptain);
  if (!member) return UpdateItemData(nullptr);
  // When role data comes in, OnReceiveQueryRoleInfoBat draws the members again.
  RoleInList(member->RoleID);   // his looks
  // Turns this team's kind of record into the one the berth understands. What isn't named here
  // keeps its default.
  UpdateItemData(stTeamMember{.Role = stRole{.RoleID = member->RoleID, .RoleName = member->RoleName},
                              .Position = member->Position,
                              .WarshipStdID = member->WarshipStdID,
                              .WarshipRank = member->WarshipRank,
                              .IsCaptain = isCaptain,
                              .IsReady = member->Ready,
                              .IsElite = member->Elite == 1,
                              .Commander = stCommander{},
                              .Pokemon = stPokemon{}});
  const auto match = FindMetaData<StdRoomMatchMode>(int(MatchMode()));
  // Has to follow UpdateItemData, which would show the ship again. A level of 0 is let through as
  // unknown: with a min_level of 10, level 8 is stopped and 0 is not.
  if (match && member->level && int(member->level) < match->min_level) ShowThatHeCantSail();
}
// Skin and head stay as the base class found them; the rest is taken from the team's record, which
// is there even for a stranger. Score and ladder are replaced together, as they belong to each
// other.
SocialTeamMemberItem::Looks TeamMainUILogic::MemberItem::LooksOfMember() const {
  Looks looks = SocialTeamMemberItem::LooksOfMember();
  const auto member = FindBy(OwnTeam().MemberInfo, &TMemberInfo::RoleID, GetTeamMemberRoleID());
  if (!member) return looks;
  looks.rank = int(member->MilitaryRank);
  looks.frame = member->frameid;
  looks.score = member->LadderScore;
  looks.ladder = int(member->Ladder_type);
  looks.shipGroups = member->ship_collect;
  return looks;
}
void TeamMainUILogic::ShowMembers() {   // the captain first
  // A copy, so that sorting leaves the store's own order alone.
  auto members = OwnTeam().MemberInfo;
  Sort(members, [](auto& one, auto& other) {
    const auto place = [](const TMemberInfo& member) {
      // False sorts before true, so the captain comes first whatever his position; the others
      // follow by theirs.
      return std::pair(member.RoleID != OwnTeam().Captain_RoleId, member.Position);
    };
    return place(*one) < place(*other);
  });
  // Null past the end of the list, which ShowMember draws as a free place.
  const auto at = [&](std::size_t i) { return i < members.size() ? &*members[i] : nullptr; };
  constexpr std::size_t kMost = 30;   // cells, whatever the server says
  // A maximum of 0 still gives one place, the captain's; 5 gives his and four cells, 100 is cut to
  // 30.
  const std::size_t places = std::clamp<std::size_t>(OwnTeam().Max_Team_Count, 1, kMost);
  mCaptainItem->ShowMember(at(0));
  // The captain has a cell of his own, so cell 0 here shows member 1.
  mMembers.Fill(places - 1, [&](MemberItem& item, int i) { item.ShowMember(at(std::size_t(i) + 1)); });
  mMemberNumber->text = std::to_string(members.size());
  mTeamMaxNumber->text = Format("/{0}", places);
}
void TeamMainUILogic::MemberItem::OnClickInviteButton() {
  constexpr int kList = 58;   // of StdUiSound
  UISoundPlayer::PlayUISound(kList);
  Open<TeamMainInviteFrame>();
}
// Another's berth opens his card beside his face. The player's own opens the choice of ships, but
// not while he is ready: he has to cancel that first.
void TeamMainUILogic::MemberItem::OnClickSelectShipButton() {
  if (GetTeamMemberRoleID() != Datas<Player>().RoleId())
    return ShowClickPlayerCheckInfo(GetUIGameObject(*mRoot, "Member/Face"), GetTeamMemberRoleID(), 0);
  if (!IsReady()) Open<TeamSelecrShipUILogic>();
}

// Type 1 is counted at index 0. Two ships of type 2 and one of type 5 give 0, 2, 0, 0, 1. Members
// without a known ship, and ships of other types, are left out.
static List<int> CountShips() {   // of the first five types, as the rules of these teams have them
  List<int> counts(5);
  for (const auto& member : OwnTeam().MemberInfo)
    if (const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
        ship && ship->type >= 1 && ship->type <= int(counts.size()))
      ++counts[ship->type - 1];
  return counts;
}
// The rule depends on the number of members as well as on their ships, so it is shown anew at
// every reload. OnClickReadyButton relies on its bIsEnough.
void TeamMainUILogic::RefreshShipLimit() {
  mShipRule->Show(int(Datas<Team>().TeamRoomMode), int(Datas<Team>().TeamBattleMode), int(OwnTeam().MemberInfo.size()),
                  CountShips());
}

// Into battle

bool TeamMainUILogic::CanStart() const {
  const auto self = Self();
  // The captain himself needs a ship but no ready mark, so one who is alone with a ship can start.
  return self && self->WarshipStdID && std::ranges::all_of(OwnTeam().MemberInfo, [&](const auto& member) {
           return member->Ready || member->RoleID == self->RoleID;
         });
}
void TeamMainUILogic::UpdateBattleButtonStatus() {   // dim, it still tells what is missing
  // The ship rule doesn't dim the button; breaking it is answered by a toast at the click.
  const bool isDim = IsCaptain() && !CanStart();
  mReadyButton->SetState(isDim ? Button::State::Disabled : Button::State::Normal, true);
  mReadyButton.SetText(Localise(IsCaptain() ? "ID_Main_StartBattle"
                                : IsReady() ? "ID_Team_CancelReady"
                                            : "ID_Team_ReadyBattle"));
}
void TeamMainUILogic::OnClickReadyButton() {
  constexpr int kStart = 61;   // of StdUiSound
  const auto self = Self();
  if (!self) return;
  // Comes before the checks, so that taking the word back needs neither fuel nor a fitting ship.
  if (!IsCaptain() && IsReady()) return SendToServerCancelReady();
  if (const auto match = GetMatchModeData(MatchMode())) {
    // Set before CheckEngery below, so that the fuel check follows the match now chosen.
    Datas<Currencies>().EngeryConsume = FuelFor(*match);
    if (self->WarshipStdID && !MayPlay(*match, int(self->WarshipStdID), true)) return;
  }
  if (GameUtil::CheckEngery()) return ShowEngeryTipsUI();
  // Members are done here; the ship rule and the start concern the captain alone.
  if (!IsCaptain()) return SendToServerReady();
  if (!mShipRule->bIsEnough()) return ShowToast(Localise("ID_eError_Team_ShipLimit_Error"));
  UISoundPlayer::PlayUISound(kStart);
  SendToServerMatchNeter();
}
// A member leaves at once. The captain's exit breaks up the whole team, so he is asked first.
void TeamMainUILogic::OnClickExitButton() {
  if (!IsCaptain()) return SendToServerOuitTeam();
  ShowDialog(
      DialogData(Localise("ID_Team_DisbandTeam"), Localise("ID_OK"), SendToServerDisbandTeam, Localise("ID_Cancel")),
      IsInTeam);
}
void TeamMainUILogic::OnReceiveResult(const TSM_RESULT& result) {   // whose ships the chosen mode doesn't take
  // Success, and a failure that names nobody, pass without a dialog.
  if (result.type == EResult_Succ || result.param.empty()) return;
  const std::string names = Enumerate({result.param.begin(), result.param.end()});
  ShowDialog(DialogData(Localise("ID_Team_UpdateModeDesc", names), Localise("ID_OK")), IsInTeam);
}

// A call to all who read the chat, as a line of the server's own and as a card of the chat service: it tells which
// ships are still wanted.
static void PostInvitation(const TCM_CHAT_INVITE& call) {
  using namespace CHAT_SERVICE;
  TeamInviate card{.TeamID = OwnTeam().TeamId,
                   .TeamMode = Datas<Team>().TeamRoomMode,
                   .MemberCount = std::uint32_t(OwnTeam().MemberInfo.size())};
  // Taken from the call just sent, so that the card and the server's line name the same ships.
  for (const auto& lack : call.ShipLimit)
    card.ShipLimit.push_back(TeamInviateShipLimit{.WarshipType = lack->WarShipType, .Number = lack->Number});
  SocialChatSubSystem::SendCoustomMessage(SocialChatChannel_SERVER, SocialChatType::TEAMINVATE, card,
                                          {.isSilent = true});
}
void TeamMainUILogic::OnClickChatInviteBtn() {
  // A time from 0 on means that the wait is still running; UpdateCD sets it back to -1.
  if (mInvitedAt >= 0) return;
  mInvitedAt = gClock.seconds;
  TCM_CHAT_INVITE call{.Text = ""};
  // Looked up for the present number of members, so the call asks for what a team of this size
  // lacks.
  const auto rule = GetTeamShipLimitData(int(Datas<Team>().TeamRoomMode), int(Datas<Team>().TeamBattleMode),
                                         int(OwnTeam().MemberInfo.size()));
  const auto counts = CountShips();
  // Without a rule the loop doesn't run and the call goes out without wishes. With a min_amount of
  // 2 and one such ship present, 1 is asked for; a type with enough ships isn't mentioned.
  for (int type = 1; rule && type <= int(counts.size()); ++type)
    if (const int lacking = NumberedColumn(rule, "min_amount", type) - counts[type - 1]; lacking > 0)
      call.ShipLimit.push_back(TWARSHIP_LIMIT{.WarShipType = std::uint32_t(type), .Number = std::uint32_t(lacking)});
  SendToServerChatInvite(call);
  PostInvitation(call);
}
void TeamMainUILogic::UpdateCD() {
  const double left = mInvitedAt < 0 ? 0 : mInvitedAt + TeamInvoteCDTime() - gClock.seconds;
  if (left <= 0) mInvitedAt = -1;
  mChatInviteButton.SetText(left > 0 ? Localise("ID_SendInviteWaiting", int(left)) : Localise("ID_Team_ChatInvite"));
}

// The ship he brings

std::uint32_t TeamSelecrShipUILogic::OwnTeamMode() const { return Datas<Team>().TeamRoomMode; }
// 0 when the player is no longer on the list or has chosen no ship.
std::uint32_t TeamSelecrShipUILogic::OwnShip() const { return Self() ? Self()->WarshipStdID : 0; }
void TeamSelecrShipUILogic::OnClickSureOk() {
  // With nothing chosen the window just closes. Otherwise the new ship appears once the server has
  // confirmed it and OnReceiveUpdateWarship comes.
  if (mDefaultShip) SendToServerChangeWarship(mDefaultShip->StdWarshipID());
  Close();
}
