// Models, weapons and numbers of ships.
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/ship_model.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/interface.h"
#include "tools/standin/servers/battle/ship_messages.h"
using namespace PROTO_ARENA_LOGIC;

namespace {
// A ship alone on the sea, whose guns follow a point.
class Target : public ShipController {
 public:
  // Builds the ship in the order the parts rely on: the player's data, then the model, then the
  // component that finds places on the model, and the guns last. With armed false the guns are
  // left to the test, which can first look at the bare model.
  explicit Target(int id, bool armed = true) {
    const auto info = New<NetPlayerInfo>();
    info->Role = TSM_INIT_ROLE{};
    info->Warship = ShipMessage(1, id);
    const auto row = GetMetaData<StdWarship>(id);
    CreatePlayer(info, row);
    ShipController::Init(nullptr, &Scene().Adopt(NewShipModel(*row, LookOf(*row))), "");
    SetMeshComponent(GetTransform()->Add<ShipMeshVisualComponent>());
    if (armed) CreateWeapons(*info, false);
    SetReady(true);
  }
  // Aiming comes from a plain field, so no view, stick or other ship is needed to turn the guns.
  glm::vec3 GetFireTargetPos(bool) const override { return aim; }
  glm::vec3 GetMaxFireTargetPos() const override { return {0, 0, 250}; }
  bool IsVisible() const override { return true; }
  glm::vec3 aim{0, 0, 100};
};

struct Ships : Interface, testing::Test {
  // The tables must be open before a Target looks up her row.
  Ships() { OpenMetaData(); }
};
}

// A way to see what the rules' latest ship lacks: each line names a ship and a part.
TEST_F(Ships, EveryShipOfTheRulesHasAllHerParts) {
  int count = 0;
  for (const auto [id, row] : GetMetaDataMap<StdWarship>()) {
    ++count;
    Target ship(id, false);
    List<std::string> parts{
        "ShipBody_lod1", "ShipBody_lod2",     "ShipHead", "CamPos",    "ShipCollision", "Decal",
        "Flagpole01",    "fronteff",          "center_2", "behindeff", "_ShipCenter_",  "_WaterBomb_",
        "RayCaster2",    "DeckParticlePos003"};
    // Submarines have a part of their own in place of the funnel's smoke.
    if (row->type != Ship_Type_QianTing)
      parts.push_back("SmokeParticlePos1");
    else
      parts.push_back("SubmarineParts");
    for (const std::string& part : parts) EXPECT_TRUE(ship.GetSubTransform(part)) << id << " lacks " << part;
    const auto warship = ship.Player().NetInfo->Warship;
    EXPECT_FALSE(warship->Weapons.empty()) << id;
    ship.CreateWeapons(*ship.Player().NetInfo, false);
    for (auto& weapon : warship->Weapons)
      EXPECT_TRUE(ship.GetWeaponBySlot(weapon->EquipSlot)) << id << " has no weapon in slot " << weapon->EquipSlot;
    for (auto& gun : ship.MainBatterys()) {
      EXPECT_GT(gun->GetCachedFirePosCount(), 0) << id;
      // A muzzle further from the middle than her whole length means a gun that was hung in the
      // wrong place.
      EXPECT_LT(glm::distance(gun->GetCachedFirePos(0)->WorldPosition(), ship.GetCenterPos()), ship.GetBodySize())
          << id;
    }
    // The model's length in metres may differ from the table's by a tenth: a ship of 200 must
    // measure between 180 and 220.
    EXPECT_NEAR(ship.GetBodySize() * kMetresPerUnit / row->ShipL, 1, 0.1f) << id;
    ship.DestroyController();
    // Finishes the frame so that each ship is cleared away before the next is built.
    EndFrame();
  }
  // An empty or shortened table would pass the loop without a word, and this catches it.
  EXPECT_GE(count, 104);
}

TEST_F(Ships, TurretsFollowTheAimWithinTheirArcs) {
  Target ship(11012);   // two turrets fore, two aft
  const auto settle = [&](glm::vec3 aim) {
    ship.aim = aim;
    if (const auto head = ship.MeshComponent()->GetCachedShipHead()) head->SetAngles({0, HeadingOf(aim), 0});
    // 300 steps of 0.05 make 15 seconds, enough for the turrets to come to rest.
    for (int i = 0; i < 300; ++i) {
      gClock.Advance(0.05f);
      ship.UpdateShipWeapons();
    }
    std::string yaws;
    // Near picks the turn closest to 0, so 270 reads as -90.
    for (auto& gun : ship.MainBatterys())
      yaws += Format("{0} ", int(std::lround(Near(gun->GetTransform()->Angles().y, 0))));
    return yaws;
  };
  EXPECT_EQ(settle({10000, 0, 0}), "90 90 90 90 ");
  // Dead ahead the aft turrets stop at 45, the edge of their arc, and astern the fore ones stop at
  // 135. The single unit in x decides the side they wait on, and the great distance makes the
  // lines of all turrets parallel.
  EXPECT_EQ(settle({1, 0, 10000}), "0 0 45 45 ");
  EXPECT_EQ(settle({-10000, 0, 0}), "-90 -90 -90 -90 ");
  EXPECT_EQ(settle({-1, 0, -10000}), "-135 -135 -180 -180 ");

  ship.Player().SetCurFiringRange(100);
  // The aim is still astern from the last call, outside the arc of the fore turret.
  EXPECT_FALSE(ship.MainBatterys()[0]->CanFire());   // it doesn't bear
  EXPECT_TRUE(ship.MainBatterys()[3]->CanFire());
  ship.MainBatterys()[3]->UpdateNetFlags({{kCantFire, true}});
  EXPECT_FALSE(ship.MainBatterys()[3]->CanFire());
}

