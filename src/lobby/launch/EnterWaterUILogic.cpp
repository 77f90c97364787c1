// Brings the ship out to sea, and the lobby's own ship back afterwards.
#include "lobby/launch/EnterWaterUILogic.h"

#include "core/doors/lobby.h"
#include "core/doors/port.h"
#include "core/game_manager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/depot_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/lobby_state.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/casting.h"
#include "data/global/ships/warships.h"
#include "lobby/launch/launch_gifts.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/framework/ui_manager.h"

// Shows the launch of a great ship in the depot, and a pop-up with the news of one. The news leads
// to WatchEnterWaterEffect, which opens the screen at once in a ready depot, or else notes the
// ship in LobbyState and changes the scene first. The screen has SuperCastingController build her;
// its OnLaunched brings up the end panel, and leaving gives the camera back and destroys her.
// Which launch was the last is read from DownWaterInfo of CastShips.
const TemplateOf<EnterWaterUILogic> kLaunch{"EnterWaterFrame"};
const TemplateOf<SuperWarshipOpenEnterWaterUILogic> kNews{"SuperWarshipOpenEnterWaterFrame"};

static int LastLaunched() {
  const auto launch = Datas<CastShips>().DownWaterInfo;
  const auto cast = launch ? FindMetaData<StdCastship>(int(launch->CastshipStdID)) : Row<StdCastship>();
  return cast ? cast->castshowwarshipid : 0;
}
void WatchEnterWaterEffect(int shipId) {
  if (DepotStage::DepotReady && !IsInNavalPort()) return void(Open<EnterWaterUILogic>(shipId));
  Datas<LobbyState>().WatchWaterShipId = shipId;   // it opens as soon as he is there
  if (!IsInNavalPort()) return StageManagerSubsystem::EnterDepotStage();
  GameManager::UIManager().PopAllUIS();
  CloudFadeEffect::FadeIn(CloudFadeEffect::NAVAL_TO_DEPOT);
}

void EnterWaterUILogic::OnOpen(const Any& param) {
  const int* asked = param.TryGet<int>();
  mShipId = asked ? *asked : LastLaunched();
}
void EnterWaterUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto row = FindMetaData<StdWarship>(mShipId);
  mEnd.SetActive(false);
  mShipName->text = row ? ToText(row->name) : "";
  // The packet's button reads DownWaterInfo when it is clicked, so it may only show for the ship
  // of that record; for another one it would open the wrong packet.
  const bool hasPacket = row && mShipId == LastLaunched();   // others are watched again
  mRedPackageButton.SetActive(hasPacket);
  mPacketMark.SetActive(hasPacket);
  const auto quay = DepotShipController::GetDepotShipController();
  const auto own = row ? Datas<Warships>().GetAllWarshipDataById(mShipId) : nullptr;
  const auto ship = row ? own ? own : AWarship::CreateDefaultWarship(std::uint32_t(mShipId), false, 10) : nullptr;
  // NewSuperCastingController keeps a ship of the same id just as she lies. One shown from the
  // quay is at height 0 and turned by 60 degrees, and without this her launch would start from
  // there and not from the slip.
  SuperCastingController::DestoryDepotShipController();   // one that is still being cast may lie there
  // Without a row there is no ship, and the end comes at once, so that the player can still leave.
  if (!quay || !SuperCastingController::NewSuperCastingController(ship)) return ShowEnd();
  quay->SetSuperCastingEffectTarget(true);
}
void EnterWaterUILogic::ShowEnd() {
  constexpr int kFanfare = 49;   // of StdUiSound
  UISoundPlayer::PlayUISound(kFanfare);
  mEnd.SetActive(true);
}
void EnterWaterUILogic::OnClickRedPackageButton() {
  const auto launch = Datas<CastShips>().DownWaterInfo;
  if (!launch) return;
  mPacketMark.SetActive(false);
  NavalPortCastShipRedPacketUILogic::ShowCastShipRedPacketUI(launch->CastshipStdID, launch->Role_Info->RoleID);
}
void EnterWaterUILogic::OnClose() {
  if (mEnd.IsActive()) OnClickClose();
}
void EnterWaterUILogic::OnClickClose() {
  // The camera lets go before the ship is destroyed, because the controller's destructor takes the
  // camera targets with it.
  if (const auto quay = DepotShipController::GetDepotShipController()) {
    quay->SetSuperCastingEffectTarget(false);
    quay->GetCameraFollow().RetCameraPosition();
  }
  SuperCastingController::DestoryDepotShipController();
  Close();
}

void SuperWarshipOpenEnterWaterUILogic::ReloadDatas() {
  const auto launch = Datas<CastShips>().DownWaterInfo;
  const auto ship = FindMetaData<StdWarship>(LastLaunched());
  if (!launch || !ship) return Close();
  mOwner->text = launch->Role_Info ? launch->Role_Info->Role_Name : "";
  mShipName->text = ToText(ship->name);
  SnapShotResManager::SetSnapshotTextureRes(*ship, *mPicture);
}
void SuperWarshipOpenEnterWaterUILogic::OnClickWatch() {
  Close();
  WatchEnterWaterEffect(LastLaunched());
}
