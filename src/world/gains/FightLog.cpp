/*
 * Turns the data of a fight into coloured text. Show walks through the rounds and their actions,
 * FightLine picks a sentence by the kind of action, and the helpers above it find the names of
 * roles and ships by their places in the lists of the fight. A lookup that fails gives an empty
 * text instead of stopping the report.
 */
#include "world/gains/FightLog.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGWarNPCInfo.h"
#include "tables/StdWarship.h"
using namespace PROTO_SOCIAL_SLG_FIGHT;

static Ref<TFightRole> RoleAt(const TSCM_FIGHT_DATA& fight, std::uint32_t place) {
  return place < fight.RoleList.size() ? fight.RoleList[place] : nullptr;
}
static bool IsOurSide(const TSCM_FIGHT_DATA& fight, const TFightRole& role) {   // lookers-on take the defenders'
  // Without a role of the player, the bracket is false, and so those who don't attack count as
  // ours.
  const auto me = FindBy(fight.RoleList, &TFightRole::IsMe, true);
  return role.IsAttack == (me && me->IsAttack);
}
static std::string Ours() {   // "Our", before the name of a ship or of a friend
  std::string text = Localise("ID_SLG_PlunderSelf");
  while (text.ends_with(' ')) text.pop_back();
  return text;
}
static std::string NameOf(const TSCM_FIGHT_DATA& fight, std::uint32_t place) {
  const auto role = RoleAt(fight, place);
  if (!role) return "";
  const auto npc = role->NPCID ? FindMetaData<StdSLGWarNPCInfo>(int(role->NPCID)) : Row<StdSLGWarNPCInfo>();
  // The player's own name stays empty, which leaves just "Our"; a friend gets "Our" followed by
  // his name, an opponent the bare name in the other colour.
  const std::string name = role->IsMe ? "" : npc ? Localise(npc->Name) : ToText(role->RoleName);
  return IsOurSide(fight, *role) ? "[7FC8FF]" + Ours() + name + "[-]" : "[FF9A80]" + name + "[-]";
}
static std::string ShipOf(const TSCM_FIGHT_DATA& fight, const Ref<TActionUnit>& unit) {
  const auto role = unit ? RoleAt(fight, unit->RoleIndex) : nullptr;
  // Ships are matched by their Index within the role, not by their position in FightUnits.
  const auto ship = role ? FindBy(role->FightUnits, &TFightUnit::Index, unit->FightUnitIndex) : nullptr;
  const auto row = ship ? FindMetaData<StdWarship>(int(ship->ID)) : Row<StdWarship>();
  return row ? ToText(row->name) : "";
}

std::string FightLine(const TSCM_FIGHT_DATA& fight, const TActionData& action) {
  const auto name = [&](const Ref<TActionUnit>& unit) { return unit ? NameOf(fight, unit->RoleIndex) : ""; };
  // The meaning depends on the action: for an attack, 3 picks the text ID_SLG_FightParam3 and 0
  // none; for the end of the fight it is the winner's place in RoleList.
  const std::uint32_t effect = action.Param.empty() ? 0 : action.Param[0];
  switch (action.ActionType) {
    case EActionAttack:
      return Localise("ID_SLG_PlunderAction_1", name(action.Source), ShipOf(fight, action.Source), name(action.Target),
                      ShipOf(fight, action.Target), effect ? Localise(Format("ID_SLG_FightParam{0}", effect)) : "",
                      action.Param.size() > 1 ? ToText(action.Param[1]) : "");
    case EActionKillWarship:
      return Localise("ID_SLG_PlunderAction_2", name(action.Source), ShipOf(fight, action.Source), name(action.Target),
                      ShipOf(fight, action.Target));
    case EActionOver: {
      // This must be tested first, since effect is 0 without parameters and would name the first
      // role as winner.
      if (action.Param.empty()) return "";   // nobody has won
      const auto winner = RoleAt(fight, effect);
      return Localise("ID_SLG_PlunderAction_3",
                      winner && IsOurSide(fight, *winner) ? Localise("ID_SLG_OurSide") : NameOf(fight, effect));
    }
    default: return "";
  }
}
bool IsFightWon(const TSCM_FIGHT_DATA& fight) {
  // Only a win of the player's own role counts, not one of a friend on his side; a looker-on gets
  // false.
  return AnyOf(fight.RoleList, [&](const auto& role) { return role->IsMe && role->RoleIndex == fight.WinnerIndex; });
}

void FightLog::Show(const TSCM_FIGHT_DATA& fight, const std::string& title) {
  mTitle->text = title;
  std::string text;
  for (const auto& round : fight.RoundData) {
    // RoundNum counts from 0, so round 0 is shown as 1. The extra line break leaves an empty line
    // between rounds.
    text += (text.empty() ? "" : "\n") +
            Format("[FFB12C]{0}[-]\n", Localise("ID_SLG_PlunderRoundNum", round->RoundNum + 1));
    for (const auto& action : round->Actions)
      if (const std::string line = FightLine(fight, *action); !line.empty()) text += "· " + line + "\n";
  }
  mRounds->text = text;
  mRounds->Fit();
  // Goes back to the top once the new text has its size, or a long report read before would leave
  // the view somewhere in the middle.
  mScroll->SetDragAmount(0, 0);
}
