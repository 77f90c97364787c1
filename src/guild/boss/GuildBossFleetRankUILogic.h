// The guilds by the damage that they have done to their bosses.
#pragma once
#include "rankings/RankUIBase.h"
#include "ui/common/PopUp.h"

class GuildBossFleetRankUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  Node mRanksObj{this, "Ranks"};
  Click mCloseButton{this, "CloseButton", &GuildBossFleetRankUILogic::OnClose};
  std::unique_ptr<RankUIBase> mRanks;
};
