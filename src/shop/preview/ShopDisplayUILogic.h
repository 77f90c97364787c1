// What a draw can bring: ships, weapons and crew, a tab each, and how likely they are. Whoever opens it says for which
// goods in Datas<Shops>(): ShowShopDisplayID and ShowShopDisplayGroupID.
#pragma once
#include "shop/goods/GoodsFace.h"
#include "shop/goods/WeaponFacts.h"
#include "ui/cells/NewMemberRectangleItem.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdPreviewItem;

// A prize; a weapon at its best.
class ShopDisplayBuy : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the item's id
  bool IsHidePreUI() const override { return false; }

 private:
  Slot<GoodsFace> mFace{this, "Halves"};
  Child<Label> mName{this, "BuyName"}, mDesc{this, "ItemDesc"};
  Slot<WeaponFacts> mFacts{this, "Weapon"};
  Click mCloseButton{this, "BuyCloseButton", &ShopDisplayBuy::Close};
};

struct ShopPreview {
  int draws = 1;     // which draws' odds are told: the number of their text
  int newType = 0;   // of StdPreview, which may list other prizes for other places
};

class ShopDisplayUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a ShopPreview, or the number of its draws
  void ReloadDatas() override;
  void OnClose() override;

 private:
  enum PageKind { ShipPage = 1, WeaponPage, MemberPage, OddsPage };
  struct Tab {
    std::string name;
    int kind, group;   // of StdPreviewItem
  };
  struct DisplayShipItem : GUIGridCell {
    void Show(int item);
    void OnClickItem();
    Slot<ShipFace> mFace{this, "."};
    Click mTouch{this, ".", &DisplayShipItem::OnClickItem};
    int mShip = 0;
  };
  struct DisplayWeaponItem : GoodsFace {
    void OnClickItem();
    Click mTouch{this, ".", &DisplayWeaponItem::OnClickItem};
  };
  void OnTab(int index);
  void OnShipType(int type);
  void ShowMember(NewMemberRectangleItem& cell, int row);
  void ShowMembers(const List<Row<StdPreviewItem>>& items);

  TagUI<LabelledTag> mTabs{this, "ShopTypeGrid", &ShopDisplayUILogic::OnTab, "GridButton"};
  Node mPages[4]{{this, "Ship"}, {this, "Weapon"}, {this, "Member"}, {this, "LotteryPanel"}};
  GUIGrid<DisplayShipItem> mShips{this, "ShipGrid", "ShipItem"};
  TagUI<LabelledTag> mTypes{this, "WeaponTypeGrid", &ShopDisplayUILogic::OnShipType, "WeaponTypeItem"};
  GUIGrid<DisplayWeaponItem> mWeapons{this, "WeaponGrid", "WeaponItem"};
  GUIGrid<NewMemberRectangleItem> mMembers{this, "MembnerListPanel", &ShopDisplayUILogic::ShowMember, "MemberItem"};
  Child<Label> mOdds{this, "ItemDesc"};
  Part<ShopDisplayBuy> mDetails{this, "Buy"};
  Click mCloseButton{this, "CloseButton", &ShopDisplayUILogic::OnClose};

  ShopPreview mPreview;
  List<Tab> mShown;
  List<Ref<PROTO_MEMBER::TMemberProp>> mCrew;
};
