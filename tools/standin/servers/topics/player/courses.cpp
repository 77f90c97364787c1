// Courses for types of ships: each day opens one more type, for what the rules ask; a round's prize needs all its
// lessons.
#include "data/tables/queries.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/WARSHIP.h"
#include "tables/StdNoviceGuidance.h"
#include "tables/StdNoviceGuidancePurchase.h"
#include "tables/StdNoviceGuidanceRound.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::courses {
using namespace PROTO_NOVICE_GUIDANCE;

// Keeps a captain's courses: which ship types are open and which rounds have paid their prize.
// TypeOf fills the kept list from the table on first need, and Unlock checks day and price before
// it opens a type. Reward reads the lessons from the kept task list and notes each round it pays.
// Fight turns a course battle into an ordinary match entry.
static void Refuse(Room& room, PROTO_ERROR::EErrorCode why = PROTO_ERROR::eError_Task_CannotGetReward) {
  room.Send(SM_NOVICE_GUIDANCE_WARSHIP_ERROR, {.Error = std::uint32_t(why)});
}

// The entry returned is shared with the kept list: Unlock sets IsLock on it, and that is what
// TellTypes sends later.
static Ref<WarshipInfo> TypeOf(Room& room, std::uint32_t type) {   // none: no such course
  auto& types = room.Kept(SM_NOVICE_GUIDANCE_WARSHIP_INFO).WarshipInfo;
  if (types.empty())
    for (const auto& row : EveryRow<StdNoviceGuidance>())
      types.push_back(WarshipInfo{.WarshipTypeID = std::uint32_t(row->type)});   // IsLock: unlocked
  for (const auto& known : types)
    if (known->WarshipTypeID == type) return known;
  return nullptr;
}
static void TellTypes(Room& room) {
  // Called to fill the list, its result dropped; otherwise a first request would be told an empty
  // one.
  TypeOf(room, 0);
  room.Tell(SM_NOVICE_GUIDANCE_WARSHIP_INFO);
}
static void Unlock(Room& room, const TCM_NOVICE_GUIDANCE_WARSHIP_UNLOCK& ask) {
  const auto type = TypeOf(room, ask.WarshipTypeID);
  if (!type || type->IsLock) return Refuse(room);
  const auto& types = room.Kept(SM_NOVICE_GUIDANCE_WARSHIP_INFO).WarshipInfo;
  const int unlocked = int(std::ranges::count_if(types, [](auto& one) { return one->IsLock; }));
  // The row goes by how many types are open: with two open, the next unlock reads row 3. Without a
  // row there is neither a day limit nor a price.
  const auto price = FindMetaData<StdNoviceGuidancePurchase>(unlocked + 1);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The day he began counts as day 1, so one night later is day 2.
  const int day = role ? NightsBetween(role->CreateTime, room.time()) + 1 : 1;
  if (price && day < price->UnlockLevel) return Refuse(room, PROTO_ERROR::eError_NoiceGuidance_Lock_DayLimit);
  // Paying comes after the other checks and before the flag is set: a refusal costs nothing, and a
  // failed payment leaves the type closed.
  if (price && price->GuidanceCurrencyNum &&
      !Pay(room, std::uint32_t(price->GuidanceCurrency), std::uint32_t(price->GuidanceCurrencyNum)))
    return;
  type->IsLock = true;
  room.Send(SM_NOVICE_GUIDANCE_WARSHIP_UPDATE, {.WarshipInfo = type});
}

static void TellRewards(Room& room) { room.Tell(SM_NOVICE_GUIDANCE_GETREWARD_INFO); }
// A lesson that isn't in the task list counts as not done.
static bool IsDone(Room& room, int lesson) {
  for (const auto& task : room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list)
    if (int(task->taskstdid) == lesson) return task->status == PROTO_TASKMANAGE::ETaskStatus_complete;
  return false;
}
static void Reward(Room& room, const TCM_NOVICE_GUIDANCE_GETREWARD& ask) {
  auto& taken = room.Kept(SM_NOVICE_GUIDANCE_GETREWARD_INFO).RewardStatus;
  const auto round = FindMetaData<StdNoviceGuidanceRound>(int(ask.StdGuidanceRoundStdId));
  if (!round) return Refuse(room);
  // Zeros are skipped, so a round may have fewer lessons than its row has places.
  for (const int lesson : GetPropertyList<std::int32_t>(round, "GroupTask"))
    if (lesson && !IsDone(room, lesson)) return Refuse(room);
  for (const auto& known : taken)
    if (int(known->StdGuidanceRoundStdId) == round->Id) return Refuse(room);
  // From here on the loop above finds this round and refuses a second prize.
  taken.push_back(GetRewardStatus{.StdGuidanceRoundStdId = std::uint32_t(round->Id), .IsGeted = true});
  room.Send(SM_NOVICE_GUIDANCE_GETREWARD_UPDATE, {.RewardStatus = taken.back()});
  GiveAll(room, round, "GuidanceReward", "GuidanceRewardNub");
}

// A battle of its own kind, in the course's ship.
static void Fight(Room& room, const PROTO_MATCH::TCM_GUIDE_BATTLE_MATCH_ENTER& ask) {
  // Encoded again because the answer for ordinary matches is called as if this request had come
  // from the client.
  const PROTO_MATCH::TCM_ROOM_MATCH_ENTER enter{
      .ShipID = ask.warship_std_id, .Mode = WARSHIP::emBattleType_NewPlayerGuide, .MapId = ask.map_id};
  (*FindAnswer(PROTO_MATCH::CM_ROOM_MATCH_ENTER))(room, Encode(enter));
}

const Answers kCourses{{CM_NOVICE_GUIDANCE_WARSHIP_INFO, TellTypes},
                       {CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK, Unlock},
                       {CM_NOVICE_GUIDANCE_GETREWARD_INFO, TellRewards},
                       {CM_NOVICE_GUIDANCE_GETREWARD, Reward},
                       {PROTO_MATCH::CM_GUIDE_BATTLE_MATCH_ENTER, Fight}};
}
