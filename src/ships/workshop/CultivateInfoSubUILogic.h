// The workshop's first page, a ship's record: her power, where each of her figures comes from, what she carries and
// wears, and who commands her.
#pragma once
#include "handlers/items/extra_parts.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/warships.h"
#include "ships/page/ScoreRankLink.h"
#include "ships/page/ShipGiftsPanel.h"
#include "ships/page/ShipMarks.h"
#include "ships/page/StarMapEquipPlane.h"
#include "ships/workshop/workshop_pages.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/cells/ShipResearchPropertyUI.h"

// Binds the panels of a ship's record and names the events that redraw it. The slots do most of
// the drawing with what ReloadDatas hands them, while the page itself decides which tool buttons
// appear. The star maps lie apart and are pushed over the page when the gifts panel asks for them.
class CultivateInfoSubUILogic : public TabPage {
 public:
  // Overridden to attach ChooseStarMap to the gifts panel, once, when the page is first loaded.
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // May be null; ShowUI and ReloadDatas check for it and leave the rest of the page as it was.
  Ref<AWarship> Ship() const;
  void ShowTools(const AWarship& ship);
  // Reached only through the onStarMap event of mGifts.
  void ChooseStarMap() { PushUIBase(&*mStarMaps); }
  void OnClickShipContrastButton();
  void OnClickBtnSaveWeapon();
  void OnClickTryDrive();
  void OnClickCommanderButton();

  Child<Label> mPower{this, "lblFightCapacity"}, mPowerName{this, "lblFightCapacityDesc", "ID_MainUI_ShipAdviserTitle"};
  Slot<CommonShipQualify> mQualify{this, "goprefabShipQualify"};
  Slot<ShipResearchPropertyUI> mFigures{this, "ShipInfoPart"};
  Slot<ShipMarks> mMarks{this, "Marks"};
  Slot<ShipGiftsPanel> mGifts{this, "grdFunBtns"};
  Part<StarMapEquipPlane> mStarMaps{this, "StarMapPlane"};
  Slot<ScoreRankLink> mScoreRank{this, "Tools"};
  // mLoadouts shows for owned ships and mTryDrive for those offered a drive. ShowTools decides
  // both at each redraw.
  Click mContrast{this, "btnShipContrast", &CultivateInfoSubUILogic::OnClickShipContrastButton,
                  "ID_Cultivate_ShipContrast"},
      mLoadouts{this, "btnSaveWeapon", &CultivateInfoSubUILogic::OnClickBtnSaveWeapon, "ID_Cultivate_SaveWeapon"},
      mTryDrive{this, "TryDriveButton", &CultivateInfoSubUILogic::OnClickTryDrive, "ID_TryDrive_GoDriving"},
      mCommander{this, "goCommander", &CultivateInfoSubUILogic::OnClickCommanderButton};
  // How many drives remain; it has no caption here because ShowTools puts the number into the
  // text.
  Child<Label> mDrives{this, "TryDriveLabel"};
  // Capacity, drive count and increase are what ShowUI asks the server for. If their events were
  // left out, the page would keep the figures from before the answers.
  WhileShown mChanges{this,
                      &CultivateInfoSubUILogic::ReloadDatas,
                      OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveShipCapacity,
                      OnDelegateReceiveTryDriveCount,
                      OnDelegateWarshipIncreaseProperty,
                      OnDelegateReceiveExtraUpUpdate};
};
