// What single kinds of battle show besides the screen of all.
#include <gtest/gtest.h>

#include "battle/hud/BattleUILogic.h"
#include "battle/hud/NewBattleLoadingInfo.h"
#include "battle/hud/camp_scores.h"
#include "battle/hud/panels/BattleClimbingTowerUILogic.h"
#include "battle/hud/panels/BattleRollModelRewardUILogic.h"
#include "battle/hud/panels/royale_panels.h"
#include "battle/story/BattlePveDialogUILogic.h"
#include "core/lookups/battle_names.h"
#include "engine/assets/templates.h"
#include "engine/widgets/interface.h"
#include "messages/WARSHIP.h"
#include "tables/StdBattleMode.h"
#include "tables/StdPveDialog.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/interface.h"
#include "ui/framework/lookup.h"
using namespace WARSHIP;

namespace {
// A battle of a given mode with its screen. The mode is set once the battle exists, and the screen
// is then told to reload, so that it shows the panels of that mode.
struct OfKind : SeaBattle {
  explicit OfKind(int mode) {
    Datas<Arena>().SetArenaBattleMode(mode);
    Pass(0.5f);
    GetUI<BattleUILogic>().ReloadDatas();
    Pass(0.1f);
  }
  // The name has to exist in the screen: the result is used without a check.
  SceneObject& Node(const char* name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
};
}
// Plays a press and then a click to each touchable part of the button, since some may listen for
// the one and some for the other.
static void Tap(SceneObject& screen, const char* button) {
  for (auto& hearer : GetUIGameObject(screen, button)->GetAll<Touchable>()) {
    hearer->HearPress(true);
    hearer->HearClick();
  }
}

TEST(BattlePanels, WavesAreAnnouncedAndThenCounted) {
  OfKind battle(emBattleType_PVE);
  EXPECT_FALSE(battle.Node("Round").IsActive());
  // Type 5 tells of a wave and id is its number, which the small label shows once the large notice
  // has gone.
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = 5, .id = 2});
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Node("RoundBig").IsActive());
  battle.Pass(3);
  EXPECT_FALSE(battle.Node("RoundBig").IsActive());
  EXPECT_EQ(battle.Node("RoundLabel").Get<Label>()->text, "2");
}

TEST(BattlePanels, OfAllAgainstAllEachSunkShipIsWorthMoreThanTheLast) {
  SeaBattle battle;
  EXPECT_EQ(KillScoreOf(801, 3), 60);
  EXPECT_EQ(KillScoreOf(801, 5), 120);
}

TEST(BattlePanels, OnlyDefendersOfFlagsReadAnotherWayToWin) {
  SeaBattle battle;
  for (const int mode : {emBattleType_CTF, emBattleType_FlagDefine}) {   // rules may have a second text for any mode
    // The row is the one in the shared table, changed in place, so it has to be put back before
    // the test ends or later tests would read it.
    auto& row = const_cast<StdBattleMode&>(*FindMetaData<StdBattleMode>(mode));
    const auto usual = std::exchange(row.condition2, row.condition2.empty() ? "Hold on" : row.condition2);
    const bool isOther = GameUtil::GetBattleModeDesc(mode, 2) != GameUtil::GetBattleModeDesc(mode, 1);
    // Put back before the check, so the table is whole again whatever the result.
    row.condition2 = usual;
    EXPECT_EQ(isOther, mode == emBattleType_FlagDefine);
  }
}

TEST(BattlePanels, WhatBelongsToTheModeIsNoFighter) {
  constexpr int kTransport = 53;
  SeaBattle battle;
  const std::size_t fighters = FightersOf(false).size();
  ASSERT_GT(fighters, 0);
  const std::uint32_t ship = FightersOf(false)[0]->Warship->Warship->StdWarShipID;
  auto& row = const_cast<StdWarship&>(*FindMetaData<StdWarship>(int(ship)));
  // Changes the type of the first enemy's ship in the shared table. It is restored right after
  // counting, before any check.
  const int usual = std::exchange(row.type, kTransport);
  const std::size_t left = FightersOf(false).size();
  row.type = usual;
  // Less, not one less, because other ships may share the changed row.
  EXPECT_LT(left, fighters);
  // This role comes without a ship, so there is no ship type to judge by, and ai_source has to
  // keep her out of the count.
  battle.Receive(TSM_INIT_ROLE{.Index = 3, .Camp = 2, .RoleID = "summoned", .is_ai = 1, .ai_source = 1});
  EXPECT_EQ(FightersOf(false).size(), fighters) << "her ship has gone, or is still to come";
}

