// What ships do besides sailing and firing: they dive, leave decoys, wear things, move by name; and what their server
// stages round them.
#include <cmath>

#include "battle/ships/ConfuseShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device/game_quality.h"
#include "engine/world/animation.h"
#include "engine/world/light_line.h"
#include "engine/world/light_ring.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tables/StdPVEArena.h"
#include "tables/StdPainting.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAction.h"
#include "tests/fixtures/battle_screen.h"
using namespace PROTO_ARENA_SKILL;

// Drives ships by server messages and checks the feats that go beyond plain sailing and gunnery.
// Unit 1 is the player's own ship and unit 2 a foe, both there from the start, and further ships
// are added under other numbers. A test sends a message, lets time pass where the effect needs it,
// and reads the ship, the scene or the messages sent back. Rows put into the tables come before
// the ships that use them. Speeds and radii travel as hundredths of a unit, so 3000 is 30.
TEST(ShipFeats, SubmarinesGoUnderAndComeUpOnCommand) {
  SeaBattle battle;
  battle.AddShip(3, 2, "deep", 15012, {-60, 0, 40});
  ShipController& boat = *battle.Ship(3);
  // The body sinks below y = 0, so the sign is turned to make depth positive.
  const auto depth = [&] { return -boat.GetActorBody()->position.y; };
  battle.Receive(TSM_DIVE{.UnitIndex = 3, .Dive = true});
  // No time has passed yet: shells stop counting with the order, long before she is down.
  EXPECT_FALSE(boat.CanBeHited()) << "from the order on";
  battle.Pass(12);
  EXPECT_NEAR(depth(), boat.MeshComponent()->GetBodyHeight() / 4, 0.1f);
  EXPECT_TRUE(boat.GetIsRealDivingDown());
  const auto hull = boat.MeshComponent()->GetCachedMeshCollider();
  EXPECT_NEAR(hull->scale.y, 4, 0.1f) << "depth charges find her";
  // She has a second collider beside the hull's. It is nearly flat at ordinary depth and grows to
  // 2.5 once she goes deep.
  const auto keel = boat.MeshComponent()->GetSubmarineMeshCollider();
  EXPECT_NEAR(keel->scale.y, 0.1f, 0.01f);
  boat.SetDeepDivingDown(true);
  battle.Pass(0.1f);
  EXPECT_NEAR(keel->scale.y, 2.5f, 0.01f);
  boat.SetDeepDivingDown(false);
  battle.Receive(TSM_DIVE{.UnitIndex = 3, .Dive = false});
  battle.Pass(12);
  EXPECT_NEAR(depth(), 0, 0.05f);
  EXPECT_NEAR(hull->scale.y, boat.MeshComponent()->ShipConllisionSize().y, 0.1f);
  EXPECT_TRUE(boat.CanBeHited());
  battle.Receive(TSM_DIE{.Index = 3, .BeKilledIndex = 1});
  battle.Pass(0.1f);
  EXPECT_FALSE(keel->IsActive()) << "a wreck stops nothing";
  // The same order to a surface ship must leave her as she is.
  battle.Receive(TSM_DIVE{.UnitIndex = 2, .Dive = true});
  EXPECT_FALSE(battle.Ship(2)->IsShipDivingDown()) << "others can't";
}

TEST(ShipFeats, APaintingMayBringAnotherModel) {
  SeaBattle battle;
  SetMetaData(StdThemePainting{.Id = 600, .is_replace_model = 1, .model_res = "phoenix"});
  // Both ships are of one kind and differ in the skin alone, so a difference between their models
  // comes from the painting.
  TSM_INIT_WARSHIP worn = ShipMessage(3, 11010), plain = ShipMessage(4, 11010);
  worn.Skins = {600};
  for (const auto& ship : {worn, plain}) {
    // The role goes first, since the ship's message refers to it by RoleIndex.
    battle.Receive(TSM_INIT_ROLE{.Index = ship.RoleIndex, .Camp = 2});
    battle.Receive(ship);
  }
  battle.Receive(PROTO_ARENA_SKILL::TSM_SKILL_DOPPELGANGER{.UnitIndex = 3});
  const auto modelOf = [](ShipController& ship) { return ship.GetActorBody()->Get<ModelRenderer>()->model; };
  EXPECT_NE(modelOf(*battle.Ship(3)), modelOf(*battle.Ship(4)));
  // The decoy has to copy what its ship wears, or the foe could tell them apart by the model.
  EXPECT_EQ(modelOf(*battle.Ship(3)), modelOf(*Battle().GetConfuseShipController(3)));
}

