// All that the player has just received, on one panel.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/cells/GainedItem.h"
#include "ui/common/rewards/RewardPanel.h"
#include "ui/common/rewards/reward_list.h"
#include "ui/framework/unread.h"

class ItemToastUILogic : public RewardPanel, public Unread {
 public:
  void SetIsheap(bool bIsheap) { mbIsheap = bIsheap; }
  void ShowUI(const Any& param) override;          // a List<ToastData>
  void OnPushedAgain(const Any& param) override;   // they join those that are shown
  void HideUI() override;
  void OnClose() override;
  List<Any> ToTellAgain(const Any& param) const override;

 private:
  struct ObtainToastItem : GainedItem<Common2023Item> {
    void Init() override;
    void OnTap();             // closes all, as a tap anywhere does; who holds it reads what it is for
    void Appear(int place);   // among those that come together
    void OnTeenScaleFinished();
    Node mEffect{this, "Effect"};
  };
  void ShowRewards() override;
  void End();

  GUIGrid<ObtainToastItem> mGrid{this, "RewardGrid"};
  RewardList mRewards;
  int mAppeared = 0;   // how many of them have had their entrance
  bool mbIsheap = true;
};
