// Draws everything anew at each change of the room.
#include "match/rooms/BattleRoomMainUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/doors/profile.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoomBet.h"
#include "teams/voice_marks.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Shows the room that the player is in and turns his clicks into requests to the server. The state
// lives in the shared BattleRoom data; a change there leads to ReloadDatas, which draws the sides,
// rules, stake, buttons and own ship again. Clicks mostly send a message and leave the data alone,
// so the page changes when the room does. CheckShip is an exception and clears the ship locally
// too. Kind() is empty without a room, which makes it the usual guard before RoomData is read.
static const TemplateOf<BattleRoomMainUILogic> kTemplate{"BattleRoomFrame"};
static const TemplateOf<BattleRoomInviteUILogic> kInvite{"SimpleInvitePlayerFrame"};
static const TemplateOf<RoomShipSelectPanel> kShips{"SelectShipFrame"};

static BattleRoom& Own() { return Datas<BattleRoom>(); }
static std::string SelfId() { return Datas<Player>().RoleId(); }
static bool IsOwner() { return Own().IsRoomOwner(SelfId()); }
static Row<StdGlobalRoom> Kind() {
  return Own().RoomData ? FindMetaData<StdGlobalRoom>(int(Own().RoomData->stdIndex)) : Row<StdGlobalRoom>();
}

// In and out

void ShowRoomMainUILogic() {
  // A page that is already open is left as it is, so repeated calls don't open it again.
  if (!IsOpenByName("BattleRoomMainUILogic")) Open<BattleRoomMainUILogic>();
}
void LeaveBattleRoom() {
  // Comes before the early return, since he may be in the room's voice channels without having its
  // page open.
  LiveVoice::LeaveCompany();
  if (!IsOpenByName("BattleRoomMainUILogic")) return;
  for (const char* above : {"BattleRoomInviteUILogic", "RoomShipSelectPanel"}) CloseByName(above);
  // Read before Close, because afterwards the page is no longer visible. The hall opens only if he
  // was looking at the room; if another page covered it, he isn't pulled away from there.
  const bool isShown = GetUI<BattleRoomMainUILogic>().IsVisible();
  GetUI<BattleRoomMainUILogic>().Close();
  if (isShown) OpenByName("BattleRoomListMainUILogic");
}

void BattleRoomMainUILogic::LoadResource() {
  Screen::LoadResource();
  mChoices->mayChange = IsOwner;
  mChoices->onKind = [](const Row<StdGlobalRoom>& kind) {
    // Picking the kind that the room already has sends nothing. The size below is compared in the
    // same way.
    if (int(Own().RoomData->stdIndex) != kind->ID) SendToServerChangeBattleMode(std::uint32_t(kind->ID));
  };
  mChoices->onSize = [](int size) {
    if (int(Own().RoomData->NumLevel) != size) SendToServerRoomChangeNumPlayer(size);
  };
}
void BattleRoomMainUILogic::ShowUI(const Any& param) {
  // A menu left open from the last visit may belong to somebody who has gone, so the page starts
  // without it.
  mRoomOperatingPanel->Close();
  SendToServerIntoHall();
  Screen::ShowUI(param);
  // Without a room there is nothing to draw, and CheckShip could find no member, so the page
  // leaves at once.
  if (!Own().RoomData) return OnClose();
  mRoomChat->UpdateChatData();
  CheckShip();
}
void BattleRoomMainUILogic::OnClose() {
  Close();
  // Sends no request to quit: the seat in the room is kept, and the hall leads back to it.
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}

// A ship that he hasn't got any more stays behind.
void BattleRoomMainUILogic::CheckShip() {
  const auto self = Own().GetRoomMemberInfo(SelfId());
  // Nothing to do if he has no seat, or if he still owns the ship that the room has him down for.
  if (!self || Datas<Warships>().GetWarship(int(self->WarshipStdID))) return;
  // Cleared here at once, so the next drawing shows no ship without waiting for the server. The
  // server is then told of the ship and that he isn't ready, as he can't be ready with a ship he
  // doesn't have.
  self->WarshipStdID = 0;
  SendToServerRoomChangeWarship(0);
  SendToServerMemReady(false);
}
void BattleRoomMainUILogic::CheckSwicthVoiceChannel() {   // each side talks by itself, and all together
  // Indexed by side: 1 to 3 are the teams, and 0, for no side, is never used because of the check
  // below.
  static constexpr const char* kSides[] = {"", "TeamA", "TeamB", "TeamC"};
  const int side = Own().GetMyRoomTeamType();
  const std::string room = ToText(Own().RoomData->RoomId);
  // In room 57, a player of TeamA joins "57_TeamA" for his side and "57" for everybody.
  if (side) mRoomChat->VoiceRecord().JoinVoiceChannels(Format("{0}_{1}", room, kSides[side]), room);
}