TEST_F(Ships, TurretsTurnAsFastAtAnyFrameRate) {
  float yaws[2];
  for (int rate : {30, 60}) {
    Target ship(11012);
    ship.GetTransform()->Child(0)->SetAngles({0, 0, 0});
    // Starts at 60 to starboard with the aim to port, so the way leads over the bow and one second
    // is too short to finish it.
    ship.MainBatterys()[0]->GetTransform()->SetAngles({0, 60, 0});
    ship.aim = {-100, 0, 0};
    ship.MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
    for (int i = 0; i < rate; ++i) {
      gClock.Advance(1.f / rate);
      ship.UpdateShipWeapons();
    }
    // Whole-number division gives slot 0 for a rate of 30 and slot 1 for 60.
    yaws[rate / 60] = Near(ship.MainBatterys()[0]->GetTransform()->Angles().y, 0);
    EXPECT_LT(yaws[rate / 60], 40);   // across the bow
  }
  EXPECT_NEAR(yaws[0], yaws[1], 1);
}

TEST_F(Ships, PropertiesThatAMessageLeavesOutStayAsTheyWere) {
  Target ship(15011, false);
  ShipPlayer& player = ship.Player();
  player.UpdatePropertys({{5, 700}, {8, 600}, {24, 100}});
  // Names neither speed nor the rest of the first message, and those must survive it.
  player.UpdatePropertys({{9, 1200}});
  EXPECT_FLOAT_EQ(player.mMaxMoveSpeed, 700);
  EXPECT_FLOAT_EQ(player.MoveSpeed(), 7);
  EXPECT_FLOAT_EQ(player.mMaxFiringRange, 250);   // submarines keep theirs
  ship.SetDivingDown(true);
  // Under water she makes six tenths of 7.
  EXPECT_FLOAT_EQ(player.MoveSpeed(), 4.2f);

  player.LockFiringRange(120);
  // The lock at 120 caps the wish for 200. The wish for 5 is lifted to 20, the least there is.
  player.SetCurFiringRange(200);
  EXPECT_FLOAT_EQ(player.CurFiringRange(), 120);
  player.SetCurFiringRange(5);
  EXPECT_FLOAT_EQ(player.CurFiringRange(), 20);
  player.SetCurHp(-5);
  EXPECT_EQ(player.CurHp(), 0);
  player.SetShipShieldMaxValue(3, 500);
  // A shield is cut to its own maximum, 900 to 500, and one that was never set reads 0.
  player.SetShipShieldCurValue(3, 900);
  EXPECT_EQ(player.GetShipShieldCurValue(3), 500);
  EXPECT_EQ(player.GetShipShieldCurValue(1), 0);
}

TEST_F(Ships, FlagsDecideWhatAnActorMay) {
  ActorController actor;
  actor.SetReady(true);
  actor.UpdateNetFlags({{kCantFire, true}, {kCantMove, true}});
  EXPECT_TRUE(actor.IsBroken());
  EXPECT_FALSE(actor.CanMove());
  // kCantFire isn't named here and so remains set, but kAlwaysFires outweighs it. Movement returns
  // because its flag is taken back expressly.
  actor.UpdateNetFlags({{kAlwaysFires, true}, {kCantMove, false}});
  EXPECT_FALSE(actor.IsBroken());
  EXPECT_TRUE(actor.CanMove());
  // Being ready isn't enough to be on the map: she must have appeared, and must not be hidden
  // there since.
  EXPECT_FALSE(actor.IsVisibleOnMapNew());
  actor.OnAppear();
  EXPECT_TRUE(actor.IsVisibleOnMapNew());
  actor.SetMapDisAppear(true);
  EXPECT_FALSE(actor.IsVisibleOnMapNew());
}

TEST(ShipMoves, AnglesTravelInAByteEach) {
  // The bytes fit 255 steps to a full turn, rounded: 45 gives 31.9 and so 32, and 360 gives 255
  // rather than 0. Negative angles first gain a turn, so -90 becomes 270 and 191. Above a turn the
  // byte itself runs over: 400 gives 283, less 256 is 27.
  for (const auto& [degrees, byte] : std::initializer_list<std::pair<float, int>>{
           {0, 0}, {1, 1}, {45, 32}, {90, 64}, {180, 128}, {-90, 191}, {359, 254}, {360, 255}, {400, 27}, {NAN, 0}})
    EXPECT_EQ(ShipMoveRemoteData::CompressRotate(degrees), byte) << degrees;
  ShipMoveRemoteData report;
  report.SetBodyRotation({90, 90, 0, 180});
  // 90 becomes 0x40 and 180 becomes 0x80. The fourth angle lands in the highest byte and the third
  // in the lowest.
  EXPECT_EQ(report.mBodyRotation, 0x80404000u);
  EXPECT_EQ(report.Direction(), -1);
}
