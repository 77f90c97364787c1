// The career on the stand-in's lobby, by the game's own rules: who may sail, what a stage opens, what a patrol costs.
#include "data/global/career/career.h"

#include "career/PveCareerMainUI.h"
#include "career/rewards/PveCarrerPromotionPackUILogic.h"
#include "core/text/server_time.h"
#include "data/global/career/stages.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignHanguUpItem.h"
#include "tables/StdPackagePush.h"
#include "tests/fixtures/state.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/framework/lookup.h"
using namespace PROTO_MYCAREER;

namespace {
constexpr std::uint32_t kFirst = 1101, kCruiser = 11001, kDestroyer = 12011, kCarrier = 14011;
// Gives the player three ships and enough rank and stamina, so that a test meets no obstacle it
// did not set up itself.
struct CareerTest : State {
  CareerTest() {
    OpenMetaData();
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 60};
    Datas<Player>().PlayerStaminaInfo = PROTO_STAMINA::TSM_STAMINA{.Value = 100};
    for (const std::uint32_t ship : {kCruiser, kDestroyer, kCarrier})
      Datas<Warships>().AddWarship(AWarship::CreateDefaultWarship(ship, true, 1));
    for (const auto& ship : Datas<Warships>().GetWarshipList()) ship->Warship->Rank = 1;
  }
  static Row<StdCampaignCheckPoint> Stage(std::uint32_t id) { return GetMetaData<StdCampaignCheckPoint>(int(id)); }
  // Tells the client of a single stage as the server would, with the sea and difficulty taken from
  // the stage's own row. Naming a stage is what opens it; isPassed and times say how far the
  // player got there.
  static void Open(std::uint32_t id, bool isPassed = false, std::uint32_t times = 0) {
    const auto stage = Stage(id);
    Datas<Career>().AddAreanInfos(
        TSCM_MYCAREER_INFO{.domain_id = std::uint32_t(stage->serialNumber),
                           .customsInfo = {TCustoms{.customs_id = id, .times = times, .isfirstpass = isPassed}},
                           .diff_type = EDiffType(stage->difficultyLevel)});
  }
  // Clears the places and fills them in order: the first ship leads and the rest are ordinary. A 0
  // leaves its place free. The 11 given to each ship comes out again as warship_ai in the message
  // to the server.
  static void Send(std::uint32_t stage, List<std::uint32_t> ships) {
    Datas<Career>().ClearShipAddDatas();
    Datas<Career>().GetShipAddDatas(Stage(stage));
    for (int i = 0; i < int(ships.size()); ++i)
      Datas<Career>().UpdateShipDats(int(stage), int(ships[i]), int(ships[i]), i,
                                     i ? ShipAddData::Ordinary : ShipAddData::Leader, 11);
  }
};
}

TEST_F(CareerTest, AStageSaysWhatKeepsThePlayerFromIt) {
  struct Case {
    std::uint32_t stage;
    List<std::uint32_t> ships;
    const char* obstacle;
  };
  Open(kFirst);
  Open(2101);
  // A free first place counts as no main ship even when the second is taken, and stage 1102 is
  // locked because nothing above opened it.
  const Case cases[] = {{kFirst, {}, "NoMainShip"},
                        {kFirst, {kCruiser}, "ShipLack"},
                        {kFirst, {0, kCruiser}, "NoMainShip"},
                        {kFirst, {kCruiser, kCarrier}, "ShipTypeLimit"},
                        {kFirst, {kCruiser, kDestroyer}, ""},
                        {2101, {kCruiser}, ""},   // its second place is for assistance, which nobody can fill
                        {1102, {kCruiser}, "UnLock"}};
  for (const Case& one : cases) {
    Send(one.stage, one.ships);
    // An empty answer means the ships may sail, so the prefix is added just where an obstacle is
    // named.
    EXPECT_EQ(ObstacleToBattle(Stage(one.stage)),
              *one.obstacle ? std::string("ID_PVECarrer_Error_") + one.obstacle : "")
        << one.stage << " " << one.ships.size();
  }
  Send(kFirst, {kCruiser, kDestroyer});
  Datas<Player>().PlayerStaminaInfo->Value = 5;
  EXPECT_EQ(ObstacleToBattle(Stage(kFirst)), "ID_PVECarrer_Error_Stamina");
  // Put back, or the lack of stamina could hide the obstacles tested next.
  Datas<Player>().PlayerStaminaInfo->Value = 100;
  Open(kFirst, true, 1);
  EXPECT_EQ(ObstacleToBattle(Stage(kFirst)), "ID_PVECarrer_Error_Num");   // once is enough
  Open(1104, true, 2);
  Send(1104, {kCruiser, kDestroyer});
  EXPECT_EQ(ObstacleToBattle(Stage(1104)), "");   // an elite one is fought three times a day
  Open(1104, true, 3);
  EXPECT_EQ(ObstacleToBattle(Stage(1104)), "ID_PVECarrer_Error_NumOther");
}

