// Titles: those that the captain holds, those he may earn, and the looks that a title can take from another one.
#pragma once
#include "handlers/player/role_titles.h"
#include "profile/TitlePlate.h"
#include "profile/looks/Wardrobe.h"

struct StdRoleTitle;
namespace PROTO_ROLETITLE {
struct RoleTitleInfo;
}

class NewTitleUILogic : public Wardrobe {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  using Title = Ref<PROTO_ROLETITLE::RoleTitleInfo>;
  struct NewRoleTitleItem : GUIGridCell {
    void OnClickItemBtn();
    Child<Sprite> mGround{this, "Background"};
    Child<Label> mName{this, "Label"};
    Node mWorn{this, "StatusSprite"};
    Click mTouch{this, ".", &NewRoleTitleItem::OnClickItemBtn};
    std::uint32_t mId = 0;
  };
  struct NewRoleTitleChangeItem : GUIGridCell {   // a look
    void OnClickItemBtn();
    Child<Sprite> mGround{this, "Background"}, mMark{this, "StatusSprite"};
    Slot<TitlePlate> mPlate{this, "TitleInfo"};
    Child<Label> mMarkText{this, "StatusLabel"};
    Click mTouch{this, ".", &NewRoleTitleChangeItem::OnClickItemBtn};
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
  void Select(std::uint32_t title);
  void ShowChosen();
  void ShowLooks();
  void ShowTime() override;
  void OnBuy();
  void OnHelp();
  void OnSort();
  const Row<StdRoleTitle> Chosen() const;
  Title ChosenTitle() const;

  Click mClose{this, "CloseButton", &NewTitleUILogic::Close}, mHelp{this, "HelpButton", &NewTitleUILogic::OnHelp};
  Click mSort{this, "TitleListButton", &NewTitleUILogic::OnSort};
  Node mSortList{this, "TitleListPanel"};
  GUIGrid<NewRoleTitleSortItem> mSorts{this, "TitleListGrid", "TitleListItem"};
  GUIGrid<NewRoleTitleItem> mTitles{this, "LeftTitleGrid", &NewTitleUILogic::ShowRow, "LeftTitleButton"};
  Slot<TitlePlate> mPlate{this, "TitleInfo"};
  Child<Label> mNone{this, "RoleTitleInfoName"}, mDesc{this, "RoleTitleInfoDesc1"}, mTime{this, "LimitTimeValue"};
  Node mLimit{this, "LimitTime"};
  GUIGrid<Line> mLines{this, "grdOtherPro", "goAPropertyText"};
  GUIGrid<RoleTitleProfitItem> mProfits{this, "grdProfit", "OtherProItem"};
  Click mUse{this, "RoleTitleUseButton", &NewTitleUILogic::OnUse};
  GUIGrid<NewRoleTitleChangeItem> mLooks{this, "RightTitleGrid", "RightTitleButton"};
  Click mBuy{this, "BuyButton", &NewTitleUILogic::OnBuy, "ID_NewTitleBuyButton"};
  Node mPrice{this, "NeedBuy"};
  Child<Sprite> mPriceIcon{this, "CurrencyIcon"};
  Child<Label> mPriceText{this, "ConsumValue"};
  WhileShown mChanges{this, &NewTitleUILogic::ReloadDatas, OnReceiveRoleTitleData, OnReceiveRoleTitleDataDelect};
  List<Title> mListed;
  List<Row<StdRoleTitle>> mStyles;   // of the chosen title; its own look first
  std::uint32_t mSelected = 0, mStyle = 0;
};
