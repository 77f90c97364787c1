// Special devices: from the ship's page and the storage to the stand-in's captain and back.
#include "data/global/ships/special_devices.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/warships.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/storage/StorageDeviceBreakDialog.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdSpecialDevice.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_SPECIAL_DEVICE;

namespace {
enum { kShip = 11017, kSister = 11016, kAboard = 1, kSisters = 2, kFree = 3, kOfDestroyers = 6, kChip = 1190027 };

struct DevicesOfShips : Lobby, testing::Test {
  DevicesOfShips() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 5000000;
    Login();
  }
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    room.Tell(SM_SPECIAL_DEVICE_INFO);
  }
  SpecialDevicesUILogic& Page() {
    auto& page = Open<SpecialDevicesUILogic>(Datas<Warships>().GetWarship(kShip));
    Pass(0.3f);
    return page;
  }
  // Gives the client's own record, not a copy: a test that writes to it changes what the price
  // functions work from. The device has to exist, since the result is dereferenced at once.
  static TDevice_info& Info(std::uint32_t device) {
    return *Datas<SpecialDevices>().GetSpecialDevice(device)->DeviceInfo;
  }
  // 0 means that the ship carries none, just as a warshipId of 0 means that a device is on no
  // ship.
  static std::uint32_t Fitted(std::uint32_t ship) {
    const auto device = Datas<SpecialDevices>().GetShipEquipedDevice(ship);
    return device ? device->DeviceInfo->deviceUid : 0;
  }
  static int Gold() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(DevicesOfShips, TwoTouchesFitOneAndTwoTakeItOff) {
  auto& page = Page();
  ASSERT_EQ(TextsOf(page, "LblLV"),
            "ID_Rank_Level7, ID_Rank_Level7, ID_Rank_Level10, ID_Rank_Level4, ID_Rank_Level3, ID_Rank_Level1")
      << "those in use first, then by stars and level";
  // The first touch chooses, as the check between the two shows: the old device is still fitted.
  // The second fits the one in cell 2, and the device it replaces loses its ship.
  Touch(&CellOf(page, "GrdDevices", 2));
  EXPECT_EQ(Fitted(kShip), kAboard);
  Touch(&CellOf(page, "GrdDevices", 2));
  EXPECT_EQ(Fitted(kShip), kFree);
  EXPECT_EQ(Info(kAboard).warshipId, 0u);
  Touch(page, "TargetDeviceItem/item");
  Touch(page, "TargetDeviceItem/item");
  EXPECT_EQ(Fitted(kShip), 0u);
  EXPECT_TRUE(IsShown(page, "TargetDeviceItem/SprNoEquip"));
}

TEST_F(DevicesOfShips, AShipsPageAsksForThem) {
  Datas<SpecialDevices>().SpecialDevicesList.clear();   // servers needn't tell before
  auto& page = Open<ShipResearchBaseUILogic>(Datas<Warships>().GetWarship(kShip));
  Pass(0.5f);
  const auto device = Datas<SpecialDevices>().GetShipEquipedDevice(kShip);
  ASSERT_TRUE(device);
  const auto& button = *GetUIGameObject(*page.GetGameObject(), "SpecialDevicesBtn");
  EXPECT_EQ(GetUIComponet<Label>(button, "LblName")->text, ToText(device->GetStdSpecialDevice()->name));
  DepotShipController::DestoryDepotShipController();
}

TEST_F(DevicesOfShips, OneThatServesElsewhereAsksFirst) {
  auto& page = Page();
  Touch(&CellOf(page, "GrdDevices", 1));
  Touch(&CellOf(page, "GrdDevices", 1));
  // Unlike with a free device, the second touch changes nothing yet; the device moves after the
  // answer, and its old ship is left without one.
  EXPECT_EQ(Fitted(kSister), kSisters);
  Answer();
  EXPECT_EQ(Fitted(kShip), kSisters);
  EXPECT_EQ(Fitted(kSister), 0u);
  Login();
  EXPECT_EQ(Fitted(kShip), kSisters);
}

