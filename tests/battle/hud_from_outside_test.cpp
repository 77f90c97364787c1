// What somebody who looks at the battle's screen, or sends it nonsense, notices.
#include <cmath>

#include "battle/hud/chart/BattleMapController.h"
#include "engine/widgets/label.h"
#include "engine/world/audio_source.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/strange_names.h"

namespace {
// Yellow is for damage the player does, green for his own repairs.
constexpr Colour4 kYellow{1, 0.92f, 0.016f, 1}, kGreen{0.39f, 0.95f, 0.55f, 1};

// Labels that are hidden but hold text are listed as well, so callers check for themselves whether
// one is active.
List<Label*> ShownLabels(const SceneObject& below) {
  List<Label*> labels;
  for (auto& label : below.GetBelow<Label>())
    if (!label->text.empty()) labels.push_back(&*label);
  return labels;
}
}

TEST(HudFromOutside, AnAlarmSoundsWhileAFlagIsTakenAndNoLonger) {
  Screened battle;
  const auto alarm = battle.Own().AddLocEffectNotify(1014);
  // Listens five times a second and goes on after the first sound, so the whole time passes
  // whatever is heard.
  const auto heardWithin = [&](float seconds) {
    bool isHeard = false;
    for (float passed = 0; passed < seconds; passed += 0.2f) {
      battle.Pass(0.2f);
      isHeard |= alarm->IsPlaying();
    }
    return isHeard;
  };
  battle.Pass(3);
  EXPECT_FALSE(heardWithin(2));
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 70, .TimeCount = 10000, .CampID = 2, .progress = 3000, .BelongCampID = 1});
  EXPECT_TRUE(heardWithin(1));
  battle.Pass(6.2f);
  // Taken to 0.3 at first, the zone gains a tenth each second. After about 7.2 seconds it would be
  // past 1, where the bar stops.
  EXPECT_NEAR(battle.Node("FlagTime/Foreground").Get<Sprite>()->fillAmount, 1, 0.03f);
  battle.Receive(TSM_FLAG_BELONG{.UnitIndex = 70, .CampID = 2});
  EXPECT_TRUE(heardWithin(11)) << "it is the only one, and theirs";
  // The player's own side is in the zone now. Three seconds let the last alarm end before the
  // silence is measured.
  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 70, .CampID = 1});
  battle.Pass(3);
  EXPECT_FALSE(heardWithin(30));
}

TEST(HudFromOutside, LossesAndRepairsRiseInTheirColours) {
  Screened battle;
  const std::uint32_t most = battle.Ship(2)->Player().MaxHp();
  const auto told = [&](std::string_view number, Colour4 colour) {
    battle.Pass(0.3f);
    // The number is sought at the text's end, since something may stand before it. The first such
    // label that is shown decides.
    for (Label* label : ShownLabels(battle.Node("DamageTipUI")))
      if (label->text.ends_with(number) && label->Object().IsActiveInHierarchy()) {
        colour.a = label->color.a;   // it fades
        return label->color == colour;
      }
    return false;
  };
  battle.Receive(TSM_DAMAGE{.Index = 2, .hp = most - 350, .Damage = 350, .DamageEffect = 4, .Sourceindex = 1});
  EXPECT_TRUE(told(" -350", kYellow));
  const std::uint32_t own = battle.Own().Player().MaxHp();
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = own - 350, .Damage = 350, .Sourceindex = 2});
  battle.Pass(2);
  // From 350 below the full strength to 230 below it are the 120 that the text must show.
  battle.Receive(TSM_INC_HP{.Index = 1, .hp = own - 230, .incValue = 120});
  EXPECT_TRUE(told("+120", kGreen));
}

TEST(HudFromOutside, NoBarFloatsWhereNobodyIsSeen) {
  Screened battle;
  const auto barsSeen = [&] {
    int seen = 0;
    for (auto& label : battle.Node("LocalHUD").GetBelow<Label>())
      seen += label->text == "foe" && label->Object().IsActiveInHierarchy() &&
              std::abs(PlaceOnScreen(label->Object()).y) < 360;
    return seen;
  };
  const auto look = [&](float heading) {
    // Both the usual head and the aimed one turn, so the view is the same whichever is in use.
    for (const auto& head :
         {battle.Own().MeshComponent()->GetCachedShipHead(), battle.Own().MeshComponent()->GetCachedAimedShipHead()})
      head->SetAngles({0, heading, 0});
    battle.Pass(4);
  };
  // The enemy lies to port, at -90, so at 90 she is right behind the player.
  look(90);
  EXPECT_EQ(barsSeen(), 0);
  look(-90);
  EXPECT_EQ(barsSeen(), 1);
}

TEST(HudFromOutside, NamesAreShownLetterByLetter) {
  Screened battle;
  battle.AddShip(3, 2, AsWritten(kStrange), 11010, {-30, 0, 80});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = Coordinate3D{}});
  // Index is the ship that sank and BeKilledIndex the one that sank her, so the strange name
  // stands as the victor's.
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 3, .BulletType = 1});
  battle.Receive(TSM_QUICK_VOICE{.RoleIndex = 3, .VoiceSerial = 7017});
  battle.Pass(0.5f);
  EXPECT_GE(ExpectAsWritten(*GetUI<BattleUILogic>().GetGameObject()), 2);
}

TEST(HudFromOutside, WhoeverLooksOnSeesNoControlsOfAShip) {
  Screened battle;
  Datas<Arena>().ArenaLoadingInfo->map_type = WARSHIP::emBattleType_Die;
  battle.AddShip(3, 1, "friend", 11010, {-60, 0, 60});
  // In this kind of battle a sunk player doesn't return but watches, for which the friend added
  // above must still be afloat.
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(4);
  EXPECT_TRUE(battle.Node("Watch/MyTeamGrid").IsActiveInHierarchy());
  for (const char* control : {"JoyStick", "CommonFire"})
    EXPECT_FALSE(battle.Node(control).IsActiveInHierarchy()) << control;
  EXPECT_EQ(battle.Text("MoveSpeed"), "");
}
