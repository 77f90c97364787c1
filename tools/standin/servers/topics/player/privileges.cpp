// A store's own rewards: one a day for seven days, in their order.
#include "messages/PROTO_PRIVILEGE.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::privileges {
using namespace PROTO_PRIVILEGE;

// The rewards in the order of their days: the entry at index 0 is for day 1. Tell numbers them
// from 1 as it lists them, and Reward takes one from the day asked, so a changed order changes
// what each day gives.
constexpr struct {
  std::uint32_t item, count;
} kDays[] = {{1200103, 2}, {1200502, 3}, {1202002, 2}, {1200204, 1}, {1203008, 2}, {1202004, 1}, {1190008, 3}};

const NumberName kLastRewardDay{"last day of the store's rewards"};
const NumberName kRewardsTakenAt{"the store's rewards were taken at"};
static bool IsTakenToday(Room& room) { return room.Number(kRewardsTakenAt) >= MorningOf(room.time()); }

static void Tell(Room& room) {
  TSCM_PRIVILEGE_INFO info{
      .IsCanGet = true, .day = std::uint32_t(room.Number(kLastRewardDay)), .todayIsGet = IsTakenToday(room)};
  for (const auto& [item, count] : kDays)
    info.Awardlist.push_back(
        TGetAward{.ItemID = item, .Count = count, .Days = std::uint32_t(info.Awardlist.size()) + 1});
  room.Send(SCM_PRIVILEGE_INFO, info);
}
static void Reward(Room& room, const TCSM_PRIVILEGE_GETAWARD& ask) {
  // The days count rewards already taken and not dates, so a missed day loses nothing. After day 2
  // only day 3 is granted, which is kDays[2], two of 1202002; after day 7 the next would be 8,
  // beyond the table, and is refused.
  const bool isHis = ask.Day == room.Number(kLastRewardDay) + 1 && ask.Day <= std::size(kDays) && !IsTakenToday(room);
  if (isHis) {
    room.Number(kLastRewardDay) = ask.Day;
    room.Number(kRewardsTakenAt) = room.time();
    Give(room, kDays[ask.Day - 1].item, kDays[ask.Day - 1].count);
  }
  // A refused request is answered too, with isget false.
  room.Send(SCM_PRIVILEGE_GETAWARD, {.day = ask.Day, .isget = isHis});
}

const Answers kPrivileges{{CSM_PRIVILEGE_INFO, Tell}, {CSM_PRIVILEGE_GETAWARD, Reward}};
}
