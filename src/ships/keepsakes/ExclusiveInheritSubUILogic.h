// One keepsake learns all that another one has: stars, rank and level. That one is gone afterwards.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/cells/CostCell.h"
#include "ui/lists/TabPage.h"

// Holds the state and the widgets of a page on which one keepsake takes over the growth of
// another. The two sides are chosen through Place, which also keeps mLeftOld and mLastKind in step
// with them. Three panels follow one another: the question before the request, the success panel
// after the server's answer, and the list of properties, whose mask ends the round. Clicks and
// server events are bound to the private methods, and mShow keeps them from disturbing a running
// effect.
class ExclusiveInheritSubUILogic : public TabPage {
 public:
  using TKeepsake = PROTO_KEEPSAKE::TKeepsake;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;   // nothing moves while the one is learning

  const Ref<TKeepsake>& LeftKeepsake() const { return mLeft; }          // who learns; none: not chosen yet
  const Ref<TKeepsake>& RightKeepsake() const { return mRight; }        // from whom
  void SetKeepsakeInfo2(const Ref<TKeepsake>& keepsake, bool isLeft);   // one of the other side changes places
  void OpenSelectKeepsake(bool isLeft);

 private:
  struct PrefabExclusiveInfo : GUIGridCell {   // a side
    void UpdateInfo(const Ref<TKeepsake>& keepsake);
    void ClickSelect();
    Node goChangeExclusive{this, "goChangeExclusive"}, goExclusiveInfo{this, "goExclusiveInfo"};
    Child<Label> lblSelectExclusiveTips{this, "lblSelectExclusiveTips", "ID_Keepsake_InheritSelect"};
    // Sits on the same node that UpdateInfo switches, so the details vanish with it when the side
    // is empty.
    Slot<KeepsakeDetails> mDetails{this, "goExclusiveInfo"};
    Click btnSelect{this, "btnSelect", &PrefabExclusiveInfo::ClickSelect};
  };
  struct Line : GUIGridCell {   // of what the left one reaches
    // Equal values count as no change: 3 against 3 shows NoChange, 3 against 4 shows SprUp.
    void Compare(std::uint32_t left, std::uint32_t right);
    Node NoChange{this, "NoChange"}, SprUp{this, "SprUp"};
    Child<Label> LblNoChange{this, "LblNoChange", "ID_Keepsake_NotUp"};
  };
  void Place(const Ref<TKeepsake>& keepsake, bool isLeft);
  void TakeNewRecords();
  void ReceiveLock();
  void OnbtnInheritClick();
  void Ask();
  void Send();
  // Closing drops nothing: both sides stay chosen, and the question can be asked again.
  void CloseQuestion() { prefabPnlPropertys.SetActive(false); }
  void OnReciveKeepsakeInherit();
  Routine ShowInheritance();
  void ShowSuccess();
  void OpenPnlUpSuccessPropertyTips();
  void CloseTips();

  Slot<PrefabExclusiveInfo> mLeftInfo{this, "prefabLeftExclusiveInfo"}, mRightInfo{this, "prefabRightExclusiveInfo"};
  Child<Label> lblInheritTips{this, "lblInheritTips", "ID_KeepsakeInherit_InheritTips"},
      lblSkillTitle{this, "lblSkillTitle", "ID_KeepsakeInherit_SkillTitle"};
  GUIGrid<CostCell> grdNeedItem{this, "grdNeedItem"};
  Node EffectPre{this, "EffectPre"}, goCost{this, "goCost"};
  Click btnInherit{this, "btnInherit", &ExclusiveInheritSubUILogic::OnbtnInheritClick,
                   "ID_KeepsakeStronger_BtnInherit"};

  Node prefabPnlPropertys{this, "prefabPnlPropertys"};
  // mLevelReached lies inside goLevel, but the page fills it in Ask; Line itself switches just the
  // two marks.
  Child<Label> lblPropertysTabTitle{this, "lblPropertysTabTitle", "ID_KeepsakeInherit_InheritCanGet"},
      mLevelReached{this, "prefabPnlPropertys/goLevel/lblLevel"};
  Slot<Line> goStar{this, "prefabPnlPropertys/goStar"}, goRank{this, "prefabPnlPropertys/goRank"},
      goLevel{this, "prefabPnlPropertys/goLevel"};
  Child<Sprite> mStarReached{this, "prefabPnlPropertys/goStar/sprStar"},
      mRankReached{this, "prefabPnlPropertys/goRank/sprRank"};
  Click btnPnlPropertyClose{this, "btnPnlPropertyClose", &ExclusiveInheritSubUILogic::CloseQuestion},
      btnCannel{this, "btnCannel", &ExclusiveInheritSubUILogic::CloseQuestion, "ID_Cancel"},
      mConfirm{this, "btnConfirm", &ExclusiveInheritSubUILogic::Send, "ID_OK"};

  Node prefabPnlUpSuccess{this, "prefabPnlUpSuccess"};
  // The mask leads on to the property tips, not back to the page.
  Click mSuccessMask{this, "prefabPnlUpSuccess/goMask", &ExclusiveInheritSubUILogic::OpenPnlUpSuccessPropertyTips};
  Child<Sprite> mNewStar{this, "prefabPnlUpSuccess/sprStar"}, mNewRank{this, "prefabPnlUpSuccess/sprRank"};
  Child<Label> mNewLevel{this, "prefabPnlUpSuccess/lblLevel"};

  Node prefabPnlUpSuccessPropertyTips{this, "prefabPnlUpSuccessPropertyTips"};
  Click mTipsMask{this, "prefabPnlUpSuccessPropertyTips/goMask", &ExclusiveInheritSubUILogic::CloseTips};
  GUIGrid<GrownLine> grdRankProp{this, "grdRankProp", "prefabRankPropertyItem"};

  WhileShown mDone{this, &ExclusiveInheritSubUILogic::OnReciveKeepsakeInherit, OnDelegateReciveKeepsakeInherit};
  // These events redraw without fetching the keepsakes again; the lock event below does fetch
  // them, through ReceiveLock.
  WhileShown mChanges{this, &ExclusiveInheritSubUILogic::ReloadDatas, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mLocks{this, &ExclusiveInheritSubUILogic::ReceiveLock, OnReceiveServerKeepsakeLock};

  // Place sets mLeft and mLeftOld together, and they part when mLeft is fetched again. Both may be
  // none.
  Ref<TKeepsake> mLeft, mLeftOld, mRight;   // LeftOld: as it was when it was chosen
  std::uint32_t mLastKind = 0;              // StdKeepsake of the one that was placed last: the price is its
  // Set while ShowInheritance runs, and tested as a lock by ReloadDatas, OpenSelectKeepsake,
  // OnbtnInheritClick and OnReciveKeepsakeInherit. HideUI stops and clears it.
  std::optional<Routine> mShow;
};
