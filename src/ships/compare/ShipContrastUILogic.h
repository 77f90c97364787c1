// Compares two ships of a type: `Open<ShipContrastUILogic>(ship)`. The player drags others from the list below onto the
// left or the right half.
#pragma once
#include "ships/page/ShipSupplies.h"
#include "ships/tree/tree_sections.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipResearchPropertyUI.h"
#include "ui/cells/ShipUpgradeSKillItem.h"
#include "ui/framework/screen.h"

// Holds the state of a comparison: the type and stars that filter the list, the ships listed, the
// one being dragged and the two sides. List cells and tabs are nested types that reach the screen
// through Owner, while the grid calls back ShowShip to fill a cell. Choices of type or stars lead
// to ListShips, and a finished drag leads to ShowSides, so the list and the halves can be redrawn
// apart from each other.
class ShipContrastUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a Ref<AWarship>, who comes to the left
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  static constexpr int kTypes = 5;   // without the special ships
  struct ShipContrasItem : GUIGridCell {
    // Sets up dragging for the cell; the overload below fills it with a ship and relies on the
    // drag component that this one adds.
    void Init() override;
    void Init(const AWarship& ship, bool isPicked);
    Slot<ShipFace> mFace{this, "."};
    Node mHighlight{this, "HighligtSprite"};
  };
  struct Side : GUIGridCell {
    // The ship is drawn, and other is the one her figures are set against; the left side gets
    // none.
    void Show(const Ref<AWarship>& ship, const Ref<AWarship>& other);   // none: an empty place
    Node mEmpty{this, "Empty"}, mInfo{this, "Info"}, mSuppliesTitle{this, "SuppliesTitle"};
    Child<Label> mHint{this, "Hint", "ID_Comparison_WarshipInto"};
    Slot<ShipFace> mFace{this, "Face"};
    Slot<ShipResearchPropertyUI> mFigures{this, "Figures"};
    GUIGrid<ShipSupply> mSupplies{this, "Supplies", "AreanItemType"};
    GUIGrid<ShipUpgradeSKillItem> mSkills{this, "SixStarShipSkillGrid", "SixStarShipSkillItem"};

   private:
    void ShowSkills(const AWarship& ship);
  };
  struct TypeTab : GUIGridCell {
    void OnChange();
    Child<Toggle> mToggle{this, ".", &TypeTab::OnChange};
    // Stays 0 until LoadResource numbers the tabs.
    int type = 0;
  };

  void SelectType(int type);
  void ListShips();
  void ShowShip(ShipContrasItem& cell, int row);
  void ShowSides();
  void OnScreenBtnClick() { mScreenBtns.SetActive(!mScreenBtns.IsActive()); }
  void OnScreenStarBtnClick(SceneObject& button);
  void Pick(int shipId);
  void OnShipItemDragDropEnd(const SceneObject& dragged);
  // Both checks need mPicked to be set, and show a toast when they return false.
  bool CheckUpdateLeftShipInfo() const;   // tells what speaks against the picked ship
  bool CheckUpdateRightShipInfo() const;

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<Side> mLeft{this, "Left"}, mRight{this, "Right"};
  // The order is part of the logic: LoadResource gives each tab its index plus 1 as type, so
  // moving an entry changes which ships it lists.
  Slot<TypeTab> mTabs[kTypes]{{this, "XunYangButton"},
                              {this, "QuZhuButton"},
                              {this, "ZhanLieButton"},
                              {this, "HangMuButton"},
                              {this, "QianTingButton"}};
  Node mBelow{this, "Choice"};   // from here down a ship that is let go stays in the list
  GUIGrid<ShipContrasItem> mShipItems{this, "ShipItemGrid", &ShipContrastUILogic::ShowShip, "ShipItem"};
  Node mScreenBtns{this, "ScreenBtns"}, mDragLayer{this, "DragLayer"};
  Child<Sprite> mStars{this, "SprScreen"};
  Click mScreenButton{this, "BtnScreen", &ShipContrastUILogic::OnScreenBtnClick};
  // All six share one handler, which reads the stars from the last digit of the node's name.
  Click mStarButtons[6]{{this, "BtnScreen1", &ShipContrastUILogic::OnScreenStarBtnClick},
                        {this, "BtnScreen2", &ShipContrastUILogic::OnScreenStarBtnClick},
                        {this, "BtnScreen3", &ShipContrastUILogic::OnScreenStarBtnClick},
                        {this, "BtnScreen4", &ShipContrastUILogic::OnScreenStarBtnClick},
                        {this, "BtnScreen5", &ShipContrastUILogic::OnScreenStarBtnClick},
                        {this, "BtnScreen6", &ShipContrastUILogic::OnScreenStarBtnClick}};
  Click mCloseButton{this, "CloseButton", &ShipContrastUILogic::Close};

  int mType = 1;   // EWarShipType
  TreeFilter mFilter{.stars = 1};
  List<Ref<AWarship>> mShips;
  // The right ship is set only while there is a left one, and never has her id or another type.
  // After a drop that is accepted mPicked stays, and with it the highlight in the list.
  Ref<AWarship> mPicked, mLeftShip, mRightShip;
};
