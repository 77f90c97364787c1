// The showcase: all paints that may be had somewhere, on shelves, with what they give and where they come from.
#pragma once
#include "handlers/ships/skins.h"
#include "ships/paints/PaintFacts.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdPaintingShow;

enum PaintShelf { AllPaints = 10, FavouritePaints = 100 };   // all others: a number in StdPaintingShow.TagType

class ShipPaintActivityDisplayUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a shelf, or the Row<StdPainting> to begin with
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClickSelectTag(int tag);
  void OnClickPaintItem(int paint);

 private:
  struct PaintActivityDisplayItem : ShipPaintItem {
    void OnTouch() override { Owner<ShipPaintActivityDisplayUILogic>().OnClickPaintItem(PaintId()); }
    Node mIsShoping{this, "IsShoping"}, mDec{this, "Dec"};   // on sale for a time; what breaking it gives
    Child<Label> mShopingLabel{this, "IsShoping/Label", "ID_ShipPaintIsShopingText"}, mDecCount{this, "Dec/Label"};
  };
  void OnTab(int index) { OnClickSelectTag(mTags[index]); }
  void ShowPaint(PaintActivityDisplayItem& cell, int row);
  void ShowChosen();
  void OnClickGet();
  void OnClickCollect();
  void OnClickMyCollect() { OnClickSelectTag(FavouritePaints); }

  Child<Label> mTitle{this, "ActivityDisplayLabel", "ID_ShipPaintActivityDisplayName"},
      mMyCollectMax{this, "MyCollectMaxLabel"};
  TagUI<LabelledTag> mTagButtons{this, "TagGrid", &ShipPaintActivityDisplayUILogic::OnTab, "TagButton"};
  GUIGrid<PaintActivityDisplayItem> mPaintingItems{this, "PaintingGrid", &ShipPaintActivityDisplayUILogic::ShowPaint,
                                                   "PaintingItem"};
  Slot<PaintFacts> mInfo{this, "ShipInfoPart"};
  Click mGetButton{this, "GetButton", &ShipPaintActivityDisplayUILogic::OnClickGet, "ID_ShipPaintActivityDisplayGet"};
  Click mCollectButton{this, "CollectButton", &ShipPaintActivityDisplayUILogic::OnClickCollect};
  Click mMyCollectButton{this, "MyCollectButton", &ShipPaintActivityDisplayUILogic::OnClickMyCollect,
                         "ID_ShipPaintActivityDisplayMyCollect"};
  Click mCloseButton{this, "CloseButton", &ShipPaintActivityDisplayUILogic::Close};
  WhileShown mChanges{this, &ShipPaintActivityDisplayUILogic::ReloadDatas, OnReceiveSkinCollectList,
                      OnReceiveSkinUpdate};

  List<int> mTags;   // in the order of their buttons
  int mTag = AllPaints, mPaint = 0;
  List<int> mPaints;   // on that shelf
};
