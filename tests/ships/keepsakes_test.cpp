// Exclusive equipment: from its page to the stand-in's captain and back.
#include "data/global/ships/keepsakes.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/warships.h"
#include "handlers/ships/keepsakes.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/keepsakes/ExclusiveRefineUILogic.h"
#include "ships/keepsakes/ExclusiveUILogic.h"
#include "tables/StdKeepsake.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/late_answers.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/framework/touch.h"
using namespace PROTO_KEEPSAKE;

namespace {
constexpr std::uint32_t kShard = 1190021, kPolish = 1190022;
// The order is that of the cells in grdFun, since Page uses the value as the cell's index.
enum Tab { Equipment, Strengthen, Stock, Tasks };

// The client talks to a server in the same process. A test changes what the room keeps and has it
// told to the client, or touches the page and then looks at Datas, the shown texts and the
// requests in mAsked.
struct KeepsakesOfShips : Lobby, testing::Test {
  KeepsakesOfShips() {
    OpenMetaData();
    // Set before the role is told below, or the client would start with the scenario's gold.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 5000000;
    standin::Happen(standin::FirstLogin, room);
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    SendServerKeepsakeList();
    SendServerTaskInfo(kShield, 0);
    // Each request is noted before it is passed on, so it is in mAsked even when the answer comes
    // at once. As this is put in place last, the two requests just above are not counted by the
    // tests.
    gLink.send = [this, answer = gLink.send](Command command, std::string body) {
      mAsked.push_back({command, body});
      answer(command, body);
    };
  }
  ExclusiveUILogic& Page(Tab tab) {
    auto& page = Open<ExclusiveUILogic>(kShield);
    Pass(0.3f);
    Touch(&CellOf(page, "grdFun", tab));
    Frame();
    return page;
  }
  // Calls the click on each Touchable of the button's object directly rather than by way of Touch,
  // then gives the page a frame to follow.
  void ChooseStep(const UIBase& page, const char* button) {
    for (const auto& hearer : GetUIGameObject(*page.GetGameObject(), button)->GetAll<Touchable>()) hearer->HearClick();
    Frame();
  }
  // The command's type carries the body's type, so the noted text can be decoded without naming
  // it. The list keeps the order in which the requests were sent.
  template <class Body>
  List<Body> Asked(ToServer<Body> command) const {
    List<Body> asked;
    for (const auto& [one, body] : mAsked)
      if (one == command) asked.push_back(Decode<Body>(body));
    return asked;
  }
  // Gives the client's own record, not a copy, so writing to it changes what the page reads. It is
  // null once the keepsake is gone.
  static Ref<TKeepsake> Get(const char* id) { return Datas<Keepsakes>().GetKeepsakeByID(id); }
  static std::string Worn() { return ToText(Datas<Warships>().GetWarship(kShield)->Warship->KeepsakeSID); }
  static int Gold() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }
  static std::uint32_t Held(std::uint32_t item) { return Datas<Storage>().GetStuffCountByStdID(item); }
  // The second number is what remains, not what is taken. He must hold at least that much, because
  // the subtraction is unsigned and would wrap round.
  void Spend(std::uint32_t item, std::uint32_t left) {
    standin::Take(room, standin::ItemOfKind(room, item), Held(item) - left);
  }

  // Must stay above room, which refers into it and is initialised after it.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
  List<std::pair<Command, std::string>> mAsked;
};
}

