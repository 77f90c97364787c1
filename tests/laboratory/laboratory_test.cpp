// The laboratory on the stand-in's lobby, by the game's own rules.
#include "laboratory/BattleLabMainUILogic.h"

#include "core/text/server_time.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/matches/arena.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "laboratory/books/TacticalBookIillustratedUILogic.h"
#include "laboratory/books/TacticalBookPrefabToastUILogic.h"
#include "laboratory/books/TacticalBookWarehouseUILogic.h"
#include "laboratory/maps/TrainingMapSelectUILogic.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/WARSHIP.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdLaboratoryUpLv.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lost_line.h"
#include "tests/fixtures/state.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_LABORATORY;

namespace {
// The tests make books of kind kAdvancedAttack, with kPaper and kInk given beforehand.
constexpr std::uint32_t kAdvancedAttack = 1483014, kPaper = 1490072, kInk = 1490071;   // items
// kCruisers and kCommon are both 1 but number different things. The player is given kCommon and
// kCrossfire; kWolfpack is the map he lacks.
constexpr std::uint32_t kCruisers = 1, kCommon = 1, kCrossfire = 2, kWolfpack = 4;     // a type of ship; maps

struct LaboratoryTest : State {
  LaboratoryTest() {
    OpenMetaData();
    // The client's clock is set to the room's, so that both sides reckon with the same time.
    SetServerTime(room.time());
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    // Both maps have rank 4, which opens four slots for books.
    for (const std::uint32_t map : {kCommon, kCrossfire})
      room.Kept(SM_LABORATORY_LIST).TrainingChart.push_back(TTrainingChart{.ChartID = map, .Rank = 4});
    // Cruisers start with kCrossfire as their only and current map. Tests that compare MapId rely
    // on it.
    room.Kept(SM_LABORATORY_CHART_SELECT_LIST).SelectChart = {
        TLaboratorySelectChart{kCruisers, {kCrossfire}, kCrossfire}};
    BattleLabMainUILogic::Show(EBattleLabMainUIState::BattleLab, kCruisers);
    Frame();
    Frame();
  }
  static TacticalBooks& Books() { return Datas<TacticalBooks>(); }
  BattleLabMainUILogic& Laboratory() { return GetUI<BattleLabMainUILogic>(); }
  // Must stand before room, which is a reference into it and is bound in the order of declaration.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(LaboratoryTest, BooksAreMadeReadFittedAndSavedAsALayout) {
  standin::Give(room, kPaper, 180);
  standin::Give(room, kInk, 6);
  standin::Earn(room, WARSHIP::ECurrencyType_Gold, 30000);
  // What is composed is still an item in the room; it becomes a book of the player only when it is
  // identified below.
  SendLABORATORY_MANUAL_COMPOSE(kAdvancedAttack, 3);
  EXPECT_EQ(standin::ItemOfKind(room, kAdvancedAttack)->Count, 3u);
  // Opens the warehouse to fill slot 2 of the cruisers on kCrossfire, so the OK below fits the
  // touched book there.
  TacticalBookWarehouseUILogic::Show({kCruisers, kCrossfire, 2});
  Frame();
  Frame();
  SendLABORATORY_MANUAL_AUTHENTICATE(kAdvancedAttack, 3);
  Frame();
  Frame();
  auto& cards = GetUI<TacticalBookPrefabToastUILogic>();
  // Three books give three cards, shown one after another: each must be closed, and a second must
  // pass, before the next is checked.
  for (int card = 1; card <= 3; ++card) {
    EXPECT_TRUE(cards.IsVisible()) << card;
    cards.OnClose();
    Pass(1);
  }
  EXPECT_FALSE(cards.IsVisible());
  ASSERT_EQ(Books().GetTacticalCount(), 3);

  auto& warehouse = GetUI<TacticalBookWarehouseUILogic>();
  Touch(&CellOf(warehouse, "wrapexItem", 0));
  Touch(warehouse, "btn_OK");
  Pass(1);
  EXPECT_FALSE(warehouse.IsVisible());
  EXPECT_EQ(Books().GetEquipShipTypeTacticalBookNum(kCruisers), 1);

