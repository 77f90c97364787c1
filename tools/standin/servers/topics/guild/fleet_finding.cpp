// How captains and fleets find each other: lists and searches, applications, new fleets, and invitations.
#include <algorithm>

#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFunctionUnlock.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::fleet_finding {
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_ERROR;
using PROTO_CLIENT_FLEET::TMemberInfo;

// Strange fleets are numbered from 1 to kOthers. Their number is all that is needed to make one
// up, so they take no storage until somebody joins.
constexpr std::uint32_t kOthers = 200, kPage = 20;   // fleets whom nobody plays; rows of an answer
constexpr float kThinking = 4;                       // seconds until they answer

// Which fleets there are

static std::string IdOfOther(std::uint32_t number) { return Format("sea-{0}", number); }
// Everything follows from the number, so a fleet looks the same in whichever list it turns up.
// Number 26 gives level 14 - 1 = 13, 20 + 182 % 28 = 34 members and join_limit 1 + 2 = 3. The
// members range from 20 to 41, so such a fleet has room left. The level's subtraction is unsigned:
// it holds up to number 239, and a larger kOthers would need another formula.
static TBaseInfoShow Other(std::uint32_t number) {
  return {.fleet_id = IdOfOther(number),
          .name = NameOfFleet(number),
          .level = std::max(1u, 14 - number / 16),
          .captain_name = Stranger(number * 3).name,
          .team_num = 20 + number * 7 % 28,
          .max_num = 50,
          .join_limit = 1 + number % 4,
          .manifesto = number % 3 ? Spoken("乘风破浪，有进无退|Through wind and waves, never back")
                                  : "English and Chinese speakers welcome",
          .join_vip_limit = number % 5 == 2 ? 2u : 0u,
          .is_auto_apply = number % 10 == 3};
}
// Read from the fleet's kept info at each call, so a change of name or members shows at once. The
// ranking stays unfilled here, since it depends on the fleet's place among the others; All sets
// it.
static TBaseInfoShow Shown(Room fleet) {   // one that clients play
  const TSM_FLEET_INFO& info = InfoOf(fleet);
  const auto captain = FindBy(info.member, &TMember::job, EFleetJob_Captain);
  return {.fleet_id = fleet.role,
          .name = info.name,
          .level = info.level,
          .captain_name = captain ? captain->name : Text(),
          .team_num = PlacesTaken(info),
          .max_num = info.max_member,
          .join_limit = info.join_limit,
          .manifesto = info.manifesto,
          .join_vip_limit = info.join_vip_limit,
          .is_auto_apply = info.is_auto_handle_apply};
}
// The register of fleets that Opened and Found have made playable, held as the find_result of one
// shared room. Its entries carry just a fleet_id; whoever needs more goes through Shown. Those two
// don't enter kOneFleet, so All and Opened treat it separately.
static List<Ref<TBaseInfoShow>>& Founded(Room& room) {
  return room.To("fleets").Kept(SM_FIND_FLEET_RESULT).find_result;
}
// Built anew for each request. A strange fleet that has become played keeps the place of its
// number, and new ones follow at the end. With nothing disbanded, sea-25 ranks 25th, kOneFleet
// 26th and sea-26 27th.
static List<TBaseInfoShow> All(Room& room) {   // by their ranking
  List<TBaseInfoShow> all;
  const auto add = [&](const TBaseInfoShow& one) {
    // Skipping comes before the ranking is given, so the ranks close up without a gap. Made-up
    // fleets have at least 20 members, so this concerns played ones.
    if (one.team_num == 0) return;   // it was disbanded
    all.push_back(one);
    // The size after the push is the rank counted from 1.
    all.back().ranking = all.size();
  };
  List<Ref<TBaseInfoShow>> played{TBaseInfoShow{.fleet_id = kOneFleet}};
  for (const auto& one : Founded(room)) played.push_back(one);
  // Decides for each number whether the kept fleet or the made-up one is shown. Without it a fleet
  // that was joined would go on showing its made-up state.
  const auto isPlayed = [&](const std::string& id) { return bool(FindBy(played, &TBaseInfoShow::fleet_id, id)); };
  constexpr std::uint32_t kPlace = 26;   // of the first one that is played
  for (std::uint32_t number = 1; number <= kOthers; ++number) {
    if (number == kPlace) add(Shown(room.To(kOneFleet)));
    add(isPlayed(IdOfOther(number)) ? Shown(room.To(IdOfOther(number))) : Other(number));
  }
  // Played fleets with a sea id already got their place in the loop above; the prefix keeps them
  // from being listed twice.
  for (const auto& one : played)
    if (one->fleet_id.Get().starts_with("fleet-new")) add(Shown(room.To(one->fleet_id)));
  return all;
}
// The start counts from 1, and 0 is taken as 1. Start 21 with count 20 gives the indexes 20 to 39,
// which are the ranks 21 to 40. A start beyond the end gives an empty page, and a larger count is
// cut to kPage.
static List<Ref<TBaseInfoShow>> PageFrom(const List<TBaseInfoShow>& all, std::uint32_t start, std::uint32_t count) {
  List<Ref<TBaseInfoShow>> page;
  for (std::size_t i = std::max(start, 1u) - 1; i < all.size() && page.size() < std::min(count, kPage); ++i)
    page.push_back(all[i]);
  return page;
}
static void ListAll(Room& room, const TCM_ASK_RANK_LIST& ask) {
  const auto all = All(room);
  // The count is that of the whole list, not of the page, so the client can tell how far it may go
  // on asking.
  room.Send(SM_FIND_FLEET_RESULT, {.svr_fleet_count = std::uint32_t(all.size()),
                                   .find_result = PageFrom(all, ask.start_index, ask.ask_count)});
}
static void Find(Room& room, const TCM_FIND_FLEET& ask) {
  const auto all = All(room);
  TSM_FIND_FLEET_RESULT found{.svr_fleet_count = std::uint32_t(all.size())};
  for (const auto& one : all) {
    // A plain search for a part of the name, in the language it is held in and in the other one.
    // An empty search text is found in any name, and so gives the first 20 fleets.
    const bool isMeant = one.name.Get().find(ask.name.Get()) != std::string::npos ||
                         InOtherLanguage(one.name.Get()).find(ask.name.Get()) != std::string::npos;
    if (isMeant && found.find_result.size() < kPage) found.find_result.push_back(one);
  }
  room.Send(SM_FIND_FLEET_RESULT, found);
}
// The same limits as in WhyNot, but on the short form of a fleet, and without the wait after
// leaving it. A fleet offered by this test can therefore still refuse him.
static bool Takes(const TBaseInfoShow& fleet, const TMember& who) {
  return who.role_level >= fleet.join_limit && who.vip_level >= fleet.join_vip_limit && fleet.team_num < fleet.max_num;
}
static void Recommend(Room& room, const TCM_ASK_RECOMMEND_FLEET& ask) {   // those that would take him
  const TMember self = CardOf(room);
  TSM_FLEET_RECOMMEND_RESULT found;
  // The start index is compared with the ranking, not with a place among the fitting ones. To go
  // on, a client asks from one above the last ranking it got.
  for (const auto& one : All(room))
    if (one.ranking >= ask.start_index && Takes(one, self) && found.recommend.size() < kPage)
      found.recommend.push_back(one);
  room.Send(SM_FLEET_RECOMMEND_RESULT, found);
}

