// The skill bar: which skill stands on which button, what the button tells, and what fingers and keys do to it.
#include <SDL_keycode.h>
#include <gtest/gtest.h>

#include "app/keys.h"
#include "battle/control/angles.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/room.h"
#include "battle/skills/SkillManager.h"
#include "core/doors/battle.h"
#include "core/scenes/geometry.h"
#include "data/tables/queries.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/sea_battle.h"
#include "ui/framework/lookup.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputBattleConnector.h"
#include "ui/gamepad/menu_keys.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// The tests put skills on the bar, touch its buttons or feed it keys and gamepad states, and then
// read labels, marks and sent messages. A skill given during the battle and one brought from the
// start are treated differently: Bring is Give followed by a reload of the bar, which lays the
// buttons out anew. PlaceOf finds a skill again by the name printed on its button, so tests need
// not know the layout. Input goes through shared singletons and global key state, which the
// fixture or the test itself resets afterwards.
constexpr int kDazzle = 20101, kStrike = 20109, kRefresh = 20111;   // StdSkill

struct SkillBar : SeaBattle, testing::Test {
  // The battle screen gets half a second to build before a test looks up its nodes.
  SkillBar() { Pass(0.5f); }
  ~SkillBar() override {
    TSingleton<InputBattleConnector>::Reset();
    TSingleton<InputManagerCompat>::Reset();   // the one listens to the other
  }
  SceneObject& Node(const std::string& name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
  std::string Text(const std::string& name) { return Node(name).Get<Label>()->text; }
  void Give(int id, std::uint32_t full = 10000, std::uint32_t uses = ~0u) {
    Receive(TSM_CREATE_SKILL{.UnitIndex = 1,
                             .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(id),
                                                                         .StdSkillRank = 1,
                                                                         .StdSkillLevel = 1,
                                                                         .std_cd = full,
                                                                         .count_left = uses}});
    Pass(0.5f);
  }
  void Bring(int id, std::uint32_t full = 10000, std::uint32_t uses = ~0u) {   // she had it when the battle began
    Give(id, full, uses);
    // Without the reload an ordinary skill remains spare and gets no button, as
    // AnOrdinarySkillThatComesDuringTheBattleIsSpare shows.
    GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();
    Pass(0.5f);
  }
  // Searches the first four buttons and skips hidden ones, whose labels may still hold an old
  // name. An empty result means that the skill has no visible place among them.
  std::string PlaceOf(int id) {
    for (const char* key : {"SkillFire1", "SkillFire2", "SkillFire3", "SkillFire4"})
      if (Node(key).IsActiveInHierarchy() &&
          Text(std::string(key) + "/Name") == std::string(GetMetaData<StdSkill>(id)->name))
        return key;
    return "";
  }
};
}

TEST_F(SkillBar, OneThatCannotBeUsedNowSaysWhyAndWhatItDoes) {
  Bring(kRefresh);
  const std::string place = PlaceOf(kRefresh);
  Touch(&Node(place));
  Pass(10);
  EXPECT_FALSE(Node("SkillNews").IsActive()) << "it was told when it was used";
  Touch(&Node(place));
  Pass(0.5f);
  EXPECT_TRUE(Node("SkillNews").IsActive());
  EXPECT_EQ(Text("SkillNews/Name"), Text(place + "/Name"));
  SkillBase& skill = *Own().ASkillManager().GetSkillByID(kRefresh);
  // The message was written at the touch, half a second ago, so that half second is added back
  // before rounding up. A clock at 4.2 now stood at 4.7 then, and the news says 5.
  const std::string reason = Localise("ID_Skill_ReadyIn", int(std::ceil(skill.Numberator() + 0.5f)));
  EXPECT_EQ(Text("SkillNews/Says"), reason + "\n" + skill.GetSkillTips());
}

