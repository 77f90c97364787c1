// What captains hear of a battle: who sees them, what their guns did, whose streak goes on, and what sea and sky do.
#include "data/tables/queries.h"
#include "messages/WARSHIP.h"
#include "tables/StdNotice.h"
#include "tables/StdWarWeather.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace standin;

namespace {
// Adds to a battle the means to find a captain's ship or an enemy of the computer's, to sink ships
// and to count short texts. The tests place ships or harm them directly, let the sea pass to a
// given second, and then read what a captain has been told. Pass takes the time of the battle, not
// a span, so its numbers rise within a test. Told gathers messages from the start, unless heard is
// cleared, so checks look at counts, at the last entry or at the order. Most battles first pass to
// second 12, before anything is tried.
struct Duel : Battle {
  using Battle::Battle;
  // Takes the captain's number, not the ship's index, and needs her afloat, since the result of
  // AfloatShip is dereferenced at once.
  Ship& Of(std::size_t captain) { return *sea.AfloatShip(sea.IndexOf(captain)); }
  Ship& Enemy(std::size_t captain) {   // the computer's
    // The list is const here, so it serves for the indices, and AfloatShip gives the ship that may
    // be changed. The first fit is taken; after she is sunk, the next call finds another.
    for (const Ship& ship : sea.State().ships)
      if (Ship* one = sea.AfloatShip(ship.index); one && one->camp != Of(captain).camp && !sea.CaptainOf(one->index))
        return *one;
    throw GameError("no enemy is afloat");
  }
  void Sink(Ship& victim, Ship* by) {
    for (int i = 0; i < 20 && victim.IsAfloat(); ++i) {   // a sound ship takes more than one blow
      // The wounds are cleared after each blow so that the next one meets a ship without them.
      // Twenty blows are the limit, so a ship that can't be sunk fails the assertion below instead
      // of holding up the test.
      sea.Harm({.victim = victim, .by = by, .damage = 1e9f});
      victim.wounds.clear();
    }
    // ASSERT_FALSE leaves only this function; the test that called it goes on.
    ASSERT_FALSE(victim.IsAfloat());
  }
  int Notes(HitNews news, std::size_t captain = 0) const {
    // A short text's notice is 1300000 plus its place in HitNews, so the value 7 would be looked
    // for as 1300007.
    return int(std::ranges::count(Told(SM_FIGHT_NOTICE, captain), 1300000u + std::uint32_t(news),
                                  &TSM_FIGHT_NOTICE::NoticeID));
  }
};
}

TEST(SeaNews, EveryShortTextHasItsPlace) {
  // Compares the number of rows with the value of OthersLeft. That holds while the values run from
  // 1 without gaps and OthersLeft is the last, so a new text needs a row and a value before the
  // end.
  EXPECT_EQ(
      RowsWhere<StdNotice>([](const StdNotice& row) { return row.protoID > 1300000 && row.protoID < 1300100; }).size(),
      std::size_t(HitNews::OthersLeft));
}

