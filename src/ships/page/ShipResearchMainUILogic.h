// The page itself: the ship at the quay, her name and figures, how far she is, and what can be done for her.
#pragma once
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/warships.h"
#include "handlers/ships/weapons.h"
#include "ships/page/ShipStatus.h"
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipResearchPropertyUI.h"
#include "ui/framework/screen.h"

class ShipResearchMainUILogic : public Screen {
 public:
  void ReloadDatas() override { InitData(); }
  void OnUpdate() override;
  void InitData() { mIsChanged = true; }   // all of it is drawn anew, once a frame

 private:
  void Draw();
  void DrawResearch(const AWarship& ship);
  void DrawFigures(const Ref<AWarship>& ship);
  void OnClickBuyWarship();
  void OnClickViewProperBtn();

  Slot<ShipResearchPropertyUI> mShipPreviewProperty{this, "ShipInfoPart"};
  Slot<ShipStatus> mShipStatus{this, "ShipStatus"};
  Node mJiaChengBase{this, "JiaCheng"};
  GUIGrid<PlayerShipJiaCheng> mJiaChengList{this, "JiaChengGrid", "JiaChengItem"};
  Child<Sprite> mResearchMoneyType{this, "ResearchGold"};
  Child<Label> mResearchMoneyLabel{this, "ResearchGoldValueLabel"};
  Click mResearchButton{this, "ResearchButton", &ShipResearchMainUILogic::OnClickBuyWarship};
  Node mCanResearchSys{this, "ResearchButton/YRLA_fx_ui_yanfa"};
  Click mViewMaxPropertyBtn{this, "ViewPropertyButton", &ShipResearchMainUILogic::OnClickViewProperBtn};
  WhileShown mChanges{this, &ShipResearchMainUILogic::InitData, OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveWeaponListUpdate, OnDelegateWarshipIncreaseProperty};

  bool mIsChanged = false, mBoolViewStatus = false;   // the second: figures at her highest rank
};