constexpr const char* kNotice =
    "欢迎新舰长！每天捐献一次，周末一起讨伐首领。|"
    "Welcome, new captains! Give once a day, and join us against the boss at the weekend.";
// A fleet whom nobody plays becomes one that is, as soon as somebody joins it.
static Room Opened(Room& room, const std::string& id) {
  Room fleet = room.To(id);
  // What is already played comes back untouched. Building it a second time would put made-up
  // members in place of those who have joined since.
  if (id == kOneFleet || FindBy(Founded(room), &TBaseInfoShow::fleet_id, id)) return fleet;
  for (std::uint32_t number = 1; number <= kOthers; ++number) {
    if (IdOfOther(number) != id) continue;
    // Taken from the same source as the lists, so that name, level, limits and number of members
    // don't change at the moment of joining.
    const TBaseInfoShow seen = Other(number);
    TSM_FLEET_INFO info{.name = seen.name,
                        .level = seen.level,
                        .exp = 1200,
                        .max_exp = 27600,
                        .create_time = std::uint32_t(room.time() - 200 * 86400),
                        .battle_score = 900000 / (number + 2),
                        .join_limit = seen.join_limit,
                        .notice = Spoken(kNotice),
                        .manifesto = seen.manifesto,
                        .rank = number,
                        .max_member = seen.max_num,
                        .cur_season_score = 30000 / (number + 2),
                        .cur_season_rank = number,
                        .join_vip_limit = seen.join_vip_limit,
                        .is_auto_handle_apply = seen.is_auto_apply,
                        .max_member_ready = 5};
    // The captain gets number * 3, the seed from which Other takes the captain's name. The one
    // after him is vice captain, the rest plain members. Each was last seen 5000 seconds before
    // the one ahead of him, so the eleventh was last there 50000 seconds ago.
    for (std::uint32_t i = 0; i < seen.team_num; ++i) {
      info.member.push_back(CardOfStranger(number * 3 + i));
      info.member.back()->job = i == 0 ? EFleetJob_Captain : i == 1 ? EFleetJob_ViceCaptain : EFleetJob_Member;
      info.member.back()->last_login = std::uint32_t(room.time() - i * 5000);
    }
    // From here on All shows the kept fleet instead of the made-up one, and the next call of
    // Opened returns early.
    Founded(room).push_back(TBaseInfoShow{.fleet_id = id});
    return NewFleet(room, id, info);
  }
  // An id that fits no number ends here. The empty role is the sign by which WhyNot answers that
  // there is no such fleet.
  return room.To("");
}

