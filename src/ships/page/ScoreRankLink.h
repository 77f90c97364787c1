// A ship's place among the strongest of her type, where the player has entered her, and the way out; else the way
// there.
#pragma once
#include "handlers/matches/rankings.h"
#include "handlers/ships/fight_capacity.h"
#include "ui/framework/gui_grid.h"

class AWarship;

class ScoreRankLink : public GUIGridCell {
 public:
  void AskAnew() { mShip = 0; }   // the page has been opened
  void Show(const AWarship& ship, bool isOffered);

 private:
  void Ask();
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer);
  void Draw();
  void OnClickShipScoreRankUp();
  void OnClickScoreRankQuickUI();

  Click mRanked{this, "ShipScoreRankUp", &ScoreRankLink::OnClickShipScoreRankUp};
  Click mJoin{this, "ShipScoreRankDown", &ScoreRankLink::OnClickScoreRankQuickUI, "ID_zhanlipaihang001"};
  WhileShown mRankings{this, &ScoreRankLink::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData};
  WhileShown mWithdrawn{this, &ScoreRankLink::Ask, OnReceiveShipEnterRank};
  std::uint32_t mShip = 0;   // that was asked for
  int mType = 0;
  bool mIsOffered = false, mIsEntered = false;
};