TEST_F(CareerTest, AStageOpensNothingInOtherSeas) {   // though one message tells of both
  Career& career = Datas<Career>();
  // Being named in the message opens a stage, passed or not. So 1103 and 2101 are open, 2101 is
  // still not passed, and 2102, which is not named, stays locked although its neighbour is open.
  career.UpdateAreanInfos(
      {.customs_info = {TCustoms{.customs_id = kFirst, .isfirstpass = 1}, TCustoms{.customs_id = 1102},
                        TCustoms{.customs_id = 1103}, TCustoms{.customs_id = 2101}}});
  EXPECT_TRUE(career.IsCarrerMapPassed(kFirst));
  EXPECT_TRUE(career.IsCarrerAreanUnLock(1103));
  EXPECT_TRUE(career.IsCarrerAreanUnLock(2101));
  EXPECT_FALSE(career.IsCarrerMapPassed(2101));
  EXPECT_FALSE(career.IsCarrerAreanUnLock(2102));
}

TEST_F(CareerTest, HeFindsWhereHeGoesOnThoughItWasToldBehindAnotherPage) {
  // The global Open has to be named with the colons, since the fixture has an Open of its own that
  // hides it.
  auto& screen = ::Open<PveCareerMainUI>();
  Frame();
  OpenByName("EmailUILogic");
  Frame();
  // Arrives while the other page lies on top. Once that closes, the screen must have moved on to
  // 1102, the first stage not yet passed.
  Datas<Career>().AddAreanInfos(TSCM_MYCAREER_INFO{
      .domain_id = 1,
      .customsInfo = {TCustoms{.customs_id = kFirst, .isfirstpass = 1}, TCustoms{.customs_id = 1102}},
      .diff_type = EDiffType_Normal});
  CloseByName("EmailUILogic");
  Frame();
  EXPECT_EQ(TextOf(screen, "MapCareerInfo/Title"), ToText(Stage(1102)->name));
}

TEST_F(CareerTest, TheServerHearsWhoSailsUnderWhichOrders) {
  Datas<Career>().mLevelAreansOpen = {kFirst};
  auto& screen = ::Open<PveCareerMainUI>();
  Frame();
  Frame();
  Open(kFirst);
  // Called by hand, since the stage was put straight into the data while the screen was already
  // open.
  NetDataReceiver_Depot::OnDelegateRecivePVECarrerInfo();
  Send(kFirst, {});
  // Without ships the button may be touched but must send nothing.
  Touch(screen, "BattleBtn");
  EXPECT_EQ(CountSent(CSM_MYCAREER_BATTER), 0);
  Send(kFirst, {kCruiser, kDestroyer});
  // Send changed the places behind the screen's back, so the screen is told before the button is
  // touched.
  screen.UpdateMineSelected();
  Touch(screen, "BattleBtn");
  const auto sent = Sent(CSM_MYCAREER_BATTER);
  EXPECT_EQ(sent.customs_id, kFirst);
  EXPECT_EQ(sent.shipid, kCruiser);
  EXPECT_EQ(sent.useItem, 0u);
  // The leader travels in shipid alone, so of two ships just one is in the list.
  ASSERT_EQ(sent.warshiplist.size(), 1u);
  EXPECT_EQ(sent.warshiplist[0]->warship_id, kDestroyer);
  EXPECT_EQ(sent.warshiplist[0]->warship_ai, 11u);
}

