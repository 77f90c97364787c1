// Reads the guide's rows: ranks, ships, titles, weapons and paints. Their crews and parts: winning_rate_crews.cpp.
#include "data/global/guides/winning_rate.h"

#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/global/ships/win_rates.h"
#include "data/tables/queries.h"
#include "tables/StdFightparts.h"
#include "tables/StdPainting.h"
#include "tables/StdPropShow.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWinningRate.h"

// Turns one guide row into objects ready for display, each made in its constructor from the row's
// own figures and from the table that its id points to. When that id has no row, the constructor
// returns early and the remaining fields keep their defaults. Ships, titles, weapons and paints
// get their property lines from LinesOf, and a ship's lines are then raised by her parts. The list
// functions at the end walk numbered columns and build one object for each filled slot, passing on
// the slot's number so that the constructor reads the matching columns.
static std::string Amount(float value, const std::string& symbol) {
  return Format("{0} {1}", GameUtil::Round(value, 2), symbol);
}

// Lines that tell what a set adds; `line` is what they have in common. Ships and weapons show amounts without a sign.
static WinningRateLines LinesOf(const Ref<AProperty>& properties, WinningRatePropertyType type,
                                WinningRatePropertyData line) {
  WinningRateLines lines;
  if (!properties) return lines;
  // The same line is filled again on each pass and copied into the list. RootID, Level, Quality
  // and RootName carry over from the caller, so whatever differs between properties must be set on
  // each pass.
  for (const auto& [place, detail] : properties->MProperDic) {
    line.Value = GetPropNumber(detail, type);
    line.Symbol = GetPropSymbol(detail, type);
    // The empty text is needed when there is no mPropShow: without it the line would keep the name
    // of the property before.
    line.Name = detail->mPropShow ? ToText(detail->mPropShow->Name) : "";
    line.PropShowId = detail->mId;
    // RootName chooses the wording. Callers that leave it empty, ships and weapons, get the
    // rounded amount, a space and the symbol, and the others get GetPropText.
    line.Desc = line.RootName.empty() ? Amount(line.Value, line.Symbol) : GetPropText(line.Value, line.Symbol);
    lines.push_back(line);
  }
  return lines;
}

WinningRateShipRank::WinningRateShipRank(WinningRateRow data, int ranking)
    : WinningRate(data->WinningRate),
      Hard(data->Hard),
      Ranking(ranking),
      GetWay(data->Obtain),
      Quality(data->ShipQuality),
      ID(data->WarShipId) {
  // ID comes from the guide row, so an unknown ship still keeps its id, rate and ranking. Only
  // stars, banner, name and description stay at their defaults.
  const auto ship = GetMetaData<StdWarship>(ID);
  if (!ship) return;
  StarLv = ship->level;
  Banner = ship->State;
  Name = ToText(ship->name);
  Desc = ToText(ship->ship_describe);
}

WinningRateShipPartner::WinningRateShipPartner(WinningRateRow data, int index) {
  const auto ship = GetMetaData<StdWarship>(NumberedColumn(data, "Partner_ShipID", index));
  if (!ship) return;
  // Set only once the ship is found, so an ID of 0 tells that there is no partner to show.
  ID = ship->id;
  StarLv = ship->level;
  Type = ship->type;
  Banner = ship->State;
  Quality = NumberedColumn(data, "Partner_ShipQuality", index);
  Tacit = NumberedColumn(data, "Tacit", index);
  Name = ToText(ship->name);
}

WinningRateRoleTitle::WinningRateRoleTitle(WinningRateRow data) {
  const auto title = GetMetaData<StdRoleTitle>(data->Elite_title);
  if (!title) return;
  Name = ToText(title->name);
  BGLeft = title->customid1;
  BGCenter = title->customid2;
  BGRight = title->customid3;
  PropertyDatas =
      LinesOf(New<AProperty>(title), Property_RoleTitle,
              {.RootID = data->Elite_title, .Quality = title->quality, .RootName = Localise("ID_RoleTitle")});
}

