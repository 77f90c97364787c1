// What has happened is read from the picture alone: what stops a ship, whom the player hits, what hurts him.
#include <cmath>

#include "battle/control/battle_events.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_types.h"
#include "battle/weapons/traverse.h"
#include "core/doors/toasts.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/battle_screen.h"
#include "ui/gamepad/light.h"
#include "ui/hud/HUDContent.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// A battle screen that can be asked what a player is able to read on it. Text counts only if its
// label is active and within the height of the screen, and the own ship is placed by a message as
// the server would do it.
struct Watched : Screened {
  // Gives the text a known form, name first and weapon in brackets, which the tests on sinking
  // compare with.
  Watched() { SetLocalText("ID_Battle_WithWeapon", "{0} ({1})"); }
  // An active label may still have been moved off the screen. Heights count from the middle, so
  // 360 either way is the edge; the width isn't looked at.
  static bool IsSeen(const Label& label) {
    return label.Object().IsActiveInHierarchy() && std::abs(PlaceOnScreen(label.Object()).y) < 360;
  }
  // The box of the letters, which may be narrower than that of the label. Text that isn't
  // left-aligned is taken as centred: 40 wide in a box from 0 to 100, it reaches from 30 to 70.
  static Bounds Printed(const Label& label) {
    const Bounds box = BoundsOnScreen(label.Object());
    const float width = label.PrintedSize().x;
    const float left = label.alignment == Label::Align::Left ? box.left : box.Centre().x - width / 2;
    return {left, box.bottom, left + width, box.top, false};
  }
  // The whole text of a label has to match; a part of it isn't enough.
  bool IsRead(const char* panel, const std::string& text) {
    return std::ranges::any_of(Node(panel).GetBelow<Label>(),
                               [&](auto& label) { return label->text == text && IsSeen(*label); });
  }
  // Only x and z are sent, so the height of the place is dropped.
  void Lie(glm::vec3 place, int heading) {
    Receive(TSM_RESET_POSITION{
        .Index = 1, .position_x = place.x, .position_z = place.z, .Orientation = std::uint32_t(heading)});
  }
};
}

TEST(AtAGlance, WhoeverIsStoppedReadsWhyAndTheWayOut) {
  struct Case {
    glm::vec3 place;
    int heading;
    const char *gear, *out, *text;
  };
  // The same shore gives two texts: heading 90 with MoveF puts the bow on it, heading 270 with
  // MoveB the stern. The way out is the opposite gear each time.
  for (const Case& one : {Case{{140, 0, 0}, 90, "MoveF", "MoveB", "ID_Battle_Aground"},
                          {{140, 0, 0}, 270, "MoveB", "MoveF", "ID_Battle_AgroundAstern"},
                          {{-75, 0, 5}, 270, "MoveF", "MoveB", "ID_Battle_ShipInTheWay"},
                          {{390, 0, 200}, 90, "MoveF", "MoveB", "ID_Battle_SeaEnds"}}) {
    SCOPED_TRACE(one.text);
    Watched battle;
    battle.Lie(one.place, one.heading);
    const auto isTold = [&] { return battle.IsRead("WarningGrid", Localise(one.text)); };
    const auto glows = [&](const char* gear) { return battle.Node((gear + std::string("/Glow")).c_str()).IsActive(); };
    EXPECT_FALSE(isTold());
    battle.Tap(one.gear);
    // Forty seconds let her reach the obstacle from each of these places and come to rest against
    // it.
    battle.Pass(40);
    EXPECT_TRUE(isTold());
    EXPECT_TRUE(glows(one.out));
    EXPECT_FALSE(glows(one.gear));
    battle.Tap(one.out);
    battle.Pass(8);
    EXPECT_FALSE(isTold()) << "she moves";
    EXPECT_FALSE(glows(one.out));
  }
}

TEST(AtAGlance, WhoeverHasTurnedAtTheEdgeIsSentAhead) {
  Watched battle;
  battle.Lie({390, 0, 200}, 90);
  battle.Tap("MoveF");
  battle.Pass(40);
  ASSERT_TRUE(battle.Node("MoveB/Glow").IsActive());
  // She is turned on the spot, without a touch on the controls. Her bow now points back into the
  // sea, so the glow has to change over by itself.
  battle.Own().GetActorBody()->SetAngles({0, 270, 0});
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Node("MoveF/Glow").IsActive());
}

