// A great ship drops into the sea, sails out and is seen from all sides before he may leave.
#include "battle/ships/SimpleShipController.h"
#include "core/doors/lobby.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/casting.h"
#include "data/tables/queries.h"
#include "engine/world/camera.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/launch/EnterWaterUILogic.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "settings/SettingLogic.h"
#include "tables/StdCastship.h"
#include "tests/fixtures/lobby.h"

// Plays a ship's launch in simulated time, with one of the player's own ships at the quay.
// WatchEnterWaterEffect starts it, and the controller named "launch" is then followed: its height
// tells of the drop, its z of the way out, and its absence of the end. Afterwards the own ship and
// the camera have to be back. The second test enters by the depot screen's casting button instead,
// and checks what ends that view and that a finished ship replaces the unfinished one.
TEST(Launches, TheCloseButtonComesWhenTheCameraHasBeenRoundHerAndEachBeginsAnew) {
  constexpr int kOwn = 11001, kGreat = 13013;
  Lobby lobby;
  OpenMetaData();
  Scene().Adopt(NewFromTemplate("Scene/LevelChoujiang"));
  DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(kOwn, true, 0));
  lobby.Pass(1);
  const glm::vec3 home = Camera::Main()->Object().position;
  const auto& screen = GetUI<EnterWaterUILogic>();
  // Looks the controller up on each call, since the one of the first round is gone when the second
  // begins.
  const auto height = [] { return GetSimpleShipController("launch")->GetTransform()->position.y; };
  float began = 0;
  for (int time = 0; time < 2; ++time) {
    WatchEnterWaterEffect(kGreat);
    lobby.Pass(1);
    const float begins = height();
    EXPECT_GT(begins, 1);
    // An exact comparison: nothing of the first round may shift the second. In the first round
    // began holds no height yet.
    if (time == 1) EXPECT_EQ(begins, began);
    began = begins;
    lobby.Pass(4);
    EXPECT_LT(height(), 1) << "she is in the water";
    EXPECT_FALSE(IsShown(screen, "CloseButton"));
    GameManager::UIManager().GetTopUI()->OnClose();   // the back key doesn't end it
    lobby.Pass(25);
    EXPECT_GT(GetSimpleShipController("launch")->GetTransform()->position.z, -110) << "she has sailed";
    // By now 1 + 4 + 25 = 30 seconds have passed since the launch began.
    Touch(screen, "CloseButton");
    lobby.Pass(10);
    EXPECT_FALSE(GetSimpleShipController("launch"));
    EXPECT_EQ(int(DepotShipController::GetDepotShipController()->Warship()->StdWarshipID()), kOwn);
    EXPECT_LT(glm::distance(Camera::Main()->Object().position, home), 10);
  }
}

TEST(Launches, AShipThatIsStillBeingCastGetsInNobodysWay) {
  constexpr int kOwn = 11001;
  Lobby lobby;
  OpenMetaData();
  Scene().Adopt(NewFromTemplate("Scene/LevelChoujiang"));
  lobby.Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 3, .MilitaryRank = 30}});
  const auto quay = DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(kOwn, true, 0));
  // Any row will do. Its Id ties the player's record to it, and its castshowwarshipid is the ship
  // launched further down.
  const auto row = FirstRow<StdCastship>([](auto&) { return true; });
  const auto id = std::uint32_t(row->Id);
  Datas<CastShips>().CastShipSelfShipDic[id] = PROTO_SOCIAL_CASTSHIP::TCastship{
      .CastshipStdID = id, .Castship_Status = PROTO_SOCIAL_CASTSHIP::ECastshipStatus_Casting};
  OpenLobbyScreens();
  lobby.Pass(1);
  Touch(GetUI<DepotMainUILogic>(), "SwitchButton");
  Touch(GetUI<DepotMainUILogic>(), "CastingShipEnterButton");
  lobby.Pass(1);
  EXPECT_TRUE(quay->GoEnterWater);
  Touch(GetUI<DepotMainUILogic>(), "SwitchButton");
  EXPECT_FALSE(quay->GoEnterWater) << "another button";
  Touch(GetUI<DepotMainUILogic>(), "CastingShipEnterButton");
  lobby.Pass(1);
  EXPECT_TRUE(quay->GoEnterWater);
  Open<SettingLogic>();
  lobby.Pass(1);
  EXPECT_FALSE(quay->GoEnterWater);

  const auto isWhole = [] {
    // A ship counts as whole when her model has no child named Unfinished. The launch controller
    // must exist when this is called.
    return !GameUtil::FindSubGameObject(GetSimpleShipController("launch")->GetTransform(), "Unfinished");
  };
  EXPECT_FALSE(isWhole());
  WatchEnterWaterEffect(row->castshowwarshipid);   // somebody else has finished his
  lobby.Pass(1);
  EXPECT_TRUE(isWhole());
}
