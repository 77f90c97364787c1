// The fleet as its members know it: who belongs to it, what each post may do, and what the log keeps. How one finds and
// founds one: fleet_finding.cpp; what it has: fleet_stores.cpp.
#include "data/tables/ladder_ids.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/deeds.h"

#include "data/global/guild/post_places.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SEASON.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdFleetMemLimit.h"
#include "tables/StdPowerContent.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_ERROR;

namespace standin {
// Keeps a fleet's membership, posts, powers and logs in a room of its own, found through the fleet
// id that each member's room holds. Requests come in through kFleetAnswers: a handler finds the
// fleet, checks the asker's post against the tables, changes what the fleet keeps and then tells
// the fleet. TakeIn and LoseMember keep the member list and the captain's own link to the fleet in
// step, so joining and leaving should pass through them. Clock events keep presence up to date and
// let members whom nobody plays act.
constexpr std::size_t kEventsKept = 200;   // events of the log

// The fleet id in the captain's own room decides this, not the fleet's member list. Belong sets
// the id and ForgetFleet clears it.
bool IsInFleet(Room& captain) { return !captain.Kept(SM_FLEET_INFO).fleetid.Get().empty(); }
// Ask IsInFleet first where the captain may have no fleet, for the id used here is then empty.
Room FleetOf(Room& captain) { return captain.To(captain.Kept(SM_FLEET_INFO).fleetid); }
// The result is empty when the role isn't a member, so test it before use. Otherwise it leads to
// the fleet's own entry, and changes made through it stay.
Ref<TMember> MemberOf(Room& fleet, const std::string& role) {
  return FindBy(InfoOf(fleet).member, &TMember::role_id, role);
}
// A fleet's roles are the played ones. They are checked against the member list because a role may
// be known to the room without being a member.
List<std::string> PlayedMembers(Room& fleet) {
  return Where(fleet.roles(), [&](const std::string& role) { return bool(MemberOf(fleet, role)); });
}

// This form answers one captain with a fleet error. The calls that pass a fleet and a message are
// for the fleet as a whole.
void TellFleet(Room& captain, std::uint32_t error, const List<Text>& details) {
  captain.Send(PROTO_CLIENT_FLEET::SM_ERROR, {.error_code = error, .param = details});
}
// When the trouble lies with another member, the error carries his name. It carries an empty text
// if he isn't found in the fleet.
void RefuseFor(Room& captain, const Text& mate, std::uint32_t error) {
  if (mate.Get() == captain.role) return Refuse(captain, error);
  Room fleet = FleetOf(captain);
  const auto member = MemberOf(fleet, mate);
  TellFleet(captain, error, {member ? member->name : Text()});
}
// Posts count from 0 and table rows from 1, so post 2 reads row 3. The right is the name of a
// column, and just the value 1 grants it; a post without a row has no rights.
static bool Has(const TMember& member, std::string_view right) {
  const auto post = GetMetaData<StdFleetMemLimit>(int(member.job) + 1);
  return post && GetProperty(post, right).Get<std::int32_t>() == 1;
}
// The refusal is sent from here, so callers simply return on false. True also proves that the
// captain is a member, which Write and SetPowers rely on.
bool MayInFleet(Room& captain, Room& fleet, std::string_view right) {
  const auto self = MemberOf(fleet, captain.role);
  if (self && Has(*self, right)) return true;
  TellFleet(captain, eError_Fleet_NotEnough_Limit);
  return false;
}

// A smaller JobLevel is the higher post. Equals don't outrank each other, so nobody outranks
// himself, and a post without a row outranks no one.
static bool Outranks(const TMember& one, const TMember& other) {
  const auto own = GetMetaData<StdFleetMemLimit>(int(one.job) + 1),
             his = GetMetaData<StdFleetMemLimit>(int(other.job) + 1);
  return own && his && own->JobLevel < his->JobLevel;
}

// Powers are given to persons, apart from the rights of a post: the role must stand in the
// holders' list of that power.
bool HoldsPower(Room& fleet, const TMember& member, Power power) {
  const auto held =
      FindBy(fleet.Kept(SM_ALLOT_PERMISSION).permisoninfo, &TAllotPermission::powerID, std::uint32_t(power));
  return held && held->roleID.Contains(member.role_id);
}

// What happened

static TDynamicNode NodeOf(Room& fleet, const TMember& doer, EDynamicType what, const List<Text>& details) {
  return {.event_time = std::uint32_t(fleet.time()),
          .type = what,
          .operater_name = doer.name,
          .operater_job = doer.job,
          .vip_level = doer.vip_level,
          .param = details,
          .VivudezInfo = TVivudezInfo{}};
}
// The newest event goes in front, so paging needs no sorting. When the 201st comes in, the oldest
// at the back drops out, and the fleet is sent just the new one.
void Note(Room& fleet, const TMember& doer, EDynamicType what, const List<Text>& details) {
  auto& log = fleet.Kept(SM_DYNAMIC).dynamic;
  log.insert(log.begin(), NodeOf(fleet, doer, what, details));
  if (log.size() > kEventsKept) log.pop_back();
  TellFleet(fleet, SM_ADD_DYNAMIC, {.dynamic = log.front()});
}
// The details are item and count as text, with a third entry "1" when fleet money is meant. Events
// of all types share this one list and its limit of 200.
void NoteOfToday(Room& fleet, const TMember& doer, EDynamicType what, std::uint32_t item, std::uint32_t count,
                 bool isFleetMoney) {
  auto& today = fleet.Kept(SM_DAY_RECORD).dynamic;
  List<Text> details{std::to_string(item), std::to_string(count)};
  if (isFleetMoney) details.push_back("1");
  today.insert(today.begin(), NodeOf(fleet, doer, what, details));
  if (today.size() > kEventsKept) today.pop_back();
  TellFleet(fleet, SM_ADD_DAY_RECORD, {.type = what, .dynamic = today.front()});
}

// Pages are counted from 1, the newest first.
static List<Ref<TDynamicNode>> PageOf(const List<Ref<TDynamicNode>>& all, std::uint32_t start, std::uint32_t count) {
  // One answer holds at most 20 events, however many are asked for.
  constexpr std::uint32_t kMost = 20;
  List<Ref<TDynamicNode>> page;
  // The start is the place of an event, not the number of a page: start 21 with count 50 gives
  // indices 20 to 39. A start of 0 is read as 1, as subtracting from 0 would wrap round; a start
  // past the end gives an empty page.
  for (std::size_t i = std::max(start, 1u) - 1; i < all.size() && page.size() < std::min(count, kMost); ++i)
    page.push_back(all[i]);
  return page;
}
static void TellLog(Room& room, const TCM_ASK_DYNAMIC& ask) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  room.Send(SM_DYNAMIC, {.start_index = ask.start_index,
                         .dynamic = PageOf(fleet.Kept(SM_DYNAMIC).dynamic, ask.start_index, ask.ask_count)});
}
static void TellToday(Room& room, const TCM_ASK_DAY_RECORD& ask) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  // Events are sorted out by type before the page is cut, so start_index counts within that type
  // and not within the whole day.
  const auto ofType = AllBy(fleet.Kept(SM_DAY_RECORD).dynamic, &TDynamicNode::type, ask.type);
  room.Send(
      SM_DAY_RECORD,
      {.type = ask.type, .start_index = ask.start_index, .dynamic = PageOf(ofType, ask.start_index, ask.ask_count)});
}

