// Each stage with its scene, its way in and its way out.
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "handlers/matches/match_search.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "stages/stages.h"
#include "tests/game/core/running_client.h"

using Stages = RunningClient;

// Sends the running client from stage to stage and checks, after enough time has passed, where it
// ended up. The waits matter as much as the calls: a stage change may need some frames, and a
// stage whose data does not come is left again after a while.
TEST_F(Stages, EachBringsItsScene) {
  EXPECT_EQ(Current(), StageType_Login);
  struct Case {
    void (*enter)();
    StageType type;
    const char* scene;
  };
  for (const auto& [enter, type, scene] :
       {Case{StageManagerSubsystem::EnterSLGStage, StageType_SLG, "SLGMap"},
        Case{StageManagerSubsystem::EnterNavalStage, StageType_Naval, "DepotNavalScene"},
        Case{StageManagerSubsystem::EnterDepotStage, StageType_Depot, "LevelChoujiang"},
        Case{StageManagerSubsystem::EnterLoginStage, StageType_Login, "LoginScene"}}) {
    enter();
    Pass(0.2f);
    EXPECT_EQ(Current(), type);
    EXPECT_TRUE(Scene().Find(scene)) << scene;
    // Can fail for the login stage only; for the others a loading scene may still be there.
    EXPECT_FALSE(Scene().Find("LoadingScene") && type == StageType_Login);
  }
  StageManagerSubsystem::EnterUpdateStage();
  // Read before any frame has run: the update stage is current at once and gives way to login
  // within 0.2 s.
  EXPECT_EQ(Current(), StageType_Update);
  Pass(0.2f);
  EXPECT_EQ(Current(), StageType_Login) << "there is nothing to update";
}

TEST_F(Stages, WhoCannotGoOnReturnsToTheLobby) {
  StageManagerSubsystem::EnterDepotStage(), Pass(0.2f);
  StageManagerSubsystem::EnterGuideStage(), Pass(1);   // through black
  EXPECT_EQ(Current(), StageType_Depot) << "the tutorial has no scene yet";
  StageManagerSubsystem::EnterSLGStage(), Pass(9);
  EXPECT_EQ(Current(), StageType_SLG);
  // The map is still waiting after 9 s and given up by 11 s, so the limit lies between the two.
  Pass(2);
  EXPECT_EQ(Current(), StageType_Depot) << "the map's data never came";
}

TEST_F(Stages, TheMapOpensWithItsData) {
  StageManagerSubsystem::EnterSLGStage(), Pass(1);
  EXPECT_FALSE(SLGStage::DepotReady);
  OnReceiveSLGMoveInfoAll({});
  EXPECT_TRUE(SLGStage::DepotReady);
  // Twelve seconds in all, past the point at which a map without data is left.
  Pass(11);
  EXPECT_EQ(Current(), StageType_SLG);
}

TEST_F(Stages, AMatchIsJoinedFromTheLobbyOnly) {
  PROTO_MATCH::TSM_ROOM_MATCH_START match{.check_code = "ticket"};
  OnGameMatchStart(match);
  EXPECT_FALSE(GMatchStart);
  StageManagerSubsystem::EnterDepotStage();
  OnGameMatchStart(match);
  EXPECT_EQ(gRunFlags.ArenaCheckCode, "ticket");
  EXPECT_TRUE(GMatchStart);
  // GMatchStart is global and would otherwise reach the next test.
  GMatchStart = nullptr;
}
