// From five stars to six: a weapon in the arsenal, a ship in the shipyard.
#include <set>

#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "port/main/ShipChoiceUILogic.h"
#include "port/six_stars/NavalPortAttributeComparisonUILogic.h"
#include "port/six_stars/NavalPortGetWeaponFrameUILogic.h"
#include "port/six_stars/NavalPortShipyardUpgradeUILogic.h"
#include "port/six_stars/NavalPortWeaponUpFrameUILogic.h"
#include "tables/StdExpend.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdNPWeaponPromote.h"
#include "tests/fixtures/home_port.h"
#include "tools/standin/servers/world/purse.h"

namespace {
// Raises a weapon and a ship from five stars to six through their screens and checks what both
// sides hold afterwards. The fixture gives the captain high buildings, rank and gold; each test
// adds what is to be raised and, through GiveFor, the materials its table row asks for. Then the
// button is pressed, Agree confirms, WorkAt shows the running work, PassUntilDue lets it finish,
// and the same button fetches the result. The last test only looks at how the tree of ship types
// is built.
struct SixStars : HomePort {
  SixStars() {
    for (const auto& building : room.Kept(SM_NP_BUILDING_INFO).buildings) building->buildinglevel = 12;
    room.Tell(SM_NP_BUILDING_INFO);
    auto& role = *room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    role.MilitaryRank = 45;
    role.Gold = 9'000'000;
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
  }
  // The names of the columns are passed in because the tables spell them differently: "itemID" and
  // "itemNum" for weapons, "item" and "itemnum" for ships.
  template <class Row>
  void GiveFor(const Row& row, const char* items, const char* counts) {
    standin::GiveAll(room, row, items, counts);
  }
  // The question appears a frame after the button, so it is looked up by name only then. The
  // second afterwards leaves time for the server's answer.
  void Agree() {
    Frame();
    Touch(*UIByName("DialogUILogic"), "OKButton");
    Pass(1);
  }
};
}

TEST_F(SixStars, TheArsenalRaisesAWeapon) {
  // Takes whatever row comes first instead of a fixed id, and everything expected below is read
  // from it, so the test follows changes in the table.
  const auto step = EveryRow<StdNPWeaponPromote>()[0];
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons = {
      PROTO_WEAPON::TWeaponData{.WeaponID = 7, .StdWeaponID = std::uint32_t(step->weapon_id), .Rank = 10, .Level = 10}};
  room.Tell(PROTO_WEAPON::SM_WEAPON_LIST);
  auto& screen = Open<NavalPortWeaponUpFrameUILogic>();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "NullLine"));
  screen.SelectWeaponUp(7);
  EXPECT_TRUE(IsShown(screen, "BaseInfo"));
  EXPECT_FALSE(IsShown(screen, "CanUp")) << "there is nothing to make her of";
  // The weapon stays selected while the materials arrive; the open screen has to notice them by
  // itself.
  GiveFor(step, "itemID", "itemNum");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "CanUp"));
  auto& comparison = Open<NavalPortAttributeComparisonUILogic>(step->Id);
  Pass(0.5f);
  EXPECT_EQ(TextOf(comparison, "ShellItemDesc"), Localise("ID_NavalPort_AttrCompDesc", 4));
  comparison.Close();
  Pass(0.5f);
  Tap(screen, "UpButton");
  Agree();
  ASSERT_TRUE(WorkAt(BING_GONG_CHANG));
  EXPECT_TRUE(IsShown(screen, "ExpPanel"));
  EXPECT_EQ(GetUIComponet<Label>(CellOf(screen, "Materials", 0), "LblNum")->text, "") << "nothing is lacking";
  PassUntilDue(BING_GONG_CHANG);
  Frame();
  // One button serves both ends of the work: it started it above, and now that the work is due its
  // label offers to fetch the weapon.
  EXPECT_EQ(TextOf(screen, "UpButton/Label"), Localise("ID_NavalPort_WeaponUpGetName"));
  Tap(screen, "UpButton");
  Pass(1);
  EXPECT_TRUE(GetUI<NavalPortGetWeaponFrameUILogic>().IsVisible());
  const auto weapon = Datas<Weapons>().GetWeapon(7);
  // The weapon keeps its own number 7. What changes is the kind it points to, and its rank falls
  // from 10 to 1.
  EXPECT_EQ(int(weapon->StdWeaponID()), step->promoteWeaponID);
  EXPECT_EQ(weapon->Rank(), 1u);
  EXPECT_FALSE(room.Kept(PROTO_EMAIL::SM_LIST).Emails.back()->items.empty()) << "what brings it back to its old rank";
  EXPECT_FALSE(WorkAt(BING_GONG_CHANG));
}