TEST_F(SkillBar, NoNameLiesOnACount) {
  for (const auto& [id, name] :
       {std::pair(20601, "Wire-guided Torpedo"), {20603, "Scout Seaplane"}, {20605, "Signal of Support"}}) {
    // Fixed names of some length make the test independent of whichever language texts are loaded.
    SetLocalText(GetMetaData<StdSkill>(id)->name.key, name);
    Bring(id, 10000, 3);
  }
  int counts = 0;
  // Every name is held against every count, its own button's included, because a long name can
  // reach over to a neighbour.
  for (int i = 1; i <= 12; ++i)
    for (int j = 1; j <= 12; ++j) {
      const std::string key = "SkillFire" + std::to_string(i), other = "SkillFire" + std::to_string(j);
      const SceneObject &name = Node(key + "/Name"), &count = Node(other + "/Tag");
      if (!name.IsActiveInHierarchy() || !count.IsActiveInHierarchy()) continue;
      // Measured from the printed text around the middle of the label; the label's own box may be
      // wider or narrower than the words.
      const glm::vec2 half = name.Get<Label>()->PrintedSize() / 2.f, middle = BoundsOnScreen(name).Centre();
      const Bounds printed{middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y, false};
      EXPECT_FALSE(Overlap(printed, BoundsOnScreen(count))) << Text(key + "/Name") << " on " << Text(other + "/Name");
      counts += i == j;
    }
  // Overlap is checked for visible pairs alone, so without this the test would pass on a bar that
  // shows no counts at all.
  EXPECT_GE(counts, 3);
}

TEST_F(SkillBar, OneThatNeedsATargetKeepsItsNameAndSaysSoOnATouch) {
  Bring(kStrike);
  SkillBase& skill = *Own().ASkillManager().GetSkillByID(kStrike);
  // With the clock cleared, the missing target is the one reason left.
  skill.ClearSkillCD();
  Pass(0.5f);
  const std::string place = PlaceOf(kStrike), hint = Localise("ID_Missile_NoTarget");
  ASSERT_EQ(skill.WhatIsMissing(), hint);
  EXPECT_TRUE(Node(place + "/Name").IsActive());
  // The reason stays off the button, where it would take the place of the name; it appears in the
  // news after a touch.
  EXPECT_EQ(Text(place + "/BreakTips"), "");
  EXPECT_LT(Node(place + "/Name").Get<Label>()->color.b, 0.5f) << "gold";
  Touch(&Node(place));
  Pass(0.5f);
  EXPECT_TRUE(Text("SkillNews/Says").starts_with(hint));
}

TEST_F(SkillBar, ASupplyThatIsUsedUpShowsNoClock) {
  const int id = FirstRow(&StdSkill::type, int(ST_ArenaItemSkill))->id;
  Bring(id, 10000, 1);
  EXPECT_EQ(Text("ArenaItemSkill1/Count"), "1");
  SkillBase& supply = *Own().ASkillManager().GetSkillByID(id);
  supply.ClearSkillCD();
  EXPECT_TRUE(supply.OnTriggerSkill(false));
  // The server's confirmation, after which the last use is taken away by hand.
  Receive(TSM_SKILL_FIRE{.skill_stdid = std::uint32_t(id), .UnitIndex = 1});
  supply.SetTimesLeft(0);
  Pass(0.5f);
  // The clock is still running, which gives the next check its meaning: it is hidden, not
  // finished.
  EXPECT_GT(supply.Numberator(), 1);
  // Both labels are joined, so "0" means a count of nothing left and an empty clock.
  EXPECT_EQ(Text("ArenaItemSkill1/Count") + Text("ArenaItemSkill1/CDLabel"), "0");
}

TEST_F(SkillBar, EachReasonThatAGreyOneHasIsSaid) {
  Bring(kRefresh);
  SkillBase& skill = *Own().ASkillManager().GetSkillByID(kRefresh);
  skill.ClearSkillCD();
  EXPECT_EQ(skill.WhyNot(), "");
  // The reasons are added without removing the earlier one, which tests their rank: having none
  // left is named before rage that still has to fill.
  skill.AngerMaxValue = 10;
  EXPECT_EQ(skill.WhyNot(), Localise("ID_Skill_RageFills"));
  skill.Times = 0;
  EXPECT_EQ(skill.WhyNot(), Localise("ID_Skill_NoneLeft"));
}

