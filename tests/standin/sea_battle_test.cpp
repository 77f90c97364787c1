// The course of a battle, and what ships do in it.
#include "battle/aircraft/air_types.h"
#include "battle/control/angles.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/battle_at_sea.h"
using namespace PROTO_ARENA_LOGIC;
using namespace standin;

// Exactly one: a battle that names its victor twice fails as well as one that names none.
static bool HasVictor(const Battle& battle) { return battle.Told(SM_SEND_VICTORY_CAMP).size() == 1; }

TEST(SeaBattle, IsFoughtToAnEndOnEverySea) {
  for (const char* scene : {"Dawnmist", "TwinLantern", "BrokenIce", "CoralRing", "Ironhook", "Whalesong", "Saltmarket",
                            "Embercone", "Longreach", "Auroragate", "Goldensands", "Crownsea"}) {
    SCOPED_TRACE(scene);
    Battle battle({{.name = "Ann", .ship = 11012}}, scene);
    // Looks at the start, before any ship has moved: the first 150 ahead of each bow must be open
    // water.
    for (const Ship& ship : battle.sea.State().ships)
      EXPECT_FALSE(battle.sea.State().waters.IsHidden(ship.place, ship.place + Ahead2(ship.heading) * 150.f))
          << "her bow points at an island";
    int ashore = 0, slow = 0, looks = 0;
    // Pass stands in the step of the loop, so the ships are looked at once for each second, and
    // the last look comes before the battle ends.
    for (double time = 0; time < 680 && !battle.sea.IsOver(); battle.sea.Pass(time += 1)) {
      for (const Ship& ship : battle.sea.State().ships) {
        if (!ship.IsAfloat() || ship.index == 1) continue;
        ++looks;
        ashore += !battle.sea.State().waters.IsFree(ship.place, 0);
        slow += std::abs(ship.speed) < 0.5f;
        // The 1% leaves room for rounding.
        EXPECT_LE(std::abs(ship.speed), ship.whole.speed * 1.01f);
      }
    }
    EXPECT_TRUE(HasVictor(battle));
    EXPECT_GT(battle.sea.State().now, 120);
    EXPECT_EQ(ashore, 0);
    // Ships may lie still at times, but in less than a fifth of all looks.
    EXPECT_LT(slow, looks / 5);
    // Sinkings, returns and flags that change hands show that the sides really fought and didn't
    // just wait for the clock.
    EXPECT_GT(battle.Told(SM_DIE).size(), 5u);
    EXPECT_GT(battle.Told(SM_RELIVE).size(), 2u);
    EXPECT_GT(battle.Told(SM_FLAG_BELONG).size(), 2u);
  }
}

// True if the keels cut each other. Each keel is taken as 0.9 of the ship's length, so bows and
// sterns that barely touch don't count.
static bool Cross(const Ship& one, const Ship& other) {   // their keels
  // Tells by its sign on which side of a keel a place lies. For a keel at (0, 0) with way (0, 1)
  // the place (1, 0) gives -1 and (-1, 0) gives 1.
  const auto side = [](const Ship& keel, glm::vec2 place) {
    const glm::vec2 way = Ahead2(keel.heading), off = place - keel.place;
    return way.x * off.y - way.y * off.x;
  };
  const auto parts = [&](const Ship& keel, const Ship& ends) {
    const glm::vec2 half = Ahead2(ends.heading) * ends.figures.length * 0.45f;
    // The product is below 0 if the two ends lie on different sides. An end right on the line
    // gives 0 and counts as no cut.
    return side(keel, ends.place - half) * side(keel, ends.place + half) < 0;
  };
  // One test alone takes the keel as an endless line, which a ship far ahead would cut too. Both
  // together mean that the keels themselves meet.
  return parts(one, other) && parts(other, one);
}

