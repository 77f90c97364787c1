// Salvos: who may fire, where shells go, and who reports what they struck.
#include "battle/projectiles/BulletManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/WeaponSkill.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "core/lookups/ship_names.h"
#include "data/tables/property_ids.h"
#include "engine/lang/localise.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// A battle in which the player already looks at the enemy while the turrets still point ahead.
// Tests that want to fire first let about six seconds pass for the turrets to come round. Both
// heads are turned, since the usual view and the aimed one have their own.
struct Guns : SeaBattle, testing::Test {
  Guns() {
    Own().Player().SetCurFiringRange(100);   // the enemy lies there, to port
    Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
    Own().MeshComponent()->GetCachedAimedShipHead()->SetAngles({0, -90, 0});
  }
  // Tells whether this press fired a salvo. Skill 1001 is the button of the main guns.
  bool Press() { return Own().ASkillManager().GetSkillByID(1001)->OnTriggerSkill(false); }
  std::string Missing() { return Own().ASkillManager().GetSkillByID(1001)->WhatIsMissing(); }
  // Fifteen presses in a second and a half give each turret its turn, yet end long before the
  // first one has reloaded, so the count is that of one round of the turrets.
  int FireAll() {   // with the button held
    int salvos = 0;
    for (int tenths = 0; tenths < 15; ++tenths) {
      salvos += Press();
      Pass(0.1f);
    }
    return salvos;
  }
  // From one ship to another, as the server tells of it.
  static TSM_ATTACK Salvo(int unit, glm::vec3 from, glm::vec3 aim) {
    // One shell, fired from 2 above the water. A report of its hit has to name the UID 77 again.
    return {.UnitIndex = std::uint32_t(unit),
            .EquipSlot = 1,
            .Shells = {PROTO_ARENA_LOGIC::ShellInfo{
                .UID = 77,
                .StartPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = from.x, .py = 2, .pz = from.z},
                .AttackPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = aim.x, .pz = aim.z}}}};
  }
};
}

TEST_F(Guns, FireOneAfterTheOtherOnceTheyBear) {
  EXPECT_FALSE(Press()) << "the turrets still look ahead";
  EXPECT_EQ(Missing(), Localise("ID_Guns_Turning"));
  Pass(6);
  const int turrets = int(Own().MainBatterys().size());
  EXPECT_EQ(FireAll(), turrets);
  EXPECT_EQ(int(Sent<TCM_ATTACK>().size()), turrets);
  // Together with FireAll about 4.5 seconds have passed, too few to reload; three more are enough
  // for a turret to answer.
  Pass(3);
  EXPECT_FALSE(Press()) << "they reload";
  Pass(3);
  EXPECT_TRUE(Press());
}

// The slot's row lists torpedoes before main guns, though a gun sits in it. Its reload must follow
// the gun's property, not that of the first type listed.
TEST_F(Guns, ReloadAsGunsInSlotsThatAreMadeForOthersFirst) {
  const int slot = Ship(2)->MainBatterys()[0]->RemoteIndex;
  // Rows of slots are found by the ship's id times 100 plus the slot.
  StdWarshipEquipSlot row = *GetMetaData<StdWarshipEquipSlot>(Ship(2)->ShipData()->id * 100 + slot);
  row.equip_weapontype_vec_weapontype1 = Ship_Weapon_Torpedo;
  row.equip_weapontype_vec_weapontype2 = Ship_Weapon_MainWeapon;
  // The changed row has to be in the table before ship 5 is added with that slot.
  SetMetaData(row);
  AddShip(5, 2, "other", Ship(2)->ShipData()->id, {0, 0, 200});
  Receive(TSM_PROP_CHANGE{.UnitIndex = 5, .props = {TFightProp{.id = AtSea::GunReload, .value = 7000}}});
  const auto gun = Ship(5)->GetWeaponBySlot(slot)->ASkillManager().GetSkillByIndex(0);
  dynamic_cast<WeaponSkill&>(*gun).StartReload();
  // The property is told in milliseconds: 7000 become 7 seconds on the button.
  EXPECT_EQ(gun->Numberator(), 7);
}

TEST_F(Guns, SayWhatKeepsLoadedTurretsSilent) {
  for (auto& head : {Own().MeshComponent()->GetCachedShipHead(), Own().MeshComponent()->GetCachedAimedShipHead()})
    head->SetAngles({0, 0, 0});   // aft turrets don't reach over the bow
  Pass(6);
  FireAll();
  EXPECT_LT(Sent<TCM_ATTACK>().size(), Own().MainBatterys().size());
  // No reason is named while a countdown is to be seen on the button, even though some turrets
  // don't bear.
  EXPECT_EQ(Missing(), "") << "the others reload";
  EXPECT_GT(Own().ASkillManager().GetSkillByID(1001)->Numberator(), 0);
}