TEST_F(SkillBar, SkillsThatComeAndGoLeaveTheOthersInTheirPlaces) {
  Bring(kDazzle);
  Bring(kRefresh);
  const std::string place = PlaceOf(kRefresh);
  EXPECT_FALSE(PlaceOf(kDazzle).empty());
  EXPECT_FALSE(place.empty());
  Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = kDazzle});
  Pass(0.5f);
  EXPECT_TRUE(PlaceOf(kDazzle).empty());
  // The gap is not closed up, so a finger that knows the button still finds the skill there.
  EXPECT_EQ(PlaceOf(kRefresh), place);
}

TEST_F(SkillBar, WhatACommanderAddsStandsBehindTheShipsOwn) {
  Bring(kDazzle);
  const std::string place = PlaceOf(kDazzle);
  Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = kDazzle});
  // Takes any commander's skill of this kind from the tables rather than a fixed id; circle skills
  // are left out.
  const auto added = FirstRow<StdSkill>([](auto& row) {
    return row.Skill_Source == ESkillSource_Commander && row.skill_type == 1 && row.type != ST_CircleSkill;
  });
  ASSERT_TRUE(added);
  Bring(added->id);
  // Alone, the added skill gets the very place that the ship's own had. Only when both are there
  // does it have to give way.
  ASSERT_EQ(PlaceOf(added->id), place) << "alone";
  Bring(kDazzle);
  EXPECT_EQ(PlaceOf(kDazzle), place);
  EXPECT_FALSE(PlaceOf(added->id).empty());
}

TEST_F(SkillBar, ShowsTheGamepadsButtonsOrTheKeys) {
  Bring(kDazzle);
  Bring(kRefresh);
  // Moving a stick is enough to make the gamepad the device in hand, and the marks follow it.
  TSingleton<InputManagerCompat>::GetInstance().Update({.leftStick = {0, 1}});
  Pass(0.1f);
  // A hidden mark counts as none, even if its label still holds a text.
  const auto mark = [this](const std::string& key) {
    return Node(key + "/PadMark").IsActiveInHierarchy() ? Text(key + "/PadMark/Label") : "";
  };
  const std::string first = PlaceOf(kDazzle), second = PlaceOf(kRefresh), button = mark(second);
  EXPECT_EQ(mark("SkillFire1"), "A");
  EXPECT_FALSE(mark(first).empty());
  EXPECT_FALSE(button.empty());
  EXPECT_NE(mark(first), button);
  Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = kDazzle});
  Pass(0.5f);
  EXPECT_EQ(mark(first), "");
  // Buttons of the pad are not dealt out again when a skill goes, so what the player has learnt
  // stays true.
  EXPECT_EQ(mark(second), button) << "it keeps its own";
  gHand = Hand::Keys;
  Pass(0.1f);
  EXPECT_EQ(mark("SkillFire1"), "1");
  EXPECT_EQ(mark("CommonFire"), "Space");
  // One press on the cross is enough to take the marks back from the keys.
  TSingleton<InputManagerCompat>::GetInstance().Update({.dpad = {0, 1}});
  Pass(0.1f);
  EXPECT_EQ(mark("SkillFire1"), "A") << "what he has in hand now";
}

TEST_F(SkillBar, ArrowKeysTurnTheViewBesideAGamepadAtRest) {
  const float view = Own().GetViewRotation().y;
  PressKey(SDLK_RIGHT);
  for (int frame = 0; frame < 60; ++frame) {
    // A gamepad that lies still reports an empty state in every frame, and that must not cancel
    // the turn which the arrow key asks for.
    TSingleton<InputManagerCompat>::GetInstance().Update({});
    Frame();
  }
  ReleaseKey(SDLK_RIGHT);
  EXPECT_GT(Near(Own().GetViewRotation().y - view, 0), 5);
}

