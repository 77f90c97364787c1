// Shows what the tab lists, and asks it what to do with the choice.
#include "laboratory/books/TacticalBookWarehouseUILogic.h"

#include "data/global/items/storage.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/texts.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "laboratory/books/TacticalBookIillustratedUILogic.h"
#include "laboratory/books/TacticalBookPrefabToastUILogic.h"
#include "laboratory/books/skill_list.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "ui/common/help.h"
using namespace PROTO_LABORATORY;

// Runs a list of books with the chosen entry beside it, and leaves to the current BookTab what is
// listed, what it costs and what the button does. ReloadDatas fetches the entries, fits the old
// choice to them through KeepChoice, and draws the side through ShowChoice, which ends in SetCount
// for the amounts. Player input changes mChoice first and then takes the same way, or the last
// part of it. Tab(), mChoice and mEntries have to agree, so whatever changes the tab or the filter
// must go through ReloadDatas.
const TemplateOf<TacticalBookWarehouseUILogic> kTemplate{"BattleLab/TacticalBookWarehouseFrame"};

void TacticalBookWarehouseUILogic::Show(const BookSlot& slot) {
  auto& warehouse = Open<TacticalBookWarehouseUILogic>();
  warehouse.mChoice.slot = slot;
  warehouse.mTabs.SetCurTagIndex(0);
}
void TacticalBookWarehouseUILogic::OnOpen(const Any&) { ChooseNothing(); }

void TacticalBookWarehouseUILogic::ReloadDatas() {
  mTabs.Fill(BookTabs().size(), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(BookTabs()[i]->name); });
  const auto skills = SkillsOfBooks();
  mSkills.Fill(skills.size() + 1, [&](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(i == 0 ? "ID_ALL" : skills[i - 1]->SkillName);
  });
  // Read from the cell that was filled just above, so it has to come after the Fill.
  mSearch.SetText(mSkills[mSkills.CurTagIndex()].mLabel->text);
  mSearch.SetActive(Tab().listsBooks && !Tab().ticks);
  mLimit.SetActive(Tab().listsBooks);
  mLimit->text =
      Localise("ID_TacticalBookBackpackLimit", Datas<TacticalBooks>().GetTacticalCount(), LaboratoryFormula(MostBooks));
  // The order matters: KeepChoice looks for the choice among the new entries, and ShowChoice draws
  // what is left of it.
  mEntries = Tab().Entries(mChoice);
  KeepChoice();
  ShowChoice();
}
// Decides in ShowEntry whether there is a box, in OnSelect whether a touch ticks, and in
// KeepChoice whether a tick stays; the three must agree.
static bool CanBreak(const TTacticalManual& book) {
  return !book.bIsLock && !Datas<TacticalBooks>().IsEquipTacticalBook(book.ManualSID, 0);
}
void TacticalBookWarehouseUILogic::KeepChoice() {   // as far as he still has it; a book that changed is told anew
  // Books are compared by ManualSID, as the store may hold a new record for the same book; kinds
  // have no such id and are compared by their row.
  const auto isChosen = [chosen = mChoice.entry](const BookEntry& entry) {
    return chosen.book ? entry.book && entry.book->ManualSID == chosen.book->ManualSID
                       : !entry.book && entry.kind == chosen.kind;
  };
  const auto kept = std::ranges::find_if(mEntries, isChosen);
  // The number he entered survives news as long as the entry does, and starts again at 1 when it
  // is gone.
  if (kept == mEntries.end()) mChoice.count = 1;
  mChoice.entry = kept == mEntries.end() ? BookEntry() : *kept;
  // A ticked book that was locked or fitted in the meantime loses its tick. With A and B ticked
  // and B now locked, only A goes on to be broken.
  std::erase_if(mChoice.ticked, [this](const std::string& id) {
    return !AnyOf(mEntries, [&](auto& entry) {
      return entry.book && ToText(entry.book->ManualSID) == id && CanBreak(*entry.book);
    });
  });
}

void TacticalBookWarehouseUILogic::ShowEntry(PrefabItem& cell, int row) {
  const auto& [book, kind] = mEntries[row];
  if (book)
    cell.ShowBook(*book);
  else
    cell.ShowKind(kind->id, Tab().counts ? "" : ToText(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(kind->id))));
  const bool isFitted = book && Datas<TacticalBooks>().IsEquipTacticalBook(book->ManualSID, 0);
  cell.mIsFitted.SetActive(isFitted);
  cell.mLock.SetActive(book && book->bIsLock);
  // The book is read without a test, so a tab that ticks must list books and not bare kinds.
  cell.mBox.SetActive(Tab().ticks && CanBreak(*book));
  cell.mTick.SetActive(book && mChoice.ticked.Contains(book->ManualSID));
  // Works for a renewed record too, because KeepChoice has taken its entry from mEntries.
  cell.mMark.SetActive(book ? book == mChoice.entry.book : kind == mChoice.entry.kind);
}

// The choice

