// Items of which the player chooses how many to give: touched one by one, held for more, or written. Fragment
// `FosterItems`.
//   Slot<FosterItems> mItems{this, "Items"};
//   mItems->whyNoMore = [this](std::int64_t exp) { … };   mItems->onChange += …;   mItems->Show(items);
#pragma once
#include <functional>

#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct FosterItemData {
  int Id = 0, Exp = 0;   // Exp: what one of it gives
  bool Exclusive = false;
  int CurCount = 0;   // chosen
  int AllCount() const;
};

class FosterItem : public GUIGridCell {
 public:
  void Init() override;
  void UpdateItem(const FosterItemData& item, int row, const char* expText);

 private:
  void Change(int by);   // a refusal is told once while it is held
  void Touched(int by);
  void Repeated(int by) {
    mHasRepeated = true;
    Change(by);
  }
  void OnClickAddButton() { Touched(1); }
  void OnClickDecButton() { Touched(-1); }
  void OnAddRepeated() { Repeated(1); }
  void OnDecRepeated() { Repeated(-1); }
  void OnPressButton(SceneObject& button, bool isPressed);
  void OnPressIcon(SceneObject& icon, bool isPressed);
  void OnInputChange();

  Child<Texture> mItemIcon{this, "ItemIcon"};
  Child<Sprite> mItemBG{this, "ItemBG"};
  Child<Label> mItemName{this, "ItemName"}, mItemExp{this, "ItemExp"}, mItemCount{this, "ItemCount"},
      mExclusiveLabel{this, "ExclusiveLabel", "ID_PetFosterExclusive"};
  Child<InputField> mItemInput{this, "ItemInput", &FosterItem::OnInputChange};
  Node mExclusive{this, "Exclusive"}, mAdd{this, "AddButton"}, mDec{this, "DecButton"};
  Click mAddButton{this, "AddButton", &FosterItem::OnClickAddButton};
  Click mDecButton{this, "DecButton", &FosterItem::OnClickDecButton};
  int mItemId = 0, mRow = 0;
  bool mHasRepeated = false, mIsRefused = false;   // during this press
};

class FosterItems : public GUIGridCell {
 public:
  void Show(List<FosterItemData> items);   // what he has chosen of them stays
  void Forget() { mItems.clear(); }        // he begins anew
  void OnStorageUpdate();                  // what is gone can't be chosen any more
  std::int64_t Exp() const;                // of all that is chosen
  template <class ExpendItem>
  List<Ref<ExpendItem>> Chosen() const {
    List<Ref<ExpendItem>> chosen;
    for (const FosterItemData& item : mItems)
      if (item.CurCount > 0) chosen.push_back(ExpendItem{std::uint32_t(item.Id), std::uint32_t(item.CurCount)});
    return chosen;
  }

  const char* expText = "ID_FosterExpItem";
  std::function<std::string(std::int64_t exp)> whyNoMore;      // what he reads who wants more than that; empty: he may
  std::function<std::string(std::int64_t exp)> whyNotSoMuch;   // the same of what it would come to, written counts too
  Notification<> onChange;

  int CountIn(int row) const { return mItems[std::size_t(row)].CurCount; }
  std::string WhyNotOne(int row) const;
  void Choose(int row, int count);   // as many as there are
  void Write(int row, int count);    // none when that is too much

 private:
  void ShowRow(FosterItem& cell, int row);
  std::string WhyNot(int row, int count) const;
  GUIGrid<FosterItem> mCells{this, "ItemGrid", &FosterItems::ShowRow, "BagItem"};
  List<FosterItemData> mItems;
};
