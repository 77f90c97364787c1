// Ranks of a keepsake: each adds a property, or raises one. The levels come first.
#pragma once
#include "ships/keepsakes/KeepsakeStep.h"

// Builds on KeepsakeStep to raise a rank, and adds two panels: a list of the properties that can
// come, and the gain that a step has brought. Each closes by its own click. The base gets its
// drawing from Draw, and Changed keeps the earlier record that the marks need.
class ExclusiveRankSubUILogic : public KeepsakeStep {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 private:
  struct RankPropertyItem : KeepsakeLine {   // what a property can be
    // Gives a range out of the tables, without looking at what the keepsake has.
    void UpdateInfo(const StdKeepsakeProp& property);
    Child<Label> lblPerpertyValue1{this, "lblPerpertyValue1"};
  };
  void Draw(const TKeepsake& keepsake) override;
  void Changed(const TKeepsake& before, const TKeepsake& now) override;
  void OnUp();
  void OnPropertys();
  void ClosePropertys() { prefabPnlPropertys.SetActive(false); }
  // EndSuccess is the counterpart of the ShowSuccess call in Changed, for the same panel.
  void CloseSuccess() { EndSuccess(prefabPnlUpSuccess); }

  Child<Sprite> sprRankCur{this, "sprRankCur"}, sprRankNext{this, "sprRankNext"};
  Child<Label> lblRankInfoUpTitle1{this, "lblRankInfoUpTitle1", "ID_ExclusiveRank_UpRankTo"},
      lblRankInfoMaxRankTips{this, "lblRankInfoMaxRankTips", "ID_ExclusiveRank_MaxRank"},
      lblRankPropTitle{this, "lblRankPropTitle", "ID_Keepsake_RankPropTitle"},
      lblUpRankCostTitle{this, "lblUpRankCostTitle", "ID_ExclusiveStar_CostTitlel"};
  GUIGrid<GrownLine> grdRankProp{this, "grdRankProp", "prefabRankPropertyItem"};
  Node goCost{this, "goCost"};
  Click btnUp{this, "btnUp", &ExclusiveRankSubUILogic::OnUp, "ID_KeepsakeStronger_BtnUpRank"},
      btnPropertys{this, "btnPropertys", &ExclusiveRankSubUILogic::OnPropertys, "ID_ExclusiveRank_PropertyShow"};

  Node prefabPnlPropertys{this, "prefabPnlPropertys"};
  Click btnPnlPropertyClose{this, "btnPnlPropertyClose", &ExclusiveRankSubUILogic::ClosePropertys};
  GUIGrid<RankPropertyItem> grdProperty{this, "grdProperty", "prefabPropertyItem"};

  Node prefabPnlUpSuccess{this, "prefabPnlUpSuccess"};
  Click goMask{this, "prefabPnlUpSuccess/goMask", &ExclusiveRankSubUILogic::CloseSuccess};
  Child<Label> lblPropTitle{this, "prefabPnlUpSuccess/lblPropTitle", "ID_ExclusiveRank_NewOneProp"};
  // Holds one gain at a time; lblPropTitle is shown with it just for a new property.
  Slot<GrownLine> mGain{this, "prefabPnlUpSuccess/Gain"};
  Ref<TKeepsake> mBefore;   // the last step; none: nothing is marked
};
