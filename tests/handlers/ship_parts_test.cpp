// Extra parts, amended parts and increases of ships, as the server tells them.
#include "data/global/crew/commander_equips.h"
#include "data/global/items/extra_parts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warship_increase.h"
#include "data/tables/meta_data.h"
#include "handlers/items/extra_parts.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby.h"

// Checks how messages about parts, skins, skills and other belongings of ships and commanders
// change the stored collections. A list fills them, single messages then add, change or remove one
// entry by its id, and after NewData::Begin a list replaces what was held before. Each test has a
// Lobby of its own, through which messages arrive and the sent ones are read.
TEST(ShipParts, ExtraPartsComeChangeAndGo) {
  using namespace PROTO_EXTRAPART;
  Lobby client;
  SetLocalText("ID_Get_ExtraPart", "{0} +{1}");
  SetLocalText("ID_Turbine", "Turbine");
  // The row holds a text key and not the name itself, so the toast needs both lookups: item 5 to
  // ID_Turbine, and that to "Turbine".
  SetMetaData(StdItem_Stuff{.id = 5, .item_name = {"ID_Turbine"}});
  const auto part = [](const char* id, std::uint32_t rank) { return ExtraPartUnit{.partid = id, .rank = rank}; };
  client.Receive(SM_EXTRAPART_LIST, {.list = {part("a", 1), part("b", 1)}});
  EXPECT_FALSE(Datas<LobbyFlags>().StorageViceEquipRedPoint);
  // Only a part that is newly gained lights the red point. The list above, which tells what the
  // player has anyway, left it off.
  client.Receive(SM_EXTRAPART_ADD, {.itemid = 5, .part = part("c", 1)});
  EXPECT_TRUE(Datas<LobbyFlags>().StorageViceEquipRedPoint);
  EXPECT_EQ(client.Toasts().back(), "Turbine +1");
  client.Receive(SM_EXTRAPART_UPDATE, {.part = part("a", 4)});
  client.Receive(SM_EXTRAPART_DEL, {.partid = "b"});
  std::string kept;
  for (const auto& one : Datas<ExtraParts>().mExtraPartList) kept += Format("{0}{1} ", one->partid, one->rank);
  // Part a was changed in place, b is gone and c was appended, so the order is kept as well as the
  // ranks.
  EXPECT_EQ(kept, "a4 c1 ");
  SendToServerExtraPartReForm("a", {"x", "y"}, true);
  EXPECT_EQ(client.Sent(CM_EXTRAPART_REFORM_MULTIPLE).propids.size(), 2u);
}

TEST(ShipParts, AmendedPartsAndIncreasesAreKept) {
  using namespace PROTO_AMENDPART;
  using namespace PROTO_WARSHIP_INCREASE;
  Lobby client;
  client.Receive(SM_AMENDPART_LIST, {.AmendParts = {TAmendPart{1, 10}, TAmendPart{2, 20}}});
  // Part 2 is known already, so its property goes from 20 to 21 and no second entry appears.
  client.Receive(SM_AMENDPART_INFO, {.AmendPart = TAmendPart{2, 21}});
  client.Receive(SM_AMENDPART_DELETE, {.AmendPartStdId = 1});
  const auto& parts = Datas<ShipCollections>().AmendPartDict;
  EXPECT_EQ(parts.Count(), 1u);
  EXPECT_EQ((*parts.TryGet(2))->AmendPartPropId, 21u);

  client.Receive(SM_WARSHIP_INCREASE_PROP,
                 {.WarshipStdID = 7, .IncreaseProp = {TIncreaseProp{.PropID = 3, .PropValue = 5}}});
  EXPECT_EQ(Datas<WarshipIncrease>().GetWarshipIncreasePropertyByPropId(7, 3)->PropValue, 5);
}

TEST(ShipParts, WhatWentWhileALineWasLostIsGone) {
  using namespace PROTO_LABORATORY;
  using namespace PROTO_MEMBER;
  Lobby client;
  // Sends one entry with the given id in each of seven lists. Equipment and manuals go by a text
  // id, hence sid. The projects share Type 1 and differ only in their ProjectID.
  const auto tell = [&](std::uint32_t id) {
    const std::string sid = ToText(id);
    client.Receive(PROTO_SKIN::SM_SKIN_LIST, {.skins = {PROTO_SKIN::TSkinData{.skin_std_id = id}}});
    client.Receive(PROTO_AMENDPART::SM_AMENDPART_LIST, {.AmendParts = {PROTO_AMENDPART::TAmendPart{id, 1}}});
    client.Receive(SM_MEMBER_EQUIP_LIST, {.MemberEquipInfo = {TMemberEquipInfo{.EquipSID = sid}}});
    client.Receive(SM_LABORATORY_MANUAL_LIST, {.TacticalManual = {TTacticalManual{.ManualSID = sid}}});
    client.Receive(SM_LABORATORY_PROJECT_LIST, {.ProjectInfo = {TLabProjectInfo{.ProjectID = id, .Type = 1}}});
    client.Receive(SM_LABORATORY_SLOT_LIST, {.SlotTypeInfo = {TSlotTypeInfo{.Type = id}}});
    client.Receive(PROTO_SKILL::SM_SKILL_LIST, {.skills = {PROTO_SKILL::TSkillData{.skill_std_id = id}}});
  };
  // The counts stand in the order in which tell sends the lists, so the place of a wrong number
  // shows which list is at fault.
  const auto held = [] {
    return List<int>{int(Datas<Skins>().mSkinListDic.Count()),
                     int(Datas<ShipCollections>().AmendPartDict.Count()),
                     int(Datas<CommanderEquips>().DicAllCommanderEquip.Count()),
                     Datas<TacticalBooks>().GetTacticalCount(),
                     Datas<TacticalBooks>().GetTacticalBookProjectCount(),
                     int(Datas<TacticalBooks>().mSlotTypeInfo.size()),
                     int(Datas<ShipSkills>().mSkillList.size())};
  };
  tell(1);
  tell(2);
  // The parentheses around the list are needed: the macro would otherwise split its argument at
  // the commas between the braces.
  EXPECT_EQ(held(), (List<int>{2, 2, 2, 2, 2, 2, 2})) << "a list may come in several messages";
  // Without this the second tell(2) would change no count, as entry 2 is held already. After it,
  // each list drops entry 1, which the server no longer names.
  NewData::Begin();
  tell(2);
  EXPECT_EQ(held(), (List<int>{1, 1, 1, 1, 1, 1, 1}));
}