TEST(SeaNews, StreaksHaveNamesAndWhoeverEndsOneIsNamed) {
  Duel battle({{.name = "Ann", .ship = 13013}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  for (int sunk = 1; sunk <= 3; ++sunk) {
    // Checked before each blow, so two sunk ships bring no news and the third does. Bob's copy of
    // the news is read, since a streak is told to the other side too.
    EXPECT_TRUE(battle.Told(SM_NOTICEMOBA).empty()) << sunk;
    battle.Sink(battle.Enemy(0), &battle.Of(0));
  }
  auto news = battle.Told(SM_NOTICEMOBA, 1);
  ASSERT_EQ(news.size(), 1u);
  EXPECT_EQ(news[0].type, NOTICETYPE_KillNoDie);
  EXPECT_EQ(news[0].Param, 3u);
  EXPECT_EQ(news[0].Params[0].Get(), "Ann");
  battle.Sink(battle.Of(0), &battle.Of(1));
  news = battle.Told(SM_NOTICEMOBA, 1);
  ASSERT_EQ(news.size(), 2u);
  EXPECT_EQ(news[1].type, NOTICETYPE_Final);
  // Whoever ended the streak comes first, then the one who had it.
  EXPECT_EQ(ToText(news[1].Params[0]) + " " + ToText(news[1].Params[1]), "Bob Ann");
}

TEST(SeaNews, ACaptainLearnsThatHeIsSeenAndWhenHeNoLongerIs) {
  Duel battle;
  battle.sea.Pass(12);
  Ship& own = battle.Of(0);
  const auto told = [&] {
    List<bool> states;
    // Other ships come into sight as well, so only changes of her own ship are kept.
    for (const auto& change : battle.Told(SM_VISIBLE_CHANGE))
      if (change.Index == own.index) states.push_back(change.state);
    return states;
  };
  EXPECT_EQ(told(), List<bool>{});
  own.place = battle.Enemy(0).place + glm::vec2(0, 20);
  battle.sea.Pass(14);
  EXPECT_EQ(told(), List<bool>{true});
  // She is out of sight from second 14 on. At 17, three seconds later, nothing may be told; by 22,
  // after eight, the change must have come.
  own.place = own.start;
  battle.sea.Pass(17);
  EXPECT_EQ(told(), List<bool>{true}) << "a moment behind an island changes nothing";
  battle.sea.Pass(22);
  EXPECT_EQ(told(), (List<bool>{true, false}));
}

TEST(SeaNews, WhoComesBackHearsAllDeedsWhetherHeIsSeenAndThatSheBurns) {
  Duel battle;
  battle.sea.Pass(12);
  battle.Sink(battle.Enemy(0), &battle.Of(0));
  // The first enemy is sunk, so Enemy(0) now gives another one, near enough to see her.
  battle.Of(0).place = battle.Enemy(0).place + glm::vec2(0, 20);
  battle.sea.Give(battle.Of(0), {.id = kFire}, 0);
  battle.sea.Pass(14);
  // With the old messages gone, whatever is found below was sent by the login.
  battle.heard[0].clear();   // his line was lost
  battle.LogIn(0);
  const auto seen = battle.Told(SM_VISIBLE_CHANGE);
  EXPECT_TRUE(std::ranges::any_of(seen, [&](auto& one) { return one.Index == battle.Of(0).index && one.state; }));
  const auto deeds = battle.Told(SM_REPORT_UPDATE);
  const auto own = std::ranges::find(deeds, battle.Of(0).index, &TSM_REPORT_UPDATE::RoleIndex);
  ASSERT_NE(own, deeds.end());
  // One ship was sunk, and the first entry of her report has to say so.
  EXPECT_EQ(own->Report[0]->Value, 1);
  const auto ships = battle.Told(SM_INIT_WARSHIP);
  const auto ship = std::ranges::find(ships, battle.Of(0).index, &TSM_INIT_WARSHIP::UnitIndex);
  ASSERT_NE(ship, ships.end());
  EXPECT_EQ(ship->buffs[0]->stdid, kFire);
}

TEST(SeaNews, WhoComesBackHearsWhichSkillsSheHasLost) {
  Duel battle;
  battle.sea.Pass(12);
  Skills& skills = battle.sea.The<Skills>();
  for (const std::uint32_t id : {20101, 20103}) {
    skills.Add(battle.Of(0), {.id = id});
    skills.Remove(battle.Of(0), id);
  }
  // Both skills were taken away, but this one is back, so the login may report just 20101 as lost.
  skills.Add(battle.Of(0), {.id = 20103});
  battle.heard[0].clear();   // his line was lost
  battle.LogIn(0);
  const auto lost = battle.Told(SM_DELETE_SKILL);
  ASSERT_EQ(lost.size(), 1u);
  EXPECT_EQ(lost[0].skill_id, 20101u);
}

TEST(SeaNews, BothHearAShellGlanceOff) {
  Duel battle({{.name = "Ann", .ship = 12010}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  const std::uint32_t ann = battle.sea.IndexOf(0), bob = battle.sea.IndexOf(1);
  // Whether a shell glances off isn't fixed for a single one, so forty are fired and reported as
  // hits, each under its own UID. No time passes between them, which makes them one salvo for the
  // short text.
  for (std::uint32_t id = 1; id <= 40; ++id) {
    battle.Say(0, CM_ATTACK,
               {.EquipSlot = std::uint32_t(battle.ShipOf(0).figures.weapons[0].slot),
                .Shells = {ShellInfo{.UID = id, .StartPosition = Coordinate3D{}, .AttackPosition = Coordinate3D{}}}});
    battle.Say(0, CM_ATTACK_OK,
               {.UID = id, .AttackPos = Coordinate3D{}, .Targets = {TargetInfo{.Index = bob}}, .Index = ann});
  }
  const auto heard = battle.Told(SM_ATTACK_MISS, 1);
  EXPECT_FALSE(heard.empty());
  // Captain and target are told of the same misses, and the ship named is the one that was struck.
  EXPECT_EQ(heard.size(), battle.Told(SM_ATTACK_MISS, 0).size());
  for (const auto& miss : heard) EXPECT_EQ(miss.UnitIndex, bob);
  EXPECT_EQ(battle.Notes(HitNews::Ricochet), 1) << "a salvo is one piece of news";
}

TEST(SeaNews, ShipsShowTitleAndFleetOfTheirCaptains) {
  Duel battle({{.name = "Ann", .ship = 11012, .fleet = "Dawn", .title = 3}, {.name = "Bob", .ship = 12010}});
  battle.sea.Pass(12);
  // Bob's messages are read, because title and fleet are for others to see. Ships other than Ann's
  // must have neither.
  for (const auto& role : battle.Told(SM_INIT_ROLE, 1)) {
    const bool isAnn = role.Index == battle.sea.IndexOf(0);
    EXPECT_EQ(role.Team_Name.Get(), isAnn ? "Dawn" : "");
    EXPECT_EQ(role.RoleTitleStdID, isAnn ? 3u : 0u);
  }
}

TEST(SeaNews, WeatherTurnsInSomeBattlesAndIsAnnounced) {
  int turned = 0, battles = 0;
  // The seed decides whether the weather turns, so eight battles are tried, and at least one must
  // turn and at least one must not.
  for (std::uint32_t seed = 1; seed <= 8; ++seed) {
    SCOPED_TRACE(seed);
    Duel battle({{.name = "Ann", .ship = 11012}}, "Dawnmist", seed);
    double warned = 0, turnedAt = 0;
    // The sea passes in steps of a second. Zero stands for "not yet" in warned and turnedAt, which
    // works because time starts at 12.
    for (double time = 12; time < 420 && !battle.sea.IsOver(); battle.sea.Pass(time += 1)) {
      if (!warned && !battle.Told(SM_WEATHER_WARNING).empty()) warned = time;
      if (!turnedAt && battle.Told(SM_ADJUST_ENV_VALUE).size() > 1) turnedAt = time;   // after the countdown
    }
    ++battles;
    turned += turnedAt > 0;
    if (!turnedAt) continue;
    EXPECT_GE(turnedAt - warned, 10);
    const auto next = GetMetaData<StdWarWeather>(battle.Told(SM_WEATHER_WARNING)[0].weather_id_);
    const auto countdown = battle.Told(SM_ADJUST_ENV_VALUE)[0], now = battle.Told(SM_ADJUST_ENV_VALUE)[1];
    EXPECT_EQ(countdown.type, std::uint32_t(WARSHIP::TimeTips));
    // Both times are read once a second, hence the margin of 1: a warning at 100 and a change at
    // 120 fit a countdown of 19 to 21.
    EXPECT_NEAR(turnedAt - warned, countdown.param, 1);
    EXPECT_EQ(now.type, std::uint32_t(WARSHIP::ArenaEnvironment));
    EXPECT_EQ(int(now.id), next->Weathertype);
    // The new weather must differ from the one the battle began with.
    EXPECT_NE(int(now.id), battle.Told(SM_ENV_VALUE_LIST)[0].envvalue[0]->Value);
  }
  EXPECT_GT(turned, 0);
  EXPECT_LT(turned, battles);
}

TEST(SeaNews, TheVolcanoBurnsWhoeverStaysInItsCircles) {
  for (const bool stays : {true, false}) {
    Duel battle({{.name = "Ann", .ship = 13013}}, "Embercone");
    battle.sea.Pass(12);
    Ship& own = battle.Of(0);
    own.place = {110, 0};
    double time = 12;
    while (time < 80 && battle.Told(SM_INIT_GRASS).empty()) battle.sea.Pass(++time);
    ASSERT_FALSE(battle.Told(SM_INIT_GRASS).empty());
    EXPECT_EQ(battle.Told(PROTO_ARENA_SKILL::SM_SKILL_VOLCANOES_ATTACK).size(), battle.Told(SM_INIT_GRASS).size());
    EXPECT_NE(battle.Told(SM_CREATE_SKILL)[0].UnitIndex, own.index) << "it would get a button";
    // The circles are on the map but haven't burnt yet, so there is still time to sail out of
    // them.
    if (!stays) own.place = {110, 40};
    battle.sea.Pass(time + 9);
    EXPECT_EQ(battle.Told(SM_DELETE_GRASS).size(), battle.Told(SM_INIT_GRASS).size());
    int burnt = 0;
    for (const auto& damage : battle.Told(SM_DAMAGE))
      burnt += damage.Index == own.index && damage.DamageEffect == emDamageEffect_Lava &&
               damage.Damage == std::uint32_t(std::round(own.figures.hitPoints / 10));
    EXPECT_EQ(burnt, stays);
  }
}

TEST(SeaNews, OnlyWhomTheVolcanosCirclesThreatenCountsTheSeconds) {
  Duel battle({{.name = "Ann", .ship = 13013}, {.name = "Bob", .ship = 13013}}, "Embercone");
  battle.sea.Pass(12);
  for (double time = 13; time < 80 && battle.Told(SM_INIT_GRASS).empty(); ++time) {
    // The ships would sail on, so they are put back before every step: Ann's side where the
    // circles come, the others 45 away.
    for (Ship& ship : const_cast<Sea&>(battle.sea.State()).ships) {
      ship.place = {110, ship.camp == battle.Of(0).camp ? 0 : 45};
      ship.speed = 0;
    }   // the circles are Ann's and her friends'
    battle.sea.Pass(time);
  }
  const auto countsDown = [&](std::size_t captain) {
    return std::ranges::count(battle.Told(SM_ADJUST_ENV_VALUE, captain), std::uint32_t(WARSHIP::TimeTips),
                              &TSM_ADJUST_ENV_VALUE::type) > 0;
  };
  EXPECT_TRUE(countsDown(0));
  EXPECT_FALSE(countsDown(1));
}

TEST(SeaNews, ABossHoldsWhoIsNearAndWarnsBeforeItsGreatGun) {
  constexpr std::uint32_t kFrozenSea = 70306, kDoomsdayGun = 70312;
  Duel battle({{.name = "Ann", .ship = 13013, .skills = {{.id = kFrozenSea}, {.id = kDoomsdayGun}}},
               {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  // Bob is brought within reach of the frozen sea before it is used.
  battle.Of(1).place = battle.Of(0).place + glm::vec2(30, 0);
  battle.Press(0, kFrozenSea);
  battle.Press(0, kDoomsdayGun);
  EXPECT_TRUE(battle.Of(1).buffs.contains(kFrozenSea));
  const auto worst = [&] {
    // Takes the largest single hit and not the sum, so that lesser hits in the meantime don't
    // count.
    std::uint32_t most = 0;
    for (const auto& damage : battle.Told(SM_DAMAGE))
      if (damage.Index == battle.Of(1).index) most = std::max(most, damage.Damage);
    return float(most) / battle.Of(1).figures.hitPoints;
  };
  // Both skills were used at second 12. Nine seconds later the great blow mustn't have fallen;
  // after twelve it must have taken about 30 percent of Bob's full hit points.
  battle.sea.Pass(21);
  EXPECT_LT(worst(), 0.25f) << "there is time to get behind an island";
  battle.sea.Pass(24);
  EXPECT_NEAR(worst(), 0.3f, 0.01f);
}

TEST(SeaNews, AShieldOfSteelTakesHitsUntilTheyHaveWornItDown) {
  constexpr std::uint32_t kShield = 70304;
  Duel battle({{.name = "Ann", .ship = 13013, .skills = {{.id = kShield}}}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  battle.Press(0, kShield);
  const auto shield = [&] { return battle.Told(SM_UPDATE_SHIELD_INFO, 1).back(); };
  ASSERT_FALSE(battle.Told(SM_UPDATE_SHIELD_INFO, 1).empty());
  const float most = float(shield().shield_max), whole = battle.Of(0).hitPoints;
  EXPECT_EQ(shield().shield_value, shield().shield_max);
  const auto hit = [&](float damage) {
    battle.sea.Harm({.victim = battle.Of(0), .by = &battle.Of(1), .damage = damage});
  };
  // With a shield of 5000, this takes 2500 and leaves the hull whole. The next blow of 5000 uses
  // up the other 2500, and 2500 go through to her.
  hit(std::floor(most / 2));
  EXPECT_EQ(battle.Of(0).hitPoints, whole);
  EXPECT_NEAR(float(shield().shield_value), most / 2, 2);
  EXPECT_EQ(battle.Notes(HitNews::ShieldBroken, 1), 0);
  hit(most);
  EXPECT_EQ(shield().shield_value, 0u);
  EXPECT_NEAR(battle.Of(0).hitPoints, whole - most / 2, 3) << "what is left of the blow reaches her";
  // The news of the broken shield goes to the captain who broke it.
  EXPECT_EQ(battle.Notes(HitNews::ShieldBroken, 1), 1);
}
