// What only single commanders can do.
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
constexpr std::size_t kAnn = 0, kBob = 1;   // enemies, side by side

// Ann brings the given skills and Bob is the enemy on whom they are tried. The constructor runs
// the battle to second 12 and then puts the two 20 apart, so a test can press at once. Pass takes
// the time to reach and not a span, which is why the tests go on from 13.
struct Arts : Battle {
  explicit Arts(const List<std::uint32_t>& skills) : Battle(Captains(skills)) {
    sea.Pass(12);
    Place({20, 0}, kBob);
    Place({0, 0}, kAnn);
  }
  static List<SeaCaptain> Captains(const List<std::uint32_t>& skills) {
    List<SeaSkill> brought;
    for (const std::uint32_t id : skills) brought.push_back({.id = id});
    return {{.name = "Ann", .ship = 11012, .skills = brought}, {.name = "Bob", .ship = 13013}};
  }
  // Tests set up places and hit points by hand, but the battle shows its ships as const, hence the
  // cast.
  Ship& Of(std::size_t captain) { return const_cast<Ship&>(ShipOf(captain)); }
  void Place(glm::vec2 place, std::size_t captain) { Of(captain).place = place; }
  // Each hit takes two messages from the shooter: CM_ATTACK makes the shell known and CM_ATTACK_OK
  // reports whom it struck. mShell runs on between calls, so no number comes twice in a battle:
  // Hit(14) uses 100 to 113 and the next Hit(1) uses 114.
  void Hit(int times, std::size_t by = kAnn) {   // the other one
    const std::uint32_t shooter = sea.IndexOf(by), victim = sea.IndexOf(1 - by);
    for (int i = 0; i < times; ++i, ++mShell) {
      // The victim is made whole before every shell, so that a long series can't wear her down and
      // sink her. After Hit her loss is that of the last shell alone.
      Of(1 - by).hitPoints = Of(1 - by).figures.hitPoints;
      sea.Hear(shooter, CM_ATTACK, {.EquipSlot = 1, .Shells = {PROTO_ARENA_LOGIC::ShellInfo{.UID = mShell}}});
      sea.Hear(shooter, CM_ATTACK_OK,
               {.UID = mShell,
                .AttackPos = PROTO_ARENA_LOGIC::Coordinate3D{},
                .Targets = {PROTO_ARENA_LOGIC::TargetInfo{.Index = victim}},
                .Index = shooter});
    }
  }
  // The unit's index, as messages name it, which isn't the captain's number 0 or 1.
  std::uint32_t Enemy() const { return sea.IndexOf(kBob); }
  std::uint32_t mShell = 100;
};
}

TEST(SeaArts, EachPressIsAnsweredAndWorksOnWhomItsTextNames) {
  using Press = void (*)(Arts&);
  // Each row is a battle of its own. Where press is null the usual Press is sent; the two others
  // need a target in their message. The buff must be on the captain named by has and must be
  // missing on the other one.
  const struct {
    std::uint32_t skill;
    Press press;   // none: as most are
    Command answer;
    std::size_t has;   // the buff
  } cases[] = {
      {70005, nullptr, SM_SKILL_FIRE, kAnn},
      {70026, nullptr, SM_SKILL_FIRE, kAnn},
      {70029, nullptr, SM_SKILL_DELAY_FUSE_INFO, kAnn},
      {70042, nullptr, SM_SKILL_FIRE, kAnn},
      {70047, nullptr, SM_SKILL_SECONDSTAGE_INFO, kAnn},
      {70051, nullptr, SM_SKILL_IMPULSEENERGY_INFO, kAnn},
      {70061, nullptr, SM_SKILL_SKILL_STATE, kAnn},
      {70023, [](Arts& arts) { arts.Say(0, CM_SKILL_RALLY_FIRE, {0, 70023, arts.Enemy(), true}); },
       SM_SKILL_RALLY_FIRE_INFO, kBob},
      {70032, [](Arts& arts) { arts.Say(0, CM_SKILL_ADD_BUFF_TARGET, {0, 70032, arts.Enemy()}); }, SM_SKILL_FIRE, kBob},
  };
  for (const auto& [skill, press, answer, has] : cases) {
    Arts arts({skill});
    // Drops what was told while the battle loaded, so that the answer counted below must follow
    // the press.
    arts.heard[0].clear();
    press ? press(arts) : arts.Press(0, skill);
    EXPECT_NE(std::ranges::count(arts.heard[0], answer, &std::pair<Command, std::string>::first), 0) << skill;
    EXPECT_TRUE(arts.ShipOf(has).buffs.contains(skill)) << skill;
    EXPECT_FALSE(arts.ShipOf(1 - has).buffs.contains(skill)) << skill;
  }
}

