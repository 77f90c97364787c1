// Where a lacking material can be had: `ShowSkipShopUI(GetSkipData(7, MaterialType::Other))`.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/items/item_sources.h"
#include "engine/widgets/label.h"
#include "ui/common/PopUp.h"

class MemberGetApproachUILogic : public PopUp {
 public:
  static void ShowSkipShopUI(const List<SkipData>& ways);
  // Where to get what is missing of a cost, materials first; false: the rules name no way.
  static bool ShowWaysTo(const Cost& cost, int skipId);   // of Stdshopskip
  void OnOpen(const Any& param) override;                 // a List<SkipData>

 private:
  struct GetApproachItem : GUIGridCell {
    void OnClickGotoButton();
    Child<Label> mDescription{this, "Description"};
    Click mGotoButton{this, "GotoButton", &GetApproachItem::OnClickGotoButton, "ID_Member_GoTo"};
    SkipData mWay;
  };
  Child<Label> mDescriptionLabel{this, "DescriptionLabel", "ID_Skip_LessMaterial"};
  GUIGrid<GetApproachItem> mApproachItems{this, "GetGrid", "GetApproachItemTmp"};
  Click mCloseButton{this, "GetCloseButton", &MemberGetApproachUILogic::Close};
};
