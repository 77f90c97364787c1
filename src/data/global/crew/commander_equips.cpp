// Who wears what, and who may.
#include "data/global/crew/commander_equips.h"

#include <set>
#include <tuple>

#include "core/lookups/nations.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberProp.h"
using namespace PROTO_MEMBER;

// Keeps the player's equipment in two dictionaries: the pieces by SID, and each commander's slots,
// which refer to pieces by SID. Messages update them entry by entry, and the queries join them
// again. Nothing on a piece says who wears it, so that is found by searching the slots. Colour,
// type and the limits on wearers come from the table row of the piece's kind.
static Row<StdMemberCEquipItem> RowOf(const TMemberEquipInfo& equip) {
  return GetMetaData<StdMemberCEquipItem>(equip.EquipStdID);
}

// Merges by SID, so a list of a few changed pieces is enough. Pieces that the list doesn't name
// stay; EquipBreak is what removes them.
void CommanderEquips::UpdateAllCommanderEquip(const List<Ref<TMemberEquipInfo>>& list) {
  for (const auto& equip : list) DicAllCommanderEquip[equip->EquipSID] = equip;
}
// Replaces the whole slot record of each commander in the list and leaves the other commanders as
// they were.
void CommanderEquips::UpdateCommanderEquipSlotInfo(const TSM_MEMBER_EQUIP_SLOT_LIST& list) {
  for (const auto& slots : list.MemEquipSlotInfo) DicCommanderEquipSlotInfo[slots->MemberSID] = slots;
}
// Kinds are only ever added here, each once, so breaking the last piece of a kind doesn't take it
// out of the handbook.
void CommanderEquips::UpdateCommanderEquipGot(const TSM_MEMBER_EQUIP_GOT& data) {
  for (const std::uint32_t kind : data.EquipStdID)
    if (!ListCommanderEquipGot.Contains(kind)) ListCommanderEquipGot.push_back(kind);
}
void CommanderEquips::EquipBreak(const TSM_MEMBER_EQUIP_BREAK& broken) {
  for (const auto& id : broken.EquipSID) DicAllCommanderEquip.Remove(id);
}
// Puts the new record in place of the old one instead of altering it, so fetch the piece again
// after this.
void CommanderEquips::EquipStarUp(const TSM_MEMBER_EQUIP_STAR_UP& risen) {
  DicAllCommanderEquip[risen.MemEquip->EquipSID] = risen.MemEquip;
}

void CommanderEquips::CommanderEquip(const TSM_MEMBER_EQUIP& change) {
  // A reference to the dictionary's own entry, made if missing, so that the record assigned on the
  // next line is stored there.
  Ref<TMemberEquipSlotInfo>& slots = DicCommanderEquipSlotInfo[change.MemberSId];
  if (!slots) slots = TMemberEquipSlotInfo{.MemberSID = change.MemberSId};
  // Adding a missing slot first lets the loop below treat new and known slots alike.
  if (!FindBy(slots->EquipInfo, &TMemberSlot::SlotID, change.SlotId))
    slots->EquipInfo.push_back(TMemberSlot{.SlotID = change.SlotId});
  const Ref<TMemberEquipInfo> equip = GetCommanderEquipInfo(change.EquipSID);
  for (const auto& slot : slots->EquipInfo) {
    if (slot->SlotID != change.SlotId) continue;
    slot->EquipSID = change.EquipSID;
    // A SID without a known piece leaves EquipStdID as it was. The questions about wearers go by
    // EquipSID.
    if (equip) slot->EquipStdID = equip->EquipStdID;
  }
}

Ref<TMemberEquipInfo> CommanderEquips::GetCommanderEquipInfo(const std::string& id) const {
  return ValueAt(DicAllCommanderEquip, id);
}
Ref<TMemberEquipSlotInfo> CommanderEquips::GetCommanderEquipSlotInfo(const std::string& commander) const {
  return ValueAt(DicCommanderEquipSlotInfo, commander);
}
List<Ref<TMemberEquipInfo>> CommanderEquips::GetAllCommaderEquips() const {
  List<Ref<TMemberEquipInfo>> all;
  for (const auto& [id, equip] : DicAllCommanderEquip) all.push_back(equip);
  return all;
}
List<Ref<TMemberEquipInfo>> CommanderEquips::GetCanEquipsWithType(int type) const {
  return GetCanEquipsWithType(List<int>{type});
}
// Pieces whose kind has no table row are left out, whatever types are asked for.
List<Ref<TMemberEquipInfo>> CommanderEquips::GetCanEquipsWithType(const List<int>& types) const {
  return Where(GetAllCommaderEquips(), [&](auto& equip) {
    const auto row = RowOf(*equip);
    return row && types.Contains(row->EquipType);
  });
}