TEST(SeaArts, SomeMayBePressedAgainSoon) {
  constexpr std::uint32_t kWind = 70047, kSalvo = 70051, kLastStand = 70061;
  // The times are moments of the battle, in rising order. The result counts every SM_SKILL_FIRE
  // that Ann has heard since the start, so each case needs a fresh Arts; wind and late have the
  // same skill for this reason.
  const auto fired = [](Arts& arts, std::uint32_t skill, std::initializer_list<double> times) {
    for (const double time : times) {
      arts.sea.Pass(time);
      arts.Press(0, skill);
    }
    return arts.Told(SM_SKILL_FIRE).size();
  };
  Arts wind({kWind}), late({kWind}), salvo({kSalvo}), stand({kLastStand});
  // 18 is 5 s after the first press and counts as its second use; the one at 20 is refused because
  // both are spent.
  EXPECT_EQ(fired(wind, kWind, {13, 18, 20}), 2u) << "a second time within 8 s";
  // 22 is 9 s after the first press and so too late for the second use, while 54 is 41 s after it
  // and starts anew.
  EXPECT_EQ(fired(late, kWind, {13, 22, 54}), 2u) << "or after its clock";
  // 13, 13.5 and 14 spend the three charges, 14.5 finds none, and by 26 one has come back: four
  // shots, and the count of charges is 0 again.
  EXPECT_EQ(fired(salvo, kSalvo, {13, 13.5, 14, 14.5, 26}), 4u) << "three charges, and one more every 12 s";
  EXPECT_EQ(salvo.Told(SM_SKILL_IMPULSEENERGY_INFO).back().cur_beans, 0u);

  EXPECT_EQ(fired(stand, kLastStand, {13}), 1u);
  // A buff with a fixed end might be gone after these 27 s; this one has to wait for the second
  // press.
  stand.sea.Pass(40);
  EXPECT_TRUE(stand.ShipOf(0).buffs.contains(kLastStand)) << "until it is pressed again";
  stand.Press(0, kLastStand);
  EXPECT_FALSE(stand.ShipOf(0).buffs.contains(kLastStand));
  EXPECT_EQ(stand.Told(SM_SKILL_SKILL_STATE).back().skill_state, 0u);
}

