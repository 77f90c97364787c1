// Portraits: those that the captain has, and how to get the others.
#pragma once
#include "handlers/player/head_icons.h"
#include "profile/looks/Wardrobe.h"
#include "ui/lists/TagUI.h"

// Keeps the state of the portrait screen and binds its widgets and server events to handlers. A
// touched tab or cell goes through Choose, while the three WhileShown members call ReloadDatas
// directly; either way the view is built anew from the tables and the captain's portraits.
// mSelected and mTabs carry his choice from one rebuild to the next.
struct StdSundrel_Head;

class HeadIconPanelNewLogic : public Wardrobe {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  using Portrait = Row<StdSundrel_Head>;
  struct Tab : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  // mId is set when the grid is filled and is what a touch hands to Choose. The cell keeps no row,
  // since a reload may give it another portrait.
  struct HeadIconNewItem : GUIGridCell {
    void OnClickItem();
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mStatus{this, "Label"};
    Node mLock{this, "Lock"}, mSelected{this, "Selected"};
    Click mTouch{this, ".", &HeadIconNewItem::OnClickItem};
    int mId = 0;
  };
  void OnTab(int) { Choose(0); }
  void Choose(int portrait);   // 0: the first one
  void EndVoice();
  void OnSkins() { OpenByName("HeadSkinUILogic"); }
  void OnVoice();
  List<Portrait> Listed() const;   // the captain's own first
  void ShowChosen();
  void ShowTime() override;

  Click mClose{this, "HeadIconPanelCloseButton", &HeadIconPanelNewLogic::Close};
  Click mSkins{this, "SkinButton", &HeadIconPanelNewLogic::OnSkins, "ID_Sundrel_HeadSkin_gongnengmingcheng"};
  TagUI<Tab> mTabs{this, "TabGrid", &HeadIconPanelNewLogic::OnTab, "HeadTab"};
  GUIGrid<HeadIconNewItem> mIcons{this, "HeadIconGrid", "IconItem"};
  Node mPane{this, "Chosen"}, mLimit{this, "LimitInfo"};
  Child<Texture> mBigIcon{this, "BigIcon"};
  Child<Label> mName{this, "BigName"}, mState{this, "GetTips"}, mDesc{this, "GetDesc"}, mTime{this, "LimitTime"};
  Click mUse{this, "OkButton", &HeadIconPanelNewLogic::OnUse};
  Click mVoice{this, "SoundButton", &HeadIconPanelNewLogic::OnVoice};
  Child<Sprite> mVoiceLeft{this, "SoundButton/CD"};
  WhileShown mChanges{this, &HeadIconPanelNewLogic::ReloadDatas, OnReceiveUpdateHeadIcon};
  WhileShown mNews{this, &HeadIconPanelNewLogic::ReloadDatas, OnReceiveAppendHeadIcon, OnReceiveFreshHeadIcon};
  // A loss can take away the chosen portrait or the whole tab of lent ones; ReloadDatas settles
  // both.
  WhileShown mLosses{this, &HeadIconPanelNewLogic::ReloadDatas, OnReceiveDeleteHeadIcon};
  List<int> mKinds;          // of the tabs
  int mSelected = 0;         // 0: the first one
  // 0 lies in the past, so it stands for silence.
  double mVoiceEnd = 0;      // by the clock
  // Starts at 1 because OnUpdate divides by it before any line has been played.
  float mVoiceSeconds = 1;   // of the line that was played last
};