TEST_F(Guns, OfASubmarineWaitUntilSheHasSurfaced) {
  StdWarship row = *Own().ShipData();
  row.type = Ship_Type_QianTing;
  SetMetaData(row);
  // The ship's type is changed in the table, so the battle is cleared and built again. The
  // player's index is told before his ship is added, as in a battle that begins.
  Battle().Clear();
  Receive(TSM_SELF_HERO{.SelfRoleIndex = 1});
  AddShip(1, 1, "me", row.id, {0, 0, 0});
  Receive(TSM_START{.DurationTime = 600});
  Pass(6);
  // On the surface with her turrets trained nothing is missing, so the answer after the dive comes
  // from the water alone.
  EXPECT_EQ(Missing(), "");
  Own().ShipDivingDown(false);
  Pass(8);
  EXPECT_EQ(Missing(), Localise("ID_Guns_UnderWater"));
}

TEST_F(Guns, OneTapFiresThemAllWhenThePlayerWantsVolleys) {
  for (const bool isVolley : {false, true}) {
    GameQuality::SetVolleyFire(isVolley);
    // Ten seconds reload what the round before has fired, so both rounds begin with full guns.
    Pass(10);
    ForgetSent();
    ASSERT_TRUE(Press());
    // One press is followed by three seconds without another. With volleys the other turrets fire
    // within them by themselves.
    Pass(3);
    EXPECT_EQ(Sent<TCM_ATTACK>().size(), isVolley ? Own().MainBatterys().size() : 1);
  }
}

TEST_F(Guns, ASalvoIsOneMessageAndItsEchoAddsNoShells) {
  Pass(6);
  ASSERT_TRUE(Press());
  ASSERT_EQ(Sent<TCM_ATTACK>().size(), 1u);
  const TCM_ATTACK salvo = Sent<TCM_ATTACK>()[0];
  // One turret fires at a press, with a shell for each of its muzzles.
  EXPECT_EQ(int(salvo.Shells.size()), Own().MainBatterys()[0]->GetCachedFirePosCount());
  const auto flying = [] {
    int count = 0;
    BulletManager::ForEach([&](BulletBase&) { ++count; });
    return count;
  };
  const int before = flying();
  EXPECT_EQ(before, int(salvo.Shells.size()));
  // The echo carries the slot and shells of the player's own message. No time passes between the
  // two counts, so no shell can land and hide one that was added.
  Receive(TSM_ATTACK{.UnitIndex = 1, .EquipSlot = salvo.EquipSlot, .Shells = salvo.Shells});
  EXPECT_EQ(flying(), before);
}

TEST_F(Guns, ShellsThatStrikeAreReported) {
  Pass(6);
  FireAll();
  Pass(4);
  const auto hits = Sent<TCM_ATTACK_OK>();
  ASSERT_FALSE(hits.empty());
  EXPECT_EQ(hits[0].Targets[0]->Index, 2u);
  EXPECT_EQ(hits[0].Index, 1u);
}

// Whoever is struck reports another ship's shell. The enemy first fires at a friend, which this
// client must leave to him, and then at the player, which it must report with the shell's UID.
TEST_F(Guns, OthersShellsAreReportedByTheirVictim) {
  AddShip(3, 1, "friend", 12010, {0, 0, 80});
  Receive(Salvo(2, {-100, 0, 0}, {0, 0, 80}));
  Pass(5);
  EXPECT_TRUE(Sent<TCM_ATTACK_OK>().empty()) << "somebody else's business";
  Receive(Salvo(2, {-100, 0, 0}, {0, 0, 0}));
  Pass(5);
  const auto hits = Sent<TCM_ATTACK_OK>();
  ASSERT_EQ(hits.size(), 1u);
  EXPECT_EQ(hits[0].Targets[0]->Index, 1u);
  EXPECT_EQ(hits[0].UID, 77u);
}

