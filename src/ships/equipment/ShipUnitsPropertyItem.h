// A property of an extra part as it was rolled: its value in the colour of its quality, and what it could be. Also a
// place that a higher rank opens, and what the part gives once enough properties have one colour. A touch explains it.
// Fragment `RolledProperty`.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct PartBonus;
struct StdExtraPartPropertyGroup;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
struct PropUnit;
}

struct PropertyLocks {   // the base of a screen on which properties can be locked
  virtual ~PropertyLocks() = default;
  virtual void ToggleLock(int property) = 0;   // by its place
};

class ShipUnitsPropertyItem : public GUIGridCell {
 public:
  enum class Lock { None, Open, Locked, Fixed };   // Fixed: no roll changes it
  void Init() override;
  void ShowProperty(const PROTO_EXTRAPART::PropUnit& property, int partRank, Lock lock = Lock::None);
  void ShowLocked(int rank);                                                // that opens it
  void ShowNextRank(const PROTO_EXTRAPART::PropUnit& property, int rank);   // what it can be then
  void ShowBonus(const PartBonus& bonus);
  void SetPlace(int place) { mPlace->text = ToText(place); }   // in the part, from 1
  void SetActive(bool isActive) { SetRootActive(isActive); }
  int GetPropQuality() const { return mQuality; }   // ShipUnitsUtil::Quality

  void PlayAnimation();   // unless it is locked
  void StopAnimation();

 private:
  void ShowLock(Lock lock);
  void ShowRange(const StdExtraPartPropertyGroup& range, int value);
  void OnClickBaseButton();
  void OnClickFixed();
  void OnClickLockButton() { Owner<PropertyLocks>().ToggleLock(Index()); }

  Child<Sprite> mIcon{this, "Icon"}, mSkillBg{this, "SkillBg"}, mLockSign{this, "LockButton/BG"};
  Child<Label> mPlace{this, "LockLV"}, mName{this, "PropertyLabel"}, mValue{this, "ValueLabel"},
      mRange{this, "AddValueLabel"}, mNext{this, "NextLabel"};
  Child<ProgressBar> mHowFar{this, "spr_CurLevel"};   // the value is within its range
  Node mGlow{this, "YRLA_fx_ui_peijianjinjie_jindu_lanse"};
  Click mFixed{this, "IsGaiZao", &ShipUnitsPropertyItem::OnClickFixed};
  Click mLockButton{this, "LockButton", &ShipUnitsPropertyItem::OnClickLockButton};
  Click mSelf{this, ".", &ShipUnitsPropertyItem::OnClickBaseButton};
  std::string mAbout;
  int mQuality = 0;
  Lock mLock = Lock::None;
};

// All of a part: its properties, the places that are still closed, and below them its bonuses.
class PartProperties : public GUIGridCell {
 public:
  using Locks = std::function<ShipUnitsPropertyItem::Lock(int property)>;
  void Show(const Ref<PROTO_EXTRAPART::ExtraPartUnit>& part, const Locks& locks = {});   // none: nothing is shown
  void ShowNextRank(const PROTO_EXTRAPART::ExtraPartUnit& part);
  void PlayAnimation();
  void StopAnimation();

 private:
  GUIGrid<ShipUnitsPropertyItem> mProperties{this, "Propertys", "PropertyItem"};
  Slot<ShipUnitsPropertyItem> mYellow{this, "FourYellowPropertyItem"}, mRed{this, "FourRedPropertyItem"};
};
