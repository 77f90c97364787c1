// The next level of something that a support officer adds: what it gives and costs. Opened with an OfficerProperty.
#pragma once
#include "core/type_events.h"
#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "laboratory/amounts.h"
#include "ui/framework/screen.h"

// Declares the screen that raises one property of a support officer, together with the pair of
// rows that opens it. A screen takes a single param, so the officer and his level row travel as
// one OfficerProperty and are kept in mProperty. While the screen is shown, changes of stock or
// currency lead to ReloadDatas, and the server's INFO message goes to ReceiveINFO, which gets the
// message itself.
struct StdSupportOfficer;
struct StdSupportOfficerLvUP;
namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_INFO;
}

// Both rows belong together: the level row says what is raised, the officer row says whose it is.
struct OfficerProperty {
  Row<StdSupportOfficer> officer;
  Row<StdSupportOfficerLvUP> property;
};

class SupportOfficerLevelUpUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnLevelUp();
  void OnPreview();
  void ReceiveINFO(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO& msg);
  Routine Celebrate();

  Child<Label> mTitle{this, "lblTitle", "ID_SupportOfficer_LevelTitle"},
      mNowTitle{this, "lblCurDesc", "ID_SupportOfficer_Cur"}, mNow{this, "lblCurProp"}, mNextTitle{this, "lblNextDesc"},
      mNext{this, "lblNextProp"}, mLevel{this, "lblCurLv"}, mHighest{this, "lblCanLv"};
  // Both grids use the same kind of cell but have separate prefabs and lists, so each is filled on
  // its own.
  GUIGrid<AmountCell> mCosts{this, "listGrdItems", "prefabItem"}, mHeld{this, "listGrdHaveItems", "prefabHaveItem"};
  Node mStock{this, "goHaveItems"}, mEffect{this, "goPar"};
  Click mPreviewButton{this, "btn_MaxRank", &SupportOfficerLevelUpUILogic::OnPreview},
      mUp{this, "btnUp", &SupportOfficerLevelUpUILogic::OnLevelUp, "ID_SupportOfficer_LvUp"},
      mClose{this, "btnClose", &SupportOfficerLevelUpUILogic::Close};
  WhileShown mInfo{this, &SupportOfficerLevelUpUILogic::ReceiveINFO,
                   TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO>()};
  // Either event changes what the player can pay, so ReloadDatas has to work at any moment while
  // the screen is shown.
  WhileShown mChanges{this, &SupportOfficerLevelUpUILogic::ReloadDatas, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  OfficerProperty mProperty;
  bool mIsPreview = false;   // of the highest level
};
