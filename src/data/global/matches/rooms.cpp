// Follows what happens in the player's room.
#include "data/global/matches/rooms.h"

#include "core/device/game_prefs.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_WARSHIP.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Applies the server's news to RoomData and answers who is where in it. TeamOf turns a team number
// into one of the three teams, and FightingTeam does so without the watchers; an empty Ref from
// either makes the callers answer no or change nothing. Setters for the room as a whole test
// RoomData themselves. Apart from all this, the ship for rooms is held together with its id, and
// the id is also kept as the player's own choice.
enum { FirstTeam = 1, SecondTeam, Watchers };

static Ref<TTeamInfo> TeamOf(const BattleRoom& room, int type) {   // none without a room, and for other numbers
  if (!room.RoomData) return nullptr;
  switch (type) {
    case FirstTeam: return room.RoomData->TeamA;
    case SecondTeam: return room.RoomData->TeamB;
    case Watchers: return room.RoomData->TeamC;
    default: return nullptr;
  }
}
// Captain, fleet name and bet are set through this, so a message for team 3 leaves them alone.
static Ref<TTeamInfo> FightingTeam(const BattleRoom& room, int type) {
  return type == Watchers ? nullptr : TeamOf(room, type);
}
// Accepts an empty team, so callers can pass on what TeamOf returns without a test.
static Ref<TMemberInfo> MemberOf(const Ref<TTeamInfo>& team, const std::string& role) {
  return team ? FindBy(team->MemberInfo, &TMemberInfo::RoleID, role) : nullptr;
}

int BattleRoom::GetMyRoomTeamType() const {
  // Goes from 1 to 3, so the lowest number wins if the player is listed in several teams.
  for (int type = FirstTeam; type <= Watchers; ++type)
    if (InTheRoomTeam(type)) return type;
  return 0;
}
bool BattleRoom::InTheRoomTeam(int type) const { return bool(MemberOf(TeamOf(*this, type), Datas<Player>().RoleId())); }
// Returns the room's own record, not a copy: RoomChangeWarShip and RoomMemberReady write through
// it.
Ref<TMemberInfo> BattleRoom::GetRoomMemberInfo(const std::string& role) const {
  for (int type = FirstTeam; type <= Watchers; ++type)
    if (const auto member = MemberOf(TeamOf(*this, type), role)) return member;
  return nullptr;
}
bool BattleRoom::IsRoomTeamCaptain(int type, const std::string& role) const {
  const auto team = FightingTeam(*this, type);
  return team && team->CaptainRoleId.Get() == role;
}
bool BattleRoom::IsRoomCaptain(const std::string& role) const {
  return IsRoomTeamCaptain(FirstTeam, role) || IsRoomTeamCaptain(SecondTeam, role);
}
bool BattleRoom::IsRoomOwner(const std::string& role) const { return RoomData && RoomData->OwerRoleId.Get() == role; }
bool BattleRoom::IsRoomBetPlayer(const std::string& role) const {
  // Only a member of the team can be its better. The first team that lists the role decides, and
  // team 2 is asked first.
  for (int type : {SecondTeam, FirstTeam})
    if (const auto team = TeamOf(*this, type); MemberOf(team, role)) return team->BetRoleId.Get() == role;
  return false;
}
bool BattleRoom::IsRoomLastPlayer() const {
  std::size_t count = 0;
  for (int type = FirstTeam; type <= Watchers; ++type)
    if (const auto team = TeamOf(*this, type)) count += team->MemberInfo.size();
  // Watchers count as well: one fighter and one watcher make 2, so neither is the last. A room
  // with no members gives true, no room false.
  return RoomData && count < 2;
}

void BattleRoom::AddRoomTeamMemeber(int type, const Ref<TMemberInfo>& member) {
  const auto team = TeamOf(*this, type);
  if (!team) return;
  // A member who is already there keeps his old record; newer data comes in through
  // RoomUpdateMemberInfo.
  if (!MemberOf(team, member->RoleID)) team->MemberInfo.push_back(member);
}
void BattleRoom::DeleteRoomTeamMember(int type, const std::string& role) {
  // Only the list of members shrinks. CaptainRoleId and BetRoleId keep their values.
  if (const auto team = TeamOf(*this, type)) RemoveBy(team->MemberInfo, &TMemberInfo::RoleID, role);
}
void BattleRoom::RoomUpdateMemberInfo(const Ref<TMemberInfo>& info) {
  // Replaces the record in the first team that has this role and stops there. It neither adds an
  // unknown member nor moves one to another team.
  for (int type = FirstTeam; type <= Watchers; ++type)
    if (const auto team = TeamOf(*this, type); team && ReplaceBy(team->MemberInfo, info, &TMemberInfo::RoleID)) return;
}
void BattleRoom::RoomChangeWarShip(const std::string& role, std::uint32_t ship, std::uint32_t elite) {
  if (const auto member = GetRoomMemberInfo(role)) {
    member->WarshipStdID = ship;
    member->Elite = elite;
  }
}
void BattleRoom::RoomMemberReady(const std::string& role, bool isReady) {
  if (const auto member = GetRoomMemberInfo(role)) member->Ready = isReady;
}