TEST(ShipFeats, ACostumeMayBringGunsOfItsOwn) {
  SeaBattle battle;
  constexpr int kCostume = 601, kPlain = 602;
  // Both skins are of the same type, and just one has a theme row that swaps the guns. The plain
  // one is the measure for the other.
  for (const int id : {kCostume, kPlain}) SetMetaData(StdPainting{.id = id, .type = 6});
  SetMetaData(StdThemePainting{.Id = kCostume, .is_replace_weapon = 1, .weapon_type1 = 1, .weapon_res1 = "dragon"});
  List<view::Model> hulls;
  for (const int skin : {kPlain, kCostume}) {
    // The skin's number serves as the ship's index too, so each ship can be fetched by her skin.
    TSM_INIT_WARSHIP ship = ShipMessage(skin, 11010);
    ship.Skins = {std::uint32_t(skin)};
    battle.Receive(TSM_INIT_ROLE{.Index = ship.RoleIndex, .Camp = 2});
    battle.Receive(ship);
    hulls.push_back(battle.Ship(skin)->GetActorBody()->Get<ModelRenderer>()->model);
  }
  EXPECT_NE(hulls[0], hulls[1]);
}

TEST(ShipFeats, SomeCostumesComeOffWhileASubmarineIsUnder) {
  SeaBattle battle;
  constexpr int kSubmarine = 15011, kStays = 603, kComesOff = 604;
  for (const int id : {kStays, kComesOff})
    SetMetaData(StdPainting{.id = id, .type = 6, .model_resource = "costume_1", .WatchSpecial = id == kComesOff});
  for (const int skin : {kStays, kComesOff}) {
    TSM_INIT_WARSHIP message = ShipMessage(skin, kSubmarine);
    message.Skins = {std::uint32_t(skin)};
    battle.Receive(TSM_INIT_ROLE{.Index = message.RoleIndex, .Camp = 1});
    battle.Receive(message);
    ShipController& ship = *battle.Ship(skin);
    const auto isWorn = [&] { return ship.Look().costume != view::Costume::None; };
    EXPECT_TRUE(isWorn());
    ship.SetDivingDown(true);
    battle.Pass(10);
    // Stops here if she isn't down yet, as a costume still worn would then prove nothing.
    ASSERT_TRUE(ship.GetIsRealDivingDown());
    EXPECT_EQ(isWorn(), skin == kStays);
    ship.SetDivingDown(false);
    battle.Pass(10);
    EXPECT_TRUE(isWorn());
  }
}

TEST(ShipFeats, DecoysSailStraightOnAndEndAtLand) {
  SeaBattle battle;
  battle.Own().SetRotation({0, 90, 0});   // towards the island
  battle.Receive(TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = 1, .skill_stdid = 70});
  // The second order comes while the first decoy exists and is dropped: the end reported below
  // still carries skill 70.
  battle.Receive(TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = 1, .skill_stdid = 71});
  ASSERT_EQ(Battle().GetAllDecoys().size(), 1u) << "one for a ship";
  const auto decoy = Battle().GetConfuseShipController(1);
  battle.Pass(2);
  // Two seconds at 30 units each, from x = 0.
  EXPECT_NEAR(decoy->GetPosition().x, 60, 2);
  EXPECT_TRUE(decoy->IsTeam());
  // A point four tenths of her length ahead of the middle is still within the hull, which reaches
  // to five tenths. The torpedo's path runs half a unit to either side of it, across her.
  const glm::vec3 bow = decoy->GetPosition() + glm::vec3(decoy->GetBodySize() * 0.4f, 0, 0), step{0, 0, 0.5f};
  const auto strike = [&](glm::vec3 place, int shooter) {
    return ConfuseShipController::StrikeWithTorpedo(place - step, place + step, *battle.Ship(shooter), 55);
  };
  EXPECT_FALSE(strike(bow, 1)) << "friends' torpedoes run on";
  // Nine units abeam the path misses the hull, though the shooter is a foe.
  EXPECT_FALSE(strike(bow + glm::vec3(0, 0, 9), 2));
  EXPECT_TRUE(strike(bow, 2));
  EXPECT_EQ(battle.Sent<TCM_TORPEDO_DETONATE>().back().TorpedoID, 55u);
  // Drops the torpedo's report, so that what follows is counted from nothing.
  battle.ForgetSent();
  battle.Pass(10);
  // Twelve seconds of free run would bring her to 360, but the island's beach lies at 170.
  EXPECT_LT(decoy->GetPosition().x, 170);
  const auto ends = battle.Sent<TCM_SKILL_DOPPELGANGER_DEAD>();
  // One report for the whole stay at the beach, not one for each frame.
  ASSERT_EQ(ends.size(), 1u);
  EXPECT_EQ(ends[0].type, 2u);
  EXPECT_EQ(ends[0].skill_stdid, 70u);
  // The client reports the end, and this answer from the server clears the decoy away.
  battle.Receive(TSM_SKILL_DOPPELGANGER_DEAD{.UnitIndex = 1});
  battle.Pass(0.1f);
  EXPECT_TRUE(Battle().GetAllDecoys().empty());
}