TEST_F(SkillBar, BesideL2TheButtonsOfAGamepadPressOthers) {
  enum { A = 0, L2 = 6 };
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  // Each call is one state and one frame, so a press and its release are seen as separate events.
  const auto hold = [&](std::initializer_list<int> buttons) {
    GamepadState state;
    for (const int button : buttons) state.buttons[button] = true;
    pad.Update(state);
    Frame();
  };
  struct Ear : Tracked {
    // Notes presses and leaves out releases, so one full push of a button adds its name once.
    void Hear(SceneObject& control, bool isDown) { heard += isDown ? control.name + " " : ""; }
    std::string heard;
  } ear;
  EventListener::Get(Node("SkillFire1")).onPress += {&ear, &Ear::Hear};
  hold({A});
  hold({});
  EXPECT_EQ(ear.heard, "SkillFire1 ");
  // With L2 held first, A belongs to another control and SkillFire1 must not hear it.
  hold({L2});
  hold({L2, A});
  hold({L2});
  hold({});
  EXPECT_EQ(ear.heard, "SkillFire1 ") << "another one's";
  // L2 served as a modifier here, so letting it go must not count as a press of its own.
  EXPECT_FALSE(Own().GetCamFollow()->CameraKickoffMode());
  // Pressed and released with nothing in between, L2 does its own work and switches the kickoff
  // camera.
  hold({L2});
  hold({});
  Pass(0.3f);
  EXPECT_TRUE(Own().GetCamFollow()->CameraKickoffMode());
}

TEST_F(SkillBar, BesideL2TheCrossOfAGamepadChangesTheView) {
  struct Ear : Tracked {
    void Hear(SceneObject& control) { heard += control.name + " "; }
    std::string heard;
  } ear;
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  EventListener::Get(Node("TopView")).onClick += {&ear, &Ear::Hear};
  GamepadState l2, both;
  l2.buttons[6] = both.buttons[6] = true;
  both.dpad = {0, 1};
  // L2 goes down, the cross is pushed up and let go, then L2 is released. The last empty state
  // gives one more frame in which a late reaction would show.
  for (const GamepadState& state : {l2, both, l2, {}, {}}) {
    pad.Update(state);
    Frame();
  }
  EXPECT_EQ(ear.heard, "TopView ");
  EXPECT_EQ(Text("TopView/PadMark/Label"), "L2+Up");
  EXPECT_FALSE(Own().GetCamFollow()->CameraKickoffMode()) << "L2 did something already";
}

TEST_F(SkillBar, OpenSettingsTakeTheGamepadFromTheHelm) {
  EXPECT_FALSE(gHasPage);
  OpenBattleSettings();
  Pass(0.5f);
  EXPECT_TRUE(gHasPage);
}

TEST_F(SkillBar, AnOrdinarySkillThatComesDuringTheBattleIsSpare) {
  // Given without a reload: the ship holds the skill, but the bar offers no button for it.
  Give(kDazzle);
  EXPECT_TRUE(Own().ASkillManager().GetSkillByID(kDazzle));
  EXPECT_EQ(PlaceOf(kDazzle), "");
}

TEST_F(SkillBar, AButtonTellsUsesClockAndSilence) {
  constexpr int kCantFire = 2001;
  Bring(kDazzle, 10000, 3);
  auto& skill = *Own().ASkillManager().GetSkillByID(kDazzle);
  std::string key;
  // Three uses were given, so the button that counts 3 is the one wanted.
  for (const char* one : {"SkillFire1", "SkillFire2", "SkillFire3"})
    if (Text(std::string(one) + "/Count") == "3") key = one;
  ASSERT_FALSE(key.empty());
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  Pass(0.5f);
  EXPECT_EQ(Text(key + "/Count"), "2");
  // Half a second of the 10 has gone, which leaves about 9.5.
  EXPECT_EQ(Text(key + "/CDLabel").substr(0, 2), "9.");
  Own().UpdateNetFlags({{kCantFire, true}});
  Pass(0.5f);
  EXPECT_FALSE(Text(key + "/BreakTips").empty());
}