// Who is who

TMember CardOf(Room& room) {
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  TMember card{.role_id = room.role,
               .role_level = 1,
               .job = EFleetJob_Member,
               .last_login = std::uint32_t(room.time()),
               .is_online = room.isThere(),
               .vip_level = std::uint32_t(room.Kept(PROTO_VIP::SM_VIP_LEVEL).level),
               .VivudezInfo = TVivudezInfo{}};
  if (role) {
    card.name = role->Name;
    card.role_level = role->Level;
    card.military_rank = role->MilitaryRank;
    card.country = role->Country;
    card.all_battle_score = role->Score;
    card.cur_battle_score = role->ScoreSeason;
    card.ladder_Score = role->LadderScore;
    card.ladder_type = ELadderType_All;
  }
  return card;
}
// The same number gives the same contribution each time, from 200 to 4199: number 200 gives 7400,
// of which 3400 remains after the division by 4000, so 3600.
TMember CardOfStranger(std::uint32_t number) {
  const auto he = Stranger(number);
  const Profile profile = ProfileOf(he);
  return {.role_id = he.role_id,
          .name = he.name,
          .role_level = he.role_level,
          .job = EFleetJob_Member,
          .contribute = 200 + number * 37 % 4000,
          .last_login = 0,
          .all_battle_score = std::uint32_t(profile.Score),
          .cur_battle_score = std::uint32_t(profile.ScoreSeason),
          .vip_level = he.vip_level,
          .military_rank = profile.MilitaryRank,
          .ladder_Score = he.sports,
          .country = he.country,
          .VivudezInfo = TVivudezInfo{},
          .ladder_type = ELadderType_All};
}

