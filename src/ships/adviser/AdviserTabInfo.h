// The entries of one of the adviser's tabs: how far the ship is with each, what it aims for, and the ways to it.
#pragma once
#include "engine/widgets/layout.h"
#include "ships/adviser/AdviserCosmetics.h"

// Declares the panel that AdviserUILogic refills through UpdateInfo when a tab is chosen or the
// data reload. One StdAdviserStrongTap row goes in; the entries behind it are cells of a grid,
// each fed from one StdAdviserStrongContent row and with a grid of items nested inside. Slots for
// four other kinds of entry stand beside that grid.
struct StdAdviserStrongTap;

class AdviserTabInfo : public GUIGridCell {
 public:
  void UpdateInfo(const Row<StdAdviserStrongTap>& tab);   // none: hides all

 private:
  struct Item : GUIGridCell {
    Child<Sprite> mFrame{this, "SprBG"};
    Child<Texture> mIcon{this, "TexIcon"};
    Child<Label> mName{this, "LblName"};
  };
  struct AdviserTabInfoItem : GUIGridCell {
    void UpdateInfo(const Row<StdAdviserStrongContent>& content, bool isFull, bool isRecommended);
    void ShowProgress();
    void ShowItems();
    void OnBtnGetWeaponClick();
    void OnBtnGetResClick();
    void OnBtnGetGoToClick();
    void OnBtnHelpClick();
    Node mInfo{this, "Info"}, mRebuild{this, "RebuildTip"}, mRecommend{this, "SprRecommend"};
    // Labels given an ID_ text here carry a fixed caption; the others depend on the entry and need
    // their text from code.
    Child<Label> mTitle{this, "LblTitle1"}, mTargetTitle{this, "LblTitle2", "ID_Adviser_TapItem_TargetTitle"},
        mTarget{this, "LblDes2"}, mProgressText{this, "LblProgress"}, mTip{this, "LblRebuild"},
        mTipTitle{this, "LblRebuildTitle"}, mRecommendLabel{this, "LblRecommend", "ID_Activity_Recommend"};
    Child<ProgressBar> mProgress{this, "Progress"};
    Child<Grid> mButtons{this, "Buttons"};
    GUIGrid<Item> mItems{this, "GridItem", "item"};
    Click mGetWeapon{this, "BtnGetWeapon", &AdviserTabInfoItem::OnBtnGetWeaponClick, "ID_Adviser_BtnGetWeaponTxt"},
        mGetRes{this, "BtnGetRes", &AdviserTabInfoItem::OnBtnGetResClick, "ID_Adviser_BtnGetResTxt"},
        mGoTo{this, "BtnGoTo", &AdviserTabInfoItem::OnBtnGetGoToClick, "ID_Adviser_BtnGetGotoTxt"},
        mHelp{this, "BtnHelp", &AdviserTabInfoItem::OnBtnHelpClick};
    // The row this cell stands for. The button handlers take no argument, so the entry they act on
    // can only come from the cell itself.
    Row<StdAdviserStrongContent> mContent;
  };
  void ShowEntries(const Row<StdAdviserStrongTap>& tab);

  GUIGrid<AdviserTabInfoItem> mEntries{this, "Grid", "AdviserItem"};
  // Unlike mEntries these are single slots, one cell of each type.
  Slot<AdviserTabPaintInfoItem> mPaints{this, "AdviserPairtItem"};
  Slot<AdviserTabTitleInfoItem> mTitles{this, "AdviserTitleItem"};
  Slot<AdviserTabHeadSkinInfoItem> mHeadSkins{this, "AdviserHeadSkinItem"};
  Slot<AdviserTabArenaSpecialEffectInfoItem> mEffects{this, "AdviserArenaSpecialEffectItem"};
};
