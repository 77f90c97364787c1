// Every ship there is, by type: `CompleteShipsHandBookUILogic::Show()`. A touch leads to her page.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/ship_collections.h"
#include "ships/handbook/ShipFilterPanel.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/lists/TagUI.h"

// Lays out the handbook: type tags, a search box, a filter, a grid of ship cards, and a bar for
// what is collected. The controls are bound to methods where they are declared, and those methods
// read the state back from the tags, the search box and the filter. The page about ships takes the
// place of the book while it is open.
class ShipIntroduceUILogic;

class CompleteShipsHandBookUILogic : public Screen {
 public:
  // Defined in the .cpp, where ShipIntroduceUILogic is a complete type; here it is only declared,
  // though a page member holds it.
  CompleteShipsHandBookUILogic();
  ~CompleteShipsHandBookUILogic() override;
  static void Show();
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  void Reset();
  // The argument isn't used: the type is read from mTags, so its current index must be set before
  // a call, as Reset does.
  void OnTag(int type);
  void ListShips();
  bool Matches(const Ref<AWarship>& ship) const;
  void ShowShip(Common2025UIShip& card, int row);
  void RefreshShipNum();
  void OnClickHome() { OpenByName("DepotMainUILogic"); }
  void OnClickIntroduction();
  void OnClickCollectingShips() { OpenByName("CollectingShipsUILogic"); }
  void OnClickFilter() { mFilter->ShowUI(); }

  Child<Label> mTitle{this, "lblTitle", "ID_collection_46_system"};
  TagUI<LabelledTag> mTags{this, "grdTag", &CompleteShipsHandBookUILogic::OnTag};
  Child<InputField> mSearch{this, "inpSearch"};
  Child<Label> mProgressTips{this, "lblProgressTips", "ID_collection_29_system"}, mProgress{this, "lblProgress"};
  Child<Sprite> mProgressBar{this, "sprProgress"};
  GUIGrid<Common2025UIShip> mShipGrid{this, "wrapexShip", &CompleteShipsHandBookUILogic::ShowShip};
  Child<Label> mNoShip{this, "lblNoHave", "ID_collection_26_system"};
  Part<ShipFilterPanel> mFilter{this, "prefabFilter"};
  Page<ShipIntroduceUILogic> mShipIntroduceLogic{this, "goParent"};
  Node mBook{this, "Book"}, mCollectingShipRedPoint{this, "sprCollectingShipRedPoint"};
  // Bound to OnClose and not to Close, so it too goes back one layer at a time.
  Click mClose{this, "btnClose", &CompleteShipsHandBookUILogic::OnClose};
  Click mHome{this, "btnHome", &CompleteShipsHandBookUILogic::OnClickHome};
  Click mSearchButton{this, "btnSearch", &CompleteShipsHandBookUILogic::ListShips, "ID_collection_28_system"};
  Click mFilterButton{this, "btnFilter", &CompleteShipsHandBookUILogic::OnClickFilter, "ID_collection_27_system"};
  Click mIntroduction{this, "btnIntroduction", &CompleteShipsHandBookUILogic::OnClickIntroduction,
                      "ID_collection_30_system"};
  Click mCollectingShips{this, "btnCollectingShips", &CompleteShipsHandBookUILogic::OnClickCollectingShips,
                         "ID_collection_31_system"};
  WhileShown mChanges{this, &CompleteShipsHandBookUILogic::ReloadDatas, OnDelegateReceiveMessageShipFightLIST,
                      OnDelegateCollectionInfo};
  // What the grid shows, in the same order. ShowShip uses a card's row as the index, so the grid
  // must be filled again whenever this list changes.
  List<Ref<AWarship>> mShips;
};
