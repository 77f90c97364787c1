// What the boxes of a layer and of the next one bring: to each who fought, and to the guild.
#pragma once
#include "guild/GuildDialog.h"
#include "ui/cells/SimpleItemBase.h"

class GuildBossAwardUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the first box
  void ReloadDatas() override;

 private:
  struct GuildBossAwardItem : GUIGridCell {
    void UpdateInfo(int box);
    Child<Texture> mBoxTex{this, "Icon"};
    Child<Label> mBoxName{this, "BoxName"};
    GUIGrid<SimpleItemBase> mPersonalAward{this, "PRewardGrid", "PRewardItem"};
    GUIGrid<SimpleItemBase> mFleetAward{this, "FRewardGrid", "FRewardItem"};
  };
  GUIGrid<GuildBossAwardItem> mBoxes{this, "NomalGrid", "NomalItem"};
  Click mCloseButton{this, "CloseButton", &GuildBossAwardUILogic::OnClose};
  int mStdFleetBossLayerAwardID = 0;
};
