// The battle's screen: what fingers and keys do to the ship, and what it tells the player.
#include <cmath>

#include <SDL_keycode.h>
#include <gtest/gtest.h>

#include "battle/control/angles.h"
#include "battle/hud/BattleRankListLogic.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_types.h"
#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/switches.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/tables/queries.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/interface.h"
#include "messages/WARSHIP.h"
#include "platform/connector.h"
#include "tables/StdBuffer.h"
#include "tables/StdFightUILayout.h"
#include "tables/StdWebSkillKeySetting.h"
#include "teams/live_voice.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/strange_names.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputBattleConnector.h"
#include "ui/gamepad/InputUIConnector.h"

// Plays the battle's screen with fingers, keys, a gamepad and messages from the server, and checks
// the stick, the ship, the nodes and what is sent. Input is only noted when it is given: a Frame
// or Pass has to follow before most of its effects can be seen. The stick, the held keys, the
// changed table rows and the input singletons are shared beyond one battle, so several tests put
// them back at their end.
TEST(BattleScreen, AFingerHoldsTheStickUntilItIsLifted) {
  Screened battle(true);
  const glm::vec2 middle = PlaceOnScreen(battle.Node("JoyStickDir"));
  PointerDown(3, middle + glm::vec2(0, 50));
  battle.Pass(0.1f);
  EXPECT_EQ(Joystick::GetTouchID, 3);
  EXPECT_GT(Joystick::GetPosition.y, 0.4f);
  PointerMoved(3, middle + glm::vec2(300, 0));
  battle.Pass(0.1f);
  EXPECT_NEAR(Joystick::GetPosition.x, 1, 0.01f);   // never more than all the way
  PointerUp(3, middle);
  battle.Pass(0.1f);
  EXPECT_FALSE(Joystick::IsHeld());
  SceneObject& base = battle.Node("JoyStickDir");
  base.scale = glm::vec3(1.6f);   // as the player likes it
  // With 0.47 of the width the finger is just inside the rim, which lies at half of it. The scale
  // of 1.6 counts too: a reach measured without it would end well before this point.
  PointerDown(4, middle + glm::vec2(0, base.Get<Widget>()->width * 1.6f * 0.47f));
  battle.Pass(0.1f);
  EXPECT_EQ(Joystick::GetTouchID, 4) << "near its rim";
}

// Counts how often a control goes down. Releases are heard as well but add false, that is 0. The
// control must exist on the battle's screen, since it is looked up by name and used at once.
struct Presses : Tracked {   // of a control
  explicit Presses(const char* name) {
    SceneObject& control = *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name);
    EventListener::Get(control).onPress += {this, &Presses::Hear};
  }
  void Hear(SceneObject&, bool isDown) { count += isDown; }
  int count = 0;
};

TEST(BattleScreen, KeysAndAGamepadWorkWhateverTheRulesListOfThem) {
  // Numbers of the gamepad's buttons, as indices into GamepadState.
  enum { kA = 0, kR1 = 5 };
  for (const int listed : {0, 1, 2}) {   // as our rules do, nothing, one with another key
    SCOPED_TRACE(listed);
    SeaBattle battle;
    // In rounds 1 and 2 each row is replaced by one that holds nothing but its id. The keys must
    // then still work by default.
    for (const auto& row : EveryRow<StdWebSkillKeySetting>())
      if (listed > 0) SetMetaData(StdWebSkillKeySetting{.id = row->id});
    // This comes after the loop, which would otherwise blank the row again.
    if (listed == 2) SetMetaData(StdWebSkillKeySetting{.id = 1, .settingObjectName = "Fire", .defultKeyCode = "G"});
    battle.Pass(0.5f);
    gHeldKeys = {'w', 'd'};
    battle.Pass(0.1f);
    EXPECT_TRUE(Joystick::IsHeld());
    // Two keys at once steer diagonally, with equal shares to the side and ahead.
    EXPECT_NEAR(Joystick::GetPosition.x, Joystick::GetPosition.y, 0.01f);
    gHeldKeys = {};
    battle.Pass(0.1f);
    EXPECT_FALSE(Joystick::IsHeld());
    Presses guns("CommonFire"), skill("SkillFire1");
    // G stands in for the space bar in the round that lists it. One frame down and one up make a
    // single press of each key.
    for (const int key : {listed == 2 ? int('g') : int(SDLK_SPACE), int('1')}) {
      gHeldKeys = {key};
      battle.Frame();
      gHeldKeys = {};
      battle.Frame();
    }
    EXPECT_EQ(guns.count, 1);
    EXPECT_EQ(skill.count, 1);
    for (const int button : {kR1, kA}) {
      GamepadState state;
      state.buttons[button] = true;
      // The instance is fetched anew in each round, because it is reset at the round's end.
      auto& pad = TSingleton<InputManagerCompat>::GetInstance();
      pad.Update(state);
      battle.Frame();
      pad.Update({});
      battle.Frame();
    }
    // The two buttons add one press each to what the keys had counted.
    EXPECT_EQ(guns.count, 2);
    EXPECT_EQ(skill.count, 2);
    // The rows and both singletons outlive the battle. Left as they are, the next round would
    // start with this one's keys.
    ForgetSetMetaData();
    TSingleton<InputBattleConnector>::Reset();
    TSingleton<InputManagerCompat>::Reset();
  }
}

