// The frame of a ship's page: `Open<ShipResearchBaseUILogic>(ship)`. The page itself, and what opens from it, take
// turns in its middle.
#pragma once
#include "ships/page/ShipResearchMainUILogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class AWarship;
class ShipResearchUILogic;

enum class ShipResearchSub {
  Main,
  ShipResearchSub,
  ShipWeaponReplaceSub,
  ShipPartsResearchSub,
  WeaponUpStarResearchSub
};

class ShipResearchBaseUILogic : public Screen {
 public:
  ShipResearchBaseUILogic();
  ~ShipResearchBaseUILogic() override;
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& Param) override;   // a Ref<AWarship>; none: the one before, else the chosen one
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override { OnClickCloseButton(); }

  void OnOpenSubUI(ShipResearchSub Type, const Any& Param = nullptr);
  void OnClickCloseButton();
  // The ship that is shown. After a reconnection or a purchase the fleet has another record of her: ask each time.
  Ref<AWarship> PreviewShipData() const;
  void SetPreviewShipData(const Ref<AWarship>& ship);
  bool IsShared() const;   // it is another player's

 private:
  void OnClickHelpButton();
  void OnClickRankButton();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Part<ShipResearchMainUILogic> mMain{this, "MainSub"};
  Page<ShipResearchUILogic> mRise{this, "OtherSub"};
  Click mCloseButton{this, "CloseButton", &ShipResearchBaseUILogic::OnClickCloseButton};
  Click mHonorTypeRank{this, "RankButton", &ShipResearchBaseUILogic::OnClickRankButton};
  Click mHonorHelp{this, "HelpButton", &ShipResearchBaseUILogic::OnClickHelpButton};
  ShipResearchSub mCurrentSub = ShipResearchSub::Main;
  Ref<AWarship> mPreviewShipData;
};
