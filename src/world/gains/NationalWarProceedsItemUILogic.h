// What waits to be claimed from all places together.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

class NationalWarProceedsItemUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  Child<Label> mTitle{this, "Title", "ID_SlGWarkelingshouyixiangqing_biaoti"};
  GUIGrid<SimpleItemBase> mGoodsGrid{this, "GoodsGrid", "Goods"};
  Click mClose{this, "CloseButton", &NationalWarProceedsItemUILogic::OnClose};
};
