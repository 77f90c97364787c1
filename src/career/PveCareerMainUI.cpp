// Hands the chosen stage to all that show it.
#include "career/PveCareerMainUI.h"

#include "data/global/career/career.h"
#include "data/global/career/stages.h"
#include "tables/StdCampaignCheckPoint.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"

// Holds the chosen stage and passes it to the chart, the rewards and the stage's details. A choice
// comes in through ChageMapPoint, whether the chart made it by itself or the player clicked. After
// OnOpen has emptied it, ShowUI leaves the choice to the chart; on a later return it keeps the
// stage, unless that is done.
const TemplateOf<PveCareerMainUI> kTemplate{"PveCareerMainFrame"};
const QuickUI::Jump kJump{QuickUI_PveCarrer, [](const Any&) {
                            SendServerPVECareerAreanUnLock();
                            Open<PveCareerMainUI>();
                          }};

// Only normal stages are ever done. Elite and boss stages stay chosen after a victory, just as the
// chart lets them be clicked again.
static bool IsDone(const StdCampaignCheckPoint& stage) { return stage.type == NormalStage && StateOf(stage).isPassed; }
void PveCareerMainUI::OnOpen(const Any&) {
  mCurMapPoint = Row<StdCampaignCheckPoint>();
  Datas<Career>().ClearShipAddDatas();
}
void PveCareerMainUI::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  Datas<Career>().DropLostShips();
  // A copy, because refreshing the chart below reports the chart's own current stage to
  // ChageMapPoint and so replaces mCurMapPoint. The last line puts the player's choice back.
  const auto chosen = mCurMapPoint;
  if (!chosen || IsDone(*chosen)) return mMapCarrerArean->ShowUI();
  ReciveCarrerInfo();
  ChageMapPoint(chosen);
}
void PveCareerMainUI::HideUI() {
  Screen::HideUI();
  if (mCurMapPoint) Datas<Career>().EndBattleId = mCurMapPoint->id;   // where he comes back to
}
void PveCareerMainUI::OnClose() {
  // The first click closes the open rewards, the next one the screen.
  if (mStageReward->IsOpen()) return mStageReward->OnHelpCloseButton();
  Close();
}

void PveCareerMainUI::ChageMapPoint(const Row<StdCampaignCheckPoint>& stage) {
  mCurMapPoint = stage;
  mRank.SetActive(stage->speedList > 0);
  mMapCarrerArean->Mark(stage->id);
  mStageReward->SetStdCampaignCheckPoint(*stage);
  mMapCarrerInfo->SetStage(stage);
}

void PveCareerMainUI::ReciveCarrerInfoUpdate() {
  if (!mCurMapPoint) return;
  // The row is the same, but the progress behind it may have changed, so both parts read it again.
  mStageReward->SetStdCampaignCheckPoint(*mCurMapPoint);
  mMapCarrerInfo->ReloadDatas();
}
void PveCareerMainUI::ReciveUnLockInfoMessage() {
  // ShowUI would drop the sea that the player is looking at, so it runs only while there is none.
  if (!mMapCarrerArean->HasArea()) mMapCarrerArean->ShowUI();
}

void PveCareerMainUI::ShowPVESelectedView() { PushUIBase(&*mSelectShip, mCurMapPoint->id); }
void PveCareerMainUI::ShowPVEShipInfoPanel(const PveCarrerOpenShipParam& param) { PushUIBase(&*mShipPanel, param); }
void PveCareerMainUI::OnHelp() { ShowHelp("ID_PVECarrer_Help"); }
void PveCareerMainUI::OnRank() {
  if (mCurMapPoint && mCurMapPoint->type == BossStage) PushUIBase(&*mRankPanel, mCurMapPoint->id);
}