TEST(BattleScreen, KeysCloseWhatTheyOpened) {
  constexpr int kTab = '\t';
  Screened battle;
  Open<BattleUILogic>();
  battle.Pass(0.5f);
  // The key is held for several frames, which must count as one press, and half a second then lets
  // the window come or go.
  const auto press = [&](int key) {
    gHeldKeys = {key};
    battle.Pass(0.2f);
    gHeldKeys = {};
    battle.Pass(0.5f);
  };
  auto& screen = GetUI<BattleUILogic>();
  Datas<Player>().PlayerInfo->MilitaryRank = 5;
  screen.CheckBattleChatOpen();   // who has just begun can't talk
  const auto opensAndCloses = [&](int key, auto isOpen) {
    press(key);
    EXPECT_TRUE(isOpen()) << key;
    press(key);
    EXPECT_FALSE(isOpen()) << key;
  };
  opensAndCloses('m', [&] { return screen.GetBattleMapLogic().IsMapZoomed(); });
  opensAndCloses(kTab, [] { return GetUI<BattleRankListLogic>().IsVisible(); });
  opensAndCloses('o', [] { return GetUI<BattleSettingUILogic>().IsVisible(); });
  const auto hasChat = [&] { return battle.Node("ChatPanel").IsActiveInHierarchy(); };
  battle.Key(SDLK_RETURN);
  // Return opens the chat with its field selected, ready for typing. TurnBattleChat below opens it
  // without.
  EXPECT_TRUE(hasChat() && InputField::Selected());
  battle.Key(SDLK_RETURN);
  EXPECT_FALSE(hasChat());
  TurnBattleChat();
  EXPECT_TRUE(hasChat() && !InputField::Selected()) << "a gamepad has no letters";
  TurnBattleChat();
  // Whichever is opened second stays and shuts the first: with the chart first, the chat is left.
  // The round's last line closes what is left, so the next one begins with neither open.
  for (const bool isChartFirst : {true, false}) {   // one would lie over the other
    isChartFirst ? press('m') : battle.Tap("ChatButton");
    battle.Pass(0.6f);
    isChartFirst ? TurnBattleChat() : screen.GetBattleMapLogic().TurnMap();
    battle.Pass(0.1f);
    EXPECT_EQ(hasChat(), isChartFirst);
    EXPECT_EQ(screen.GetBattleMapLogic().IsMapZoomed(), !isChartFirst);
    isChartFirst ? TurnBattleChat() : press('m');
  }
  // With the windows gone, W has to reach the stick again.
  gHeldKeys = {'w'};
  battle.Pass(0.1f);
  EXPECT_TRUE(Joystick::IsHeld());
}

// Counts clicks, which come when a control is let go, while Presses counts it going down. A press
// that is broken off shows as the difference between them.
struct Clicks : Tracked {   // of a control
  explicit Clicks(const char* name) {
    SceneObject& control = *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name);
    EventListener::Get(control).onClick += {this, &Clicks::Hear};
  }
  void Hear(SceneObject&) { ++count; }
  int count = 0;
};

TEST(BattleScreen, WhatHeHasntLetGoIsntLaunchedAndBelowAQuestionHeOnlySteers) {
  Screened battle;
  Presses guns("CommonFire"), pressed("SkillFire1");
  Clicks launched("SkillFire1");
  // The key stays down over two frames, yet the guns' neighbour may count one press. It is still
  // down when the window loses the focus.
  PressKey('1');
  battle.Frame();
  battle.Frame();
  EXPECT_EQ(pressed.count, 1);
  gHeldKeys.clear();   // as the window does
  GameManager::OnApplicationFocus(false);
  battle.Pass(0.2f);
  EXPECT_EQ(launched.count, 0) << "the window has lost the focus";
  GameManager::OnApplicationFocus(true);
  for (const bool isStacked : {true, false}) {
    // The question comes up in two ways, by the back key or by asking straight away. The back key
    // at the end of the round closes either.
    isStacked ? GameManager::OnBackKey() : AskToQuit();
    battle.Pass(1);
    for (const int key : {int(SDLK_SPACE), int('1'), int('m')}) battle.Key(key);
    // The sum is still the one press from the beginning: nothing below the question has heard
    // these keys.
    EXPECT_EQ(guns.count + pressed.count, 1);
    EXPECT_FALSE(GetUI<BattleUILogic>().GetBattleMapLogic().IsMapZoomed());
    PressKey('w');
    battle.Pass(0.1f);
    EXPECT_TRUE(Joystick::IsHeld());
    ReleaseKey('w');
    GameManager::OnBackKey();
    battle.Pass(1);
  }
}

TEST(BattleScreen, AGamepadPointsOnTheChart) {
  constexpr int kA = 0, kY = 3;
  Screened battle;
  Open<BattleUILogic>();
  battle.Pass(0.5f);
  // The connector is made anew here, so that it works with this battle's screen and not with one
  // from before.
  TSingleton<InputUIConnector>::Reset();
  InputUIConnector::Instance();
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  // Holds a state for a while, then lets go of everything and waits, so that the next press is a
  // new one.
  const auto hold = [&](const GamepadState& state, float seconds) {
    pad.Update(state);
    battle.Pass(seconds);
    pad.Update({});
    battle.Pass(0.5f);
  };
  const auto press = [&](int button) {
    GamepadState state;
    state.buttons[button] = true;
    hold(state, 0.1f);
  };
  press(kA);
  GetUI<BattleUILogic>().GetBattleMapLogic().TurnMap();
  battle.Pass(1);
  const glm::vec3 begin = battle.Node("PadPoint").position;
  hold({.rightStick = {1, 0}}, 0.2f);
  // The right stick moves the point on the chart instead of the view while the chart is open.
  EXPECT_GT(battle.Node("PadPoint").position.x, begin.x + 20);
  press(kA);
  // A marks the place under the point, so both must have the same x.
  EXPECT_TRUE(battle.Node("PosNotice").IsActive());
  EXPECT_NEAR(battle.Node("PosNotice").position.x, battle.Node("PadPoint").position.x, 1);
  // Y sends the ship to the marked place by herself.
  press(kY);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveToTarget);
  TSingleton<InputUIConnector>::Reset();
  TSingleton<InputBattleConnector>::Reset();
  TSingleton<InputManagerCompat>::Reset();   // those listen to this
}

