// What floats over the sea: bars and numbers over ships, arrows to enemies, what the player's weapons have done.
#include <gtest/gtest.h>

#include "battle/control/battle_events.h"
#include "battle/control/fight_flags.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/hud/skills/key_captions.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/battle_screen.h"
#include "ui/hud/HUDContent.h"

namespace {
struct Watched : Screened {
  // Finds the bar through the label that holds the ship's name and returns the label's parent. The
  // pointer belongs to the HUD, so fetch it anew after time has passed, as the bar may have gone.
  SceneObject* BarOf(const std::string& name) {   // none: it isn't shown
    for (auto& label : Node("LocalHUD").GetBelow<Label>())
      if (label->Object().name == "Name" && label->text == name) return label->Object().Parent().Get();
    return nullptr;
  }
  // A negative distance puts her behind, out of view. The tenth of a second lets what is drawn
  // over her follow.
  void PutAhead(int unit, float distance) {   // of the player's ship
    Ship(unit)->SetPosition({0, 0, distance});
    Pass(0.1f);
  }
};
}

TEST(Overlays, DisplaysSideBySideMakeRoom) {
  List<Bounds> taken;
  // The boxes are left, bottom, right and top. RoomAbove returns how far a box must rise to be
  // clear of those taken, and adds the raised box to the list, so the order of the calls matters.
  EXPECT_EQ(RoomAbove({0, 0, 10, 10, false}, taken), 0);
  // The box overlaps the first one, whose top is at 10, so it rises by 5 and now fills 10 to 20.
  EXPECT_EQ(RoomAbove({5, 5, 15, 15, false}, taken), 5);
  // Rising by 10 clears the first box but meets the raised second one, so it has to go up to 20.
  // Edges that touch are no overlap.
  EXPECT_EQ(RoomAbove({0, 0, 10, 10, false}, taken), 20);
  // The boxes above end at 15 to the right, so this one stays where it is.
  EXPECT_EQ(RoomAbove({20, 0, 30, 10, false}, taken), 0);
}

TEST(Overlays, SunkShipsHaveNoBar) {
  Watched battle;
  battle.PutAhead(2, 60);
  EXPECT_TRUE(battle.BarOf("foe"));
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.BarOf("foe"));
}

TEST(Overlays, NumbersSayWhatDidIt) {
  struct Case {
    int type, change;
    const char *word, *number;
  };
  for (const auto& [type, change, word, number] :
       {Case{Tip_Common, -350, "", "-350"}, Case{Tip_Crit, -350, "ID_BattleCrit", " -350"},
        Case{Tip_Common, 120, "", "+120"}, Case{Tip_Crit | Tip_Fire, -5, "", "-5"},
        Case{Tip_Immunity, 0, "ID_SkillHuiMingYinInvincible", ""}}) {
    for (const bool isInView : {true, false}) {   // else they stand in the middle, over the player's own ship
      Watched battle;
      battle.PutAhead(2, isInView ? 60 : -60);
      OnDamageShown(*battle.Ship(2), type, change);
      battle.Pass(0.3f);
      const auto numbers = battle.Node("DamageTipUI").GetBelow<Label>();
      ASSERT_EQ(numbers.size(), 1);
      // For a ship out of view her name comes first, since the number doesn't stand beside her and
      // wouldn't say whose it is.
      EXPECT_EQ(numbers[0]->text,
                (isInView ? "" : std::string(battle.Ship(2)->ShipData()->name) + " ") + Localise(word) + number);
    }
  }
}

TEST(Overlays, NumbersRiseBesideTheTargetClearOfTheSightAndOfEachOther) {
  Watched battle;
  battle.PutAhead(2, 60);
  // With a target the sight and its frame are drawn, and the numbers have to keep clear of them.
  battle.Own().SetTarget(Weak<ActorController>(battle.Ship(2).Get()), battle.Ship(2)->GetPosition());
  for (const int type : {Tip_Common, Tip_Fire, Tip_Detonation, Tip_Common}) OnDamageShown(*battle.Ship(2), type, -3500);
  // Numbers move and change size, so each frame is checked; a look at the end alone would miss a
  // short overlap.
  for (int frame = 0; frame < 20; ++frame) {
    battle.Frame();
    // The list begins with the sights and takes in each number after its check, so a number is
    // compared with the sights and with those before it, and no pair is left out.
    List<Bounds> taken = HudPlaces::Around(battle.Node("DamageTipUI")).Sights();
    for (auto& number : battle.Node("DamageTipUI").GetBelow<Label>()) {
      // The printed size is unscaled, so the scale of the moment goes in, as it changes while a
      // number grows.
      const glm::vec2 half = number->PrintedSize() * number->Object().scale.x / 2.f;
      const glm::vec2 place = PlaceOnScreen(number->Object());
      const Bounds room{place.x - half.x, place.y - half.y, place.x + half.x, place.y + half.y, false};
      for (const Bounds& other : taken) EXPECT_FALSE(Overlap(room, other)) << number->text << " in frame " << frame;
      taken.push_back(room);
    }
  }
}

