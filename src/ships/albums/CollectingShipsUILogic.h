// The book of albums: `CollectingShipsUILogic::Show()`. Every ship counts for its level, each level pays once.
#pragma once
#include "handlers/ships/ship_collections.h"
#include "ships/albums/album_panels.h"
#include "ships/handbook/FilterPanel.h"
#include "ui/cells/Common2023Item.h"

// Declares the window that ties the grid of albums, the level with its badge, and four panels for
// filter, album, rewards and badges. Typing, the search button and a confirmed filter all lead to
// ListBooks, which rebuilds bookUIArray and so the grid. The panels are parts of the window:
// buttons open them with ShowUI, and the window passes news on to the reward panel. Both delegates
// are bound by WhileShown members.
class CollectingShipsUILogic : public Screen {
 public:
  static void Show() { Open<CollectingShipsUILogic>(); }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // One album in the grid. ShowBook sets collect, which OnClick reads without a test, so a cell
  // has to be drawn before it can be clicked.
  struct PrefabBook : GUIGridCell {
    void OnClick() { Owner<CollectingShipsUILogic>().mCollectingBook->ShowUI(collect->id); }
    Child<Texture> texBook{this, "texBook"};
    Child<Label> lblName{this, "lblName"}, lblNum{this, "lblNum"}, lblProperties{this, "lblProperties"};
    Node sprComplete{this, "sprComplete"}, sprLock{this, "sprLock"};
    Click mTouch{this, ".", &PrefabBook::OnClick};
    Row<StdShipCollect> collect;
  };
  void ListBooks();
  void ShowBook(PrefabBook& cell, int row);
  bool IsAdopt(const Row<StdShipCollect>& collect) const;
  bool AdoptSearch(const StdShipCollect& collect) const;
  void RefreshBookLeftUI();
  void OnFilter() { mFilter->ShowUI(); }
  void OnOpenReceive() { mReceiveReward->ShowUI(); }
  void OnOpenBadge() { mCollectingShipLevel->ShowUI(); }
  void OnHelp();
  // Goes by the name of the screen, so its header isn't needed here.
  void OnReturnMain() { OpenByName("DepotMainUILogic"); }
  void OnDelegateCollectionGetReward(const PROTO_WARSHIP::TSM_COLLECTION_GET_REWARD& msg);

  Child<Label> lblMainTitle{this, "lblMainTitle", "ID_collection_1_system"},
      lblNoHave{this, "lblNoHave", "ID_collection_2_system"},
      lblTitleTips{this, "lblTitleTips", "ID_collection_47_system"};
  // Bound to the same method as btnSearch, which reads the text from the field itself; neither
  // passes it on.
  Child<InputField> inpSearch{this, "inpSearch", &CollectingShipsUILogic::ListBooks};
  // The grid calls ShowBook with a cell and a row, an index into bookUIArray. Whoever changes that
  // array has to fill the grid again.
  GUIGrid<PrefabBook> mBooks{this, "wrapexBook", &CollectingShipsUILogic::ShowBook};
  Child<Texture> texBadge{this, "texBadge"};
  Child<Label> lblBookLevelTitle{this, "lblBookLevelTitle"}, lblProgress{this, "lblProgress"},
      lblTips1{this, "lblTips1", "ID_collection_5_system"}, lblTips2{this, "lblTips2", "ID_collection_6_system"},
      lblBookNum{this, "lblBookNum"}, lblShipNum{this, "lblShipNum"};
  Child<Sprite> sprProgress{this, "sprProgress"};
  Node mNextReward{this, "NextReward"};
  GUIGrid<Common2023Item> mItemArray{this, "grdItem"};
  // The same node as the texture above: the badge is picture and button in one.
  Click mBadge{this, "texBadge", &CollectingShipsUILogic::OnOpenBadge};
  Click btnOpenReceive{this, "btnOpenReceive", &CollectingShipsUILogic::OnOpenReceive, "ID_collection_7_system"};
  Node mReceiveRedPoint{this, "btnOpenReceive/RedPoint"};
  Click btnFilter{this, "btnFilter", &CollectingShipsUILogic::OnFilter, "ID_collection_3_system"};
  Click btnSearch{this, "btnSearch", &CollectingShipsUILogic::ListBooks, "ID_collection_4_system"};
  Click btnHelp{this, "btnHelp", &CollectingShipsUILogic::OnHelp};
  Click btnHome{this, "btnHome", &CollectingShipsUILogic::OnReturnMain};
  Click btnClose{this, "btnClose", &CollectingShipsUILogic::Close};
  Part<FilterPanel> mFilter{this, "prefabFilter"};
  Part<PrefabCollectingBook> mCollectingBook{this, "prefabBook"};
  Part<PrefabReceiveReward> mReceiveReward{this, "prefabReward"};
  Part<PrefabCollectingShipLevel> mCollectingShipLevel{this, "prefabLevel"};
  WhileShown mChanges{this, &CollectingShipsUILogic::ReloadDatas, OnDelegateCollectionInfo};
  // Apart from mChanges, because this handler needs the message to know which level was paid and
  // whether it succeeded.
  WhileShown mRewards{this, &CollectingShipsUILogic::OnDelegateCollectionGetReward,
                      NetDataReceiver_Depot::OnDelegateCollectionGetReward};
  List<Row<StdShipCollect>> bookUIArray;   // those that are listed
};
