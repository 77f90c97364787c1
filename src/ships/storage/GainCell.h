// An item in a bill, or among what something gives. Fragment `BreakGain`.
#pragma once
#include "ui/cells/ItemCell.h"

class AWeapon;
struct CostItem;

class GainCell : public ItemCell {
 public:
  GainCell();
  void ReloadData(std::uint32_t id, std::uint32_t count);
  void ReloadData(std::uint32_t id, const std::string& count);   // "0~5"
  void ReloadWeapon(const AWeapon& weapon);   // in the frame of its rank; marked while it is refitted
  void ReloadNeeded(const CostItem& item);    // red when the player has less
  void ShowMark(const char* key);             // a note between the sure things and the possible ones

 private:
  void SetThingActive(bool active);
  Child<Sprite> mBg{this, "RewardBg"};
  Node mExpSprite{this, "ExpSprite?"}, mIsReforming{this, "IsReforming?"};
  Child<Label> mMarkLabel{this, "MarkLabel?"};
};
