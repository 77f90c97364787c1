// Refines the properties of a keepsake, once or ten times: `Open<ExclusiveRefineUILogic>(keepsakeId)`.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/cells/CostCell.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

// Screen for refining a keepsake's properties, singly or ten times in a row. Rows of listGrdProp
// pass their property id to Tick, and mChosen holds ids of that kind. A button switches between
// one and ten, another starts the refining. Answers of the server come in through ReceiveRefine
// while the screen is shown, and the changes in value have a window of their own, winRefineUp,
// which lies within this screen. RefineValueChange is only declared here, which is enough because
// it is used by reference.
struct RefineValueChange;

class ExclusiveRefineUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a KeepsakeID; none: the one before
  void ReloadDatas() override;
  void OnClose() override;   // the result first; ten times in a row can't be left

 private:
  // One property of the keepsake. The row keeps the id in mId, so that a click can name the
  // property itself and not its place in the grid.
  struct PrefabProp : KeepsakeLine {
    void Reflesh(const PROTO_KEEPSAKE::TSubProp& property, bool isChosen);
    void Play(const RefineValueChange& change);
    Routine PlayCriticalTime();
    void ClickChoose() { Owner<ExclusiveRefineUILogic>().Tick(mId); }
    Child<Label> lblPropValueMax{this, "lblPropValueMax"}, lblLuckValue{this, "lblLuckValue"},
        lblRefineAdd{this, "lblRefineAdd"}, lblMaxValue{this, "lblMaxValue", "ID_ExclusiveRefine12"};
    Node texMax{this, "texMax"}, goSuccessPar{this, "goSuccessPar"}, goFailPar{this, "goFailPar"};
    Child<Sprite> sprChoose{this, "btnChoose/sprChoose"};
    Click btnChoose{this, "btnChoose", &PrefabProp::ClickChoose};
    // Empty until a PlayCriticalTime has been stored here. It belongs to the row, so two rows can
    // each have their own.
    std::optional<Routine> mCritical;
    std::uint32_t mId = 0;   // PropStdID
  };
  struct PrefabRefineUp : KeepsakeLine {
    void Reflesh(const RefineValueChange& change);
    Child<Label> lblLastValue{this, "lblLastValue"};
  };

  Ref<PROTO_KEEPSAKE::TKeepsake> Keepsake() const;
  void Tick(std::uint32_t property);
  void ShowPrice();
  void SetTenCount(bool isTen);
  void ClickChangeCount() { SetTenCount(!mIsTen); }
  void ClickRefine();
  // The keepsake's id and the properties are taken by value: a coroutine keeps its own copies
  // across its pauses, while references could outlive what they refer to, or see mChosen change on
  // the way.
  Routine RefineTen(std::string keepsake, List<std::uint32_t> properties);
  void SetRunning(bool isRunning);
  void ReceiveRefine(const KeepsakeRefinement& refinement);
  void ShowResult(const List<RefineValueChange>& changes);
  // Hides the window of results and leaves the rest of the screen as it was. A click on goMask
  // ends here too.
  void CloseResult() { winRefineUp.SetActive(false); }
  void ClickHelp();

  Child<Label> lblTitle{this, "lblTitle", "ID_ExclusiveRefine"}, lblTitle1{this, "lblTitle1", "ID_ExclusiveRefine1"},
      lblTitle2{this, "lblTitle2", "ID_ExclusiveRefine2"}, lblTitle3{this, "lblTitle3", "ID_ExclusiveRefine3"},
      lblTitle4{this, "lblTitle4", "ID_ExclusiveRefine4"}, lblTitle5{this, "lblTitle5", "ID_ExclusiveRefine5"},
      lblTitle6{this, "lblTitle6", "ID_ExclusiveRefine6"}, lblCurrencyDesc{this, "lblCurrencyDesc"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "goRoleCommon"};
  Slot<KeepsakeFace> mFace{this, "Face"};
  GUIGrid<PrefabProp> listGrdProp{this, "listGrdProp", "prefabProp"};
  GUIGrid<CostCell> listGrdGetItem{this, "listGrdGetItem", "prefabGetItem"};
  // The button goes through this class's OnClose, not straight to Close, so the conditions for
  // leaving hold for it as well.
  Click btnClose{this, "btnClose", &ExclusiveRefineUILogic::OnClose},
      btnHelp{this, "btnHelp", &ExclusiveRefineUILogic::ClickHelp},
      btnChangeCount{this, "btnChangeCount", &ExclusiveRefineUILogic::ClickChangeCount},
      btnRefine{this, "btnRefine", &ExclusiveRefineUILogic::ClickRefine};
  Node winRefineUp{this, "winRefineUp"};
  Click goMask{this, "goMask", &ExclusiveRefineUILogic::CloseResult};
  GUIGrid<PrefabRefineUp> listGrdRefineUp{this, "listGrdRefineUp", "prefabRefineUp"};
  // Refinements have a handler of their own because they carry a KeepsakeRefinement. The events of
  // mChanges below just have the screen reloaded.
  WhileShown mResults{this, &ExclusiveRefineUILogic::ReceiveRefine, OnReceiveServerKeepsakeRefine};
  WhileShown mChanges{this, &ExclusiveRefineUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo,
                      OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};

  std::string mKeepsakeId;
  List<std::uint32_t> mChosen;   // PropStdID
  bool mIsTen = false, mIsRunning = false, mIsAnswered = false;
  std::optional<Routine> mRun;
};