// Fills the fleet's room from the given info and empties its lists and logs, so nothing of an
// earlier use of that id remains. The id is set after the copy because it must win over the one in
// info.
Room NewFleet(Room& room, const std::string& id, const TSM_FLEET_INFO& info) {
  Room fleet = room.To(id);
  InfoOf(fleet) = info;
  InfoOf(fleet).fleetid = id;
  fleet.Kept(SM_APPLY_INFO) = {};
  fleet.Kept(SM_SHARE_POOL) = {};
  fleet.Kept(SM_ALLOT_PERMISSION) = {};
  fleet.Kept(SM_DYNAMIC) = {};
  fleet.Kept(SM_DAY_RECORD) = {};
  fleet.Kept(SM_FLEET_REDPACKAGE_INFO) = {};
  // The fleet starts with its five calls unused; BeginDay later fills them up to the maximum kept
  // here.
  fleet.Kept(SM_UPDATE_INVITER_TIME) = {.remain_global_invite_count = 5, .max_global_invite_count = 5};
  OpenSciences(fleet);
  return fleet;
}

// Coming and going

static void Belong(Room captain, const TSM_FLEET_INFO& info) {   // others ask him for his fleet's name
  // A captain's room holds just the name and id. Members, posts and notices live in the fleet's
  // room, so change them through InfoOf(fleet) and not here.
  captain.Kept(SM_FLEET_INFO) = {.name = info.name, .fleetid = info.fleetid};
}
void TellFleetsTalk(Room& room) {
  // Without a fleet both ids go out empty, which is how ForgetFleet reports that he has left this
  // talk.
  const Text fleet = IsInFleet(room) ? FleetOf(room).role : "";
  room.Send(PROTO_SOCIAL_IM::SCM_IM_TEAM_FLEET, {.im_tid = fleet, .fleet_id = fleet});
}
void TellAllOfFleet(Room& room) {
  Room fleet = FleetOf(room);
  // The places are counted before the info is sent, so the captain gets the numbers of this
  // moment. He must already belong to the fleet when this is called.
  CountPlaces(fleet);
  room.Send(SM_FLEET_INFO, InfoOf(fleet));
  room.Send(SM_APPLY_INFO, fleet.Kept(SM_APPLY_INFO));
  room.Send(SM_SHARE_POOL, fleet.Kept(SM_SHARE_POOL));
  room.Send(SM_ALLOT_PERMISSION, fleet.Kept(SM_ALLOT_PERMISSION));
  TellPackages(room);
  TellWheel(room);
  room.Send(SM_UPDATE_INVITER_TIME, fleet.Kept(SM_UPDATE_INVITER_TIME));
}
// Lists the newcomer for everyone, then sets up his own room if he is played. It checks neither
// free places nor conditions, so the caller must have done so.
void TakeIn(Room fleet, const TMember& who) {
  TellFleet(fleet, SM_ADD_MEMBER, {.member = who});
  InfoOf(fleet).member.push_back(who);
  Note(fleet, who, EDynamicType_New_Player);
  // A member whom nobody plays has no room to bring up to date, so his joining ends with the list
  // and the log.
  if (!fleet.roles().Contains(std::string(who.role_id))) return;
  Room his = fleet.To(who.role_id);
  // This link must come before the calls below: TellAllOfFleet and TellFleetsTalk find the fleet
  // through it.
  Belong(his, InfoOf(fleet));
  UseUpInvitations(his, fleet);
  GoOnWithPackages(his);
  TellAllOfFleet(his);
  TellFleetsTalk(his);
  his.Send(SM_ASK_JOIN_SUCCEED, {});
  Did(his, Goal::JOIN_FLEET);
}
// Cuts the captain's link to his fleet. Packages and an unopened box are sent after him first, and
// the talk is told last, when the id is already empty.
static void ForgetFleet(Room captain) {
  SendPackagesAfter(captain);
  SendBoxAfter(captain);
  captain.Kept(SM_FLEET_INFO) = {};
  captain.Send(SM_QUIT_FLEET);
  TellFleetsTalk(captain);
}
// The common end of quitting and being kicked: he is taken out of raid, cup team, weapons, member
// list and powers before the fleet hears of it.
static void LoseMember(Room& fleet, const std::string& role) {
  LeaveRaid(fleet, role);
  LeaveCupTeam(fleet, role);
  LayDownWeapons(fleet, role);
  RemoveBy(InfoOf(fleet).member, &TMember::role_id, role);
  // Powers list their holders by role id, apart from the members, so he must be struck from each
  // one here or he would go on taking a holder's place.
  for (const auto& power : fleet.Kept(SM_ALLOT_PERMISSION).permisoninfo)
    std::erase_if(power->roleID, [&](const Text& holder) { return holder.Get() == role; });
  TellFleet(fleet, SM_REMOVE_MEMBER, {.roleid = role});
  if (fleet.roles().Contains(role)) ForgetFleet(fleet.To(role));
}

