// Gathers the names, levels and stars of what a ship, her crew and the player wear.
#include "match/preparation/loadout.h"

#include "data/global/battle/arena_items.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/crew/members.h"
#include "data/global/crew/support_officers.h"
#include "data/global/items/extra_parts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/pets/pets.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdExtraPart.h"
#include "tables/StdFrame.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdKeepsake.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTrainingChart.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdPainting.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/common/QuickUI.h"
using FunctionPreviewHelper::GetIsFunctionVisible;

namespace {
constexpr int kForLargeShips = 6;   // stars that sextants, devices and keepsakes ask for

// What the builders below need to know of one ship. LoadoutOf checks row before it calls a
// builder, so they read it untested; own may be null, and whoever reads through it has to ask
// first.
struct Fitted {
  int id = 0;
  Row<StdWarship> row;
  Ref<AWarship> own;   // none: it isn't the player's
  int Type() const { return row->type; }
  // A ship of level 6 is large, one of level 5 isn't.
  bool IsLarge() const { return row->level >= kForLargeShips; }
  // Copies the id instead of capturing this: the callback outlives the Fitted, which is a local of
  // LoadoutOf.
  Callback OpenShip() const {
    return [ship = id] { QuickUI::ShowQuickUI(QuickUI_Specific_Ship, std::to_string(ship)); };
  }
};

std::string LevelText(std::uint32_t level) { return Localise("ID_Commander_Level") + std::to_string(level); }
// Filled stars first, then hollow ones: 3 of 5 gives ★★★☆☆. The row is cut at 20, and a star of
// zero or less leaves it all hollow.
std::string GetStarString(int star, int most) {
  std::string text;
  for (int i = 0; i < std::min(most, 20); ++i) text += i < star ? "★" : "☆";
  return text;
}
// With both numbers equal there are no hollow stars, and a count of 0 gives an empty text.
std::string Stars(std::uint32_t count) { return GetStarString(int(count), int(count)); }
// "Paint: None", or its name
std::string Named(int key, const std::string& name) {
  // The format supplies one leading zero, so key needs two digits: 25 becomes
  // ID_zhanqianzhengbei_025.
  return Localise(Format("ID_zhanqianzhengbei_0{0}", key), name.empty() ? NothingFitted() : name);
}

// On the ship

LoadoutEntry Paints(const Fitted& ship) {
  // Types 0 to 10 take the texts 025 to 035 in turn, so the texts must stay in the order of the
  // types.
  constexpr int kFirstKey = 25, kTypes = 11;   // PaintType
  List<std::string> names(kTypes), lines;
  // The type is checked against the range before it serves as an index. Where two skins share a
  // type the first one keeps the line. Without an own ship the loop has nothing to walk.
  for (const std::uint32_t id : ship.own ? ship.own->Warship->Skins : List<std::uint32_t>())
    if (const auto paint = GetMetaData<StdPainting>(id); paint && paint->type >= 0 && paint->type < kTypes)
      if (names[paint->type].empty()) names[paint->type] = paint->name;
  // One line for each type, worn or not, so this list has eleven lines even for a bare ship.
  for (int type = 0; type < kTypes; ++type) lines.push_back(Named(kFirstKey + type, names[type]));
  // The callback holds its own reference to the ship, which is null if she isn't the player's.
  return {Localise("ID_zhanqianzhengbei_036"), lines,
          [own = ship.own] { QuickUI::ShowQuickUI(QuickUI_ALLTuZhuang, own); },
          GetIsFunctionVisible(FunctionPreviewHelper::TuZhuang)};
}

LoadoutEntry ExtraPartsOf(const Fitted& ship) {
  List<std::string> lines;
  // A part without a table row is left out instead of leaving a blank line.
  for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(ship.id))
    if (const auto row = GetMetaData<StdExtraPart>(part->stdpartid)) lines.push_back(row->name);
  return {Localise("ID_zhanqianzhengbei_009"), lines, ship.OpenShip(),
          GetIsFunctionVisible(FunctionPreviewHelper::FuPeiJian)};
}

