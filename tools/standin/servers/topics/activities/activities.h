// Activities that a feature brings itself, since the calendar lacks them.
#pragma once
#include "messages/PROTO_ACTIVITY.h"
#include "tools/standin/servers/world/room.h"

struct StdInvitationGroup;
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

namespace standin {
// From yesterday on, for a month, and not in the activity centre. One that is known already stays as it is.
void BeginActivity(Room& room, std::uint32_t id, PROTO_ACTIVITY::EActivityType type);
std::int64_t EndOfActivity(Room& room, std::uint32_t id);   // 0: it isn't on now

// Events come round again, each from a fresh start: `const Rounds kIsland{BeginAnew};` beside the feature. It is asked
// for each activity that begins another time.
struct Rounds {
  explicit Rounds(void (*begin)(Room& room, std::uint32_t activity));
};
// The same, for each activity that leaves his list: what waits there must not wait for its next round.
struct Ends {
  explicit Ends(void (*end)(Room& room, std::uint32_t activity));
};
// What he had earned there and didn't take follows him, all of it in one letter. So does what waits for him elsewhere
// until a day or a week is over.
void SendAfter(Room& room, const std::map<std::uint32_t, std::uint32_t>& prizes);   // how many of each kind of item
// Of what all buyers of a festival's pass bring: all that he may have and hasn't, which then counts as taken
std::map<std::uint32_t, std::uint32_t> TakeCommonPrizes(Room& room, const StdInvitationGroup& pass);
void ForgetCommonPrizes(Room& room, const StdInvitationGroup& pass);   // it begins anew
// Of StdTaskManage. They can begin anew, and done ones are paid.
void EndTasks(Room& room, const std::function<bool(const PROTO_TASKMANAGE::TaskInfo&)>& areOver);
void EndTasksOf(Room& room, std::uint32_t source);
}