static void QuitFleet(Room& room) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const auto self = MemberOf(fleet, room.role);
  if (!self) return;
  // A captain must hand over his post through Appoint or disband the fleet, so quitting can't
  // leave it without a captain.
  if (self->job == EFleetJob_Captain) return TellFleet(room, eError_Fleet_CaptainCanNotQuit);
  // The time of leaving is kept in his own room under the fleet's id, one for each fleet. Being
  // kicked sets no such time.
  room.Number(kLeftFleet, fleet.role) = room.time();
  // The event is written while his entry still stands in the list, as his name and post are taken
  // from it.
  Note(fleet, *self, EDynamicType_Quit);
  LoseMember(fleet, room.role);
}
static void Kick(Room& room, const TCM_KICK& ask) {
  Room fleet = FleetOf(room);
  const auto self = MemberOf(fleet, room.role), target = MemberOf(fleet, ask.roleid);
  if (!self) return TellFleet(room, eError_Fleet_NotExistFleet);
  if (!target) return TellFleet(room, eError_Fleet_Target_NotExist, {ask.roleid});
  const bool isReservist = target->job == EFleetJob_ready;
  // Reservists fall under a right of their own, and for them that right is enough. For other
  // members the kicker must also hold a higher post, which rules out equals and himself.
  if (!MayInFleet(room, fleet, isReservist ? "kick_temporary" : "Kick_member")) return;
  if (!isReservist && !Outranks(*self, *target)) return TellFleet(room, eError_Fleet_NotEnough_Limit);
  Note(fleet, *self, EDynamicType_Kick, {target->name});
  LoseMember(fleet, ask.roleid);
}
static void DisbandFleet(Room& room) {
  Room fleet = FleetOf(room);
  const auto self = MemberOf(fleet, room.role);
  if (!self || self->job != EFleetJob_Captain) return TellFleet(room, eError_Fleet_NotEnough_Limit);
  // The list is taken before the members are cleared, since PlayedMembers looks them up there and
  // would find nobody afterwards.
  const List<std::string> members = PlayedMembers(fleet);
  for (const std::string& role : members) LeaveCupTeam(fleet, role);
  TellFleet(room, eError_Fleet_Disband_Success);
  InfoOf(fleet).member.clear();
  for (const std::string& role : members) {
    LeaveRaid(fleet, role);
    // Each played member is released in his own room, the captain included. Without this they
    // would go on pointing at a fleet with no members.
    ForgetFleet(room.To(role));
  }
}

// Posts

