// The report of a participant, copies for decoys, and texts for those who look at the ship.
#include "battle/control/NetPlayerInfo.h"

#include "battle/ships/ShipController.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdPainting.h"
#include "tables/StdWeapon.h"
using namespace PROTO_ARENA_LOGIC;

int NetPlayerInfo::GetValue(std::uint32_t id) const {
  const int* value = mReport.TryGet(id);
  return value ? *value : 0;
}
// A reported value replaces the one kept under its ID and isn't added to it. IDs that this report
// doesn't name keep what they had.
void NetPlayerInfo::UpdateReport(const List<Ref<TReportField>>& report) {
  for (auto& field : report) mReport[field->ID] = field->Value;
}
// Pairs compare kills first, and damage decides only between equal kills: 3 kills with 100 damage
// go before 2 kills with 9000. Two equal players give false both ways, as a sort needs.
bool NetPlayerInfo::IsBetter(const Ref<NetPlayerInfo>& one, const Ref<NetPlayerInfo>& other) {
  return std::pair(one->GetPlayerKillCount(), one->GetPlayerDamageCount()) >
         std::pair(other->GetPlayerKillCount(), other->GetPlayerDamageCount());
}

// Role, Warship and the position in it must be there, since all three are read without a test.
Ref<NetPlayerInfo> NetPlayerInfo::Clone() const {
  const TSM_INIT_ROLE& role = *Role;
  const TSM_INIT_WARSHIP& ship = *Warship;
  const auto copy = New<NetPlayerInfo>();
  // A new record, not the same reference: messages that later write into the participant's role
  // don't reach the decoy.
  copy->Role = TSM_INIT_ROLE{.Index = role.Index,
                             .Camp = role.Camp,
                             .Name = role.Name,
                             .level = role.level,
                             .vip_level = role.vip_level,
                             .Team_Name = role.Team_Name,
                             .RoleID = role.RoleID,
                             .VivudezInfo = TVivudezInfo{},
                             .RoleTitleStdID = role.RoleTitleStdID,
                             .Elite = role.Elite,
                             .is_ai = role.is_ai,
                             .halfway = role.halfway};
  // Weapons aren't among the fields handed over. The position is a new object, so moving the decoy
  // leaves the original where it was.
  copy->Warship =
      TSM_INIT_WARSHIP{.RoleIndex = ship.RoleIndex,
                       .UnitIndex = ship.UnitIndex,
                       .Warship = TWarship{.StdWarShipID = ship.Warship->StdWarShipID, .Rank = ship.Warship->Rank},
                       .hp = ship.hp,
                       .Dead = ship.Dead,
                       .Dive = ship.Dive,
                       .Skins = ship.Skins,
                       .DiveTime = ship.DiveTime,
                       .Position = Coordinate3D(*ship.Position),
                       .Orientation = ship.Orientation};
  return copy;
}

static std::string Tinted(const char* header, const std::string& lines) {
  return Format("[50FFDC]{0}[-]\n[79CBD9]{1}[-]", Localise(header), lines);
}

// Looks at the first five skins at most and passes over those without a table row. Three skins A,
// B, C give "A;  B", a new line, then "C;  ". Without a ship or a known skin there is no header
// either.
std::string NetPlayerInfo::GetWarShipSkins() const {
  std::string names;
  for (std::size_t i = 0; Warship && i < std::min<std::size_t>(Warship->Skins.size(), 5); ++i)   // two a line
    if (const auto paint = GetMetaData<StdPainting>(Warship->Skins[i]))
      names += Format("{0}{1}", paint->name, i % 2 ? "\n" : ";  ");
  return names.empty() ? "" : Tinted("ID_BattleWarShipEquipSkips", names + "\n");
}
std::string NetPlayerInfo::GetWarShipWeapons() const {
  // No header alone: before the ship has come, or when she has no weapons, the text is empty.
  if (!Warship || Warship->Weapons.empty()) return "";
  std::string lines;
  for (auto& weapon : Warship->Weapons)
    if (const auto row = GetMetaData<StdWeapon>(weapon->StdWeaponID))
      lines += Format("{0} : ", row->name) + Localise("ID_BattleWarShipWeaponsLevel", weapon->Rank) + "\n";
  return Tinted("ID_BattleWarShipEquipWeapons", lines);
}