// Commanders by their ids, once for each slot that holds the piece.
static List<std::string> WearersOf(const CommanderEquips& equips, const std::string& id) {
  List<std::string> wearers;
  // The first matching slot settles it for a commander, so nobody appears twice in the result.
  for (const auto& [commander, slots] : equips.DicCommanderEquipSlotInfo)
    if (FindBy(slots->EquipInfo, &TMemberSlot::EquipSID, id)) wearers.push_back(commander);
  return wearers;
}
bool CommanderEquips::CommanderEquipIsEquiped(const TMemberEquipInfo& equip) const {
  return !WearersOf(*this, equip.EquipSID).empty();
}
// Commanders without member data or a table row are passed over. Two wearers of the same name
// yield that name once.
List<std::string> CommanderEquips::GetCommandersEquiped(const TMemberEquipInfo& equip) const {
  List<std::string> names;
  for (const std::string& id : WearersOf(*this, equip.EquipSID)) {
    const auto member = Datas<Members>().GetMemberProp(id);
    const auto row = member ? GetMetaData<StdMemberProp>(member->std_id) : Row<StdMemberProp>();
    if (row && !names.Contains(row->member_name)) names.push_back(row->member_name);
  }
  return names;
}
// Smaller keys come first, hence the minus signs: colour 5 becomes -5 and precedes colour 4. After
// colour come the lower kind id, worn before unworn (false sorts before true), then more stars.
// Without a row the colour counts as 0. The stars are cast before the minus so that the negation
// is signed.
static auto OrderOf(const TMemberEquipInfo& equip, bool isWorn) {
  const auto row = RowOf(equip);
  return std::tuple(row ? -row->EquipColor : 0, equip.EquipStdID, !isWorn, -int(equip.EquipStar));
}
int CommanderEquips::CompareEquipInfos(const TMemberEquipInfo& x, const TMemberEquipInfo& y) const {
  const auto key = [this](const TMemberEquipInfo& equip) { return OrderOf(equip, CommanderEquipIsEquiped(equip)); };
  // The difference of two comparisons gives -1, 0 or 1. Every key searches all slots for a wearer,
  // which is too slow for sorting a long list.
  return (key(x) > key(y)) - (key(x) < key(y));
}
List<Ref<TMemberEquipInfo>> CommanderEquips::GetSortedEquips() const {
  // Gathers the worn SIDs once, so that each key below needs a single lookup instead of a search
  // through all commanders. Each key is also built just once, before sorting.
  std::set<std::string> worn;
  for (const auto& [commander, slots] : DicCommanderEquipSlotInfo)
    for (const auto& slot : slots->EquipInfo) worn.insert(slot->EquipSID);
  // decltype only borrows the type of the key; the call inside it is never run.
  List<std::pair<decltype(OrderOf({}, false)), Ref<TMemberEquipInfo>>> ordered;
  for (const auto& equip : GetAllCommaderEquips())
    ordered.push_back({OrderOf(*equip, worn.contains(equip->EquipSID)), equip});
  Sort(ordered, [](auto& a, auto& b) { return a.first < b.first; });
  List<Ref<TMemberEquipInfo>> equips;
  for (const auto& [order, equip] : ordered) equips.push_back(equip);
  return equips;
}

// No piece or no table row gives false, so false doesn't prove that another star can be had.
bool GlobalDatas::CommanderEquipMaxStar(const Ref<TMemberEquipInfo>& equip) {
  const auto row = equip ? RowOf(*equip) : Row<StdMemberCEquipItem>();
  return row && int(equip->EquipStar) >= row->StrNumMax;
}

namespace {
// The values are compared with EquipLmt of the table, so their order and the start at 1 must stay.
enum EquipLmt { AnyCommander = 1, Countries, Commanders };   // all others: nobody
}   // namespace
// The row must exist, as it is read without a test. LimitParam holds countries or commanders
// depending on EquipLmt; ids below 1 are skipped, and an unlisted limit gives an empty list.
List<std::string> GlobalDatas::CommanderEquipLimit(const Row<StdMemberCEquipItem>& equip) {
  if (equip->EquipLmt == AnyCommander) return {Localise("ID_Ship_TongYong")};
  List<std::string> names;
  for (const int id : GetPropertyList<int>(equip, "LimitParam")) {
    if (id <= 0) continue;
    if (equip->EquipLmt == Countries) names.push_back(GameUtil::GetCountryName(id));
    const auto commander = equip->EquipLmt == Commanders ? GetMetaData<StdMemberProp>(id) : Row<StdMemberProp>();
    if (commander) names.push_back(commander->member_name);
  }
  return names;
}
// Applies the same limits as CommanderEquipLimit, so a new kind of limit has to be added to both.
bool GlobalDatas::CommanderEquipCanEquip(const TMemberProp& member, const TMemberEquipInfo& equip) {
  const auto row = RowOf(equip);
  if (!row) return false;
  if (row->EquipLmt == AnyCommander) return true;
  const List<int> allowed = GetPropertyList<int>(row, "LimitParam");
  if (row->EquipLmt == Commanders) return allowed.Contains(member.std_id);
  const auto commander = GetMetaData<StdMemberProp>(member.std_id);
  // Only this case needs the commander's own row, for the country. A missing row or an unlisted
  // limit refuses the piece.
  return row->EquipLmt == Countries && commander && allowed.Contains(commander->itemcountry);
}