std::uint32_t PlacesTaken(const TSM_FLEET_INFO& info) {
  // Reservists take no place in the fleet: 30 members of whom 4 are reservists take 26 places.
  return std::uint32_t(std::ranges::count_if(info.member, [](auto& one) { return one->job != EFleetJob_ready; }));
}
// Gives the column of the right needed to appoint to a post. Captain has none, because Appoint
// deals with a handover before it asks here.
static const char* RightFor(EFleetJob job) {
  if (job == EFleetJob_ViceCaptain) return "Appoint_adjutant";
  if (job == EFleetJob_Member) return "Appoint_Member";
  return job == EFleetJob_ready ? "Appoint_Temporary" : "Appoint_instructor";
}
// The power's row has a numbered PowerLevel column for each post, and 1 lets that post hold the
// power.
static bool MayHold(const TMember& member, const Row<StdPowerContent>& power) {
  return NumberedColumn(power, "PowerLevel", int(member.job)) == 1;
}
// Changes the post without asking whether that is allowed; the checks belong to Appoint.
static void SetPost(Room& fleet, TMember& member, EFleetJob job) {
  member.job = job;
  TellFleet(fleet, SM_UPDATE_JOB, {.roleid = member.role_id, .new_job = job});
  auto& powers = fleet.Kept(SM_ALLOT_PERMISSION);
  // Counted so that the list of powers is sent again just when something was taken away. A power
  // without a row in the table is left as it is.
  std::size_t lost = 0;   // those that the new post can't hold
  for (const auto& power : powers.permisoninfo)
    if (const auto row = FindMetaData<StdPowerContent>(int(power->powerID)); row && !MayHold(member, row))
      lost += std::erase_if(power->roleID, [&](const Text& holder) { return holder.Get() == member.role_id.Get(); });
  if (lost) TellFleet(fleet, SM_ALLOT_PERMISSION, powers);
}
static void Appoint(Room& room, const TCM_APPOINT_JOB& ask) {
  Room fleet = FleetOf(room);
  const auto self = MemberOf(fleet, room.role), target = MemberOf(fleet, ask.roleid);
  if (!self) return TellFleet(room, eError_Fleet_NotExistFleet);
  if (!target) return TellFleet(room, eError_Fleet_Target_NotExist, {ask.roleid});
  // Captaincy is handed over, not shared: just the captain may do it, and not to himself.
  if (ask.job == EFleetJob_Captain) {
    if (self->job != EFleetJob_Captain || self == target) return TellFleet(room, eError_Fleet_NotEnough_Limit);
    // Written before the posts change, so that the event shows the doer still as captain.
    Note(fleet, *self, EDynamicType_AppointJob, {target->name, "0"});
    // The old captain steps down first, so the fleet never has two. SetPost also takes from him
    // the powers that a plain member can't hold.
    SetPost(fleet, *self, EFleetJob_Member);
    SetPost(fleet, *target, EFleetJob_Captain);
    return TellFleet(room, eError_Fleet_Captain_Move_Sucess);
  }
  if (!MayInFleet(room, fleet, RightFor(ask.job))) return;
  // Equal posts don't outrank each other, so this also keeps a member from appointing himself.
  if (!Outranks(*self, *target)) return TellFleet(room, eError_Fleet_NotEnough_Limit);
  // A reservist who gets a regular post begins to take a place, so the fleet as a whole needs room
  // too. Moves between regular posts leave that count unchanged.
  const bool leavesReserve = target->job == EFleetJob_ready && ask.job != EFleetJob_ready;
  if ((leavesReserve && IsFull(InfoOf(fleet))) ||
      int(AllBy(InfoOf(fleet).member, &TMember::job, ask.job).size()) >= PlacesForPost(InfoOf(fleet), ask.job))
    return TellFleet(room, eError_Fleet_Target_Job_Full);
  Note(fleet, *self, EDynamicType_AppointJob, {target->name, std::to_string(int(ask.job))});
  SetPost(fleet, *target, ask.job);
  TellFleet(room, eError_Fleet_changejob_Sucess);
}

// What it is called and says of itself

