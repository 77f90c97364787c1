// A touch on somebody else opens what can be done with him.
#include "match/rooms/RoomTeam.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "handlers/matches/rooms.h"
#include "match/rooms/BattleRoomMainUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdWarship.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Draws the people of a room seat by seat. UpdataInfo passes a team to FillSeats, which decides
// for each seat whether it is taken, free or closed. A seat remembers the role and the readiness
// it showed last, so that only real changes are animated although everything is drawn again.
// Touches go out to the main screen of the room or, for joining, to the server.
constexpr int kSeats = 10;   // of a side, and for those who look on

// A seat

void RoomTeamMember::ShowClosed() {
  // An empty role silences the voice updates, and whoever sits here next counts as new.
  mRoleId.clear();
  mMember.SetActive(false);
  mNotMember.SetActive(false);
}
void RoomTeamMember::ShowMember(const Ref<Member>& member, int marks) {
  const std::string role = member ? ToText(member->RoleID) : "";
  // exchange stores the new role and gives back the old one, so a redraw of the same member isn't
  // new.
  const bool isNew = std::exchange(mRoleId, role) != role;
  mMember.SetActive(bool(member));
  mNotMember.SetActive(!member);
  if (!member) return;
  const bool isSelf = role == Datas<Player>().RoleId(), isWatcher = marks & Watches;
  mMySelf.SetActive(isSelf);
  mOwner.SetActive(Datas<BattleRoom>().IsRoomOwner(role));
  // A HeadId of 0 falls back to icon 1.
  mHeadIcon->path = GameUtil::BigHeadIcon(std::max(int(member->HeadId), 1));
  mName->text = member->RoleName;
  mStar->spriteName = GameUtil::StarsName(int(member->StarLevel));
  mVipIcon.SetActive(member->VipLevel > 0);
  mVipIcon->spriteName = GameUtil::GetNewVipName(int(member->VipLevel));
  mLadder->spriteName = PlayerShipHelper::GetSprotsIconName(int(member->LadderScore), int(member->Ladder_type));
  ShowShip(*member, marks & ShipIsSecret);
  ShowVoice();
  // Those who look on have nothing to confirm, so they count as ready, under another label.
  const bool isReady = isWatcher || member->Ready;
  mDuties.SetActive(marks & Captain);
  mReady.SetActive(isReady);
  mReady->text = Localise(isWatcher ? "ID_Room_Match" : "ID_Room_Ready");
  // Pops only when the same member goes from not ready to ready. One who arrives ready gets just
  // the entry effect below.
  if (isReady && !std::exchange(mWasReady, isReady) && !isNew)
    TweenScale::Begin(mReady.Object(), 0.2f, glm::vec3(1)).from = glm::vec3(1.8f);
  // Needed for the way back: the exchange above is skipped when he isn't ready, and his next
  // change would then not be animated.
  mWasReady = isReady;
  if (isNew) TweenScale::Begin(*mMember, 0.2f, glm::vec3(1)).from = glm::vec3(0.9f);
}
void RoomTeamMember::ShowShip(const Member& member, bool isSecret) {
  const auto ship = FindMetaData<StdWarship>(int(member.WarshipStdID));
  // A secret ship hides its icon, elite mark and name alike.
  const bool isShown = ship && !isSecret;
  const std::string elite = isShown ? GameUtil::GetWarShipEliteStatus(ship, member.Elite == 1) : "";
  mElite.SetActive(!elite.empty());
  mElite->spriteName = elite;
  mShipIcon.SetActive(isShown);
  // An id other than 0 that the table doesn't know shows the error text, even when ships are
  // secret. A secret ship, or id 0, shows no name.
  mShipName->text = isShown ? ToText(ship->name) : !ship && member.WarshipStdID ? Localise("ID_Data_Exception") : "";
  // Below this line ship is followed, so it must be there.
  if (!isShown) return;
  mShipIcon->spriteName = PlayerShipHelper::GetNewShipType_D(ship->type);
  mShipName->color = GameUtil::GetShipNameColor(ship->level);
}
void RoomTeamMember::ShowVoice() {
  mVoice.SetActive(!mRoleId.empty() && LiveVoice::EnableRecord());
  // The leading :: picks the free function; the bare name would find this method.
  if (!mRoleId.empty()) ::ShowVoice(*mVoice, mRoleId);
}
void RoomTeamMember::ShowVolume() {
  if (!mRoleId.empty()) ::ShowVolume(*mVoice, mRoleId);
}
void RoomTeamMember::OnClickMemberButton() {
  // A touch on his own seat does nothing.
  if (mRoleId != Datas<Player>().RoleId()) Owner<BattleRoomMainUILogic>().ShowOperations(mRoleId, *mRoot);
}

void FillSeats(GUIGrid<RoomTeamMember>& seats, const TTeamInfo& team, int open, int marks) {
  const int members = int(team.MemberInfo.size());
  seats.Fill(kSeats, [&](RoomTeamMember& seat, int i) {
    // With 3 open seats and 4 members, max gives 4, so nobody is hidden by a smaller size; seats 4
    // to 9 are closed.
    if (i >= std::max(open, members)) return seat.ShowClosed();
    const auto member = i < members ? team.MemberInfo[i] : nullptr;
    // No captain is marked among those who look on.
    const bool isCaptain = member && !(marks & RoomTeamMember::Watches) && member->RoleID == team.CaptainRoleId;
    seat.ShowMember(member, marks | (isCaptain ? RoomTeamMember::Captain : RoomTeamMember::NoMark));
  });
}

// A side

void RoomTeam::UpdataInfo(int side, const TTeamInfo& team, int seats, bool showsShips) {
  mSide = side;
  mTeamName->text = NameOfSide(std::uint32_t(side));
  // Offered only to someone who isn't on this side, and while it has a free seat.
  mJoinButton.SetActive(Datas<BattleRoom>().GetMyRoomTeamType() != side && int(team.MemberInfo.size()) < seats);
  FillSeats(mSeats, team, seats, showsShips ? RoomTeamMember::NoMark : RoomTeamMember::ShipIsSecret);
}
void RoomTeam::OnClickJoinButton() {
  // Asked again, since his side may have changed after the button was drawn. 0 means that he is in
  // no team.
  const int side = Datas<BattleRoom>().GetMyRoomTeamType();
  if (side == mSide) return ShowToast(Localise("ID_Room_Already_in_the_team"));
  if (side == 0) return ShowToast(Localise("ID_Room_YouAreNotInAnyTeam"), Refusal);
  SendToServerJoinTeam(mSide);
}
