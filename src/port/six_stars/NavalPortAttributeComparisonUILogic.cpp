/*
 * Sets a weapon at the highest level and rank beside the one that a promotion step turns it into,
 * at level 1 and rank 1. The step's id comes in as the parameter and also finds the line about
 * slots. If either weapon can't be made, the columns are hidden and that line alone remains.
 */
#include "port/six_stars/NavalPortAttributeComparisonUILogic.h"

#include "data/global/ships/AWeapon.h"
#include "engine/lang/localise.h"
#include "tables/Std6StarWeaponRank.h"
#include "tables/StdNPWeaponPromote.h"
#include "tables/StdWeapon.h"

const TemplateOf<NavalPortAttributeComparisonUILogic> kTemplate{"NavalPortAttributeComparisonFrame"};

static std::string TextOfSlots(const StdNPWeaponPromote& step) {   // which places for ammunition she brings
  const auto rank = FindMetaData<Std6StarWeaponRank>(step.Id);
  const std::string slots = rank ? ToText(rank->openSlotNum) : "";
  if (slots.empty()) return "";
  // Counts characters, not bytes: UTF-8 continuation bytes have 10 as their top bits and are
  // skipped. So one sign of three bytes counts as 1, while "AB" counts as 2 and gets the prefix.
  const bool areSeveral = std::ranges::count_if(slots, [](char byte) { return (byte & 0xc0) != 0x80; }) > 1;   // signs
  return Localise("ID_NavalPort_AttrCompDesc", areSeveral ? Localise("ID_WeaponSlot_Open_rander") + slots : slots);
}

void NavalPortAttributeComparisonUILogic::OnOpen(const Any& param) {
  const int* id = param.TryGet<int>();
  const auto step = id ? FindMetaData<StdNPWeaponPromote>(*id) : Row<StdNPWeaponPromote>();
  const auto weapon = [](int kind, std::uint32_t level, std::uint32_t rank) {
    // A kind without a row in StdWeapon gives null, which OnOpen tests before it fills the
    // columns.
    return GetMetaData<StdWeapon>(kind) ? AWeapon::CreateWeapon(std::uint32_t(kind), 0, 0, level, rank) : nullptr;
  };
  const auto before = step ? weapon(step->weapon_id, AWeapon::kMaxLevel, AWeapon::kMaxRank) : nullptr;
  const auto after = step ? weapon(step->promoteWeaponID, 1, 1) : nullptr;
  mColumns.SetActive(before && after);
  mShell->text = step ? TextOfSlots(*step) : "";
  if (!before || !after) return;
  mBeforeName->text = ToText(before->GetStdWeapon()->name);
  mAfterName->text = ToText(after->GetStdWeapon()->name);
  mBefore->Show(*before);
  mAfter->ShowRaised(*after, *before);
}
