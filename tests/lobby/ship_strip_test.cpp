// The strip of the player's ships in the lobby.
#include "tests/fixtures/lobby.h"

#include "core/device/game_prefs.h"
#include "core/doors/lobby.h"
#include "data/global/player/whole_datas.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdWarship.h"

TEST(ShipStrip, ShipsForATimeHaveAFilterWhileThereAreAny) {
  using namespace PROTO_WARSHIP;
  // These tests have no fixture class: the client lives as long as the test's body, and its
  // messages and frames are called through it.
  Lobby client;
  SetLocalText("ID_Shield", "Shield");
  SetLocalText("ID_Guest", "Guest");
  SetMetaData(StdWarship{.id = 1, .type = 2, .name = {"ID_Shield"}, .level = 3});
  // The name is a key that is looked up among the local texts, so the strip shows "Guest". The
  // time_limit makes this a ship for a time, which is what LimitButton filters by.
  SetMetaData(StdWarship{.id = 2, .type = 3, .name = {"ID_Guest"}, .level = 5, .time_limit = 1});
  client.Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3}});
  client.Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = 1, .Rank = 1, .Equiped = 1},
                                                TWarshipData{.StdWarshipID = 2, .Rank = 1, .Equiped = 1}}});
  OpenLobbyScreens();
  client.Frame();
  client.Frame();
  auto& lobby = GetUI<DepotMainUILogic>();
  Touch(lobby, "ShowUserShipButton");
  client.Frame();
  client.Frame();
  // The filter is set through the toggle itself and takes effect with the next frame.
  GetUIComponet<Toggle>(*lobby.GetGameObject(), "LimitButton")->Set(true);
  client.Frame();
  EXPECT_EQ(TextsOf(lobby, "lblName"), "Guest");
  // The only ship for a time goes while its filter is on. The strip must not stay empty behind a
  // filter whose button has vanished, so it has to return to the whole fleet.
  client.Receive(SM_WARSHIP_DELETE, {.WarshipID = 2});
  client.Frame();
  EXPECT_EQ(TextsOf(lobby, "lblName"), "Shield") << "back to all of them";
  EXPECT_FALSE(IsShown(lobby, "LimitButton"));
  // The ship at the quay and the saved choice aren't part of the client and would outlast it.
  // Without these two lines the next test would begin with them.
  DepotShipController::DestoryDepotShipController();
  GamePrefs::ClearKey(PrefsType_PlayerSelectShipID);
}

TEST(ShipStrip, ATouchBringsAShipToTheQuay) {
  using namespace PROTO_WARSHIP;
  Lobby client;
  SetLocalText("ID_Shield", "Shield");
  SetLocalText("ID_Lance", "Lance");
  SetMetaData(StdWarship{.id = 1, .type = 2, .name = {"ID_Shield"}, .level = 3});
  SetMetaData(StdWarship{.id = 2, .type = 3, .name = {"ID_Lance"}, .level = 5});
  client.Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3}});
  client.Receive(SM_WARSHIP_LIST,
                 {.Warships = {TWarshipData{.StdWarshipID = 1, .Rank = 1, .Equiped = 1},
                               TWarshipData{.StdWarshipID = 2,
                                            .Rank = 1,
                                            .Equiped = 1,
                                            .ProfitUnitList = {TProfitUnit{.type = 7, .rate = 150, .num = 1},
                                                               TProfitUnit{.type = 3, .rate = 200, .num = 2},
                                                               TProfitUnit{.type = 9, .rate = 300}}}}});
  Datas<WholeDatas>().GuideFinish = true;
  OpenLobbyScreens();
  client.Frame();
  client.Frame();
  auto& lobby = GetUI<DepotMainUILogic>();
  EXPECT_FALSE(IsShown(lobby, "ShipStrip"));
  Touch(lobby, "ShowUserShipButton");
  client.Frame();
  client.Frame();
  EXPECT_EQ(TextsOf(lobby, "lblName"), "Shield, Lance") << "the chosen one comes first";
  // The rate is in percent, so 200 becomes ×2 and 150 becomes ×1.5. The list is sorted by type,
  // which puts type 3 before type 7 although it came later. Type 9 has no num, so nothing is left
  // of it and it isn't shown.
  EXPECT_EQ(TextsOf(lobby, "Value"), "×2, ×1.5") << "those that are left, by type";
  // This filter keeps the ship of type 3 and drops the one of type 2.
  GetUIComponet<Toggle>(*lobby.GetGameObject(), "ZhanLieButton")->Set(true);
  client.Frame();
  EXPECT_EQ(TextsOf(lobby, "lblName"), "Lance");
  // The grid can hold entries that are switched off, such as those of ships that the filter drops.
  // Only an active one may be touched, which here leaves the Lance.
  for (auto& touch : GetUIGameObject(*lobby.GetGameObject(), "ShipGrid")->Children())
    if (touch->IsActive()) Touch(GetUIGameObject(*touch, "Touch"));
  // The touch has to change both the stored choice and the name that the lobby shows.
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 2);
  EXPECT_EQ(TextOf(lobby, "ShipName"), "Lance");

  SetMetaData(StdGlobalVariables{.ID = Variable::HasShipCards});   // no cards
  client.Receive(PROTO_AMENDPART::SM_AMENDPART_LIST, {.AmendParts = {PROTO_AMENDPART::TAmendPart{1, 1}}});
  client.Frame();
  EXPECT_EQ(TextsOf(lobby, "ShipNameLabel"), "Lance");
  // As above, the ship and the saved choice must not reach the next test.
  DepotShipController::DestoryDepotShipController();
  GamePrefs::ClearKey(PrefsType_PlayerSelectShipID);
}
