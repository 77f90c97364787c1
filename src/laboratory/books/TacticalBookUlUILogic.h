// The slots for tactical books of a type of ship. The rank of its training map opens them one after the other.
#pragma once
#include "laboratory/books/BookItem.h"
#include "ui/framework/screen.h"

class TacticalBookUlUILogic : public Screen {
 public:
  void ReloadDatas() override;
  void FoldAll();

 private:
  class PrefabTactical : public GUIGridCell {
   public:
    void SetData(const Ref<PROTO_LABORATORY::TTacticalManual>& book, bool isEmpty, int rank, int unlockRank);
    void DropDown(bool isDropDown);

   private:
    void OnClick();
    void OnDropDown();
    Child<Sprite> mGround{this, "sprBG"};
    Slot<BookItem> mBook{this, "goprefabItem"};
    Slot<PrefabProperty> mProperties{this, "goPrefab"};
    Node mAdd{this, "spr_Add"}, mLock{this, "spr_lock"}, mRedPoint{this, "spr_RedPoint"};
    Child<Label> mTips{this, "lbl_Tips"}, mInactive{this, "lbl_lock", "ID_TacticalManual039"};
    Click mSelf{this, "sprBG", &PrefabTactical::OnClick}, mDropDown{this, "btn_DropDown", &PrefabTactical::OnDropDown};
    Node mArrow{this, "sprDropDown"};
    std::string mShown;                        // a book's ManualSID
    bool mIsOpen = false, isRedPoint = true;   // the point is shown until he has looked
  };
  void OnNameSearch();
  void OnWarehouse();
  void OnJump();

  GUIGrid<PrefabTactical> mSlots{this, "listGrd", "prefabTactical"};
  Click mLayouts{this, "btn_NameSearch", &TacticalBookUlUILogic::OnNameSearch};
  Click mWarehouse{this, "btn_TacticalWarehouse", &TacticalBookUlUILogic::OnWarehouse, "ID_TacticalManual001"};
  Click mMore{this, "btn_TacticalJump", &TacticalBookUlUILogic::OnJump, "ID_LotteryShop_zuozhanshi006"};
};