TEST(Overlays, NumbersStayByAShipThatSightFrameAndBarsSurround) {
  for (const float aside : {15.f, 20.f, 25.f, 30.f}) {   // of ships on both sides
    Watched battle;
    for (const int unit : {3, 4}) {
      battle.AddShip(unit, 2, "other", 11010, {});
      // The message brings a position of its own, here the origin, so her real place can only be
      // set after it.
      battle.Receive(TSM_SHIP_APPEAR{.Index = std::uint32_t(unit), .Position = Coordinate3D{}});
      battle.Ship(unit)->SetPosition({unit == 3 ? -aside : aside, 0, 80});
    }
    battle.PutAhead(2, 80);
    battle.Own().SetTarget(Weak<ActorController>(battle.Ship(2).Get()), battle.Ship(2)->GetPosition());
    battle.Pass(1);
    for (const int type : {Tip_Common, Tip_Fire, Tip_Detonation}) OnDamageShown(*battle.Ship(2), type, -3500);
    battle.Pass(0.5f);   // until they have grown
    const float middle = PlaceInView(ActorController::GetCachedCamera(), battle.Ship(2)->GetCenterPos()).x;
    for (auto& number : battle.Node("DamageTipUI").GetBelow<Label>()) {
      const float half = number->PrintedSize().x * number->Object().scale.x / 2;
      // Takes the distance from the ship's middle to the near edge of the number. One that is 80
      // wide with its centre 180 away is 140 off and passes; at 200 away it would be 160 off and
      // fail.
      EXPECT_LE(std::abs(PlaceOnScreen(number->Object()).x - middle) - half, 150) << number->text << " " << aside;
    }
  }
}

TEST(Overlays, NumbersOfShipsOutOfViewStandBelowEachOther) {
  Watched battle;
  // Behind the player, as ship 2 will be, so both numbers belong in the middle of the screen,
  // where they could cover each other.
  battle.AddShip(3, 2, "other", 11010, {40, 0, -90});
  battle.PutAhead(2, -60);
  for (const int unit : {2, 3}) {
    OnDamageShown(*battle.Ship(unit), Tip_Common, -350);
    // The second number comes while the first is already on its way, so the first can't simply be
    // expected at its starting place.
    battle.Pass(0.15f);
  }
  const auto numbers = battle.Node("DamageTipUI").GetBelow<Label>();
  ASSERT_EQ(numbers.size(), 2);
  EXPECT_GT(std::abs(PlaceOnScreen(numbers[0]->Object()).y - PlaceOnScreen(numbers[1]->Object()).y), 12);
}

TEST(Overlays, AKeyWithoutRoomRoundItKeepsItsName) {
  Watched battle;
  SceneObject key("Key");
  Label& caption = key.NewChild("Name").Add<Label>();
  caption.text = "I";
  caption.fontSize = 12;
  // The neighbours begin 2 beyond the edge of the key, which reaches to 30, and go on to 300, so
  // there is no free place on any side. The caption must still be shown at full size.
  const float near = 32, far = 300;
  const List<Bounds> others{{-far, -far, -near, far, false},
                            {near, -far, far, far, false},
                            {-far, -far, far, -near, false},
                            {-far, near, far, far, false}};
  KeyCaptions().Place({{&caption, {-30, -30, 30, 30, false}}}, others);
  EXPECT_EQ(caption.Object().scale, glm::vec3(1));
}

