// Events on their third day: a prize waits, one was taken, and some chests are full.
#include "../opener.h"
#include "data/global/activities/daily_event.h"
#include "data/global/player/player.h"
#include "events/carnival/carnivals.h"
#include "events/paint_draws/PrintLuckDrawItemUILogic.h"
#include "events/supply_office/LotteryShipJackpotPreviewUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "minigames/voyage/RichManGameWindowUILogic.h"
#include "tables/StdTaskManage.h"
#include "ui/gallery/goods_samples.h"
using namespace PROTO_THE7DAYACTIVITY;

// Sets up an event on its third day in the global data, so that the carnival screens, which open
// without arguments, have something to show. Begin takes the real tasks of that day from
// DailyEvent and adds a made-up state to each. The other screens are given their data directly as
// they open.
static void Begin(std::uint32_t source) {
  constexpr std::uint32_t kSpring = 22;
  auto& days = Datas<SevenDays>();
  days.mRegressionActivityId = 2022;
  days.mRegeressionVip = 3;
  days.mRegressionTime = 1'790'000'000;
  days.The7DayActivitySrcNew = kSpring;
  auto& event = days.events[source];
  // Replaces the whole event, which also empties its tasks; otherwise a second opening would
  // append them again.
  event = {.day = 3, .points = 45};
  // Counts on through both pages, so only the first three tasks overall stand out: their status is
  // 2, 1 and 0, and all later ones have 0. The first two have reached their full ConditionP1, the
  // rest stand at 1. Initialisers in braces run from left to right, so status reads place before
  // progress raises it.
  std::uint32_t place = 0;
  for (int page = 1; page <= 2; ++page)
    for (const auto& task : DailyEvent(source).Tasks(3, page))
      event.tasks.push_back(Task{.taskstdid = std::uint32_t(task->protoID),
                                 .status = place < 3 ? 2 - place : 0,
                                 .progress = place++ < 2 ? std::uint32_t(task->ConditionP1) : 1});
}
static void ShowPrizes() {
  PrintLuckDrawItemUILogic::Prizes prizes{.title = "Prizes", .rare = {0}};
  // Ten sample goods, three of each.
  for (const int item : SampleGoods(10)) prizes.items.push_back({item, 3});
  Open<PrintLuckDrawItemUILogic>(prizes);
}
static void ShowSpace() {
  RichManGameWindowUILogic::ShowRichManGameWindow({.Title = "Fisher's Hut",
                                                   .Describe = "Whoever lands here pays its owner.",
                                                   .Sprite = "house",
                                                   .GoldPrice = 300,
                                                   .GoldType = 1,
                                                   .BtnText1 = "Buy"});
}
static const Opener kOpeners[] = {
    {"PrintLuckDrawItemUILogic", ShowPrizes},
    {"RichManGameWindowUILogic", ShowSpace},
    {"SevenDaysCarnivalUILogic",
     [] {
       // Begin must run first, and its argument is the key under which the event is stored. The
       // two entries further down pass 22, the same number as kSpring, and so share one event.
       Begin(SevenDays::FirstWeeks);
       Open<SevenDaysCarnivalUILogic>();
     }},
    {"RegressionCarnivalUILogic",
     [] {
       Begin(SevenDays::Homecoming);
       Open<RegressionCarnivalUILogic>();
     }},
    {"CarnivalNewUILogic",
     [] {
       Begin(22);
       Open<CarnivalNewUILogic>();
     }},
    {"SpringFestivalCarnivalUILogic",
     [] {
       Begin(22);
       Open<SpringFestivalCarnivalUILogic>();
     }},
    {"LotteryShipJackpotPreviewUILogic", [] { Open<LotteryShipJackpotPreviewUILogic>(101); }},
};
