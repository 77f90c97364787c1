// What the sea shows when the captain sinks somebody: a report and an effect. Each can be shown, and its properties
// used.
#pragma once
#include "handlers/battle/arena_items.h"
#include "profile/looks/Wardrobe.h"
#include "ui/lists/TagUI.h"

// Keeps what is chosen and what is playing as two ids, so that a reload can redraw cells and texts
// without restarting the preview. The tabs pick the kind, the cells pick an effect, and both ways
// lead through ReloadDatas. The use button gets its action anew whenever the choice is shown,
// while the face button has a fixed handler.
struct StdArenaSpecialEffect;

class ArenaSpecialEffectUILogic : public Wardrobe {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Tab : LabelledTag {
    // Only the background tells the chosen tab from the others.
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  struct AraneSpecicalItem : GUIGridCell {
    void OnClickItem();
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "name"};
    Node mSelect{this, "select"}, mLock{this, "lock"}, mUsed{this, "flag1"}, mShown{this, "flag2"};
    Click mTouch{this, ".", &AraneSpecicalItem::OnClickItem};
    // Filled with the table id by ReloadDatas; a click hands it to the panel as the new choice.
    int mId = 0;
  };
  void OnKind(int) {
    // Without this the details would go on showing an effect of the kind just left; 0 makes
    // ReloadDatas take the first of the new one.
    mSelected = 0;
    ReloadDatas();
  }
  void OnHelp();
  void OnFace();
  void ShowChosen();
  void ShowPreview();

  Click mClose{this, "btnClose", &ArenaSpecialEffectUILogic::Close};
  Click mHelp{this, "btnhelp", &ArenaSpecialEffectUILogic::OnHelp};
  TagUI<Tab> mKinds{this, "TabGrid", &ArenaSpecialEffectUILogic::OnKind, "ArenaTab"};
  GUIGrid<AraneSpecicalItem> mEffects{this, "grdArenaGrid", "ArenaEffectItem"};
  Node mPreview{this, "CurArenaSpecialEffectItem"};
  Child<Label> mTitle{this, "lblRewardShowTitle", "ArenaSpecialEffectTitle"}, mHeading{this, "lblProperties"};
  Child<Label> mName{this, "lblEffectName"}, mProperties{this, "lblProtext"}, mValues{this, "lblProvaletext"};
  Click mUse{this, "btnPro", &ArenaSpecialEffectUILogic::OnUse};   // its properties, or the way to it
  Click mFace{this, "btnFace", &ArenaSpecialEffectUILogic::OnFace};
  // The server's list is what makes a sent request visible here.
  WhileShown mChanges{this, &ArenaSpecialEffectUILogic::ReloadDatas, OnDelegateReceiveMessageArenaSpecialEffectList};
  int mSelected = 0;    // 0: the first one
  int mPreviewed = 0;   // whose effect plays
};
