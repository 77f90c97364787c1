// Follows what happens in the rooms.
#include "data/global/matches/guild_pve.h"

#include "data/global/matches/match_records.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_PVE_ROOM.h"
using namespace PROTO_PVE_ROOM;
using Members = List<Ref<TMemberInfo>>;

// Keeps the PVE rooms up to date from messages and answers what the player and others are in them.
// UpdatePveInfo builds the whole map of rooms; the messages about one room look it up by id and
// change it in place, and the questions at the end read the same map. A room's members are reached
// through MembersOf, which counts on UpdatePveInfo having given each room a team. The constructor
// gives mChallageCount an empty count, so it can be read before the first message.
GuildPve::GuildPve() : mChallageCount(TChallengeCount{}) {}

Ref<PveInfo> GuildPve::GetPveInfo(std::uint32_t id) const { return ValueAt(mPveInfos, id); }
static Members& MembersOf(const Ref<PveInfo>& room) { return room->pve->show_team_info->member_info; }
static Ref<TMemberInfo> MemberOf(const Ref<PveInfo>& room, const std::string& role) {
  return room ? FindBy(MembersOf(room), &TMemberInfo::RoleID, role) : nullptr;
}

// A message about a room that isn't there tells nothing.
static Ref<PveInfo> KnownRoom(const GuildPve& pve, std::uint32_t id) {
  const auto room = pve.GetPveInfo(id);
  if (!room) LogWarn(Data, "no PVE room {0}", id);
  return room;
}

void GuildPve::UpdatePveInfo(const TSM_PVE_INFO& info) {
  // Built apart and moved in at the end, so rooms that the message leaves out disappear.
  Dict<std::uint32_t, Ref<PveInfo>> rooms;
  for (const Ref<TPVE>& pve : info.pve_list) {
    PveInfo room;
    room.pve = pve;
    // MembersOf reads through show_team_info without a check, so a room mustn't be stored without
    // it.
    if (!pve->show_team_info) pve->show_team_info = New<TTeamInfo>();   // servers may leave out one without members
    rooms[pve->pve_id] = room;
  }
  mPveInfos = std::move(rooms);
  // Has to come after the new map is in place, as it looks the rooms up there; any earlier, the
  // pauses would go to the old rooms.
  PveUpdatePveCd({.player_cd = info.player_cd});
  PveUpdateChallege({.challenge_count = info.challenge_count});
}
void GuildPve::PveAddTeamMember(const TSM_ADD_TEAM_MEMBER& data) {
  const auto room = KnownRoom(*this, data.pve_id);
  if (room) PutBy(MembersOf(room), data.member, &TMemberInfo::RoleID);   // the room's list may have told of him
}
static void Remove(const Ref<PveInfo>& room, const Text& role) {
  if (room && !RemoveBy(MembersOf(room), &TMemberInfo::RoleID, role))
    LogWarn(Data, "no such player in PVE room {0}", room->pve->pve_id);
}
void GuildPve::PveQuitTeamMember(const TSM_QUIT_TEAM_MEMBER& data) {
  Remove(KnownRoom(*this, data.pve_id), data.role_id);
}
void GuildPve::PveKickTeamMember(const TSM_KICK_TEAM_MEMBER& data) {
  Remove(KnownRoom(*this, data.pve_id), data.kick_role_id);
}
void GuildPve::PveUpdateWarShip(const TSM_UPDATE_WARSHIP& data) {
  const auto room = KnownRoom(*this, data.pve_id);
  // If the room isn't known, MemberOf gives none for each ship and nothing is changed.
  for (const auto& ship : data.ship)
    if (const auto member = MemberOf(room, ship->RoleID)) {
      member->WarshipStdID = ship->WarshipStdID;
      member->WarshipRank = ship->WarshipRank;
      member->Elite = ship->Elite;
    }
}
void GuildPve::PveUpdateReaday(const TSM_UPDATE_REDAY& data) {
  const auto room = KnownRoom(*this, data.pve_id);
  for (const auto& state : data.updateReady)
    if (const auto member = MemberOf(room, state->RoleID)) member->Ready = state->Ready;
}