LoadoutEntry Pet(const Fitted& ship) {
  List<std::string> lines;
  const auto pet = Datas<Pets>().GetPokemonByShipId(ship.id);
  // The empty Row stands in when there is no pet, so one test covers both a missing pet and a
  // missing row; the builders below use the same form.
  if (const auto row = pet ? GetMetaData<StdPokemonSpe>(pet->pokemon_stdid) : Row<StdPokemonSpe>()) {
    const std::string given = pet->pokemon_name.Get();
    // The name that the player gave comes before the one in the table.
    lines = {given.empty() ? std::string(row->name) : given, LevelText(pet->pokemon_lv), Stars(pet->pokemon_starlv)};
  }
  return {Localise("ID_zhanqianzhengbei_008"), lines, ship.OpenShip(),
          GetIsFunctionVisible(FunctionPreviewHelper::Pet)};
}

LoadoutEntry Sextant(const Fitted& ship) {
  const auto map = FindMetaData<StdStarAtlas>(Datas<StarMaps>().GetWarshipWearStarMapID(ship.id));
  // All three conditions have to hold. The result serves as isOpen and as isShown, so the entry
  // disappears when one fails instead of standing there locked.
  const bool isOpen = !Datas<Warships>().CanTryDriveWarship(ship.id) &&
                      GetIsFunctionVisible(FunctionPreviewHelper::StarMap) && ship.IsLarge();
  return {Localise("ID_Pet_StarAtlasName"), map ? List<std::string>{map->starAtlasName} : List<std::string>(),
          ship.OpenShip(), isOpen, isOpen};
}

LoadoutEntry Device(const Fitted& ship) {
  List<std::string> lines;
  const auto device = Datas<SpecialDevices>().GetShipEquipedDevice(ship.id);
  if (const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>())
    lines = {row->name, LevelText(device->DeviceInfo->deviceLv), Stars(device->DeviceInfo->deviceStart)};
  // Stars alone decide both flags: at level 6 the entry is shown and open, at level 5 it is
  // neither.
  return {Localise("ID_zhanqianzhengbei_007"), lines, ship.OpenShip(), ship.IsLarge(), ship.IsLarge()};
}

LoadoutEntry Weapons(const Fitted& ship) {
  List<std::string> lines;
  // The lines follow the order of the unlocked slots; a slot without a weapon adds none.
  for (const std::uint32_t slot : ship.own ? ship.own->Warship->UnlockEquipSlot : List<std::uint32_t>()) {
    const auto weapon = ship.own->GetWeaponBySlot(slot);
    if (const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>()) lines.push_back(row->name);
  }
  // The flags keep their defaults, so weapons are shown and open for ships of all levels.
  return {Localise("ID_zhanqianzhengbei_010"), lines, ship.OpenShip()};
}

LoadoutEntry Keepsake(const Fitted& ship) {
  List<std::string> lines;
  const auto keepsake = Datas<Keepsakes>().GetKeepsakeByShipID(ship.id);
  if (const auto row = keepsake ? GetMetaData<StdKeepsake>(keepsake->KeepsakeStdID) : Row<StdKeepsake>())
    lines = {row->Name, LevelText(keepsake->Level), Stars(keepsake->Star)};
  bool hasAny = false;
  // Walks the whole table, because the question is whether a keepsake exists for this ship, not
  // whether she wears one. A ship of level 4 that a row names is thus shown, but not open.
  for (auto [id, row] : GetMetaDataMap<StdKeepsake>()) hasAny |= row->ShipID == ship.id;
  return {Localise("ID_zhanqianzhengbei_014"), lines, ship.OpenShip(), ship.IsLarge(), hasAny};
}

// For her type

LoadoutEntry Skills(const Fitted& ship) {
  // Group 0 is the first and any other counts as the second, so this entry has one line in either
  // case.
  const bool isSecond = Datas<ShipSkills>().GetCurSelectSkillGroup(ship.Type()) != 0;
  return {Localise("ID_zhanqianzhengbei_011"),
          {Localise(isSecond ? "ID_zhanqianzhengbei_013" : "ID_zhanqianzhengbei_012")},
          [type = ship.Type()] { QuickUI::ShowQuickUI(QuickUI_JiNeng, type); },
          GetIsFunctionVisible(FunctionPreviewHelper::JiNeng)};
}

