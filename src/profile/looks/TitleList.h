// Titles that the captain holds and those he may earn: a list of one kind or all, what is told of the chosen one, and
// the button that puts it on. Screens of titles derive from it.
#pragma once
#include "handlers/player/role_titles.h"
#include "profile/TitlePlate.h"
#include "profile/looks/Wardrobe.h"

struct StdRoleTitle;
namespace PROTO_ROLETITLE {
struct RoleTitleInfo;
}

class TitleList : public Wardrobe {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  using Title = Ref<PROTO_ROLETITLE::RoleTitleInfo>;
  virtual void ShowChosen();
  Row<StdRoleTitle> Chosen() const;
  Title ChosenTitle() const;   // none: he doesn't know it

  std::uint32_t mSelected = 0;
  Slot<TitlePlate> mPlate{this, "TitleInfo"};

 private:
  struct NewRoleTitleItem : GUIGridCell {
    void OnClickItemBtn();
    Child<Sprite> mGround{this, "Background"};
    Child<Label> mName{this, "Label"};
    Node mWorn{this, "StatusSprite"};
    Click mTouch{this, ".", &NewRoleTitleItem::OnClickItemBtn};
    std::uint32_t mId = 0;
  };
  struct NewRoleTitleSortItem : GUIGridCell {
    void OnClickItem();
    Child<Sprite> mGround{this, "Background"};
    Child<Label> mName{this, "ItemName"};
    Click mTouch{this, ".", &NewRoleTitleSortItem::OnClickItem};
  };
  struct RoleTitleProfitItem : GUIGridCell {
    void Show(const Row<StdRoleTitle>& row, int slot, const Title& title);
    Child<Sprite> mIcon{this, "OtherProIcon"};
    Child<Label> mGain{this, "OtherProLabel"}, mMode{this, "OtherProValue"};
  };
  struct Line : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  void ShowRow(NewRoleTitleItem& cell, int row);
  void ShowTime() override;
  void OnSort();

  Click mClose{this, "CloseButton", &TitleList::Close};
  Click mSort{this, "TitleListButton", &TitleList::OnSort};
  Node mSortList{this, "TitleListPanel"};
  GUIGrid<NewRoleTitleSortItem> mSorts{this, "TitleListGrid", "TitleListItem"};
  GUIGrid<NewRoleTitleItem> mTitles{this, "LeftTitleGrid", &TitleList::ShowRow, "LeftTitleButton"};
  Child<Label> mNone{this, "RoleTitleInfoName"}, mDesc{this, "RoleTitleInfoDesc1"}, mTime{this, "LimitTimeValue"};
  Node mLimit{this, "LimitTime"}, mNoneSign{this, "NoTitleSign"}, mNoTitles{this, "NoTitles"};   // of this kind
  GUIGrid<Line> mLines{this, "grdOtherPro", "goAPropertyText"};
  GUIGrid<RoleTitleProfitItem> mProfits{this, "grdProfit", "OtherProItem"};
  Click mUse{this, "RoleTitleUseButton", &TitleList::OnUse};
  WhileShown mChanges{this, &TitleList::ReloadDatas, OnReceiveRoleTitleData, OnReceiveRoleTitleDataDelect};
  List<Title> mListed;
};

class RoleTitleUILogic : public TitleList {};   // no more than that
