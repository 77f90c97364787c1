// Shows the slots from the store; the warehouse fills them.
#include "laboratory/books/TacticalBookUlUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "laboratory/books/TacticalBookWarehouseUILogic.h"
#include "messages/PROTO_LABORATORY.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_LABORATORY;

// Draws a cell for each book slot of the ship type chosen in the laboratory, and names the saved
// layout that equals what is fitted. ReloadDatas gathers the store's answers and hands them to
// SetData, which decides about book, lock and hints. A touch on a cell opens the warehouse for
// that slot, and its arrow unfolds the book's properties. The cells themselves remember what they
// showed and whether they were open, so that a reload does not fold them.
void TacticalBookUlUILogic::ReloadDatas() {
  const auto& laboratory = Owner<BattleLabMainUILogic>();
  const auto& books = Datas<TacticalBooks>();
  const auto shipType = std::uint32_t(laboratory.ShipType());
  const auto fitted = books.GetEquipShipTypeTacticalBookSlotList(shipType);
  // Without a map that he has obtained the rank is 0, which leaves locked every slot that needs
  // rank 1 or more.
  const int rank = laboratory.Map() && laboratory.Map()->isGet ? laboratory.Map()->rank : 0;
  mSlots.Fill(std::size_t(LaboratoryFormula(BookSlots)), [&](PrefabTactical& cell, int i) {
    // Slots are numbered from 1 and cells from 0, so cell 0 shows SlotID 1. A slot that is not in
    // the list counts as empty.
    const auto slot = FindBy(fitted, &TSlotInfo::SlotID, std::uint32_t(i + 1));
    const std::string id = slot ? ToText(slot->TacticalManualSID) : "";
    // Emptiness is told by the id and not by the book: an id whose book is not found gives a null
    // book, yet no red point.
    cell.SetData(books.GetTTacticalManual(id), id.empty(), rank, GetSlotUnlockRank(i + 1, laboratory.MapId()));
  });
  const auto layouts = books.GetShipTypeProjectList(shipType);
  const auto same =
      std::ranges::find_if(layouts, [&](auto& layout) { return IsTowSlotArrayEquals(layout->SlotInfo, fitted); });
  mLayouts.SetText(same == layouts.end() ? Localise("ID_TacticalManual007") : ToText((*same)->ProjectName));
  mLayouts.SetActive(LaboratoryFormula(CanSaveLayouts, 1) == 1);
}

void TacticalBookUlUILogic::FoldAll() {
  for (int i = 0; i < mSlots.Size(); ++i) mSlots[i].DropDown(false);
}

void TacticalBookUlUILogic::PrefabTactical::SetData(const Ref<TTacticalManual>& book, bool isEmpty, int rank,
                                                    int unlockRank) {
  // With rank 3 a slot that opens at 5 is locked and its hint names 5; at rank 5 it is open.
  const bool isLocked = rank < unlockRank;
  mBook.SetActive(!!book);
  mProperties.SetActive(!!book);
  mDropDown.SetActive(!!book);
  mTips.SetActive(!book);
  mTips->text = rank < 1   ? Localise("ID_TacticalManual036")
                : isLocked ? Localise("ID_TacticalManual013", unlockRank)
                           : Localise("ID_TacticalManual012");
  mLock.SetActive(isLocked);
  // A slot can be locked and still hold a book; the book is then shown together with this label.
  mInactive.SetActive(isLocked && book);
  mAdd.SetActive(!book && !isLocked);
  mRedPoint.SetActive(isEmpty && !isLocked && isRedPoint && !Datas<TacticalBooks>().GetNoEquipTacticalSID(0).empty());
  if (book) {
    mBook->ShowBook(*book);
    mProperties->SetProperty(*book);
  }
  const std::string id = book ? ToText(book->ManualSID) : "";
  // The new id is stored and compared with the former one in a single step. The same book keeps an
  // open cell open, while another book or none folds it.
  const bool isSame = std::exchange(mShown, id) == id;
  DropDown(mIsOpen && isSame);   // news leave it as he opened it
}

void TacticalBookUlUILogic::PrefabTactical::OnClick() {
  // Only a locked slot without a book is refused; one that holds a book leads to the warehouse all
  // the same.
  if (mLock.IsActive() && !mBook.IsActive()) return ShowMessageError("ID_TacticalManual011");
  if (mRedPoint.IsActive()) {
    mRedPoint.SetActive(false);
    isRedPoint = false;
  }
  const auto& laboratory = Owner<BattleLabMainUILogic>();
  TacticalBookWarehouseUILogic::Show(
      {std::uint32_t(laboratory.ShipType()), laboratory.MapId(), std::uint32_t(Index() + 1)});
}

void TacticalBookUlUILogic::PrefabTactical::OnDropDown() {
  DropDown(!mIsOpen);
  // The height of this cell has changed, so the grid must lay out its cells again.
  Owner<TacticalBookUlUILogic>().mSlots.Reposition();
}
void TacticalBookUlUILogic::PrefabTactical::DropDown(bool isDropDown) {
  constexpr float kClosed = 96, kMargin = 24;   // pixels; above and below the lines
  mIsOpen = isDropDown;
  mArrow->SetAngles({0, 0, isDropDown ? 180.f : 0.f});
  if (mProperties.IsActive()) mProperties->SetIsShowAll(isDropDown);
  mGround->height = isDropDown ? std::max(kClosed, mProperties->GetPropertyHeight() + kMargin) : kClosed;
}

void TacticalBookUlUILogic::OnNameSearch() { Owner<BattleLabMainUILogic>().ShowLayouts(); }
void TacticalBookUlUILogic::OnWarehouse() {
  // Map and number stay 0, so the warehouse opens for no particular slot.
  TacticalBookWarehouseUILogic::Show({std::uint32_t(Owner<BattleLabMainUILogic>().ShipType())});
}
void TacticalBookUlUILogic::OnJump() { QuickUI::ShowQuickUI(QuickUI_MilitarySupplies, "6"); }