// Applications

static void TellOfficers(Room& fleet, auto command, const auto& body) {
  // The job is not looked at here: the message goes to each role that PlayedMembers gives.
  for (const std::string& role : PlayedMembers(fleet)) fleet.To(role).Send(command, body);
}
// The first reason that applies is the one he hears, so the order of the checks matters. Apply and
// Enter both ask here before they take anybody in.
static std::uint32_t WhyNot(Room& room, Room& fleet, const TMember& who) {   // 0: he may join
  constexpr std::int64_t kHour = 3600;
  const TSM_FLEET_INFO& info = InfoOf(fleet);
  // A disbanded fleet stays in the register without members, so an existing id alone is not
  // enough.
  if (fleet.role.empty() || info.member.empty()) return eError_Fleet_NotExistFleet;
  if (who.role_level < info.join_limit) return eError_Fleet_You_Level_Low;
  if (who.vip_level < info.join_vip_limit) return eError_Fleet_You_Vip_Level_Low;
  if (IsFull(InfoOf(fleet))) return eError_Fleet_Full;
  // The time is kept with the player and apart for each fleet, so leaving one doesn't bar him from
  // another. 0 means that there is nothing to wait for. With 24 hours configured, who left at
  // 10000 is refused until 96400.
  const std::int64_t left = room.Number(kLeftFleet, fleet.role);
  const std::int64_t hours = room.Kept(SM_BASE_CONFIG).Same_Fleet_Join_Interval_Hour;
  return left && room.time() < left + hours * kHour ? std::uint32_t(eError_Fleet_SameTeamIntervalLock) : 0;
}
static void RefuseEntry(Room& room, std::uint32_t why) {
  // The hours go along with whatever the reason is, as the text for the waiting time needs the
  // number.
  TellFleet(room, why, {std::to_string(room.Kept(SM_BASE_CONFIG).Same_Fleet_Join_Interval_Hour)});
}
static void Apply(Room& room, const TCM_APPLY_JOIN& ask) {
  if (IsInFleet(room)) return TellFleet(room, eError_Fleet_In_Fleet);
  // The fleet is opened before the checks, since WhyNot reads its kept info. Even a refused
  // application thus leaves a strange fleet in the register.
  Room fleet = Opened(room, ask.fleetid);
  const TMember self = CardOf(room);
  if (const std::uint32_t why = WhyNot(room, fleet, self)) return RefuseEntry(room, why);
  // Such a fleet takes him at once; he never gets onto the waiting list and no officer is told.
  if (InfoOf(fleet).is_auto_handle_apply) return TakeIn(fleet, self);
  const bool isPlayed = !PlayedMembers(fleet).empty();
  auto& waiting = fleet.Kept(SM_APPLY_INFO).applyInfo;
  // Where somebody plays in the fleet, the earlier application still waits for his answer and a
  // second one is refused. Elsewhere the old one gives way to the new, which starts its own wait.
  if (FindBy(waiting, &TApply::roleid, room.role)) {
    if (isPlayed) return TellFleet(room, eError_Fleet_Repeated_Apply);
    RemoveBy(waiting, &TApply::roleid, room.role);   // the servers ended before the answer
  }
  waiting.push_back(TApply{.roleid = room.role,
                           .name = self.name,
                           .level = self.role_level,
                           .score = self.all_battle_score,
                           .apply_time = std::uint32_t(room.time()),
                           .vip_level = self.vip_level});
  TellFleet(room, eError_Fleet_Apply_Success);
  TellOfficers(fleet, SM_ADD_APPLY, TSM_ADD_APPLY{.applyInfo = waiting.back()});
  if (isPlayed) return;
  // Room and fleet are captured as copies, because the references of this call are gone when the
  // answer comes.
  room.after(kThinking, [room, fleet]() mutable {   // nobody plays its officers: they are glad
    // Much can happen in those seconds, so both conditions are tested again: he must still be
    // without a fleet and his application must still be there. If he applied twice, the first
    // answer takes him in and the second finds nothing left to do. The card is also read anew.
    if (!IsInFleet(room) && RemoveBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, room.role))
      TakeIn(fleet, CardOf(room));
  });
}
static TMember CardOfAnyone(Room& room, const std::string& role) {
  if (room.roles().Contains(role)) {
    Room his = room.To(role);
    return CardOf(his);
  }
  // A stranger is made again from the number his id starts with: 1234 gives seed 234, and an id
  // without digits in front gives 0. The seeds drawn in SendApplicants and ListRecruits lie below
  // 1000 too.
  return CardOfStranger(std::uint32_t(std::atoi(role.c_str())) % 1000);
}
static void Answer(Room& room, const TCM_APPLY_HANDLE& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "Approval")) return;
  for (const Text& role : ask.roleid) {
    const auto waits = FindBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, role);
    // Another officer may have answered already; such an id is passed over and the rest of the
    // batch goes on.
    if (!waits) continue;
    TMember who = CardOfAnyone(room, role);
    // Id and name come from the application, so the new member is the one the officer saw in his
    // list, whatever the rebuilt card says.
    who.role_id = role;
    who.name = waits->name;
    const bool isPlayed = room.roles().Contains(std::string(role));
    // Tested before the application is removed: when the places run out, this applicant and those
    // after him keep waiting. Refusals go through even in a full fleet.
    if (ask.is_agree && IsFull(InfoOf(fleet))) return TellFleet(room, eError_Fleet_Full);
    RemoveBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, role);
    // The officers' lists lose the entry in either case, whether he is accepted or refused.
    TellOfficers(fleet, SM_DEL_APPLY, TSM_DEL_APPLY{.roleId = role});
    if (!ask.is_agree) continue;
    // A player may have joined elsewhere while he waited. His application is gone by then, so he
    // is just reported and the next one gets his turn.
    if (Room his = room.To(role); isPlayed && IsInFleet(his)) {
      TellFleet(room, eError_Fleet_In_Other_Fleet, {who.name});
      continue;
    }
    // Strangers count as online from the start, players only if they are really there.
    who.is_online = !isPlayed || room.To(role).isThere();
    TakeIn(fleet, who);
    TellFleet(room, eError_Fleet_Tar_Join_Sucess, {who.name});
  }
}