// Returns 0 when no row of the tables fits.
static int FirstSkill(auto fits) {
  const auto row = FirstRow<StdSkill>(fits);
  return row ? row->id : 0;
}

TEST_F(SkillBar, FlagsOfTheShipChooseBetweenMinesAndTheOther) {
  const int mines = FirstSkill([](auto& row) { return row.type == ST_CatelinaWaterBombSkill; }),
            other = FirstSkill([](auto& row) { return row.type == ST_CatelinaSkill; });
  Bring(mines);
  Bring(other);
  const auto isShown = [](int id) {
    return GetUI<BattleUILogic>().GetBattleSkillLogic().ButtonOf(id)->Disc().IsActiveInHierarchy();
  };
  // The plain state comes before each flag, so each has to bring up the mines by itself and not by
  // what the other left behind.
  for (const int flag : {0, 2069, 0, 2070}) {
    // Both flags are told every time, which clears the one from the round before.
    Own().UpdateNetFlags({{2069, flag == 2069}, {2070, flag == 2070}});
    Pass(0.1f);
    EXPECT_EQ(isShown(mines), flag != 0);
    EXPECT_EQ(isShown(other), flag == 0);
  }
}

TEST_F(SkillBar, AFoundOneHasAPlaceOfItsOwnUntilItIsSpent) {
  const int found = FirstSkill([](auto& row) { return row.Skill_Source == 24 && row.skill_type == 2; });
  Bring(kDazzle);
  // The same skill is brought again with no uses left, and then it must have no button at all.
  for (const std::uint32_t uses : {2, 0}) {
    Bring(found, 10000, uses);
    const auto button = GetUI<BattleUILogic>().GetBattleSkillLogic().ButtonOf(found);
    EXPECT_EQ(bool(button), uses > 0);
    // It belongs on a button numbered 3, 4 or 5, whichever is free.
    if (button) EXPECT_TRUE(button->GetGameObject()->name.find_first_of("345") != std::string::npos);
  }
}

TEST_F(SkillBar, OneThatIsSpentLeavesTheTenthPlaceUnlessItComesAgain) {
  for (const int type : {ST_SelectReviveSkill, ST_SummonSkill}) {
    const int id = FirstSkill([=](auto& row) { return row.type == type; });
    Bring(id, 10000, 1);
    EXPECT_TRUE(Node("SkillFire10").IsActiveInHierarchy());
    Receive(TSM_SKILL_COUNTLEFT{.UnitIndex = 1, .skill_id = std::uint32_t(id), .count_left = 0});
    Pass(0.5f);
    // Both kinds have no use left, but a summoning skill keeps its button while a reviving one
    // gives it up.
    EXPECT_EQ(Node("SkillFire10").IsActiveInHierarchy(), type == ST_SummonSkill);
    // Clears the tenth place for the next kind, which is expected on the same button.
    Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = std::uint32_t(id)});
    Pass(0.5f);
  }
}

TEST_F(SkillBar, APetThatIsDisabledSaysSo) {
  constexpr int kGull = 70033, kPetsDisabled = 2133;
  // Needs no reload, since a pet has a button of its own outside the ordinary places.
  Give(kGull);
  EXPECT_TRUE(Node("PetSkillFire").IsActiveInHierarchy()) << "it has only just come aboard";
  EXPECT_TRUE(Text("PetSkillFireNode/BreakTips").empty());
  EXPECT_EQ(Node("PetSkillFireNode/Icon").Get<Texture>()->color.a, 1) << "nobody has to fire it";
  Own().UpdateNetFlags({{kPetsDisabled, true}});
  Pass(0.5f);
  EXPECT_FALSE(Text("PetSkillFireNode/BreakTips").empty());
}

