/*
 * Runs the war map from entry to exit: it owns the chart, the view and the input, asks the server
 * for data and paints the answers. Init listens first and asks afterwards; Update then passes
 * input to the view, moves it, and requests the grids that have come into sight. A touch goes
 * through OnClick to GoToGrid, which flies there and opens the panel on arrival. The war data are
 * shared, and are emptied on entry and on exit.
 */
#include "world/map/SLGMapSubSystem.h"

#include "core/doors/toasts.h"
#include "core/doors/world_map.h"
#include "core/game_manager.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "engine/lang/localise.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "world/map/SLGMapHUDManager.h"
#include "world/map/SLGMapUILogic.h"
using namespace PROTO_SOCIAL_SLG_WAR;

void StartWorldMap() { GameManager::Create<SLGMapSubSystem>(SubSystemType::SLGMapManager); }

// Callers have to test the result, as the map may not be running.
Weak<SLGMapSubSystem> SLGMapSubSystem::Current() {
  return GameManager::Find<SLGMapSubSystem>(SubSystemType::SLGMapManager);
}

static void ForgetWar() {
  Datas<WarMap>() = {};
  Datas<WarMarches>() = {};
  Datas<WarTeams>() = {};
  Datas<WarRallies>() = {};
  Datas<WarReports>() = {};
  Datas<WarMarks>() = {};
}

void SLGMapSubSystem::Init() {
  // Before IsOpen is set: it replaces the whole WarMap, and that flag with it.
  ForgetWar();
  Datas<WarMap>().IsOpen = true;
  mMap = std::make_unique<Map>(Scene().NewObject("SLGMap"));
  mSLGMapManager = std::make_unique<SLGMapManager>(Camera::Main());
  mSLGMapManager->SetPosXY(CellCenterToPos({kMapSide / 2, kMapSide / 2}));
  // After the view, to which the input keeps a reference.
  mSLGMapInput = std::make_unique<SLGMapInputManager>(*this, *mSLGMapManager);
  OnReceiveSLGCountryInfo += {this, &SLGMapSubSystem::OnReciveCountryInfos};
  OnReceiveSLGCountryInfoUpdate += {this, &SLGMapSubSystem::OnReciveCountryInfos};
  OnReceiveSLGRoleInfo += {this, &SLGMapSubSystem::OnReciveRoleInfo};
  OnReceiveSLGGridInfo += {this, &SLGMapSubSystem::OnReciveGridList};
  OnReceiveSLGGridInfoUpdate += {this, &SLGMapSubSystem::OnReciveGridUpdate};
  OnReceiveSLGGridOccupied += {this, &SLGMapSubSystem::OnReciveGridUpdate};
  OnReceiveSLGWarFightRecordAppend += {this, &SLGMapSubSystem::OnReciveReocrdAppend};
  OnReceiveDepotServerEnd += {this, &SLGMapSubSystem::OnLineIsBack};
  // Last, so that every answer finds its listener.
  AskForAll();
}

void SLGMapSubSystem::OnLineIsBack() {   // nobody tells what ended meanwhile
  Datas<WarMap>().ForgetRequests();
  Datas<WarMarches>().ForgetPlaces();
  // Without this, a view that hasn't moved would ask for nothing, and its grids would stay as they
  // were before the break.
  mAsked = {};
  AskForAll();
  SendSLGGetFightGroupList();
}
void SLGMapSubSystem::AskForAll() {
  SendSLGStageEnter();
  SendSLGGetRoleInfo();
  SendSLGGetCountryInfo();
  SendSLGwarGetFightGroupInfo();
  SendSLGGetRoleTeamList();
  SendSLGMapMoveArenAll();   // its answer ends the loading screen
}

void SLGMapSubSystem::Clear() {
  // Takes the flag and lowers it at once, so a second call neither reports the exit again nor
  // empties the data.
  if (!std::exchange(Datas<WarMap>().IsOpen, false)) return;
  SendSLGStageExit();
  ForgetWar();
}

void SLGMapSubSystem::Update() {
  if (!Datas<WarMap>().IsOpen || !Camera::Main()) return;
  // Input comes before the view, so a pull or a flight that starts now moves it in this same
  // frame, and the grids are asked for where it ends up.
  if (SLGMapUILogic::IsOnTop()) mSLGMapInput->Update();
  mSLGMapManager->Update();
  mMap->Update();
  if (mMainCityInit || SLGMapUILogic::IsOnTop()) AskForGridsInView();   // who has no country looks round, too
}

void SLGMapSubSystem::AskForGridsInView() {
  const SLGMapManager::Range range = mSLGMapManager->GetLastConstritPoint();
  // Asks only when the range of grids has changed, not with each small move. A range from (3,4) to
  // (5,6) makes 9 ids.
  if (range == mAsked) return;
  mAsked = range;
  List<std::uint32_t> grids;
  for (int x = range.low.x; x <= range.high.x; ++x)
    for (int y = range.low.y; y <= range.high.y; ++y) grids.push_back(SLGWarMapPosToDataId({x, y}));
  SendSLGMapArean(grids);
}

void SLGMapSubSystem::OnClick(glm::vec2 point) {
  // The touch that closes the panel does nothing else; a second one is needed to choose a grid.
  if (SLGMapUILogic::HideOperate()) return;   // it was open: the view rests
  const Cell cell = PosToCellCenter(point);
  if (!IsGridInMap(cell)) return;
  UISoundPlayer::PlayClick("UI_Button", 0.25f);
  GoToGrid(SLGWarMapPosToDataId(cell));
}
void SLGMapSubSystem::OnDragStart() { SLGMapUILogic::HideOperate(); }

