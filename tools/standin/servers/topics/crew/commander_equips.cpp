// What the captain's commanders wear.
#include "data/global/records.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberCEquipBreak.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCEquipLib.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::commander_equips {
using namespace PROTO_MEMBER;
using namespace PROTO_ERROR;

// Manages the pieces that commanders wear, in two kept lists: the pieces he owns, and for each
// commander the slots that name a piece by its id. Cards bring pieces through AddPieces; Break
// turns them into goods, and StarUp feeds them to another piece. Slots change through Put, and
// Forget removes pieces for good. A piece must leave its slot before Forget, or the slot would
// name one that is gone: Break refuses worn pieces, StarUp takes them off. WornBy looks up what a
// commander wears when he goes aboard.
static Ref<TMemberEquipInfo> Piece(Room& room, const Text& id) {
  for (const auto& piece : room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo)
    if (ToText(piece->EquipSID) == ToText(id)) return piece;
  return nullptr;
}
// Reads a column whose name ends in the star, such as StrUpExp3. A missing row or column, a value
// that isn't an int and a negative number all give 0.
static int ColumnOf(const TMemberEquipInfo& piece, const char* prefix, std::uint32_t star) {   // 0: there is none
  const auto row = FindMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  const Any value = row ? GetProperty(row, prefix + std::to_string(star)) : Any();
  const int* number = value.TryGet<int>();
  return number ? std::max(0, *number) : 0;
}

// Makes the commander's entry and the slot where they are missing, so it is meant for writing;
// IsWorn and TakeOff walk the lists themselves and add nothing.
static TMemberSlot& Place(Room& room, const Text& commander, std::uint32_t slotId) {
  auto& all = room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo;
  auto own = std::ranges::find_if(all, [&](auto& slots) { return ToText(slots->MemberSID) == ToText(commander); });
  if (own == all.end()) own = all.insert(own, TMemberEquipSlotInfo{.MemberSID = commander});
  auto& slots = (*own)->EquipInfo;
  auto slot = std::ranges::find(slots, slotId, [](auto& one) { return one->SlotID; });
  if (slot == slots.end()) slot = slots.insert(slot, TMemberSlot{.SlotID = slotId});
  return **slot;
}
static void Put(Room& room, const Text& commander, std::uint32_t slotId, const Ref<TMemberEquipInfo>& piece) {
  TMemberSlot& slot = Place(room, commander, slotId);
  slot.EquipSID = piece ? piece->EquipSID : Text();
  slot.EquipStdID = piece ? piece->EquipStdID : 0;
  room.Send(SM_MEMBER_EQUIP, {.MemberSId = commander, .EquipSID = slot.EquipSID, .SlotId = slotId});
}
// Ending at the first match is enough, because Wear takes a piece off before it puts it on, which
// keeps it out of two slots. Put finds the slot already there, so the lists don't grow under the
// loop.
static bool TakeOff(Room& room, const Text& id) {   // wherever it is worn; false: nowhere
  for (const auto& slots : room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo)
    for (const auto& slot : slots->EquipInfo)
      if (ToText(slot->EquipSID) == ToText(id)) {
        Put(room, slots->MemberSID, slot->SlotID, nullptr);
        return true;
      }
  return false;
}
static bool IsWorn(Room& room, const Text& id) {
  for (const auto& slots : room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo)
    for (const auto& slot : slots->EquipInfo)
      if (ToText(slot->EquipSID) == ToText(id)) return true;
  return false;
}

static void Tell(Room& room) {
  room.Tell(SM_MEMBER_EQUIP_SLOT_LIST);
  room.Tell(SM_MEMBER_EQUIP_LIST);
}
static void TellKinds(Room& room) { room.Tell(SM_MEMBER_EQUIP_GOT); }
// An empty id empties the slot; any other id that names no piece is refused. A piece worn
// elsewhere moves over, and the one it replaces stays in his list.
static void Wear(Room& room, const TCM_MEMBER_EQUIP& ask) {
  const auto piece = Piece(room, ask.EquipSID);
  if (!Member(room, ask.MemberSId) || (!piece && !ToText(ask.EquipSID).empty()))
    return RefuseCrew(room, eError_Member_ItemWrong);
  if (piece) TakeOff(room, ask.EquipSID);
  Put(room, ask.MemberSId, ask.SlotId, piece);
}

static void Forget(Room& room, const List<Text>& ids) {
  for (const Text& id : ids) std::erase(room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo, Piece(room, id));
  if (!ids.empty()) room.Send(SM_MEMBER_EQUIP_BREAK, {.EquipSID = ids});
}
static void Break(Room& room, const TCM_MEMBER_EQUIP_BREAK& ask) {
  if (ask.EquipSID.empty()) return RefuseCrew(room, eError_Member_ItemWrong);
  // All ids are checked before anything is given, so one wrong id leaves the whole request undone.
  for (const Text& id : ask.EquipSID)
    if (!Piece(room, id) || IsWorn(room, id)) return RefuseCrew(room, eError_Member_ItemWrong);
  // Once keeps an id that is listed twice from paying twice. The pieces are still needed here for
  // their kind and star, hence Forget comes after the loop.
  for (const Text& id : Once(ask.EquipSID)) {
    const auto piece = Piece(room, id);
    const auto left = FindMetaData<StdMemberCEquipBreak>(ColumnOf(*piece, "EquipBreakID", piece->EquipStar));
    if (left) GiveAll(room, left, "BreakItemID", "BreakItemNum");
  }
  Forget(room, ask.EquipSID);
}

