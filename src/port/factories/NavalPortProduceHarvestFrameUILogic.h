// What a factory has finished, one harvest after the other. The parameter is the building:
//   OpenByName("NavalPortProduceHarvestFrameUILogic", BING_GONG_CHANG);
#pragma once
#include "ui/cells/TaskItemContentItem.h"
#include "ui/common/PopUp.h"

class NavalPortProduceHarvestFrameUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override { OnClickOkButton(); }

 private:
  struct ProduceHarvestItem : TaskItemContentItem {
    Child<Label> mSourceDesc{this, "SourceDesc"};
  };
  struct Gain {
    int itemId = 0, count = 0;
    bool isExtra = false;
  };
  List<Gain> Gains() const;   // of the harvest that comes first
  void OnClickOkButton();

  Child<Label> mGetItemsLabel{this, "GetItemsLabel"};
  GUIGrid<ProduceHarvestItem> mRewardGrid{this, "RewardGrid", "RewardItem"};
  Click mOKButton{this, "OKButton", &NavalPortProduceHarvestFrameUILogic::OnClickOkButton, "ID_OK"};
  int mBuildId = 0;
};