// What it shows

void BattleRoomMainUILogic::ReloadDatas() {
  // Also covers the case of no room at all. The methods called below read RoomData and the kind
  // without checks of their own, so this has to stay first.
  if (!Kind()) return;
  mUpRoomID->text = Localise("ID_Room_RoomId", ToText(Own().RoomData->RoomId));
  UpdataTeamInfo();
  UpdataBattleMode();
  UpdataGuaranty();
  UpdataIsRoomOwner();
  mRoomPlayer->UpdateItemData();
  // If the member whose menu is open has left the room, the menu closes, as its actions would name
  // somebody who isn't there.
  if (!Own().GetRoomMemberInfo(mRoomOperatingPanel->RoleId())) mRoomOperatingPanel->Close();
  CheckSwicthVoiceChannel();
}
void BattleRoomMainUILogic::UpdataTeamInfo() {   // for a stake, each side hides its ships from the other
  const auto& room = *Own().RoomData;
  const bool isSparring = Kind()->PlayMode == RoomMode_Sparring;
  const int side = Own().GetMyRoomTeamType(), seats = int(room.NumLevel);
  // The last argument tells whether the ships may be seen. In a challenge, a player of TeamA
  // passes true here and false for TeamB; an onlooker passes false for both.
  mBlueTeam->UpdataInfo(TeamA, *room.TeamA, seats, isSparring || side == TeamA);
  mRedTeam->UpdataInfo(TeamB, *room.TeamB, seats, isSparring || side == TeamB);
}
void BattleRoomMainUILogic::UpdataBattleMode() {
  const auto kind = Kind();
  mModeTitle->text =
      Localise(kind->PlayMode == RoomMode_Challenge ? "ID_RoomCreate_RoomMode2" : "ID_RoomCreate_RoomMode1");
  mMap->path = PathManager::GetBattleMiniMapPath(kind->Mapicon);
  mChoices->Show(*kind, int(Own().RoomData->NumLevel));
}
void BattleRoomMainUILogic::UpdataGuaranty() {
  const auto& room = *Own().RoomData;
  const bool isForStake = Kind()->PlayMode != RoomMode_Sparring;
  // A role id in BetRoleId marks that the side's stake has somebody behind it; empty means nobody.
  const bool hasA = !ToText(room.TeamA->BetRoleId).empty(), hasB = !ToText(room.TeamB->BetRoleId).empty();
  mGuarantyObj.SetActive(isForStake);
  mGuarantyButton.SetActive(isForStake);
  mRewardLabel->text =
      room.BetCount ? Localise("ID_Room_Guaranty_RewardInfo", room.BetCount) : Localise("ID_Room_BetCountNull");
  // A count of 0 comes first and hides the rest. With a count, both sides give text 4, only A
  // gives 3, only B gives 2, and neither leaves the label empty.
  mGuarantyLabel->text = !room.BetCount ? Localise("ID_Room_Guaranty_Info1")
                         : hasA && hasB ? Localise("ID_Room_Guaranty_Info4")
                         : hasA         ? Localise("ID_Room_Guaranty_Info3")
                         : hasB         ? Localise("ID_Room_Guaranty_Info2")
                                        : "";
  const auto item = RoomStakes() ? FindMetaData<StdItem_Stuff>(RoomStakes()->StakeItem) : Row<StdItem_Stuff>();
  // Without a stake row or its item the icon keeps the path it had.
  if (item) mItemIcon->path = GameUtil::GetItemTexture2DPath(item, false);
}
static bool OpeningMovesOwner() {   // whoever opens the seats of the onlookers takes one
  const auto setting = FindMetaData<StdGlobalVariables>(Variable::OnlookerSeats);
  // Only the text "0" turns this on; any other value, or no such row, leaves the owner in his
  // seat.
  return setting && setting->type_string == "0";
}
void BattleRoomMainUILogic::UpdataIsRoomOwner() {
  const bool isOwner = IsOwner(), isOpen = Own().RoomData->IsView;
  const auto self = Own().GetRoomMemberInfo(SelfId());
  mSetButton.SetActive(isOwner);
  // The owner comes first in the choice: his button starts the battle whatever his own ready
  // state.
  mPlayGameButton.SetText(Localise(isOwner               ? "ID_Main_StartBattle"
                                   : self && self->Ready ? "ID_Team_CancelReady"
                                                         : "ID_Team_ReadyBattle"));
  mWatchingButton->isEnabled = isOpen;
  // The owner's button must work while the seats are closed, since it is the one that opens them.
  // For others it follows IsView.
  mJoinWatchingButton->isEnabled = isOwner || isOpen;
  // An owner reads "close" while the seats are open. While they are closed he reads "open", or
  // "join" if opening also moves him there. Everybody else reads "join".
  mJoinWatchingButton.SetText(Localise(isOwner && isOpen                 ? "ID_Room_CloseMatch"
                                       : isOwner && !OpeningMovesOwner() ? "ID_Room_OpenMatch"
                                                                         : "ID_Room_JoinMatch"));
}
void BattleRoomMainUILogic::RoomPlayer::UpdateItemData() {
  const auto self = Own().GetRoomMemberInfo(SelfId());
  // Looked up among the ships he owns, so a ship id that he has no ship for looks the same as no
  // choice.
  const auto ship = self ? Datas<Warships>().GetWarship(int(self->WarshipStdID)) : nullptr;
  mShipLook.SetActive(bool(ship));
  mNoShip.SetActive(!ship);
  if (ship) mShip->Show(*ship);
  // The owner gets no ready mark, as he starts the battle instead of reporting ready.
  mReady.SetActive(self && self->Ready && !IsOwner());
}
void BattleRoomMainUILogic::OnUpdate() { mRoomChat->VoiceRecord().UpdateRecord(); }