TEST(BattlePanels, AFourthNoticeWaitsForRoom) {
  OfKind battle(emBattleType_CTF);
  const auto row = [&](int i) { return battle.Node(Format("BufferItem{0}", i).c_str()).IsActive(); };
  // The notices come half a second apart, so the fourth arrives at 1.5 s, when the other three
  // still hold their rows.
  for (int i = 0; i < 4; ++i) {
    BattleKillShowNotice notice{};
    notice.killer = Battle().GetCampPlayers(true)[0]->Role;
    notice.victim = Battle().GetCampPlayers(false)[0]->Role;
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticePlayerDie, notice);
    battle.Pass(0.5f);
  }
  EXPECT_TRUE(row(0) && row(1) && row(2));
  battle.Pass(1.2f);   // the first is 3.2 s old
  EXPECT_TRUE(row(2));
  // It is now 5.2 s since the first notice and 3.7 s since the fourth, so even the one that waited
  // has been shown and has gone.
  battle.Pass(2);
  EXPECT_FALSE(row(0));
}

TEST(BattlePanels, WhoHasNoPictureOfHisOwnHasTheFaceOfHisName) {
  OfKind battle(emBattleType_Die);
  BattleKillShowNotice notice{};
  notice.killer = Battle().GetCampPlayers(true)[0]->Role;
  notice.victim = Battle().GetCampPlayers(false)[0]->Role;
  // The victim gets a picture and the killer keeps none, so one notice shows both cases.
  notice.victim->headicon = 1;
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticePlayerDie, notice);
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Node("LeftFace").Get<Sprite>()->spriteName, "avatar/me");
  // The picture must be empty too, or it would lie over the face taken from the name.
  EXPECT_EQ(battle.Node("LeftPlayerIcon").Get<Texture>()->path, "");
  EXPECT_NE(battle.Node("RightPlayerIcon").Get<Texture>()->path, "");

  // With one name for all, it doesn't matter which player the row below belongs to.
  for (auto& player : Datas<Arena>().ArenaLoadingInfo->players) player->rolename = "Mara";
  SceneObject& screen = Scene().Adopt(NewFromTemplate("BattleLoadingBoard"));
  const NewBattleLoadingInfo board(screen);
  const SceneObject& row = *GetUIGameObject(screen, "LeftPlayerGrid")->Children().back();
  EXPECT_EQ(GetUIGameObject(row, "Face")->Get<Sprite>()->spriteName, "avatar/Mara");
  EXPECT_EQ(GetUIGameObject(row, "HeadTexture")->Get<Texture>()->path, "");
}