TEST(SeaArts, HitsAndLossesPayForOthers) {
  constexpr std::uint32_t kStorm = 70028, kPromotion = 70025, kSpirit = 70055, kPursuit = 70131;
  Arts storm({kStorm});
  // One hit short of what the skill costs. The refused press must leave no buff, and its clock
  // must be told anew.
  storm.Hit(14);
  storm.Press(0, kStorm);
  EXPECT_FALSE(storm.ShipOf(0).buffs.contains(kStorm));
  EXPECT_EQ(storm.Told(SM_SKILL_COOLDOWN).at(0).Second, 10000) << "the press hasn't cost him its clock";
  storm.heard[0].clear();
  storm.LogIn(0);
  // 14 hits show as 4 beans and the 15th makes the skill ready. That fits three hits to a bean: 14
  // / 3 gives 4, and 15 / 3 gives 5.
  EXPECT_EQ(storm.Told(SM_SKILL_COW_BEANS_INFO).at(0).CurBeans, 4u) << "after a lost connection";
  storm.Hit(1);
  storm.Press(0, kStorm);
  EXPECT_TRUE(storm.ShipOf(0).buffs.contains(kStorm));
  EXPECT_EQ(storm.Told(SM_SKILL_COW_BEANS_INFO).back().CurBeans, 0u);

  Arts promotion({kPromotion});
  promotion.Hit(25);
  promotion.Say(0, CM_SKILL_PROMOTE, {.skill_stdid = kPromotion});
  // 25 hits give two layers, and these together raise the damage by 0.06.
  EXPECT_EQ(promotion.Told(SM_SKILL_PROMOTE_INFO).back().unCurLayers, 2u);
  EXPECT_NEAR(promotion.ShipOf(0).Gain(AtSea::AllDamage), 0.06f, 1e-4f);

  Arts spirit({kSpirit});
  // Presses after no loss and after one loss are both refused; the press below the loop comes
  // after two and works.
  for (const int sunk : {1, 2}) {
    spirit.Press(0, kSpirit);
    EXPECT_FALSE(spirit.ShipOf(0).buffs.contains(kSpirit));
    // An index is one more than the ship's position in this list, so these are the second and
    // third ship behind Bob's.
    Ship& enemy = const_cast<Ship&>(spirit.sea.State().ships[spirit.Enemy() + std::size_t(sunk)]);
    enemy.hitPoints = 1;
    // No .by is given, so the loss has to count without Ann being named as its cause.
    spirit.sea.Harm({.victim = enemy, .damage = 9});
  }
  spirit.Press(0, kSpirit);
  EXPECT_TRUE(spirit.ShipOf(0).buffs.contains(kSpirit));

  Arts pursuit({kPursuit});
  // Turns the pursuit of Bob on or off. Both go by the same message, and the last field tells them
  // apart.
  const auto press = [&](bool isOn) { pursuit.Say(0, CM_SKILL_COW, {0, pursuit.Enemy(), kPursuit, isOn}); };
  // Here Bob shoots and Ann is struck, for it is the hits she takes that make her angry: nine
  // aren't enough, the tenth is.
  pursuit.Hit(9, kBob);
  press(true);
  EXPECT_TRUE(pursuit.Told(SM_SKILL_COW).empty()) << "not angry enough";
  pursuit.Hit(1, kBob);
  press(true);
  EXPECT_TRUE(pursuit.ShipOf(0).buffs.contains(kPursuit));
  pursuit.sea.Pass(15);
  press(false);
  EXPECT_FALSE(pursuit.ShipOf(0).buffs.contains(kPursuit));
  // She turned it on at 12 and off at 15, before her anger was used up, and what is left stays
  // hers.
  EXPECT_GT(pursuit.Told(SM_SKILL_COW_STATE).back().mad_value, 0u) << "the rest is kept";
  pursuit.Hit(10, kBob);
  pursuit.sea.Pass(60);
  press(true);
  ASSERT_EQ(pursuit.Told(SM_SKILL_COW).back().state, 1u);
  Ship& hunter = const_cast<Ship&>(pursuit.ShipOf(0));
  // With 1 hit point left a blow of 9 is sure to be more than she has.
  hunter.hitPoints = 1;
  pursuit.sea.Harm({.victim = hunter, .damage = 9});
  EXPECT_EQ(pursuit.Told(SM_SKILL_COW).back().state, 0u) << "it ends with her";
  // Unlike switching it off, being sunk takes the rest of her anger too.
  EXPECT_EQ(pursuit.Told(SM_SKILL_COW_STATE).back().mad_value, 0u);
}

TEST(SeaArts, WhatShipsDoTogetherAndAloneTakesTurns) {
  Arts arts({70006, 70007, 70012, 70008});
  // The server names the second of the two skills that take turns. Their order matters below,
  // because the first one has to be used first.
  EXPECT_EQ(arts.Told(SM_SKILL_INIT_AB_INFO).back().skillid2, 70007u);
  // Sends her whole side far off, so that she has no friend near her. Ann belongs to that side and
  // is moved too, so she must be put back after the loop.
  for (const Ship& mate : arts.sea.State().ships)
    if (mate.camp == arts.ShipOf(0).camp) const_cast<Ship&>(mate).place = {500, 500};
  arts.Place({0, 0}, kAnn);
  arts.Press(0, 70007);
  EXPECT_FALSE(arts.ShipOf(0).buffs.contains(70007)) << "it isn't her turn";
  arts.Say(0, CM_SKILL_ADDBUUF_HPCOMPARE, {.skill_stdid = 70006, .dest_index = arts.Enemy()});
  EXPECT_EQ(arts.ShipOf(0).buffs.at(70006).layers, 2u) << "she is alone";
  // The answer names the skill whose turn is next: 70007 after 70006 was used, and 70006 again
  // after 70007.
  EXPECT_EQ(arts.Told(SM_SKILL_USE_AB_INFO).back().useskillid, 70007u);
  arts.Press(0, 70007);
  EXPECT_TRUE(arts.ShipOf(0).buffs.contains(70007));
  EXPECT_EQ(arts.Told(SM_SKILL_USE_AB_INFO).back().useskillid, 70006u);
}

