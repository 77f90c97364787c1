// Draws a ship's record from the player's store.
#include "ships/workshop/CultivateInfoSubUILogic.h"

#include "core/doors/dialogs.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_RANKING.h"
#include "ships/page/ShipScreen.h"
#include "ships/page/page_buttons.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"

const TemplateOf<CultivateInfoSubUILogic> kTemplate{"Cultivate/CultivateInfoSubFrame"};
const WorkshopPage kPage{"Info", typeid(CultivateInfoSubUILogic)};

Ref<AWarship> CultivateInfoSubUILogic::Ship() const { return Owner<ShipScreen>().PreviewShipData(); }

void CultivateInfoSubUILogic::LoadResource() {
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mGifts->onStarMap += {this, &CultivateInfoSubUILogic::ChooseStarMap};
}

void CultivateInfoSubUILogic::ShowUI(const Any& param) {
  LoadResource();
  mRanked.SetActive(false);
  TabPage::ShowUI(param);
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  mGifts->JudgeExclusive(*ship, false);
  if (IsOffered(ShipCommand::SpecialDevice, *ship)) SendToServerSpecialDeviceInfo();
  if (IsOffered(ShipCommand::Increase, *ship)) CheckWarshipIncreaseProps(ship->StdWarshipID());
  if (IsOffered(ShipCommand::TryDrive, *ship)) SendToServerTryDriveGetCount();
}
void CultivateInfoSubUILogic::HideUI() {
  CameraEffectManager::DisableCameraGray();
  TabPage::HideUI();
}

void CultivateInfoSubUILogic::ReloadDatas() {
  const Ref<AWarship> ship = Ship();
  if (!ship || !ship->GetStdWarship()) return;
  ship->Rank() ? CameraEffectManager::DisableCameraGray() : void(CameraEffectManager::EnableCameraGray());
  mPower->text = ToText(Datas<FightCapacity>().GetShipTotalFightCapacity(ship->StdWarshipID()));
  mQualify->Refresh(ship->GetStdWarship());
  mFigures->UpdateShipInfo(ship);
  mMarks->Show(*ship, false);
  mGifts->Show(*ship, false);
  ShowTools(*ship);
}

void CultivateInfoSubUILogic::ShowTools(const AWarship& ship) {
  using enum ShipCommand;
  const bool canDrive = IsOffered(TryDrive, ship);
  mContrast.SetActive(IsOffered(Compare, ship));
  mLoadouts.SetActive(IsOffered(Loadouts, ship));
  mTryDrive.SetActive(canDrive), mDrives.SetActive(canDrive);
  mDrives->text = Localise("ID_TryDrive_RemainTimes", Datas<Warships>().RemainDryDriveTime);
  mJoinRanking.SetActive(IsOffered(ScoreRank, ship) && !mRanked.IsActive());
  mTools->Reposition();
}

// Her place among the strongest ships, when somebody has asked for it
void CultivateInfoSubUILogic::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer) {
  const auto& own = answer.own_row;
  const bool isEntered = own && own->value2 == Ship()->StdWarshipID() && own->value1 != 0;
  mRanked.SetActive(isEntered);
  if (isEntered)
    mRanked.SetText(own->rank ? Localise("ID_zhanlipaihang003", own->rank) : Localise("ID_zhanlipaihang002"));
  ShowTools(*Ship());
}
void CultivateInfoSubUILogic::OnClickShipScoreRankUp() {
  ShowDialog(DialogData(
      Localise("ID_zhanlipaihang004"), Localise("ID_OK"),
      [id = Ship()->StdWarshipID()] { SendCancelShipEnterRank(id); }, Localise("ID_Cancel")));
}

void CultivateInfoSubUILogic::OnClickScoreRankQuickUI() { QuickUI::ShowQuickUI(QuickUI_ShipScoreRank); }
void CultivateInfoSubUILogic::OnClickShipContrastButton() { OpenByName("ShipContrastUILogic", Ship()); }
void CultivateInfoSubUILogic::OnClickBtnSaveWeapon() { OpenByName("ShipSaveProjectUILogic", Ship()); }
void CultivateInfoSubUILogic::OnClickTryDrive() { OpenByName("TryDriveUILogic", int(Ship()->StdWarshipID())); }
void CultivateInfoSubUILogic::OnClickCommanderButton() {
  QuickUI::ShowQuickUI(QuickUI_ChuanYuan, Ship()->GetStdWarship()->type);
}