void BattleRoom::RoomChangeCaptain(int type, const std::string& role) {
  const auto team = FightingTeam(*this, type);
  // MemberOf finds nobody in an empty team, so this one test also guards the access to team.
  if (MemberOf(team, role)) team->CaptainRoleId = role;
}
void BattleRoom::RoomSetCaption(const TSM_SET_CAPTAIN& msg) {
  // Unlike RoomChangeCaptain, this takes the server's word without looking for the role among the
  // members.
  if (const auto team = FightingTeam(*this, msg.TeamType)) team->CaptainRoleId = msg.RoleID;
}
void BattleRoom::RoomSetFleetName(const TSM_SET_FLEET_NAME& msg) {
  if (const auto team = FightingTeam(*this, msg.TeamType)) team->FleetName = msg.FleetName;
}
void BattleRoom::RoomSetBet(const TSM_SET_BET& msg) {
  const auto team = FightingTeam(*this, msg.TeamType);
  if (!team) return;
  // Role and sum are reset together when IsTrue is false, whatever else the message holds: a
  // BetCount of 50 still ends as 0.
  team->BetRoleId = msg.IsTrue ? msg.RoleID : Text("");
  team->BetCount = msg.IsTrue ? msg.BetCount : 0;
}

void BattleRoom::RoomSetBetCount(std::uint32_t count) {
  if (RoomData) RoomData->BetCount = count;
}
void BattleRoom::RoomChangeBattleMode(std::uint32_t mode) {
  // What arrives as the mode is stored as stdIndex, the index of the room's kind.
  if (RoomData) RoomData->stdIndex = mode;
}
void BattleRoom::RoomSetPassword(const std::string& password) {
  if (RoomData) RoomData->RoomPassword = password;
}
void BattleRoom::RoomChangeNumPlayer(std::uint32_t number) {
  if (RoomData) RoomData->NumLevel = number;
}
void BattleRoom::RoomChangeRoomOwner(const std::string& role, const std::string& name) {
  if (RoomData) {
    RoomData->OwerRoleId = role;
    RoomData->OwerName = name;
  }
}
void BattleRoom::RoomSetWatchRoomState(bool canWatch) {
  if (RoomData) RoomData->IsView = canWatch;
}

// The ship
Ref<AWarship> BattleRoom::RoomSelectShip() {
  // Looked up on first use, and again on each call as long as no usable ship is found. The setter
  // then also keeps the id of the ship that was found.
  if (!mRoomSelectShip) SetRoomSelectShip(Datas<Warships>().UsableShip(RoomSelectPlayerShipID()));
  return mRoomSelectShip;
}
void BattleRoom::SetRoomSelectShip(const Ref<AWarship>& ship) {
  // Setting the same ship again ends here and doesn't write the choice anew.
  if (ship == mRoomSelectShip) return;
  mRoomSelectShip = ship;
  // Without a ship the id stays, so the next RoomSelectShip looks one up by it again.
  if (ship) SetRoomSelectPlayerShipID(int(ship->StdWarshipID()));
}
int BattleRoom::RoomSelectPlayerShipID() {
  // Read once and then held; while the stored choice is 0, it is read on every call.
  if (!mRoomSelectPlayerShipID) mRoomSelectPlayerShipID = OwnChoice(ToText(PrefsType_PlayerSelectShipID));
  return mRoomSelectPlayerShipID;
}
// Changes the id alone: a ship that is already held is still what RoomSelectShip returns.
// SetRoomSelectShip changes both.
void BattleRoom::SetRoomSelectPlayerShipID(int id) {
  mRoomSelectPlayerShipID = id;
  KeepOwnChoice(ToText(PrefsType_PlayerSelectShipID), id);
}
