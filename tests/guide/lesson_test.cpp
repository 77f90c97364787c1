// A newcomer's first battle from the first word to the last, as fingers play it.
#include "guide/lesson/Lesson.h"

#include <SDL_keycode.h>

#include "app/keys.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/weapon_groups.h"
#include "core/doors/guide.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "guide/lesson/GuideDirKeyUILogic.h"
#include "guide/lesson/GuideShipMoveUILogic.h"
#include "guide/lesson/GuideUILogic.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdGuid.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/lookup.h"

namespace {
// Plays the tutorial battle through its real screens, with touches, swipes and keys, and follows
// it by the number in Lesson::Current(). The constructor sets up stage, tables, controllers,
// player and level before it starts the battle, and the destructor ends it. The helpers wait for a
// control or a step while frames run, with a limit, so that a lesson that hangs fails with its
// step named. Tests call them in the order of the lesson: words are read, then the control they
// speak of is used.
struct AtSea : Lobby, testing::Test {
  AtSea() {
    EnterStage(StageType_Guide);
    OpenMetaData();
    GameManager::Create<ControllerManagerSubSystem>(SubSystemType::ControllerManager);
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Name = "Nelson"};
    Scene().Adopt(NewFromTemplate("Scene/Level05"));
    StartTutorialBattle();
  }
  ~AtSea() override { EndTutorialBattle(); }

  // NextButton belongs to the guide's screen, other names to the battle's. The comparison with a
  // std::string compares text; two char pointers would be compared by address.
  static Weak<SceneObject> Control(const char* name) {
    const auto screen = name == std::string("NextButton") ? GetUI<GuideUILogic>().GetGameObject()
                                                          : GetUI<BattleUILogic>().GetGameObject();
    return GetUIGameObject(*screen, name);
  }
  static bool CanTouch(const char* name) { return bool(ClickPoint(*Control(name))); }
  // Holds a control for a while. It first waits up to 400 frames, 20 seconds at 0.05 a frame, for
  // the control to work. The finger is lifted at {0, 0} and not on the control; use Click for a
  // press that ends where it began.
  void Press(const char* name, float seconds = 0.1f) {
    for (int i = 0; i < 400 && !CanTouch(name); ++i) Frame();
    // ASSERT leaves this helper alone; the test that called it goes on.
    ASSERT_TRUE(CanTouch(name)) << name << " in step " << Lesson::Current();
    PointerDown(0, *ClickPoint(*Control(name)));
    Pass(seconds);
    PointerUp(0, {0, 0});
    ForgetTouches();
    Frame();
  }
  bool mIsAsked = false;
  // Waits until her words can be answered, then answers them, so it may be called before she
  // begins to speak. With mIsAsked set, a dialog is opened and answered first, which shows that
  // the lesson outlasts being interrupted there.
  void Read() {
    if (mIsAsked) {
      Open<DialogUILogic>(Ref<DialogData>(DialogData("Do you hear me?", "Yes")));
      Answer();
    }
    for (int i = 0; i < 400 && !CanTouch("NextButton"); ++i) Frame();
    const auto place = ClickPoint(*Control("NextButton"));
    ASSERT_TRUE(place) << "in step " << Lesson::Current();
    PointerDown(0, *place);
    PointerUp(0, *place);
    Pass(0.2f);
  }
  void Click(const char* name) {
    for (int i = 0; i < 400 && !CanTouch(name); ++i) Frame();
    const auto place = ClickPoint(*Control(name));
    ASSERT_TRUE(place) << name << " in step " << Lesson::Current();
    PointerDown(0, *place);
    Frame();
    PointerUp(0, *place);
    Frame();
  }
  // Red is told by little green in the colour. The second ring must also be wider than the first,
  // or the two would look like one.
  static bool ShowsTwoRedRings() {
    const auto first = Control("CamTargetCollimation"), second = Control("SecondRing");
    return first->IsActiveInHierarchy() && first->Get<Widget>()->color.g < 0.5f && second->IsActiveInHierarchy() &&
           BoundsOnScreen(*second).Size().x > BoundsOnScreen(*first).Size().x;
  }
  static bool IsMarked() { return GetUI<GuideShipMoveUILogic>().IsVisible(); }
  // Way is 1 for right and -1 for left. A stroke is 20 moves of 12, so 240 in all, and there are
  // at most 12 strokes. The end is looked for between strokes, so the last one is finished. Finger
  // 7 keeps apart from finger 0, which presses the controls.
  void Swipe(float way) {   // until she is found
    const int step = Lesson::Current();
    for (int i = 0; i < 12 && Lesson::Current() == step && !IsMarked(); ++i) {
      PointerDown(7, {0, 0});
      for (int part = 1; part <= 20; ++part) {
        PointerMoved(7, {way * float(part) * 12, 0});
        Frame();
      }
      PointerUp(7, {way * 240, 0});
      Frame();
    }
  }
  // A touch right after she is found must not take the mark away; the same touch 3 seconds later
  // goes on to step 30.
  void FindTheSecond() {
    Swipe(1);
    ASSERT_TRUE(IsMarked());
    TouchAt({0, 0});
    Frame();
    EXPECT_TRUE(IsMarked()) << "she is worth a look";
    Pass(3);
    TouchAt({0, 0});
    Until(30, 1);
  }
  // Gives the lesson that many seconds to reach the step and stops at the first frame that shows
  // it. With 0 seconds no frame runs and the present step is merely checked.
  void Until(int step, float seconds) {
    for (float left = seconds; Lesson::Current() != step && left > 0; left -= 0.05f) Frame();
    ASSERT_EQ(Lesson::Current(), step);
  }
  // Brings the lesson from its first words past step 11, where the player is to fire. Tests that
  // use it start with CommonFire.
  void SailToTheEnemy() {
    Read();
    Read();
    Click("MoveF");
    Until(7, 60);
    Read();
    Read();
    Read();
    Swipe(-1);
    Until(11, 1);
    // The rings are looked at while her words are up, so they must be waited for but not yet
    // answered.
    for (int i = 0; i < 400 && !CanTouch("NextButton"); ++i) Frame();
    EXPECT_TRUE(ShowsTwoRedRings()) << "as she speaks of them";
    Read();
  }
};
}