TEST(SeaArts, OneOfTwoSetsIsOpen) {
  constexpr std::uint32_t kChange = 70160, kOfFirst = 20101, kOfSecond = 20107;
  Arts arts({kOfFirst, kOfSecond, kChange});
  // Asking whether a skill works also presses it, so a true answer has used it.
  const auto works = [&](std::uint32_t skill) {
    arts.Press(0, skill);
    return arts.ShipOf(0).buffs.contains(skill);
  };
  EXPECT_FALSE(works(kOfSecond));
  arts.Press(0, kChange);
  const auto swaps = arts.Told(SM_SKILL_SWAP_SKILL).back().swapskill;
  // Each entry pairs the skill that closes with the one that opens in its place.
  EXPECT_EQ(swaps[0]->skill_stdid, kOfFirst);
  EXPECT_EQ(swaps[0]->skill_stdid_swap, kOfSecond);
  EXPECT_TRUE(works(kOfSecond));
}

TEST(SeaArts, SkillsAreLentForOneUse) {
  constexpr std::uint32_t kFortune = 70123, kTheft = 70020;
  Arts fortune({kFortune});
  fortune.Press(0, kFortune);
  const auto offered = fortune.Told(SM_SKILL_CHOOSESKILL).at(0).skill_stdid;
  ASSERT_EQ(offered.size(), 3u);
  // 20301 must be refused, offered[0] is taken, and offered[1] comes too late because the choice
  // is made. Hence one SM_CREATE_SKILL for three requests.
  for (const std::uint32_t skill : {20301u, offered[0], offered[1]})
    fortune.Say(0, CM_SKILL_COLDDOWNGAMBLING, {.skill_stdid = kFortune, .type = 3, .skill_stdid_choose = skill});
  ASSERT_EQ(fortune.Told(SM_CREATE_SKILL).size(), 1u);
  EXPECT_EQ(fortune.Told(SM_CREATE_SKILL)[0].skill_info->StdSkillID, offered[0]);
  // Type 1 asks for another draw. The press gave the first offer and the first of these requests
  // the second; the last request brings nothing.
  for (int i = 0; i < 2; ++i) fortune.Say(0, CM_SKILL_COLDDOWNGAMBLING, {.skill_stdid = kFortune, .type = 1});
  EXPECT_EQ(fortune.Told(SM_SKILL_CHOOSESKILL).size(), 2u) << "luck may be tried once more";
  fortune.sea.Pass(60);
  // Nobody has pressed the lent skill, and it is still taken back in time.
  EXPECT_EQ(fortune.Told(SM_DELETE_SKILL).at(0).skill_id, offered[0]);

  Arts theft({kTheft});
  theft.Say(0, CM_SKILL_STEAL_SKILL, {.UnitIndex = theft.Enemy(), .skill_stdid = kTheft});
  // The id is read from the server's answer, so the test doesn't fix which skill is stolen.
  const std::uint32_t stolen = theft.Told(SM_SKILL_STEAL_SKILLSTATE).at(0).skill_stdidsteal;
  theft.Press(0, stolen);
  theft.Press(0, stolen);
  theft.sea.Pass(25);
  EXPECT_EQ(theft.Told(SM_DELETE_SKILL).at(0).skill_id, stolen);
}