TEST(Overlays, NoKeysNameEndsBeyondTheScreen) {
  Watched battle;
  SceneObject key("Key");
  Label& caption = key.NewChild("Name").Add<Label>();
  caption.text = "A long name";
  caption.fontSize = 12;
  // The key's middle is 40 from the right edge of the screen, so a caption 70 to the right of it
  // would be centred 30 beyond the edge.
  caption.Object().position.x = 70;
  const float x = gScreenSize.x / 2 - 40;
  KeyCaptions().Place({{&caption, {x - 30, -30, x + 30, 30, false}}}, {});
  // The key's object stays at the origin and only the bounds say where the key is, so x is added
  // to the caption's place.
  EXPECT_LE(x + caption.Object().position.x + caption.PrintedSize().x / 2, gScreenSize.x / 2);

  SceneObject low("Low");
  Label& below = low.NewChild("Name").Add<Label>();
  below.text = "A name";
  below.fontSize = 12;
  below.Object().position.y = -40;
  // The same at the lower edge: the key's middle is 40 above it and the caption 40 below the key,
  // so half of its height would be cut off.
  const float y = 40 - gScreenSize.y / 2;
  KeyCaptions().Place({{&below, {-30, y - 30, 30, y + 30, false}}}, {});
  EXPECT_GE(y + below.Object().position.y - below.PrintedSize().y / 2, -gScreenSize.y / 2);
}

TEST(Overlays, OnlyWhatThePlayersShipLosesIsRed) {
  for (const int type : {Tip_Common, Tip_Crit, Tip_Fire})
    for (const int unit : {1, 2}) {
      Watched battle;
      OnDamageShown(*battle.Ship(unit), type, -350);
      battle.Pass(0.3f);
      // Red is told by the lack of green. A hit on the enemy must have more of it, whatever its
      // kind.
      const bool isRed = battle.Node("DamageTipUI").GetBelow<Label>()[0]->color.g < 0.5f;
      EXPECT_EQ(isRed, unit == 1) << type;
    }
}

TEST(Overlays, TheAlarmFollowsTheLoss) {
  for (const auto& [part, rim] :
       {std::pair(0.01f, "screenrim/graze"), {0.05f, "screenrim/wound"}, {0.2f, "screenrim/blood"}}) {
    Watched battle;
    // The share is cut to whole points, and the message gives both what is left and what was lost.
    // The two have to agree, because either could be used to judge how heavy the blow was.
    const std::uint32_t most = battle.Own().Player().MaxHp(), lost = most * part;
    battle.Receive(TSM_DAMAGE{.Index = 1, .hp = most - lost, .Damage = lost, .Sourceindex = 2});
    battle.Pass(0.2f);
    EXPECT_EQ(battle.Node("BloodEffect").Get<Sprite>()->spriteName, rim);
  }
}

TEST(Overlays, FlagsInViewAreMarked) {
  Watched battle;
  // Flag A is 100 ahead and flag B 100 behind the player, so only A can be in view.
  for (const auto& [unit, place] : {std::pair(70u, 100.f), {71u, -100.f}})
    battle.Receive(TSM_INIT_FLAG{.UnitIndex = unit, .Name = unit == 70 ? "A" : "B", .range = 20, .position_z = place});
  battle.Pass(0.3f);
  List<std::string> names;
  for (auto& label : battle.Node("FlagMarkers").GetBelow<Label>())
    if (label->Object().name == "Name") names.push_back(label->text);
  // Comparing the whole list also catches a flag that is marked twice.
  EXPECT_EQ(names, List<std::string>{"A"});
}

TEST(Overlays, AnArrowPointsToAnEnemyOutOfView) {
  Watched battle;   // she lies to port
  battle.Pass(2);
  ASSERT_TRUE(battle.Node("Dir0/Sprite").IsActive());
  // Angles grow against the clock from straight up, so 90 points to the left.
  EXPECT_NEAR(battle.Node("Dir0").Angles().z, 90, 5);
  battle.PutAhead(2, 60);
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Node("Dir0/Sprite").IsActive());
}

