// Sums up what is left of the marked pieces.
#include "crew/equipment/CommanderEquipBreakUILogic.h"

#include "core/doors/dialogs.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/items/item_columns.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/commander_equips.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipBreak.h"
#include "tables/StdMemberCEquipItem.h"

// Lets the player mark pieces, shows the sum of what they would leave, and sends them to be broken
// up. The marks are kept as SIDs in mWillBreak, apart from the list, so filtering doesn't lose
// them. Each change of the marks goes through RefleshBreakGetItems, which brings the sum, the
// marks in the list and the button into line. ClickBreak asks first when a marked piece is raised
// or out of sight.
const TemplateOf<CommanderEquipBreakUILogic> kTemplate{"Commonder/CommanderEquipBreakFrame"};

void CommanderEquipBreakUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mFilters->onChange += {this, &CommanderEquipBreakUILogic::ReloadDatas};
  mList->onSelect += {this, &CommanderEquipBreakUILogic::ShowSelected};
  mList->onMark += {this, &CommanderEquipBreakUILogic::ChooseBreakEquip};
}
void CommanderEquipBreakUILogic::ShowUI(const Any& param) {
  // The filters and the list are used below, before the base class shows the screen, so they are
  // loaded first.
  LoadResource();
  // Only an opening with a param starts afresh; shown again without one, the screen keeps marks
  // and filters.
  if (param) {
    mWillBreak.clear();
    mFilters->Reset();
    mList->Select("");
  }
  Screen::ShowUI(param);
}

void CommanderEquipBreakUILogic::ReloadDatas() {
  // Pieces that are gone or have been put on since they were marked lose their mark before
  // anything is summed or sent.
  std::erase_if(mWillBreak, [&equips = Datas<CommanderEquips>()](const std::string& id) {
    const auto piece = equips.GetCommanderEquipInfo(id);
    return !piece || equips.CommanderEquipIsEquiped(*piece);
  });
  mList->Show(OwnEquips([this](const EquipEntry& entry) { return mFilters->Fits(entry); }), true);
  ShowSelected();
  RefleshBreakGetItems();
}
void CommanderEquipBreakUILogic::ShowSelected() { mDetails->Reflesh(mList->SelectedPiece()); }

void CommanderEquipBreakUILogic::ChooseBreakEquip(const std::string& id) {
  // A second touch takes the mark away: if nothing was erased, the piece wasn't marked and is
  // added at the end.
  if (std::erase(mWillBreak, id) == 0) mWillBreak.push_back(id);
  RefleshBreakGetItems();
}
static List<CostItem> LeftOf(const PROTO_MEMBER::TMemberEquipInfo& piece) {
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  // The piece's star picks the column, and so what is left of it. A missing kind, an id that isn't
  // positive or a missing row gives an empty list, and the piece adds nothing to the sum.
  const int id = kind ? NumberedColumn(kind, "EquipBreakID", int(piece.EquipStar)) : -1;
  const auto row = id > 0 ? FindMetaData<StdMemberCEquipBreak>(id) : Row<StdMemberCEquipBreak>();
  return row ? WithItem(ItemColumns(*row, "BreakItemID", "BreakItemNum")) : List<CostItem>();
}
void CommanderEquipBreakUILogic::RefleshBreakGetItems() {
  // Equal items are added up across pieces: two pieces that leave 5 of the same item each show one
  // cell with 10.
  Dict<int, int> sums;
  for (const std::string& id : mWillBreak)
    if (const auto piece = Datas<CommanderEquips>().GetCommanderEquipInfo(id))
      for (const CostItem& item : LeftOf(*piece)) sums[item.itemId] += item.mCount;
  List<std::pair<int, int>> items;
  for (const auto& [id, count] : sums) items.push_back({id, count});
  mGetItems.Fill(items.size(), [&](NewSimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].first), ToText(items[i].second));
  });
  mList->SetMarked(mWillBreak);
  mBreak->isEnabled = !mWillBreak.empty();
}
void CommanderEquipBreakUILogic::ClickBreak() {
  if (mWillBreak.empty()) return;
  // The list is copied, so the pieces sent are the ones asked about, even if the marks change
  // while the dialog is open.
  const Callback send = [pieces = mWillBreak] { SendMEMBER_EQUIP_BREAK(pieces); };
  const bool isRaised = AnyOf(mWillBreak, [](const std::string& id) {
    const auto piece = Datas<CommanderEquips>().GetCommanderEquipInfo(id);
    return piece && piece->EquipStar > 1;
  });
  // Pieces that the filters keep out of the list are still marked and would be broken up unseen,
  // so their number goes into the question.
  const auto hidden = std::ranges::count_if(mWillBreak, [this](const std::string& id) { return !mList->Find(id); });
  if (!isRaised && !hidden) return send();
  // The line break is put in only when both warnings apply; with one of them the question is a
  // single text.
  const std::string question = hidden ? Localise("ID_EquipBreakHidden", hidden) + (isRaised ? "\n" : "") : "";
  ShowDialog(DialogData(question + (isRaised ? Localise("ID_EquipBreakConfirm") : ""), Localise("ID_OK"), send,
                        Localise("ID_Cancel")));
}
