// Runes in the slots of skills: slots opened and raised, runes laid in, taken out, locked, broken up.
#include "data/tables/queries.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesAttributeLibrary.h"
#include "tables/StdRunesFormula.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdRunesSkillParam.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::skill_runes {
using namespace PROTO_SKILL_RUNES;
using namespace PROTO_ERROR;

// Keeps a captain's rune slots and runes in the stored SM_SKILL_RUNES_INFO, which the handlers
// here share and change in place. Requests come in through the kSkillRunes table; a handler checks
// what was asked, changes the kept state and tells the client, or sends an error and stops. A slot
// must be open before it can be raised or take a rune. Runes come in through AddRune, as goods of
// their item type, and leave through Break.
static void RefuseRune(Room& room, std::uint32_t error) { room.Send(SM_SKILL_RUNES_ERROR, {.error = error}); }

static void TellAll(Room& room) {
  const auto& all = room.Kept(SM_SKILL_RUNES_INFO);
  // The counts go first and are read from the same kept lists as the message that follows, so the
  // two agree.
  room.Send(SM_SKILL_RUNES_INFO_INIT, {std::uint32_t(all.SlotInfo.size()), std::uint32_t(all.RunesInfo.size())});
  room.Send(SM_SKILL_RUNES_INFO, all);
}

// Skills go by their row in StdRunesSkill.
static Ref<TRunesSlotInfo> SlotOf(Room& room, std::uint32_t skill) {
  for (const auto& slot : room.Kept(SM_SKILL_RUNES_INFO).SlotInfo)
    if (slot->SkillStdId == skill) return slot;
  return nullptr;
}
static Ref<TRunesInfo> RuneOf(Room& room, const std::string& id) {
  for (const auto& rune : room.Kept(SM_SKILL_RUNES_INFO).RunesInfo)
    if (rune->RunesSID == id) return rune;
  return nullptr;
}
// A slot that isn't there and one whose flag is off get the same refusal, so callers simply return
// when they get none.
static Ref<TRunesSlotInfo> OpenSlotOf(Room& room, std::uint32_t skill) {   // none: he was told
  const auto slot = SlotOf(room, skill);
  if (slot && slot->SkillRunesIsOpen) return slot;
  RefuseRune(room, eError_RunesSkillNotOpen);
  return nullptr;
}

static void OpenSlot(Room& room, const TCM_SKILL_RUNES_OPEN& ask) {
  const auto setting = [](EmStdRunesSkillParam id) {
    return std::uint32_t(GetMetaData<StdRunesSkillParam>(id)->Param);
  };
  const auto row = FindMetaData<StdRunesSkill>(int(ask.SkillStdId));
  bool isReady = false;
  // Rank and level must both be reached by the skill that the row names. Without a row nothing can
  // match, so isReady also guards the use of row after the loop.
  for (const auto& skill : room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills)
    isReady |= row && int(skill->skill_std_id) == row->Skillid &&
               skill->skill_rank >= setting(EmStdRunesSkillParam_SkillRankNeed) &&
               skill->skill_level >= setting(EmStdRunesSkillParam_SkillLevelNeed);
  if (!isReady || row->IfOpen != 1) return RefuseRune(room, eError_RunesSkillNotOpen);
  // Asking again for a slot that is already kept changes and sends nothing, which keeps it at one
  // slot for a skill.
  if (SlotOf(room, ask.SkillStdId)) return;
  auto& slots = room.Kept(SM_SKILL_RUNES_INFO).SlotInfo;
  slots.push_back(TRunesSlotInfo{.SkillStdId = ask.SkillStdId, .EquipRunesSID = "", .SkillRunesIsOpen = true});
  room.Send(SM_SKILL_RUNES_OPEN, {.SkillInfo = slots.back()});
}

static void RaiseSlot(Room& room, const TCM_SKILL_RUNES_SOLT_STAR_UP& ask) {
  const auto slot = OpenSlotOf(room, ask.SkillStdId);
  if (!slot) return;
  const int formula = GetMetaData<StdRunesSkill>(int(ask.SkillStdId))->UpFormula;
  // The row wanted is that of the star to be reached: a slot at star 2 looks for RunesSkillLevel
  // 3. If there is none, the slot is at its highest.
  const auto row = FirstRow<StdRunesFormula>(
      [&](auto& one) { return one.Formulaid == formula && one.RunesSkillLevel == int(slot->SlotStar) + 1; });
  if (!row) return RefuseRune(room, eError_SkillRunesStarMax);
  const Bill bill{.money = {{std::uint32_t(row->ConsumeMoney1), std::uint32_t(row->ConsumeMoneyNum1)}},
                  .items = {{std::uint32_t(row->ConsumeItem1), std::uint32_t(row->ConsumeItemNum1)}}};
  if (!PayBill(room, bill, RefuseRune)) return;
  // The increment both stores the new star and sends it, so it has to stay behind the payment.
  room.Send(SM_SKILL_RUNES_SOLT_STAR_UP, {ask.SkillStdId, ++slot->SlotStar});
}