TEST_F(DevicesOfShips, RisesByLevelsRanksAndAllTheWay) {
  auto& page = Page();
  Touch(page, "BtnUpLV");
  Frame();
  const int gold = Gold();
  List<CostItem> step;
  // The bill is drawn up before the touch, because the step alters the device it is worked out
  // from. With one item in it, the fall in gold is the whole price.
  AddTo(step, CostOfDeviceStep(*Datas<SpecialDevices>().GetSpecialDevice(kAboard)));
  ASSERT_EQ(step.size(), 1u);
  Touch(page, "DevicesUpLevel/BtnUp");
  EXPECT_EQ(Info(kAboard).deviceLv, 18u);
  EXPECT_EQ(gold - Gold(), step[0].mCount);
  // From 18 to 20, the end of rank 2. The next touch is of another sort: it brings rank 3 and
  // level 21 together, which is why the title names both rank and level.
  for (int i = 0; i < 2; ++i) Touch(page, "DevicesUpLevel/BtnUp");
  EXPECT_EQ(TextOf(page, "DevicesUpLevel/NextLevelInfo/LblTitle"),
            "ID_SpecialDevices_NextLevelProperty  ID_SpecialDevices_RankAndLevel");
  Pass(1);                               // he reads that it costs something else
  Touch(page, "DevicesUpLevel/BtnUp");   // the rank, with its first level
  EXPECT_EQ(Info(kAboard).deviceLv, 21u);
  EXPECT_EQ(Info(kAboard).deviceRank, 3u);
}

TEST_F(DevicesOfShips, TheWayToARankCostsItsSteps) {
  auto& info = Info(kAboard);
  info.deviceLv = 7;
  info.deviceRank = 1;
  const auto device = Datas<SpecialDevices>().GetSpecialDevice(kAboard);
  List<CostItem> sum;
  // Taken before the loop, which moves the same device on through info. The loop pays 13 steps,
  // from 7 to 19, and arrives at 20; its sum has to equal this bill item by item.
  const auto bill = CostToRank(*device, 2);
  for (; info.deviceLv < 20; ++info.deviceLv) {
    // The price is read before rank and level move. At a full rank the step includes the next
    // rank, so the rank goes up along with the level.
    AddTo(sum, CostOfDeviceStep(*device));
    if (device->IsRankFull()) ++info.deviceRank;
  }
  ASSERT_EQ(bill.size(), sum.size());
  for (std::size_t i = 0; i < sum.size(); ++i) EXPECT_EQ(bill[i].mCount, sum[i].mCount) << sum[i].itemId;
}

TEST_F(DevicesOfShips, NoRankIsOfferedBeyondItsLast) {
  StdSpecialDevice rules = *Datas<SpecialDevices>().GetSpecialDevice(kAboard)->GetStdSpecialDevice();
  // The row is copied, changed and put in place of the old one before the page opens, so the list
  // of choices ends at 6.
  rules.max_rank = 6;
  SetMetaData(std::move(rules));
  auto& page = Page();
  Touch(page, "BtnUpLV");
  Frame();
  Touch(page, "DevicesUpLevel/BtnOneKeyUp");
  Frame();
  // What lies on top at the cell's place on the screen has to be part of the cell; a list that
  // covered it would be found instead.
  const SceneObject& cost = CellOf(page, "DevicesOneKeyUpLevel/GrdCostDevices", 0);
  EXPECT_TRUE(ObjectAt(PlaceOnScreen(cost))->IsBelow(cost)) << "the closed choice doesn't lie over the bill";
  Touch(page, "DevicesOneKeyUpLevel/OneKeyLevelOptionButton");
  Frame();
  EXPECT_EQ(TextsOf(page, "LevelLabel"), "ID_WeaponRankUp_Level, ID_WeaponRankUp_Level, ID_WeaponRankUp_Level")
      << "4 to 6";
}