// A part only raises what the ship has already.
static void AddPart(WinningRateLines& lines, const AProperty& part) {
  // Matches by PropShowId. A line of 100 and a part that gives 20 make 120, and a property that no
  // line has is dropped. Desc holds finished text, so it must be written anew whenever Value
  // changes.
  for (const auto& [place, detail] : part.MProperDic)
    for (WinningRatePropertyData& line : lines) {
      if (line.PropShowId != detail->mId) continue;
      line.Value += GetPropNumber(detail, Property_WarShip);
      line.Desc = Amount(line.Value, GetPropSymbol(detail, Property_WarShip));
    }
}
WinningRateShipInfo::WinningRateShipInfo(WinningRateRow data) {
  const auto ship = GetMetaData<StdWarship>(data->WarShipId);
  if (!ship) return;
  // Ship and parts are worked out at the same rank, so their sums belong to one quality.
  const std::uint32_t rank = data->ShipQuality;
  PropertyDatas =
      LinesOf(New<AProperty>(ship, rank), Property_WarShip, {.RootID = data->WarShipId, .Quality = data->ShipQuality});
  // The ship's own lines must exist by now, as AddPart adds none. Part rows are keyed by ship id
  // times 100 plus the part, counted from 0: ship 1203 has 120300, 120301 and so on. Parts without
  // a row are passed over.
  for (int part = 0; part < AWarship::kParts; ++part)
    if (const auto row = GetMetaData<StdFightparts>(data->WarShipId * 100 + part))
      AddPart(PropertyDatas, AProperty(row, part, rank));
}

// In the order of her first twenty slots
static List<std::pair<int, int>> WeaponSlotsByType(int shipId) {
  constexpr int kCounted = 20;
  List<std::pair<int, int>> counts;
  // Slots count from 1, so slot 4 of ship 1203 is row 120304. A missing row is skipped and doesn't
  // end the count.
  for (int slot = 1; slot <= kCounted; ++slot) {
    const auto row = GetMetaData<StdWarshipEquipSlot>(shipId * 100 + slot);
    if (!row) continue;
    const int type = row->equip_weapontype_vec_weapontype1;
    // A list with a search, not a sorted map, keeps the types in the order in which they first
    // appear. Slots of types 5, 2, 5 give (5, 2), (2, 1): type and count.
    const auto known = std::find_if(counts.begin(), counts.end(), [=](auto& count) { return count.first == type; });
    if (known == counts.end())
      counts.emplace_back(type, 1);
    else
      ++known->second;
  }
  return counts;
}
WinningRateShipConfig::WinningRateShipConfig(WinningRateRow data)
    : Range(data->Range), Armor(data->Armorextent), Maneuver(data->Flexextent), Antiaircraft(data->Antiextent) {
  // These lines carry words only: Value stays 0 and the text is in Desc.
  const auto add = [&](const std::string& name, const std::string& text) {
    PropertyDatas.push_back({.RootID = data->WarShipId, .Quality = data->ShipQuality, .Name = name, .Desc = text});
  };
  add(Localise("ID_WinningRate_ShipConfig_AttackType"), Localise(data->AttackType));
  add(Localise("ID_WinningRate_ShipConfig_ShipPost"), Localise(data->WarShip_Post));
  add(Localise("ID_WinningRate_ShipConfig_ShipArmor"), Localise(data->Armor));
  add(Localise("ID_WinningRate_ShipConfig_ShipAntiaircraft"), Localise(data->Antiaircraft));
  // Runs after the four fixed lines, so the weapon counts always begin at the fifth line.
  for (const auto& [type, count] : WeaponSlotsByType(data->WarShipId))
    add(PlayerShipHelper::GetWeaponTypeName(type), Localise("ID_WinningRate_ShipConfig_ShipWeaponNumber", count));
}

WinningRateWeaponBuff::WinningRateWeaponBuff(const WeaponBuff& buff)
    : BuffLock(buff.MBuffUnlockId),
      BuffID(buff.MBuffId),
      BuffSymbol(buff.MBuffAtt),
      BuffDesc(buff.MBuffDesc),
      BuffIcon(buff.MBuffIcon) {}

