// The great ship that all captains build together: gifts at the left, how far she is in the middle, what the player's
// share has earned at the right.
#pragma once
#include "engine/widgets/layout.h"
#include "handlers/activities/casting_event.h"
#include "handlers/items/items.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"

struct StdCastingWarshipsContribute;
struct StdCastingWarshipsStage;

// 10'000 stands for the finished ship.
int CommonShipProgress();   // in hundredths of a percent

// Claims and gifts go to the server and change nothing on screen at once; the events bound at the
// end of the class bring the news and redraw. ShowStage is the common way to put one stage in
// view, used by a mark, a reload and a level-up.
class CastingShipMainUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // One kind of gift, with the number held and the points it is worth; the button is off when none
  // is held.
  struct DonateItem : ItemCell {
    DonateItem();
    void Show(int itemId);
    void OnDonate();
    Child<Label> mWorth{this, "Worth"};
    Click mDonate{this, "DonateButton", &DonateItem::OnDonate, "ID_CastShip_FansHelp"};
    int mId = 0;
  };
  struct MarkItem : GUIGridCell {
    void Show(const StdCastingWarshipsStage& stage, float barWidth);
    // Goes through the screen, because the choice lives there and the other marks have to drop
    // theirs.
    void OnClick() { Owner<CastingShipMainUILogic>().ShowStage(mStage); }
    Child<Label> mPercent{this, "Percent"};
    Child<Sprite> mSign{this, "Sign"};
    Node mRedPoint{this, "RedPoint"}, mSelect{this, "Select"};
    Click mClick{this, ".", &MarkItem::OnClick};
    int mStage = 0;
  };
  struct ContributionItem : GUIGridCell {
    void Show(const StdCastingWarshipsContribute& reward);
    void OnClaim() { SendToServerGetPlayerContributeAward(mId); }
    Child<Label> mNeeded{this, "Needed"}, mFinished{this, "Finished", "ID_Task_StatusFinished"};
    GUIGrid<SimpleItemBase> mRewards{this, "Rewards", "RewardItem"};
    Click mClaim{this, "ClaimButton", &ContributionItem::OnClaim, "ID_Email_ReceiveAward"};
    // The row id that OnClaim sends; Show must have set it first.
    int mId = 0;
  };

  void ShowProgress();
  void ShowStage(int stage);
  void ShowGifts();
  // Claims the stage in view; ShowStage enables the button when IsStageDue holds for it.
  void OnClaimStage() { SendToServerGetStageAward(mStage); }
  void OnClickHelp();
  void OnClickRank();
  void OnStageLevelUp(const PROTO_CASTING_WARSHIPS::TSM_STAGE_LEVEL_UP& news);

  // 0 until the first ShowStage after opening. A reload keeps any other value, so the player's
  // choice survives the server's updates.
  int mStage = 0;   // whose reward is shown
  Child<Label> mTitle{this, "Title", "ID_CastingShip"}, mPercent{this, "ProgressValue"}, mOwn{this, "OwnValue"},
      mOwnLabel{this, "OwnLabel", "ID_Guild_Contribution"}, mStageName{this, "StageName"}, mLeast{this, "LeastValue"},
      mLeastLabel{this, "LeastLabel", "ID_CastingShip_LowestContribute"},
      mFinished{this, "Stage/Finished", "ID_Task_StatusFinished"};
  Child<ProgressBar> mProgress{this, "Progress"};
  Child<Panel> mBuilt{this, "Built"};   // as much of her as is done
  // Its full size is the measure for the clip of mBuilt, so it must not shrink with the progress.
  Child<Texture> mBuiltPicture{this, "Built/Ship"};
  GUIGrid<MarkItem> mMarks{this, "Marks"};
  GUIGrid<SimpleItemBase> mStageRewards{this, "StageRewards", "RewardItem"};
  GUIGrid<DonateItem> mGifts{this, "Gifts"};
  GUIGrid<ContributionItem> mOwnRewards{this, "OwnRewards"};
  Node mEffect{this, "StageUp"};
  Click mClaimStage{this, "ClaimStageButton", &CastingShipMainUILogic::OnClaimStage, "ID_Email_ReceiveAward"};
  Click mHelp{this, "HelpButton", &CastingShipMainUILogic::OnClickHelp};
  Click mRank{this, "RankButton", &CastingShipMainUILogic::OnClickRank};
  Click mCloseButton{this, "CloseButton", &CastingShipMainUILogic::Close};
  WhileShown mState{this, &CastingShipMainUILogic::ReloadDatas, OnDelegateReceiveTotalContribute,
                    OnDelegateReceiveOwnContribute, OnDelegateReceiveAwardRecord};
  // A change in the storage touches the gifts alone, so the stages and rewards are left as they
  // are.
  WhileShown mStore{this, &CastingShipMainUILogic::ShowGifts, OnReceiveStorageUpdate};
  WhileShown mStageUp{this, &CastingShipMainUILogic::OnStageLevelUp, OnDelegateReceiveStageLevelUp};
  // The counterpart of SendToServerOpenUI, which ShowUI sends itself; hence no call for the
  // showing side.
  ToldWhileShown mClosed{this, nullptr, SendToServerCloseUI};
};