TEST_F(AtSea, TwoShipsSinkByThePlayersOwnDoing) {
  mIsAsked = true;   // questions can be answered at each step
  SailToTheEnemy();
  EXPECT_LT(PlayerShipController::GetMainPlayerController()->Player().CurHp(), 30000);
  Click("CommonFire");
  // Time for the shells to fly: the click alone doesn't bring the step.
  Until(13, 20);
  Read();
  Read();
  const Bounds tip = BoundsOnScreen(*GetUIGameObject(*GetUI<GuideUILogic>().GetGameObject(), "TiniTip"));
  EXPECT_TRUE(CanTouch("RotateRight"));
  EXPECT_GT(tip.bottom, BoundsOnScreen(*Control("MoveSpeed")).top) << "the speed stays in sight";
  Press("RotateRight", 2);
  // The time held adds up: 2 and 1.5 seconds make the 3.5 that other tests hold in one go.
  Press("RotateRight", 1.5f);
  Until(16, 1);   // held in two goes
  Read();
  Click("CamZoom");
  Read();
  Press("CommonFire", 3);
  Until(20, 8);
  Read();
  Click("CamZoom");
  Read();
  Click("SkillFire1");
  Until(24, 1);
  Read();
  Click("SkillFire1");
  // Just over the minute after which the step ends even without a hit.
  Until(26, 61);
  Read();
  Read();
  FindTheSecond();
  Read();
  Pass(2);
  EXPECT_TRUE(ShowsTwoRedRings());
  Click("MoveF");
  // Reloading and misses make the number of shots uncertain, so he fires until the step changes,
  // 60 times at most.
  for (int i = 0; i < 60 && Lesson::Current() == 30; ++i) Press("CommonFire", 3);
  EXPECT_EQ(Lesson::Current(), 31);
  Pass(1);
  EXPECT_EQ(PlayerShipController::GetMainPlayerController()->GetShipMoveSpeed(), 0) << "while the adjutant speaks";
  // The recording link would have kept such a message.
  EXPECT_EQ(CountSent(PROTO_ARENA_LOGIC::CM_ATTACK), 0);          // no server hears of it
  for (const char* mark : {"HitInfo1/Label", "HitInfo2/Label"})   // shells, torpedoes
    EXPECT_TRUE(Control(mark)->Get<Label>()->text.starts_with("x")) << mark;
  // Ship 3 is the second enemy; ship 2 is the first.
  EXPECT_EQ(Battle().GetShipController(3)->GetTransform()->GetAll<AudioSource>().size(), 2u) << "she is heard to sink";
}

