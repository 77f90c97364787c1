// What the chosen support officer does: his skill, what he adds, and how to have him, to promote him and to give him a
// post.
#pragma once
#include "data/global/crew/officer_sheet.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"

class SupportOfficerInfoUILogic : public Screen {
 public:
  void FleshData(const Row<StdSupportOfficer>& officer, int shipType);
  void ReloadDatas() override;

 private:
  struct PrefabPropertyItem : GUIGridCell {
    void Update(const OfficerLine& line, bool isOwned);
    void OnClick();
    Node mProp{this, "goProp"}, mLevelUp{this, "btnLevelUp"};
    Child<Label> mInfo{this, "lblInfo"}, mValue{this, "lblSkinPropertyValue"}, mUnlock{this, "lblUnlock"},
        mText{this, "lblSkillDesc"};
    Child<Sprite> mKind{this, "sprProp"};
    Click mTouch{this, ".", &PrefabPropertyItem::OnClick};
    Row<StdSupportOfficerLvUP> mGrowth;   // none: it doesn't grow
  };
  void ShowSkill();
  void ShowOwn();
  void ShowOffer();
  void OnClickStarUp();
  void OnClickOn();
  void OnClickCompose();
  void OnClickJump();
  void ClickPreview();

  Child<Texture> mSkillIcon{this, "texSkill"};
  Child<Label> mSkillName{this, "lblSkillName"}, mSkillLevel{this, "lblSkillLV"}, mRage{this, "lblCondition"},
      mSkillDesc{this, "lblSkillDesc"}, mCanShip{this, "lblCanShip"};
  Click mPreviewButton{this, "btnLook", &SupportOfficerInfoUILogic::ClickPreview};
  GUIGrid<PrefabPropertyItem> mProperties{this, "listGrdPropepty", "prefabPropertyItem"};
  Node mOwned{this, "goHave"}, mNotOwned{this, "goNotHave"}, mRedPoint{this, "goRedPoint"};
  GUIGrid<Common2023Item> mCosts{this, "listGrdCompose", "prefabCompose"};
  Child<Grid> mButtons{this, "grdBtn"};
  Click mJump{this, "btnJump", &SupportOfficerInfoUILogic::OnClickJump, "ID_LotteryShop_qianwngjiangchi"},
      mOn{this, "btnOn", &SupportOfficerInfoUILogic::OnClickOn},
      mStarUp{this, "btnStarUp", &SupportOfficerInfoUILogic::OnClickStarUp, "ID_WeaponUpStar"},
      mCompose{this, "btnCompose", &SupportOfficerInfoUILogic::OnClickCompose, "ID_SupportOfficer_Compose"};
  Row<StdSupportOfficer> mOfficer;
  int mShipType = 0;         // that his post would be on; 0: none is chosen
  bool mIsPreview = false;   // of his last star and highest levels; it stays for the next officer
};
