// What to play: a card for each mode that the server has open.
#pragma once
#include "ui/framework/screen.h"

inline namespace GlobalDatas {
struct MatchModeData;
}

class MatchModeUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct ModeItem : GUIGridCell {
    void UpdateInfo(const MatchModeData& mode);
    void OnClickBtn();
    void Enter();
    bool IsLocked() const;
    const MatchModeData* mData = nullptr;   // of the rules: it stays

    Click mSelf{this, ".", &ModeItem::OnClickBtn};
    Child<Sprite> mBackGround{this, "ItemBG"};
    Child<Label> mModeName{this, "SprModeName"}, mTip1{this, "Tip1"}, mTip5{this, "Tip5"};
    Child<Label> mEngeryConsumeNumber{this, "EngeryConsumeNumber"}, mLockLabel{this, "LockLabel"};
    Node wdgEngery{this, "wdgEngery"}, mLockNode{this, "LockNode"};
  };
  Click mClose{this, "btnMask", &MatchModeUILogic::OnClose};
  GUIGrid<ModeItem> mGrid{this, "ModeGridNew", "ModeItemNew"};
};