TEST_F(AtSea, EachStepSaysItsOwnRow) {
  // Rows are not numbered like steps. Steps 1 and 2 say rows 1 and 2, step 5 says the row for
  // sailing in, steps 7 to 9 say rows 3 to 5, and step 11 says row 6. The row for sailing in has
  // the id right after the 17 others: 1000001 + 17 = 1000018.
  constexpr int kFirst = 1000001, kRows = 17, kSailIn = 1000018;
  for (int i = 0; i < kRows; ++i) SetMetaData(StdGuid{.id = kFirst + i, .story1 = Format("Eve|||Row {0}", i + 1)});
  SetMetaData(StdGuid{.id = kSailIn, .story1 = "Eve|||Sail in"});
  // Waits like Read but doesn't answer, so the same words can still be read afterwards.
  const auto said = [this] {
    for (int i = 0; i < 400 && !CanTouch("NextButton"); ++i) Frame();
    return GetUIGameObject(*GetUI<GuideUILogic>().GetGameObject(), "Speech/Description")->Get<Label>()->text;
  };
  EXPECT_EQ(said(), "Row 1");
  Read();
  EXPECT_EQ(said(), "Row 2");
  Read();
  Click("MoveF");
  Until(5, 30);
  EXPECT_EQ(said(), "Sail in");
  Until(7, 60);
  for (const char* row : {"Row 3", "Row 4", "Row 5"}) {
    EXPECT_EQ(said(), row);
    Read();
  }
  Swipe(-1);
  Until(11, 1);
  EXPECT_EQ(said(), "Row 6");
  // The rows set here would otherwise stand in for the real ones in later tests.
  ForgetSetMetaData();
}

TEST_F(AtSea, AHeldFireButtonRestsAfterItsStep) {
  SailToTheEnemy();
  Click("CommonFire");
  Until(13, 20);
  Read();
  Read();
  Press("RotateRight", 3.5f);
  Read();
  Click("CamZoom");
  Read();
  // Finger and space bar both go down and stay down past the end of the step, so that neither way
  // of firing goes on by itself.
  PointerDown(0, *ClickPoint(*Control("CommonFire")));
  gHeldKeys = {SDLK_SPACE};
  Until(20, 30);
  const auto& enemy = *Battle().GetShipController(2);
  // Shells fired before the step ended may still hit; her strength is noted once they are down.
  Pass(4);   // until all shells are down
  const int left = enemy.Player().CurHp();
  Pass(20);
  EXPECT_EQ(enemy.Player().CurHp(), left) << "the finger is still there";
  EXPECT_FALSE(enemy.IsDie()) << "a torpedo is to sink her";
  struct Ear : Tracked {
    void Hear() { ++shots; }
    int shots = 0;
  } ear;
  // Listens from here on, after the long hold, so what it could hear is a shot set off by letting
  // the key go.
  MissileGroupSkill::onDeleteGuideStep += {&ear, &Ear::Hear};
  gHeldKeys.clear();
  Pass(1);
  EXPECT_EQ(ear.shots, 0) << "he only lets go";
  // Lifts the finger, so that it isn't still down in the next test.
  PointerUp(0, {0, 0});
}

