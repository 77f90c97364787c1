// What enhancement has given a ship, what a new map costs, and the way back to one that isn't finished. Who derives
// from it says which ship.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/ship_increase.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Two screens that work as a pair: EnhancementScreen shows gains and cost and asks the server for
// a map, and WarshipIncreaseMaster, one of its parts, presents the map that has come, with its
// attempts and chances. The ship's id goes from ShipId() to the panel as an int, and from there to
// the map.
class WarshipIncreaseMaster : public Screen {   // a new map: how many attempts, and how likely they are
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the ship's id
  void ReloadDatas() override;

 private:
  struct Chance : GUIGridCell {
    Child<Label> mText{this, "Desc"};
  };
  void ClickCountiune();
  Child<Label> mName{this, "MasterName"}, mNum{this, "Num"}, mNumTitle{this, "NumDesc", "ID_Increase_CountDesc"};
  // In the order in which ReloadDatas lists the weights; the keys of the texts are numbered by the
  // same index.
  Slot<Chance> mChances[4]{{this, "PorpDescG"}, {this, "PorpDescB"}, {this, "PorpDescO"}, {this, "PorpDescR"}};
  Node mSilver{this, "YRLA_fx_ui_WarshipIncreaseFrame_jiagu_yin"},
      mGold{this, "YRLA_fx_ui_WarshipIncreaseFrame_jiagu_jin"};
  Click mAnywhere{this, "Mask", &WarshipIncreaseMaster::ClickCountiune};
  std::uint32_t mShip = 0;
};

// ShipId is asked anew at each use and not stored, so the page follows a change of ship at its
// next drawing.
class EnhancementScreen : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 protected:
  virtual std::uint32_t ShipId() const = 0;
  void ClickHelp();

 private:
  struct WarshipIncresaePropItem : GUIGridCell {
    Child<Texture> mIcon{this, "PropIcon"};
    Child<Label> mName{this, "PropName"}, mValue{this, "PropLabel"};
    Child<ProgressBar> mBar{this, "Progress"};
  };
  void ClickDevelop();
  void OnReciveIncreaseInfo(std::uint32_t ship);

  Child<Label> mGoalsTitle{this, "PropItemDesc", "ID_Increase_PropItemTitle"},
      mCostTitle{this, "CostItemDesc", "ID_Increase_CostItemTitle"}, mFull{this, "FinishDesc", "ID_Increase_Full"},
      mSkill{this, "SkillDescTitle"};
  GUIGrid<WarshipIncresaePropItem> mGoals{this, "PropItems", "PropItem"};
  Node mCostArea{this, "CostItems"};
  GUIGrid<CostCell> mCosts{this, "CostItemGrid", "DevelopItem"};
  // Both buttons lead to ClickDevelop, which decides by IsEnhancing and not by the button.
  Click mDevelop{this, "Develop", &EnhancementScreen::ClickDevelop, "ID_Increase_Warship"},
      mReDevelop{this, "ReDevelop", &EnhancementScreen::ClickDevelop, "ID_Increase_Back"};
  Part<WarshipIncreaseMaster> mMaster{this, "Master"};
  // Kept apart from mChanges because this handler needs the ship's id, to ignore other ships and
  // to open the panel.
  WhileShown mMaps{this, &EnhancementScreen::OnReciveIncreaseInfo, OnDelegateWarshipIncreaseInfo};
  WhileShown mChanges{this, &EnhancementScreen::ReloadDatas, OnDelegateWarshipIncreaseProperty, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  bool mIsAsked = false;   // for a new map
};