// A new one

static std::uint32_t WhatIsWrongWith(Room& room, const std::string& name) {   // 0: nothing
  // Counts characters, not bytes: in UTF-8 the bytes that continue a character have the form
  // 10xxxxxx and are left out. 乘风 has six bytes but counts as 2. Names of 2 to 7 characters pass.
  const std::size_t letters = std::size_t(std::ranges::count_if(name, [](char c) { return (c & 0xC0) != 0x80; }));
  if (AsItReads(name).empty()) return eError_Fleet_Invalid_Name;
  if (letters < 2) return eError_Fleet_NameTooShort;
  if (letters > 7) return eError_Fleet_NameTooLong;
  const auto all = All(room);
  // Both sides go through AsItReads, so names that differ only in what it evens out count as the
  // same. Disbanded fleets are missing from All, so their names are free again. A fleet's own
  // present name counts as taken when it is renamed.
  const bool isTaken = std::ranges::any_of(all, [&](const TBaseInfoShow& one) {   // also as others read her
    return AsItReads(one.name) == AsItReads(name) || AsItReads(InOtherLanguage(one.name.Get())) == AsItReads(name);
  });
  return isTaken ? std::uint32_t(eError_Fleet_repeated_name) : 0;
}
static bool PayFor(Room& room, std::uint32_t currency, std::uint32_t price) {
  // Asked beforehand so that a lack of money gets the fleet's own message with currency and price.
  // On false the caller must stop.
  if (CanPay(room, currency, price)) return Pay(room, currency, price);
  TellFleet(room, eError_Fleet_NotEnough_Money, {std::to_string(currency), std::to_string(price)});
  return false;
}
static void Found(Room& room, const TCM_CREATE_TEAM_2& ask) {
  if (IsInFleet(room)) return TellFleet(room, eError_Fleet_In_Fleet);
  if (const std::uint32_t wrong = WhatIsWrongWith(room, ask.name)) return TellFleet(room, wrong);
  const auto& config = room.Kept(SM_BASE_CONFIG);
  // Payment comes after the other checks and is the last step that can turn him away, so nobody
  // pays for a fleet he doesn't get.
  if (!PayFor(room, config.Create_Fleet_Cost_Type, config.Create_Fleet_Cost)) return;
  TSM_FLEET_INFO info{.name = ask.name,
                      .level = 1,
                      .max_exp = 20000,
                      .create_time = std::uint32_t(room.time()),
                      .notice = ask.Def_Notice,
                      .manifesto = ask.Def_Manifesto,
                      .max_member = 50,
                      .cur_season_status = EResult_NotJoinRank};
  // Whatever is not a limit on the role's level is stored as the VIP limit. If a type comes twice,
  // the later value holds.
  for (const auto& limit : ask.Join_Limits)
    (limit->type == EJoinLimitType_RoleLevel ? info.join_limit : info.join_vip_limit) = limit->value;
  // The number is the size of the register plus one, and opened sea fleets count too: after three
  // entries the next is fleet-new4. Ids stay unique only as long as nothing is taken out of the
  // register.
  Room fleet = NewFleet(room, Format("fleet-new{0}", Founded(room).size() + 1), info);
  Founded(room).push_back(TBaseInfoShow{.fleet_id = fleet.role});
  TMember self = CardOf(room);
  // The job is set on the card before TakeIn, as the fleet starts with an empty member list and
  // has nobody else to lead it. Until he is in, All passes over it as if disbanded.
  self.job = EFleetJob_Captain;
  TellFleet(room, eError_Fleet_Create_Success);
  TakeIn(fleet, self);
}
static void Rename(Room& room, const TCM_ASK_CHANGE_NAME& ask) {
  constexpr std::uint32_t kCard = 2112;
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "Change_Setting")) return;
  if (const std::uint32_t wrong = WhatIsWrongWith(room, ask.name)) return TellFleet(room, wrong);
  const auto& config = room.Kept(SM_BASE_CONFIG);
  // The card goes first, and money is asked for only from those who have none. The name has been
  // checked by then, so a bad one costs neither.
  if (const auto card = ItemOfKind(room, kCard))
    Take(room, card, 1);
  else if (!PayFor(room, config.change_name_cost_type, config.change_name_cost))
    return;
  const Text before = std::exchange(InfoOf(fleet).name, ask.name);
  // The room of each played member keeps a copy of the name in its own fleet info; without this
  // step it would go on holding the old one.
  for (const std::string& role : PlayedMembers(fleet)) room.To(role).Kept(SM_FLEET_INFO).name = ask.name;
  TellFleet(fleet, SM_UPDATE_FLEET_NAME, {.name = ask.name});
  // Cup and seas get only the fleet, so they are told after the new name is stored.
  NameInCup(fleet);
  NameAtSeas(fleet);
  Note(fleet, *MemberOf(fleet, room.role), EDynamicType_ChangeName, {before, ask.name});
  TellFleet(room, eError_Fleet_ChangeName_Succ);
}