static void Write(Room& room, const TCM_CHANGE_NOTICE& ask) {
  Room fleet = FleetOf(room);
  // Any type other than a notice is handled as the manifesto, for the right, the text and the
  // event alike.
  const bool isNotice = ask.type == ENoticeType_Notice;
  if (!MayInFleet(room, fleet, isNotice ? "Notice" : "Manifesto")) return;
  (isNotice ? InfoOf(fleet).notice : InfoOf(fleet).manifesto) = ask.text;
  TellFleet(fleet, SM_UPDATE_NOTICE, {.type = ask.type, .text = ask.text});
  // MayInFleet has already found him among the members, so the entry can be used here without
  // another test.
  Note(fleet, *MemberOf(fleet, room.role), isNotice ? EDynamicType_Notice : EDynamicType_Manifesto);
}
static void SetConditions(Room& room, const TCM_ASK_CHANGE_SETTING& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "Change_Setting")) return;
  InfoOf(fleet).join_limit = ask.join_limit;
  InfoOf(fleet).join_vip_limit = ask.join_vip_limit;
  TellFleet(fleet, SM_UPDATE_SETTING, {.join_limit = ask.join_limit, .join_vip_limit = ask.join_vip_limit});
}
static void SetAutomatic(Room& room, const TCM_SET_AUTO_APPLY_HANDLE& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "SetAuto_ApplyHandle")) return;
  InfoOf(fleet).is_auto_handle_apply = ask.is_auto_handle;
  TellFleet(fleet, SM_UPDATE_AUTO_APPLY_HANDLE, {.is_auto_handle = ask.is_auto_handle});
}
static void TellFleetInfo(Room& room) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  room.Send(SM_FLEET_INFO, InfoOf(fleet));
}
static void TellRank(Room& room, const TCM_ASK_FLEET_RANK& ask) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  const auto& info = InfoOf(fleet);
  // The season has a stored status of its own for the result. The general rank has none, so there
  // a rank of 0 means that the fleet isn't ranked.
  const bool isSeason = ask.type == RankType_CurSeason;
  room.Send(SM_UPDATE_FLEET_RANK, {.fleet_score_rank = isSeason ? info.cur_season_rank : info.rank,
                                   .score = isSeason ? info.cur_season_score : info.battle_score,
                                   .type = ask.type,
                                   .result = isSeason    ? info.cur_season_status
                                             : info.rank ? EResult_Sucess
                                                         : EResult_NotJoinRank});
}

// Powers

static void TellPowers(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  room.Send(SM_ALLOT_PERMISSION, fleet.Kept(SM_ALLOT_PERMISSION));
}
// Gives 0 when the member may hold the power, otherwise the error to show. The holders must be
// counted without him: with a limit of 3, two others leave room and three don't.
static std::uint32_t WhyNotHold(const Ref<TMember>& member, const Row<StdPowerContent>& power, std::size_t holders) {
  if (!member) return eError_Fleet_Target_NotExist;   // he has left since the page was opened
  if (!MayHold(*member, power)) return eError_Fleet_AllotPermission_NotCanAssign;
  return int(holders) < power->PeopleUpperlimit ? 0 : eError_Fleet_AllotPermission_PlayerNumError;
}
static void SetPowers(Room& room, const TCM_ALLOT_PERMISSION_UPDATE& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "AssignPermissions")) return;
  // A copy is enough, as it serves just to name the doer in the log.
  const TMember self = *MemberOf(fleet, room.role);
  auto& powers = fleet.Kept(SM_ALLOT_PERMISSION);
  std::uint32_t refusal = 0;
  for (const auto& change : ask.permisoninfo) {
    const auto power = FindMetaData<StdPowerContent>(int(change->powerID));
    // A power that the table doesn't know is passed over, and the other changes still go through.
    if (!power) continue;
    auto& holders = FindOrAdd(powers.permisoninfo, &TAllotPermission::powerID, {.powerID = change->powerID}).roleID;
    for (const Text& role : change->roleID) {
      // The role is taken out first in either case. For a removal that is all; for a grant it
      // prevents a double entry and keeps him from counting against the limit. A holder who no
      // longer qualifies therefore loses the power when it is granted again.
      std::erase_if(holders, [&](const Text& holder) { return holder.Get() == role.Get(); });
      if (!ask.isadd) continue;
      const auto member = MemberOf(fleet, role);
      if (const std::uint32_t why = WhyNotHold(member, power, holders.size())) {
        // The loop goes on after a refusal, and the last reason is the one shown.
        refusal = why;
        continue;
      }
      holders.push_back(role);
      Note(fleet, self, EDynamicType_AllotPermission, {member->name, std::to_string(change->powerID)});
    }
  }
  // Sent even after a refusal, because other changes in the same request may have been made.
  TellFleet(fleet, SM_ALLOT_PERMISSION, powers);
  if (refusal || ask.isSendSuccessTips)
    TellFleet(room, refusal ? refusal : std::uint32_t(eError_Fleet_AllotPermission_changeSuccess));
}

