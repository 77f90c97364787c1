// The race's page: what happens now, what there is to win, and the way in.
#pragma once
#include "handlers/matches/battle_peaks.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/cells/VIPItem.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"

namespace PROTO_INDIVIDUAL_RACE {
struct TRankRole;
}
namespace PROTO_RANKING {
struct TRankRewardData;
}

// The screen stays open under two overlays, the winners' list and the sign-up question, which are
// nodes of the same screen and are shown or hidden with SetActive. Opening and closing it goes
// with a message to the server, and while it is shown four kinds of news lead to ReloadDatas, so a
// reload can come while an overlay is up.
class BattlePeaksUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  using Winners = List<Ref<PROTO_INDIVIDUAL_RACE::TRankRole>>;
  // One cell of mTiers. It holds its own range of places, so a click on its winners' link knows
  // which tier was meant without asking the grid.
  struct RewardTier : GUIGridCell {
    void Show(const PROTO_RANKING::TRankRewardData& tier);
    void OnClickChaKanMingDan();
    int mBest = 0, mWorst = 0;   // places
    Child<Label> mMingCiLabel{this, "MingCiLabel"},
        mChaKanMingDan{this, "ChaKanMingDan", "ID_BattlePeaksReady_DianJiChaKanMingDan"};
    // Shares the node "ChaKanMingDan" with the label above: the label writes the text and this one
    // takes the click. Renaming the node in the layout means changing both.
    Click mWinnersLink{this, "ChaKanMingDan", &RewardTier::OnClickChaKanMingDan};
    GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  struct Winner : GUIGridCell {
    Slot<VIPItem> mVip{this, "VIPPanel"};
    Child<Label> mName{this, "NameLabel"}, mServer{this, "ServerNameLabel"};
  };
  void UpdateGameStatusLabel();
  void UpdateDJSLabel();
  void UpdateNRLabel();
  void UpdateBottomButton();
  void UpdateRewardList();
  void ShowBaoMingDiaLog();
  void ShowRankView(const std::string& places, const Winners& winners);
  void OnClickBuyButton();
  void OnClickBaoMingOK();
  void OnClickBaoMingCancel() { mBaoMingDiaLog.SetActive(false); }
  void OnClickRankViewBack() { mRankView.SetActive(false); }

  Click mCloseButton{this, "CloseButton", &BattlePeaksUILogic::OnClose};
  Child<Label> mTitle{this, "TitleLabel", "ID_TopBattle_title"}, mXinYongLabel{this, "XinYongLabel"};
  Child<Sprite> mMessageTitleSprite{this, "MessageTitleSprite"}, mButtonFace{this, "BuyButton/Background"};
  Child<Label> mMessageStateLabel{this, "MessageStateLabel"}, mBaoMingTimeLabel{this, "BaoMingTimeLabel"},
      mMessageNRLabel{this, "MessageNRLabel"}, mButtonText{this, "BuyButton/TEXTLabel"},
      mJiangLiLabel{this, "JiangLiLabel", "ID_BattlePeaksReady_JiangLiBiaoTi"};
  GUIGrid<RewardTier> mTiers{this, "PropertyGrid", "TemplateItem"};
  Click mBuyButton{this, "BuyButton", &BattlePeaksUILogic::OnClickBuyButton};

  Node mRankView{this, "RankView"}, mBaoMingDiaLog{this, "BaoMingDiaLog"};
  // Kept as a callback so that OK answers for the race the question was asked about, even if a
  // reload has brought other data since.
  Callback mSignUp;   // for the race whose price is shown
  Child<Label> mRankTitle{this, "ServerNameTitleLabel"};
  GUIGrid<Winner> mWinners{this, "RankGrid", "TemplateRankItem"};
  Click mRankBack{this, "RankView/Background", &BattlePeaksUILogic::OnClickRankViewBack};
  Child<Label> mQuestion{this, "BaoMingDiaLog/Title"};
  GUIGrid<TaskItemContentItem> mCosts{this, "DiaLogGrid", "DiaLogItem1"};
  Click mOkButton{this, "BaoMingDiaLog/OKButton", &BattlePeaksUILogic::OnClickBaoMingOK, "ID_OK"},
      mCancelButton{this, "BaoMingDiaLog/CancelButton", &BattlePeaksUILogic::OnClickBaoMingCancel, "ID_Cancel"};

  ToldWhileShown mOpen{this, SendToBattlePeaksOpen, SendToBattlePeaksClose};
  // The four delegates share one handler without a hint of which one fired, so ReloadDatas can't
  // assume that just one part has changed.
  WhileShown mNews{this,
                   &BattlePeaksUILogic::ReloadDatas,
                   OnDelegateReceiveBattlePeaks_CreditChange,
                   OnDelegateReceiveBattlePeaks_INDIVIDUAL,
                   OnDelegateReceiveBattlePeaks_RANKUPDATE,
                   OnDelegateReceiveBattlePeaks_UpdateLogList};
};
