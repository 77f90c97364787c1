// Events in which commanders and their equipment are won, the hunt for fish and the jackpot.
#include "../opener.h"
#include "core/text/server_time.h"
#include "crew/lotteries/CommanderEquipDrawUILogic.h"
#include "crew/lotteries/CommanderOpenBoxUILogic.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/jackpots.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/tables/queries.h"
#include "events/draw/ActivityDrawUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdJackpotActivity.h"

using PROTO_ACTIVITY::TActivity;
constexpr int kEquipmentDraw = 2035, kSeaChests = 2043, kDeepSea = 2044;   // activities

// The times are fixed seconds, about 23 days apart, and don't follow the clock. An event that has
// to be running now needs them replaced, as BeginFishing does.
static Ref<TActivity> Running(int id, const char* title) {
  return TActivity{.id = std::uint32_t(id), .title = title, .StartTime = 1766000000, .StopTime = 1768000000};
}
static void BeginFishing() {
  const auto now = std::uint32_t(CurServerTime());
  const auto event = Running(kDeepSea, "Deep-Sea Fishing");
  // The window is laid around the present: begun one day ago, with 13 days to go, two weeks in
  // total. Both times are set before the event is registered.
  event->StartTime = now - 86'400;
  event->StopTime = now + 13 * 86'400;
  Datas<Activities>().AddActivityEntry(kDeepSea, event);
}
static void FillJackpot() {
  // The list is replaced by the first row of the table alone, so the table must have at least one
  // row.
  Datas<JackPots>().JackPotActivityList = {std::uint32_t(EveryRow<StdJackpotActivity>()[0]->id)};
  OpenByName("BonusJackpotUILogic");
}
const Opener kOpeners[] = {
    {"BonusJackpotUILogic", FillJackpot},
    {"ActivityDrawUILogic",
     [] {
       BeginFishing();
       // The screen is given just the id, so the event must be registered by then.
       ActivityDrawUILogic::Open(kDeepSea);
     }},
    {"ActivityDrawRewardUILogic",
     [] {
       BeginFishing();
       OpenByName("ActivityDrawRewardUILogic", kDeepSea);
     }},
    {"ActivtyDrawRankUILogic",
     [] {
       BeginFishing();
       // The ranking is asked for by group, 151, and not by the activity's id.
       OpenByName("ActivtyDrawRankUILogic", OpenCombatParam{.groupId = 151, .isGlobal = true});
     }},
    {"CommanderEquipDrawUILogic",
     [] { Open<CommanderEquipDrawUILogic>(Running(kEquipmentDraw, "Officers' Armoury")); }},
    {"CommanderOpenBoxUILogic", [] { Open<CommanderOpenBoxUILogic>(Running(kSeaChests, "Officers' Sea Chests")); }},
};