void RoomMatchTeam::ReloadDatas() {
  constexpr int kPlaces = 10;
  // The panel may get a change after the room is gone, and then hides itself instead of reading
  // RoomData.
  if (!Own().RoomData) return HideUI();
  const auto& watchers = *Own().RoomData->TeamC;
  mNumber->text = Format("{0}/{1}", watchers.MemberInfo.size(), kPlaces);
  // The same constant feeds the number and the seats, so "3/10" stands above ten places.
  FillSeats(mSeats, watchers, kPlaces, RoomTeamMember::Watches);
}

// What he does

void BattleRoomMainUILogic::OnClickStartBattleButton() {
  const auto self = Own().GetRoomMemberInfo(SelfId());
  // The owner's request to start goes out without a look at the others' state here; the rest
  // toggle their own.
  if (IsOwner()) return SendToServerRoomReady();
  if (self) SendToServerMemReady(!self->Ready);
}
void BattleRoomMainUILogic::OnClickQuitRoomButton() {
  // Owner is tested before captain, because one player can be both and the owner's warning is the
  // one to show.
  const char* question = IsOwner()                       ? "ID_Room_QuitTeam_Owner_Desc"
                         : Own().IsRoomCaptain(SelfId()) ? "ID_Room_QuitTeam_Captain_Desc"
                                                         : "ID_Room_QuitTeam_Member_Desc";
  // The last function tells the dialog whether there still is a room to quit.
  ShowDialog(DialogData(
                 Localise(question), Localise("ID_Room_QuitTeam_Ok"), [] { SendToServerQuitRoom(); },
                 Localise("ID_Room_QuitTeam_Cancel")),
             [] { return bool(Own().RoomData); });
}
void BattleRoomMainUILogic::OnClickJoinWatchingButton() {
  const int side = Own().GetMyRoomTeamType();
  if (IsOwner()) {
    const bool opens = !Own().RoomData->IsView;
    // The seats are opened before he asks for one of them; the other order would ask for a place
    // among onlookers that aren't admitted yet.
    SendToServerRoomChangeViewState(opens);
    if (opens && OpeningMovesOwner()) SendToServerJoinTeam(TeamC);
    return;
  }
  if (side == TeamC) return ShowToast(Localise("ID_Room_Already_in_the_Watch"));
  // Side 0 means that he is in no team, so there is no seat to move from.
  if (!side) return ShowToast(Localise("ID_Room_YouAreNotInAnyTeam"), Refusal);
  SendToServerJoinTeam(TeamC);
}
void BattleRoomMainUILogic::OnClickInviteFriendButton() { Open<BattleRoomInviteUILogic>(); }
void BattleRoomMainUILogic::OnClickSelectPlayerShip() { Open<RoomShipSelectPanel>(); }