TEST(ShipFeats, ADecoyIsAShapeOfLightToItsOwnSideOnly) {
  SeaBattle battle;
  for (const std::uint32_t unit : {1, 2}) {
    battle.Receive(TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = unit});
    battle.Pass(1);
    const auto decoy = Battle().GetConfuseShipController(int(unit));
    const auto& hull = *decoy->GetActorBody()->Get<ModelRenderer>()->material.Shared();
    // The outline colour marks the ghostly look. The decoy of unit 1 must have it and that of unit
    // 2 must not, or the player would see through the foe's trick.
    EXPECT_EQ(hull.colours.Contains("_LineColor"), unit == 1);
  }
}

TEST(ShipFeats, ADecoyOfASubmarineIsUnderAtOnce) {
  SeaBattle battle(15012);
  battle.Receive(TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = 1, .skill_stdid = 70});
  // No time passes after the order: a decoy that sank slowly would give itself away beside a
  // submarine that is already down.
  EXPECT_TRUE(Battle().GetConfuseShipController(1)->GetIsRealDivingDown());
  EXPECT_LT(Battle().GetConfuseShipController(1)->GetActorBody()->position.y, -0.2f);
}

TEST(ShipFeats, RingsShowHowFarSkillsReach) {
  SeaBattle battle;
  const auto radii = [&] {
    List<float> all;
    for (auto& ring : battle.Own().GetTransform()->GetBelow<LightRing>()) all.push_back(ring->radius);
    return all;
  };
  // The flag asks for the rings, and the radii come in a message of their own. Both are needed
  // before anything is drawn.
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 1, .flags = {TFightFlag{.id = 2094, .value = true}}});
  battle.Pass(0.1f);
  EXPECT_TRUE(radii().empty()) << "not told yet";
  battle.Receive(TSM_SKILL_RING_INFO{.unitindex = 1, .radii_min = 2000, .radii_max = 4000});
  battle.Pass(0.1f);
  EXPECT_EQ(radii(), (List<float>{20, 40}));
  battle.Receive(TSM_SKILL_RING_INFO{.unitindex = 1, .radii_min = 2500, .radii_max = 4000});
  battle.Pass(0.1f);
  // New radii replace the old: two rings again, not four.
  EXPECT_EQ(radii(), (List<float>{25, 40}));
  // The value is left out and so is false, which takes the rings away.
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 1, .flags = {TFightFlag{.id = 2094}}});
  battle.Pass(0.1f);
  EXPECT_TRUE(radii().empty());
}

TEST(ShipFeats, SinkingsThatNobodyCausedAreToldToo) {
  SeaBattle battle;
  // Looks at the newest notice alone, so each message is checked before the next one is sent.
  const auto last = [&] { return battle.Own().ABufferManager().GetBuffers().back().mLoc->mLocMsg; };
  battle.AddShip(3, 2, "r3", 11010, {50, 0, 90});
  // Nobody has the number 99. The bullet type then chooses the text, and without one the killer is
  // named as unknown.
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 99, .BulletType = 107});
  EXPECT_EQ(last(), Localise("ID_PoisonKill", "foe"));
  battle.Receive(TSM_DIE{.Index = 3, .BeKilledIndex = 99});
  EXPECT_EQ(last(), Localise("ID_TeamKill", Localise("ID_Unknown"), "r3"));
  Datas<Arena>().ArenaLoadingInfo->BattleManagerBattleType = 10;
  // The role arrives halfway through a battle of type 10, which earns a notice of its own.
  battle.Receive(TSM_INIT_ROLE{.Index = 4, .Camp = 1, .Name = "late", .RoleID = "late", .halfway = 1});
  EXPECT_EQ(last(), Localise("ID_TerritorialWar_JoinArena_Notice", "late"));
}