TEST_F(SixStars, TheShipyardRaisesTheChosenShip) {
  const auto step = FirstRow<StdNPWarshipPromote>([](auto& row) { return row.Type == 2; });
  const std::uint32_t source = std::uint32_t(step->FormWarship1);
  room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
      PROTO_WARSHIP::TWarshipData{.StdWarshipID = source, .Rank = 10}};
  room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  // The row of costs is found by a computed key: a logic id of 3, for instance, gives 3 * 10000 +
  // 9900 = 39900.
  GiveFor(GetMetaData<StdExpend>(step->warship_expend_logic_id * 10'000 + 9900), "item", "itemnum");
  EXPECT_TRUE(CanRaiseShipToSixStars());
  auto& screen = Open<NavalPortShipyardUpgradeUILogic>();
  Pass(0.5f);
  Weak<SceneObject> type;
  // The red point marks the type in which a ship can be raised, which is how the test finds it
  // without knowing its place in the tree. Children that aren't active are passed over, as they
  // aren't on show.
  for (const auto& one : GetUIGameObject(*screen.GetGameObject(), "TagTable")->Children())
    if (one->IsActive() && GetUIGameObject(*one, "RedPoint")->IsActive()) type = one.get();
  ASSERT_TRUE(type);
  // Touched only while it is folded; the ships below can be reached only when it is open.
  if (!GetUIGameObject(*type, "Children")->IsActive()) Touch(type);
  const auto& ships = GetUIGameObject(*type, "Children")->Children();
  Touch(Weak<SceneObject>(std::ranges::find_if(ships, [](auto& ship) { return ship->IsActive(); })->get()));
  Tap(screen, "SelectShipItemPanel");
  Pass(0.5f);
  auto& choice = GetUI<ShipChoiceUILogic>();
  Touch(Weak<SceneObject>(&CellOf(choice, "Grid", 0)));
  Pass(0.5f);
  Tap(screen, "UpgradeButton");
  Agree();
  ASSERT_TRUE(WorkAt(CHUAN_WU));
  // The work carries the number of the ship that goes in, not of the one that comes out.
  EXPECT_EQ(WorkAt(CHUAN_WU)->producenum, source);
  PassUntilDue(CHUAN_WU);
  Frame();
  Tap(screen, "UpgradeButton");   // in the same showing
  Pass(0.5f);
  // The new ship takes the place of the old one: both checks are needed, since adding her without
  // removing the source would satisfy the first alone.
  EXPECT_TRUE(Datas<Warships>().GetWarship(step->WarshipStdID));
  EXPECT_FALSE(Datas<Warships>().GetWarship(int(source)));
  EXPECT_TRUE(IsShown(screen, "UpgradeCompletePanel"));
  EXPECT_FALSE(IsShown(screen, "ShipNeedPanel"));
}

TEST_F(SixStars, TheTreeHasEachTypeThatTheRulesHave) {
  constexpr int kNewType = 9;
  // A copy of an existing row, so that everything but its id and type is as the screen expects.
  StdNPWarshipPromote step = *FirstRow<StdNPWarshipPromote>([](auto&) { return true; });
  step.Id = 990'001;
  step.Type = kNewType;
  // The new type is put in by hand because the rows are read before the copy is set. Being a set,
  // it counts a type once however many rows share it, just as the tree should.
  std::set<int> types{kNewType};
  for (const auto& row : EveryRow<StdNPWarshipPromote>()) types.insert(row->Type);
  SetMetaData(step);
  auto& screen = Open<NavalPortShipyardUpgradeUILogic>();
  Pass(0.5f);
  const auto& shown = GetUIGameObject(*screen.GetGameObject(), "TagTable")->Children();
  EXPECT_EQ(std::ranges::count_if(shown, [](auto& type) { return type->IsActive(); }), int(types.size()));
}