TEST_F(KeepsakesOfShips, AllLevelsAtOnceCostWhatTheyDoOneByOne) {
  SendServerKeepsakeEquip("porthole-2", kShield);
  auto& page = Page(Strengthen);
  // A copy, so that counting its level up leaves the client's keepsake alone.
  TKeepsake level = *Get("porthole-2");
  int gold = 0, shards = 0;
  // Adds the price of each step up to 39 to 40. The sums are then held against fixed numbers,
  // against the text of the window and against what is really taken.
  for (; level.Level < 40; ++level.Level) {
    gold += CostOfLevel(level).money;
    shards += CostOfLevel(level).items[0].mCount;
  }
  EXPECT_EQ(gold, 253500);
  EXPECT_EQ(shards, 99);
  // Both are read before the confirmation, which is what takes them away.
  const int before = Gold();
  const std::uint32_t held = Held(kShard);
  Touch(page, "btnOneKeyUp");
  // He holds 500 shards and needs 99. The gold, 253500, is written with its comma before the last
  // four digits.
  EXPECT_EQ(TextsOf(page, "LblNum"), "[00ff00]500/99[-], [00ff00]25,3500[-]");
  Touch(page, "btnConfirm");
  EXPECT_EQ(Get("porthole-2")->Level, 40u);
  EXPECT_EQ(before - Gold(), gold);
  EXPECT_EQ(held - Held(kShard), std::uint32_t(shards));
}

TEST_F(KeepsakesOfShips, ARankNeedsItsLevelAndShowsItsGain) {
  auto& page = Page(Strengthen);
  ChooseStep(page, "btnUpRank");
  const auto up = [&] { Touch(page, "RankButtons/btnUp"); };
  // The level is too low, so the page itself must refuse: there is a toast and no request goes
  // out.
  up();
  EXPECT_EQ(Toasts().back(), "ID_ExclusiveKeepsakeRank_PleaseUpto");
  EXPECT_TRUE(Asked(CSM_KEEPSAKE_RANK_UP).empty());
  // The page stays open while the level rises, so the second touch only works if the page has
  // taken in the new level.
  SendServerKeepSakeOneKeyOneKeyLevelUp("porthole-1", 40);
  up();
  EXPECT_EQ(Get("porthole-1")->Rank, 4u);
  EXPECT_TRUE(IsShown(page, "prefabPnlUpSuccess"));
  Touch(page, "prefabPnlUpSuccess/goMask");
  EXPECT_FALSE(IsShown(page, "prefabPnlUpSuccess"));
}

TEST_F(KeepsakesOfShips, ARankThatBringsAPropertyCelebratesThatOne) {
  auto& page = Page(Strengthen);
  ChooseStep(page, "btnUpRank");
  // Changed in a copy, so the client's record keeps its old properties until the message brings
  // the new ones.
  TKeepsake risen = *Get("porthole-1");
  risen.SubPropS = {TSubProp{.PropStdID = 209, .Value = 62}, TSubProp{.PropStdID = 206, .Value = 84},
                    TSubProp{.PropStdID = 203, .Value = 300}};
  Receive(SCM_RANK_UP, {.Keepsake = risen});
  EXPECT_TRUE(IsShown(page, "prefabPnlUpSuccess/lblPropTitle"));
  Touch(page, "prefabPnlUpSuccess/goMask");
}

TEST_F(KeepsakesOfShips, IsWornTakenOffAndLocked) {
  auto& page = Page(Stock);
  // The first cell holds porthole-3. Putting it on must also free porthole-1, the one worn so far,
  // whose WarshipStdID goes back to 0.
  Touch(&CellOf(page, "grdItems", 0));
  Touch(page, "btnEquip");
  EXPECT_EQ(Worn(), "porthole-3");
  EXPECT_EQ(Get("porthole-1")->WarshipStdID, 0u);
  Touch(page, "goDetails/btnLock");
  EXPECT_TRUE(Get("porthole-3")->IsLock);
  Touch(page, "btnDeEquip");
  EXPECT_EQ(Worn(), "");
  // With nothing worn the touch on this tab must not lead away from the stock, whose btnEquip is
  // still there afterwards.
  Touch(&CellOf(page, "grdFun", Equipment));
  EXPECT_TRUE(IsShown(page, "btnEquip")) << "there is nothing to show there";
}

