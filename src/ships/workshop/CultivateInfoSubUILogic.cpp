// Draws a ship's record from the player's store.
#include "ships/workshop/CultivateInfoSubUILogic.h"

#include "core/scenes/CameraEffectManager.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipScreen.h"
#include "ships/page/page_buttons.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"

// Draws a ship's record and asks the server for the figures that arrive later. ShowUI draws what
// is known and sends the requests; the answers come back as events that call ReloadDatas again. A
// ship the player doesn't own turns the camera grey, which reaches beyond this page and is undone
// in HideUI.
const TemplateOf<CultivateInfoSubUILogic> kTemplate{"Cultivate/CultivateInfoSubFrame"};
const WorkshopPage kPage{"Info", typeid(CultivateInfoSubUILogic)};

// Asks for a ShipScreen instead of the workshop, so the page can stand in any screen that is one.
Ref<AWarship> CultivateInfoSubUILogic::Ship() const { return Owner<ShipScreen>().PreviewShipData(); }

void CultivateInfoSubUILogic::LoadResource() {
  // ShowUI calls this at each showing. Without the test the handler below would be added again
  // each time, and one touch would push the star maps more than once.
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mGifts->onStarMap += {this, &CultivateInfoSubUILogic::ChooseStarMap};
}

void CultivateInfoSubUILogic::ShowUI(const Any& param) {
  // Comes first because mScoreRank is used before the base's ShowUI runs.
  LoadResource();
  mScoreRank->AskAnew();
  TabPage::ShowUI(param);
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  mGifts->Ask(*ship, false);
  // Requests go out only where they make sense: the capacity for an owned ship, the increase and
  // the drives for a ship that is offered them.
  if (ship->Rank()) OnSendToServerShipCapacity(ship->StdWarshipID(), PROTO_WARSHIP::EFIGHT_CAPACITY_Total);
  if (IsOffered(ShipCommand::Increase, *ship)) CheckWarshipIncreaseProps(ship->StdWarshipID());
  if (IsOffered(ShipCommand::TryDrive, *ship)) SendToServerTryDriveGetCount();
}
void CultivateInfoSubUILogic::HideUI() {
  // The grey lies on the camera, not on this page, and would otherwise stay on for the next
  // screen.
  CameraEffectManager::DisableCameraGray();
  TabPage::HideUI();
}

void CultivateInfoSubUILogic::ReloadDatas() {
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  // Both ways are set each time, as a ship may be gained while the page is open.
  if (ship->Rank())
    CameraEffectManager::DisableCameraGray();
  else
    CameraEffectManager::EnableCameraGray();
  mPower->text = GameUtil::SpiltMoney(Datas<FightCapacity>().GetShipTotalFightCapacity(ship->StdWarshipID()));
  mQualify->Refresh(ship->GetStdWarship());
  mFigures->UpdateShipInfo(ship);
  mMarks->Show(*ship, false);
  mGifts->Show(*ship, false);
  ShowTools(*ship);
}

// Saving a loadout needs an owned ship. The try-drive button and its count appear and vanish
// together.
void CultivateInfoSubUILogic::ShowTools(const AWarship& ship) {
  using enum ShipCommand;
  const bool canDrive = IsOffered(TryDrive, ship);
  mLoadouts.SetActive(ship.Rank() > 0);
  mTryDrive.SetActive(canDrive);
  mDrives.SetActive(canDrive);
  // This is the count the store holds now; it is drawn again when the answer to ShowUI's request
  // comes in.
  mDrives->text = Localise("ID_TryDrive_RemainTimes", Datas<Warships>().RemainDryDriveTime);
  mScoreRank->Show(ship, true);
}

// These screens are opened by name, so none of their headers is needed here. The first two take
// the ship herself, the try drive only her id as an int.
void CultivateInfoSubUILogic::OnClickShipContrastButton() { OpenByName("ShipContrastUILogic", Ship()); }
void CultivateInfoSubUILogic::OnClickBtnSaveWeapon() { OpenByName("ShipSaveProjectUILogic", Ship()); }
void CultivateInfoSubUILogic::OnClickTryDrive() { OpenByName("TryDriveUILogic", int(Ship()->StdWarshipID())); }
void CultivateInfoSubUILogic::OnClickCommanderButton() {
  QuickUI::ShowQuickUI(QuickUI_ChuanYuan, Ship()->GetStdWarship()->type);
}