TEST_F(AtSea, TheFightBeginsWithItsWords) {
  const auto& own = *PlayerShipController::GetMainPlayerController();
  SailToTheEnemy();
  Click("CommonFire");
  Until(13, 20);
  Read();
  Read();
  Press("RotateRight", 3.5f);
  Read();
  Click("CamZoom");
  Read();
  Press("CommonFire", 3);
  Read();
  Click("CamZoom");
  Read();
  Click("SkillFire1");
  Read();
  Click("SkillFire1");
  Until(26, 65);
  Read();
  Read();
  FindTheSecond();
  for (int i = 0; i < 40 && !CanTouch("NextButton"); ++i) Frame();
  EXPECT_TRUE(CanTouch("NextButton")) << "she speaks";
  // At other steps the controls are held back while she speaks; here the three he fights with must
  // work before her words are answered.
  EXPECT_TRUE(CanTouch("CommonFire") && CanTouch("MoveF") && CanTouch("CamZoom"));
  EXPECT_TRUE(own.ResponseInput);
  Click("CamZoom");
  Pass(1);
  const SceneObject& battle = *GetUI<BattleUILogic>().GetGameObject();
  // Measured relative to the battle screen, so that her box can be compared with the places the
  // bars keep there.
  const Bounds box = BoundsOf(*GetUIGameObject(*GetUI<GuideUILogic>().GetGameObject(), "Speech"), battle);
  const List<Bounds>& bars = battle.Get<HudPlaces>()->Of(Floating::ShipBars);
  ASSERT_EQ(bars.size(), 1u);
  EXPECT_FALSE(Overlap(box, bars[0])) << "her name and strength can be read while she speaks";
}

TEST_F(AtSea, TheChartShowsTheEnemyOnceSheIsSpokenOf) {
  // A ship that isn't to be seen has her mark outside the screen. Half of 1280 by 720 is 640 by
  // 360, counted from the middle.
  const auto isOnChart = [] {
    const auto place = GetUI<BattleUILogic>().GetBattleMapLogic().GetShipMapItemPos(*Battle().GetShipController(2));
    return std::abs(place.x) < 640 && std::abs(place.y) < 360;
  };
  Read();
  Read();
  Click("MoveF");
  Until(7, 60);
  EXPECT_FALSE(isOnChart());
  Read();
  // Answering the words of step 7 is what brings her onto the chart.
  EXPECT_TRUE(isOnChart());
}

// Leaves out a Read before each thing he is asked to do: MoveF, the swipe and the shot come while
// her words still wait for an answer, and the lesson must take them as done.
TEST_F(AtSea, WhatSheAsksForCountsWhileSheStillSpeaks) {
  Read();
  Click("MoveF");
  Until(7, 60);
  Read();
  Read();
  Swipe(-1);
  Until(11, 1);
  Press("CommonFire", 3);
  Until(13, 20);
}

TEST_F(AtSea, OnlyTheControlThatIsMeantWorks) {
  Read();
  EXPECT_TRUE(CanTouch("MoveF"));
  for (const char* other : {"CommonFire", "RotateRight", "SettingButton", "MapBG"})
    EXPECT_FALSE(CanTouch(other)) << other;
  // The controls need a moment to fade before their alpha is measured.
  Pass(0.3f);
  EXPECT_EQ(AlphaOf(*Control("Handle")), 1);
  for (const char* other : {"CommonFireNode", "AutoType"})
    EXPECT_LT(AlphaOf(*Control(other)), 0.5f) << other << " looks as if it worked";
  Click("MoveF");
  Pass(1);
  EXPECT_EQ(Lesson::Current(), 5);
  // The destructor ends the battle once more, so ending it twice must do no harm.
  EndTutorialBattle();
  EXPECT_FALSE(Datas<Arena>().ArenaLoadingInfo);
  EXPECT_EQ(ForcedGuideStep(), 0);
}

TEST_F(AtSea, WhoeverHitsNothingGoesOnAfterAMinute) {
  SailToTheEnemy();
  Click("CommonFire");
  Until(13, 20);
  Read();
  Read();
  Press("RotateRight", 3.5f);
  Read();
  Click("CamZoom");
  Read();
  Press("CommonFire", 3);
  Read();
  Click("CamZoom");
  Read();
  Click("SkillFire1");
  Read();
  // The second click on SkillFire1 is left out, so no torpedo can end step 25. The 65 seconds
  // below outlast its minute.
  EXPECT_EQ(Lesson::Current(), 25);
  Until(26, 65);
}

TEST_F(AtSea, WhatHeOrdersAsSheArrivesCarriesHerNoFurther) {
  Read();
  Read();
  Click("MoveF");
  Until(5, 30);
  const auto& own = *PlayerShipController::GetMainPlayerController();
  const auto speed = [&own] { return own.GetShipMoveSpeed(); };
  // She comes to rest while the lesson is still at step 5. The order below is therefore given to a
  // ship that lies still, and she must lie still again when step 7 begins.
  for (int i = 0; i < 2000 && speed() > 0; ++i) Frame();
  ASSERT_EQ(Lesson::Current(), 5);
  Click("MoveF");
  Until(7, 60);
  EXPECT_EQ(speed(), 0);
}