TEST(AtAGlance, WhoeverIsShutInBetweenShoreAndShipIsToldToTurnAndGetsFree) {
  Watched battle;
  const auto isTold = [&](const char* text) { return battle.IsRead("WarningGrid", Localise(text)); };
  battle.Lie({140, 0, 0}, 90);
  battle.Tap("MoveF");
  battle.Pass(40);
  const glm::vec3 shore = battle.Own().GetPosition();
  // She heads along x with the shore before her, so less x is astern. A ship at 1.2 times her own
  // size behind her leaves neither gear a way out.
  battle.Ship(2)->SetPosition(shore - glm::vec3(battle.Own().GetBodySize() * 1.2f, 0, 0));
  battle.Pass(1);
  battle.Ship(2)->SetRotation({0, 90, 0});
  // Both gears are tried, since the advice to turn has to stay whichever way she pushes, and
  // neither single obstacle may be named in its place.
  for (const char* gear : {"MoveB", "MoveF"}) {
    battle.Tap(gear);
    battle.Pass(20);
    EXPECT_TRUE(isTold("ID_Battle_ShutIn")) << gear;
    EXPECT_FALSE(isTold("ID_Battle_Aground") || isTold("ID_Battle_ShipInTheWay"));
    EXPECT_TRUE(battle.Node("RotateLeft/Glow").IsActive());
  }
  const auto left = ClickPoint(battle.Node("RotateLeft"));
  ASSERT_TRUE(left);
  // The pointer stays down for twenty seconds, as she has to keep turning; a Tap would let go at
  // once.
  PointerDown(0, *left);
  battle.Pass(20);
  PointerUp(0, *left);
  battle.Pass(4);
  EXPECT_FALSE(isTold("ID_Battle_ShutIn"));
  battle.Tap("MoveF");
  battle.Pass(10);
  // Getting free means more than a text that is gone: she has to be farther from where she was
  // stuck than her own size.
  EXPECT_GT(glm::distance(battle.Own().GetPosition(), shore), battle.Own().GetBodySize());
}

TEST(AtAGlance, WhoeverWasStoppedByAShipWaitsForANewOrder) {
  // An order by gear and one to sail to a place have to end alike when a ship stops her.
  for (const bool sailsToAPlace : {false, true}) {
    Watched battle;
    battle.Lie({-75, 0, 5}, 270);
    if (sailsToAPlace)
      battle.Own().SetAutoMoveToTargetPosition({-300, 0, 5});
    else
      battle.Tap("MoveF");
    battle.Pass(40);
    ASSERT_EQ(battle.Own().HeldBy(), Obstacle::Ship);
    EXPECT_TRUE(battle.IsRead("WarningGrid", Localise("ID_Battle_ShipInTheWay")));
    // The order is dropped while she is held, not merely put off. That is why she lies still
    // below, even after the other ship has gone.
    EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
    const auto isTold = [&] { return battle.IsRead("WarningGrid", Localise("ID_Battle_StoppedByShip")); };
    EXPECT_FALSE(isTold());
    // With the obstacle away the warning changes: no longer what is in the way, but that she waits
    // for an order.
    battle.Ship(2)->SetPosition({-100, 0, 300});
    battle.Pass(8);
    EXPECT_LT(battle.Own().GetShipMoveSpeed(), 0.1f);
    EXPECT_TRUE(isTold());
    battle.Tap("MoveF");
    battle.Pass(8);
    EXPECT_GT(battle.Own().GetShipMoveSpeed(), 1);
    EXPECT_FALSE(isTold());
  }
}

TEST(AtAGlance, OnlyWhoseOrderASkillHasEndedReadsThatTheEngineStopped) {
  // With MoveS there is no way on her that the hold could end, so nothing may be told afterwards;
  // with MoveF there is.
  for (const char* gear : {"MoveF", "MoveS"}) {
    Watched battle;
    const auto isTold = [&] { return battle.IsRead("WarningGrid", Localise("ID_Battle_EngineStopped")); };
    battle.Tap(gear);
    battle.Pass(2);
    // The flag is set and later cleared as the server would do it. While it is set she is held,
    // and the text about the engine has to wait until it is gone.
    battle.Own().UpdateNetFlags({{kCantMove, true}});
    battle.Pass(2);
    EXPECT_FALSE(isTold()) << "she is held";
    battle.Own().UpdateNetFlags({{kCantMove, false}});
    battle.Pass(8);
    EXPECT_EQ(isTold(), gear == std::string("MoveF")) << gear;
    // Any gear counts as a new order and clears the text, even the one that leaves her lying.
    battle.Tap("MoveS");
    battle.Pass(1);
    EXPECT_FALSE(isTold()) << gear;
  }
}

TEST(AtAGlance, WhoeverIsSunkBesideAShipLiesStillOnceHeIsBack) {
  Watched battle;
  battle.Lie({-75, 0, 5}, 270);
  battle.Tap("MoveF");
  battle.Pass(40);
  ASSERT_EQ(battle.Own().HeldBy(), Obstacle::Ship);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(1);
  // She comes back in another place, heading away from where she was stopped. An order that had
  // outlived the sinking would now drive her off, and the speed would show it.
  battle.Lie({0, 0, 200}, 90);
  battle.Receive(TSM_RELIVE{.Index = 1});
  battle.Pass(8);
  ASSERT_FALSE(battle.Own().IsDie());
  EXPECT_LT(battle.Own().GetShipMoveSpeed(), 0.1f);
}

TEST(AtAGlance, WhoeverAimsAtAShipBehindLandReadsIt) {
  Watched battle;
  const auto isTold = [&] { return battle.IsRead("WarningGrid", Localise("ID_Battle_LandBetween")); };
  battle.Lie({150, 0, 0}, 0);
  battle.Receive(TSM_RESET_POSITION{.Index = 2, .position_x = 250});
  // Heading 90 looks along x, from 150 towards the other ship at 250, so that she becomes the
  // target though the land hides her.
  battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, 90, 0});
  battle.Pass(4);
  EXPECT_EQ(battle.Own().GetTarget().Get(), battle.Ship(2).Get());
  EXPECT_TRUE(isTold());
  // From here the line between the two no longer crosses the land, and the warning has to go.
  battle.Receive(TSM_RESET_POSITION{.Index = 2, .position_x = 200, .position_z = 90});
  battle.Pass(4);
  EXPECT_FALSE(isTold());
}