TEST(BattleScreen, TheLeverKeepsTheShipGoing) {
  Screened battle;
  // One tap is enough: nothing is held during the three seconds in which she gathers speed.
  battle.Tap("MoveF");
  battle.Pass(3);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveFrontFull);
  EXPECT_GT(battle.Own().GetShipMoveSpeed(), 1);
  EXPECT_EQ(battle.Node("MoveF").Get<Sprite>()->spriteName, "speedstep/on");
}

TEST(BattleScreen, AHeldTriggerFiresOnWhereverThePlayerLooks) {
  // Two numbers for two fingers, so that the one on the trigger and the one on the view are told
  // apart.
  constexpr int kTrigger = 81, kView = 83;
  Screened battle;
  const auto fire = ClickPoint(battle.Node("CommonFire"));
  ASSERT_TRUE(fire);
  PointerDown(kTrigger, *fire);
  // The guns come round and fire for the first time, so that each look below starts from steady
  // fire.
  battle.Pass(12);
  for (int look = 0; look < 6; ++look) {
    const std::size_t before = battle.Sent<TCM_ATTACK>().size();
    PointerDown(kView, {0, 60});
    for (int step = 1; step <= 30; ++step) {
      // Looks go by turns 300 to the right and 360 to the left in thirty steps, and may pass over
      // controls while the trigger stays held.
      PointerMoved(kView, {step * (look % 2 ? -12.f : 10.f), 60});
      battle.Pass(0.05f);
    }
    PointerUp(kView, {300, 60});
    // Filling the bar anew must not let go of the finger on the trigger.
    GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();   // as news of skills do
    battle.Pass(15);
    // The count is taken before the view turns, so each look has to bring more than two salvos of
    // its own.
    EXPECT_GT(battle.Sent<TCM_ATTACK>().size(), before + 2) << look;
  }
  PointerUp(kTrigger, *fire);
}

TEST(BattleScreen, WhateverIsHeldStaysHeldWhenTheBarIsFilledAnew) {
  Screened battle;
  const auto torpedoes = battle.Own().ASkillManager().GetSkillByType(ST_TorpedoGroupSkill);
  ASSERT_TRUE(torpedoes);
  for (const char* key :
       {"SkillFire1", "SkillFire2", "SkillFire3", "SkillFire4", "SkillFire5", "SkillFire6", "SkillFire7"}) {
    // The torpedoes' place in the bar isn't fixed, so their key is found by the name it shows.
    if (battle.Text((std::string(key) + "/Name").c_str()) != torpedoes->SkillName()) continue;
    const auto held = ClickPoint(battle.Node(key));
    ASSERT_TRUE(held);
    PointerDown(0, *held);
    EXPECT_TRUE(torpedoes->bPressed);
    // The refill happens under the finger. The skill must stay pressed, and the finger's lifting
    // must still reach it, or it would hang pressed for good.
    GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();
    EXPECT_TRUE(torpedoes->bPressed);
    PointerUp(0, *held);
    EXPECT_FALSE(torpedoes->bPressed);
    return;
  }
  FAIL() << "torpedoes have no key";
}

TEST(BattleScreen, TheRuddersNeedleLeansToWhereKeysSteer) {
  Screened battle;
  battle.Tap("MoveF");
  battle.Pass(3);
  for (const auto [key, side] : {std::pair('a', 1), {'d', -1}}) {
    gHeldKeys = {key};
    battle.Pass(3);
    gHeldKeys = {};
    // The sine gives the side however the angle is told: 350 degrees and -10 both come out at
    // about -0.17. Multiplied by the side, both keys ask for a positive number.
    EXPECT_GT(std::sin(glm::radians(battle.Node("RotatePoint").Angles().z)) * side, 0.02f) << key;
  }
}

TEST(BattleScreen, TheRuddersNeedleStandsStraightOnceSheNoLongerTurns) {
  Screened battle;
  battle.Tap("MoveF");
  battle.Pass(3);
  gHeldKeys = {'a'};
  battle.Pass(3);
  gHeldKeys = {};
  battle.Pass(3);
  // A sine of 0.01 is little more than half a degree.
  EXPECT_NEAR(std::sin(glm::radians(battle.Node("RotatePoint").Angles().z)), 0, 0.01f);
}

TEST(BattleScreen, OfTwoFingersOnTheSeaTheOlderOneTurnsTheViewAgainWhenTheOtherLeaves) {
  Screened battle;
  const glm::vec2 sea{0, 120};
  // A control at this point would take the fingers for itself, and the view would have nothing to
  // do with them.
  ASSERT_FALSE(HasControlAt(sea));
  const auto turnsWith = [&](int finger, float x) {
    // Tells whether a finger's move turns the view. Moves go to a place counted from the start, so
    // finger 1 is sent to 60 the second time; at 30 it wouldn't have moved at all.
    const float before = battle.Own().GetViewRotation().y;
    PointerMoved(finger, sea + glm::vec2(x, 0));
    battle.Frame();
    return std::abs(battle.Own().GetViewRotation().y - before) > 0.1f;
  };
  for (const int finger : {1, 2}) {
    PointerDown(finger, sea);
    battle.Frame();
  }
  // The finger that came last has the view, so the older one moves without effect.
  EXPECT_FALSE(turnsWith(1, 30));
  EXPECT_TRUE(turnsWith(2, 30));
  PointerUp(2, sea);
  battle.Pass(0.2f);
  EXPECT_TRUE(turnsWith(1, 60));
  PointerUp(1, sea);
}

