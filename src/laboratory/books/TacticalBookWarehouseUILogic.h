// The warehouse of tactical books: a tab for each thing that can be done with them, and the chosen one at the side.
#pragma once
#include "handlers/items/items.h"
#include "handlers/laboratory/tactical_books.h"
#include "laboratory/books/BookItem.h"
#include "laboratory/books/BookTab.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Declares a screen whose parts meet in two fields: mEntries, the rows of the current tab, and
// mChoice, what he has picked from them. The tab objects hold no choice themselves and are handed
// mChoice each time they are asked for entries, costs, the button or its effect. Touches and
// messages from the server change these fields or the store, and ReloadDatas or ShowChoice brings
// the widgets into line.
class TacticalBookWarehouseUILogic : public Screen {
 public:
  static void Show(const BookSlot& slot);
  void OnOpen(const Any& param) override;
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct PrefabItem : BookItem {
    Node mBox{this, "go_Toggle"}, mTick{this, "spr_Toggle"}, mMark{this, "sprSelect"}, mLock{this, "sprIsLock"};
    Child<Label> mIsFitted{this, "lbl_IsEquip", "ID_TacticalBookEquip"};
    Click mSelf{this, ".", &PrefabItem::OnSelect};
    void OnSelect() { Owner<TacticalBookWarehouseUILogic>().OnSelect(Index()); }
  };
  // The tag index is a position in BookTabs(), so mTabs has to be filled from that list in the
  // same order.
  const BookTab& Tab() const { return *BookTabs()[mTabs.CurTagIndex()]; }
  // The choice is dropped before the reload; otherwise KeepChoice would carry it, ticks included,
  // into a tab that lists the same book.
  void OnTab(int) {
    ChooseNothing();
    ReloadDatas();
  }
  void KeepChoice();
  void ShowEntry(PrefabItem& cell, int row);
  void OnSelect(int row);
  void ChooseNothing();
  void ShowChoice();
  int MostThatHeCanPay() const;
  void SetCount(int count);
  void OnInputChange();
  // Neither button checks a limit, as SetCount clamps: one less than 1 asks for 0 and ends at 1
  // again.
  void OnAdd() { SetCount(mChoice.count + 1); }
  void OnDic() { SetCount(mChoice.count - 1); }
  void OnOK();
  void OnLock();
  void OnSearch() { mFilter.SetActive(true); }
  void CloseFilter() { mFilter.SetActive(false); }
  void OnSkill(int index);
  void OnHelp();
  void OnIillustrated();
  void OnIdentified(const List<Ref<PROTO_LABORATORY::TTacticalManual>>& books);
  void OnBroken(const List<std::string>& books);

  Click mClose{this, "btn_Close", &TacticalBookWarehouseUILogic::Close},
      mHelp{this, "btn_Help", &TacticalBookWarehouseUILogic::OnHelp},
      mCatalogue{this, "btn_Iillustrated", &TacticalBookWarehouseUILogic::OnIillustrated};
  Child<Label> mTitle{this, "lbl_Title", "ID_TacticalManual017"}, mLimit{this, "lbl_BackpackLimit"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<LabelledTag> mTabs{this, "Tabs", &TacticalBookWarehouseUILogic::OnTab};
  // Cells are drawn by ShowEntry from their row number, so the grid must be filled with the size
  // of mEntries and no more.
  GUIGrid<PrefabItem> mBooks{this, "wrapexItem", &TacticalBookWarehouseUILogic::ShowEntry, "prefabItem"};

  // The chosen one
  Child<Label> mName{this, "lbl_ItemName"},
      mSpecialTips{this, "lbl_SpecialItemTips", "ID_TacticalManualSpecialItemTips"};
  Slot<PrefabProperty> mProperties{this, "prefabProperty"};
  Click mLock{this, "btn_Lock", &TacticalBookWarehouseUILogic::OnLock};
  Child<Label> mCostTitle{this, "lbl_ConsumeTitle"};
  GUIGrid<AmountCell> mCosts{this, "listGrdConsumeItem", "goprefabConsumeItem"};
  Node mCount{this, "goInput"};
  Child<InputField> mInput{this, "inp_Input", &TacticalBookWarehouseUILogic::OnInputChange};
  Click mMore{this, "btn_Add", &TacticalBookWarehouseUILogic::OnAdd},
      mLess{this, "btn_Dis", &TacticalBookWarehouseUILogic::OnDic};
  Click mOK{this, "btn_OK", &TacticalBookWarehouseUILogic::OnOK};

  // Only books that teach a skill
  Click mSearch{this, "btn_Search", &TacticalBookWarehouseUILogic::OnSearch};
  Node mFilter{this, "prefabSortNameSearch"};
  // Closes the filter and leaves the skill as it was.
  Click mBesideFilter{this, "gomask", &TacticalBookWarehouseUILogic::CloseFilter};
  TagUI<LabelledTag> mSkills{this, "grd", &TacticalBookWarehouseUILogic::OnSkill, "prefabSearchItem"};

  // This and the next one redraw everything, and KeepChoice sees to it that his selection and
  // count last through such news.
  WhileShown mChanges{this, &TacticalBookWarehouseUILogic::ReloadDatas, OnReceiveTacticalBooks};
  WhileShown mStorage{this, &TacticalBookWarehouseUILogic::ReloadDatas, OnReceiveStorageUpdate};
  // Brings the books themselves, which are put on cards before the list is drawn again.
  WhileShown mIdentified{this, &TacticalBookWarehouseUILogic::OnIdentified, OnReceiveTacticalBooksIdentified};
  WhileShown mBroken{this, &TacticalBookWarehouseUILogic::OnBroken, OnReceiveTacticalBooksBroken};
  BookChoice mChoice;
  // Replaced at each reload, so a row number is good only until the next one; mChoice therefore
  // keeps the entry itself.
  List<BookEntry> mEntries;
};
