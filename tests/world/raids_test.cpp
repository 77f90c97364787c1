// A raid: a convoy is chosen, shells fly, the goods come, and the report tells it round by round.
#include "handlers/worldmap/raids.h"
#include "core/device/game_prefs.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/teams.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGEscortParam.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/covered.h"
#include "tools/standin/servers/world/purse.h"
#include "world/raids/DazuZaVarePlunderUILogic.h"
#include "world/raids/PlunderAnimationResultLogic.h"
#include "world/raids/PlunderMemberInfoUILogic.h"
#include "world/raids/PlunderReportInfoUILogic.h"
#include "world/raids/PlunderResultInfoUILogic.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

struct ConvoyRaids : CaptainHere {
  ConvoyRaids() {
    SendToServerSLGCountryCOUNTRY_TEAMDATA();
    SendSLGGetEscortInfo();
    GamePrefs::SetInt("PlunderAnimation", 1);
  }
  ~ConvoyRaids() override {
    Datas<Escorts>() = {};
    Datas<WorldMapTeams>() = {};
  }
  DazuZaVarePlunderUILogic& OpenRaids() {
    auto& page = Open<DazuZaVarePlunderUILogic>();
    Pass(0.5f);
    return page;
  }
};

TEST_F(ConvoyRaids, ShellsFlyThenTheGoodsComeAndTheReportTellsIt) {
  auto& page = OpenRaids();
  ASSERT_FALSE(Datas<Escorts>().PlunderList.empty());
  // The copy serves twice: the lambda passes all other commands on through it, and later it
  // delivers the held request.
  const auto line = gLink.send;
  std::string asked;   // for the fight's data, which the line holds back
  gLink.send = [&](Command command, std::string body) {
    if (command == Command{144, 1})
      asked = body;
    else
      line(command, std::move(body));
  };
  Tap(page, "EscortPlunder");
  const auto& fight = GetUI<PlunderAnimationResultLogic>();
  ASSERT_TRUE(fight.IsVisible());
  ASSERT_FALSE(asked.empty());
  // Without data the button is still hidden after three seconds and has come after six, so nobody
  // is stuck in a fight that never loads.
  Pass(3);
  EXPECT_FALSE(IsShown(fight, "CloseButton"));
  Pass(3);
  EXPECT_TRUE(IsShown(fight, "CloseButton")) << "who waits in vain may leave";

  // The link is whole again before the late request goes out. The answer comes within the call,
  // since the next line already reads the fight from it.
  gLink.send = line;
  line({144, 1}, asked);
  const int shots = int(Datas<Escorts>().GetPlunderFightData("1")->RoundData[0]->Actions.size());
  // The waits follow the shells: the first is seen 2.2 seconds after the data came, the second 0.8
  // later.
  Pass(2.2f);
  EXPECT_TRUE(IsShown(fight, "ShellPlayTween1/Shell"));
  Pass(0.8f);
  EXPECT_TRUE(IsShown(fight, "ShellPlayTween2/Shell"));
  const auto& result = GetUI<PlunderResultInfoUILogic>();
  CoverForAWhile(*this);
  EXPECT_FALSE(result.IsVisible()) << "another page covered the fight, which isn't over";
  // Each action of the first round gets 0.8 seconds, and seven more cover the rest: with ten
  // actions that is 15 seconds.
  Pass(0.8f * float(shots) + 7);
  EXPECT_TRUE(IsShown(fight, "ResultTexture"));
  // The result must not come by itself; it opens when the fight is closed.
  Tap(fight, "CloseButton");
  EXPECT_TRUE(result.IsVisible());
  Tap(result, "OKButton");
  EXPECT_TRUE(page.IsVisible());

  auto& reports = Open<PlunderReportInfoUILogic>();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(reports, "ChooseOne"));
  TapCell(reports, "ReportGrid", 0);
  EXPECT_TRUE(IsShown(reports, "FightLog"));
}

TEST_F(ConvoyRaids, FiveADayThenTheyArePaid) {
  constexpr int kDiamonds = 1;
  auto& page = OpenRaids();
  auto& today = *Datas<Escorts>().EscortInfo;
  // Both sides have to agree that the five raids are used up: the page offers the purchase from
  // the client's number, and the room keeps its own.
  room.Kept(SCM_ESCORT_INFO).PlunderNumToday = today.PlunderNumToday = 5;
  page.ReloadDatas();
  EXPECT_TRUE(IsShown(page, "BuyRobberyNum"));
  const std::uint32_t before = standin::AmountOf(room, kDiamonds);
  // With the text cut down to its two arguments, the dialogue's description begins with the price,
  // whatever the language.
  SetLocalText("ID_SLG_goumai002", "{2} {3}");
  Tap(page, "BuyRobberyNum");
  // The space after the number matters: without it a price of 200 would pass too.
  EXPECT_TRUE(TextOf(*GameManager::UIManager().GetTopUI(), "Description").starts_with("20 "));
  Answer();
  EXPECT_EQ(standin::AmountOf(room, kDiamonds), before - 20);
}