TEST(BattleScreen, AGamepadSailsAimsAndFires) {
  Screened battle;
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  PlayerShipController& own = battle.Own();
  // The state is told again before each frame of a twentieth of a second, so a held button stays
  // held for the whole time.
  const auto hold = [&](const GamepadState& state, float seconds) {
    for (; seconds > 0; seconds -= 0.05f) {
      pad.Update(state);
      battle.Frame();
    }
  };
  const auto button = [](int number) {
    GamepadState state;
    state.buttons[number] = true;
    return state;
  };
  // In the order of the gamepad's numbers, so R1 is 5 and L2 is 6.
  enum { A, B, X, Y, L1, R1, L2 };
  // The stick is pushed ahead twice with a pause between, and the ship then goes on at full speed
  // though nothing is held.
  for (int i = 0; i < 2; ++i) {
    hold({.leftStick = {0, 1}}, 0.2f);
    hold({}, 0.1f);
  }
  EXPECT_EQ(own.AutoMoveType(), AutoMove_MoveFrontFull);
  hold({}, 5);
  // The stick and the cross must both steer. The five seconds after each turn let the rudder come
  // back, and three more show that her heading rests.
  for (const GamepadState& toStarboard : {GamepadState{.leftStick = {1, 0}}, GamepadState{.dpad = {1, 0}}}) {
    const float before = own.GetBodyRotation().y;
    hold(toStarboard, 3);
    EXPECT_GT(own.GetBodyRotation().y, before + 3);
    hold({}, 5);
    const float after = own.GetBodyRotation().y;
    hold({}, 3);
    EXPECT_NEAR(own.GetBodyRotation().y, after, 1) << "the rudder is amidships again";
  }
  const float view = own.GetViewRotation().y;
  hold({.rightStick = {1, 0}}, 1);
  hold({}, 1);
  // The difference is brought near zero first, since the view may have passed the end of the
  // circle.
  EXPECT_GT(Near(own.GetViewRotation().y - view, 0), 15);
  hold(button(L2), 0.1f);
  hold({}, 0.5f);
  EXPECT_TRUE(own.GetCamFollow()->CameraKickoffMode());
  own.Player().SetCurFiringRange(100);
  // Six seconds bring the turrets round to the new view. Without them the trigger might find no
  // gun that bears.
  hold({}, 6);
  // What was sent before is forgotten, so a message found below comes from this press.
  battle.ForgetSent();
  hold(button(R1), 2);
  hold({}, 0.1f);
  EXPECT_FALSE(battle.Sent<TCM_ATTACK>().empty());
}

TEST(BattleScreen, AtTheFlakGunsTheSameKeysFireAndLookThrough) {
  Screened battle;
  struct Ear : Tracked {
    // Writes names in the order they are heard, with " up " after one that is let go. One string
    // thus shows the order and that nothing else was pressed.
    void Hear(SceneObject& control, bool isDown) { heard += control.name + (isDown ? " " : " up "); }
    std::string heard;
  } ear;
  // The main guns' controls are listened to as well, so that a key which still reached them would
  // show in the text.
  for (const char* control : {"CommonFire", "CamZoom", "AntiAircraftGunFire", "AntiAircraftZoom"})
    EventListener::Get(battle.Node(control)).onPress += {&ear, &Ear::Hear};
  // The two sets of buttons are swapped by hand, as if the player had gone to the flak guns.
  battle.Node("MainBattleButtons").SetActive(false);
  battle.Node("AntiAircraftGunButtons").SetActive(true);
  battle.Node("AntiAircraftGunFireNode").SetActive(true);
  for (const int key : {int(SDLK_SPACE), int(SDLK_LSHIFT)}) {
    gHeldKeys = {key};
    battle.Frame();
    gHeldKeys = {};
    battle.Frame();
  }
  EXPECT_EQ(ear.heard, "AntiAircraftGunFire AntiAircraftGunFire up AntiAircraftZoom AntiAircraftZoom up ");
}

TEST(BattleScreen, AFortressLeavesHerOnlyTheRudder) {
  Screened battle;
  for (const bool holds : {true, false}) {
    // The call names the base class, so whatever the player's own class adds to it is passed over.
    // The screen has to notice the flag by itself.
    battle.Own().ActorController::UpdateNetFlags({{kWaterFortressStop, holds}});   // nobody told the screen
    battle.Pass(0.2f);
    EXPECT_EQ(battle.Node("MoveF").IsActive(), !holds);
    EXPECT_TRUE(battle.Node("RotateLeft").IsActive());
  }
}

TEST(BattleScreen, ARudderThatWasHeldWhenSheSankIsFreeAfterwards) {
  Screened battle;
  const auto rudder = ClickPoint(battle.Node("RotateRight"));
  ASSERT_TRUE(rudder);
  PointerDown(0, *rudder);
  battle.Pass(1);
  EXPECT_EQ(battle.Node("RotateRight").Get<Sprite>()->spriteName, "rudder/righton");
  // She sinks with the finger still down, and it is lifted only while she is gone. The button
  // mustn't come back as if it were held.
  battle.Own().OnDie();
  battle.Pass(1);
  PointerUp(0, *rudder);
  battle.Pass(1);
  battle.Own().OnRevive(true, 0);
  battle.Pass(1);
  EXPECT_EQ(battle.Node("RotateRight").Get<Sprite>()->spriteName, "rudder/right");
}

