// The plans that fit a part of a six-star ship, and what each can give.
#pragma once
#include "ui/common/PopUp.h"
#include "ui/framework/screen.h"

// Declares a popup that takes a list of plan rows, shows one cell for a plan and keeps one of them
// selected by its index. A second grid has cells with a name alone, for what a plan can give.
// PlansFor supplies the rows: ShipPartResearchUILogic calls it with a part's id and opens the
// dialog with the result when it isn't empty.
struct StdAmendPartsPlan;

List<Row<StdAmendPartsPlan>> PlansFor(std::uint32_t amendPartId);   // those that the player holds

class ShipPartRemouldPlanSelectDialog : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a list of their rows
  void ReloadDatas() override;

 private:
  struct PartRemouldPlanItem : GUIGridCell {
    void InitData(const StdAmendPartsPlan& plan, bool isSelected);
    void OnClickItem();
    void OnItemClick();
    // A cell has two clicks with handlers of their own: this one on the cell itself, and
    // mAddButton's on the button inside it.
    Click mItem{this, ".", &PartRemouldPlanItem::OnClickItem};
    Child<Sprite> mSelectBg{this, "SelectBg"}, mPlanType{this, "ShipType"};
    Child<Texture> mPlanIcon{this, "Icon"};
    Child<Label> mPlanName{this, "Name"}, mPlanDesc{this, "Des"}, mPlanCount{this, "Count"};
    Child<Label> mCountLabel{this, "CountLabel", "ID_StorageCompose_SL"};
    Child<Label> mPlanTypeLabel{this, "ShipTypeLabel", "ID_PlanTypeBeUsedUniverSally"};
    Click mAddButton{this, "SelectButton", &PartRemouldPlanItem::OnItemClick, "ID_SixShip_AddPlan"};
  };
  struct ShipPartPlanAttr : GUIGridCell {
    Child<Label> mName{this, "Name"};
  };
  void SelectPlanItem(int index);
  void OnClickPlanItem(int index);   // the player takes it

  GUIGrid<PartRemouldPlanItem> mGrid{this, "Grid", "PlanItem"};
  GUIGrid<ShipPartPlanAttr> mAttrGrid{this, "AttrGrid", "AttrItem"};
  Child<Label> mSelectName{this, "SelectName"};
  Click mCloseButton{this, "CloseButton", &ShipPartRemouldPlanSelectDialog::Close};
  List<Row<StdAmendPartsPlan>> mPlans;
  int mSelected = 0;
};
