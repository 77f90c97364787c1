// The player had it already: what it became instead.
#pragma once
#include "core/callback.h"
#include "ui/cells/Common2023Item.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

class GoodsChangeUILogic : public OneByOne<PopUp> {
 public:
  struct Goods {
    int itemId = 0, count = 0;
  };
  struct Change {
    std::string title, name;   // of what the player had; the name with its colour
    Goods had;
    List<Goods> became;
    Callback then;
  };
  void OnOpen(const Any& param) override;   // a Change
  void OnClose() override;

 private:
  Child<Label> mTitleLabel{this, "TitleLabel"}, mTips{this, "Tips"};
  Slot<Common2023Item> mItemA{this, "GoodA"};
  GUIGrid<Common2023Item> listGrdItems{this, "listGrdItems", "goprefabItem"};
  Click mCloseButton{this, "CloseButton", &GoodsChangeUILogic::OnClose, "ID_OK"};
  Callback continueFunc;
};