LoadoutEntry SupportOfficer(const Fitted& ship) {
  constexpr int kMostStars = 5;
  List<std::string> lines;
  const auto& officers = Datas<SupportOfficers>();
  const auto officer = officers.GetSupportOfficerShipTypeData(ship.Type());
  // Stays 0 without an officer, and goes into the jump below as it is.
  const std::uint32_t id = officer ? officer->SuOfficerStdid : 0;
  // The stored star is one higher than the number of filled ones: 3 gives ★★☆☆☆, and 1 gives five
  // hollow stars.
  if (const auto row = officer ? GetMetaData<StdSupportOfficer>(id) : Row<StdSupportOfficer>())
    lines = {Localise(row->Name), LevelText(officers.GetSupportOfficerLevel(row)),
             GetStarString(int(officer->SuOfficerStar) - 1, kMostStars)};
  // The text is put together now and captured by value. For type 2 without an officer it ends in
  // _1|2|0; the part after the underscore sets it apart from the jump in Laboratory, which has _0.
  return {Localise("ID_zhanqianzhengbei_037"), lines,
          [jump = Format("{0}_1|{1}|{2}", int(QuickUI_BattleLab), ship.Type(), id)] { QuickUI::ShowQuickUI(jump); },
          GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer)};
}

List<std::string> EquipmentOf(const std::string& commander) {
  List<std::string> lines;
  const auto& equips = Datas<CommanderEquips>();
  const auto slots = equips.GetCommanderEquipSlotInfo(commander);
  if (!slots) return lines;
  // Slots hold just an id, so each is looked up among the equipment; one that leads to no item or
  // no row is passed over.
  for (const auto& slot : slots->EquipInfo) {
    const auto equip = equips.GetCommanderEquipInfo(slot->EquipSID.Get());
    if (const auto row = equip ? GetMetaData<StdMemberCEquipItem>(equip->EquipStdID) : Row<StdMemberCEquipItem>())
      lines.push_back(Localise(row->EquipName) + Stars(equip->EquipStar));
  }
  return lines;
}
LoadoutEntry Commander(const Fitted& ship) {
  List<std::string> lines;
  // The lookup counts from one below the ship type: type 1 asks for 0.
  if (const auto commander = Datas<Members>().GetServiceCommonder(ship.Type() - 1)) {
    if (const auto row = GetMetaData<StdMemberProp>(commander->std_id)) lines.push_back(row->member_name);
    // Rank rows lie one above the stage, so stage 0 reads row 1. The level is added along with the
    // rank, and both are missing if that row isn't found.
    if (const auto rank = FindMetaData<StdMemberRank>(commander->stage + 1)) {
      lines.push_back(Localise("ID_Commander_Stage") + std::string(rank->rank_name));
      lines.push_back(LevelText(commander->level));
    }
    // Equipment comes last, below the commander's name, rank and level.
    for (const std::string& line : EquipmentOf(commander->obj_id.Get())) lines.push_back(line);
  }
  return {Localise("ID_zhanqianzhengbei_024"), lines,
          [type = ship.Type()] { QuickUI::ShowQuickUI(QuickUI_ChuanYuan, type); },
          GetIsFunctionVisible(FunctionPreviewHelper::ChengYuan)};
}

LoadoutEntry Laboratory(const Fitted& ship) {
  List<std::string> lines;
  const auto& books = Datas<TacticalBooks>();
  // A pointer into the dictionary, null if no chart is chosen for this type.
  const auto* chosen = Datas<TrainingMaps>().ShipTrainingMapDic.TryGet(ship.Type());
  // This assigns the whole list, so it has to run before the loop below appends the skills. Books
  // are listed even without a chart.
  if (const auto chart =
          chosen ? FindMetaData<StdLaboratoryTrainingChart>((*chosen)->ChartID) : Row<StdLaboratoryTrainingChart>())
    lines = {Localise(chart->Name),
             Localise("ID_zhanqianzhengbei_021", books.GetEquipShipTypeTacticalBookNum(ship.Type()))};
  for (const auto& slot : books.GetEquipShipTypeTacticalBookSlotList(ship.Type())) {
    const auto book = books.GetTTacticalManual(slot->TacticalManualSID.Get());
    // Skill[0] below needs this test. One skill stands for each book, the first.
    if (!book || book->Skill.empty()) continue;
    if (const auto skill = GetMetaData<StdLaboratorySkill>(book->Skill[0]->ID))
      lines.push_back(Localise(skill->SkillName));
  }
  return {Localise("ID_zhanqianzhengbei_022"), lines,
          [jump = Format("{0}_0|{1}", int(QuickUI_BattleLab), ship.Type())] { QuickUI::ShowQuickUI(jump); },
          GetIsFunctionVisible(FunctionPreviewHelper::BattleLabMain)};
}

// On the player

