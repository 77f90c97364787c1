// Panels of the adviser for what only has to be there: paints, titles, portraits' frames and effects.
#pragma once
#include "engine/widgets/controls.h"
#include "profile/TitlePlate.h"
#include "ui/framework/gui_grid.h"

// Declares a base panel for a row of advice and four panels built on it. The base sets the title,
// the target and the buttons, and leaves the list to UpdateItemList, which each of the four
// overrides. A caller thus needs only UpdateInfo, whatever the panel shows.
struct StdAdviserStrongContent;
struct StdHeadSkin;
struct StdPainting;

class AdviserCosmetic : public GUIGridCell {
 public:
  void UpdateInfo(const Row<StdAdviserStrongContent>& content);   // none: hides it

 protected:
  // Runs last in UpdateInfo, and only when mContent holds a row, so an override may read it
  // without asking.
  virtual void UpdateItemList() = 0;
  // Kept after UpdateInfo because the buttons read it when they are touched; empty once UpdateInfo
  // has hidden the panel.
  Row<StdAdviserStrongContent> mContent;

 private:
  void OnBtnGetGoToClick();
  void OnBtnHelpClick();
  Child<Label> mTitle{this, "LblTitle1"}, mTargetTitle{this, "LblTargetTitle", "ID_Adviser_TapItem_TargetTitle"},
      mTarget{this, "LblTargetDes"};
  Click mGoTo{this, "BtnGoTo", &AdviserCosmetic::OnBtnGetGoToClick, "ID_Adviser_BtnGetGotoTxt"},
      mHelp{this, "BtnHelp", &AdviserCosmetic::OnBtnHelpClick};
};

// What the ship wears, and what is made for her.
class AdviserTabPaintInfoItem : public AdviserCosmetic {
 private:
  struct AdviserPaintItem : GUIGridCell {
    void UpdateInfo(const Row<StdPainting>& paint);   // none: hides it
    Child<Texture> mIcon{this, "Texture"};
    Child<Label> mName{this, "SkinName"}, mType{this, "LblSkinType"};
  };
  void UpdateItemList() override;
  void OnBtnChangePaintClick();

  Child<Label> mNoPaints{this, "LblNoHavePaintTips", "ID_Adviser_NoHavePaintTips"},
      mRecommendTitle{this, "LblRecommendTitle", "ID_Adviser_PaintRecommendTitle"};
  // One loop fills both, with at most one cell for each place in a set of paints.
  GUIGrid<AdviserPaintItem> mNow{this, "CurInfo", "PaintItem"}, mBest{this, "RecommendInfo", "PaintItem"};
  // Leads to the sources in Materialsource, while the button of the base leads to those in
  // SkipIntensive.
  Click mChangePaint{this, "BtnChangePaint", &AdviserTabPaintInfoItem::OnBtnChangePaintClick,
                     "ID_Adviser_BtnGetGotoTxt"};
};

class AdviserTabTitleInfoItem : public AdviserCosmetic {
 private:
  void UpdateItemList() override;
  GUIGrid<TitlePlate> mTitles{this, "GridItem", "TitleInfoItem"};
};

class AdviserTabHeadSkinInfoItem : public AdviserCosmetic {
 private:
  struct SkinItem : GUIGridCell {
    void ReloadUI(const StdHeadSkin& skin);
    Child<Texture> mIcon{this, "SkinIcon"};
    Child<Label> mName{this, "SkinName"};
    // On in the cell whose frame has the id in SkinShowId.
    Node mSelected{this, "Selected"};
  };
  void UpdateItemList() override;
  GUIGrid<SkinItem> mSkins{this, "GridItem", "SkinMember"};
};

class AdviserTabArenaSpecialEffectInfoItem : public AdviserCosmetic {
 private:
  struct AdviserAreaEffectItem : GUIGridCell {
    Child<Texture> mIcon{this, "EffectIcon"};
    Child<Label> mName{this, "TitleName"};
  };
  void UpdateItemList() override;
  GUIGrid<AdviserAreaEffectItem> mEffects{this, "GridItem", "ArenaEffectInfoItem"};
};