TEST(Overlays, WhereManyShipsMeetFlagsArrowsAndNumbersLeaveTheirNamesFree) {
  Watched battle;
  const SceneObject& screen = *GetUI<BattleUILogic>().GetGameObject();
  // The flag stands at z 130, among the ships, so that its marker competes with their names for
  // room.
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 70, .Name = "A", .range = 20, .position_z = 130});
  // The friends begin at x -40 to 40 in steps of 20, and at z 120 to 180 in steps of 15.
  for (int i = 0; i < 5; ++i)
    battle.AddShip(10 + i, 1, Format("friend{0}", i), 11010, {20.f * i - 40, 0, 120 + 15 * i});
  battle.Pass(1);
  int numbers = 0, arrows = 0;
  for (int frame = 0; frame < 60; ++frame) {
    for (int i = 0; i < 5; ++i)
      battle.Ship(10 + i)->SetPosition({(20.f * i - 40) * (1 - frame / 60.f), 0, 120 + 15 * i});
    const std::uint32_t shooter = frame < 30 ? 10 : 2;   // ahead, then to port
    // A hit in every tenth frame keeps the arrow in sight, and its direction changes half way
    // through.
    if (frame % 10 == 0)
      battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 9000, .Damage = 100, .Sourceindex = shooter, .ShellUID = 5});
    if (frame % 4 == 0) OnDamageShown(*battle.Ship(10 + frame % 5), Tip_Common, -350);
    battle.Pass(1 / 30.f);
    List<Bounds> others;
    for (auto& flag : battle.Node("FlagMarkers").Children())
      if (flag->IsActive()) others.push_back(BoundsOf(*GetUIGameObject(*flag, "Face"), screen));
    for (auto& number : battle.Node("DamageTipUI").GetBelow<Label>()) {
      const glm::vec2 half = number->PrintedSize() * number->Object().scale.x / 2.f,
                      at = PlaceOnScreen(number->Object());
      others.push_back({at.x - half.x, at.y - half.y, at.x + half.x, at.y + half.y, false});
      ++numbers;
    }
    const auto arrow = battle.Node("HitArrow").Get<Sprite>();
    // An arrow that has faded out covers nothing and isn't counted.
    if (arrow->Object().IsActive() && arrow->Alpha() > 0) {
      // The sprite turns about the middle of the screen and its arrow sits 20 inside its upper
      // end. At angle 0 that is straight above the middle, at 90 to the left, and a box of 30 by
      // 30 stands for it.
      const float angle = glm::radians(arrow->Object().Angles().z), radius = arrow->height / 2 - 20;
      const glm::vec2 at = glm::vec2(-std::sin(angle), std::cos(angle)) * radius;
      others.push_back({at.x - 15, at.y - 15, at.x + 15, at.y + 15, false});
      ++arrows;
    }
    for (auto& label : battle.Node("LocalHUD").GetBelow<Label>()) {
      if (!label->text.starts_with("friend") || !label->Object().IsActiveInHierarchy()) continue;
      const Bounds box = BoundsOnScreen(label->Object());
      // The box of a centred label can be wider than its text, so the printed width is used for
      // it; any other label counts with its whole box.
      const float half = label->alignment == Label::Align::Centre ? label->PrintedSize().x / 2 : box.Size().x / 2;
      const Bounds name{box.Centre().x - half, box.bottom, box.Centre().x + half, box.top, false};
      for (const Bounds& other : others) EXPECT_FALSE(Overlap(name, other)) << "in frame " << frame;
    }
  }
  // These make sure that something was there to overlap: without numbers and arrows the checks
  // above would pass on an empty screen. A number or arrow counts once for each frame in which it
  // is seen.
  EXPECT_GT(numbers, 30);
  EXPECT_GT(arrows, 10);
}

TEST(Overlays, HitsOfOneKindAddUp) {
  Watched battle;
  for (int i = 0; i < 3; ++i) {
    // Hits of bullet type 3 are counted in the row HitInfo2. Half a second between them is short
    // enough for the row to stay and add up.
    battle.Receive(TSM_BEATTACK{.BulletType = 3});
    battle.Pass(0.5f);
  }
  EXPECT_EQ(battle.Text("HitInfo2/Label"), "x3");
  // With the half second from the loop, the last hit is now 2.7 s old and the row has to be gone.
  battle.Pass(2.2f);
  EXPECT_FALSE(battle.Node("HitInfo2").IsActive());
}

TEST(Overlays, AnEaglesHitsAreCountedForItsOwner) {
  Watched battle;
  battle.PutAhead(2, 60);
  // The mark is set on the enemy first, since the count is part of what her bar shows.
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 2, .flags = {TFightFlag{.id = kEagleMark, .value = true}}});
  const auto shown = [&] {
    battle.Pass(0.2f);
    // The bar is looked up at each call, as time has passed since the last one.
    return GetUIGameObject(*battle.BarOf("foe"), "LieyingNum")->Get<Label>()->text;
  };
  // Attacker 7 isn't the player's ship, so her hits stay hidden and mustn't be added to his: the
  // next message must show 3, not 5.
  battle.Receive(PROTO_ARENA_SKILL::TSM_SKILL_EAGLEPET_HIT_INFO{.atk_index = 7, .be_atk_index = 2, .hit_num = 2});
  EXPECT_EQ(shown(), "");
  battle.Receive(PROTO_ARENA_SKILL::TSM_SKILL_EAGLEPET_HIT_INFO{.atk_index = 1, .be_atk_index = 2, .hit_num = 3});
  EXPECT_EQ(shown(), "3");
}