TEST(AtAGlance, NewsInTheMiddleNeverLieOnEachOther) {
  constexpr std::uint32_t kOurEngine = 1300018;
  Watched battle;
  const auto send = [](MsgCommand event, const Any& body) { GameManager::HandleMessage(MsgType_Arena, event, body); };
  send(MsgCmd_PlayerKillInfo, BattleDeathNotice{"me", "foe", true, 1});
  send(MsgCmd_NoticeMobaLocal, BattleKillNoticeData{2, "me"});
  int shown = 0;
  // Eighty frames of a tenth of a second make eight seconds. In each one the boxes of all that is
  // active are compared pair by pair, the sight among them.
  for (int frame = 0; frame < 80; ++frame) {
    // The wound comes half a second later, when the other news already has its place.
    if (frame == 5) battle.Receive(TSM_FIGHT_NOTICE{.NoticeID = kOurEngine});
    battle.Pass(0.1f);
    List<Bounds> taken;
    for (const char* name : {"InfoContent", "KillNoticeName", "Wound0", "CamViewCollimation"}) {
      SceneObject& news = battle.Node(name);
      // What is hidden takes no room, so news may give way by waiting.
      if (!news.IsActiveInHierarchy()) continue;
      const Bounds place = BoundsOf(news, *GetUI<BattleUILogic>().GetGameObject());
      for (const Bounds& other : taken) EXPECT_FALSE(Overlap(place, other)) << name << " in frame " << frame;
      taken.push_back(place);
    }
    // Adds one for each frame in which the name is shown. The 20 wanted below are two seconds, so
    // news that is put off for good fails too.
    shown += battle.Node("KillNoticeName").IsActiveInHierarchy();
  }
  EXPECT_GE(shown, 20) << "what gave way comes later";
}

TEST(AtAGlance, TheRangeStandsBelowTheRowOfWhomThePlayerAimsAt) {
  Watched battle;
  battle.Pass(2);
  const glm::vec2 sight = PlaceOnScreen(battle.Node("CamViewCollimation")),
                  range = PlaceOnScreen(battle.Node("CollimationUI/Distance"));
  // Heights grow upwards, so the range has to stand more than 50 below the sight.
  EXPECT_LT(range.y, sight.y - 50);
}

TEST(AtAGlance, PlatesOfShipsThatPassEachOtherNeverOverlap) {
  Watched battle;
  for (int i = 0; i < 5; ++i)
    battle.AddShip(10 + i, 1, Format("friend{0}", i), 11010, {20.f * i - 40, 0, 120 + 15 * i});
  battle.Pass(1);
  for (int frame = 0; frame < 60; ++frame) {
    for (int i = 0; i < 5; ++i) {
      // Each ship moves on by its own number every ten frames. In frames 10 to 19 the columns are
      // 0, 2, 4, 1, 3; in frames 40 to 49 i + 4 * i is a multiple of 5, and all stand in column 0.
      const int column = (i + frame / 10 * i) % 5;   // all of them in one at times
      battle.Ship(10 + i)->SetPosition({20.f * column - 40, 0, 120 + 15 * i});
    }
    battle.Pass(1 / 30.f);
    const List<Bounds> plates = HudPlaces::Around(battle.Node("LocalHUD")).Of(Floating::ShipBars);
    // Without this the test would also pass if the plates were simply hidden.
    ASSERT_GE(plates.size(), 3);
    List<Bounds> names;
    // Names are compared by their printed width, as the empty ends of two labels may cross without
    // harm.
    for (auto& label : battle.Node("LocalHUD").GetBelow<Label>())
      if (label->text.starts_with("friend") && battle.IsSeen(*label)) names.push_back(Watched::Printed(*label));
    for (std::size_t i = 0; i < names.size(); ++i)
      for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(Overlap(names[i], names[j])) << "in frame " << frame;
  }
}

