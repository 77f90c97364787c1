// The strongest ships of one type: each captain enters one of his.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "rankings/RankUIBase.h"

class ShipScoreRankLogic : public RankUIBase {
 public:
  using RankUIBase::RankUIBase;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  bool IsListed(const RankRow& row) const override { return row.value1 > 0; }   // 0: no ship was entered
  void OnScores();
  void OnAnswer(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP_SELECT& answer);
  void KeepScoreCurrent();
  void OnClickAddShip();
  std::uint32_t EnteredShip() const;   // 0: none

  Click mAddShipButton{this, "AddShip", &ShipScoreRankLogic::OnClickAddShip, "ID_WarshipRank005"};
  Child<Label> mEntered{this, "EnteredShip"};
  WhileShown mScores{this, &ShipScoreRankLogic::OnScores, OnDelegateReceiveMessageShipFightLIST};
  WhileShown mAnswers{this, &ShipScoreRankLogic::OnAnswer, OnReceiveShipEnterRank};
  List<std::uint32_t> mWarshipIds;   // that may enter
  bool mKnowsScores = false, mHasRenewed = false;
};