TEST(SeaArts, ShellsPulseOrGoOffLate) {
  constexpr std::uint32_t kMode = 70030, kPulse = 70031, kFuse = 70029;
  Arts pulses({kMode, kPulse});
  // Bob's own place, so that the shell goes off right where he lies.
  const auto at = PROTO_ARENA_SKILL::Coordinate3D{.px = 20};
  const auto shoot = [&] {
    pulses.Say(
        0, CM_SKILL_EMP_ATTACK,
        {.Skill_Stdid = kMode, .Shells = PROTO_ARENA_SKILL::ShellInfo{.StartPosition = at, .AttackPosition = at}});
    pulses.Say(0, CM_SKILL_EMP_ATTACK_OK, {.Skill_Stdid = kMode, .AttackPos = at});
  };
  // Without the mode a shot must do nothing, although the client reports it in the same way as
  // later.
  shoot();
  EXPECT_FALSE(pulses.ShipOf(kBob).buffs.contains(kPulse));
  pulses.Press(0, kMode);
  for (const double time : {13, 17, 21, 25}) {
    pulses.sea.Pass(time);
    // Ships may move while time passes, so Bob is put back under the shell before each shot.
    pulses.Place({20, 0}, kBob);
    shoot();
  }
  // Of the four shots after the press three are passed on. The one at 25 finds the mode over, as
  // the state 0 below confirms.
  EXPECT_EQ(pulses.Told(SM_SKILL_EMP_ATTACK).size(), 3u);
  EXPECT_TRUE(pulses.ShipOf(kBob).buffs.contains(kPulse));
  EXPECT_EQ(pulses.Told(SM_SKILL_EMP_INFO).back().skill_state, 0u);

  Arts fuse({kFuse});
  fuse.Press(0, kFuse);
  fuse.Hit(5);
  EXPECT_EQ(fuse.Told(SM_SKILL_DELAY_FUSE_INFO).back().hit_num, 5u);
  // The share of his hit points that Bob has lost, from 0 for a whole ship to 1.
  const auto lost = [&] { return 1 - fuse.ShipOf(kBob).hitPoints / fuse.ShipOf(kBob).figures.hitPoints; };
  fuse.sea.Pass(20);
  const float before = lost();
  fuse.sea.Pass(24);
  // No shell is fired between 20 and 24, so this further loss of more than 2% comes from the five
  // that struck before.
  EXPECT_GT(lost(), before + 0.02f);
}

TEST(SeaArts, ARamHarmsTheOtherShipAlone) {
  constexpr std::uint32_t kRams = 70027;
  Arts arts({kRams});
  const float own = arts.ShipOf(kAnn).hitPoints, whole = arts.ShipOf(kBob).hitPoints;
  const auto ram = [&] { arts.Say(0, CM_SKILL_CRASH, {.skill_stdid = kRams, .dest_index = int(arts.Enemy())}); };
  ram();
  ram();
  // Two rams in a row cost 15% once. Had both counted, he would be near 70%.
  EXPECT_NEAR(arts.ShipOf(kBob).hitPoints, 0.85f * whole, 1);
  EXPECT_EQ(arts.ShipOf(kAnn).hitPoints, own);
  // Time passes before the third try, which is made from 300 away and must leave him as he was.
  arts.sea.Pass(20);
  arts.Place({0, 300}, kBob);
  ram();
  EXPECT_NEAR(arts.ShipOf(kBob).hitPoints, 0.85f * whole, 1) << "too far away";
}

TEST(SeaArts, ASummonedShipObeysAndLeaves) {
  constexpr std::uint32_t kMuster = 70043, kCalls = 70044;
  Arts arts({kMuster});
  const std::size_t before = arts.sea.State().ships.size();
  arts.Say(0, CM_SKILL_SUMMON_LIST, {.skill_stdid = kMuster});
  // The list has to be asked for before a choice is made. With no ship sunk it offers one entry
  // alone.
  EXPECT_EQ(arts.Told(SM_SKILL_SUMMON_LIST).at(0).skill_ids, List<std::uint32_t>{kCalls}) << "nobody is sunk";
  arts.Say(0, CM_SKILL_SUMMON_SELECT, {.skill_stdid = kMuster, .select_id = kCalls});
  arts.Say(0, CM_SKILL_SUMMON_USE, {.skill_stdid = kCalls, .position = PROTO_ARENA_SKILL::Coordinate3D{.px = 60}});
  ASSERT_EQ(arts.sea.State().ships.size(), before + 1);
  // This refers into the list of ships, and the test summons no second one while it is in use.
  const Ship& guest = arts.sea.State().ships.back();
  EXPECT_EQ(arts.Told(SM_SKILL_SUMMON_WARSHIP_INFO).back().summon_unitindex, guest.index);
  const glm::vec2 start = guest.place, wanted = start + glm::vec2(0, 150);
  arts.Say(0, CM_AI_MOVE, {.summon_unitindex = guest.index, .position_x = wanted.x, .position_z = wanted.y});
  arts.sea.Pass(40);
  // The goal is 150 from her start, so she must have come within 110 of it.
  EXPECT_LT(glm::distance(guest.place, wanted), glm::distance(start, wanted) - 40);
  arts.sea.Pass(75);
  EXPECT_EQ(arts.Told(SM_UNINIT_UNIT).at(0).Index, guest.index);
  EXPECT_FALSE(guest.IsAfloat());
  // Other ships come back some time after they are sunk. A guest who has left mustn't, so the
  // battle runs on for another 25 s.
  arts.sea.Pass(100);
  EXPECT_FALSE(guest.IsAfloat()) << "for good";
}

