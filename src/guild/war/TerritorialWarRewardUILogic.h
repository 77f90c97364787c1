// What a sea yields to the fleet that holds it, and each day to its members.
#pragma once
#include "guild/war/WarHead.h"
#include "guild/war/WarPage.h"
#include "ui/cells/SimpleItemBase.h"

// Binds the widgets of the reward page: a clock, the target, explanatory texts, three prize grids
// and three buttons. ShowUI asks the server for the reward, and the delegates in mNews bring the
// page to ReloadDatas. The clock runs separately through OnUpdate.
class TerritorialWarRewardUILogic : public WarPage {
 public:
  TerritorialWarRewardUILogic();
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override { mTime->UpdataTime(); }

 private:
  void OnClickReceive();
  void OnClickReady();
  void OnClickRank();

  Slot<TerritorialWarTime> mTime{this, "Time"};
  Slot<TerritorialWarTarget> mTarget{this, "Target"};
  Child<Label> mNext{this, "NextTargetTitle", "ID_TerritorialWar_NextDefense"},
      mExplain{this, "ExplainTitle", "ID_TerritorialwatersExplain"}, mDesc{this, "ExplainDesc"},
      mSkill{this, "SkillDesc"}, mFleetTitle{this, "RewardTitle", "ID_TerritorialWarFleetAward"},
      mFleetDesc{this, "AwardDesc", "ID_TerritorialWarAwardDesc"},
      mDailyTitle{this, "AddRewardTitle", "ID_TerritorialWarEveryDayAward"};
  // The first two grids show the upper and lower parts of the fleet's reward, and the third shows
  // the member's own daily prizes.
  GUIGrid<SimpleItemBase> mFleetBaseItemAwardList{this, "BaseAwardGrid", "BaseAwardItem"},
      mFleetItemAwardList{this, "AwardGrid", "AwardItem"}, mMyItemAwardList{this, "AddAwardGrid", "AddAwardItem"};
  // The text given to mReceive here is only its first one: ReloadDatas sets it again according to
  // whether today's reward is taken.
  Click mReady{this, "ReadyButton", &TerritorialWarRewardUILogic::OnClickReady, "ID_TerritorialWar_ReadyButton"},
      mRank{this, "GoToButton", &TerritorialWarRewardUILogic::OnClickRank, "ID_TerritorialWar_RankButton"},
      mReceive{this, "ReceiveButton", &TerritorialWarRewardUILogic::OnClickReceive, "ID_Receive"};
  // Listens for the claim as well as for the reward, so the button can change to its finished
  // state while the page stays open.
  WhileShown mNews{this, &TerritorialWarRewardUILogic::ReloadDatas, OnDelegateOnReceiveClanWarsReward,
                   OnDelegateOnReceiveClanWarsGetReward};
};