TEST(BattleScreen, OneFingerLiftedLeavesTheRudderToTheOther) {
  Screened battle;
  const auto left = ClickPoint(battle.Node("RotateLeft")), right = ClickPoint(battle.Node("RotateRight"));
  ASSERT_TRUE(left && right);
  PointerDown(0, *left);
  battle.Pass(0.2f);
  // The second finger takes the rudder over while the first is still down, so lifting the first
  // must not put the rudder amidships.
  PointerDown(1, *right);
  battle.Pass(0.2f);
  PointerUp(0, *left);
  battle.Pass(4);
  EXPECT_EQ(battle.Node("RotateRight").Get<Sprite>()->spriteName, "rudder/righton");
  PointerUp(1, *right);
  battle.Pass(0.2f);
  EXPECT_EQ(battle.Node("RotateRight").Get<Sprite>()->spriteName, "rudder/right");
}

TEST(BattleScreen, AFingerThatTurnsTheViewPassesOverTheStick) {
  Screened battle(true);
  const glm::vec2 middle = PlaceOnScreen(battle.Node("JoyStickDir"));
  // The finger goes down on open sea and belongs to the view from then on. Coming to the stick
  // later mustn't give it the stick.
  PointerDown(3, {0, 60});
  battle.Pass(0.1f);
  PointerMoved(3, middle + glm::vec2(0, 50));
  battle.Pass(0.1f);
  EXPECT_FALSE(Joystick::IsHeld());
  PointerUp(3, middle);
  battle.Pass(0.1f);
}

TEST(BattleScreen, TheChartShowsShipsWhereTheyAre) {
  Screened battle;
  const auto size = MapSetter::Instance()->MapSize;
  // The sea's x and z become the chart's x and y, and the height of 3 is dropped. The edge of the
  // sea falls on 125, the edge of the chart.
  const glm::vec3 corner = BattleMapLogic::OnMap({size, 3, -size});
  EXPECT_EQ(corner, glm::vec3(125, -125, 0));
}

TEST(BattleScreen, ItTellsWhoWasSunk) {
  Screened battle;
  // Index is the one who sank, BeKilledIndex the one who sank her: the player gets the praise and
  // the enemy stands as the loser.
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1, .BulletType = 3});
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Text("BufferItem0/Loser"), "foe");
  EXPECT_EQ(battle.Node("BufferItem0/BIcon").Get<Sprite>()->spriteName, "torpedo");
  EXPECT_TRUE(battle.Node("WinDeathInfo/Offset").IsActive());
  battle.Pass(8);
  EXPECT_FALSE(battle.Node("BufferItem0").IsActive());
}

TEST(BattleScreen, FlagsFillAndAreCalmOnceTheyAreTaken) {
  Screened battle;
  // Reads the first sprite called Fill. Without one the answer is -1, which no check below would
  // accept.
  const auto filled = [&] {
    for (auto& sprite : battle.Node("DieFlagTimeGrid").GetBelow<Sprite>())
      if (sprite->Object().name == "Fill") return sprite->fillAmount;
    return -1.f;
  };
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 70, .TimeCount = 10000, .CampID = 2, .progress = 3000, .BelongCampID = 1});
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 71, .TimeCount = 10000});
  battle.Pass(2);
  // From 0.3, two seconds of the ten that the zone needs add 0.2.
  EXPECT_NEAR(filled(), 0.5f, 0.05f);
  // The owner's own update tells 9000, but the bar must not jump to 0.9. It goes on from 0.5 to
  // 0.6 in the second that follows.
  const TSM_FLAG_UPDATE holder{.UnitIndex = 70, .CampID = 1, .progress = 9000};
  battle.Receive(holder);
  battle.Pass(1);
  EXPECT_NEAR(filled(), 0.6f, 0.05f) << "his being there takes nothing, and stops nobody";
  battle.Receive(TSM_FLAG_BELONG{.UnitIndex = 70, .CampID = 2});
  battle.Pass(0.2f);
  EXPECT_EQ(filled(), 0);
  // Camp 2 owns the zone by now, so its progress of 4000 is no threat and must leave the bar
  // empty.
  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 70, .CampID = 2, .progress = 4000});
  battle.Pass(0.2f);
  EXPECT_EQ(filled(), 0);
  EXPECT_EQ(Battle().GetArenaFlag().GetCampFlag(70)->Progress(), 0);
}

TEST(BattleScreen, BuffsOfOneKindShareAnIconAndStayAsTheyAre) {
  StdBuffer longer{}, latest{};
  longer.id = 1;
  longer.dopiletype = 1;
  latest.id = 2;
  latest.dopiletype = 0;
  List<BuffView> list;
  // Kind 1 adds the times, 5 and 3 to 8, and kind 0 takes the later one, so 9 gives way to 4.
  Merge(list, longer, 5, 1);
  Merge(list, longer, 3, 2);
  Merge(list, latest, 9, 1);
  Merge(list, latest, 4, 1);
  ASSERT_EQ(list.size(), 2);
  EXPECT_EQ(list[0].seconds, 8);
  EXPECT_EQ(list[0].layers, 2);
  EXPECT_EQ(list[1].seconds, 4);
  for (const int kind : {0, 3}) {   // the latest says in how many layers
    latest.dopiletype = kind;
    // Five layers and then one must leave one, neither the sum nor the larger number.
    Merge(list, latest, 4, 5);
    Merge(list, latest, 4, 1);
    EXPECT_EQ(list[1].layers, 1) << kind;
  }
  latest.Piletype = 2;   // each alone
  for (const bool hasPanel : {true, false}) {
    // In the panel these too share an entry, so the list stays at 2. Outside it this one gets its
    // own and makes 3.
    Merge(list, latest, 7, 1, hasPanel);
    EXPECT_EQ(list.size(), hasPanel ? 2 : 3);
  }
}