TEST_F(Guns, SecondaryOnesFireOnceForEachOrderAndOnlyWithinTheirRange) {
  Pass(1);
  ASSERT_FALSE(Own().ViceBatterys().empty());
  const ShipBattery& guns = *Own().ViceBatterys()[0];
  const auto order = [&] {
    Receive(TSM_AUTO_FIRE{.UnitIndex = 1, .EquipSlot = std::uint32_t(guns.RemoteIndex), .TargetIndex = 2});
  };
  Own().Player().mMaxViceFiringRange = 50;
  order();
  Pass(1);
  EXPECT_TRUE(Sent<TCM_ATTACK>().empty()) << "she lies farther away";
  // The order isn't given again: the one she got while the enemy, 100 away, was beyond 50 has
  // waited, and is carried out once the range reaches 150.
  Own().Player().mMaxViceFiringRange = 150;
  Pass(1);
  const auto salvos = Sent<TCM_ATTACK>();
  ASSERT_EQ(salvos.size(), 1u);
  EXPECT_EQ(int(salvos[0].Shells.size()), guns.GetCachedFirePosCount());
  EXPECT_FLOAT_EQ(salvos[0].Shells[0]->AttackPosition->py, 0.5f);
  // The automatic fire and the button share one battery, so an order has to start the button's
  // countdown too.
  const auto byHand = Own().GetWeaponBySlot(guns.RemoteIndex)->ASkillManager().GetSkillByIndex(0);
  EXPECT_GT(byHand->Numberator(), 0) << "the player's button reloads with them";
}

TEST_F(Guns, FlakReportsAShotFromEachMount) {
  Pass(1);
  ASSERT_FALSE(Own().AntiaircraftGuns().empty());
  const ShipBattery& guns = *Own().AntiaircraftGuns()[0];
  Receive(TSM_AUTO_FIRE{.UnitIndex = 1, .EquipSlot = std::uint32_t(guns.RemoteIndex), .TargetIndex = 2});
  Pass(0.5f);
  // Flak tells its hits at once as TCM_ATTACK_OK. Their number after half a second must still
  // stand three seconds later.
  const auto shots = Sent<TCM_ATTACK_OK>();
  ASSERT_FALSE(shots.empty());
  EXPECT_EQ(shots[0].EquipSlot, std::uint32_t(guns.RemoteIndex));
  EXPECT_EQ(shots[0].Targets[0]->Index, 2u);
  Pass(3);
  EXPECT_EQ(Sent<TCM_ATTACK_OK>().size(), shots.size()) << "one volley for an order";
}

TEST_F(Guns, OthersMagazinesHoldWhatTheServerSays) {
  ASSERT_FALSE(Ship(2)->AntiaircraftGuns().empty());
  const ShipBattery& guns = *Ship(2)->AntiaircraftGuns()[0];
  const auto slot = std::uint32_t(guns.RemoteIndex);
  Receive(TSM_UPDATE_AIRDEFENSE_BULLETS{
      .UnitIndex = 2, .Weapon = TAirDefenseWeapon{.EquipSlot = slot, .BulletCount = 3, .BulletMaxCount = 6}});
  TSM_ATTACK salvo = Salvo(2, {0, 0, 0}, {50, 0, 0});
  // Salvo names slot 1, so the flak's own slot has to be put in.
  salvo.EquipSlot = slot;
  Receive(salvo);
  // Thirty seconds leave time for a reload as well. Neither it nor the shot may move the 3 of 6
  // that the server told.
  Pass(30);
  EXPECT_FLOAT_EQ(guns.GetSkillBase()->NumeratorPercent(), 0.5f) << "a shot doesn't change them";
}

TEST_F(Guns, FlakFiresOnlyWhereItsButtonMay) {
  constexpr int kOnlyDived = 2;   // AvailableType
  const auto button = Own().ASkillManager().GetSkillByID(1017);
  Pass(1);
  ASSERT_TRUE(button && button->CanTrigger());
  // The row is shared by whoever reads the table, so it is changed in place and put back before
  // the test ends. The check between is an EXPECT, which goes on to that line even when it fails.
  int& where = const_cast<StdSkill&>(*button->SkillInfo()).AvailableType;
  const int usual = std::exchange(where, kOnlyDived);
  EXPECT_FALSE(button->CanTrigger()) << "whatever the guns' own row says";
  where = usual;
}

TEST(Turrets, ThoseThatTurnAllRoundFollowTheViewToEitherSide) {
  SceneObject hull("Hull");
  SceneObject& turret = hull.NewChild("Turret");
  for (const float aim : {90.f, -90.f}) {
    const glm::vec3 target{aim, 0, 0};
    // Eighty steps of a tenth at a rate of 30 reach 240 degrees. The second aim starts where the
    // first has left the turret and needs 180 of them.
    for (int tenths = 0; tenths < 80; ++tenths) Traverse(turret, hull, aim, target, ShipWeaponSide_360, 30, 0.1f);
    EXPECT_TRUE(Bears(turret, hull, target, ShipWeaponSide_360)) << aim;
  }
}
