// Free fuel at noon and in the evening.
#include "data/global/records.h"
#include "messages/PROTO_STAMINA.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/clock.h"
using namespace PROTO_STAMINA;

namespace standin {
// Keeps the day's three portions of fuel in the room's own meal list, tells the client of them and
// hands out each one once. The list is filled on first need, told at each login, and emptied and
// built anew every morning. A request is checked against this same list, so a portion once taken
// is marked as such in whatever is told later that day.
constexpr std::uint32_t kFuel = 2106, kPortion = 60;
constexpr struct {
  std::uint32_t from, to;   // hours after the morning: noon, evening, night
} kMeals[] = {{6, 9}, {12, 15}, {16, 19}};

static auto& Meals(Room& room) {   // today's
  constexpr std::uint32_t kHour = 3600;
  const auto morning = std::uint32_t(MorningOf(room.time()));
  auto& meals = room.Said(SM_STAMINA_GET_LIST).List;
  // Filled only when empty, so the marks of taken meals last until NewDay clears the list.
  if (meals.empty())
    for (const auto& [from, to] : kMeals)
      meals.push_back(TStaminaGetInfo{.ID = std::uint32_t(meals.size()) + 1,
                                      .BeginTime = morning + from * kHour,
                                      .EndTime = morning + to * kHour,
                                      .Value = kPortion});
  return meals;
}
static void TellMeals(Room& room) {
  room.Send(SM_STAMINA_GET_LIST, {.List = Meals(room), .CurTime = std::uint64_t(room.time())});
}
static void NewDay(Room& room) {
  Meals(room).clear();
  TellMeals(room);
}
static void Serve(Room& room, const TCM_STAMINA_GET& ask) {
  const auto meal = FindBy(Meals(room), &TStaminaGetInfo::ID, ask.id);
  // The end is exclusive: the first meal can be taken from morning + 21600 seconds up to, but not
  // at, morning + 32400.
  if (!meal || meal->IsGeted || room.time() < meal->BeginTime || room.time() >= meal->EndTime)
    return room.Send(SM_STAMINA_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  meal->IsGeted = true;
  Give(room, kFuel, meal->Value);
  room.Send(SM_STAMINA_GET, {.ID = ask.id, .AddValue = meal->Value, .CurTime = std::uint64_t(room.time())});
}

const Answers kFreeFuel{{CM_STAMINA_GET, Serve}};
const Events kHours{{EachLogin, TellMeals}, {EachMorning, NewDay}};
}
