// The arsenal makes a weapon of six stars of one that is at its highest rank and level. It lies over the arsenal.
#pragma once
#include "data/global/port/port_works.h"
#include "engine/widgets/controls.h"
#include "handlers/items/items.h"
#include "handlers/port/port_buildings.h"
#include "ui/cells/CostCell.h"
#include "ui/common/PopUp.h"

// Holds the page's widgets and the little state behind them. The weapon shown is worked out from
// the work list and mChosen each time, through Work and Chosen, and no copy of a work is kept, so
// a refresh follows whatever the list says by then. ShowWeapon and ShowStep fill the two parts of
// the page, and the click methods act on what Work and Chosen return at that moment.
class AWeapon;
struct StdNPWeaponPromote;

class NavalPortWeaponUpFrameUILogic : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  // Redraws by itself, because a new choice alone changes neither works nor stock.
  void SelectWeaponUp(std::uint32_t weapon) {
    mChosen = weapon;
    ReloadDatas();
  }

 private:
  Ref<PortWorks::Work> Work() const;   // under way, or finished
  // Null if there is no such weapon or no step leads on from it, so callers test it before use.
  Ref<AWeapon> Chosen() const;
  void ShowWeapon(const Ref<AWeapon>& weapon);
  void ShowStep(Row<StdNPWeaponPromote> row);
  void OnPressWeapon(SceneObject& pressed, bool isPressed);
  void OnClickSelectWeapon();
  void OnClickUpButton();
  void OnClickSpeedUpButton();
  void OnClickAttributeComparison();
  void OnClickHelpButton();

  Child<Label> mTitle{this, "BuildingTitle", "ID_NavalPort_WeaponUp"},
      mPlease{this, "PleaseSelectWeapon", "ID_NavalportPleaseSelectWeapon"}, mWeaponName{this, "WeaponNameValue"},
      mWeaponInfo{this, "WeaponInfoValue"}, mUpTime{this, "UpTimeValue"}, mLevel{this, "UnLockLevelValue"},
      mExpTime{this, "ExpTimeValue"};
  Child<Texture> mIcon{this, "StuffIcon"};
  Child<Sprite> mFrame{this, "WeaponStage"}, mStars{this, "StageStar"};
  Node mNull{this, "Null"}, mNullLine{this, "NullLine"}, mHave{this, "Have"}, mBaseInfo{this, "BaseInfo"},
      mExpPanel{this, "ExpPanel"}, mCanUp{this, "CanUp"}, mCanGet{this, "CanGet"};
  Child<ProgressBar> mProgress{this, "ExpProgressBar"}, mCanBeSaved{this, "CanSpeedUpBar"};
  GUIGrid<CostCell> mMaterials{this, "Materials", "MaterialItem"};
  Click mSelect{this, "SelectWeapon", &NavalPortWeaponUpFrameUILogic::OnClickSelectWeapon};
  // One button for two acts: it begins a work or collects a finished one, and is hidden in
  // between.
  Click mUpButton{this, "UpButton", &NavalPortWeaponUpFrameUILogic::OnClickUpButton};
  Click mSpeedUpButton{this, "SpeedUpButton", &NavalPortWeaponUpFrameUILogic::OnClickSpeedUpButton,
                       "ID_SixWeaponUpgrade_Speed"};
  Click mComparison{this, "AttributeComparison", &NavalPortWeaponUpFrameUILogic::OnClickAttributeComparison,
                    "ID_NavalPort_AttributeComparison"};
  Click mHelpButton{this, "HelpButton", &NavalPortWeaponUpFrameUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &NavalPortWeaponUpFrameUILogic::Close};
  // Works and stock both change what is drawn, so either signal redraws the whole page.
  WhileShown mChanges{this, &NavalPortWeaponUpFrameUILogic::ReloadDatas, OnPortWorksChanged, OnReceiveStorageUpdate};
  std::uint32_t mChosen = 0;   // WeaponID; a work has its own
};