// The captain always heads the list.
Ref<TMemberInfo> GuildPve::PveChangeCaptain(const TSM_CHANGE_CAPTAIN& data) {
  const auto room = KnownRoom(*this, data.pve_id);
  if (!room) return nullptr;
  if (const auto old = MemberOf(room, data.old_role_id)) old->IsCaptain = false;
  const auto captain = MemberOf(room, data.new_role_id);
  if (!captain) return nullptr;
  captain->IsCaptain = true;
  Members& members = MembersOf(room);
  // Swaps the captain with whoever is first: A, B, C becomes C, B, A when C takes over. The find
  // can't miss, since captain came from this same list.
  std::iter_swap(members.begin(), std::find(members.begin(), members.end(), captain));
  return captain;
}
void GuildPve::PveRemoveTeam(const TSM_REMOVE_TEAM& data) {
  // Only the members go; the room itself stays in the map.
  if (const auto room = KnownRoom(*this, data.pve_id)) MembersOf(room).clear();
}
void GuildPve::PveUpdatePveCd(const TSM_UPDATE_PVE_CD& data) {
  // Uses GetPveInfo rather than KnownRoom, so a pause for an unknown room is passed over without a
  // warning.
  for (const Ref<TPlayerCD>& pause : data.player_cd)
    if (const auto room = GetPveInfo(pause->pve_id)) room->Cd = pause;
}
void GuildPve::PveRemoveCD(const TSM_REMOVE_CD& data) {
  for (const std::uint32_t id : data.std_pve_id)
    if (const auto room = GetPveInfo(id)) room->Cd->start_time = room->Cd->end_time = 0;
}
void GuildPve::PveUpdateChallege(const TSM_UPDATE_CHALLEGE& data) { mChallageCount = data.challenge_count; }
void GuildPve::PveUpdatePveStatus(const TSM_UPDATE_PVE_STATUS& data) {
  if (const auto room = KnownRoom(*this, data.pve_id)) room->pve->status = data.status;
}
void GuildPve::PveUpdateUpdateJoinPve(const TSM_UPDATE_JOIN_PVE& data) { mCurMyJoinPveId = data.join_pve_id; }

static Ref<TMemberInfo> OwnPlace(const GuildPve& pve, std::uint32_t id) {
  return MemberOf(pve.GetPveInfo(id), Datas<Player>().RoleId());
}
bool GuildPve::InThePveTeam(std::uint32_t id) const { return bool(OwnPlace(*this, id)); }
bool GuildPve::IsPveReady(std::uint32_t id) const {
  const auto member = OwnPlace(*this, id);
  return member && member->Ready;
}
bool GuildPve::PveIHaveShip(std::uint32_t id) const {
  const auto member = OwnPlace(*this, id);
  // A WarshipStdID of 0 stands for no ship, so being in the room isn't enough.
  return member && member->WarshipStdID != 0;
}
bool GuildPve::IsPveCaptain(std::uint32_t id, const std::string& role) const {
  const auto member = MemberOf(GetPveInfo(id), role);
  return member && member->IsCaptain;
}

std::uint32_t GuildPve::GetAllChallageCount() const {
  if (!mChallageCount) return 0;
  const std::uint32_t all = mChallageCount->free_max_count + mChallageCount->buy_count;
  // The total is unsigned, so the min keeps the difference from wrapping: 3 free and 2 bought with
  // 4 used leave 1, and with 7 used it is 5 - 5 = 0.
  return all - std::min(all, mChallageCount->use_count);
}
std::uint32_t GuildPve::GetPveBuyChallage() const { return mChallageCount ? mChallageCount->buy_count : 0; }
