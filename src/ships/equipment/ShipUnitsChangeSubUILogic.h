// Another part for a place aboard: what is there now, and below it all that lie free. Shown with a PartPlace.
#pragma once
#include "data/global/items/part_places.h"
#include "handlers/items/extra_parts.h"
#include "ships/equipment/ReplaceOffer.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ui/framework/screen.h"

// Lets the player swap the part at one place. The fitted part has a slot of its own, and mOffers
// fills the grid, where ShowOffer pairs each row's part with mPlace. Both use the same cell type,
// so each cell brings its own replace and view buttons. While the screen is shown, one event goes
// to OnExtraChangeUpdate and the other just reloads the data. Closing is passed on to the owner.
class ShipUnitsChangeSubUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override { GetOwner()->OnClose(); }
  void ReloadDatas() override;
  bool closesWhenFitted = false;

 private:
  using Unit = PROTO_EXTRAPART::ExtraPartUnit;
  class SubPartRelpaceItem : public ReplaceOffer {
   public:
    void InitSubPart(const Ref<Unit>& part, const PartPlace& place);   // none: the place is empty

   private:
    void OnClickReplace();
    void OnClickView();
    Slot<PartProperties> mProperties{this, "."};
    Click mChange{this, "ChangeButton", &SubPartRelpaceItem::OnClickReplace, "ID_ReplaceButton"};
    Click mView{this, "EyeButton", &SubPartRelpaceItem::OnClickView};
    Node mBetter{this, "ChangeButton/RedPoint"};
    Ref<Unit> mPart;
  };
  // The row is an unchecked index, so the grid must not have more rows than mOffers.
  void ShowOffer(SubPartRelpaceItem& cell, int row) { cell.InitSubPart(mOffers[row], mPlace); }
  void Replace(const Unit& part, SubPartRelpaceItem& cell);
  void OnExtraChangeUpdate();
  void CloseFitted();
  void OnClickJump();

  Slot<SubPartRelpaceItem> mFitted{this, "WeaponItemOwn"};
  GUIGrid<SubPartRelpaceItem> mItems{this, "WeaponGrid", &ShipUnitsChangeSubUILogic::ShowOffer, "WeaponItem"};
  Click mJump{this, "btn_jump", &ShipUnitsChangeSubUILogic::OnClickJump, "ID_ShipPartItemToGet"};
  Node mCompared{this, "YRLA_fx_ui_wuqiduibi"};
  WhileShown mChanges{this, &ShipUnitsChangeSubUILogic::OnExtraChangeUpdate, OnDelegateReceiveExtraChangeUpdate};
  WhileShown mLosses{this, &ShipUnitsChangeSubUILogic::ReloadDatas, OnDelegateReceiveViceEquipUpdate};

  PartPlace mPlace;
  // Grid row 2 shows mOffers[2]; after a change of order or length the grid has to be filled
  // again.
  List<Ref<Unit>> mOffers;
  Weak<SubPartRelpaceItem> mChosen;
  int mSound = -1;
};