TEST(SeaBattle, NoShipSailsThroughAnother) {
  for (std::uint32_t seed = 1; seed <= 8; ++seed) {
    Battle battle({{.name = "Ann", .ship = 11012}}, seed % 2 ? "Dawnmist" : "Longreach", seed);
    // When each pair that is now across began to be so. A pair that comes apart is erased, so its
    // next meeting is timed from zero.
    std::map<std::pair<std::uint32_t, std::uint32_t>, double> since;
    double longest = 0;
    for (double time = 0; time < 400 && !battle.sea.IsOver(); battle.sea.Pass(time += 0.5))
      for (const Ship& one : battle.sea.State().ships)
        for (const Ship& other : battle.sea.State().ships) {
          // The order of the indices takes each pair once and leaves out a ship with herself.
          const bool areAcross = one.index < other.index && one.IsAfloat() && other.IsAfloat() && Cross(one, other);
          if (!areAcross) since.erase({one.index, other.index});
          // insert keeps the time that is already there. A pair that is across at 10, 10.5 and 11
          // gives 0, 0.5 and 1.
          if (areAcross)
            longest = std::max(longest, time - since.insert({{one.index, other.index}, time}).first->second);
        }
    EXPECT_LT(longest, 2) << seed;
  }
}

TEST(SeaBattle, TellsItsCaptainWhoHeIsBeforeHisShip) {
  constexpr std::uint32_t kPaint = 1006;
  Battle battle({{.name = "Ann", .ship = 11012, .rank = 3, .skins = {kPaint}}, {.name = "Bob", .ship = 12010}});
  battle.sea.Pass(12);
  // Both captains' ships and those of the computer are checked, so the paint must be on Ann's and
  // on no other.
  for (const auto& ship : battle.Told(SM_INIT_WARSHIP))
    EXPECT_EQ(ship.Skins.Contains(kPaint), ship.UnitIndex == battle.sea.IndexOf(0))
        << "she wears what she wore in port";
  for (std::size_t captain : {0, 1}) {
    // Keeps the first time each command is heard, so that later repeats don't disturb the
    // comparison.
    List<Command> order;
    for (const auto& [command, body] : battle.heard[captain])
      if (!order.Contains(command)) order.push_back(command);
    const auto at = [&](Command command) { return std::find(order.begin(), order.end(), command) - order.begin(); };
    EXPECT_LT(at(PROTO_ARENA_LOADING::SM_LOADING_INFO), at(SM_SELF_HERO));
    EXPECT_LT(at(SM_SELF_HERO), at(SM_INIT_WARSHIP));
    EXPECT_LT(at(SM_INIT_END), at(SM_READY));
    EXPECT_LT(at(SM_READY), at(SM_START));
    // A command that was never heard stands at the end, at the size of the list. This line proves
    // that SM_START came, and with the two before it that SM_INIT_END and SM_READY did.
    EXPECT_LT(at(SM_START), std::ssize(order));
    const std::uint32_t own = battle.sea.IndexOf(captain);
    EXPECT_EQ(battle.Told(SM_SELF_HERO, captain)[0].SelfRoleIndex, own);
    int mine = 0;
    // To each client its own role goes by the name "me", so each must find exactly one such role,
    // and the index above tells it which ship is its own.
    for (const auto& role : battle.Told(SM_INIT_ROLE, captain)) mine += role.RoleID.Get() == "me";
    EXPECT_EQ(mine, 1) << "both have the same role";
  }
  // Two captains are put on opposite sides.
  EXPECT_NE(battle.sea.State().ships[battle.sea.IndexOf(0) - 1].camp,
            battle.sea.State().ships[battle.sea.IndexOf(1) - 1].camp);
}