TEST_F(DevicesOfShips, StarsComeWithTheItemsThatAreChosen) {
  auto& page = Page();
  Touch(page, "BtnUpStar");
  Frame();
  const auto chips = Datas<Storage>().GetStuffCountByStdID(kChip);
  const auto tap = [&](const char* grid, int index) {   // a button that may be held
    for (const auto& hearer : CellOf(page, grid, index).GetAll<Touchable>()) hearer->HearClick();
  };
  tap("DevicesUpStar/GrdDevices", 1);
  tap("DevicesUpStar/GrdDevices", 1);
  // A chip is worth 200: two of them bring 240 to 640, and taking one back leaves 440. With the
  // second chosen again, the rise uses 600, leaves 40 towards the next star and costs two chips.
  EXPECT_EQ(TextOf(page, "DevicesUpStar/LblCurExp"), "640/600");
  tap("DevicesUpStar/GrdCostDevices", 0);
  EXPECT_EQ(TextOf(page, "DevicesUpStar/LblCurExp"), "440/600");
  tap("DevicesUpStar/GrdDevices", 1);
  Touch(page, "DevicesUpStar/BtnUp");
  EXPECT_EQ(Info(kAboard).deviceStart, 3u);
  EXPECT_EQ(Info(kAboard).deviceStarExp, 40u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kChip), chips - 2);
}

TEST_F(DevicesOfShips, NoStarIsOfferedBeyondItsLast) {   // though the rules know what the next would take
  StdSpecialDevice rules = *Datas<SpecialDevices>().GetSpecialDevice(kAboard)->GetStdSpecialDevice();
  rules.max_star = int(Info(kAboard).deviceStart);
  SetMetaData(std::move(rules));
  auto& page = Page();
  Touch(page, "BtnUpStar");
  Frame();
  EXPECT_FALSE(IsShown(page, "DevicesUpStar/LblCurExp"));
}

TEST_F(DevicesOfShips, TheStorageBreaksOneUpForWhatItPromised) {
  Open<StorageUILogic>(SpecialDevicesSub);
  Frame();
  Frame();
  // The promise and the amount held are both noted first, since the device is gone after the
  // break.
  const auto sure = GetSureGains(*Datas<SpecialDevices>().GetSpecialDevice(kOfDestroyers));
  ASSERT_FALSE(sure.empty());
  const auto before = Datas<Storage>().GetStuffCountByStdID(std::uint32_t(sure[0].itemId));
  Open<StorageDeviceBreakDialog>().ShowDevice(kOfDestroyers);
  Frame();
  Frame();
  Touch(GetUI<StorageDeviceBreakDialog>(), "BreakButton");
  Answer();
  EXPECT_FALSE(Datas<SpecialDevices>().GetSpecialDevice(kOfDestroyers));
  // At least, not exactly: GetSureGains() names what is certain, and the check leaves room for
  // more on top.
  EXPECT_GE(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(sure[0].itemId)),
            before + std::uint32_t(sure[0].mCount));
  Pass(0.7f);
  EXPECT_FALSE(GetUI<StorageDeviceBreakDialog>().IsVisible());
}

TEST_F(DevicesOfShips, OneThatAShipCarriesIsNotBrokenUp) {
  Open<StorageUILogic>(SpecialDevicesSub);
  Frame();
  Frame();
  Open<StorageDeviceBreakDialog>().ShowDevice(kAboard);
  Frame();
  Frame();
  Touch(GetUI<StorageDeviceBreakDialog>(), "BreakButton");
  ASSERT_FALSE(Toasts().empty());
  EXPECT_EQ(Toasts().back(), "ID_SpecialDevices_Tips_BreakFitted");
  // Sent past the page, which has just refused. The request names a free device as well, and after
  // Login() both are still there, so one fitted device turns down the whole request.
  SendToServerSpecialDeviceBreak({kFree, kAboard});
  Frame();
  Login();
  EXPECT_TRUE(Datas<SpecialDevices>().GetSpecialDevice(kFree)) << "nor does the server break up what comes with it";
  EXPECT_EQ(Fitted(kShip), kAboard);
}
