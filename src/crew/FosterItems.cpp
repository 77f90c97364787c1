// Counts what the player wants to give.
#include "crew/FosterItems.h"

#include <charconv>

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/items/cost.h"
#include "engine/lang/localise.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/touch.h"

// Keeps how many of each item the player has chosen, within what he holds and what the owner of
// the list allows. Touches, repeats and written numbers come in through the cells, which find
// their list as owner and name their row. The list checks them with whyNoMore and whyNotSoMuch,
// stores the count, refills the cells and tells onChange. The cells keep only the state of the
// present press.
int FosterItemData::AllCount() const { return CostItem{Id}.Held(); }

// One kind

void FosterItem::Init() {
  AddPressCallback(mAdd, {this, &FosterItem::OnPressButton});
  AddPressCallback(mDec, {this, &FosterItem::OnPressButton});
  AddPressCallback(mItemIcon, {this, &FosterItem::OnPressIcon});
  AddRepreatedCallback(mAdd, {this, &FosterItem::OnAddRepeated});
  AddRepreatedCallback(mDec, {this, &FosterItem::OnDecRepeated});
}
void FosterItem::UpdateItem(const FosterItemData& data, int row, const char* expText) {
  const auto item = FindMetaData<StdItem_Stuff>(data.Id);
  mItemId = data.Id;
  mRow = row;
  mItemName->text = item ? ToText(item->item_name) : "";
  mItemIcon->path = GameUtil::GetItemIcon(data.Id);
  mItemBG->spriteName = GameUtil::GoodsFrame(item ? item->item_quality : 0);
  mItemExp->text = Localise(expText, data.Exp);
  mItemCount->text = Localise("ID_FosterHaveCount", data.AllCount());
  mItemInput->SetQuietly(ToText(data.CurCount));
  mExclusive.SetActive(data.Exclusive);
}

void FosterItem::Change(int by) {
  auto& items = Owner<FosterItems>();
  const std::string refusal = by > 0 ? items.WhyNotOne(mRow) : "";
  // Taking away is never refused; below zero Choose stops it.
  if (refusal.empty()) return items.Choose(mRow, items.CountIn(mRow) + by);
  if (!std::exchange(mIsRefused, true)) ShowToast(refusal, Refusal);
}
// The click comes after the release: a press that has repeated is none.
void FosterItem::Touched(int by) {
  // Repeated has already changed the count during the hold, so the click that ends it must not add
  // one more.
  if (std::exchange(mHasRepeated, false)) return;
  mIsRefused = false;
  Change(by);
}
void FosterItem::OnPressButton(SceneObject&, bool isPressed) {
  if (isPressed) mHasRepeated = mIsRefused = false;
}
void FosterItem::OnPressIcon(SceneObject& icon, bool isPressed) {
  isPressed ? ShowTip(TipData(mItemId), &icon) : HideTip();
}
void FosterItem::OnInputChange() {
  const std::string& text = mItemInput->Value();
  // Stays 0 when the text is empty, doesn't begin with a number or is too large for an int.
  int count = 0;
  std::from_chars(text.data(), text.data() + text.size(), count);
  Owner<FosterItems>().Write(mRow, count);
}

// All of them

void FosterItems::Show(List<FosterItemData> items) {
  // Has to run before mItems is replaced, for the old counts are read from it. With 5 chosen
  // before and 3 left, 3 stay chosen.
  for (FosterItemData& item : items)
    for (const FosterItemData& before : mItems)
      if (before.Id == item.Id) item.CurCount = std::min(before.CurCount, item.AllCount());
  mItems = std::move(items);
  mCells.Fill(mItems.size());
  onChange();
}
void FosterItems::ShowRow(FosterItem& cell, int row) { cell.UpdateItem(mItems[std::size_t(row)], row, expText); }
void FosterItems::OnStorageUpdate() {
  for (FosterItemData& item : mItems) item.CurCount = std::min(item.CurCount, item.AllCount());
  mCells.Fill(mItems.size());
  onChange();
}
std::int64_t FosterItems::Exp() const {
  std::int64_t exp = 0;
  for (const FosterItemData& item : mItems) exp += std::int64_t(item.Exp) * item.CurCount;
  return exp;
}
std::string FosterItems::WhyNotOne(int row) const {
  const FosterItemData& item = mItems[std::size_t(row)];
  if (item.AllCount() < 1) return Localise("ID_PetAddIntimacyItemIsNull");
  if (item.CurCount >= item.AllCount()) return Localise("ID_PetAddIntimacyItemIsMax");
  const std::string refusal = whyNoMore ? whyNoMore(Exp()) : "";
  return refusal.empty() ? WhyNot(row, item.CurCount + 1) : refusal;
}
std::string FosterItems::WhyNot(int row, int count) const {
  const FosterItemData& item = mItems[std::size_t(row)];
  // Exp() already holds this row's present count, so only the difference is added: at 200 in all,
  // going from 2 to 3 of an item worth 50 asks about 250.
  return whyNotSoMuch ? whyNotSoMuch(Exp() + std::int64_t(item.Exp) * (count - item.CurCount)) : "";
}
void FosterItems::Write(int row, int count) {
  // More than he holds is cut first: 12 written with 5 held asks about 5. Zero is never refused,
  // so he can always clear a row.
  const int most = std::clamp(count, 0, mItems[std::size_t(row)].AllCount());
  const std::string refusal = most ? WhyNot(row, most) : "";
  Choose(row, refusal.empty() ? most : 0);
  if (!refusal.empty()) ShowToast(refusal, Refusal);
}
void FosterItems::Choose(int row, int count) {
  FosterItemData& item = mItems[std::size_t(row)];
  item.CurCount = std::clamp(count, 0, item.AllCount());
  // Refills even when the count stays the same, so that a written number which was cut gives way
  // to the real one.
  mCells.Fill(mItems.size());
  onChange();
}