TEST(AtAGlance, NamesAtSeaStandNearerToTheirOwnShipsThanToAnyOther) {
  constexpr int kFirst = 10, kCount = 12;
  constexpr float kUnsure = 30;   // a hull that lies aslant counts as the box round it
  Watched battle;
  // Twelve ships 16 apart, each turned 30 degrees further than the last, so that hulls are seen
  // from all sides.
  for (int i = 0; i < kCount; ++i)
    battle.AddShip(kFirst + i, 1, Format("friend{0}", i), 11010, {16 * i - 90, 0, 90}, 30 * i);
  // The hull is taken as 21 points along the keel, from half her size astern to half her size
  // ahead, at the waterline and at 0.3 of her height. Only in the middle is there one at 0.6;
  // elsewhere the third height repeats the first.
  const auto distance = [&](int unit, const Bounds& name) {   // from the middle of the name
    const ShipController& ship = *battle.Ship(unit);
    const glm::vec3 keel = AheadOf(*ship.GetActorBody()) * ship.GetBodySize() / 20.f;
    float least = 1e9f;
    for (int part = -10; part <= 10; ++part)
      for (const float height : {0.f, 0.3f, part == 0 ? 0.6f : 0}) {
        const glm::vec3 up{0, height * ship.MeshComponent()->GetBodyHeight(), 0};
        const glm::vec2 seen =
            PlaceInView(ActorController::GetCachedCamera(), ship.GetPosition() + keel * float(part) + up);
        // Sideways the distance runs from the middle of the name, but upwards from its nearest
        // edge: a point at height 90 below a name from 100 to 120 is 10 away, and one at 110 is
        // level with it.
        least = std::min(least, glm::distance(seen, {name.Centre().x, glm::clamp(seen.y, name.bottom, name.top)}));
      }
    return least;
  };
  int read = 0;
  for (int frame = 0; frame < 90; ++frame) {
    for (int i = 0; i < kCount; ++i)   // they pass each other, abreast and behind
      battle.Ship(kFirst + i)
          ->SetPosition(
              {45 * std::sin(0.02f * frame * (1 + i % 4) + i), 0, 130 + 50 * std::cos(0.03f * frame + 2 * i)});
    battle.Pass(1 / 30.f);
    for (auto& label : battle.Node("LocalHUD").GetBelow<Label>()) {
      if (!label->text.starts_with("friend") || !battle.IsSeen(*label)) continue;
      // The number follows the six letters of "friend", so "friend7" belongs to unit 17.
      const int unit = kFirst + ParseStrict(label->text.substr(6));
      const SceneObject& bar = *label->Object().Parent();
      const Bounds name = BoundsOf(bar, *GetUI<BattleUILogic>().GetGameObject());
      // Her own ship is among them and passes trivially; the others may be nearer to the name by
      // less than kUnsure.
      for (int other = kFirst; other < kFirst + kCount; ++other)
        EXPECT_GT(distance(other, name) + kUnsure, distance(unit, name)) << label->text << " in frame " << frame;
      ++read;
    }
  }
  // More than five names a frame on average, or leaving names out would be a way to pass.
  EXPECT_GT(read, 90 * 5);
}

TEST(AtAGlance, WhoeverRunsAgroundInTheLessonGetsOff) {
  Watched battle;
  // While this returns true, MoveB isn't obeyed in open water: the first tap below leaves her
  // going full ahead. Once she is aground the same tap has to work, or the lesson could not go on.
  BattleJoystickUILogic::onDeleteBoolGuideStep = [] { return true; };   // only ahead
  battle.Lie({140, 0, 0}, 90);
  battle.Tap("MoveF");
  battle.Pass(1);
  battle.Tap("MoveB");
  battle.Pass(1);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveFrontFull);
  battle.Pass(40);
  battle.Tap("MoveB");
  battle.Pass(8);
  // The function is static and would outlast this battle.
  BattleJoystickUILogic::onDeleteBoolGuideStep = nullptr;
  EXPECT_FALSE(battle.IsRead("WarningGrid", Localise("ID_Battle_Aground")));
  EXPECT_LT(battle.Own().GetPosition().x, 155);
}

TEST(AtAGlance, WhomThePlayerAimsAtKeepsHerNameAmongAnyNumberOfOthers) {
  Watched battle;
  // They stand from x = -60 to x = -86, two apart, so their names all want the same place as the
  // one behind them.
  for (int i = 0; i < 14; ++i)   // all nearer, and on the same line
    battle.AddShip(10 + i, 1, Format("friend{0}", i), 11010, {-60 - 2 * i, 0, 0});
  // The head and the aimed head are set alike, so that the view looks along the line of ships from
  // the start.
  battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, 270, 0});
  battle.Own().MeshComponent()->GetCachedAimedShipHead()->SetAngles({0, 270, 0});
  battle.Pass(3);
  battle.Own().SetTarget(battle.Ship(2).Get(), battle.Ship(2)->GetCenterPos());
  battle.Pass(0.5f);
  ASSERT_TRUE(battle.Own().IsAimedAt(*battle.Ship(2)));
  EXPECT_TRUE(battle.IsRead("LocalHUD", "foe"));
}

TEST(AtAGlance, BeaconsKeepTheirPlacesWhereverThePlayerAims) {
  Watched battle;
  // Three flags at once fill a row, and the time left on them keeps them there while the sight
  // comes to rest.
  for (const std::uint32_t unit : {50, 51, 52})
    battle.Receive(TSM_INIT_FLAG{.UnitIndex = unit, .Name = "A", .TimeCount = 20000});
  battle.Pass(4);   // until the sight rests
  SceneObject& row = battle.Node("DieFlagTimeGrid");
  ASSERT_TRUE(row.IsActiveInHierarchy());
  for (auto& flag : row.Children()) {
    // Neither may they shrink to make room: they keep their full scale and stay left of the
    // middle.
    EXPECT_EQ(flag->scale.x, 1);
    EXPECT_LT(PlaceOnScreen(*flag).x, -120) << "the sight comes below the clock";
  }
}