// Stars

static void Gain(TMemberEquipInfo& piece, std::uint32_t star) {   // one of the properties that it may have there
  // One row is drawn among those of the star's library; where there are none, the piece gets no
  // property for that star.
  const int library = ColumnOf(piece, "PropLib", star);
  List<int> rows;
  for (const auto [id, row] : GetMetaDataMap<StdMemberCEquipLib>())
    if (row->EquipLib == library) rows.push_back(id);
  if (!rows.empty()) piece.EquipProp.push_back(TEquipProp{.PropStar = star, .PropStdId = std::uint32_t(Drawn(rows))});
}
static void StarUp(Room& room, const TCM_MEMBER_EQUIP_STAR_UP& ask) {
  const auto piece = Piece(room, ask.EquipSID);
  const auto row = piece ? GetMetaData<StdMemberCEquipItem>(int(piece->EquipStdID)) : Row<StdMemberCEquipItem>();
  if (!row || int(piece->EquipStar) >= row->StrNumMax) return RefuseCrew(room, eError_Member_StageFull);
  std::uint32_t exp = piece->EquipExp;
  for (const Text& id : Once(ask.EatEquipSID)) {
    const auto eaten = Piece(room, id);
    // Food must be another piece of the same kind. This loop only adds up, so a refusal here has
    // cost nothing yet.
    if (!eaten || eaten == piece || eaten->EquipStdID != piece->EquipStdID)
      return RefuseCrew(room, eError_Member_StageUpErrorFood);
    exp += std::uint32_t(ColumnOf(*eaten, "StrConsExp", eaten->EquipStar) +
                         ColumnOf(*eaten, "StrConsExpExtra", eaten->EquipStar));
  }
  const auto kits = TakeManuals(room, ask.EatItem);
  if (!kits) return;
  exp += std::uint32_t(*kits);
  for (const Text& id : ask.EatEquipSID) TakeOff(room, id);
  Forget(room, ask.EatEquipSID);
  // Spends the experience star by star and draws a property for each. With 250 and steps of 100
  // and 200, one star is gained and 150 stays, short of the next.
  for (int need; int(piece->EquipStar) < row->StrNumMax &&
                 int(exp) >= (need = ColumnOf(*piece, "StrUpExp", piece->EquipStar + 1));) {
    exp -= std::uint32_t(need);
    Gain(*piece, ++piece->EquipStar);
  }
  // At the highest star, what is left over is dropped.
  piece->EquipExp = int(piece->EquipStar) < row->StrNumMax ? exp : 0;
  room.Send(SM_MEMBER_EQUIP_STAR_UP, {.MemEquip = piece});
}

const NumberName kEquipsMade{"equip"};
// The running number isn't lowered when pieces are broken, so ids don't come back. A kind is noted
// once and stays noted when its pieces are gone.
static bool AddPieces(Room& room, const StdItem_Stuff& card, std::uint32_t count) {
  TSM_MEMBER_EQUIP_GET got;
  for (std::uint32_t i = 0; i < count; ++i) {
    TMemberEquipInfo piece{.EquipStdID = std::uint32_t(card.item_to_xxx_param1),
                           .EquipSID = Format("equip-n{0}", ++room.Number(kEquipsMade)),
                           .EquipStar = 1};
    Gain(piece, 1);
    room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo.push_back(piece);
    got.MemEquip.push_back(piece);
  }
  auto& kinds = room.Kept(SM_MEMBER_EQUIP_GOT).EquipStdID;
  if (!std::count(kinds.begin(), kinds.end(), std::uint32_t(card.item_to_xxx_param1))) {
    kinds.push_back(std::uint32_t(card.item_to_xxx_param1));
    TellKinds(room);
  }
  room.Send(SM_MEMBER_EQUIP_GET, got);
  return true;
}
constexpr int kEquipCards = 73;   // item_type
const Goods kEquips{kEquipCards, AddPieces};

const Answers kCommanderEquips{{CM_MEMBER_EQUIP_SLOT_LIST, Tell},
                               {CM_MEMBER_EQUIP_GOT, TellKinds},
                               {CM_MEMBER_EQUIP, Wear},
                               {CM_MEMBER_EQUIP_BREAK, Break},
                               {CM_MEMBER_EQUIP_STAR_UP, StarUp}};
}

namespace standin {
// Empty slots are left out, and a commander without an entry gives an empty list.
List<Ref<PROTO_MEMBER::TMemberEquipInfo>> WornBy(Room& room, const PROTO_MEMBER::TMemberProp& commander) {
  using namespace PROTO_MEMBER;
  List<Ref<TMemberEquipInfo>> worn;
  const auto slots =
      FindBy(room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo, &TMemberEquipSlotInfo::MemberSID, commander.obj_id);
  for (const auto& slot : slots ? slots->EquipInfo : List<Ref<TMemberSlot>>())
    if (const auto piece = commander_equips::Piece(room, slot->EquipSID)) worn.push_back(piece);
  return worn;
}
}