TEST_F(KeepsakesOfShips, OnlyWhatThisShipWearsIsMarked) {
  auto& page = Page(Stock);
  const auto marked = [&] {
    int count = 0;
    // IsActive counts as 0 or 1, so the sum is the number of marked cells among the five.
    for (int i = 0; i < 5; ++i) count += GetUIGameObject(CellOf(page, "grdItems", i), "goEquiped")->IsActive();
    return count;
  };
  EXPECT_EQ(marked(), 1);
  // Now worn, but by another ship. No message announces this change, so the page has to be told to
  // reload.
  Get("porthole-1")->WarshipStdID = kShield + 1;
  page.GetSubTopUI()->ReloadDatas();
  EXPECT_EQ(marked(), 0);
}

TEST_F(KeepsakesOfShips, TheWayBackLeadsWhereOneWas) {
  auto& page = Page(Equipment);
  Touch(page, "btnActive");
  EXPECT_FALSE(Get("porthole-1")->IsActive);
  Touch(page, "btnPropUp");
  // Gives the change of screens its time, since the page is only hidden and not closed. It must
  // come back with the tab it was left on.
  Pass(0.3f);
  EXPECT_FALSE(page.IsVisible());
  GetUI<ExclusiveRefineUILogic>().OnClose();
  Pass(0.3f);
  EXPECT_TRUE(IsShown(page, "btnPropUp"));
}

TEST_F(KeepsakesOfShips, WithoutAnyThereAreOnlyTasks) {
  SendServerKeepsakeDeEquip(kShield);
  auto& page = Open<ExclusiveUILogic>(kShield);
  Pass(0.3f);
  EXPECT_TRUE(IsShown(page, "btnEquip")) << "some lie free";
  // Runs over a copy of the list, because each message removes an entry from the real one.
  for (const auto& [id, keepsake] : Dict<std::string, Ref<TKeepsake>>(Datas<Keepsakes>().KeepsakeList))
    Receive(SCM_REMOVE_KEEPSAKE, {.KeepsakeID = id});
  EXPECT_TRUE(IsShown(page, "btnTaskReflesh"));
  // With no keepsake left the tab only answers with a toast.
  Touch(&CellOf(page, "grdFun", Strengthen));
  EXPECT_EQ(Toasts().back(), "ID_Exclusive_Desc_12");
}

TEST_F(KeepsakesOfShips, OnlyWhatLiesFreeIsBrokenUp) {
  auto& page = Page(Stock);
  Touch(page, "btnDecompose");
  Touch(&CellOf(page, "grdItems", 0));
  // This touch must change nothing: the count below stays at 1.
  Touch(&CellOf(page, "grdItems", 4));   // the last one is worn
  EXPECT_EQ(TextOf(page, "lblDecomposeCount"), "1/5");
  // The first step back only ends the choosing. The page itself has to stay open.
  page.GetSubTopUI()->OnClose();   // the back key
  EXPECT_FALSE(IsShown(page, "lblDecomposeCount"));
  EXPECT_TRUE(page.IsVisible());
  Touch(page, "btnDecompose");
  Touch(&CellOf(page, "grdItems", 0));
  // Locked after it was chosen, so the lock must be looked at again on confirming and not just
  // when the cell is touched.
  SendServerKeepsakeLock("porthole-3", true);
  Touch(page, "btnConfirmDecompose");
  EXPECT_FALSE(IsShown(page, "winDecompose"));
  SendServerKeepsakeLock("porthole-3", false);
  // The cell is not touched again after the unlocking, so the earlier choice has to last.
  Touch(page, "btnConfirmDecompose");
  // Worked out beforehand, because the keepsake no longer exists after btnSure.
  const List<CostItem> sure = RemainsOf({Get("porthole-3")}).sure;
  const std::uint32_t before = Held(kShard);
  Touch(page, "btnSure");
  EXPECT_FALSE(Get("porthole-3"));
  EXPECT_FALSE(IsShown(page, "winDecompose"));
  // At least the sure part must arrive; more shards may come on top of it, hence no exact number.
  EXPECT_GE(Held(kShard), before + std::uint32_t(sure[0].mCount));
}