TEST(SeaBattle, CountsEachShellOnceAndOnlyWhenItsOwnerOrVictimTellsOfIt) {
  Battle battle({{.name = "Ann", .ship = 13013}, {.name = "Bob", .ship = 13013}, {.name = "Cid", .ship = 13013}});
  battle.sea.Pass(12);
  const std::uint32_t ann = battle.sea.IndexOf(0), bob = battle.sea.IndexOf(1), cid = battle.sea.IndexOf(2);
  const auto hit = [](std::uint32_t shell, std::uint32_t shooter, std::uint32_t target) {
    return TCM_ATTACK_OK{
        .UID = shell, .AttackPos = Coordinate3D{}, .Targets = {TargetInfo{.Index = target}}, .Index = shooter};
  };
  // Counts the damage by shells with a number below 100, as those of this test are: 7, 8, 9 and
  // 99.
  const auto damages = [&] {
    int count = 0;
    for (const auto& damage : battle.Told(SM_DAMAGE)) count += damage.ShellUID < 100;
    return count;
  };
  TCM_ATTACK salvo{.EquipSlot = 1};
  for (std::uint32_t id : {7, 8, 9})
    salvo.Shells.push_back(ShellInfo{.UID = id, .StartPosition = Coordinate3D{}, .AttackPosition = Coordinate3D{}});
  battle.sea.Hear(ann, CM_ATTACK, salvo);
  EXPECT_EQ(battle.Told(SM_ATTACK, 0).back().UnitIndex, ann) << "the shooter hears of it too";
  // Cid is neither the shooter nor the victim. His report must do no harm and mustn't use up the
  // shell either, since Ann's report of it counts right after.
  battle.sea.Hear(cid, CM_ATTACK_OK, hit(7, ann, bob));
  EXPECT_EQ(damages(), 0) << "none of his business";
  battle.sea.Hear(ann, CM_ATTACK_OK, hit(7, ann, bob));
  // Both clients see the same hit and both report it; the second report changes nothing.
  battle.sea.Hear(bob, CM_ATTACK_OK, hit(7, ann, bob));
  EXPECT_EQ(damages(), 1);
  // The victim's word is enough, without the shooter's.
  battle.sea.Hear(bob, CM_ATTACK_OK, hit(8, ann, bob));
  EXPECT_EQ(damages(), 2);
  battle.sea.Hear(ann, CM_ATTACK_OK, hit(9, ann, cid));
  battle.sea.Hear(ann, CM_ATTACK_OK, hit(99, ann, bob));
  EXPECT_EQ(damages(), 2) << "a friend, and a shell that nobody fired";
  const auto first = battle.Told(SM_DAMAGE, 0), second = battle.Told(SM_DAMAGE, 1);
  // Stops here if the counts differ, since the loop below reads both lists by the same index.
  ASSERT_EQ(first.size(), second.size());
  for (std::size_t i = 0; i < first.size(); ++i) EXPECT_EQ(Encode(first[i]), Encode(second[i]));
}

// A client that hears of its own ship's moves stops reporting them.
TEST(SeaBattle, SailsACaptainsShipOnlyWhileHeIsAway) {
  // The login below keeps a reference to this, so the test makes the captain leave or return by
  // setting it.
  bool isHere = true;
  Battle battle;
  const std::uint32_t own = battle.sea.IndexOf(0);
  // Both logins write to the same list, so the counts below go on over his absence.
  const auto login = [&] {
    battle.sea.OnLogin(
        own, "me", [&] { return isHere; },
        [&](Command command, const std::string& body) { battle.heard[0].push_back({command, body}); });
  };
  const auto toldMoves = [&] {
    int count = 0;
    for (const auto& move : battle.Told(SM_MOVE)) count += move.Index == own;
    return count;
  };
  login();
  battle.sea.Pass(30);
  EXPECT_EQ(toldMoves(), 0);
  // A copy, because the ship's own place changes with the next message.
  const glm::vec2 start = battle.sea.State().ships[own - 1].place;
  battle.sea.Hear(own, CM_MOVE, {.CltTime = 30, .current_x = start.x + 5, .current_z = start.y, .Index = own});
  // While he is here his word about his place holds at once, without a Pass.
  EXPECT_FLOAT_EQ(battle.sea.State().ships[own - 1].place.x, start.x + 5);
  isHere = false;
  battle.sea.Pass(40);
  const int whileAway = toldMoves();
  // The battle took over in these ten seconds and told where it sailed him.
  EXPECT_GT(whileAway, 10);
  isHere = true;
  login();
  battle.sea.Pass(50);
  // Back again, he hears no more of his own moves, and the count stays where his absence left it.
  EXPECT_EQ(toldMoves(), whileAway);
}