TEST(SeaArts, EachPromotionImprovesTheSkillThatIsPressedNext) {
  constexpr std::uint32_t kPromotion = 70025, kOther = 20101;
  Arts arts({kPromotion, kOther});
  const auto improve = [&](std::uint32_t skill) {
    arts.Say(0, CM_SKILL_EVOLUTION_SKILL_INFO, {.Skill_Stdid = kPromotion, .Evo_Skill_Stdid = skill});
  };
  // Looks the skill up afresh at each call, so it shows what the battle holds now and not an
  // earlier copy.
  const auto level = [&] { return arts.sea.The<Skills>().Find(arts.ShipOf(0), kOther)->level; };
  const std::uint32_t before = level();
  improve(kOther);
  EXPECT_EQ(level(), before) << "he hasn't been promoted yet";
  arts.Hit(35);
  arts.Say(0, CM_SKILL_PROMOTE, {.skill_stdid = kPromotion});
  EXPECT_TRUE(arts.Told(SM_SKILL_EVOLUTION_SKILL_INFO).back().evoSkill.at(0)->is_can_evo);
  // Four requests: the promotion can't improve itself, the next two raise the other skill, and the
  // last is one too many. Together they add 10 levels.
  for (const std::uint32_t skill : {kPromotion, kOther, kOther, kOther}) improve(skill);
  EXPECT_EQ(level(), before + 10) << "twice at most";
  EXPECT_FALSE(arts.Told(SM_SKILL_EVOLUTION_SKILL_INFO).back().evoSkill.at(0)->is_can_evo);
  // Below zero because an improved skill waits less.
  EXPECT_LT(arts.Told(SM_SKILL_CHANGE_STD_CD).at(0).change_value, 0);
}

TEST(SeaArts, ALightCarriesTheCoverOver) {
  constexpr std::uint32_t kCover = 70042;
  for (const bool isTold : {true, false}) {
    Arts arts({kCover});
    // Lines up Ann's whole side one apart, so that there is a friend close enough for the light to
    // reach.
    for (const Ship& ship : arts.sea.State().ships)
      if (ship.camp == arts.ShipOf(0).camp) const_cast<Ship&>(ship).place = {0, float(ship.index)};
    arts.Press(0, kCover);
    const auto light = arts.Told(SM_SKILL_TRANSFER_EFFECT).at(0);
    // The light names whom it flies to, and the test follows that ship instead of choosing one.
    const Ship& mate = *const_cast<Sea&>(arts.sea.State()).Find(light.to_index);
    // It is Bob's client that reports the arrival, not Ann's, so a report from the other side must
    // do.
    if (isTold)
      arts.Say(1, CM_SKILL_TRANSFER_EFFECT,
               {.skill_stdid = kCover, .form_index = light.form_index, .to_index = light.to_index});
    arts.sea.Pass(arts.sea.State().now + 0.3);
    // Shortly after the start the cover is there if a client has told of the light, and not yet if
    // none has.
    EXPECT_EQ(mate.buffs.contains(kCover), isTold);
    // By now it must have arrived in both cases, so a client that stays silent can't keep it from
    // her.
    arts.sea.Pass(arts.sea.State().now + 3);
    EXPECT_TRUE(mate.buffs.contains(kCover)) << "though no client has seen it";
  }
}

TEST(SeaArts, OnlookersHearOfThemWhenTheyAsk) {
  Arts arts({70025});
  int heard = 0;
  // The onlooker gets a number of his own, by which Hear knows him like a captain. The first
  // function says that he is still there, and the second counts the one message that matters here.
  const std::uint32_t onlooker = arts.sea.OnLookOn(
      "eve", [] { return true; },
      [&](Command command, const std::string&) { heard += command == SM_SKILL_PROMOTE_INFO; });
  arts.sea.OnLoaded(onlooker);
  // Loading alone doesn't bring the news of the skill; it comes once he asks.
  EXPECT_EQ(heard, 0);
  arts.sea.Hear(onlooker, PROTO_ARENA_WATCH::CM_WATCH_PALYER_SKILL, {});
  EXPECT_EQ(heard, 1);
}
}