// Invitations

static void CallEverybody(Room& room) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "GlobalInvite")) return;
  // The number of calls belongs to the fleet, so its members share it. The test for zero comes
  // before it is lowered, and everyone in the fleet then hears what is left.
  auto& calls = fleet.Kept(SM_UPDATE_INVITER_TIME);
  if (!calls.remain_global_invite_count) return TellFleet(room, eError_Fleet_Not_GlobalInviteCount);
  --calls.remain_global_invite_count;
  TellFleet(fleet, SM_UPDATE_INVITER_TIME, calls);
  const TMember self = CardOf(room);
  for (const std::string& role : room.roles()) {
    Room other = room.To(role);
    // This leaves no mark of kInvitedTo: whoever answers such a call has to apply like anybody
    // else.
    if (!IsInFleet(other))
      other.Send(SM_GLOBAL_INVITER, {.op_role_id = room.role,
                                     .op_role_name = self.name,
                                     .ladder_Score = self.ladder_Score,
                                     .vip_level = self.vip_level,
                                     .military_rank = self.military_rank,
                                     .fleet_info = Shown(fleet),
                                     .ladder_type = self.ladder_type});
  }
}
// Kept with the invited player, one number for each fleet id. InviteFromChat sets it to 1,
// AcceptFromChat reads it and UseUpInvitations puts it back to 0.
const NumberName kInvitedTo{"invited to fleet {0}"};
static void InviteFromChat(Room& room, const TCM_ASK_CHAT_INVITER& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "ChatInviteLimit") || !room.roles().Contains(std::string(ask.InviterID))) return;
  const auto self = MemberOf(fleet, room.role);
  // The mark is what counts later on: when he accepts, the server looks here and doesn't rely on
  // the client's word that he was invited.
  room.To(ask.InviterID).Number(kInvitedTo, fleet.role) = 1;
  room.To(ask.InviterID)
      .Post(SM_ASK_CHAT_INVITER, {.FleetID = fleet.role,
                                  .FleetName = InfoOf(fleet).name,
                                  .InviterID = room.role,
                                  .InviterName = self->name,
                                  .RoleName = self->name,
                                  .vip_level = self->vip_level,
                                  .ladder_Score = self->ladder_Score,
                                  .job = self->job,
                                  .ladder_type = self->ladder_type});
}
// Who was invited needs nobody's leave any more; others apply. True: he is in.
static bool Enter(Room& room, const Text& id, bool isInvited) {
  // Who is already in a fleet goes this way too, since Apply tells him so. False here means only
  // that no invitation was used: a fleet that accepts by itself may still have taken him in.
  if (!isInvited || IsInFleet(room)) {
    Apply(room, {.fleetid = id});
    return false;
  }
  Room fleet = Opened(room, id);
  const TMember self = CardOf(room);
  // An invitation spares him the waiting list, but not the limits, the full fleet or the wait
  // after leaving.
  if (const std::uint32_t why = WhyNot(room, fleet, self)) {
    RefuseEntry(room, why);
    return false;
  }
  // An application he made earlier is dropped, or the officers would still be asked about somebody
  // who is in.
  RemoveBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, room.role);
  TakeIn(fleet, self);
  return true;
}
static void AcceptFromChat(Room& room, const TCM_ACCEPT_CHAT_INVITER& ask) {
  Enter(room, ask.FleetID, room.Number(kInvitedTo, ask.FleetID) != 0);
}

