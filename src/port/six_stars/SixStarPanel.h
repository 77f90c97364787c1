// A ship of six stars that the shipyard can make of another one: what she can do, what she takes, how far she is.
// Fragment `SixStarPanel`.
#pragma once
#include "data/global/port/six_star_step.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "ui/cells/CostCell.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/ShipUpgradeSKillItem.h"

class SixStarPanel : public GUIGridCell {
 public:
  void Show(const SixStarStep& step, int source);   // of which ship; 0: she is still to be chosen
  void CountDown();
  std::function<void()> onChoose;   // a touch on the source; none: it stands
  std::function<bool()> mayBegin;   // false: the player was told what comes first

 private:
  struct NeedLine : GUIGridCell {
    void Show(const std::string& text, bool isMet);
    Child<Label> mText{this, "Label"};
    Node mMet{this, "Met"};
  };
  void ShowGains(int ship);
  void ShowNeeds();
  void ShowSource();
  std::string Obstacle() const;   // empty: she can be begun
  void OnClickUpgradeOrRewardButton();
  void OnSelectShipClick();
  void OnCompareButtonClick();

  Slot<ShipFace> mFace{this, "Result"}, mSourceFace{this, "CurShip"};
  GUIGrid<ShipUpgradeSKillItem> mSkills{this, "SkillGrid", "SkillItem"};
  GUIGrid<ShipUpgradePartItem> mParts{this, "PartGrid", "PartItem"};
  GUIGrid<CostCell> mMaterials{this, "NeedMaterialGrid", "MaterialItem"};
  GUIGrid<NeedLine> mNeeds{this, "ShipNeedPanel", "Need"};
  Node mNoShip{this, "NoShip"}, mUpgradeNeedPanel{this, "UpgradeNeedPanel"},
      mProgressPanel{this, "UpgradeProgressPanel"}, mCompletePanel{this, "UpgradeCompletePanel"},
      mReady{this, "YRLA_ui_tupo_anniu"};
  Child<Label> mNoShipLabel{this, "NoShip/Label", "ID_SixShip_SelectShip"},
      mMaterialLabel{this, "NeedMaterialLabel", "ID_SixShip_UpgradeMaterial"}, mNeedTime{this, "NeedTimeLabel"},
      mDetailTime{this, "DetailTimeLabel"}, mComplete{this, "UpgradeCompleteLabel", "ID_SixShip_HaveUpgrade_Tip"};
  Child<TweenAlpha> mBlink{this, "NoShip/Label"};
  Child<ProgressBar> mProgress{this, "UpdateProgressSlider"};
  Click mSourceButton{this, "SelectShipItemPanel", &SixStarPanel::OnSelectShipClick};
  Click mPropertyButton{this, "PropertyButton", &SixStarPanel::OnCompareButtonClick, "ID_PropertyCompare"};
  Click mUpgradeButton{this, "UpgradeButton", &SixStarPanel::OnClickUpgradeOrRewardButton};
  std::optional<SixStarStep> mStep;
  int mSource = 0;
};
