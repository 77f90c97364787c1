// Who is best with a class of ships, and the honour that each of them has earned with her.
#pragma once
#include "data/global/matches/ranking.h"
#include "handlers/matches/rankings.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"

// Opening sets up an empty Ranking for one ship. The list asks for rows through AskForRanks, the
// answer comes to OnReciveDatas, and that puts it into mRanking and redraws by ReloadDatas. What
// is on the screen is drawn from mRanking, so new data has to go in there first.
class HonorTypeRankLogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // her StdWarshipID, an int
  void ReloadDatas() override;

 private:
  // Serves both the rows of the list and the player's own line, which is drawn with isOwn set.
  struct HonorTypeRankItem : GUIGridCell {
    void Show(const Ranking::Row& row, bool isOwn);
    Child<Sprite> mGround{this, "IndexSp"}, mMedal{this, "IndexSP2"}, mHonour{this, "HonorTypeSp"};
    Child<Label> mPlace{this, "Index"}, mName{this, "Name"}, mRank{this, "Level"}, mScore{this, "Score"},
        mNoHonour{this, "Reward"}, mServer{this, "ServerName"};
  };
  void ShowRank(HonorTypeRankItem& cell, int row);
  void AskForRanks(int from);
  void OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& sheet);
  Ranking::Row OwnRow() const;

  Click mCloseButton{this, "CloseButton", &HonorTypeRankLogic::Close};
  // In the order of the sheet's labels and of a row's texts: head i gets label i.
  Child<Label> mHeads[6]{{this, "Heads/Index"},  {this, "Heads/Name"},   {this, "Heads/Level"},
                         {this, "Heads/Scocre"}, {this, "Heads/Reward"}, {this, "Heads/Server"}};
  UIListManager<HonorTypeRankItem> mRanks{this, "Grid", &HonorTypeRankLogic::ShowRank, &HonorTypeRankLogic::AskForRanks,
                                          "PanelRankItemTemp"};
  Slot<HonorTypeRankItem> mOwn{this, "Own/Row"};
  WhileShown mSheets{this, &HonorTypeRankLogic::OnReciveDatas, NetDataReceiver_Depot::OnReceiveRankDataSimple3};
  std::uint32_t mShip = 0;
  // A placeholder until OnOpen puts in the ranking for the ship.
  Ranking mRanking{0};
};
