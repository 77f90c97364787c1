// The ship's weapons in a row: what is on each place, what could be better, and which places are still closed. Its
// screen hears which one the player touches.
#pragma once
#include "ships/storage/weapon_cells.h"
#include "ui/cells/RankLeaf.h"

class AWarship;
class AWeapon;
struct StdWarshipEquipSlot;

class ShipResearchWeaponController : public GUIGridCell {
 public:
  void UpdateWeapon(const AWarship& ship, bool isAnothers);
  void ShowChangeWeaponEffect(std::uint32_t weaponId);
  void HideChangeWeaponEffect();
  void Select(std::uint32_t slot);   // marks the place that the player looks at; 0: none
  Notification<std::uint32_t> onWeapon, onFreePlace;

 private:
  class ShipResearchWeaponItem : public GUIGridCell {
   public:
    void Init() override;
    void UpdateWeaponInfo(const AWarship& ship, Row<StdWarshipEquipSlot> slot, bool isAnothers);
    void SetChangeEffect(bool isShown) { mEffect.SetActive(isShown); }
    void SetSelected(bool isSelected) { mSelected.SetActive(isSelected); }
    std::uint32_t WeaponId() const;   // 0: the place is empty
    std::uint32_t SlotNumber() const;

   private:
    void ShowLocked();
    void ShowWeapon(const AWeapon& weapon);
    void ShowEmpty();
    void OnClickWeaponUpdate();
    void OnPressWeapon(SceneObject& pressed, bool isPressed);

    Child<Sprite> mWeaponBg{this, "Sprite"}, mStage{this, "Stage"}, mLevelStar{this, "LevelStar"},
        mLevelStarSlot{this, "LevelStarSlot"}, mUnlockRank{this, "UnLockRank"};
    Child<Texture> mWeaponIcon{this, "WeaponIcon"};
    Child<Label> mWeaponName{this, "WeaponName"}, mLevel{this, "WeaponLv"}, mUnlockTitle{this, "UnLockTitle"};
    Node mStatus{this, "Status"}, mSelected{this, "Selected"}, mRedPoint{this, "RedPoint"},
        mEffect{this, "Vorsk_fx_ui_caangku_shengji"};
    Slot<RankLeaf> mLeaf{this, "YeZi"};
    GUIGrid<WeaponSlotStateCell> mSlotGrid{this, "SlotGrid", "SlotItem"};
    Row<StdWarshipEquipSlot> mWeaponSlot;
    Ref<AWeapon> mWeaponData;
    bool bLocked = true;
  };

  GUIGrid<ShipResearchWeaponItem> mShipWeapons{this, "WeaponPartGrid", "BasicWeaponItem"};
  std::uint32_t mSelected = 0;
};