WinningRateWeaponInfo::WinningRateWeaponInfo(WinningRateRow data, int index)
    : ID(NumberedColumn(data, "WeaponID", index)),
      Lv(NumberedColumn(data, "Weapon_LV", index)),
      Quality(NumberedColumn(data, "Weapon_Quality", index)) {
  // ID, level and quality come from three columns with the same index and stay set even if the
  // weapon is unknown.
  const auto weapon = GetMetaData<StdWeapon>(ID);
  if (!weapon) return;
  Type = weapon->WarshipType1;
  Star = weapon->star;
  Name = ToText(weapon->name);
  Icon = ToText(weapon->icon_id);
  // Entries with id 0 are empty and left out. Buffs that need a higher quality than this weapon
  // has are kept, with that quality in BuffLock.
  for (const WeaponBuff& buff : AWeaponBuff(weapon).MWeaponBuffs)
    if (buff.MBuffId != 0) BuffData.push_back(WinningRateWeaponBuff(buff));
  PropertyDatas =
      LinesOf(GetWeaponProperty(ID, Quality, Lv), Property_Weapon, {.RootID = ID, .Level = Lv, .Quality = Quality});
}

static std::string DedicatedTo(const StdPainting& paint) {
  std::string name;
  // A ship type goes before a single ship: when extra_shiptype is set, extra_shipid_1 isn't looked
  // at.
  if (paint.extra_shiptype != 0)
    name = GameUtil::GetShipTypeName(paint.extra_shiptype);
  else if (const auto ship = GetMetaData<StdWarship>(paint.extra_shipid_1))
    name = ToText(ship->name);
  // The suffix is added only to a name that was found, because an empty result means that any ship
  // may wear the paint.
  return name.empty() ? "" : name + Localise("ID_Dedicate");
}
WinningRatePaint::WinningRatePaint(WinningRateRow data, int index) : ID(NumberedColumn(data, "PaintingID", index)) {
  const auto paint = GetMetaData<StdPainting>(ID);
  if (!paint) return;
  Quality = paint->painting_quality;
  Name = ToText(paint->name);
  Icon = paint->icon;
  ZhuanShuName = DedicatedTo(*paint);
  // The properties are built from the id here, not from the table row as for titles and ships.
  PropertyDatas = LinesOf(New<AProperty>(std::uint32_t(ID)), Property_Paint,
                          {.RootID = ID, .Quality = Quality, .RootName = Localise("ID_Paint")});
}

template <class T>
static List<T> Listed(WinningRateRow data, std::string_view column) {   // up to the first empty slot
  List<T> found;
  // Slots 11, 12, 0, 14 give two entries, since the first value below 1 ends the list. T needs a
  // constructor that takes the row and the slot's number.
  for (int i = 1; NumberedColumn(data, column, i) >= 1; ++i) found.push_back(T(data, i));
  return found;
}
List<WinningRateMember> GlobalDatas::GetWinningRateMembers(WinningRateRow data) {
  return Listed<WinningRateMember>(data, "MemberID");
}
List<WinningRateFitting> GlobalDatas::GetWinningRateFittings(WinningRateRow data) {
  return Listed<WinningRateFitting>(data, "PartID");
}
List<WinningRateWeaponInfo> GlobalDatas::GetWinningRateWeapons(WinningRateRow data) {
  return Listed<WinningRateWeaponInfo>(data, "WeaponID");
}
List<WinningRatePaint> GlobalDatas::GetWinningRatePaints(WinningRateRow data) {   // a slot between may be empty
  List<WinningRatePaint> found;
  // Only -1 ends this walk, and 0 is stepped over: 11, 0, 13, -1 gives two paints, made with
  // indexes 1 and 3. The index must stay the slot's number, not the place in the list.
  for (int i = 1, id; (id = NumberedColumn(data, "PaintingID", i)) != -1; ++i)
    if (id != 0) found.push_back(WinningRatePaint(data, i));
  return found;
}
