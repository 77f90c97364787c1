// The map of a ship's enhancement: `Open<WarshipIncreaseMapUILogic>(shipId)`. A first touch on a node tells its chance,
// the next one tries it.
#pragma once
#include "handlers/ships/ship_increase.h"
#include "ships/enhancement/WarshipIncreaseResult.h"
#include "ships/enhancement/increase_map.h"

// Declares the screen that draws an enhancement as a grid of touchable nodes, with lines between
// them, a grid of properties and a nested result panel. A touch runs from a node's cell through
// its owner to the screen's ClickIncrease, which gets the node held by that cell. What was picked
// and what was told of it are kept on the screen, not in the cells. Answers to a try come in
// through OnReciveIncrease, while changes of the data lead to ReloadDatas.
class GUITimer;
namespace PROTO_WARSHIP_INCREASE {
struct TIncreasePropIdx;
}

class WarshipIncreaseMapUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void ClickIncrease(const IncreaseNode& node);

 private:
  enum class Told { Nothing, Chance, Success, Failure };   // of the node that was touched
  struct GainLine : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  struct WarshipIncresaePropNode : GUIGridCell {
    void ClickIncrease() { Owner<WarshipIncreaseMapUILogic>().ClickIncrease(node); }
    Child<Sprite> mBg{this, "Bg"}, mChosen{this, "selected"};
    Child<Texture> mIcon{this, "PropIcon"};
    GUIGrid<GainLine> mGains{this, "Table", "PropLabel"};
    Node mWeight{this, "SpriteWight"}, mResult{this, "SpriteResult"};
    Child<Label> mWeightText{this, "PropWight"}, mResultText{this, "PropResult"};
    Node mGlow{this, "YRLA_fx_ui_WarshipIncreaseMapFrame_xuanze"},
        mPicked{this, "YRLA_ui_WarshipIncreaseMapFrame_xuanzhong"},
        mSuccess{this, "YRLA_fx_ui_WarshipIncreaseMapFrame_xuanze_yici"};
    Click mSelf{this, "PropIcon", &WarshipIncresaePropNode::ClickIncrease};
    // Must be set whenever the cell is filled: a touch hands over this copy, and a default one has
    // layer and index 0, which no node of a layout has.
    IncreaseNode node;
  };
  struct WarshipIncreasePropNodeLine : GUIGridCell {
    void UpdateLine(const IncreaseNode& node, const List<IncreaseNode>& next, const List<IncreaseNode>& before);
    // These match the parts of an IncreaseLine: the stub up, the bar from left to right and the
    // stub down.
    Child<Sprite> mUp{this, "UpNodeLine"}, mBar{this, "CrossLine"}, mDown{this, "BottomNodeLine"};
  };
  struct WarshipIncresaePropShowItem : GUIGridCell {
    Child<Texture> mIcon{this, "PropIcon"};
    Child<Label> mName{this, "PropName"}, mValue{this, "PropLabel"};
    Child<ProgressBar> mBefore{this, "Progress"}, mNow{this, "ProgressNow"};
  };
  using ServerNode = PROTO_WARSHIP_INCREASE::TIncreasePropIdx;
  Ref<ServerNode> Server(const IncreaseNode& node) const;
  void RefNodes();
  void ShowNode(WarshipIncresaePropNode& cell, const ServerNode& server);
  void ShowTold(WarshipIncresaePropNode& cell, const ServerNode& server);
  // The grid is a parameter because mLines and mPath share one cell type and differ in the prefab
  // and the nodes they are given.
  void ShowLines(GUIGrid<WarshipIncreasePropNodeLine>& lines, const List<IncreaseNode>& nodes);
  void ShowGoals();
  void ScrollToLayer();
  void Tell(const IncreaseNode& node, Told told);
  void OnReciveIncrease(const PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE& msg);
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_Comparison_WarshipIncrease"}, mLeft{this, "lblDesc"},
      mLeftTitle{this, "lblDesc2", "ID_Increase_Num"}, mHint{this, "lblDesc3", "ID_ShipIncreaseHelpJMJS"};
  GUIGrid<WarshipIncreasePropNodeLine> mLines{this, "Lines", "PropLine"}, mPath{this, "Path", "RechPropLine"};
  GUIGrid<WarshipIncresaePropNode> mNodeCells{this, "Nodes", "PropItemNode"};
  GUIGrid<WarshipIncresaePropShowItem> mGoals{this, "Props", "ShowPropItem"};
  // Its OnOpen asks for the ship's id as an int, though mCurWarshipId is unsigned. A touch on it
  // hides it and, if nothing is left to try, also calls OnClose on its owner.
  Part<WarshipIncreaseResult> mResult{this, "Result"};
  Click mClose{this, "btnClose", &WarshipIncreaseMapUILogic::Close};
  Click mHelp{this, "Help", &WarshipIncreaseMapUILogic::ClickHelp};
  WhileShown mTries{this, &WarshipIncreaseMapUILogic::OnReciveIncrease, OnDelegateWarshipIncrease};
  WhileShown mChanges{this, &WarshipIncreaseMapUILogic::ReloadDatas, OnDelegateWarshipIncreaseInfo,
                      OnDelegateWarshipIncreaseProperty};

  std::uint32_t mCurWarshipId = 0;
  List<IncreaseNode> mNodes;
  IncreaseNode mPickedNode;
  // Speaks of mPickedNode, so the two have to change together.
  Told mTold = Told::Nothing;
  Ref<GUITimer> mNext, mEnd;
};
