// Whatever a player asks for on an event's own screen, the servers may refuse: all reads as before and the button asks
// again. (The centre's pages: centre_test.cpp.)
#include <random>

#include "core/text/server_time.h"
#include "messages/WARSHIP.h"
#include "net/codec/registry.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace {
// Walks at random through event screens, and wherever a touch sends exactly one claim, answers it
// with the error of that claim's module. The page must then read as it did before the touch, show
// no waiting cover, and send the claim again when touched again. The fixture first makes the
// player rich and busy enough to have buttons worth touching, then sorts the known commands into
// errors and claims. A round that doesn't fit this pattern is left out, so a minimum at the end
// proves that enough claims were really refused.
constexpr const char* kScreens[] = {"BonusJackpotUILogic",
                                    "CastingShipMainUILogic",
                                    "ChainPackageUILogic",
                                    "DailyRechargeUILogic",
                                    "FestivalPVEMainUILogic",
                                    "GachaMachineLogic",
                                    "HeartBeatAuctionUILogic",
                                    "HeartBeatLotteryUILogic",
                                    "HeartBeatCrowdFundingUILogic",
                                    "NewAllWelfareUILogic",
                                    "PeriodActivityMainUILogic",
                                    "PrintLuckDrawUILogic",
                                    "PromisePoolFrameUILogic",
                                    "RechargeLoginActivityUILogic",
                                    "RegressionCarnivalUILogic",
                                    "SevenDaysCarnivalUILogic",
                                    "ThemeWarorderUILogic",
                                    "WarShipMainUILogic",
                                    "WheelOfFortureUILogic",
                                    "WorldBossUILogic",
                                    "MilitarySuppliesRaffleAssembleUILogic"};

struct RefusedEvents : CaptainHere {
  RefusedEvents() {
    SetServerTime(room.time());
    standin::Happen(standin::FirstLogin, room);
    standin::Happen(standin::EachLogin, room);
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100'000);
    standin::Earn(room, WARSHIP::ECurrencyType_Gold, 10'000'000);
    standin::Did(room, standin::Goal::WINS, 20);
    standin::Did(room, standin::Goal::BATTLES, 20);
    gLink.hideWaiting = HideWaitingUI;
    for (const CommandEntry* entry : AllCommands()) {
      const std::string name = entry->name;
      const auto has = [&](const char* word) { return name.find(word) != name.npos; };
      // A module with several such commands keeps the one listed last, as each assignment replaces
      // the one before.
      if (entry->direction == Direction::FromServer && has("ERROR")) errors[entry->command.module] = entry->command;
      // Claims are found by exclusion: a command to the server whose name has none of these words
      // counts as one. A new command that only looks something up needs its word here, or the test
      // will refuse it too.
      if (entry->direction == Direction::ToServer && !has("INFO") && !has("GET_SHOP") && !has("SHOP_GET") &&
          !has("RANK") && !has("ORDER_ID") && !has("PVE_SHOP"))
        claims[entry->command] = name;
    }
  }
  std::map<std::uint8_t, Command> errors;   // by module
  std::map<Command, std::string> claims;    // what isn't just a look
};
}

TEST_F(RefusedEvents, ChangeNothingAndMayBeTriedAgain) {
  // The fixed seed repeats the same order of picks in each run, so a failure can be met again.
  std::mt19937 dice(5);
  const auto serve = gLink.send;
  std::set<std::string> refused;
  for (int i = 0; i < 500; ++i) {
    // Opening a page needs real answers, so the sender is put back first. The one left from the
    // last round also refers to that round's own list, which is gone by now.
    gLink.send = serve;
    gClock.seconds += 10;   // nobody waits any more for what was asked before
    GameManager::UIManager().PopAllUIS();
    HideWaitingUI();
    Pass(1);
    ForgetFaults();   // some buttons lead to screens that find no servers here
    const char* screen = kScreens[dice() % std::size(kScreens)];
    if (!OpenByName(screen)) continue;
    Pass(1);
    const UIBase& page = *GameManager::UIManager().GetTopUI();
    List<Weak<SceneObject>> buttons;
    for (auto& button : page.GetGameObject()->GetBelow<Button>())
      if (ClickPoint(button->Object())) buttons.push_back(&button->Object());
    if (buttons.empty()) continue;
    const auto button = buttons[dice() % buttons.size()];
    // Read before the touch, so that a change made by the touch itself and not undone by the
    // refusal shows up too.
    const std::string before = AllTextsOf(page);
    List<Command> asked;
    // From here requests are noted and go no further, so the refusal below is the only answer that
    // the page gets.
    gLink.send = [&](Command command, const std::string&) { asked.push_back(command); };
    // The list is emptied first, so it holds what this one touch asked. Confirm follows because
    // some claims are sent only once a question is agreed to.
    const auto ask = [&] {
      asked.clear();
      Touch(button);
      Frame();
      Frame();
      Confirm();
    };
    ask();
    if (asked.size() != 1 || !claims.contains(asked[0]) || !errors.contains(asked[0].module)) continue;
    if (!button || !button->IsActiveInHierarchy()) continue;   // it closed what it stood on
    // A copy, because the second ask empties the list it came from.
    const Command claim = asked[0];
    SCOPED_TRACE(Format("{0}: {1} asks {2}", screen, button->name, claims[claim]));
    refused.insert(claims[claim]);
    Dispatch(errors[claim.module], "\x08\x01");
    Pass(1);
    EXPECT_FALSE(IsWaitingUIVisible());
    EXPECT_EQ(AllTextsOf(page), before);
    ask();
    EXPECT_TRUE(asked.Contains(claim));
  }
  // Nearly all paths through the loop can end in a continue, and without this the test could pass
  // having refused nothing. Repeats of a claim count once, as the names are in a set.
  EXPECT_GE(refused.size(), 8u);
  ForgetFaults();
}