TEST(SeaBattle, OthersSeeAircraftOnceTheyTakeOff) {
  Battle battle({{.name = "Ann", .ship = 14010}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  const std::uint32_t ann = battle.sea.IndexOf(0);
  // Counts since the start of the battle, so it must grow by one with each flight.
  const auto seen = [&](std::size_t captain) { return battle.Told(SM_APPEAR, captain).size(); };
  // The second flight shows that landing makes the planes unseen again; otherwise their next start
  // wouldn't be told.
  for (const std::size_t flight : {1, 2}) {
    battle.sea.Hear(ann, CM_WARPLANE_TAKEOFF,
                    {.StartPosition = Coordinate3D{}, .TargetPosition = Coordinate3D{}, .Equipslots = {1}});
    EXPECT_EQ(seen(1), flight);
    battle.sea.Hear(ann, CM_WARPLANE_MOVE, {});
    // Moving isn't appearing: the others have already been told.
    EXPECT_EQ(seen(1), flight);
    battle.sea.Hear(ann, CM_WARPLANE_LAND, {});
  }
  // The owner's client launched them itself and isn't told that they appear.
  EXPECT_EQ(seen(0), 0u);
}

TEST(SeaBattle, ABeginnerWhoDropsOnAnEmptySeaHasNewWeaponsOnce) {
  for (const bool isBeginner : {false, true}) {
    Battle battle({{.name = "Ann", .ship = 14010, .isBeginner = isBeginner}, {.name = "Bob", .ship = 13013}});
    battle.sea.Pass(12);
    battle.Say(0, CM_WARPLANE_TAKEOFF,
               {.StartPosition = Coordinate3D{}, .TargetPosition = Coordinate3D{}, .Equipslots = {1}});
    // The client reports twice that nothing was hit. The beginner gets his reload by 20, and at 28
    // it must still be the one; others get none at all.
    for (const double until : {20, 28}) {
      battle.Say(0, CM_WARPLANE_ATTACK_COUNT, {});
      battle.sea.Pass(until);
      EXPECT_EQ(battle.Told(PROTO_ARENA_SKILL::SM_SKILL_PlaneReload).size(), isBeginner ? 1u : 0u);
    }
  }
}

TEST(SeaBattle, WhoComesBackFindsHisSeaplaneInTheAir) {
  constexpr std::uint32_t kSeaplane = 20603;
  Battle battle({{.name = "Ann", .ship = 12010, .skills = {{.id = kSeaplane}}}});
  battle.sea.Pass(12);
  battle.Say(0, PROTO_ARENA_SKILL::CM_SKILL_DETECTWARPLANE_OPER,
             {.Skill_Stdid = kSeaplane,
              .StartPosition = PROTO_ARENA_SKILL::Coordinate3D{},
              .TargetPosition = PROTO_ARENA_SKILL::Coordinate3D{.px = 70}});
  // The last place he reports before he is gone. This and the target, not the place of the start,
  // must be in the news below.
  battle.Say(0, CM_WARPLANE_MOVE, {.current_x = 30, .GroupIndex = WaterAirforce});
  // Keeps just what comes after the new loading, so the one message found must belong to it.
  battle.heard[0].clear();
  battle.sea.LoadAgain(battle.sea.IndexOf(0));
  battle.sea.OnLoaded(battle.sea.IndexOf(0));
  const auto news = battle.Told(SM_INIT_WARPLANE);
  ASSERT_EQ(news.size(), 1u);
  EXPECT_EQ(news[0].status, std::uint32_t(AirforceState_Fly));
  EXPECT_EQ(news[0].Warplanes.size(), 1u);
  EXPECT_EQ(news[0].Position->px, 30);
  EXPECT_EQ(news[0].TargetPosition->px, 70);
}

TEST(SeaBattle, WhoComesBackHearsWhatHasSunkMeanwhile) {
  using namespace PROTO_ARENA_SKILL;
  Battle battle;
  battle.sea.Pass(12);
  battle.Say(0, CM_SKILL_PLANE_WRECK, {.AttackPos = PROTO_ARENA_SKILL::Coordinate3D{}});
  battle.sea.Pass(40);
  // What was told while the wreck went down is dropped, so the message counted below must come
  // from the login itself.
  battle.heard[0].clear();
  battle.LogIn(0);
  EXPECT_EQ(battle.Told(SM_SKILL_PLANE_WRECK_DISAPPEAR).size(), 1u);
}

TEST(SeaBattle, FollowsAClientWhoseClockRunsFast) {
  Battle battle;
  const std::uint32_t own = battle.sea.IndexOf(0);
  // The reports run from 100 to 148. The battle follows how far they advance and not the values
  // themselves, so it arrives at 48.
  for (float time = 100; time < 150; time += 2) battle.sea.OnTime(own, time);
  EXPECT_NEAR(battle.sea.State().now, 48, 0.2);
  // A leap to 1e9 and a value that is no number may move the battle by ten seconds together, from
  // 48 to 58, and not to its end.
  battle.sea.OnTime(own, 1e9f);
  battle.sea.OnTime(own, NAN);
  EXPECT_NEAR(battle.sea.State().now, 58, 0.3);
}

TEST(SeaBattle, TorpedoesLeaveTimeToAct) {
  OpenRules();
  // How long a target sees a torpedo coming: the stretch on which it is visible, through the speed
  // of the tubes. With made-up figures, (3000 - 1000) / 100 / 4 gives 5 s, which wouldn't be
  // enough.
  const auto warning = [](const Figures& target, const Figures& by, const Weapon& tubes) {   // seconds
    return float(target.props.at(AtSea::UnderwaterSight) - by.props.at(AtSea::HiddenTorpedoRun)) / 100 / tubes.speed;
  };
  for (const int shooter : {11010, 12001, 12010, 12018, 15013})
    for (const int target : {11001, 13001, 13013, 14010}) {
      // The shooter has rank 10 and the target rank 1, so the time must do for a beginner against
      // a raised ship too.
      const Figures by = FiguresOf(shooter, 10);
      for (const Weapon& weapon : by.weapons)
        if (weapon.kind == kTorpedo) {
          EXPECT_GT(warning(FiguresOf(target, 1), by, weapon), 5) << shooter << " " << target;
        }
    }

  Battle battle({{.name = "Ann", .ship = 12010}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  const std::uint32_t ann = battle.sea.IndexOf(0), bob = battle.sea.IndexOf(1);
  std::uint32_t tubes = 0;
  // The slot of the tubes is looked up in the ship's own figures, and CM_ATTACK must name it for
  // the shells to count as torpedoes.
  for (const Weapon& weapon : battle.sea.State().ships[ann - 1].figures.weapons)
    if (weapon.kind == kTorpedo) tubes = std::uint32_t(weapon.slot);
  // Thirty torpedoes that all strike, each fired and then reported. The callers start at 1, 100
  // and 200, so the numbers never overlap.
  const auto fan = [&](std::uint32_t first) {
    for (std::uint32_t shell = first; shell < first + 30; ++shell) {
      battle.sea.Hear(ann, CM_ATTACK, {.EquipSlot = tubes, .Shells = {ShellInfo{.UID = shell}}});
      battle.sea.Hear(ann, CM_ATTACK_OK,
                      {.UID = shell, .AttackPos = Coordinate3D{}, .Targets = {TargetInfo{.Index = bob}}, .Index = ann});
    }
  };
  fan(1);
  const Ship& struck = battle.sea.State().ships[bob - 1];
  // Even a full fan that strikes whole must leave her more than 30%, so that she can still act.
  EXPECT_GT(struck.hitPoints, struck.figures.hitPoints * 0.3f);
  battle.sea.Pass(19);
  fan(100);
  battle.sea.Pass(26);
  fan(200);
  // The next line reads the first entry, so the test must stop here if she is still afloat.
  ASSERT_FALSE(battle.Told(SM_DIE).empty());
  EXPECT_EQ(battle.Told(SM_DIE)[0].BulletType, std::uint32_t(kTorpedo)) << "what ended her";
}

TEST(SeaBattle, TheComputersShipsGetOutOfTheWay) {
  Battle battle;
  const std::uint32_t own = battle.sea.IndexOf(0);
  battle.sea.Pass(20);
  const auto& ships = battle.sea.State().ships;
  // A neighbour in the list: own 5 takes unit 4, and own 1, which has none before it, takes unit
  // 2.
  const Ship &captain = ships[own - 1], &mate = ships[own == 1 ? 1 : own - 2];
  // Puts the captain right on top of his neighbour, with the same heading and speed, so they would
  // stay together unless the other one gives way.
  battle.sea.Hear(own, CM_MOVE,
                  {.Orientation = std::uint32_t(std::lround(mate.heading * 255 / 360)) % 256 << 8 | 1 << 16,
                   .CltTime = 20,
                   .Speed = mate.speed,
                   .current_x = mate.place.x,
                   .current_z = mate.place.y,
                   .Index = own});
  battle.sea.Pass(22);
  // Half of both beams is the least distance at which two ships side by side don't overlap.
  EXPECT_GT(glm::distance(captain.place, mate.place), (captain.figures.beam + mate.figures.beam) / 2);
}

// Who steers his own ship to a flag, at full speed and without a look aside. A friend before her bow stops her.
namespace {
// Plays the client of Ann's ship: it works out place and heading itself and reports them. own
// refers into battle, and place and heading are read from own, so the order of these four members
// matters: they are set up as they are declared.
struct Helmsman {
  explicit Helmsman(std::uint32_t seed, const char* scene)
      : battle({{.name = "Ann", .ship = 11012}}, scene, seed),
        own(battle.ShipOf(0)),
        place(own.place),
        heading(own.heading) {}
  bool IsStopped() const {
    // A point just before the bow, which lies half a length from the middle.
    const glm::vec2 bow = place + Ahead2(heading) * own.figures.length * 0.55f;
    return std::ranges::any_of(battle.sea.State().ships, [&](const Ship& other) {
      if (&other == &own || other.camp != own.camp || !other.IsAfloat()) return false;
      const glm::vec2 half = Ahead2(other.heading) * other.figures.length / 2.f, off = bow - other.place;
      // Finds the place on the friend's keel that is nearest to the bow, held between stern (-1)
      // and bow (1). With half (0, 10) and off (2, 5) it is 50 / 100 = 0.5, so the distance is 2,
      // and a beam of 4 stops her since 2 < 3.
      const float along = glm::clamp(glm::dot(off, half) / glm::dot(half, half), -1.f, 1.f);
      return glm::distance(off, half * along) < other.figures.beam / 2 + 1;
    });
  }
  // Moves the ship on by one step. It must be called every 0.2 s, as kStep says, or the reported
  // speed wouldn't fit the way she makes.
  void Sail(double now) {
    constexpr float kStep = 0.2f;
    const Sea& sea = battle.sea.State();
    // Once a way is done the next flag is taken, round and round.
    if (way.empty()) way = sea.waters.WayTo(place, sea.flags[std::size_t(legs++) % sea.flags.size()].centre);
    const bool isStopped = IsStopped();
    // Counts a new stop if she has been free for more than 10 s. As stopped is renewed below for
    // as long as she is held, a long halt counts once, and its start at -100 lets the first one
    // count.
    stops += isStopped && now > stopped + 10;
    if (isStopped) stopped = now;
    const float speed = isStopped ? 0 : own.figures.speed;
    // No way may have been found, in which case she keeps her heading.
    if (!way.empty()) heading = TurnBy(heading, HeadingOf(way[0] - place), own.figures.turn * 0.4f * kStep);
    place += Ahead2(heading) * speed * kStep;
    // Within 18 a point counts as reached, so she needn't circle to meet it exactly.
    if (!way.empty() && glm::distance(way[0], place) < 18) way.erase(way.begin());
    battle.Say(0, CM_MOVE,
               {.Orientation = std::uint32_t(std::lround(heading * 255 / 360)) % 256 << 8 | 1 << 16,
                .CltTime = float(now),
                .Speed = speed,
                .current_x = place.x,
                .current_z = place.y,
                .Index = own.index});
  }
  Battle battle;
  const Ship& own;
  glm::vec2 place;
  float heading;
  List<glm::vec2> way;
  int legs = 0, stops = 0;
  double stopped = -100;
};
}

TEST(SeaBattle, FriendsKeepClearOfTheBowOfWhoSteersHisOwnShip) {
  int stops = 0;
  for (std::uint32_t seed = 1; seed <= 20; ++seed) {
    Helmsman ann(seed, seed % 2 ? "Dawnmist" : "Ironhook");
    for (double time = 12; time < 250 && ann.own.IsAfloat() && !ann.battle.sea.IsOver(); time += 0.2) {
      // The battle moves first, so that she looks out for the friends where they are now.
      ann.battle.sea.Pass(time);
      ann.Sail(time);
    }
    stops += ann.stops;
  }
  EXPECT_LT(stops, 12) << "forty before they looked out for him, nineteen before they foresaw their own turns";
}

TEST(SeaBattle, EachOneIsDrawnAfreshAndFair) {
  std::set<std::string> crews;
  for (std::uint32_t seed = 1; seed <= 20; ++seed) {
    SeaBattle battle("Dawnmist", {{.name = "Ann", .ship = 13007, .rank = 3}}, int(seed % 2), seed);
    // The same seed must draw the same crew, while the set below shows that twenty seeds draw
    // twenty different ones.
    const SeaBattle again("Dawnmist", {{.name = "Ann", .ship = 13007, .rank = 3}}, int(seed % 2), seed);
    const auto& ships = battle.State().ships;
    std::string crew;
    for (std::size_t i = 0; i < ships.size(); ++i) {
      crew += ships[i].name + ToText(ships[i].figures.id) + " ";
      EXPECT_EQ(ships[i].name, again.State().ships[i].name);
      // The sides follow each other in the list, so the counterpart is half a list away: of 12
      // ships, 3 faces 9 and 9 faces 3.
      const Ship& opposite = ships[(i + ships.size() / 2) % ships.size()];
      EXPECT_EQ(ships[i].figures.type, opposite.figures.type);
      EXPECT_EQ(StarsOf(ships[i].figures.id), StarsOf(opposite.figures.id));
      EXPECT_LE(StarsOf(ships[i].figures.id), 4) << "none is above the captain's";
    }
    crews.insert(crew);
  }
  EXPECT_EQ(crews.size(), 20u);
}

TEST(SeaBattle, TheSameSeedTellsTheSame) {
  Battle one, other;
  const auto all = [](Battle& battle) {
    battle.sea.Pass(300);
    std::string told;
    for (const auto& [command, body] : battle.heard[0])
      if (command != SM_START) told += body;   // it says what time it is
    return told;
  };
  // Compared outside of EXPECT_EQ, which would print both long texts if they differed.
  EXPECT_TRUE(all(one) == all(other));
}

TEST(SeaBattle, KnowsTheFiguresOfEveryShipAtEveryRank) {
  OpenMetaData();
  for (const auto [id, row] : GetMetaDataMap<StdWarship>()) {
    // Starts at 0, so rank 1 needs hit points at all, and every later rank more than the one
    // before.
    float before = 0;
    for (int rank = 1; rank <= row->rank_max; ++rank) {
      const Figures ship = FiguresOf(id, rank);
      EXPECT_GT(ship.hitPoints, before) << id << " " << rank;
      EXPECT_GT(ship.speed, 2) << id;
      EXPECT_FALSE(ship.weapons.empty()) << id;
      before = ship.hitPoints;
    }
  }
}

TEST(SeaBattle, AShipIsWhatHerCaptainHasMadeOfHer) {
  constexpr int kShip = 11012, kRange = 24;
  const Battle asBuilt({{.name = "Ann", .ship = kShip}});
  SeaCaptain captain{.name = "Ann", .ship = kShip};
  // Fills all thirty slots, so the test needn't know which of them this ship has.
  for (int slot = 1; slot <= 30; ++slot) captain.weapons[slot] = {21005, 6, 3};
  // Gains are stored as whole numbers of differing scale: 500 here gives 5 more range, and 300
  // below gives 0.03 more damage.
  captain.gains.AddStored(ShipGain::Crew, kRange, 500);
  captain.gains.AddStored(ShipGain::Crew, AtSea::AllDamage, 300);
  const Battle raised({captain});
  const Ship &before = asBuilt.ShipOf(0), &ship = raised.ShipOf(0);
  EXPECT_EQ(ship.figures.gunRange, before.figures.gunRange + 5);
  EXPECT_FLOAT_EQ(ship.Gain(AtSea::AllDamage), 0.03f);
  EXPECT_GT(ship.figures.weapons[0].damage, before.figures.weapons[0].damage * 1.3f);
  // The captain's rank 6 and level 3 hold for the weapons of all ships, those of the computer too.
  for (const Ship& other : raised.sea.State().ships)
    for (const Weapon& weapon : other.figures.weapons)
      EXPECT_EQ(std::pair(weapon.rank, weapon.level), std::pair(6, 3)) << "the sides are even";
}

TEST(SeaBattle, CarriersOfTheComputerAttackAndHaveTheirPlanesBack) {
  // The wishes are global and must stand before the battle is made. They are cleared right after,
  // so that no later test inherits them.
  gWishes.fleets[1] = {14012, 14010};
  Battle battle;
  gWishes = {};
  const float size = battle.sea.State().waters.Size();
  std::size_t drops = 0;
  battle.sea.Pass(150);
  // The place of a plane is measured from the middle of the sea, so neither coordinate may reach
  // its size.
  for (const auto& move : battle.Told(SM_WARPLANE_MOVE))
    EXPECT_LT(std::max(std::abs(move.current_x), std::abs(move.current_z)), size);
  // A salvo that starts higher than 3 is taken as one dropped from the air.
  for (const auto& salvo : battle.Told(SM_ATTACK)) drops += salvo.Shells[0]->StartPosition->py > 3;
  EXPECT_GT(drops, 1u);
  EXPECT_GT(battle.Told(SM_WARPLANE_LAND).size(), 0u);
}

TEST(SeaBattle, TowersStandAndDecideTheBattle) {
  gWishes.mode = WARSHIP::emBattleType_Moba;
  Battle battle;
  gWishes = {};
  battle.sea.Pass(150);
  int towers = 0, hurt = 0;
  // The list holds towers and ships alike, so the ships are passed over.
  for (const Ship& ship : battle.sea.State().ships) {
    if (!ship.IsTower()) continue;
    ++towers;
    hurt += ship.hitPoints < ship.whole.hitPoints;
    // Compared without any tolerance: in 150 s a tower may not be pushed aside even a little.
    EXPECT_EQ(ship.place, ship.start);
  }
  EXPECT_EQ(towers, 6);
  EXPECT_GT(hurt, 0);
  EXPECT_EQ(battle.sea.Fighters().size(), 12);
}
