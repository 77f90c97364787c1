// Saves what stands in the slots now, and puts back what was saved.
#include "laboratory/books/SaveLabProjectUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/role_names.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/texts.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "messages/PROTO_LABORATORY.h"
using namespace PROTO_LABORATORY;

// Lists the layouts saved for the ship type that the laboratory screen is showing, details the
// selected one, and sends the player's wishes to save, fit, remove or rename it. All of it hangs
// on mProject: above kNew it is the number of a stored layout, at kNew one that is still to be
// saved, at kNone nothing is selected. The handlers look the record up anew through Chosen(), and
// the details are drawn from the same lookup. The store is only read here: changes go out as
// messages, and ReloadDatas draws what the store then holds.
std::uint32_t SaveLabProjectUILogic::ShipType() const {
  return std::uint32_t(Owner<BattleLabMainUILogic>().ShipType());
}
Ref<TLabProjectInfo> SaveLabProjectUILogic::Chosen() const {
  return mProject > kNew ? Datas<TacticalBooks>().GetTacticalBookProject(std::uint32_t(mProject), ShipType()) : nullptr;
}

// The selection is dropped before the base call, so that whatever is drawn in it does not start
// from the last visit's layout.
void SaveLabProjectUILogic::ShowUI(const Any& param) {
  mProject = kNone;
  Screen::ShowUI(param);
  mRename.SetActive(false);
  mNewName->defaultText = Localise("ID_TacticalManual002");
  mUserName->defaultText = Localise("ID_TacticalManual003");
}
void SaveLabProjectUILogic::ReloadDatas() {
  const auto& books = Datas<TacticalBooks>();
  const auto layouts = books.GetShipTypeProjectList(ShipType());
  const auto fitted = books.GetEquipShipTypeTacticalBookSlotList(ShipType());
  const auto chosen = std::ranges::find_if(layouts, [&](auto& layout) { return int(layout->ProjectID) == mProject; });
  if (mProject > kNew && chosen == layouts.end()) mProject = kNone;   // deleted
  // The tag wants a position in the list, while mProject is a number. With layouts numbered 1, 3
  // and 4 and mProject 3, the tag is 1; without a stored layout it is -1.
  mLayouts.SetCurTagIndex(chosen == layouts.end() ? -1 : int(chosen - layouts.begin()));
  mLayouts.Fill(layouts.size(), [&](LayoutCell& cell, int i) {
    cell.mName->text = ToText(layouts[i]->ProjectName);
    cell.mIsFitted.SetActive(IsTowSlotArrayEquals(layouts[i]->SlotInfo, fitted));
  });
  // The limit is asked for one layout more than he has: with 2 saved, the formula gets 3, and the
  // button stays while 2 is below its result.
  mAdd.SetActive(int(layouts.size()) < LaboratoryFormula(MostLayouts, int(layouts.size()) + 1));
  ShowDetails();
}

void SaveLabProjectUILogic::OnPrefabProject(int index) {
  mProject = int(Datas<TacticalBooks>().GetShipTypeProjectList(ShipType())[index]->ProjectID);
  ShowDetails();
}
// A whole reload and not only ShowDetails, because the mark in the list must go too: no layout
// matches kNew, so the tag becomes -1.
void SaveLabProjectUILogic::OnAdd() {
  mProject = kNew;
  mNewName->Set("");
  ReloadDatas();
}

void SaveLabProjectUILogic::ShowDetails() {
  const auto chosen = Chosen();
  mDetails.SetActive(mProject != kNone);
  mDelete.SetActive(!!chosen);
  mApply.SetActive(!!chosen);
  mNameLine.SetActive(!!chosen);
  mNewName.SetActive(!chosen);
  if (chosen) mName->text = ToText(chosen->ProjectName);
  const auto& books = Datas<TacticalBooks>();
  // Without a stored layout the slots as fitted now are listed, which is just what ClickSave
  // sends.
  const auto slots = chosen ? chosen->SlotInfo : books.GetEquipShipTypeTacticalBookSlotList(ShipType());
  mBooks.Fill(slots.size(),
              [&](PrefabSave& cell, int i) { cell.Show(books.GetTTacticalManual(slots[i]->TacticalManualSID)); });
  mBooks.GetParentScrollView()->ResetPosition();
}
void SaveLabProjectUILogic::PrefabSave::Show(const Ref<TTacticalManual>& book) {
  mError.SetActive(!book);
  mName.SetActive(!!book);
  mLines.SetActive(!!book);
  if (!book) return;
  mName->text = LaboratoryTexts::BookName(*book);
  std::string lines;
  for (const auto& skill : book->Skill)
    lines += Format("{0}  {1}\n", Localise("ID_TacticalManual015"), LaboratoryTexts::GetMainSkill(*skill));
  for (const auto& property : book->Prop)
    lines += Format("{0}  {1}\n", Localise("ID_TacticalManual016"), LaboratoryTexts::GetMainProp(*property));
  // Each line above ends with a break and the last one is not wanted. A book without skills and
  // properties leaves the text empty, and pop_back must not be called on that.
  if (!lines.empty()) lines.pop_back();
  mLines->text = lines;
  mLines->Fit();
}

// A stored layout keeps its number and name and takes over the books fitted now. A new one gets
// the lowest free number from 1 up: with 1 and 3 taken, the loop stops at 2.
void SaveLabProjectUILogic::ClickSave() {
  const auto& books = Datas<TacticalBooks>();
  const auto chosen = Chosen();
  std::uint32_t number = chosen ? chosen->ProjectID : 1;
  while (!chosen && books.GetTacticalBookProject(number, ShipType())) ++number;   // none is written over
  // Remembered at once, so that the reload which finds the saved layout also selects it. A reload
  // before that finds no such number and falls back to kNone.
  mProject = int(number);
  SendLABORATORY_PROJECT_SAVE(number, ShipType(), chosen ? ToText(chosen->ProjectName) : mNewName->Value(),
                              books.GetEquipShipTypeTacticalBookSlotList(ShipType()));
}
void SaveLabProjectUILogic::OnApply() {
  if (const auto chosen = Chosen()) SendLABORATORY_PROJECT_EQUIP(chosen->ProjectID, chosen->Type);
}
void SaveLabProjectUILogic::OnDelete() {
  if (const auto chosen = Chosen()) SendLABORATORY_PROJECT_REMOVE(chosen->ProjectID, chosen->Type);
}

void SaveLabProjectUILogic::ClickOk() {
  constexpr int kShortest = 2, kLongest = 6;
  const std::string name = mUserName->Value();
  // Both limits are included, and the length is that of GetStringLength, not the bytes of the
  // string. A name that fails returns before CloseRename, so the box stays open with what he
  // typed.
  const int length = NameManager::GetStringLength(name, false);
  if (name.empty()) return ShowMessageError("ID_TacticalManual009", true);
  if (length < kShortest || length > kLongest) return ShowMessageError("ID_TacticalManual010", true);
  if (const auto chosen = Chosen()) SendLABORATORY_PROJECT_CHANGE_NAME(chosen->ProjectID, chosen->Type, name);
  CloseRename();
}