TEST(BattlePanels, BetweenStoreysSheWaitsUntilAllAreReady) {
  OfKind battle(emBattleType_ClimbingTower);
  battle.Receive(TSM_TOWER_CLIMBING_DATA{.WarshipID = 13016, .Stage = 1, .LastTime = 10, .MapId = 810});
  // State 2 opens the screen for the wait between storeys, once the data has told which storey it
  // is.
  battle.Receive(TSM_TOWER_CLIMBING_BATTLE_STATE{.state = 2});
  battle.Pass(0.5f);
  ASSERT_TRUE(IsOpenByName("BattleClimbingTowerUILogic"));
  const auto before = battle.Own().GetPosition();
  // Holds the key for going ahead, which would move her if she weren't kept in place.
  gHeldKeys = {'w'};
  battle.Pass(3);
  // The held keys are global and would steer ships in later tests.
  gHeldKeys.clear();
  EXPECT_LT(glm::distance(battle.Own().GetPosition(), before), 0.1f);
  // The press only sends a request. The lamp is lit by the message that comes back, so that all
  // players see the same state.
  Tap(*GetUI<BattleClimbingTowerUILogic>().GetGameObject(), "PVEStandButton");
  ASSERT_EQ(battle.Sent<TCM_TOWER_CLIMBIN_STAND>().size(), 1);
  EXPECT_EQ(battle.Sent<TCM_TOWER_CLIMBIN_STAND>()[0].State->state, 1);
  const auto isReady = [&] {
    return GetUIGameObject(CellOf(GetUI<BattleClimbingTowerUILogic>(), "PlayerGrid", 0), "Ready")->IsActive();
  };
  battle.Receive(TSM_TOWER_CLIMBING_PLAYER_STATE{.state = {TTOWERPlayerState{.role_index = 1, .state = 1}}});
  EXPECT_TRUE(isReady());
  // Everyone is ready: the waiting screen closes and the next part of the battle begins.
  battle.Receive(TSM_READY{.Waittime = 5});
  battle.Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("BattleClimbingTowerUILogic"));
  battle.Receive(TSM_TOWER_CLIMBING_DATA{.WarshipID = 13016, .Stage = 2, .LastTime = 10, .MapId = 810});
  battle.Receive(TSM_TOWER_CLIMBING_BATTLE_STATE{.state = 2});
  battle.Pass(3.5f);
  ASSERT_TRUE(IsOpenByName("BattleClimbingTowerUILogic"));
  // The screen is the same as before, so the lamps of the last storey have to be put out when it
  // opens again.
  EXPECT_FALSE(isReady()) << "for the next storey";
}

TEST(BattlePanels, RewardsAreRolledForOneAfterTheOther) {
  OfKind battle(emBattleType_PVE);
  const auto reward = [](std::uint32_t round, EmRollReportFromType type) {
    return TRollReward{
        .Round = round, .Reward = THaveItem{.Item_id = 2104, .Item_count = 1}, .RollType = type, .RollTime = 10};
  };
  TSM_ROLL_REWARD_LIST all;
  // The list announces all five rounds without starting one; a round starts with its own message
  // and ends with another.
  for (std::uint32_t round = 1; round <= 5; ++round) all.RewardList.push_back(reward(round, ReportFromType_Null));
  battle.Receive(all);
  for (std::uint32_t round = 1; round <= 5; ++round) {
    battle.Receive(TSM_ROLL_UPDATE_REWARD{.Reward = reward(round, ReportFromType_Start)});
    battle.Pass(0.6f);
    ASSERT_TRUE(IsOpenByName("BattleRollModelRewardUILogic"));
    SceneObject& screen = *GetUI<BattleRollModelRewardUILogic>().GetGameObject();
    // Two panels take turns: odd rounds use the first, even rounds the second.
    SceneObject& shown = *GetUIGameObject(screen, round % 2 ? "prefabRoundInfo" : "goprefabRoundInfo");
    // The countdown must still be full when a round comes up, so its time can't have run while the
    // round before was on.
    EXPECT_EQ(GetUIGameObject(shown, "lblCountDown")->Get<Label>()->text, "10") << "it waited for the one before";
    Tap(shown, "btnSieve");
    Tap(shown, "btnSieve");
    // The count goes over all rounds so far: after round 3 there are 3 requests, although six
    // clicks were made.
    EXPECT_EQ(battle.Sent<TCM_ROLL_REWARD>().size(), round) << "one request for both clicks";
    battle.Pass(3);
    battle.Receive(TSM_ROLL_UPDATE_REWARD{.Reward = reward(round, ReportFromType_Over)});
  }
  battle.Receive(TSM_UPDATE_BATTLE_STATUS{});
  battle.Pass(0.2f);
  EXPECT_FALSE(IsOpenByName("BattleRollModelRewardUILogic"));
  EXPECT_TRUE(battle.Node("SmallMap").IsActiveInHierarchy());
  // This comes when the screen has closed already, and must not open it again.
  battle.Receive(TSM_ROLL_UPDATE_REWARD{.Reward = reward(5, ReportFromType_Over)});
  battle.Pass(0.2f);
  EXPECT_FALSE(IsOpenByName("BattleRollModelRewardUILogic")) << "the last word comes late";
}