  Touch(Laboratory(), "btn_NameSearch");
  Touch(Laboratory(), "btnAdd");
  // The first save creates the layout under a name of its own; it must exist before it can be
  // renamed.
  Touch(Laboratory(), "btnSave");
  ASSERT_EQ(Books().GetTacticalBookProjectCount(), 1);
  Touch(Laboratory(), "btnReName");
  GetUIComponet<InputField>(*Laboratory().GetGameObject(), "inpUserName")->Set("Fierce");
  Touch(Laboratory(), "btnOk");
  // The new name is confirmed with btnOk and reaches the stored layout and the button's label
  // after this second save.
  Touch(Laboratory(), "btnSave");
  EXPECT_EQ(Books().GetTacticalBookProject(1, kCruisers)->ProjectName, "Fierce");
  EXPECT_EQ(TextOf(Laboratory(), "btn_NameSearch/Label"), "Fierce");
}

TEST_F(LaboratoryTest, BreaksWhatWasTickedWhenHeWasAsked) {
  // A reference into the room, so the size checked at the end is what the server has left.
  auto& books = room.Kept(SM_LABORATORY_MANUAL_LIST).TacticalManual;
  for (const char* id : {"one", "two", "three"})
    books.push_back(
        TTacticalManual{.ManualStdID = kAdvancedAttack, .ManualSID = id, .Skill = {TManualPropSkillInfo{14001, 2}}});
  Send(CM_LABORATORY_MANUAL_LIST);
  TacticalBookWarehouseUILogic::Show({kCruisers});
  Frame();
  Frame();
  auto& warehouse = GetUI<TacticalBookWarehouseUILogic>();
  constexpr int kBreak = 3;
  Touch(&CellOf(warehouse, "Tabs", kBreak));
  Touch(&CellOf(warehouse, "wrapexItem", 0));
  // An update of the storage and a window that comes and goes both happen between the tick and the
  // button; neither may lose the tick.
  OnReceiveStorageUpdate({});   // a prize of something else
  OpenByName("EmailUILogic");
  Frame();
  CloseByName("EmailUILogic");
  Frame();
  // This only asks. The books are broken when the dialog is answered with OK.
  Touch(warehouse, "btn_OK");
  Pass(1);
  // Looks up the cell on each call, since the list may have been redrawn in the meantime.
  const auto isTicked = [&](int i) {
    return GetUIGameObject(CellOf(warehouse, "wrapexItem", i), "spr_Toggle")->IsActive();
  };
  // The list arrives while the question is open, and the ticked book must still be the one that is
  // broken.
  Send(CM_LABORATORY_MANUAL_LIST);   // redraws the list
  EXPECT_TRUE(isTicked(0));
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(1);
  EXPECT_EQ(books.size(), 2u);
  EXPECT_EQ(Books().GetTacticalCount(), 2);
  // Of three books two are left, and another has moved up to the first row. A tick kept by row and
  // not by book would now mark the wrong one.
  EXPECT_FALSE(isTicked(0)) << "another one stands there now";
}

TEST_F(LaboratoryTest, ASpareBookIsOnlyNewsWhileItsSlotIsOpen) {
  const auto cruiser = FirstRow(&StdWarship::type, int(kCruisers));
  // The red point is about the chosen ship's type, so a cruiser has to be chosen.
  Datas<Warships>().SetSelectPlayerShip(AWarship::CreateDefaultWarship(cruiser->id, false, 1));
  for (const char* id : {"one", "two", "three", "spare"})
    Books().UpdateTactical(TTacticalManual{.ManualStdID = kAdvancedAttack, .ManualSID = id});
  // Three of the four books fill slots 1 to 3, which leaves "spare" as the only one without a
  // place.
  Books().UpdateEquipShipTypeTacticalBookSlotList(
      TSlotTypeInfo{.Type = kCruisers, .SlotInfo = {TSlotInfo{1, "one"}, TSlotInfo{2, "two"}, TSlotInfo{3, "three"}}});
  auto& maps = Datas<TrainingMaps>();
  // At rank 3 all open slots are taken, so the spare book is no news; at rank 4 the fourth slot is
  // open and empty.
  for (const auto& [rank, hasNews] : {std::pair(3, false), {4, true}}) {   // three slots, then four
    maps.TrainingMapDic[kCrossfire]->rank = rank;
    EXPECT_EQ(maps.IsShowShipTrainingMapRedpoint(), hasNews) << rank;
  }
}

TEST_F(LaboratoryTest, ABookThatWasIdentifiedAsTheLineBrokeIsntFollowedByAnother) {
  standin::Give(room, kAdvancedAttack, 2);
  standin::Give(room, kInk, 6);
  standin::Earn(room, WARSHIP::ECurrencyType_Gold, 30000);
  const auto kind = GetMetaData<StdLaboratoryTacticalManual>(int(kAdvancedAttack));
  TacticalBookPrefabToastUILogic::ShowIdentifyUIToast(kind, {{int(kInk), 1}});
  Pass(0.5f);
  auto& question = GetUI<TacticalBookPrefabToastUILogic>();
  // The request gets through but the line breaks around it, so the client can't tell from a normal
  // answer that the book was identified.
  LoseTheLineAfter(server, [&] { Touch(question, "btn_OK"); });
  Pass(0.5f);
  // One of two books is used up. Were the question to stay open or ask again, the second could be
  // spent by mistake.
  EXPECT_EQ(standin::HeldOf(room, kAdvancedAttack), 1u);
  EXPECT_FALSE(question.IsVisible());
}

TEST_F(LaboratoryTest, ABookCanBeTakenOutOfAClosedSlot) {
  constexpr std::uint32_t kLastSlot = 6;
  // The book is put into slot 6 in the server's records, because an ordinary request for a closed
  // slot is refused, as the end of the test shows.
  room.Kept(SM_LABORATORY_MANUAL_LIST).TacticalManual = {
      TTacticalManual{.ManualStdID = kAdvancedAttack, .ManualSID = "one"}};
  room.Kept(SM_LABORATORY_SLOT_LIST).SlotTypeInfo = {
      TSlotTypeInfo{.Type = kCruisers, .SlotInfo = {TSlotInfo{kLastSlot, "one"}}}};
  Send(CM_LABORATORY_MANUAL_LIST);
  Send(CM_LABORATORY_SLOT_LIST);
  EXPECT_EQ(Books().GetEquipShipTypeTacticalBookNum(kCruisers), 1);
  // An empty id takes the book out, which has to work even though the slot isn't open.
  SendLABORATORY_SLOT_EQUIP(kCruisers, kCrossfire, kLastSlot, "");
  EXPECT_EQ(Books().GetEquipShipTypeTacticalBookNum(kCruisers), 0);
  SendLABORATORY_SLOT_EQUIP(kCruisers, kCrossfire, kLastSlot, "one");
  EXPECT_EQ(Books().GetEquipShipTypeTacticalBookNum(kCruisers), 0) << "it is still closed";
}

TEST_F(LaboratoryTest, AnOpenedBookStaysOpenWhenNewsCome) {
  room.Kept(SM_LABORATORY_MANUAL_LIST).TacticalManual = {
      TTacticalManual{.ManualStdID = kAdvancedAttack, .ManualSID = "one"}};
  room.Kept(SM_LABORATORY_SLOT_LIST).SlotTypeInfo = {
      TSlotTypeInfo{.Type = kCruisers, .SlotInfo = {TSlotInfo{1, "one"}}}};
  Send(CM_LABORATORY_MANUAL_LIST);
  Send(CM_LABORATORY_SLOT_LIST);
  Frame();
  // The arrow's angle tells whether the book is folded. The cell is looked up anew each time,
  // since a redraw may change it.
  const auto turn = [this] { return GetUIGameObject(CellOf(Laboratory(), "listGrd", 0), "sprDropDown")->Angles().z; };
  const float folded = turn();
  Touch(GetUIGameObject(CellOf(Laboratory(), "listGrd", 0), "btn_DropDown"));
  EXPECT_NE(turn(), folded);
  // Reloading redraws the list but must keep what the player has opened; only a new Show folds it
  // again.
  Laboratory().ReloadDatas();
  EXPECT_NE(turn(), folded);
  BattleLabMainUILogic::Show(EBattleLabMainUIState::BattleLab, kCruisers);
  EXPECT_EQ(turn(), folded) << "another visit";
}

TEST_F(LaboratoryTest, OnlyTalentsThatTheRulesKnowAreTold) {
  enum { Known, Unknown, None };
  auto& talents = Datas<TrainingMaps>().TrainingMapDic[kCrossfire]->talentList;
  // The cases build on each other: the first talent is intact, then gets an id that the tables
  // lack, and at last the list is empty. Clearing has to come last, as talents[0] is needed
  // before.
  for (const int which : {Known, Unknown, None}) {
    if (which == Unknown) talents[0]->id = 990001;
    if (which == None) talents.clear();
    Laboratory().ShowLevel();
    Frame();
    const auto sheet = GetUIGameObject(*Laboratory().GetGameObject(), "TalentsPn")->Parent();
    // Child 0 is the template, so index 2 is the second visible tab.
    Touch(&*GetUIGameObject(*sheet, "Tabs")->Children()[2]);   // behind the template
    Frame();
    EXPECT_TRUE(IsShown(Laboratory(), "TalentsPn"));
    // The page opens in each case, but details are shown only for a talent that the tables know.
    EXPECT_EQ(IsShown(Laboratory(), "TalentDetails"), which == Known);
    Touch(Laboratory(), "CloseLevelButton");
    Frame();
  }
}

TEST_F(LaboratoryTest, TheCatalogueOpensAsItWasLeft) {
  auto& catalogue = Open<TacticalBookIillustratedUILogic>();
  Frame();
  const auto isChosen = [&](int tag) { return CellOf(catalogue, "Tags", tag).Get<Toggle>()->Value(); };
  // Takes the tag that isn't chosen now, so the test doesn't depend on which one comes first.
  const int other = isChosen(0) ? 1 : 0;
  Touch(&CellOf(catalogue, "Tags", other));
  catalogue.Close();
  Pass(1);
  // The touched tag has to be chosen again after closing and reopening, and the toggle has to show
  // it.
  Open<TacticalBookIillustratedUILogic>();
  Frame();
  EXPECT_TRUE(isChosen(other)) << "as its list says";
}

TEST_F(LaboratoryTest, EachTouchAddsOneItemInPlaceOfAMissingOne) {
  const auto next = Datas<TrainingMaps>().TrainingMapDic[kCrossfire]->talentList[0]->NextLevel();
  // With fewer than two needed, the second touch might reach the limit and prove nothing.
  ASSERT_GE(next->item_num_1, 2);
  Laboratory().ShowLevel();
  Frame();
  const auto sheet = GetUIGameObject(*Laboratory().GetGameObject(), "TalentsPn")->Parent();
  Touch(&*GetUIGameObject(*sheet, "Tabs")->Children()[2]);
  Frame();
  for (int count = 1; count <= 2; ++count) {
    // Each gift redraws the page before the touch, and the count must survive it: 1 after the
    // first round, 2 after the second.
    standin::Give(room, std::uint32_t(next->Universalitem_id_), 5);   // draws the page anew
    Frame();
    Touch(GetUIGameObject(*sheet, "TalentsPn/Universal/AddButton"));
    EXPECT_EQ(GetUIComponet<InputField>(*sheet, "UniversalInput")->Value(), ToText(count));
  }
}

TEST_F(LaboratoryTest, TheHighestRankIsShownWhateverTheRulesKnow) {
  auto& talents = Datas<TrainingMaps>().TrainingMapDic[kCrossfire]->talentList;
  // Puts all the known talents at level 1, then sets one that the tables lack in front, so that
  // code which judges by the first entry would stumble.
  for (const auto& talent : talents) talent->level = 1;
  talents.insert(talents.begin(), TalentUnit{.id = 990001, .belong = kCrossfire});
  Laboratory().ShowLevel();
  Frame();
  Touch(Laboratory(), "MaxButton");
  // The notice of the highest rank must appear although the unknown talent has no rules to compare
  // with.
  EXPECT_EQ(TextOf(Laboratory(), "RangeLabel"), Localise("ID_CurTrainingMapTalentpreMaxNotice"));
}

TEST_F(LaboratoryTest, ARefusedMapIsNotShown) {
  // "ID_Done" is the text for success, so the last toast tells whether the server agreed.
  const auto choose = [&](std::uint32_t map) { Laboratory().ChooseMaps(kCruisers, {kCrossfire}, map, "ID_Done"); };
  ASSERT_EQ(Laboratory().MapId(), kCrossfire);
  choose(kWolfpack);   // he hasn't got it
  // The server's refusal must leave the page on the old map, not on the one asked for.
  EXPECT_EQ(Laboratory().MapId(), kCrossfire);
  EXPECT_NE(Toasts().back(), Localise("ID_Done"));
  choose(kCommon);
  EXPECT_EQ(Laboratory().MapId(), kCommon);
  EXPECT_EQ(Toasts().back(), Localise("ID_Done"));
}

TEST_F(LaboratoryTest, AMapThatIsOnlyLookedAtStaysWhileHeIsElsewhere) {
  const auto wolfpack = Ref<TrainingMapUnit>(Datas<TrainingMaps>().TrainingMapDic[kWolfpack]);
  // Shows a map without choosing it, so the server's choice stays kCrossfire.
  Laboratory().ShowMap(wolfpack);
  Laboratory().ShowLevel();
  Open<TacticalBookWarehouseUILogic>();
  Pass(0.5f);
  // Closes the warehouse again; coming back to the page must not reset it to the chosen map.
  GameManager::UIManager().PopUIPlugin();
  Pass(0.5f);
  EXPECT_EQ(Laboratory().MapId(), kWolfpack);
  Touch(Laboratory(), "CloseLevelButton");
  Frame();
  // Looking ends with the level page, and the chosen map is shown again.
  EXPECT_EQ(Laboratory().MapId(), kCrossfire);
}

namespace {
struct MapForABattle : State {};
}
TEST_F(MapForABattle, TheCountdownTakesTheFirstOne) {
  using namespace PROTO_ARENA_LOGIC;
  OpenMetaData();
  constexpr std::uint32_t kLadder = 3, kUsual = 0;
  // The first number gives the order: kCrossfire has 1 and comes before kCommon with 2, although
  // it stands second in the list.
  const TSM_LABORATORY_CHART_LIST offer{
      .LabChartList = {TLaboratoryChartList{2, kCommon, 4, 1}, TLaboratoryChartList{1, kCrossfire, 4, 3}},
      .WaitTime = 2000};
  Datas<Arena>().ArenaLoadingInfo = PROTO_ARENA_LOADING::TSM_LOADING_INFO{.BattleManagerBattleType = kUsual};
  // An empty offer in a usual battle needs no answer; in a ladder battle the same message is
  // answered at once with the local map.
  Receive(SM_LABORATORY_CHART_LIST, {.LaboratoryLocalShowChartID = kCommon});
  EXPECT_EQ(CountSent(PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT), 0);
  Datas<Arena>().ArenaLoadingInfo->BattleManagerBattleType = kLadder;
  Receive(SM_LABORATORY_CHART_LIST, {.LaboratoryLocalShowChartID = kCommon});
  EXPECT_EQ(Sent(PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT).ChartID, kCommon);   // there is no choice
  constexpr std::uint32_t kUnheardOf = 99999;
  // A single map is sent back without asking, even if the tables don't know it.
  Receive(SM_LABORATORY_CHART_LIST, {.LabChartList = {TLaboratoryChartList{1, kUnheardOf, 4, 1}}});
  EXPECT_EQ(Sent(PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT).ChartID, kUnheardOf);   // nor one that he could read of

  auto& screen = Open<TrainingMapSelectUILogic>(Ref<TSM_LABORATORY_CHART_LIST>(offer));
  Pass(1.2f);
  // Forgets the answers from above, so what is found next was sent during the last 1.5 seconds,
  // when the wait of 2 seconds ran out.
  ForgetSent();
  Pass(1.5f);
  EXPECT_EQ(Sent(PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT).ChartID, kCrossfire);
  EXPECT_FALSE(screen.IsVisible());
}