TEST_F(KeepsakesOfShips, TenTimesKeepsToItsKeepsakeAndEndsWithTheMoney) {
  // Four polish pay for two goes and forty diamonds for two more, so the run of ten must stop
  // after four with a toast.
  Spend(kPolish, 4);
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 40;
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  auto& screen = Open<ExclusiveRefineUILogic>(std::string("porthole-1"));
  Pass(0.3f);
  Touch(GetUIGameObject(CellOf(screen, "listGrdProp", 1), "btnChoose"));
  Touch(screen, "btnChangeCount");
  Touch(screen, "btnRefine");
  // Watches frame by frame for the result window. While it is open a whole second may pass without
  // a new request; the touch on goMask closes it and lets the run go on.
  for (int i = 0; i < 60; ++i) {
    Frame();
    if (!IsShown(screen, "winRefineUp")) continue;
    const std::size_t asked = Asked(CSM_KEEPSAKE_REFINE).size();
    Pass(1);
    EXPECT_EQ(Asked(CSM_KEEPSAKE_REFINE).size(), asked) << "a result is open";
    Touch(screen, "goMask");
  }
  EXPECT_EQ(Asked(CSM_KEEPSAKE_REFINE).size(), 4u) << "two with polish, two with diamonds in its place";
  EXPECT_EQ(Toasts().back(), "ID_ExclusiveRefine_ItemNotEnough");
  standin::Give(room, kPolish, 100);
  Touch(screen, "btnRefine");
  // Opened for another keepsake in the middle of a run. Whatever is still sent after that must
  // name the keepsake the run began with.
  Open<ExclusiveRefineUILogic>(std::string("porthole-3"));
  Pass(5);
  for (const auto& asked : Asked(CSM_KEEPSAKE_REFINE)) EXPECT_EQ(ToText(asked.KeepsakeID), "porthole-1");
}

TEST_F(KeepsakesOfShips, TenTimesAreTenWithASlowServerToo) {
  standin::Give(room, kPolish, 100);
  auto& screen = Open<ExclusiveRefineUILogic>(std::string("porthole-1"));
  Pass(0.3f);
  Touch(GetUIGameObject(CellOf(screen, "listGrdProp", 1), "btnChoose"));
  Touch(screen, "btnChangeCount");
  Touch(screen, "btnRefine");
  // Fifteen rounds are more than the ten goes need, so a run that miscounts has room to send an
  // eleventh.
  for (int i = 0; i < 15; ++i) {
    {
      // Lives only to the closing brace, so the result window is looked for after the time of late
      // answers is over.
      const LateAnswers late(server.captain);
      Pass(0.5f);
      TouchAt({640, 20});   // he can't wait
      Pass(0.5f);
    }
    if (IsShown(screen, "winRefineUp")) Touch(screen, "goMask");
  }
  // One more second, in which nothing further may be sent.
  Pass(1);
  EXPECT_EQ(Asked(CSM_KEEPSAKE_REFINE).size(), 10u);
}

TEST_F(KeepsakesOfShips, TenTimesEndWithHisCancelAndGoOnWithHisOk) {
  standin::Give(room, kPolish, 100);
  auto& screen = Open<ExclusiveRefineUILogic>(std::string("porthole-1"));
  Pass(0.3f);
  Touch(GetUIGameObject(CellOf(screen, "listGrdProp", 1), "btnChoose"));
  Touch(screen, "btnChangeCount");
  SceneObject& refine = *GetUIGameObject(*screen.GetGameObject(), "btnRefine");
  // Cancel has to come first: mAsked is never emptied, so "nothing asked" could not be checked
  // after a run.
  for (const bool isAgreed : {false, true}) {
    for (const char* price : {"free", "polish"}) StandsFor(refine, std::string(price));   // he can't have read it
    Touch(screen, "btnRefine");
    Pass(1);
    EXPECT_FALSE(refine.Get<Button>()->isEnabled) << "the run waits for his answer";
    Touch(*UIByName("DialogUILogic"), isAgreed ? "OKButton" : "CancelButton");
    Pass(2);
    EXPECT_FALSE(IsOpenByName("DialogUILogic"));
    EXPECT_EQ(Asked(CSM_KEEPSAKE_REFINE).size() > 0, isAgreed);
    // After Cancel the button is free again. After OK the run is still under way and keeps it
    // disabled.
    EXPECT_EQ(refine.Get<Button>()->isEnabled, !isAgreed);
  }
}

