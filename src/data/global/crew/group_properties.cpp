// Sums the lines of everybody.
#include "data/global/crew/group_properties.h"

#include "data/global/crew/commander_equips.h"
#include "data/global/crew/members.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipLib.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberSkin.h"
#include "tables/StdPropShow.h"
using PROTO_MEMBER::TMemberProp;

// Adds up what a whole group gives into one list with a line for each property. GetGroupProperty
// hands the same list to the steps for skin, members and equipment, and each puts its gains in
// through Add. Add merges by the displayed name and unit, so equal names with different units stay
// apart.
static void Add(List<MemberProperty>& totals, MemberProperty more) {
  for (MemberProperty& total : totals)
    if (total.Description == more.Description && total.Display == more.Display) return void(total.Value += more.Value);
  // The first gain of its kind becomes the line of the total. Its type and unlock conditions are
  // reset, because the sum no longer belongs to one member's rank or stage.
  more.type = MemberProperty::Buff;
  more.UnlockRank = more.UnlockStage = more.UnlockBreach = 0;
  totals.push_back(more);
}
static void Add(List<MemberProperty>& totals, const StdPropShow& shown, float value, const std::string& unit) {
  Add(totals, {.PropShowId = shown.Id,
               .Value = value,
               .Description = ToText(shown.Name),
               .Display = unit.empty() ? ToText(shown.Display) : Localise(unit)});
}

static void AddSkin(List<MemberProperty>& totals, const TMemberProp& commander) {
  const int skin = int(Datas<MemberSkins>().GetMemberSkinID(commander.obj_id));
  // Skin 0 means that none is worn, so no row is looked up.
  const auto row = skin ? GetMetaData<StdMemberSkin>(skin) : Row<StdMemberSkin>();
  if (!row) return;
  const struct {
    int property;
    float value;
    std::string unit;
  } gains[] = {{row->Prop1, row->value1, row->unit1},
               {row->Prop2, row->value2, row->unit2},
               {row->Prop3, row->value3, row->unit3},
               {row->Prop4, row->value4, row->unit4},
               {row->Prop5, row->value5, row->unit5}};
  for (const auto& gain : gains) {
    // Gains must be filled from the front: if Prop3 is 0, Prop4 and Prop5 are ignored too. A
    // property that merely lacks its row is skipped alone.
    if (gain.property < 1) return;
    if (const auto shown = GetMetaData<StdPropShow>(gain.property)) Add(totals, *shown, gain.value, gain.unit);
  }
}
static void AddMember(List<MemberProperty>& totals, const TMemberProp& member) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  // Properties unlock by level, the buffs below by stage. With UnlockRank 20 a property counts
  // from level 20 on.
  for (const MemberProperty& property : MemberHelp::GetMemberProperty(row, member.level))
    if (int(member.level) >= property.UnlockRank) Add(totals, property);
  for (const MemberProperty& buff : MemberHelp::GetMemberBuff(row, member.pormote_rank))
    if (int(member.stage) >= buff.UnlockStage) Add(totals, buff);
}
static void AddEquipment(List<MemberProperty>& totals, const TMemberProp& commander) {
  const auto& equips = Datas<CommanderEquips>();
  const auto worn = equips.GetCommanderEquipSlotInfo(commander.obj_id);
  if (!worn) return;
  for (const auto& slot : worn->EquipInfo) {
    const auto equip = equips.GetCommanderEquipInfo(slot->EquipSID);
    // A slot whose SID leads to no known piece adds nothing.
    if (!equip) continue;
    for (const auto& property : equip->EquipProp) {
      // Two lookups are needed: PropStdId finds the library row, whose PropId finds the name and
      // unit to show.
      const auto row = GetMetaData<StdMemberCEquipLib>(int(property->PropStdId));
      const auto shown = row ? GetMetaData<StdPropShow>(row->PropId) : Row<StdPropShow>();
      // A property with PropStar 3 counts once the piece has three stars.
      if (!shown || property->PropStar > equip->EquipStar) continue;
      // A Conversion of 0 stands for no conversion; multiplying by it would wipe out the value.
      const float factor = shown->Conversion == 0 ? 1 : shown->Conversion;
      Add(totals, *shown, GetMemberEquipPropValue(*property, equip->EquipStar) * factor, "");
    }
  }
}

// Without a serving commander only the members count. New lines go to the end of the list, so the
// order of these steps is also the order of the lines shown.
List<MemberProperty> MemberHelp::GetGroupProperty(int type) {
  List<MemberProperty> totals;
  const auto commander = Datas<Members>().GetServiceCommonder(std::uint32_t(type));
  if (commander) AddSkin(totals, *commander);
  for (const auto& member : Datas<Members>().GetMemberPropList(std::uint32_t(type), true)) AddMember(totals, *member);
  if (commander) AddEquipment(totals, *commander);
  return totals;
}