// By itself

// What its members did in the last three days.
static void RememberDays(Room& fleet) {
  // Seventy events an hour apart reach back 70 hours, a little under three days, and stay below
  // the log's limit.
  constexpr int kEvents = 70, kPause = 3600;
  const auto& members = InfoOf(fleet).member;
  auto& log = fleet.Kept(SM_DYNAMIC).dynamic;
  for (int i = 0; i < kEvents && !members.empty(); ++i) {
    const TMember &doer = *members[std::size_t(i) % 3], &other = *InTurn(members, std::size_t(i * 7 + 3));
    const std::pair<EDynamicType, List<Text>> kinds[] = {{EDynamicType_New_Player, {}},
                                                         {EDynamicType_DispatchPool, {other.name, "1202002", "5"}},
                                                         {EDynamicType_Notice, {}},
                                                         {EDynamicType_AppointJob, {other.name, "2"}},
                                                         {EDynamicType_Science_LevelUp, {"103", "3"}},
                                                         {EDynamicType_DispatchPool, {other.name, "2101", "30000"}}};
    // The six kinds take turns, so event 4 is a science reaching a level and event 6 is a new
    // player again.
    const auto& [type, details] = kinds[std::size_t(i) % std::size(kinds)];
    // Each event is older than the one before, so it goes to the back and the newest stays in
    // front. Note isn't used, as it would insert in front and tell the fleet of old events.
    log.push_back(NodeOf(fleet, type == EDynamicType_New_Player ? other : doer, type, details));
    log.back()->event_time -= std::uint32_t((i + 1) * kPause);
  }
}
// The scenario's fleet waits for its captain: the first one who comes.
static void TakeCommand(Room& room) {
  Room fleet = room.To(kOneFleet);
  room.Kept(SM_FLEET_INFO) = {};
  // In this fleet the vacant captain's entry carries the fleet's own id as its role id. Once
  // someone has taken it over it is no longer found, and later captains start without a fleet.
  const auto vacant = MemberOf(fleet, kOneFleet);
  if (!vacant) return;
  const TMember self = CardOf(room);
  vacant->role_id = self.role_id;
  vacant->name = self.name;
  vacant->is_online = true;
  constexpr std::uint32_t kPause = 9000;   // seconds
  std::uint32_t last = std::uint32_t(fleet.time());
  // The exchange gives the present value and then steps back: the first member gets now, the
  // second 9000 seconds ago, the third 18000.
  for (const auto& member : InfoOf(fleet).member) member->last_login = std::exchange(last, last - kPause);
  Belong(room, InfoOf(fleet));
  OpenSciences(fleet);
  RememberDays(fleet);
}
static void SetPresence(Room& fleet, TMember& member, bool isHere) {
  member.is_online = isHere;
  // The time is set on leaving, so for someone absent it tells when he was last here.
  if (!isHere) member.last_login = std::uint32_t(fleet.time());
  TellFleet(fleet, SM_ONLINE, {.is_onlie = isHere, .roleId = member.role_id});
}
static void ComeIn(Room& room) {
  room.Send(SM_BASE_CONFIG, room.Kept(SM_BASE_CONFIG));
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  // He is marked as present before the whole fleet is sent, so that his own list shows him online.
  if (const auto self = MemberOf(fleet, room.role)) SetPresence(fleet, *self, true);
  TellAllOfFleet(room);
}

