// Adds up steps of weapons.
#include "data/global/ships/weapon_steps.h"

#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/prices/steps.h"
#include "tables/StdWeapon.h"

// Prices the growth of a weapon, tells which further steps are open to it, and works out what
// breaking it yields. CostOfWeaponStep prices one step from where the weapon stands, while
// CostToRank walks through the steps on its own copies of rank and level, so the weapon stays as
// it is. A weapon without a row costs nothing, gains no star and yields nothing.
Cost CostOfWeaponStep(const AWeapon& weapon, bool isAboard) {
  const auto row = weapon.GetStdWeapon();
  if (!row || weapon.IsMaxLevel()) return Cost();
  return PriceOfWeapon(*row, int(weapon.Rank()), int(weapon.Level()), isAboard);
}

std::uint32_t GetStartRank(const AWeapon& weapon) {
  constexpr std::uint32_t kLeast = 4;
  // At the top rank only levels are left, so the target is that rank itself. Otherwise it is the
  // next rank, but at least 4: rank 2 gives 4, rank 5 gives 6. A finished weapon gets one past the
  // top.
  if (weapon.Rank() == AWeapon::kMaxRank && !weapon.IsMaxLevel()) return AWeapon::kMaxRank;
  return std::max(kLeast, weapon.Rank() + 1);
}

List<CostItem> CostToRank(const AWeapon& weapon, std::uint32_t target) {
  List<CostItem> bill;
  const auto row = weapon.GetStdWeapon();
  std::uint32_t rank = weapon.Rank(), level = weapon.Level();
  while (row && (rank < target || (rank == target && level < AWeapon::kMaxLevel))) {
    AddTo(bill, PriceOfWeapon(*row, int(rank), int(level), false));
    // The step taken at the highest level is the one to the next rank, which starts at level 1.
    // With 10 levels, going from rank 3 level 9 to rank 4 adds 11 prices: two at rank 3, then nine
    // at levels 1 to 9 of rank 4.
    if (++level > AWeapon::kMaxLevel) {
      ++rank;
      level = 1;
    }
  }
  return bill;
}

bool CanGainStar(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  // Rank and level are compared as one number. A limit of rank 5, level 10 is 60: rank 5, level 9
  // makes 59 and fails, rank 6, level 1 makes 61 and passes.
  return row && row->upStar > 0 && row->upWeaponID != 0 &&
         int(weapon.Rank() * 10 + weapon.Level()) >= row->rankLimit * 10 + row->levelLimit;
}
bool GetIsWeaponRefit(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  return row && row->weapon_star >= kSixStars &&
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::WeaponRefit);
}

int PaintOfBroken(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  // The rank picks the columns by name, such as break_ratio3, so it has to lie in the range before
  // they are read.
  if (!row || weapon.Rank() < 1 || weapon.Rank() > AWeapon::kMaxRank) return 0;
  const auto ratio = GetProperty(row, Format("break_ratio{0}", weapon.Rank())).Get<float>();
  const auto base = GetProperty(row, Format("break_baseValue{0}", weapon.Rank())).Get<int>();
  return GameUtil::CalcRealCount(int(weapon.Level()), ratio) + base;
}