static void ListRecruits(Room& room, const TCM_FLEET_RECRUIT_LIST& ask) {
  TSM_FLEET_RECRUIT_LIST found;
  const auto add = [&](const TMember& who) {
    // Made up from the score, from 1 to 5, so the same person keeps the same type while his score
    // stands: 12343 gives 1 + 3 = 4.
    const std::uint32_t best = 1 + std::uint32_t(who.all_battle_score % 5);
    // A 0 in the request means that any level or type will do.
    if ((ask.RoleLevel && ask.RoleLevel != who.role_level) || (ask.WarshipType && ask.WarshipType != best)) return;
    found.MemberInfo.push_back(TMemberInfo{.RoleSID = who.role_id,
                                           .Name = who.name,
                                           .RoleLevel = who.role_level,
                                           .VipLevel = who.vip_level,
                                           .Military_rank = who.military_rank,
                                           .All_battle_score = who.all_battle_score,
                                           .Cur_battle_score = who.cur_battle_score,
                                           .LadderSingleScore = who.ladder_Score,
                                           .LadderTeamScore = who.ladder_Score * 4 / 5,
                                           .BestWarshipType = best});
  };
  // Players without a fleet come first and are not limited in number; strangers only fill the list
  // up to 30.
  for (const std::string& role : room.roles())
    if (Room his = room.To(role); !IsInFleet(his)) add(CardOf(his));
  // The seeds follow one another from a random start, so none is drawn twice in one answer. After
  // 60 tries it ends, so a narrow filter may give fewer than 30.
  const std::uint32_t first = std::uint32_t(gChance() % 900);
  for (std::uint32_t i = 0; i < 60 && found.MemberInfo.size() < 30; ++i) add(CardOfStranger(first + i));
  room.Send(SM_FLEET_RECRUIT_LIST, found);
}
// The score falls with the ranking: rank 1 gives 300000, rank 7 gives 100000.
static TFleetInfo Inviting(const TBaseInfoShow& fleet) {
  return {.Fleetid = fleet.fleet_id,
          .Name = fleet.name,
          .Level = fleet.level,
          .BattleScore = 900000 / (fleet.ranking + 2),
          .Rank = fleet.ranking,
          .CaptainSID = Stranger(std::uint32_t(fleet.ranking) * 3).role_id,
          .FleetMemberCnt = fleet.team_num};
}
// Shown leaves the ranking unfilled, so what the other overload derives from it is replaced by the
// fleet's kept figures.
static TFleetInfo Inviting(Room& fleet) {
  TFleetInfo shown = Inviting(Shown(fleet));
  const auto captain = FindBy(InfoOf(fleet).member, &TMember::job, EFleetJob_Captain);
  shown.Rank = InfoOf(fleet).rank;
  shown.BattleScore = InfoOf(fleet).battle_score;
  if (captain) shown.CaptainSID = captain->role_id;
  return shown;
}
// Tells a refusal from never having chosen. Without it, an IsAccept that was never set would read
// as a refusal and keep invitations away.
const NumberName kChoseInvitations{"chose invitations"};
static void Recruit(Room& room, const TCM_FLEET_RECRUIT_MEMBER& ask) {
  Room fleet = FleetOf(room);
  if (!MayInFleet(room, fleet, "Approval")) return;
  TSM_FLEET_RECRUIT_MEMBER told;
  for (const Text& role : ask.RoleSID) {
    // Reported as invited before anything is tested, so the one who invites doesn't learn from the
    // answer who was passed over.
    told.RoleSID.push_back(TMemberUpdateInfo{.RoleSID = role, .IsInviteed = true});
    if (room.roles().Contains(std::string(role))) {
      Room his = room.To(role);
      const auto& accepts = his.Kept(SM_FLEET_RECRUIT_CHOOSE_ACCEPT);
      if (IsInFleet(his) || (his.Number(kChoseInvitations) && !accepts.IsAccept)) continue;
      auto& list = his.Kept(SM_FLEET_RECRUIT_INVITE_LIST);
      PutBy(list.FleetList, Ref<TFleetInfo>(Inviting(fleet)), &TFleetInfo::Fleetid);
      his.Send(SM_FLEET_RECRUIT_INVITE_LIST, list);
    } else if (!IsFull(InfoOf(fleet)) && gChance() % 2)
      room.after(kThinking, [fleet, who = CardOfAnyone(room, role)]() mutable {
        // Strangers come on a one in two chance, and only after a pause. In the meantime the same
        // one may have got in by another way, and he must not be taken in twice.
        if (MemberOf(fleet, who.role_id)) return;
        who.is_online = true;
        TakeIn(fleet, who);
      });
  }
  room.Send(SM_FLEET_RECRUIT_MEMBER, told);
}
static void TellInvitations(Room& room) {
  room.Send(SM_FLEET_RECRUIT_INVITE_LIST, room.Kept(SM_FLEET_RECRUIT_INVITE_LIST));
}
static void AcceptInvitation(Room& room, const TCM_FLEET_RECRUIT_MEMBER_AGREE& ask) {
  const auto& invitations = room.Kept(SM_FLEET_RECRUIT_INVITE_LIST).FleetList;
  // The invitation is looked up in the list the server keeps. Without one this becomes a plain
  // application, and the list stays as it is.
  if (!Enter(room, ask.Fleetid, bool(FindBy(invitations, &TFleetInfo::Fleetid, ask.Fleetid)))) return;
  // Once he is in, the other fleets' invitations have no more use, so the whole list goes.
  room.Kept(SM_FLEET_RECRUIT_INVITE_LIST) = {};
  room.Send(SM_FLEET_RECRUIT_MEMBER_AGREE, {.FleetSID = ask.Fleetid});
}
static void DeclineInvitations(Room& room, const TCM_FLEET_RECRUIT_MEMBER_REFUSE& ask) {
  for (const Text& id : ask.Fleetid)
    RemoveBy(room.Kept(SM_FLEET_RECRUIT_INVITE_LIST).FleetList, &TFleetInfo::Fleetid, id);
  // The answer repeats the ids as they were asked, including those that were not in the list.
  room.Send(SM_FLEET_RECRUIT_MEMBER_REFUSE, {.FleetList = ask.Fleetid});
}
static void ChooseInvitations(Room& room, const TCM_FLEET_RECRUIT_CHOOSE_ACCEPT& ask) {
  room.Number(kChoseInvitations) = 1;
  room.Kept(SM_FLEET_RECRUIT_CHOOSE_ACCEPT).IsAccept = ask.IsAccept;
  room.Send(SM_FLEET_RECRUIT_CHOOSE_ACCEPT, {.IsAccept = ask.IsAccept});
}