TEST_F(SkillBar, KeysFireAndHoldingGoesOnFiring) {
  Own().Player().SetCurFiringRange(100);
  Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
  Pass(8);
  gHeldKeys = {' '};
  Pass(2);
  // Holding the key for two seconds sends one attack for each main battery.
  EXPECT_EQ(Sent<TCM_ATTACK>().size(), Own().MainBatterys().size());
  gHeldKeys = {};
  Pass(0.1f);
}

TEST_F(SkillBar, AMissileFromAboveIsAskedForWhereSheAims) {
  Give(kStrike);
  // The strike needs a target, and without one it would answer with a reason instead of a request.
  Own().SetTarget(Weak<ActorController>(Ship(2).Get()), Ship(2)->GetPosition());
  Own().Player().SetCurFiringRange(100);
  ASSERT_TRUE(Own().ASkillManager().GetSkillByID(kStrike)->OnTriggerSkill(false));
  const auto asked = Sent<TCM_SKILL_MISSILE_ATTACK>();
  ASSERT_EQ(asked.size(), 1u);
  const glm::vec3 from = GameUtil::ToEngineVec3(*asked[0].Shells[0]->StartPosition);
  EXPECT_NEAR(from.y, 1000, 1);
  // Height is left out of this distance: the shell starts 1000 up and 20 units to the side of the
  // point she aims at.
  EXPECT_NEAR(glm::distance(Flat(from), Flat(Own().GetHeadFollow().TargetVisualColimationWorldPos())), 20, 1);
  EXPECT_EQ(asked[0].BeAttackIndex, 2u);
}

TEST_F(SkillBar, WhatIsThrownFollowsWhomTheServerNames) {
  constexpr int kJammer = 20103;
  Give(kStrike);
  Give(kJammer);
  const auto at = PROTO_ARENA_SKILL::Coordinate3D{.px = -100, .py = 1000, .pz = 20};
  // Both messages carry the same shells, so the UID of the message, 5 or 6, is what tells the two
  // throws apart.
  const List<Ref<PROTO_ARENA_SKILL::ShellInfo>> shells{
      PROTO_ARENA_SKILL::ShellInfo{.UID = 5, .StartPosition = at, .AttackPosition = at}};
  Receive(
      TSM_SKILL_MISSILE_ATTACK{.UnitIndex = 1, .UID = 5, .skill_stdid = kStrike, .Shells = shells, .BeAttackIndex = 2});
  Receive(TSM_SKILL_STEAL_BUFF{.UnitIndex = 1, .UID = 6, .skill_stdid = kJammer, .Shells = shells, .BeAttackIndex = 2});
  // Long enough for both to come down from 1000; the hits are reported when they arrive, not when
  // they are thrown.
  Pass(14);
  const auto strikes = Sent<TCM_SKILL_MISSILE_ATTACK_OK>();
  ASSERT_EQ(strikes.size(), 1u);
  ASSERT_EQ(strikes[0].Targets.size(), 1u);
  // Ship 2 is the one named in BeAttackIndex, and the report must name her as the one hit.
  EXPECT_EQ(strikes[0].Targets[0]->Index, 2u);
  const auto jams = Sent<TCM_SKILL_STEAL_BUFF_OK>();
  ASSERT_EQ(jams.size(), 1u);
  ASSERT_EQ(jams[0].Targets.size(), 1u);
  EXPECT_EQ(jams[0].UID, 6u);
}

TEST_F(SkillBar, ASecondPressOfTheShellViewBringsTheCameraBack) {
  SceneObject& shell = Scene().NewObject("Shell");
  shell.position = {0, 20, 150};
  Own().BindFiredBullet(&shell);
  // Compares the camera's target with the shell itself, so following some other object would not
  // pass.
  const auto isAlong = [&] { return Own().GetCamFollow()->GetTarget() == Weak<SceneObject>(&shell); };
  Touch(&Node("BulletView"));
  Pass(0.5f);
  EXPECT_TRUE(isAlong());
  Touch(&Node("BulletView"));
  Pass(0.1f);
  EXPECT_FALSE(isAlong());
  EXPECT_EQ(Own().GetCamFollow()->GetCameraForwardType(), Ship_Type);
}