TEST_F(CareerTest, HeChoosesWhoSails) {
  for (const auto& ship : Datas<Warships>().GetWarshipList()) ship->Warship->Rank = ship->Warship->Equiped = 1;
  Datas<Career>().mLevelAreansOpen = {kFirst};
  auto& screen = ::Open<PveCareerMainUI>();
  Frame();
  Frame();
  Open(kFirst);
  NetDataReceiver_Depot::OnDelegateRecivePVECarrerInfo();
  // The main ship and the first of the others, with 0 for a free place: "11001 0" is a leader
  // without company.
  const auto ships = [] {   // that would sail
    const Sortie sortie = SortieFor(Stage(kFirst));
    return Format("{0} {1}", sortie.mainShip, sortie.others.empty() ? 0 : sortie.others[0]->warship_id);
  };
  EXPECT_EQ(ships(), "0 0");
  const auto isGolden = [&](const char* button) {
    return GetUIGameObject(*screen.GetGameObject(), button)->Get<Button>()->normalSprite == "primary";
  };
  EXPECT_EQ(ObstacleToBattle(Stage(kFirst)), "ID_PVECarrer_Error_NoMainShip");
  const auto choose = [&](int cell) {
    screen.ShowPVESelectedView();
    Frame();
    // Checked before each choice, with no ship and then with one. The button turns golden once
    // both places are filled.
    EXPECT_FALSE(isGolden("SureOkButton"));
    Touch(Weak<SceneObject>(&CellOf(screen, "AllShipShipGrid", cell)));
    Touch(screen, "SureOkButton");
    Frame();
    EXPECT_FALSE(IsShown(screen, "PveCarreSelectShip"));
  };
  choose(0);
  EXPECT_EQ(ships(), "11001 0") << "a place may stay free";
  EXPECT_EQ(ObstacleToBattle(Stage(kFirst)), "ID_PVECarrer_Error_ShipLack");
  choose(1);
  EXPECT_EQ(ships(), "11001 12011");
  EXPECT_TRUE(isGolden("SureOkButton"));
  EXPECT_EQ(ObstacleToBattle(Stage(kFirst)), "");
  // Being covered by another page keeps the choice, while closing the screen, further down,
  // forgets it.
  OpenByName("EmailUILogic");
  Frame();
  CloseByName("EmailUILogic");
  Frame();
  EXPECT_EQ(ships(), "11001 12011") << "another page lay over it";
  screen.OnClose();
  Frame();
  ::Open<PveCareerMainUI>();
  Frame();
  EXPECT_EQ(ships(), "0 0") << "each visit begins anew";
}

namespace {
// Brings client and lobby to the same time, rank and stamina before asking for the stages, so that
// the answers are there when the screen opens.
struct CareerAtHome : CareerTest {
  CareerAtHome() {
    SetServerTime(room.time());
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 60};
    room.Kept(PROTO_STAMINA::SM_STAMINA).Value = 100;
    SendServerPVECareerAreanUnLock();
    screen = &::Open<PveCareerMainUI>();
    Frame();
    Frame();
  }
  static int Diamonds() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); }
  int Patrols() {   // paid for
    const auto prize = GetMetaData<StdCampaignHanguUpItem>(kFirst);
    // Divides the amount held of the third prize by what one patrol pays of it: at 20 a patrol, 60
    // held means three.
    return int(standin::HeldOf(room, std::uint32_t(prize->Award3))) / prize->Num3;
  }
  // Must stay above room, which refers into it; members are set up in the order they are declared.
  standin::LobbyHere server;
  standin::Room& room = server.room;
  // Still used after the screen was closed and opened again, which relies on the same object
  // coming back.
  PveCareerMainUI* screen;
};
}

TEST_F(CareerAtHome, APassedStageOpensTheNextOne) {
  const auto stage = Stage(kFirst);
  // The sweep below asks for the stage's item to be used, so one has to be in store first.
  standin::Give(room, std::uint32_t(stage->item), 1);
  SendServerPVECareerBattleStart(kFirst, kCruiser, 1);   // a sweep: won at once
  EXPECT_TRUE(Datas<Career>().IsCarrerMapPassed(kFirst));
  EXPECT_TRUE(Datas<Career>().IsCarrerAreanUnLock(1102));
  // The stage took 6 of the 100.
  EXPECT_EQ(room.Kept(PROTO_STAMINA::SM_STAMINA).Value, 94u);
  screen->OnClose();
  Frame();
  ::Open<PveCareerMainUI>();
  Frame();
  Frame();
  SendServerPVECareerAreanInfo(1, 1);
  EXPECT_EQ(TextOf(*screen, "MapCareerInfo/Title"), ToText(Stage(1102)->name));
}

