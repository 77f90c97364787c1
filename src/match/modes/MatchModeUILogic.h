// What to play: a card for each mode that the server has open.
#pragma once
#include "handlers/matches/ladder.h"
#include "ui/framework/screen.h"

inline namespace GlobalDatas {
struct MatchModeData;
}

class MatchModeUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& mode) override;   // the number of one to point at, or nothing
  void ShowUI(const Any& mode) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct ModeItem : GUIGridCell {
    struct Star : GUIGridCell {};
    void UpdateInfo(const MatchModeData& mode, bool isGuide);
    void OnUpdate();   // what counts down
    void OnClickBtn();
    void ClickCombatBtn();
    bool IsLocked() const;
    void ShowLock();
    void ShowDetails();
    void ShowStars(int count);
    std::string News() const;   // of the mode at this hour
    void Enter();
    const MatchModeData* mData = nullptr;   // of the rules: it stays

    Click mSelf{this, ".", &ModeItem::OnClickBtn};
    Click mCombatBtn{this, "CombatBtn", &ModeItem::ClickCombatBtn, "ID_PeaksCombat_Title"};
    Child<Sprite> mBackGround{this, "ItemBG"};
    GUIGrid<Star> listGrdStar{this, "listGrdStar", "sprStar"};   // that a ship must have at least
    Child<Label> mModeName{this, "SprModeName"}, mTip1{this, "Tip1"}, mTip2{this, "Tip2"}, mNews{this, "News"};
    Child<Label> mEngeryConsumeNumber{this, "EngeryConsumeNumber"}, mLockLabel{this, "LockLabel"};
    Child<Sprite> mPriceIcon{this, "EngeryIcon"};
    Node wdgEngery{this, "wdgEngery"}, mLockNode{this, "LockNode"}, goGuidePar{this, "goGuidePar"};
  };
  Click mClose{this, "btnMask", &MatchModeUILogic::OnClose};
  GUIGrid<ModeItem> mGrid{this, "ModeGridNew", "ModeItemNew"};
  WhileShown mLadder{this, &MatchModeUILogic::ReloadDatas, OnDelegateReceiveLadderFightCount};
  int guideMode = 0;
};
