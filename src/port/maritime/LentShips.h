// Ships that the player lends to friends: one in each place, and a present when its time is over.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/CarrerRewardItem.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

namespace PROTO_NAVALPORT_OCEANCENTRE {
struct TSUPPORT;
}

class LentShips : public Screen {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct MaritimeAssistCell : GUIGridCell {
    void ReloadData(const Ref<PROTO_NAVALPORT_OCEANCENTRE::TSUPPORT>& support);   // none: the place is free
    void SetLocked(int level);
    void Update();
    std::int64_t Left() const;   // seconds
    void OnAction();
    void ChooseShip();
    Node mShipNode{this, "ShipNode"}, mSelectNode{this, "SeleceNode"}, mUnlockNode{this, "UnlockNode"};
    Slot<ShipFace> mFace{this, "ShipItem"};
    Child<Label> mRemainTime{this, "RemainTime"}, mUnlockLevel{this, "UnlockNode/Text"},
        mTips{this, "SeleceNode/Text", "ID_NavalPortOC_SupportRewardTips"},
        mRewardLabel{this, "RewardLabel", "ID_NavalPortOC_SupportReward"};
    Child<ProgressBar> mProgressBar{this, "ProgressBar"};
    Slot<CarrerRewardItem> mReward{this, "RewardItem"};
    Click mActionButton{this, "ActionButton", &MaritimeAssistCell::OnAction};
    Click mAddButton{this, "AddButton", &MaritimeAssistCell::ChooseShip, "ID_NavalPortOC_SupportAdd"};
    std::int64_t mStartTime = 0;   // by the servers' clock; 0: nobody is there
  };
  Child<Label> mTips1{this, "AssisTips1"}, mTips2{this, "AssisTips2", "ID_NavalPortOC_SupportPosTips"};
  GUIGrid<MaritimeAssistCell> mPlaces{this, "AssistGrid"};
};
