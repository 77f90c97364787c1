// A weapon at her highest, and what the arsenal makes of her, which begins anew: Open<…>(id in StdNPWeaponPromote)
#pragma once
#include "ships/storage/weapon_cells.h"
#include "ui/common/PopUp.h"

class NavalPortAttributeComparisonUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;

 private:
  Child<Label> mTitle{this, "Title", "ID_NavalPort_AttributeComparison"}, mBeforeName{this, "BeforeName"},
      mAfterName{this, "AfterName"}, mShell{this, "ShellItemDesc"};
  Node mColumns{this, "Columns"};
  Slot<WeaponFigures> mBefore{this, "Before"}, mAfter{this, "After"};
  Click mReturn{this, "ReturnButton", &NavalPortAttributeComparisonUILogic::Close, "ID_NavalPort_Close"};
  Click mClose{this, "CloseButton", &NavalPortAttributeComparisonUILogic::Close};
};