TEST_F(AtSea, KeysPlayItTooAndAreNamedWhileTheyCount) {
  auto& hint = GetUI<GuideDirKeyUILogic>();
  // True when the hint is in view and names just this key.
  const auto named = [&](const std::string& key) {
    return hint.IsVisible() && GetUIComponet<Label>(*hint.GetGameObject(), "ShiftKeyboard/Label")->text == key;
  };
  // Keeps the key down until the step arrives, for what takes time, such as sailing or turning.
  // Letters, digits and the space may be given as characters, since SDL's key codes for them are
  // their ASCII values.
  const auto hold = [this](int key, int until, float seconds) {
    gHeldKeys = {key};
    for (float left = seconds; Lesson::Current() != until && left > 0; left -= 0.05f) Frame();
    gHeldKeys.clear();
    Frame();
    EXPECT_EQ(Lesson::Current(), until);
  };
  // A short press of two frames, for what happens at once. The step may come later, when the
  // shells are down, so it is waited for after the key is up.
  const auto tap = [this](int key, int until, float seconds) {
    for (int i = 0; i < 10; ++i) Frame();   // until the control works
    gHeldKeys = {key};
    Frame();
    Frame();
    gHeldKeys.clear();
    Until(until, seconds);
  };
  // True if the key got through to the ship's controls, false if the guide kept it for itself.
  // This has to be read before the key is released, which takes it out of gHeldKeys.
  const auto press = [this](int key) {
    PressKey(key, false);
    Frame();
    const bool isHers = gHeldKeys.contains(key);
    ReleaseKey(key);
    gTaps.EndFrame();
    return isHers;
  };
  for (int words = 0; words < 2; ++words) {
    for (int i = 0; i < 400 && !CanTouch("NextButton"); ++i) Frame();
    EXPECT_TRUE(press(SDLK_RIGHT)) << "it turns the view";
    EXPECT_FALSE(press(SDLK_RETURN)) << "it reads on";
    Pass(0.2f);
  }
  EXPECT_TRUE(named("W"));
  hold('w', 6, 60);
  EXPECT_FALSE(hint.IsVisible());
  Until(7, 60);
  Read();
  Read();
  Read();
  Swipe(-1);
  Until(11, 1);
  Read();
  EXPECT_TRUE(named("Space"));
  tap(' ', 13, 20);
  Read();
  Read();
  hold('d', 16, 5);
  Read();
  tap(SDLK_LSHIFT, 18, 2);
  Read();
  hold(' ', 20, 10);
  Read();
  tap(SDLK_LSHIFT, 22, 2);
  Read();
  tap('1', 24, 2);
  Read();
  EXPECT_TRUE(named("1"));
  // With 0 seconds the step is checked at once: firing leaves the lesson at 25, which goes on when
  // they hit or the minute is over.
  tap('1', 25, 0);
  Pass(0.2f);
  EXPECT_FALSE(hint.IsVisible()) << "they run";
  Until(26, 61);
  Read();
  Read();
  // The hint for Enter must not show before it works: she stays marked for 3 seconds first.
  Swipe(1);
  EXPECT_FALSE(hint.IsVisible()) << "she is found, and worth a look";
  Pass(3);
  EXPECT_TRUE(named("Enter"));
  PressKey(SDLK_RETURN, false);
  EXPECT_FALSE(gHeldKeys.contains(SDLK_RETURN)) << "it would open the chat, too";
  Frame();
  ReleaseKey(SDLK_RETURN);
  Until(30, 1);
  PressKey(SDLK_RETURN, false);   // once too often: her next words can't be answered yet
  EXPECT_FALSE(gHeldKeys.contains(SDLK_RETURN));
  Read();
  // Like the shots by finger in the first test, but with the space bar held for 3 seconds at a
  // time.
  for (int i = 0; i < 60 && Lesson::Current() == 30; ++i) {
    gHeldKeys = {' '};
    Pass(3);
    gHeldKeys.clear();
    Frame();
  }
  EXPECT_EQ(Lesson::Current(), 31);
}