TEST_F(CareerAtHome, TheFirstPrizeOfAnotherStageIsInView) {
  screen->ChageMapPoint(Stage(kFirst));
  Frame();
  ScrollView& prizes = *GetUIGameObject(*screen->GetGameObject(), "RewardGrid")->GetInParents<ScrollView>();
  const float start = prizes.Object().position.x;
  prizes.MoveRelative({-100, 0, 0});
  // Choosing the same stage again must keep the list where it was moved to, 100 to the left; the
  // change to 1102 brings it back to the start.
  screen->ChageMapPoint(Stage(kFirst));
  EXPECT_EQ(prizes.Object().position.x, start - 100) << "news leave him where he reads";
  screen->ChageMapPoint(Stage(1102));
  EXPECT_EQ(prizes.Object().position.x, start);
}

TEST_F(CareerAtHome, APatrolPaysOnceFreeAndTwiceForDiamonds) {
  struct Case {
    const char* first;
    List<int> left;   // diamonds, after each claim
  };
  // Whoever pays first gets the free one with it.
  for (const Case& one : {Case{"ReceiveButton", {200, 180, 140}}, Case{"ReceiveDoubleButton", {180, 140}}}) {
    // Fills up to 200, so both rounds start alike: after the first leaves 140, the second earns
    // 60. The sum is unsigned, so the purse must not hold more than 200 here.
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, std::uint32_t(200 - Diamonds()));
    // A second in the past, so the patrols are due for payment.
    for (const auto& patrol : room.Kept(SCM_MYCAREER_WELFARE_INFO).welfareinfo) patrol->time = room.time() - 1;
    SendCSM_MYCAREER_WELFARE_INFO();
    Touch(*screen, "StageRewardButton");
    const int before = Patrols();
    EXPECT_TRUE(IsShown(*screen, "ReceiveButton") && IsShown(*screen, "ReceiveDoubleButton"));
    const char* button = one.first;
    for (const int left : one.left) {
      Pass(1);   // he reads the next price
      Touch(*screen, button);
      // The paid claims cost 20 and then 40. Beginning with the free one gives 200, 180, 140;
      // beginning with the paid one takes the free one along and gives 180, 140.
      EXPECT_EQ(Diamonds(), left);
      EXPECT_FALSE(IsShown(*screen, "ReceiveButton"));
      button = "ReceiveDoubleButton";
    }
    // Both ways come to one free and two paid patrols, so the prizes must be the same.
    EXPECT_EQ(Patrols() - before, 3) << one.first;
    EXPECT_FALSE(IsShown(*screen, "StageRewardPanel"));
    EXPECT_EQ(Datas<Career>().GetPayNumber(EDiffType_Normal), 0);
    EXPECT_GT(Datas<Career>().endTime[EDiffType_Normal], room.time());   // the next one
  }
}

TEST_F(CareerAtHome, AfterAPackIsSoldTheNextOneIsOffered) {
  using namespace PROTO_MYCAREER_PACK;
  // An hour ahead for both packs, so that they differ in being sold, not in having run out.
  const std::uint32_t end = std::uint32_t(CurServerTime()) + 3600;
  Datas<Career>().PveCarrerPackList = {TPack{.ID = 7, .ExpireTime = end, .BuyStatus = EPackStatus_finish},
                                       TPack{.ID = 8, .ExpireTime = end, .BuyStatus = EPackStatus_notbuy}};
  for (const int id : {7, 8}) SetMetaData(StdPackagePush{.id = id, .discount = id, .heading = Format("pack {0}", id)});
  const auto& offer = ::Open<PveCarrerPromotionPackUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(TextOf(offer, "TitleLabel"), "pack 8");
  EXPECT_TRUE(IsShown(offer, "RMBZKLabel")) << "it is cheaper than usual";
  EXPECT_FALSE(IsShown(offer, "BigItem")) << "none stands out";
}
