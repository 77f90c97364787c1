// What single kinds of battle show besides the screen of all.
#include <gtest/gtest.h>

#include "battle/hud/BattleUILogic.h"
#include "battle/hud/panels/royale_panels.h"
#include "engine/widgets/interface.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/interface.h"
#include "tests/fixtures/sea_battle.h"
#include "ui/framework/lookup.h"
using namespace WARSHIP;

namespace {
struct OfKind : SeaBattle {
  explicit OfKind(int mode) {
    Datas<Arena>().SetArenaBattleMode(mode);
    Pass(0.5f), GetUI<BattleUILogic>().ReloadDatas(), Pass(0.1f);
  }
  SceneObject& Node(const char* name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
};
}

TEST(BattlePanels, WavesAreAnnouncedAndThenCounted) {
  OfKind battle(emBattleType_PVE);
  EXPECT_FALSE(battle.Node("Round").IsActive());
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = 5, .id = 2}), battle.Pass(0.2f);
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

TEST(BattlePanels, AFourthNoticeWaitsForRoom) {
  OfKind battle(emBattleType_CTF);
  const auto row = [&](int i) { return battle.Node(Format("BufferItem{0}", i).c_str()).IsActive(); };
  for (int i = 0; i < 4; ++i) {
    BattleKillShowNotice notice{};
    notice.killer = Battle().GetCampPlayers(true)[0]->Role, notice.victim = Battle().GetCampPlayers(false)[0]->Role;
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticePlayerDie, notice);
    battle.Pass(0.5f);
  }
  EXPECT_TRUE(row(0) && row(1) && row(2));
  battle.Pass(1.2f);   // the first is 3.2 s old
  EXPECT_TRUE(row(2));
  battle.Pass(2);
  EXPECT_FALSE(row(0));
}
