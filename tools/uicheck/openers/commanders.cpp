// Commanders and what they wear.
#include "../opener.h"
#include "crew/commanders/CommanderInfoUILogic.h"
#include "crew/commanders/CommanderUILogic.h"
#include "crew/equipment/CommanderChangeEquipUILogic.h"
#include "crew/equipment/CommanderEquipBagUILogic.h"
#include "crew/equipment/CommanderEquipStarUpUILogic.h"
#include "crew/equipment/CommanderGetUILogic.h"
#include "data/global/crew/members.h"
#include "messages/PROTO_MEMBER.h"
using namespace PROTO_MEMBER;

// Opens the commander screens on a real member and a made-up piece of equipment. Somebody takes
// the first member with standard id 101, so the global data must hold one by then; Anchor needs
// nothing and builds a new piece on each call.
static Ref<TMemberProp> Somebody() { return Datas<Members>().GetMembersWithStdId(101)[0]; }
static TMemberEquipInfo Anchor() {
  return {.EquipStdID = 101, .EquipSID = "anchor", .EquipStar = 1, .EquipProp = {TEquipProp{1, 1111}}};
}
// The lambdas put off Somebody and Anchor until a screen is opened. Called while this table is
// built, before main, they would find no members yet. The last entry passes two equal anchors to
// show a list of more than one.
const Opener kOpeners[] = {
    {"CommanderInfoUILogic",
     [] { CommanderInfoUILogic::ShowCommanderInfo(Somebody(), true, COMMANDER_VIEW_TYPE::INFO); }},
    {"CommanderUILogic", [] { CommanderUILogic::ShowCommanderInfo(Somebody(), true, COMMANDER_VIEW_TYPE::Equip); }},
    {"CommanderChangeEquipUILogic", [] { CommanderChangeEquipUILogic::OpenEquipUI(Somebody(), 1, Anchor(), {1}); }},
    {"CommanderEquipBagUILogic", [] { CommanderEquipBagUILogic::OpenChangeEquipUI(Somebody(), 1, {1}); }},
    {"CommanderEquipStarUpUILogic", [] { CommanderEquipStarUpUILogic::OpenUI(Anchor()); }},
    {"CommanderGetUILogic", [] { Open<CommanderGetUILogic>(List<Ref<TMemberEquipInfo>>{Anchor(), Anchor()}); }}};