TEST(ShipFeats, ScriptedBattlesChangeSkyAndSea) {
  SeaBattle battle;
  SceneObject& sky = Scene().NewObject("Sky");
  sky.Add<WeatherControl>().Show("clear");
  const auto clouds = [&] { return sky.Get<WeatherSetting>()->weather.clouds; };
  const float usual = clouds();
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = WARSHIP::Weather, .id = 2});
  battle.Pass(15);   // rain for a minute
  EXPECT_NEAR(clouds(), 0.95f, 0.01f);
  // Now 95 seconds after the order: the minute of rain is over and the sky has had time to change
  // back.
  battle.Pass(80);
  EXPECT_NEAR(clouds(), usual, 0.01f);

  SetMetaData(StdPVEArena{.Id = 5, .LeftTopX = -50, .LeftTopZ = 50, .RightBottomX = 50, .RightBottomZ = -50});
  const auto lines = [] { return Scene().Top().GetBelow<LightLine>().size(); };
  // Other lines may be in the scene already, so just the growth counts: one line for each side of
  // the square.
  const auto before = lines();
  battle.Receive(TSM_AREA{.area_id = 5, .action = 1});
  EXPECT_EQ(lines(), before + 4);
}

TEST(ShipFeats, ShipsMoveByName) {
  SeaBattle battle;
  // Takes the largest lean within two seconds, because a single look could catch her upright in
  // mid-movement.
  const auto bow = [&] {
    float most = 0;
    for (int i = 0; i < 20; ++i) {
      battle.Pass(0.1f);
      most = std::max(most, std::abs(battle.Ship(2)->GetActorBody()->Get<ModelRenderer>()->lean.x));
    }
    return most;
  };
  EXPECT_LT(bow(), 1);
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = WARSHIP::ModelActions, .id = 2, .index = 2});
  EXPECT_GT(bow(), 4);
  // Here index names the ship and id the movement, so this is an unknown movement for a known
  // ship. Neither this nor the next message may upset the client.
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = WARSHIP::ModelActions, .id = 99, .index = 2});
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = 55});   // nobody knows it
}

TEST(ShipFeats, SailingWaitsUntilAMovementIsOver) {
  SeaBattle battle;
  // Changes a copy of the row and puts it back before the ship is added, so that she has a
  // movement to fall back to.
  StdWarshipAction actions = *GetMetaData<StdWarshipAction>(13010);
  actions.Standby = "roll";
  SetMetaData(actions);
  battle.AddShip(3, 1, "friend", 13010, {30, 0, 0});
  const auto movement = [&] { return battle.Ship(3)->GetTransform()->Get<AnimationPlayer>()->State(); };
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = WARSHIP::ModelActions, .id = 1, .index = 3});
  // She is told to sail while the salute still runs. It must hold at two seconds and have given
  // way at four.
  battle.Receive(TSM_MOVE{.Index = 3, .position_x = 30, .current_x = 30});
  battle.Pass(2);
  EXPECT_EQ(movement(), "salute");
  battle.Pass(2);
  EXPECT_EQ(movement(), "roll");
}

TEST(ShipFeats, RadarsTurnWherePicturesAreCheap) {
  SeaBattle battle;
  for (const auto& [quality, turns] : {std::pair(Quality_Low, false), {Quality_High, true}}) {
    // The level changes under a ship that is already there, and her radar must follow it.
    GameQuality::SetQuality(quality);
    const auto radar = battle.Ship(2)->GetActorBody()->Get<ModelRenderer>()->turrets.back();
    const float before = radar->Angles().y;
    battle.Pass(0.3f);
    // Compares exactly, since a radar at rest must not be moved at all.
    EXPECT_EQ(radar->Angles().y != before, turns) << quality;
  }
}

TEST(ShipFeats, TowersFallIntoRuins) {
  constexpr int kTower = 16990;
  SeaBattle battle;
  // Borrows a real ship's row for its model and makes a tower of it under a free number.
  StdWarship tower = *GetMetaData<StdWarship>(13010);
  tower.id = kTower;
  tower.type = 51;
  SetMetaData(std::move(tower));
  battle.AddShip(3, 2, "tower", kTower, {-40, 0, 60});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3});
  battle.Pass(0.2f);
  const auto hasRuin = [] {
    for (auto& object : Scene().Top().Children())
      if (object->name.find("16004_posun") != std::string::npos) return true;
    return false;
  };
  battle.Receive(TSM_DIE{.Index = 3, .BeKilledIndex = 1});
  // Nothing at 2 seconds, the ruin at 3.5: the fall comes between.
  battle.Pass(2);
  EXPECT_FALSE(hasRuin()) << "it takes a while";
  battle.Pass(1.5f);
  EXPECT_TRUE(hasRuin());
  // The tower is hidden rather than destroyed, and so the server can bring it back below.
  EXPECT_FALSE(battle.Ship(3)->GetTransform()->IsActive());
  battle.Receive(TSM_RELIVE{.Index = 3});
  battle.Pass(0.1f);
  EXPECT_TRUE(battle.Ship(3)->GetTransform()->IsActive());
}