TEST(BattleScreen, CountdownsHaveADecimalBelowTenSeconds) {
  // From ten seconds on the fraction is cut off, below it the first decimal is rounded. What would
  // read 0.0 shows nothing.
  EXPECT_EQ(BattleSkillButton::CountdownText(12.9f), "12");
  EXPECT_EQ(BattleSkillButton::CountdownText(7.26f), "7.3");
  EXPECT_EQ(BattleSkillButton::CountdownText(0.005f), "");
}

TEST(BattleScreen, TheMicrophoneOpensInTheChannelOfThePlayersSide) {
  Screened battle;
  BattleSkillLogic& bar = GetUI<BattleUILogic>().GetBattleSkillLogic();
  Datas<Arena>().ArenaLoadingInfo->battle_id = "b7";
  GameQuality::RealVoice.Set(true);
  bar.CheckVoiceRecord();
  battle.Pass(0.1f);
  // The channel's name is the battle's id and the player's camp, so the two sides of one battle
  // don't hear each other.
  EXPECT_EQ(LiveVoice::ChannelName(), "b7-1");
  battle.Tap("VoiceButton");
  battle.Pass(0.1f);
  EXPECT_TRUE(LiveVoice::IsMicOpen());
  GameQuality::RealVoice.Set(false);
  bar.CheckVoiceRecord();
  // Turning the setting off and checking again must leave the channel as well as hide the button.
  EXPECT_FALSE(LiveVoice::IsInChannel());
  EXPECT_FALSE(battle.Node("VoiceButton").IsActiveInHierarchy());

  LiveVoice::SDKMuteAllRemoteAudioStreams(true);
  GameQuality::RealVoice.Set(true);   // as the next battle finds it
  bar.CheckVoiceRecord();
  EXPECT_EQ(LiveVoice::ChannelName(), "b7-1");
  EXPECT_TRUE(LiveVoice::IsMicOpen()) << "he left it open";
  GameQuality::RealVoice.Set(false);
  bar.CheckVoiceRecord();
}

TEST(BattleScreen, AFriendsVoiceAndHisChatAreMutedApart) {
  Screened battle;
  battle.AddShip(3, 1, "ann", 11010, {0, 0, 80});
  GameQuality::RealVoice.Set(true);
  Open<BattleRankListLogic>();
  battle.Pass(0.5f);
  const auto& screen = GetUI<BattleRankListLogic>();
  // The order of the two friends in the list isn't fixed. If ann isn't in the first row she is in
  // the second, and line picks it by !isFirst.
  const bool isFirst = GetUIGameObject(CellOf(screen, "TeamGrid", 0), "Name")->Get<Label>()->text == "ann";
  const auto line = [&](const char* node) { return GetUIGameObject(CellOf(screen, "TeamGrid", !isFirst), node); };
  const auto isChatShut = [] { return ValueAt(Datas<ChatBlacklists>().BattleShieldPlayerInfo, std::string("ann")); };
  // The first touch silences her voice and must leave the chat open. The two that follow give the
  // voice back and shut the chat, so each is seen to change without the other.
  Touch(line("Voice"));
  battle.Pass(0.6f);
  EXPECT_FALSE(LiveVoice::CheckPlayerIsListenOpen(GetPlayerVoiceId("ann")));
  EXPECT_FALSE(isChatShut());
  Touch(line("Voice"));
  Touch(line("Shield"));
  battle.Pass(0.6f);
  EXPECT_TRUE(LiveVoice::CheckPlayerIsListenOpen(GetPlayerVoiceId("ann")));
  EXPECT_TRUE(isChatShut());
  // In this mode an enemy isn't heard, so his row offers nothing to silence.
  EXPECT_FALSE(GetUIGameObject(CellOf(screen, "EnemyGrid", 0), "Voice")->IsActive());
  GameQuality::RealVoice.Set(false);
  // Clearing the screens ends what was shut for this battle alone.
  GameManager::UIManager().ClearAllUI();
  EXPECT_FALSE(isChatShut()) << "the battle is over";
}

TEST(BattleScreen, AmongGhostsWhoeverIsHeardCanBeSilenced) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Zombie);
  const auto foe = Battle().GetCampPlayers(false)[0]->Role;
  // Both marks are set before the list is opened, which then shows them by a sprite and a sign.
  foe->zombie_type = 1;
  foe->Elite = 1;
  GameQuality::RealVoice.Set(true);
  Open<BattleRankListLogic>();
  battle.Pass(0.5f);
  const auto line = [](const char* node) {
    return GetUIGameObject(CellOf(GetUI<BattleRankListLogic>(), "EnemyGrid", 0), node);
  };
  EXPECT_EQ(line("ShipMark")->Get<Sprite>()->spriteName, "beast");
  EXPECT_TRUE(line("ShipElite")->IsActive());
  // Unlike in the usual battle, an enemy's row has a voice button in this mode.
  Touch(line("Voice"));
  battle.Pass(0.1f);
  EXPECT_FALSE(LiveVoice::CheckPlayerIsListenOpen(GetPlayerVoiceId(foe->RoleID)));
  // The switch is shared by the whole program, so it is put back below. The open list has to
  // follow it without being opened again.
  gSwitches.IsReView = true;
  battle.Pass(0.6f);
  EXPECT_FALSE(line("Voice")->IsActive()) << "a store looks at the client";
  gSwitches.IsReView = false;
  GameQuality::RealVoice.Set(false);
}