void RoomShipSelectPanel::OnOpen(const Any& param) {
  const auto self = Own().GetRoomMemberInfo(SelfId());
  const auto ship = self ? Datas<Warships>().GetWarship(int(self->WarshipStdID)) : nullptr;
  // The ship entered in the room comes first, then the one remembered from an earlier choice. Set
  // before the base class opens, which gets it as the preselection.
  mDefaultShip = ship ? ship : Own().RoomSelectShip();
  SelectShipBase::OnOpen(param);
}
void RoomShipSelectPanel::OnClickSureOk() {
  if (!mDefaultShip || !Own().RoomData) return;
  // Remembered for the next time the panel opens without a ship in the room; the message below is
  // what changes the room.
  Own().SetRoomSelectShip(mDefaultShip);
  SendToServerRoomChangeWarship(mDefaultShip->StdWarshipID());
  Close();
}

void RoomPasswordSet::OnOpen(const Any&) { ShowPassword(); }
void RoomPasswordSet::ShowPassword() {
  mInput->defaultText = Localise("ID_Room_Password_Prompt");
  // Starts from the present password, so confirming without typing keeps it.
  if (Own().RoomData) mInput->Set(Own().RoomData->RoomPassword);
}
void RoomPasswordSet::OnClickPasswordOkButton() {
  const std::string password = mInput->Value();
  // A challenge must keep a password. An empty one puts the old text back and leaves the panel
  // open; in sparring, an empty one is sent.
  if (Kind() && Kind()->PlayMode == RoomMode_Challenge && password.empty()) {
    ShowPassword();
    return ShowToast(Localise("ID_Room_YueZhanMushSetPassword"), Refusal);
  }
  if (Kind()) SendToServerRoomSetPassword(password);
  HideUI();
}

// What he can do with others

static int SideOf(const std::string& role) {
  const auto& room = *Own().RoomData;
  int side = 0;
  for (const auto& team : {room.TeamA, room.TeamB, room.TeamC}) {
    // Counts before searching, so the first team is 1. The order of the list must match TeamA,
    // TeamB and TeamC, as the result is compared with them and sent as a side.
    ++side;
    for (const auto& member : team->MemberInfo)
      if (ToText(member->RoleID) == role) return side;
  }
  return 0;
}
void BattleRoomMainUILogic::ShowOperations(const std::string& role, const SceneObject& seat) {
  const auto member = Own().GetRoomMemberInfo(role);
  // The seat may be drawn from data in which the member has since left. Kind() makes sure that
  // SideOf has a room to search.
  if (!member || !Kind()) return;
  const std::string self = SelfId();
  const int side = SideOf(role), own = Own().GetMyRoomTeamType();
  const bool isWatcher = side == TeamC, isSparring = Kind()->PlayMode == RoomMode_Sparring;
  // An owner has a free hand with the others only in sparring. In a challenge, moving members is
  // up to the captain of their side.
  const bool isHost = IsOwner() && isSparring, isCaptainOfHis = Own().IsRoomTeamCaptain(side, self);
  // Onlookers belong to no captain, so either side's captain may fetch or remove them.
  const bool mayCall = isWatcher && Own().IsRoomCaptain(self);
  const bool isHeard = LiveVoice::CheckPlayerIsListenOpen(GetPlayerVoiceId(role));
  const auto entry = [](const char* key, bool isAllowed, std::function<void()> action) {
    return RoomMemberMenu::Entry{Localise(key), isAllowed, std::move(action)};
  };
  // The actions run on a later click, so they capture copies: role, side and own are as they were
  // when the menu opened. If a captain in team 1 calls an onlooker in, the request moves him from
  // TeamC to 1.
  mRoomOperatingPanel->Open(
      role, member->RoleName,
      {entry("ID_Room_UserInfoButton", true, [=] { ShowProfile(role, member->SvrGroupID); }),
       entry("ID_Room_ChangeOwnerButton", IsOwner() && !isWatcher, [=] { SendToServerRoomChangeOwner(role); }),
       entry("ID_Room_ChangeCaptainButton", isCaptainOfHis, [=] { SendToServerRoomChangeCaptain(role); }),
       entry("ID_Room_InWatchButton", !isWatcher && (isHost || (isCaptainOfHis && !Own().IsRoomOwner(role))),
             [=] { SendToServerRoomChangeTeam(role, side, TeamC); }),
       entry("ID_Room_InTeamButton", isWatcher && (isHost || mayCall),
             [=] { SendToServerRoomChangeTeam(role, TeamC, own); }),
       entry(isHeard ? "ID_RealVoice_MuteVoice" : "ID_RealVoice_OpenVoice", LiveVoice::EnableRecord(),
             [=, name = ToText(member->RoleName)] { SilenceOrHear(role, name); }),
       entry("ID_Room_KickRoomButton", isHost || mayCall, [=] { SendToServerRoomKick(role); })},
      seat);
}