TEST(BattlePanels, WhoWasReadyFirstIsLitOnTheLoadingScreen) {
  SeaBattle battle;
  // The news comes before the board is built, so the progress must be kept with the battle for the
  // board to read when it begins.
  battle.Receive(PROTO_ARENA_LOADING::TSM_LOADING_SYN{.index = 2, .procees = 100});
  SceneObject& screen = Scene().Adopt(NewFromTemplate("BattleLoadingBoard"));
  const NewBattleLoadingInfo board(screen);
  const auto lampOf = [&](const char* list) {
    for (auto& lamp : GetUIGameObject(screen, list)->GetBelow<Sprite>())
      if (lamp->Object().name == "State" && lamp->Object().IsActiveInHierarchy()) return lamp->color;
    return Colour4{};
  };
  EXPECT_GT(lampOf("RightPlayerGrid").g, 0.8f);
  EXPECT_LT(lampOf("LeftPlayerGrid").g, 0.5f);
}

// It comes in one go with the ships, with which the screen begins.
TEST(BattlePanels, WhatIsToldAsTheBattleBeginsIsHeard) {
  SeaBattle battle;
  // Puts the row for this countdown in the table, so the test doesn't rest on what the tables
  // hold.
  SetMetaData(StdPveDialog{.Id = 1249, .Provit = 1001});
  Datas<Arena>().SetArenaBattleMode(emBattleType_Bounty);
  // Sent before the end of the first messages, when the screen hasn't begun yet. The value has to
  // be kept until the screen can show it.
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = ZombieTimes, .id = 60});
  Dispatch(SM_INIT_END, "");
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Sent<TCM_CAMP_REPORT>().size(), 1u) << "what each side has by now";
  EXPECT_TRUE(GetUI<BattlePveDialogUILogic>().IsVisible()) << "the ghosts' countdown";
}

TEST(BattlePanels, WhoComesLateLearnsWhenTheNextWaveIsDue) {
  SeaBattle battle;
  Datas<Arena>().SetArenaBattleMode(emBattleType_MobaPVE);
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = NextEnemyTime, .id = 95});
  battle.Pass(0.5f);
  const auto label = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "NextWaveLabel")->Get<Label>();
  // 95 s less the half second that has passed are 94.5 s, shown in whole seconds as 01:34.
  EXPECT_EQ(label->text, Localise("ID_Moba_PVE_NextWave", "01:34"));
}

TEST(BattlePanels, ATowerCallsOnceInTenSeconds) {
  OfKind battle(emBattleType_Moba);
  battle.AddShip(3, 1, "tower", 13091, {0, 0, -80});
  battle.Pass(0.2f);
  // Hits the tower on the player's side, with the hp it has left, and tells whether its alarm is
  // shown 0.2 s later.
  const auto isAlarmed = [&](std::uint32_t hp) {
    battle.Receive(TSM_DAMAGE{.Index = 3, .hp = hp, .Damage = 100, .Sourceindex = 2});
    battle.Pass(0.2f);
    return GetUIGameObject(*GetUIGameObject(battle.Node("TeamTower"), "RightTower"), "YRLA_ui_PvPInfoGuard_beiji")
        ->IsActive();
  };
  EXPECT_TRUE(isAlarmed(19900));
  battle.Pass(3);
  // This hit comes 3.2 s after the first, so it must stay silent.
  EXPECT_FALSE(isAlarmed(19800));
  battle.Pass(7);
  // This one comes 10.4 s after the first but 7.2 s after the second, so a silent hit must not
  // start the ten seconds anew.
  EXPECT_TRUE(isAlarmed(19700));
}
