// The frame of a ship's page: `Open<ShipResearchBaseUILogic>(ship)`. The page itself, and what opens from it, take
// turns in its middle.
#pragma once
#include "data/global/ships/shared_ships.h"
#include "ships/page/ShipResearchMainUILogic.h"
#include "ships/page/ShipScreen.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class AWarship;
class ShipPartResearchUILogic;
class ShipResearchUILogic;
class ShipWeaponReplaceUILogic;

enum class ShipResearchSub { Main, ShipResearchSub, ShipWeaponReplaceSub, ShipPartsResearchSub };

class ShipResearchBaseUILogic : public Screen, public ShipScreen {
 public:
  ShipResearchBaseUILogic();
  ~ShipResearchBaseUILogic() override;
  bool IsBaseUI() const override { return true; }
  // A Ref<AWarship>, or a SharedShip; none: the one before, else the chosen one
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override { OnClickCloseButton(); }
  void OnDestory() override { EndSharing(); }

  void OnOpenSubUI(ShipResearchSub type, const Any& param = nullptr);
  void ShowWeaponsFor(const WeaponPlace& place) { OnOpenSubUI(ShipResearchSub::ShipWeaponReplaceSub, place); }
  void OnClickCloseButton();
  Ref<AWarship> PreviewShipData() const override;
  void ShowShip(const Ref<AWarship>& ship);   // in place of the one that is shown
  bool IsShared() const override;
  void ShowHead(bool isShown);
  void ShowAtQuay(bool isAlone = false) const;                  // grey until she is the player's, or looked at alone
  std::function<void(ShipResearchBaseUILogic&)> OnOpenAction;   // done once, when the page has come up

  // For whoever sends the player here
  void OpenRankPanelFromSecretary() { OnClickRankButton(); }
  void OpenExclusivePanelFromSecretary();

 private:
  void EndSharing();
  void OnOtherScreen();
  void OnClickHelpButton();
  void OnClickRankButton();

  Node mHead{this, "Head"}, mShades{this, "Shades"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Part<ShipResearchMainUILogic> mMain{this, "MainSub"};
  Page<ShipResearchUILogic> mRise{this, "OtherSub"};
  Page<ShipPartResearchUILogic> mPartResearch{this, "OtherSub"};
  Page<ShipWeaponReplaceUILogic> mWeaponReplace{this, "OtherSub"};
  Child<SpriteAnimation> mCloseAnimation{this, "CloseButton/Animation"};
  Click mCloseButton{this, "CloseButton", &ShipResearchBaseUILogic::OnClickCloseButton};
  Click mHonorTypeRank{this, "RankButton", &ShipResearchBaseUILogic::OnClickRankButton};
  Click mHonorHelp{this, "HelpButton", &ShipResearchBaseUILogic::OnClickHelpButton};
  ShipResearchSub mCurrentSub = ShipResearchSub::Main;
  Ref<AWarship> mPreviewShipData;
  bool mIsSharing = false;   // her weapons lie in the player's store
};
