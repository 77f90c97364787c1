// What is in a box: what it always gives, and what it may give; the best first.
#pragma once
#include "engine/widgets/layout.h"
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"

namespace PROTO_SHOP {
struct TSM_SHOP_ALLITEM;
}

class TipsBoxUILogic : public PopUp {
 public:
  bool IsWindowUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a Ref<TSM_SHOP_ALLITEM>
  void HideUI() override;
  void Show(const PROTO_SHOP::TSM_SHOP_ALLITEM& box);

 private:
  Child<Sprite> mMainQuality{this, "BoxNameQuality"};
  Child<Texture> mMainIcon{this, "BoxIcon"};
  Child<Label> mMainName{this, "BoxName"}, mMustDesc{this, "MustDesc", "ID_Activity_CommonReward2"};
  Child<Label> mRandomDesc{this, "RandomDesc"};
  Child<Table> mTable{this, "BoxTable"};
  GUIGrid<Common2023Item> mMust{this, "MustGrid", "Item"}, mRandom{this, "RandomGrid", "Item"};
  Click mCloseButton{this, "CloseButton", &TipsBoxUILogic::Close};
};