TEST_F(KeepsakesOfShips, OneLearnsWhatAnotherKnows) {
  auto& page = Page(Strengthen);
  ChooseStep(page, "btnInherit");
  // Fills one side: opens its choice, picks a cell and confirms. The frames let the page change
  // before the next touch.
  const auto choose = [&](const char* side, int index) {
    Touch(page, std::string(side) + "/btnSelect");
    Frame();
    Touch(&CellOf(page, "grdItems", index));
    Touch(page, "btnSelectKeepsake");
    Frame();
  };
  // The left one learns and stays, the right one is used up. So porthole-1 ends at level 58 and
  // porthole-3 is gone.
  choose("prefabLeftExclusiveInfo", 4);    // the one that is worn
  choose("prefabRightExclusiveInfo", 0);   // the best
  Touch(page, "Middle/btnInherit");
  Touch(page, "prefabPnlPropertys/btnConfirm");
  Pass(3.5f);
  EXPECT_EQ(Get("porthole-1")->Level, 58u);
  EXPECT_FALSE(Get("porthole-3"));
  EXPECT_TRUE(IsShown(page, "prefabPnlUpSuccess"));
  // Closing the first window is what brings up the second, with the properties.
  Touch(page, "prefabPnlUpSuccess/goMask");
  EXPECT_TRUE(IsShown(page, "prefabPnlUpSuccessPropertyTips"));
}

TEST_F(KeepsakesOfShips, TasksAreCountedChangedAndRewarded) {
  auto& page = Page(Tasks);
  Pass(3.5f);   // however far it is
  EXPECT_EQ(TextOf(page, "lblKeepsakeProgress"), "ID_Exclusive_Desc_1816/30");
  const auto seen = Asked(CSM_TASK_INFO);
  // Only the page's own request is here, as the fixture asked for the tasks before it began to
  // take notes.
  ASSERT_EQ(seen.size(), 1u);
  EXPECT_EQ(seen[0].CheckType, 1u);
  // A copy, so the room keeps its newer state while the client is sent an older progress. That
  // must not set off the counting and its request once more.
  TSCM_TASK_INFO late = room.Kept(SCM_TASK_INFO, kShield);
  late.LastKeepsakeProgress = 10;
  room.Send(SCM_TASK_INFO, late);
  Pass(7);
  EXPECT_EQ(Asked(CSM_TASK_INFO).size(), 1u) << "it counts up once, also when the server doesn't know it yet";
  // The number is copied, so it can be compared after the new task has come in.
  const std::uint32_t task = Datas<Keepsakes>().Tasks[kShield]->TaskID;
  Touch(page, "btnTaskReflesh");
  EXPECT_NE(Datas<Keepsakes>().Tasks[kShield]->TaskID, task);
  // Changes the record the room answers from; the client learns of it only through the request
  // that follows.
  room.Kept(SCM_TASK_INFO, kShield).KeepsakeStatus = 1;
  SendServerTaskInfo(kShield, 0);
  const std::size_t before = Datas<Keepsakes>().KeepsakeList.Count();
  Touch(page, "goTaskProgress");
  EXPECT_EQ(Datas<Keepsakes>().KeepsakeList.Count(), before + 1);
  EXPECT_TRUE(IsShown(page, "lblReward"));
}
