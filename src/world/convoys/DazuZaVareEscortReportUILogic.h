// The player's convoys: how long each is still under way, and the goods of those that are home.
#pragma once
#include "ui/framework/screen.h"
#include "world/convoys/CargoCell.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TEscort;
}

class DazuZaVareEscortReportUILogic : public Screen {
 public:
  DazuZaVareEscortReportUILogic();
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Draws its goods through CargoCell::ShowCargo and writes into the mTime that it inherits.
  struct Convoy : CargoCell {
    // Keeps the record before anything else, because the UpdateTime that it ends with reads the
    // record.
    void Show(const Ref<PROTO_SOCIAL_SLG_ESCORT::TEscort>& escort);
    // Touches the time label alone, which makes it fit to run on every OnUpdate.
    void UpdateTime();
    void ClickGetReward();
    void ClickFastComplete();
    Child<Label> mPrice{this, "Price"}, mFoundOut{this, "FoundOut"};   // by raiders
    Child<Sprite> mPriceIcon{this, "PriceIcon"};
    Click mClaim{this, "RewardLabel", &Convoy::ClickGetReward, "ID_SLG_EscortRewardTips", "SLGClick"},
        mHurry{this, "FastComplete", &Convoy::ClickFastComplete, nullptr, "SLGClick"};
    // Set by Show, which has to run before UpdateTime or a click on the cell reads it.
    Ref<PROTO_SOCIAL_SLG_ESCORT::TEscort> mEscort;
  };
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_SLG_EscortingTitle"};
  GUIGrid<Convoy> mConvoys{this, "Grid", "ReportItem"};
  Click mClose{this, "CloseButton", &DazuZaVareEscortReportUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVareEscortReportUILogic::ClickHelp, nullptr, "SLGClick"};
  WhileShown mNews;
};