Callback OpenProfile() {
  return [] { QuickUI::ShowQuickUI(QuiickUI_UserInfo); };
}
template <class Table>
std::string NameOf(int id) {
  // An id without a row, such as the 0 that Frame passes when there is no role, reads as nothing
  // fitted.
  const auto row = FindMetaData<Table>(id);
  return row ? std::string(row->Name) : NothingFitted();
}
LoadoutEntry HeadSkin(const Fitted&) {
  const HEAD_SKIN& skin = Datas<HeadIcons>().GetHEAD_SKIN();
  // Both names, the one on show and the one worn, go into a single localised text. It is split
  // afterwards, so its line breaks decide how many lines there are.
  const std::string text =
      Localise("ID_zhanqianzhengbei_038", NameOf<StdHeadSkin>(skin.SkinShowId), NameOf<StdHeadSkin>(skin.wearID));
  // Named fields let figure be set while isOpen and isShown keep their defaults. The figure
  // follows the skin on show, not the one worn.
  return {.name = Localise("ID_Sundrel_HeadSkin_gongnengmingcheng"),
          .lines = Split(text, "\n"),
          .change = [] { QuickUI::ShowQuickUI(QuiickUI_HeadSkin); },
          .figure = skin.SkinShowId};
}
LoadoutEntry Title(const Fitted&) {
  const auto& titles = Datas<RoleTitles>();
  std::uint32_t id = titles.mQuipedTitleID;
  // A title can have another shown in its place: title 5 with titleshowstdid 9 reads row 9, and
  // with 0 it stays 5.
  if (const auto own = titles.GetRoleTitleData(id); own && own->titleshowstdid) id = own->titleshowstdid;
  const auto row = FindMetaData<StdRoleTitle>(id);
  return {Localise("ID_zhanqianzhengbei_023"), row ? List<std::string>{row->listname} : List<std::string>(),
          OpenProfile()};
}
LoadoutEntry Frame(const Fitted&) {
  const auto role = Datas<Player>().PlayerInfo;
  return {Localise("ID_zhanqianzhengbei_015"), {NameOf<StdFrame>(role ? role->RoleFrameStdID : 0)}, OpenProfile()};
}

// What others read and see when the player sinks them: in use, and shown to them; the first of a kind counts.
LoadoutEntry KillEffects(const Fitted&) {
  enum { kBroadcast, kEffect, kKinds };   // StdArenaSpecialEffect.Type
  constexpr int kFirstKey = 16;
  // Two places for each kind, in use and then shown: 0 and 1 for the broadcast, 2 and 3 for the
  // effect. They take the texts 016 to 019 in that order.
  List<std::string> names(2 * kKinds), lines;
  for (const auto& own : Datas<ArenaSpecialEffects>().mArenaSpecialEffects) {
    const auto row = GetMetaData<StdArenaSpecialEffect>(own->ID);
    // Other types would index past the four names.
    if (!row || row->Type < kBroadcast || row->Type >= kKinds) continue;
    const auto take = [&](bool isIt, std::string& name) {
      if (isIt && name.empty()) name = Localise(row->Name);
    };
    // One effect can fill both places, as the two flags are tested separately.
    take(own->IsEquip, names[2 * row->Type]);
    take(own->IsShow, names[2 * row->Type + 1]);
  }
  for (int i = 0; i < int(names.size()); ++i) lines.push_back(Named(kFirstKey + i, names[i]));
  return {Localise("ID_zhanqianzhengbei_020"), lines, OpenProfile()};
}
}

std::string NothingFitted() { return Localise("ID_zhanqianzhengbei_001"); }

// The one way to the builders. Entries count from 1: 1 is Paints and 15 is Keepsake, while 0, 16
// or an unknown ship gives an entry that is neither shown nor open.
LoadoutEntry LoadoutOf(int entry, int ship) {
  // The position is the entry's number, so a new builder goes at the end; one put in between would
  // shift those after it.
  static constexpr LoadoutEntry (*kEntries[])(const Fitted&){
      Paints, Skills,  SupportOfficer, Commander, ExtraPartsOf, Pet,         Sextant, Laboratory,
      Device, Weapons, HeadSkin,       Title,     Frame,        KillEffects, Keepsake};
  const Fitted fitted{ship, GetMetaData<StdWarship>(ship), Datas<Warships>().GetWarship(ship)};
  if (!fitted.row || entry < 1 || entry > int(std::size(kEntries))) return {.isOpen = false, .isShown = false};
  return kEntries[entry - 1](fitted);
}
