// Takes turns between bag and book.
#include "crew/equipment/CommanderSubEquipBagUILogic.h"

#include "crew/equipment/CommanderEquipBreakUILogic.h"
#include "crew/equipment/CommanderEquipStarUpUILogic.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/player/bonus_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCEquipSetting.h"
#include "ui/lists/reading.h"

// Fills one list either with the player's pieces or with all kinds there are, as mIsBook says.
// Changing the view or a filter goes through ReloadDatas, which builds the entries anew and then
// shows the selected one. A touch in the list goes to ShowSelected alone, as the entries stay the
// same.
const TemplateOf<CommanderSubEquipBagUILogic> kTemplate{"Commonder/CommanderSubEquipBagFrame"};

void CommanderSubEquipBagUILogic::LoadResource() {
  // A second call must stop here, or each handler below would be added again and run twice.
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mFilters->onChange += {this, &CommanderSubEquipBagUILogic::ReloadDatas};
  mList->onSelect += {this, &CommanderSubEquipBagUILogic::ShowSelected};
}
void CommanderSubEquipBagUILogic::ShowBook(bool isBook) {
  mIsBook = isBook;
  // Pieces are known by SID and kinds by their number, so a choice from one view means nothing in
  // the other. Show then takes the first entry.
  mList->Select("");
  ReadFromStart(*mRoot);
  ReloadDatas();
}

// The entries carry no piece, so the filters judge them by whether the player ever had the kind
// and leave stars aside.
List<EquipEntry> CommanderSubEquipBagUILogic::Kinds() const {
  List<EquipEntry> kinds;
  for (const auto& row : EveryRow<StdMemberCEquipItem>())
    if (const EquipEntry entry{row, nullptr}; mFilters->Fits(entry)) kinds.push_back(entry);
  Sort(kinds, [](auto& a, auto& b) {
    // The negated colour puts higher ones first, and equal ones go by rising id: colour 3 with id
    // 20, colour 3 with id 25, then colour 1 with id 4.
    return std::pair(-a.kind->EquipColor, a.kind->MbsEquipID) < std::pair(-b.kind->EquipColor, b.kind->MbsEquipID);
  });
  return kinds;
}
void CommanderSubEquipBagUILogic::ReloadDatas() {
  const auto size = GetMetaData<StdMemberCEquipSetting>(1);
  mFilters->ShowFor(mIsBook);
  mBagChosen.SetActive(!mIsBook);
  mBookChosen.SetActive(mIsBook);
  mBagCount.SetActive(!mIsBook);
  mScoreTitle.SetActive(!mIsBook);
  mScore.SetActive(!mIsBook);
  mBreak.SetActive(!mIsBook);
  // Counts all pieces in the store, whatever the filters hide. Without the settings row the limit
  // reads 0.
  mBagCount->text = Format("{0}{1}/{2}", Localise("ID_CommanderEquip_BagCount"),
                           Datas<CommanderEquips>().DicAllCommanderEquip.Count(), size ? size->SettingValue : 0);
  mList->Show(mIsBook ? Kinds() : OwnEquips([this](const EquipEntry& entry) { return mFilters->Fits(entry); }));
  // Show may move the selection but doesn't raise onSelect, so the details must be brought up to
  // date here.
  ShowSelected();
}

void CommanderSubEquipBagUILogic::ShowSelected() {
  // Null when the list is empty. A kind in the book is selected but has no piece, which hides the
  // star button and makes the score 0.
  const EquipEntry* selected = mList->Selected();
  const auto piece = selected ? selected->piece : nullptr;
  selected&& mIsBook ? mDetails->Reflesh(selected->kind) : mDetails->Reflesh(piece);
  mStarUp.SetActive(piece && !CommanderEquipMaxStar(piece));
  mScore->text = ToText(piece ? BattleScoreCalculateUtil::GetCommanderOneEquipScore(piece) : 0);
}
void CommanderSubEquipBagUILogic::OnClickStarUp() {
  if (const EquipEntry* selected = mList->Selected(); selected && selected->piece)
    CommanderEquipStarUpUILogic::OpenUI(selected->piece);
}
void CommanderSubEquipBagUILogic::OnClickBreak() { CommanderEquipBreakUILogic::OpenUI(); }