TEST(AtAGlance, AShipThatFillsTheSightBearsHerName) {
  Watched battle;
  battle.AddShip(3, 1, "ann", 13012, {-50, 0, 0});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
  for (auto& head :
       {battle.Own().MeshComponent()->GetCachedShipHead(), battle.Own().MeshComponent()->GetCachedAimedShipHead()})
    head->SetAngles({0, 270, 0});
  battle.Pass(3);
  EXPECT_TRUE(battle.IsRead("LocalHUD", "ann"));
}

TEST(AtAGlance, OwnDeedsAndOwnWoundsStandApart) {
  constexpr std::uint32_t kTheirEngine = 1300005, kOurEngine = 1300018;
  Watched battle;
  // Both notices arrive in the same moment, so neither can use the other's place.
  for (const std::uint32_t notice : {kTheirEngine, kOurEngine}) battle.Receive(TSM_FIGHT_NOTICE{.NoticeID = notice});
  battle.Pass(0.2f);
  const Label &deed = *battle.Node("Notice0").Get<Label>(), &wound = *battle.Node("Wound0").Get<Label>();
  EXPECT_NE(deed.text, wound.text);
  EXPECT_NE(deed.color, wound.color);
  EXPECT_GT(glm::distance(PlaceOnScreen(deed.Object()), PlaceOnScreen(wound.Object())), 200);
  EXPECT_TRUE(deed.Object().IsActiveInHierarchy() && wound.Object().IsActiveInHierarchy());
  EXPECT_GT(PlaceOnScreen(battle.Node("HitResults/Hits")).x, 400) << "what he has hit, counted";
}

// The second press goes to whatever the light rests on, which in a question has to be the answer
// that changes nothing.
static void PressOn(Watched& battle) {   // at first that only brings the light
  for (int i = 0; i < 2; ++i) {
    gLight.Press();
    gLight.Release();
    battle.Pass(1);
  }
}

TEST(AtAGlance, LeavingIsAskedFirstAndNeedsNoAnswer) {   // whoever presses on without reading stays
  // Four rounds: the way out is the button of the sunk player or the one in the settings, and the
  // question is answered or pressed away. Only an answer sends CM_QUIT, and then just once.
  for (const bool isSunk : {false, true})
    for (const bool leaves : {false, true}) {
      Watched battle;
      Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_MyCareer);
      // The mode was changed after the battle had been set up, so the screen has to load its data
      // again.
      GetUI<BattleUILogic>().ReloadDatas();
      if (isSunk) {
        battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
        battle.Pass(1);
        battle.Tap("PveInfo/ExitButton");
      } else {
        OpenBattleSettings();
        battle.Pass(1);
        Touch(GetUI<BattleSettingUILogic>(), "LeaveButton");
      }
      battle.Pass(1);
      if (leaves)
        battle.Answer();
      else
        PressOn(battle);
      battle.Pass(0.5f);
      EXPECT_EQ(battle.CountSent(CM_QUIT), int(leaves));
      EXPECT_EQ(Battle().IsGameEnd(), leaves);
    }
}

TEST(AtAGlance, TheBackKeyAsksWhetherToQuitTheGame) {
  Watched battle;
  GameManager::OnBackKey();
  battle.Pass(1);
  PressOn(battle);
  battle.Pass(1);
  EXPECT_FALSE(GameManager::IsQuitting());
  GameManager::OnBackKey();
  battle.Pass(1);
  battle.Answer();
  EXPECT_TRUE(GameManager::IsQuitting());
  // Quitting the game is a different question from leaving the battle, and the server isn't sent
  // the message for the latter.
  EXPECT_EQ(battle.CountSent(CM_QUIT), 0);
}

TEST(AtAGlance, WhoeverIsSunkLeavesAtOnceButNotByFiring) {   // the way out stands where his finger is
  Watched battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Die);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2, .BulletType = 1});
  battle.Pass(1);
  // One second after the sinking the button offers no point to touch, so a finger still firing
  // can't hit it. Four seconds later a single tap is enough, with no question in between.
  EXPECT_FALSE(ClickPoint(battle.Node("QuiteButton")));
  battle.Pass(4);
  battle.Tap("QuiteButton");
  EXPECT_EQ(battle.CountSent(CM_QUIT), 1);
}

TEST(AtAGlance, WhoeverIsSunkReadsByWhomAndWithWhat) {
  Watched battle;
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2, .BulletType = 1});
  battle.Receive(TSM_RELIVE_CD{.time = 10, .ForceTime = 10});
  battle.Pass(0.5f);
  // The texts are the bare keys, put together in the form the fixture has set: first who did it,
  // then the weapon that BulletType 1 names.
  EXPECT_TRUE(battle.IsRead("Relive", "ID_SunkBy (ID_WeaponSlot_MainWeapon)"));
  battle.Receive(TSM_NOTICEMOBA{.type = NOTICETYPE_Final, .Param = 3, .Params = {"foe", "me"}, .UnitIndex = 2});
  // For two seconds the news may be hidden or stand elsewhere, but it may not be shown across the
  // panel that tells who sank him.
  for (int frame = 0; frame < 20; ++frame) {   // the end of his streak is told elsewhere, or later
    battle.Pass(0.1f);
    const SceneObject &news = battle.Node("Weizhi"), &screen = *GetUI<BattleUILogic>().GetGameObject();
    const bool covers = Overlap(BoundsOf(news, screen), BoundsOf(battle.Node("Relive"), screen));
    EXPECT_FALSE(news.IsActiveInHierarchy() && covers);
  }
}