// Every few seconds somebody whom nobody plays comes, goes or gives something.
static void Live(Room& fleet) {
  const auto others =
      Where(InfoOf(fleet).member, [&](const auto& one) { return !fleet.roles().Contains(std::string(one->role_id)); });
  if (others.empty()) return;
  TMember& one = *Drawn(others);
  // An absent member can just come back. One who is here leaves on an odd draw and gives something
  // on an even one.
  if (gChance() % 2 || !one.is_online) return SetPresence(fleet, one, !one.is_online);
  constexpr std::uint32_t kCommonStores = 2006, kExperience = 10, kSmallPack = 60;
  // One to five pieces. Three of them bring the giver 6 contribution and the fleet 30 activity and
  // 30 experience.
  const std::uint32_t count = 1 + std::uint32_t(gChance() % 5);
  one.contribute += count * 2;
  TellFleet(fleet, SM_UPDATE_CONTRIBUTE, {.mem_roleId = one.role_id, .contribute = one.contribute});
  NoteOfToday(fleet, one, EDynamicType_Donate, kCommonStores, count);
  AddActivity(fleet, count * 10);
  GainExperience(fleet, count * kExperience);
  if (gChance() % 20 == 0) AddPurchase(fleet, kSmallPack);
}
// The fleet holds a copy of each name, so a renamed captain must be carried over here. The whole
// info is sent, and just when the name differs.
static void CallByName(Room& fleet, TMember& member, const Ref<PROTO_ROLE::TcltRoleInfo>& role) {
  if (!role || member.name == role->Name) return;
  member.name = role->Name;   // he has a new one
  TellFleet(fleet, SM_FLEET_INFO, InfoOf(fleet));
}
// Kept in the fleet's room and not the captain's, so several played members share one pause
// instead of each stirring the fleet.
const NumberName kNextStir{"next stir"};
static void PassFleetTime(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  const auto self = MemberOf(fleet, room.role);
  if (!self) return;
  // This comes before the test for absence below; otherwise a captain who has gone would stay
  // online in the list.
  if (self->is_online != room.isThere()) SetPresence(fleet, *self, room.isThere());
  CallByName(fleet, *self, room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo);
  constexpr std::int64_t kPause = 6;
  std::int64_t& next = fleet.Number(kNextStir);
  if (!room.isThere() || room.time() < next) return;
  next = room.time() + kPause;
  Live(fleet);
}
// Reports the time when the fleet stirs next, from the same number that PassFleetTime compares
// with the clock.
const Works kStirs{[](Room& room, const Sooner& sooner) {
  if (IsInFleet(room)) sooner(FleetOf(room).Number(kNextStir));
}};
static void BeginDay(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  // Just the day's record is emptied; the general log goes on. The calls return to the maximum
  // kept beside them.
  fleet.Kept(SM_DAY_RECORD) = {};
  auto& calls = fleet.Kept(SM_UPDATE_INVITER_TIME);
  calls.remain_global_invite_count = calls.max_global_invite_count;
  TellFleet(fleet, SM_UPDATE_INVITER_TIME, calls);
}

const Answers kFleetAnswers{{CM_ASK_DYNAMIC, TellLog},
                            {CM_ASK_DAY_RECORD, TellToday},
                            {CM_QUIT_FLEET, QuitFleet},
                            {CM_KICK, Kick},
                            {CM_ASK_DISBAND, DisbandFleet},
                            {CM_APPOINT_JOB, Appoint},
                            {CM_CHANGE_NOTICE, Write},
                            {CM_ASK_CHANGE_SETTING, SetConditions},
                            {CM_SET_AUTO_APPLY_HANDLE, SetAutomatic},
                            {CM_ASK_FLEET_INFO, TellFleetInfo},
                            {CM_ASK_FLEET_RANK, TellRank},
                            {CM_ALLOT_PERMISSION, TellPowers},
                            {CM_ALLOT_PERMISSION_UPDATE, SetPowers}};
// TakeCommand gives the first captain his fleet but sends him nothing; ComeIn does the sending.
const Events kFleetLife{
    {FirstLogin, TakeCommand}, {EachLogin, ComeIn}, {EachSecond, PassFleetTime}, {EachMorning, BeginDay}};
}
