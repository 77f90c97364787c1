// What the server tells of a ship's way, her return, and whose side she is on.
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/matches/arena.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

void ControllerManagerSubSystem::RelivePlayer(int index) {
  const auto ship = GetShipController(index);
  if (!ship) return;
  ship->OnRevive(true, 0);
  // The info keeps its own mark of her death, which DiePlayer sets, so it has to be cleared along
  // with the ship's state.
  ship->Player().NetInfo->Warship->Dead = false;
  // Below 0 means that nothing was said, so the countdowns of this death don't linger into the
  // next one.
  if (ship->IsMainActor()) Relive.HeroReliveCD = Relive.HeroControlReliveCD = -1;
}

void ControllerManagerSubSystem::ResetPosition(int index, glm::vec3 place, int heading) {
  const auto ship = GetShipController(index);
  if (!ship) return;
  ship->SetPosition(place);
  ship->SetRotation({0, float(heading), 0});
  ship->ResetCamera();
  ship->ResetPosition();
}

void ControllerManagerSubSystem::RemotePlayerMove(int index, const ShipMoveRemoteData& report) {
  if (const auto ship = GetShipController(index)) ship->OnRemoteMove(report);
}

// Sides are read from the roles and the loading info: both must know.
void ControllerManagerSubSystem::UpdatePlayerInfoCamp(const TSM_UPDATE_ZOMBIE& update) {
  const auto info = GetNetPlayerInfo(int(update.RoleIndex));
  if (!info) return;
  info->Role->Camp = update.CampID;
  info->Role->zombie_type = update.ZombieType;
  // The mark is only ever added here, so a change that comes before the ship is built survives
  // later updates with type 0. AddShip picks it up when she arrives.
  info->ZombieChange |= update.ZombieType != 0;
  if (const auto battle = Datas<Arena>().ArenaLoadingInfo)
    for (auto& player : battle->players)
      if (player->roleid == info->Role->RoleID) player->rolecamp = update.CampID;
  // Every ship is asked again, not just this role's: if the local player changes sides, friend and
  // foe change for all the others.
  for (auto& ship : mControllers) ship->UpdateTeamInfo();
  if (info->ZombieChange && info->Controller) {
    info->Controller->OnChangeZombie();
    info->ZombieChange = false;
  }
}

void ControllerManagerSubSystem::SetReady(bool isReady) {
  const auto ship = PlayerShipController::GetMainPlayerController();
  if (!ship) return;
  if (isReady)
    ship->StopAutoMove();
  else
    ship->SetAutoMoveStopNow();
  ship->SetReady(isReady);
}