TEST(AtAGlance, ASalvoThatHitsNothingTellsHowToAimTheNextOne) {
  struct Case {
    glm::vec3 splash;
    int hit;
    const char* says;
    bool isFromAbove = false;   // without a sight
  };
  // The other ship lies near x = -100 and the own one near 0. A splash at -80 therefore falls
  // short, one at -120 goes too far, and one at -98 but 20 off in z lands beside her. A view from
  // above and a hit both leave the player without advice.
  for (const Case& one : {Case{{-80, 0, 2}, HitType_Ground, "ID_Salvo_Short"},
                          {{-120, 0, 2}, HitType_Ground, "ID_Salvo_Long"},
                          {{-98, 0, 20}, HitType_Ground, "ID_Salvo_Beside"},
                          {{-50, 0, 0}, HitType_Bunker, "ID_Salvo_Land"},
                          {{-80, 0, 2}, HitType_Ground, nullptr, true},
                          {{-100, 0, 0}, HitType_Actor, nullptr}}) {
    Watched battle;
    if (one.isFromAbove) battle.Own().TriggerCameraTopViewMode();
    battle.Own().SetTarget(Weak<ActorController>(battle.Ship(2).Get()), battle.Ship(2)->GetCenterPos());
    OnOwnShellDown(one.splash, one.hit);
    battle.Pass(2);
    // The test for null comes first because IsRead makes a string of its argument, which a null
    // pointer doesn't allow.
    EXPECT_EQ(one.says && battle.IsRead("SkillNews", one.says), one.says != nullptr) << one.splash.x;
    EXPECT_EQ(battle.IsRead("SkillNews", "ID_Salvo_Missed"), one.says != nullptr);
  }
}

TEST(AtAGlance, WhoeverMissesAShipThatGoesAsternReadsWhichSideOfHerThatWas) {
  constexpr float kAhead = 1, kAstern = 90;
  for (const float way : {kAhead, kAstern}) {
    Watched battle;
    // The sign of her way along z. Going astern she moves towards less z and her speed is
    // negative.
    const float course = way == kAstern ? -1 : 1;
    battle.Receive(TSM_MOVE{.Index = 2,
                            .position_x = -100,
                            .position_z = course * 2,
                            .Orientation = ShipMoveRemoteData::CompressRotate({way, 0, 0, 0}),
                            .Speed = 5,
                            .current_x = -100});
    battle.Pass(1);
    EXPECT_EQ(battle.Ship(2)->GetShipMoveSpeed() < 0, way == kAstern);
    const glm::vec3 place = battle.Ship(2)->GetCenterPos();
    battle.Own().SetTarget(Weak<ActorController>(battle.Ship(2).Get()), place);
    // The splash lies 20 off on the side she is moving to, at z + 20 or z - 20. Both have to read
    // as ahead of her, so it is her movement that counts and not her bow.
    OnOwnShellDown(place + glm::vec3(0, 0, course * 20), HitType_Ground);
    battle.Pass(2);
    EXPECT_TRUE(battle.IsRead("SkillNews", "ID_Salvo_Ahead"));
  }
}

TEST(AtAGlance, BombsThatHitNothingTellWhenToDropTheNextOnes) {
  struct Case {
    glm::vec3 off;   // from her
    bool isHit;
    const char* says;
  };
  // Measured from her middle: 20 before her along z is too early, 20 past her too late, and 20 off
  // in x is beside. At 500 no ship is near enough to speak of a miss.
  for (const Case& one : {Case{{2, 0, -20}, false, "ID_Bombs_Early"},
                          {{2, 0, 20}, false, "ID_Bombs_Late"},
                          {{20, 0, 2}, false, "ID_Bombs_Beside"},
                          {{2, 0, 0}, true, nullptr},
                          {{500, 0, 0}, false, nullptr}}) {
    Watched battle;
    const glm::vec3 place = battle.Ship(2)->GetCenterPos() + one.off;
    // Two bombs fall and the second one misses each time, so a single hit has to be enough to keep
    // the news away.
    OnOwnBombDown(place, 0, one.isHit);
    OnOwnBombDown(place, 0, false);
    battle.Pass(2);
    EXPECT_EQ(battle.IsRead("SkillNews", "ID_Salvo_Missed"), one.says != nullptr);
    EXPECT_TRUE(!one.says || battle.IsRead("SkillNews", one.says)) << one.says;
  }
}

TEST(AtAGlance, TorpedoesThatHitNobodySaySoUnlessOneOfThemHit) {
  for (const bool hasStruck : {true, false}) {
    Watched battle;
    // The hit comes first, and the miss that follows may not undo it.
    OnOwnTorpedoDown(hasStruck);
    OnOwnTorpedoDown(false);
    battle.Pass(0.5f);
    EXPECT_EQ(battle.IsRead("SkillNews", "ID_Torpedo_Missed"), !hasStruck);
  }
}

