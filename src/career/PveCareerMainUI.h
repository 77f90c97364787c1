// The career: a chart with stages, and the chosen one below it. It knows which one that is; its parts show it.
#pragma once
#include "career/chart/MapCareerArean.h"
#include "career/rewards/PveCarrerRankPanel.h"
#include "career/rewards/StageReward.h"
#include "career/stage/MapCareerInfo.h"
#include "career/stage/PVECarrerSelectShipUILogic.h"
#include "career/stage/PveCarrerShipPanel.h"
#include "handlers/career/career.h"
#include "handlers/items/items.h"

// Joins the chart, the stage's details, the rewards and the pages above them into one screen, and
// leads the server's news to them. The shared state is mCurMapPoint: parts report a choice through
// ChageMapPoint, which stores it and hands it round. An answer with stages makes the chart choose
// anew, updates of progress reload the details and rewards only, and a newly opened sea matters
// just while the chart has none.
class PveCareerMainUI : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override { mStageReward->OnUpdate(); }
  void OnClose() override;
  void ChageMapPoint(const Row<StdCampaignCheckPoint>& stage);
  void ShowPVESelectedView();
  void ShowPVEShipInfoPanel(const PveCarrerOpenShipParam& param);
  void UpdateMineSelected() { mMapCarrerInfo->UpdateMine(); }

 private:
  // The chart answers this with a call of ChageMapPoint if it has a current stage, so mCurMapPoint
  // may be another one afterwards.
  void ReciveCarrerInfo() { mMapCarrerArean->RefershUI(true); }
  void ReciveCarrerInfoUpdate();
  void ReciveUnLockInfoMessage();
  void OnHelp();
  void OnRank();

  Click mClose{this, "CloseButton", &PveCareerMainUI::OnClose}, mHelp{this, "HelpButton", &PveCareerMainUI::OnHelp},
      mRank{this, "RankButton", &PveCareerMainUI::OnRank};
  Part<MapCareerArean> mMapCarrerArean{this, "MapCareerArean"};
  Part<MapCareerInfo> mMapCarrerInfo{this, "MapCareerInfo"};
  Slot<StageReward> mStageReward{this, "."};
  Page<PVECarrerSelectShipUILogic> mSelectShip{this, "CenterAnchor"};
  Page<PveCarrerShipPanel> mShipPanel{this, "CenterAnchor"};
  Page<PveCarrerRankPanel> mRankPanel{this, "CenterAnchor"};
  WhileShown mInfo{this, &PveCareerMainUI::ReciveCarrerInfo, OnDelegateRecivePVECarrerInfo};
  WhileShown mUpdates{this, &PveCareerMainUI::ReciveCarrerInfoUpdate, OnDelegateRecivePVECarrerUpdateInfo,
                      OnDelegateRecivePVECarrerBossTimes, OnReceiveStorageUpdate};
  WhileShown mSeas{this, &PveCareerMainUI::ReciveUnLockInfoMessage, OnDelegateRecivePVECarrerSeaUnLock};
  // Empty from OnOpen until a stage is reported. Handlers that can run before that test it first.
  Row<StdCampaignCheckPoint> mCurMapPoint;
};
