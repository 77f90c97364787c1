// Breaking through: he gains levels beyond his highest one, and gives more. What he is beside what he becomes, and what
// it takes.
#pragma once
#include "data/global/items/cost.h"
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/NewMemberRectangleItem.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// Shows a member twice, as he is and one rank higher, with the materials for the step. ReloadDatas
// fills both cards and the costs, and runs again when the storage changes while the screen is
// shown, so that the amounts held follow the stock.
class NewMemberBreachUI : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct BreachMemberCard : NewMemberRectangleItem {
    Child<Label> mDesc{this, "DescriptionValue"}, mRankTitle{this, "PropertyLabel2", "ID_MemberBreakThrgoh_RankParam"};
    Child<Sprite> mFrame{this, "BGQualitySprite"};
    void Show(const Ref<PROTO_MEMBER::TMemberProp>& member, const char* title, std::uint32_t rank);
  };
  Ref<PROTO_MEMBER::TMemberProp> Member() const;
  void ClickBreakThrogh();

  // One of the two is active at a time: mUpPanel while there is a further breakthrough,
  // mMiddlePanel otherwise.
  Node mUpPanel{this, "UpPanel"}, mMiddlePanel{this, "MiddlePanel"};
  Child<Label> mMaxSign{this, "BreachMaxSign", "ID_Member_BreakThroghFull"};
  Slot<BreachMemberCard> mNow{this, "BreachMemberItem"}, mNext{this, "BreachMemberItem2"};
  GUIGrid<NewSimpleItemBase> mCostItems{this, "BreachItemGrid", "Item"};
  Click mBreachBtn{this, "BreachBtn", &NewMemberBreachUI::ClickBreakThrogh, "ID_MemberBreach_BtnText"};
  WhileShown mChanges{this, &NewMemberBreachUI::ReloadDatas, OnReceiveStorageUpdate};
};