void TacticalBookWarehouseUILogic::OnSelect(int row) {
  const BookEntry entry = mEntries[row];
  if (Tab().ticks && CanBreak(*entry.book)) {
    const std::string id = entry.book->ManualSID;
    // erase tells how many it removed: 0 means that the book was not ticked and is added now, so a
    // second touch takes the tick away.
    if (std::erase(mChoice.ticked, id) == 0) mChoice.ticked.push_back(id);
  }
  mChoice.entry = entry;
  mChoice.count = 1;
  ShowChoice();
}
// The slot and the skill stay: the slot belongs to the whole visit, and the filter's tab still
// stands on that skill.
void TacticalBookWarehouseUILogic::ChooseNothing() {
  mChoice.entry = BookEntry();
  mChoice.count = 1;
  mChoice.ticked.clear();
}

void TacticalBookWarehouseUILogic::ShowChoice() {
  const auto& [book, kind] = mChoice.entry;
  const bool isSpecial = kind && kind->type == 0;   // without skills and properties
  mSpecialTips.SetActive(isSpecial);
  mProperties.SetActive(!isSpecial);
  if (book)
    mProperties->SetProperty(*book);
  else if (kind)
    mProperties->SetProperty(*kind);
  else
    mProperties->Clear();
  // Draws the cells again, as their marks and ticks depend on the choice.
  mBooks.Fill(mEntries.size());
  // Stands unless a name is found below, so a kind without a row in the item table shows this text
  // too.
  mName->text = Localise("ID_TacticalBookNoSelect");
  if (book)
    mName->text = LaboratoryTexts::BookName(*book);
  else if (const auto item = kind ? GetMetaData<StdItem_Stuff>(kind->id) : Row<StdItem_Stuff>())
    mName->text = ToText(item->item_name);
  mLock.SetActive(book && !Tab().ticks);
  if (book) mLock->normalSprite = book->bIsLock ? "TY_Lock02" : "TY_lock01";
  const char* const button = Tab().Button(mChoice);
  mOK.SetActive(button != nullptr);
  if (button) mOK.SetText(Localise(button));
  mCount.SetActive(Tab().counts && kind);
  SetCount(mChoice.count);
}

// The scarcest cost decides: at 3 apiece with 10 in hand he can pay for 3. With too little even
// for one the result is still 1, because SetCount clamps between 1 and this, and std::clamp needs
// an upper bound that is not below the lower. Tabs without a count give 1.
int TacticalBookWarehouseUILogic::MostThatHeCanPay() const {
  int most = 9999;
  for (const Amount& cost : Tab().Costs(mChoice))
    if (cost.count > 0) most = std::min(most, GameUtil::GetCurrencyOrItemNum(cost.id) / cost.count);
  return Tab().counts ? std::max(most, 1) : 1;
}
void TacticalBookWarehouseUILogic::SetCount(int count) {
  mChoice.count = std::clamp(count, 1, MostThatHeCanPay());
  // Set quietly, since a change reported from here would lead through OnInputChange back into this
  // method.
  mInput->SetQuietly(ToText(mChoice.count));
  Amounts costs = Tab().Costs(mChoice);
  // Costs are those of one: 50 each at a count of 4 shows 200. Where books are ticked the count is
  // held at 1, so the sum of what they give stays as it is.
  for (Amount& cost : costs) cost.count *= mChoice.count;
  mCosts.Fill(costs.size(),
              [&](AmountCell& cell, int i) { Tab().ticks ? cell.ShowGain(costs[i]) : cell.ShowCost(costs[i]); });
  mCostTitle.SetActive(!costs.empty());
  mCostTitle->text = Localise(Tab().costs);
  mMoney->SetAllCurrency(CurrenciesIn(costs));
}
// Input that gives 0 is raised to 1 by SetCount, and too much is brought down to what he can pay.
void TacticalBookWarehouseUILogic::OnInputChange() { SetCount(ParseOrZero(mInput->Value())); }

void TacticalBookWarehouseUILogic::OnOK() {
  if (Tab().Confirm(mChoice)) Close();
}
// Only sends the wish; bIsLock is not changed here, and the picture follows when the book is drawn
// again.
void TacticalBookWarehouseUILogic::OnLock() {
  if (const auto book = mChoice.entry.book)
    book->bIsLock ? SendLABORATORY_MANUAL_UNLOCK(book->ManualSID) : SendLABORATORY_MANUAL_LOCK(book->ManualSID);
}

void TacticalBookWarehouseUILogic::OnSkill(int index) {
  // The first tab stands for all skills, so the others are shifted by one: index 2 is the second
  // skill, at position 1.
  mChoice.skill = index == 0 ? 0 : SkillsOfBooks()[index - 1]->SkillID;
  CloseFilter();
  ReloadDatas();
}

// Beside it

void TacticalBookWarehouseUILogic::OnHelp() { ShowHelp("ID_TacticalBookHelp"); }
void TacticalBookWarehouseUILogic::OnIillustrated() { Open<TacticalBookIillustratedUILogic>(); }
void TacticalBookWarehouseUILogic::OnIdentified(const List<Ref<TTacticalManual>>& books) {
  TacticalBookPrefabToastUILogic::ShowIdentifyToast(books);
  ReloadDatas();
}
// The message brings only the ids of the books, so the gains are worked out from those.
void TacticalBookWarehouseUILogic::OnBroken(const List<std::string>& books) {
  TacticalBookPrefabToastUILogic::ShowDecomposeToast(WhatBreakingGives(books));
}