static bool Fits(const TRunesInfo& rune, std::uint32_t skill) {
  const auto row = FindMetaData<StdRunesSkill>(int(skill));
  const auto kind = GetMetaData<StdRunes>(int(rune.RunesStdId));
  // WorkRunesType is a list, so a skill can take several kinds of runes; a skill without a row
  // takes none.
  return row && GetPropertyList<std::int32_t>(*row, "WorkRunesType").Contains(kind->RunesType);
}
static void Inlay(Room& room, const TCM_SKILL_RUNES_INLAY& ask) {
  const auto slot = OpenSlotOf(room, ask.SkillStdId);
  const auto rune = RuneOf(room, ask.RunesSID);
  if (!slot) return;
  if (!rune) return RefuseRune(room, eError_RunesNotExist);
  if (!Fits(*rune, ask.SkillStdId)) return RefuseRune(room, eError_RunesTypeNotMatch);
  slot->EquipRunesSID = ask.RunesSID;
  room.Send(SM_SKILL_RUNES_INLAY, {ask.SkillStdId, ask.RunesSID});
}
static void TakeOut(Room& room, const TCM_SKILL_RUNES_DOWN& ask) {
  const auto slot = OpenSlotOf(room, ask.SkillStdId);
  if (!slot) return;
  // The rune itself stays in RunesInfo, so it can be laid in again.
  slot->EquipRunesSID = "";
  room.Send(SM_SKILL_RUNES_DOWN, {ask.SkillStdId, ask.RunesSID});
}
static void Lock(Room& room, const TCM_SKILL_RUNES_LOCK& ask) {
  const auto rune = RuneOf(room, ask.RunesSID);
  if (!rune) return RefuseRune(room, eError_RunesNotExist);
  rune->RunesIsLock = ask.IsLock;
  room.Send(SM_SKILL_RUNES_LOCK, {ask.SkillStdId, ask.RunesSID, ask.IsLock});
}

static bool IsInSlot(Room& room, const std::string& id) {
  for (const auto& slot : room.Kept(SM_SKILL_RUNES_INFO).SlotInfo)
    if (slot->EquipRunesSID == id) return true;
  return false;
}
// Everything named is checked before anything is removed, so one missing, locked or fitted rune
// refuses the whole request.
static void Break(Room& room, const TCM_SKILL_RUNES_BREAK& ask) {
  for (const std::string& id : ask.RunesSID) {
    const auto rune = RuneOf(room, id);
    if (!rune) return RefuseRune(room, eError_RunesNotExist);
    if (rune->RunesIsLock) return RefuseRune(room, eError_RunesIsLockCannotBreak);
    if (IsInSlot(room, id)) return RefuseRune(room, eError_SkillRunesInlayCannotBreak);
  }
  List<Row<StdRunes>> broken;
  for (const std::string& id : ask.RunesSID) {
    const auto rune = RuneOf(room, id);
    if (!rune) continue;   // named twice
    // The row is noted before the rune goes, since what he is given at the end is read from it.
    broken.push_back(GetMetaData<StdRunes>(int(rune->RunesStdId)));
    std::erase(room.Kept(SM_SKILL_RUNES_INFO).RunesInfo, rune);
  }
  TellAll(room);
  for (const auto& row : broken) GiveAll(room, row, "DecomposeId", "DecomposeNum");
}

const NumberName kRunes{"runes"};
// A new one rolls its properties.
static bool AddRune(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  // The three lists are read side by side: entry i names a library, how many properties to draw
  // from it, and the star written on each of those. Counts of 2 and 1 make three properties.
  const auto row = GetMetaData<StdRunes>(item.item_to_xxx_param1);
  const auto libraries = GetPropertyList<std::int32_t>(*row, "AttributeLibrary"),
             counts = GetPropertyList<std::int32_t>(*row, "AttributeNum"),
             stars = GetPropertyList<std::int32_t>(*row, "UnlockStar");
  for (; count > 0; --count) {
    TRunesInfo rune{.RunesSID = Format("rune-{0}", ++room.Number(kRunes)), .RunesStdId = std::uint32_t(row->id)};
    for (std::size_t i = 0; i < libraries.size(); ++i)
      for (int n = 0; n < counts[i]; ++n) {
        const auto rolls =
            RowsWhere<StdRunesAttributeLibrary>([&](auto& one) { return one.Libraryid == libraries[i]; });
        const auto& roll = Drawn(rolls);
        // The remainder runs from 0 to 100, so both ends of the range can come up. With MinValue
        // 10, MaxValue 20 and a remainder of 37, the result is 13.7, cut to 13.
        const int value = int(roll->MinValue + float(gChance() % 101) / 100 * (roll->MaxValue - roll->MinValue));
        rune.RunesProp.push_back(TRunesProp{std::uint32_t(roll->id), value, std::uint32_t(stars[i])});
      }
    auto& runes = room.Kept(SM_SKILL_RUNES_INFO).RunesInfo;
    runes.push_back(rune);
    room.Send(SM_SKILL_RUNES_APPEND, {std::uint32_t(item.id), runes.back()});
  }
  return true;
}
constexpr int kRuneItems = 72;   // item_type
const Goods kRuneGoods{kRuneItems, AddRune};

const Answers kSkillRunes{
    {CM_SKILL_RUNES_INFO, TellAll}, {CM_SKILL_RUNES_OPEN, OpenSlot}, {CM_SKILL_RUNES_SOLT_STAR_UP, RaiseSlot},
    {CM_SKILL_RUNES_INLAY, Inlay},  {CM_SKILL_RUNES_DOWN, TakeOut},  {CM_SKILL_RUNES_LOCK, Lock},
    {CM_SKILL_RUNES_BREAK, Break}};
}