TEST_F(ConvoyRaids, OtherPreyMayCostAnItem) {
  // The row is copied, changed and put back before the page opens, so that the page reads the new
  // cost from the start.
  StdSLGEscortParam rules = *GetMetaData<StdSLGEscortParam>(1);
  rules.PlunderConsumeType = 1;
  rules.PlunderItemNumFirst = 2;
  rules.PlunderItemNumMax = 3;
  SetMetaData(rules);
  const auto item = std::uint32_t(rules.PlunderItemID);
  standin::Give(room, item, 10);
  // Counted after the gift, so the ten are in it and only the refresh can lower the number.
  const std::uint32_t before = Held(item);
  auto& page = OpenRaids();
  // The first refresh of the day costs PlunderItemNumFirst, so 2 and not yet the 3 of
  // PlunderItemNumMax.
  EXPECT_EQ(TextOf(page, "EscortCost"), "2");
  Datas<Escorts>().PlunderList.clear();   // else he is asked first
  Tap(page, "EscortRefersh");
  EXPECT_EQ(Held(item), before - 2);
}

// The server had heard of the first one, and the line broke before its answer came: the next one costs more.
TEST_F(ConvoyRaids, ARaidIsntBoughtAtAPriceThatHeHasNotRead) {
  constexpr int kDiamonds = 1;
  auto& page = OpenRaids();
  auto& known = room.Kept(SCM_ESCORT_INFO);
  known.PlunderNumToday = Datas<Escorts>().EscortInfo->PlunderNumToday = 5;
  page.ReloadDatas();
  const std::uint32_t before = standin::AmountOf(room, kDiamonds);
  // The dialogue now shows the price of a first purchase.
  Tap(page, "BuyRobberyNum");
  known.BuyPlunderNumToday = 1;
  // The news comes while the dialogue is open: one was already bought today, so the price that he
  // has read no longer holds.
  room.Tell(SCM_ESCORT_INFO);
  // The same answer pays 20 diamonds when nothing has changed; here it must cost nothing and bring
  // a message instead.
  Answer();
  EXPECT_EQ(standin::AmountOf(room, kDiamonds), before);
  EXPECT_EQ(Toasts().back(), Localise("ID_webShopPriceChanged"));
}

TEST_F(ConvoyRaids, ANewVisitBeginsWithTheFirstConvoy) {
  auto& page = OpenRaids();
  const auto& convoys = Datas<Escorts>().PlunderList;
  // The last convoy is chosen, as far from the first as the list allows, so a choice that outlived
  // the visit would show.
  TapCell(page, "Grid", int(convoys.size()) - 1);
  page.Close();
  Pass(0.5f);
  OpenRaids();
  Tap(page, "EscortDetials");
  // Opening the details fills ShowInfos of the chosen convoy. If the old choice had stayed, the
  // last one would have them and not the first.
  EXPECT_FALSE(convoys[0]->ShowInfos.empty()) << "the others may be out of view";
}

TEST_F(ConvoyRaids, OtherConvoysAreShownFromTheFirstWhichIsChosen) {
  auto& page = OpenRaids();
  auto& convoys = Datas<Escorts>().PlunderList;
  // The scrolled object is a parent of the grid; its height tells how far the list has moved.
  const SceneObject& view = GetUIGameObject(*page.GetGameObject(), "Grid")->GetInParents<ScrollView>()->Object();
  const float start = view.position.y;
  TapCell(page, "Grid", int(convoys.size()) - 1);
  EXPECT_GT(view.position.y, start);
  for (auto& convoy : convoys) {
    TPlunder other = *convoy;
    // New ids make every convoy a stranger: "7" becomes "other 7", so the id of the chosen one is
    // no longer in the list.
    other.EscortId = "other " + ToText(other.EscortId);
    // A new object takes the old one's place, as with a fresh list; changing it in place would
    // also change what the page may still hold.
    convoy = other;
  }
  page.ReloadDatas();
  EXPECT_EQ(view.position.y, start);
}

TEST_F(ConvoyRaids, AVictimIsOnlyLookedAt) {
  const auto& page = OpenRaids();
  Tap(page, "EscortDetials");
  const auto& details = GetUI<PlunderMemberInfoUILogic>();
  ASSERT_TRUE(details.IsVisible());
  EXPECT_FALSE(Datas<Escorts>().PlunderList[0]->ShowInfos.empty()) << "it was identified";
  int asked = 0;
  // Counting starts once the details are open and filled, so their own request isn't in it.
  const auto line = std::exchange(gLink.send, [&](Command, std::string) { ++asked; });
  TapCell(details, "SlotGrid", 0, "ShipItem");
  Tap(details, "LT_CommanderPanel");
  EXPECT_EQ(asked, 0);
  // The counter lives in this test, so the link must not keep the lambda any longer.
  gLink.send = line;
}
