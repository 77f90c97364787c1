// The arsenal hands over a weapon of six stars: Open<…>(WeaponID)
#pragma once
#include "ships/storage/weapon_cells.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

// Pop-up that shows one weapon through three slots, for its summary, its figures and its slots;
// OnOpen takes the weapon and the OK button closes the page.
class NavalPortGetWeaponFrameUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;

 private:
  Child<Label> mTitle{this, "TitleEffectLabel", "ID_NavalPort_GetWeapon"};
  Slot<WeaponSummary> mSummary{this, "Thing"};
  Slot<WeaponFigures> mFigures{this, "Figures"};
  Slot<WeaponSlots> mShells{this, "Shell"};
  Click mOk{this, "OKButton", &NavalPortGetWeaponFrameUILogic::Close, "ID_OK"};
};