TEST(AtAGlance, WhoeverLiesTooNearForTheGunsIsNamedSo) {
  Watched battle;
  // She lies 8 away while the shell comes down 60 away, on land. The same kind of hit gives
  // ID_Salvo_Land in the test above, but here her nearness is the reason to name.
  battle.Ship(2)->SetPosition(battle.Own().GetPosition() + glm::vec3(8, 0, 0));
  battle.Own().SetTarget(Weak<ActorController>(battle.Ship(2).Get()), battle.Ship(2)->GetCenterPos());
  OnOwnShellDown(battle.Own().GetPosition() + glm::vec3(60, 0, 0), HitType_Bunker);
  battle.Pass(2);
  EXPECT_TRUE(battle.IsRead("SkillNews", "ID_Salvo_TooNear"));
}

TEST(AtAGlance, WhatFiresByItselfIsNamedWhereItSinksSomebody) {
  Watched battle;
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1, .BulletType = 12});
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.IsRead("WinDeathInfo", "ID_PlayerKill (ID_BattleZhaoHuo)"));
}

TEST(AtAGlance, ATouchThatIsRefusedSaysWhyAtSeaWhileNewsWait) {
  Watched battle;
  // The refusal answers a touch and can't wait its turn; the toast asked for right after it has to
  // stand back.
  ShowMessageError("refused");
  ShowToast("news");
  battle.Pass(0.5f);
  const auto read = [&](const char* text) {
    return std::ranges::any_of(Scene().Top().GetBelow<Label>(), [&](auto& label) {
      return label->text == text && label->Object().IsActiveInHierarchy();
    });
  };
  EXPECT_TRUE(read("refused"));
  EXPECT_FALSE(read("news"));
}

TEST(AtAGlance, WhatMendsHerWithoutAButtonSaysWhatItIsOnce) {
  constexpr std::uint32_t kRepair = 14, kFire = 1;   // StdBuffer
  Watched battle;
  // Looks half a second after the buff has come, then lets eight more pass so that old news can't
  // be taken for new at the next call.
  const auto isToldOf = [&](std::uint32_t buff) {
    battle.Receive(TSM_ADDBUFF{.UnitIndex = 1, .buff = TBuffInfo{.id = buff, .stdid = buff, .dura = 9000}});
    battle.Pass(0.5f);
    const bool isTold = battle.Node("SkillNews").IsActive();
    battle.Pass(8);
    return isTold;
  };
  // A fire does harm and mends nothing, so it isn't explained here. The repair is explained the
  // first time and stays silent the second.
  EXPECT_FALSE(isToldOf(kFire));
  EXPECT_TRUE(isToldOf(kRepair));
  EXPECT_FALSE(isToldOf(kRepair));
}

TEST(AtAGlance, WhatIsUsedIsExplainedAtOnceAndOfSeveralTheLast) {
  Watched battle;
  const auto isRead = [&](const char* name) { return battle.IsRead("SkillNews", name); };
  // All three come before a frame has passed. The last one is shown, and the first two are dropped
  // rather than kept in a queue, as the look three seconds later proves.
  for (const char* name : {"one", "two", "three"}) OnNewToPlayer(name, "what it does");
  battle.Pass(0.3f);
  EXPECT_TRUE(isRead("three"));
  battle.Pass(3);
  EXPECT_TRUE(isRead("three")) << "the others are over";
  battle.Pass(9);
  OnNewToPlayer("three", "what it does");
  battle.Pass(0.3f);
  EXPECT_FALSE(isRead("three")) << "once is enough";
  // It was pushed out before it could be read, so it doesn't count as told and may still be shown.
  OnNewToPlayer("one", "what it does");
  battle.Pass(0.3f);
  EXPECT_TRUE(isRead("one")) << "it is told the next time";
}

TEST(AtAGlance, WhoeverIsSeenThoughSheDivesReadsWhy) {
  // This battle has a ship of its own that can dive, in place of the fixture's, so the labels are
  // searched here without asking whether they are in view.
  SeaBattle battle(15012);
  const auto isRead = [&](const char* text) {
    const auto warnings = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "WarningGrid")->GetBelow<Label>();
    return std::ranges::any_of(warnings, [&](auto& label) { return label->text == text; });
  };
  battle.Receive(TSM_VISIBLE_CHANGE{.state = true, .Index = 1});
  battle.Pass(0.5f);
  EXPECT_TRUE(isRead("ID_BeFound"));
  // The reason changes in three steps: she is found at the surface, then found until she is deep
  // enough, and fourteen seconds later she is heard.
  battle.Receive(TSM_DIVE{.UnitIndex = 1, .Dive = true});
  battle.Pass(0.5f);
  EXPECT_TRUE(isRead("ID_BeFoundUntilDeep"));
  battle.Pass(14);
  EXPECT_TRUE(isRead("ID_BeHeard"));
}