TEST(BattleScreen, PraiseStandsClearOfTheSight) {
  Screened battle;
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1, .BulletType = 3});
  battle.Pass(0.1f);
  const float praise = PlaceOnScreen(battle.Node("WinDeathInfo/Offset")).y,
              sight = PlaceOnScreen(battle.Node("CamViewCollimation")).y;
  EXPECT_GT(std::abs(praise - sight), 100);
}

TEST(BattleScreen, NamesAreReadAsTheyWereWritten) {
  Screened battle;
  battle.AddShip(3, 1, AsWritten(kStrange), 11010, {0, 0, 80});
  battle.AddShip(4, 2, AsWritten(kStrange), 11010, {-60, 0, 80});
  // An enemy stays hidden until she is reported, and without that no name would float over unit 4.
  for (const std::uint32_t unit : {3, 4}) battle.Receive(TSM_SHIP_APPEAR{.Index = unit, .Position = Coordinate3D{}});
  battle.Receive(TSM_QUICK_VOICE{.RoleIndex = 3, .VoiceSerial = std::uint32_t(BattleQuickVoice::Lines()[0].effect)});
  battle.Receive(TSM_DIE{.Index = 4, .BeKilledIndex = 3});
  battle.Pass(0.5f);
  const SceneObject& screen = *GetUI<BattleUILogic>().GetGameObject();
  EXPECT_GE(ExpectAsWritten(screen), 4) << "over both ships, who sank whom, who speaks";
  Open<BattleRankListLogic>();
  battle.Pass(0.5f);
  // Each of the two ships stands once in the list.
  EXPECT_EQ(ExpectAsWritten(*GetUI<BattleRankListLogic>().GetGameObject()), 2);
}

// Each control's place on the screen.
static std::string Places() {
  // Gathers the controls' names and places in one text, so that two moments can be compared at
  // once and a failure shows which control has moved. Rounding to whole units keeps tiny
  // differences out.
  std::string places;
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), row->nodeName);
    if (!node) continue;   // of royales
    const glm::vec2 place = PlaceOnScreen(*node);
    places += Format("{0} {1} {2}\n", row->nodeName, int(std::lround(place.x)), int(std::lround(place.y)));
  }
  return places;
}

TEST(BattleScreen, ControlsAreBackAfterWindowsOverThem) {
  Screened battle;
  const std::pair<int, int> usual{1280, 720}, other{1024, 768};
  const auto resize = [&](std::pair<int, int> size) {
    SetScreenSize(size.first, size.second);
    battle.Pass(0.5f);
  };
  resize(other);
  // The places are noted once for each size before any window opens. What comes after the windows
  // must match the one for the size then in force.
  const std::string inOther = Places();
  resize(usual);
  const std::string before = Places();
  for (const bool isRankFirst : {true, false})
    for (const bool staysOther : {true, false}) {
      SCOPED_TRACE(Format("{0} {1}", isRankFirst, staysOther));
      Open<BattleRankListLogic>();
      battle.Pass(0.5f);
      Open<BattleSettingUILogic>();
      battle.Pass(0.5f);
      // The size changes while both windows lie over the controls, and in half of the rounds
      // changes back before they close.
      resize(other);
      if (!staysOther) resize(usual);
      // The windows are listed in the order of closing, which the next line may turn round.
      List<UIBase*> windows{&GetUI<BattleRankListLogic>(), &GetUI<BattleSettingUILogic>()};
      if (!isRankFirst) std::swap(windows[0], windows[1]);
      for (UIBase* window : windows) {
        window->OnClose();
        battle.Pass(0.5f);
      }
      EXPECT_EQ(Places(), staysOther ? inOther : before);
      resize(usual);
    }
}

// The box comes up in the middle of the fight.
TEST(BattleScreen, AReturnForDiamondsIsPaidOnlyByWhoeverHasSeenIt) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Moba);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 29});
  battle.Pass(1);   // the offer comes later than the box
  battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 28, .support_price = 50, .price_type = 1, .canbuy_flag = true});
  const auto offer = [] { return ReachPoint(CellOf(GetUI<BattleUILogic>(), "Relive/Offers", 0)); };
  // The offer's place is asked for anew at each touch, since it may move or be made again between
  // taps.
  const auto tap = [&] {
    PointerDown(0, *offer());
    PointerUp(0, *offer());
    battle.Pass(0.1f);
  };
  battle.Pass(0.1f);
  // Five taps take half a second, too soon after the offer came for anybody to have read it.
  for (int i = 0; i < 5; ++i) tap();
  EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 0u);
  // Up to ten more taps give it another second. The loop ends with the first message, so tapping
  // meanwhile must not start the wait again.
  for (int i = 0; i < 10 && battle.Sent<TCM_RELIVE>().empty(); ++i) tap();
  EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 1u) << "tapping on holds nobody back";
}

