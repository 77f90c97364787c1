// Where a factory's products are chosen, made, hurried and called off: kinds above, groups at the left, the chosen
// product at the right. It lies over the building's own screen.
#pragma once
#include "data/global/port/port_works.h"
#include "engine/widgets/layout.h"
#include "handlers/port/port_buildings.h"
#include "port/factories/factory.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/lists/TagUI.h"

// One class serves both factories. What differs between them comes in as mFactory, and the two
// structs at the end add a constructor and nothing else.
class ProductionScreen : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 protected:
  // Only the reference is kept, so the Factory must outlive the screen. FactoryOf hands out static
  // ones, which do.
  explicit ProductionScreen(const Factory& factory) : mFactory(factory) {}

 private:
  struct ProductCell : GUIGridCell {
    void UpdateInfo(const Product& product, int buildingLevel);
    void UpdateState();
    // The choice is kept by the screen and not by the cell: the cell passes on its id, and mSelect
    // merely shows the outcome.
    void OnClickItem() { Owner<ProductionScreen>().SetSelectProduceId(mId); }
    Child<Label> mLabel{this, "Label"};
    Child<Texture> mIcon{this, "ProductIcon"};
    Node mLockCondition{this, "LockCondition"}, mBuilding{this, "Building"}, mSelect{this, "Select"};
    Child<Sprite> mQuality{this, "Quality"};
    Click mClick{this, ".", &ProductCell::OnClickItem};
    // 0 until the cell is filled, which is also what mSelectProduceId takes for none.
    std::uint32_t mId = 0;
  };
  // A heading in the tree with its own list of products. The list is held by value, so the cells
  // can be filled from it later than Show, when the group is first opened.
  struct ProductGroup : GUIGridCell {
    // The id has to be 1 or more, since OpenGroup takes 0 to mean that no group is open.
    void Show(int id, const List<Product>& products);
    void Open(bool isOpen);   // its products are made when they are first seen
    void UpdateState();
    // A click on an open group closes it. With group 3 open, a click on it asks for OpenGroup(0),
    // and a click on group 2 asks for OpenGroup(2).
    void OnClickItem() { Owner<ProductionScreen>().OpenGroup(mbShowChildItem ? 0 : mGroupId); }
    Child<Label> mNameLabel{this, "NameLabel"};
    Child<Sprite> mShipIcon{this, "ShipIcon"};
    Node mSelect{this, "Select"}, mNotSelect{this, "NotSelect"};
    Node mSelectRedPoint{this, "SelectRedPoint"}, mNotSelectRedPoint{this, "NotSelectRedPoint"};
    // A grid within a grid's cell: each group makes its own ProductCells, and these still reach
    // the screen through Owner, past the group.
    GUIGrid<ProductCell> mTreeGrid{this, "TreeButtonGrid", "TreeItem"};
    Click mClick{this, ".", &ProductGroup::OnClickItem};
    int mGroupId = 0;
    bool mbShowChildItem = false, mIsFilled = false;
    List<Product> mProducts;
  };

  // What is chosen
  const Factory::Kind& Kind() const { return mFactory.kinds[mKinds.CurTagIndex()]; }
  void FollowWork();   // what is being made, if anything is
  void ChooseKind();   // the first one that is open
  void OnKind(int);
  void OpenGroup(int id);   // alone; 0: none
  void SetSelectProduceId(std::uint32_t id);

  int Level() const;
  Ref<PortWorks::Work> WorkOf(std::uint32_t product) const;
  const Product* Chosen() const;
  void ShowTree();
  void ShowProduct();
  void ShowCount();
  void ShowWorks();   // in the tree, and of the chosen product

  void OnClickPlusButton();
  void OnClickLessButton();
  void OnClickProduceButton();
  void OnClickCancelProduceButton();
  void OnClickSpeedUpButton();

  const Factory& mFactory;
  List<Product> mProducts;              // of this kind
  std::uint32_t mSelectProduceId = 0;   // 0: none
  int mSelectProduceGroup = 0;          // 0: none is open
  // Starts at 1, which is also what Product::MaxCount falls back to when the table gives no number
  // for a level.
  int mProductionNum = 1;
  bool mHasKind = false;   // chosen once, it stays

  Child<Label> mTitle{this, "ProductionTitle", "ID_ArsenaMaking"};
  // Kind() uses the tab's index directly as an index into mFactory.kinds. The tabs must therefore
  // stand in the order of that list with none left out: tab 0 is class_1 1, tab 1 is class_1 2.
  TagUI<LabelledTag> mKinds{this, "MaterialOrWeaponGrid", &ProductionScreen::OnKind, "ProduceTypeButton"};
  GUIGrid<ProductGroup> mGroups{this, "TagTable", "TreeGroupButton"};
  Node mItemInfo{this, "ItemInfo"}, mItemLock{this, "ItemLock"}, mItemUnLock{this, "ItemUnLock"};
  Child<Label> mItemName{this, "ItemName"}, mItemDesc{this, "ItemDesc"}, mItemLockDesc{this, "ItemLockDesc"};
  Child<Sprite> mItemStar{this, "ItemStar"}, mItemQuality{this, "QualityBackground"};
  Child<Texture> mItemIcon{this, "ItemIcon"};

  Node mNotProducting{this, "NotProducting"}, mProductionMoney{this, "ProductionMoney"};
  HeldButton mLessButton{this, "LessButton", &ProductionScreen::OnClickLessButton},
      mPlusButton{this, "PlusButton", &ProductionScreen::OnClickPlusButton};
  Child<Label> mProductionNumber{this, "ProductionNumber"}, mProductionTimeValue{this, "ProductionTimeValue"},
      mProductionMoneyValue{this, "ProductionMoneyValue"};
  Child<Sprite> mProductionMoneyIcon{this, "ProductionMoneyIcon"};
  Child<Grid> mProductionGrid{this, "ProductionGrid"};
  Click mProduceButton{this, "ProduceButton", &ProductionScreen::OnClickProduceButton, "ID_NavalPortProduce"};

  Node mProducting{this, "Producting"};
  Child<Label> mItemProductionState{this, "ItemProductionState", "ID_NavalPortProducing"},
      mCurProductionTime{this, "CurProductionTime"};
  Child<ProgressBar> mCurProgressBar{this, "CurProgressBar"};
  Click mCancelProduceButton{this, "CancelProduceButton", &ProductionScreen::OnClickCancelProduceButton,
                             "ID_NavalPortCancelProduce"};
  Click mSpeedUpButton{this, "SpeedUpButton", &ProductionScreen::OnClickSpeedUpButton, "ID_NavaPortSpeedUp"};
  Click mCloseButton{this, "ProductionCloseButton", &ProductionScreen::Close};

  // The building's level bears on what is unlocked and on how many can be made at once, so these
  // events run the whole reload.
  WhileShown mLevels{this, &ProductionScreen::ReloadDatas, OnDelegateReceiveNavalPortBuildingUpdate,
                     OnDelegateReceiveNavalPortEffectList};
  // A change in the works leaves kinds, groups and products as they are, so ShowWorks is enough
  // here.
  WhileShown mWorks{this, &ProductionScreen::ShowWorks, OnPortWorksChanged};
};

struct NavalPortArsenalProduceFrameUILogic : ProductionScreen {
  // Has to hand a Factory to the base, which has no default constructor.
  NavalPortArsenalProduceFrameUILogic();
};
struct NavalPortShipyardProduceFrameUILogic : ProductionScreen {
  NavalPortShipyardProduceFrameUILogic();
};