TEST(AtAGlance, ColoursTellWhoseDeedItWas) {
  // Unit 1 is the player, unit 2 the foe, and unit 3 the friend added below in the player's camp.
  for (const auto& [ship, band] : {std::pair(1, "banner/plain"), {2, "banner/enemy"}, {3, "banner/ally"}}) {
    Watched battle;
    battle.AddShip(3, 1, "ann", 11010, {0, 0, 80});
    battle.Receive(
        TSM_NOTICEMOBA{.type = NOTICETYPE_KillNoDie, .Param = 3, .Params = {"name"}, .UnitIndex = std::uint32_t(ship)});
    battle.Pass(0.2f);
    EXPECT_EQ(battle.Node("UIjisha/Band").Get<Sprite>()->spriteName, band);
    // The news has to stay at least 30 below the lower edge of every sight.
    for (const Bounds& sight : HudPlaces::Around(battle.Node("UIjisha")).Sights())
      EXPECT_LT(PlaceOnScreen(battle.Node("UIjisha/Weizhi")).y + 30, sight.bottom) << "he goes on aiming";
  }
}

TEST(AtAGlance, WhoSetTheShipOnFireIsNamed) {
  constexpr std::uint32_t kOurFire = 1300020;
  Watched battle;
  // The notice of the fire carries no ship, so the name has to come from the damage just before
  // it, whose source is unit 2.
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 1000, .Damage = 10, .Sourceindex = 2});
  battle.Receive(TSM_FIGHT_NOTICE{.NoticeID = kOurFire});
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Text("Wound0").ends_with("(foe)")) << battle.Text("Wound0");
}

TEST(AtAGlance, AnItemThatWasJustUsedSaysWhatItDoes) {   // not that it can't be used again yet
  Watched battle;
  // The item is looked up by its source, so the test holds for whichever row comes first in the
  // table.
  const int id = FirstRow(&StdSkill::Skill_Source, int(ESkillSource_ArenaItem))->id;
  battle.Receive(TSM_CREATE_SKILL{
      .UnitIndex = 1,
      .skill_info = TSkillInfo{
          .StdSkillID = std::uint32_t(id), .StdSkillRank = 1, .StdSkillLevel = 1, .std_cd = 10000, .count_left = 1}});
  SkillBase& used = *battle.Own().ASkillManager().GetSkillByID(id);
  // This is the player's touch, and the message after it is the server's word that the item was
  // used. The use starts its ten seconds of waiting, yet what is read has to be its description.
  EXPECT_TRUE(used.OnTriggerSkill(false));
  battle.Receive(TSM_SKILL_FIRE{.skill_stdid = std::uint32_t(id), .UnitIndex = 1});
  battle.Pass(0.2f);
  EXPECT_EQ(battle.Text("SkillNews/Name"), used.SkillName());
  EXPECT_EQ(battle.Text("SkillNews/Says"), ASkill::GetSketch(used.SkillInfo(), 1, 1));
}

TEST(AtAGlance, ATouchedSignOverTheHullSaysWhatItIs) {
  constexpr std::uint32_t kFire = 1;   // StdBuffer
  Watched battle;
  battle.Receive(TSM_ADDBUFF{.UnitIndex = 1, .buff = TBuffInfo{.id = kFire, .stdid = kFire, .dura = 9000}});
  battle.Pass(0.5f);
  // The fire is the one buff given here, so its sign is in the first cell.
  Touch(&CellOf(GetUI<BattleUILogic>(), "BadBuffers", 0));
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Text("SkillNews/Says"), std::string(GetMetaData<StdBuffer>(int(kFire))->buffer_desc));
}

TEST(AtAGlance, WhoeverHasLostReadsWhy) {
  Watched battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Die);
  Datas<Arena>().ArenaLoadingInfo->win_value = 1000;
  // The camps are 1 and 2, so 3 less the one gives the other.
  const std::uint32_t mine = Datas<Arena>().GetMyLoadingCamp(), theirs = 3 - mine;
  // The other camp's report reaches exactly the win_value set above, so the reason to show is a
  // full score, with the 1000 in its text.
  battle.Receive(TSM_CAMP_REPORT_UPDATE{.CampID = theirs, .Report = {TReportField{.ID = 28, .Value = 1000}}});
  battle.Receive(TSM_SEND_VICTORY_CAMP{.camp_id = theirs});
  Battle().PlayerGameEnd(3);
  battle.Pass(1);
  EXPECT_EQ(battle.Text("Fail/Why"), Localise("ID_Finish_FullPoints_Lost", 1000));
}

TEST(AtAGlance, WhatIsAimedSaysWhatItDoesAtTheFirstTouch) {
  Watched battle;
  const int id = FirstRow(&StdSkill::type, int(ST_DepthBombSkill))->id;
  battle.Receive(TSM_CREATE_SKILL{
      .UnitIndex = 1,
      .skill_info =
          TSkillInfo{.StdSkillID = std::uint32_t(id), .StdSkillRank = 1, .StdSkillLevel = 1, .count_left = 1}});
  SkillBase& charges = *battle.Own().ASkillManager().GetSkillByID(id);
  // It is loaded first, so that the touch finds it ready.
  charges.ReloadSkill();
  // One touch only begins the aiming. No TSM_SKILL_FIRE follows here, unlike in the item's test,
  // so the explanation can't depend on the skill being used.
  charges.OnTriggerSkill(false);
  battle.Pass(0.2f);
  EXPECT_EQ(battle.Text("SkillNews/Name"), charges.SkillName());
}