TEST(BattleScreen, WhoGoesOnWithHisGamepadAsSheSinksBuysNothing) {
  // The first button is A.
  const GamepadState a{.buttons = {true}}, stick{.leftStick = {1, 0}}, both{.buttons = {true}, .leftStick = {1, 0}};
  // At the quick pace the five presses take one second, at the slow one 3.5. Neither may buy
  // anything while the player still goes on as before.
  for (const float pace : {0.2f, 0.7f}) {   // seconds a press
    SCOPED_TRACE(pace);
    Screened battle;
    TSingleton<InputUIConnector>::Reset();
    InputUIConnector::Instance();
    const auto play = [&](const GamepadState& state, float seconds) {
      for (; seconds > 0; seconds -= 0.05f) {
        TSingleton<InputManagerCompat>::GetInstance().Update(state);
        battle.Frame();
      }
    };
    const auto press = [&](const GamepadState& state) {
      play(state, pace / 2);
      play({}, pace / 2);
    };
    Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Moba);
    // A button and the stick are already held as she sinks, and the presses that follow are the
    // same ones he fought with.
    play(both, 0.1f);
    battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
    battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 29, .support_price = 50, .price_type = 1, .canbuy_flag = true});
    for (int i = 0; i < 5; ++i) press(both);
    EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 0u);
    // A rest of more than a second ends the old play. After it A alone still buys nothing, then
    // the stick chooses the offer and A takes it.
    play({}, 1.1f);
    press(a);
    EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 0u) << "he hasn't chosen it";
    press(stick);
    press(a);
    EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 1u);
    // The two connectors go first and the manager they use last, so the next pace starts with new
    // ones.
    TSingleton<InputUIConnector>::Reset();
    TSingleton<InputBattleConnector>::Reset();
    TSingleton<InputManagerCompat>::Reset();
  }
}

TEST(BattleScreen, WhoTurnsTheViewByKeysChoosesNoReturn) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Moba);
  // This turn of the view comes before she sinks, so the two presses after it count as going on
  // with it.
  battle.Key(SDLK_RIGHT);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 29, .support_price = 50, .price_type = 1, .canbuy_flag = true});
  for (int i = 0; i < 2; ++i) battle.Key(SDLK_RIGHT);
  // Return opens the chat here. Had an arrow chosen the offer, it would have bought it instead.
  battle.Key(SDLK_RETURN);   // to tell what he thinks of it
  EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), 0u);
  battle.Key(SDLK_ESCAPE);
  battle.Pass(1);
  // Nothing may be chosen yet, neither by the arrows from before nor by closing the chat.
  EXPECT_FALSE(gKeyFocus);
  battle.Key(SDLK_RIGHT);
  EXPECT_TRUE(gKeyFocus) << "after a pause he chooses";
}

TEST(BattleScreen, SunkHelpersCanBeBoughtBackWhileThePlayerFightsOn) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_WorldBoss);
  battle.AddShip(3, 1, "helper", 11010, {40, 0, 0});
  const auto offers = [] { return GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "HelpersReturn"); };
  const TSM_RELIVE_INFO_WORLDBOSS told{.die_aicount = 1, .residue_count = 2, .residue_aicount = 2, .residue_type = 4};
  battle.Receive(told);
  battle.Pass(0.2f);
  // The message already counts one helper as lost, but no offer may show while ship 3 is still
  // there.
  EXPECT_TRUE(std::ranges::none_of(offers()->Children(), &SceneObject::IsActive)) << "she is afloat";
  battle.Receive(TSM_DIE{.Index = 3, .BeKilledIndex = 2});
  // The same message is told again, and now that she has sunk it must bring the offer.
  battle.Receive(told);
  battle.Pass(1);
  Touch(&CellOf(GetUI<BattleUILogic>(), "HelpersReturn", 0));
  ASSERT_EQ(battle.Sent<TCM_RELIVE_WORLDBOSS>().size(), 1u);
  EXPECT_EQ(battle.Sent<TCM_RELIVE_WORLDBOSS>()[0].Relivetype, 1u);
  battle.Pass(1);
  TSM_RELIVE_INFO_WORLDBOSS dearer = told;
  // Two lost helpers instead of one change the offer under the player's finger.
  dearer.die_aicount = 2;
  battle.Receive(dearer);
  battle.Pass(0.2f);
  const auto offer = ReachPoint(CellOf(GetUI<BattleUILogic>(), "HelpersReturn", 0));
  // The first tap must leave the count at 1. The second comes a second later, when the new price
  // has been seen, and is sent.
  for (const std::size_t sent : {1, 2}) {   // at first he has read the lower price
    PointerDown(0, *offer);
    PointerUp(0, *offer);
    EXPECT_EQ(battle.Sent<TCM_RELIVE_WORLDBOSS>().size(), sent);
    battle.Pass(1);
  }
}

TEST(BattleScreen, AReturnThatWasRefusedIsOfferedAgain) {
  Screened battle;
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  // The offer has been used once when the second message comes. It must be open again then, or a
  // player whose wish was refused would wait out the full time.
  for (std::size_t asked = 1; asked <= 2; ++asked) {   // the server tells the time anew
    battle.Receive(TSM_RELIVE_CD{.time = 0, .ForceTime = 20});
    // The offer may be taken at once as far as time goes, but a second passes first, so that the
    // touch isn't held to be one from before it appeared.
    battle.Pass(1);
    Touch(&CellOf(GetUI<BattleUILogic>(), "Relive/Offers", 0));
    battle.Pass(0.3f);
    EXPECT_EQ(battle.Sent<TCM_RELIVE>().size(), asked);
  }
}