const NumberName kWasCourted{"was courted"};
const NumberName kWasProposedTo{"was proposed to"};
// Who comes without a fleet hears of some that want him.
static void Court(Room& room) {
  // Sent only to those who have made a choice; for others there is nothing to restore.
  if (room.Number(kChoseInvitations))
    room.Send(SM_FLEET_RECRUIT_CHOOSE_ACCEPT, room.Kept(SM_FLEET_RECRUIT_CHOOSE_ACCEPT));
  if (IsInFleet(room)) return;
  const TMember self = CardOf(room);
  List<TBaseInfoShow> fitting = All(room);
  std::erase_if(fitting, [&](const TBaseInfoShow& one) { return !Takes(one, self); });
  // Three are needed because the places are used below: 0 for the daily proposal, 1 and 2 for the
  // first invitations. Erasing keeps the order, so these are the best ranked that would take him.
  if (fitting.size() < 3) return;
  auto& invitations = room.Kept(SM_FLEET_RECRUIT_INVITE_LIST).FleetList;
  // Sets the mark and reads the old value in one step, so the two invitations are given once and
  // not at each login.
  const bool isFirst = !std::exchange(room.Number(kWasCourted), 1);
  if (isFirst)
    for (const std::size_t place : {1, 2}) invitations.push_back(Inviting(fitting[place]));
  TellInvitations(room);
  const auto feature = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::JianDui);
  const bool mayJoin = !feature || int(self.military_rank) >= feature->unlockLevel;
  if (isFirst || !mayJoin) return;   // a newcomer sees his lobby before anything pops up over it
  // The morning of the last proposal is stored. If it equals the present one, he has had his
  // proposal for the day.
  if (std::exchange(room.Number(kWasProposedTo), MorningOf(room.time())) == MorningOf(room.time())) return;
  const TBaseInfoShow& best = fitting[0];
  room.Send(SM_PUSH_FLEET_RECOMMEND, {.recommend = TBaseInfo{.fleet_id = best.fleet_id,
                                                             .name = best.name,
                                                             .level = best.level,
                                                             .team_num = best.team_num,
                                                             .max_num = best.max_num}});
}
const NumberName kNextApplicant{"next applicant"};
// Now and then somebody applies to a fleet that is played.
static void SendApplicants(Room& room) {
  constexpr std::int64_t kPause = 45;
  constexpr std::size_t kMost = 8;
  if (!IsInFleet(room) || !room.isThere()) return;
  Room fleet = FleetOf(room);
  // Clock and waiting list belong to the fleet, so several members who are there at once don't
  // bring more applicants.
  std::int64_t& next = fleet.Number(kNextApplicant);
  auto& waiting = fleet.Kept(SM_APPLY_INFO).applyInfo;
  // While eight are waiting the clock stands still; once an officer has answered one and the time
  // is past, the next comes without a further pause.
  if (room.time() < next || waiting.size() >= kMost) return;
  // A clock at 0 has never run: the first call only starts it. Started at 1000, it lets the first
  // applicant come at 1045 and the next at 1090.
  if (std::exchange(next, room.time() + kPause) == 0) return;
  const TMember who = CardOfStranger(std::uint32_t(gChance() % 1000));
  // If the draw hits a member or somebody already waiting, this turn is lost, as the clock has
  // been moved on already.
  if (MemberOf(fleet, who.role_id) || FindBy(waiting, &TApply::roleid, who.role_id)) return;
  waiting.push_back(TApply{.roleid = who.role_id,
                           .name = who.name,
                           .level = who.role_level,
                           .score = who.all_battle_score,
                           .apply_time = std::uint32_t(room.time()),
                           .vip_level = who.vip_level});
  TellOfficers(fleet, SM_ADD_APPLY, TSM_ADD_APPLY{.applyInfo = waiting.back()});
}