void SLGMapSubSystem::GoToGrid(int gridId) {
  if (!IsGridInMap(SLGWarMapDataIdToPos(gridId))) return;
  constexpr glm::vec2 kPanel{0.75f, 0};   // the grid and its panel share the middle of the screen
  SLGMapUILogic::HideOperate();
  const WarMap& map = Datas<WarMap>();
  // Several grids may form one area. Whichever is touched, its centre is the goal, and the panel,
  // the request and the choice on the chart all start from that.
  mGoal = map.GetAreanCenter(gridId);
  SendSLGMapArean({std::uint32_t(mGoal)});
  mMap->Choose(map.GetGridAreans(mGoal));
  SLGMapUILogic::ShowOrHideOperateMask(true);
  // Looking 0.75 to the right leaves the grid left of the middle: 180 units on a screen 720 high
  // at the nearest zoom. The mask stays up until OnArrive takes it away.
  mSLGMapManager->MoveToPosXY(CellCenterToPos(SLGWarMapDataIdToPos(mGoal)) + kPanel, SLGMapManager::kNearest,
                              {this, &SLGMapSubSystem::OnArrive});
}
void SLGMapSubSystem::OnArrive() {
  SLGMapUILogic::ShowOrHideOperateMask(false);
  SLGMapUILogic::ShowOperate(mGoal);
}
void SLGMapSubSystem::GoToMainCity() {
  if (const auto own = Datas<WarMap>().MySLGCountryInfo()) GoToGrid(int(own->MainCityGridID));
}

// Capitals are known by their countries, all other grids by themselves.
void SLGMapSubSystem::OnReciveCountryInfos() {
  for (const auto& country : Datas<WarMap>().SLGMapCountryInfos) {
    for (const std::uint32_t grid : country->OccupiedGrids) mMap->SetCountry(int(grid), int(country->ID));
    for (const int grid : Datas<WarMap>().GetGridAreans(int(country->MainCityGridID)))
      mMap->SetCountry(grid, int(country->ID));
  }
  // The role and the countries may arrive in either order. The own country is found once both are
  // here, so each of the two answers tries.
  OnReciveRoleInfo();
}
void SLGMapSubSystem::OnReciveRoleInfo() {
  const auto own = Datas<WarMap>().MySLGCountryInfo();
  if (!own) return;
  mMap->SetOwn(int(own->ID));
  // Only the first time: later news about countries mustn't pull the view away from where the
  // player looks.
  if (!std::exchange(mMainCityInit, true))
    mSLGMapManager->SetPosXY(CellCenterToPos(SLGWarMapDataIdToPos(int(own->MainCityGridID))));
}

void SLGMapSubSystem::OnReciveGridList(const TSCM_SLGWAR_MAP_AREA& area) {
  for (const auto& grid : area.GridInfos) SetMapGrid(*grid, false);
}
void SLGMapSubSystem::OnReciveGridUpdate(const TGridInfo& grid) { SetMapGrid(grid, true); }

void SLGMapSubSystem::SetMapGrid(const TGridInfo& grid, bool isFalling) {
  const WarMap& map = Datas<WarMap>();
  const int centre = map.GetAreanCenter(int(grid.GridID));
  // The centre speaks for its whole area, so reports on its other grids are dropped. Capitals are
  // skipped, as OnReciveCountryInfos paints them.
  if (centre != int(grid.GridID) || map.GetSLGMapCountryInfoGridId(std::uint32_t(centre))) return;
  // True for a grid of the own country with a place left: with a limit of 5, four teams leave room
  // and five don't.
  const bool hasRoom =
      grid.CountryID && grid.CountryID == map.MyCountryId() && int(grid.TeamNum) < GetSLGMapParam().GridMaxStationed;
  for (const int one : map.GetGridAreans(centre)) {
    mMap->SetCountry(one, int(grid.CountryID), isFalling);
    mMap->SetMapTitleBreach(one, hasRoom);
  }
}

void SLGMapSubSystem::OnReciveReocrdAppend(const TSCM_SLGWAR_FIGHT_RECORD_APPEND& msg) {
  constexpr std::uint32_t kDefender = 2, kConquest = 4;
  constexpr int kVictory = 129, kDefeat = 130;   // of StdUiSound
  const TFightRecord& fight = *msg.FightRecord;
  // Any value other than 2 counts the attacker as the winner.
  const auto& winner = fight.Winner == kDefender ? fight.Defender : fight.Attacker;
  // Good news needs both a conquest and the player himself as winner; any other record gets the
  // second text, sound and effect.
  const bool isWon = fight.FightType == kConquest && ToText(winner->RoleID) == Datas<Player>().RoleId();
  ForceToast({.mDesc = Localise(isWon ? "ID_SLGWar_OccpiedResult1" : "ID_SLGWar_OccpiedResult2"),
              .mMsgType = isWon ? Positive : UnPositive});
  UISoundPlayer::PlayUISound(isWon ? kVictory : kDefeat);
  SLGMapHUDManager::PlayParticle(int(fight.GridID),
                                 isWon ? "YRLA_fx_ui_SLGMapUIFrame_chenggong" : "YRLA_fx_ui_SLGMapUIFrame_shibai");
}