const Answers kFleetFinding{{CM_ASK_RANK_LIST, ListAll},
                            {CM_FIND_FLEET, Find},
                            {CM_ASK_RECOMMEND_FLEET, Recommend},
                            {CM_APPLY_JOIN, Apply},
                            {CM_APPLY_HANDLE, Answer},
                            {CM_CREATE_TEAM_2, Found},
                            {CM_ASK_CHANGE_NAME, Rename},
                            {CM_ASK_GLOBAL_INVITER, CallEverybody},
                            {CM_ASK_CHAT_INVITER, InviteFromChat},
                            {CM_ACCEPT_CHAT_INVITER, AcceptFromChat},
                            {CM_FLEET_RECRUIT_LIST, ListRecruits},
                            {CM_FLEET_RECRUIT_MEMBER, Recruit},
                            {CM_FLEET_RECRUIT_INVITE_LIST, TellInvitations},
                            {CM_FLEET_RECRUIT_MEMBER_AGREE, AcceptInvitation},
                            {CM_FLEET_RECRUIT_MEMBER_REFUSE, DeclineInvitations},
                            {CM_FLEET_RECRUIT_CHOOSE_ACCEPT, ChooseInvitations}};
// Hands on the same time that SendApplicants tests, for the fleet of a player who has one.
const Works kApplicants{[](Room& room, const Sooner& sooner) {
  if (IsInFleet(room)) sooner(FleetOf(room).Number(kNextApplicant));
}};
const Events kRecruiting{{EachLogin, Court}, {EachSecond, SendApplicants}};
}
// Clears both kinds of invitation to this one fleet, the mark from the chat and the entry in the
// recruiting list; those from other fleets stay. Afterwards Enter treats him as not invited, so he
// has to apply or be invited again.
void standin::UseUpInvitations(Room& captain, const Room& fleet) {
  captain.Number(fleet_finding::kInvitedTo, fleet.role) = 0;
  RemoveBy(captain.Kept(PROTO_CLIENT_FLEET::SM_FLEET_RECRUIT_INVITE_LIST).FleetList,
           &PROTO_CLIENT_FLEET::TFleetInfo::Fleetid, fleet.role);
}
