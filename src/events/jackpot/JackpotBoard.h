// The jackpot: ten prizes round a pool that all captains fill. A light runs past them; one of them is the pool itself.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/activities/jackpot.h"
#include "ui/cells/PrizeCell.h"
#include "ui/framework/screen.h"

struct StdJackpotActivity;
struct StdJackpotItem;
struct StdJackpotRewardEx;
namespace PROTO_JACKPOT {
struct TJackpotItem;
}

inline namespace GlobalDatas {
struct JackPotData;
}
std::string TopWinner(const JackPotData& jackpot);   // and what he won; or that nobody has yet

class JackpotBoard : public Screen {
 public:
  void ShowJackpot(std::uint32_t activity);
  void HideUI() override;
  void ReloadDatas() override;
  bool CloseWindow();   // false: none was open

 private:
  static constexpr int kPrizes = 10;
  struct Prize : GUIGridCell {
    void Show(const PROTO_JACKPOT::TJackpotItem& prize);
    Slot<PrizeCell> mItem{this, "Item"};
    Node mPool{this, "Pool"}, mGreat{this, "Great"}, mLight{this, "Light"};
    Child<Label> mPoolName{this, "Pool/Name", "ID_JACKPOT_JJ_name"};
  };
  struct Box : GUIGridCell {   // for so many draws
    void Show(const StdJackpotRewardEx& reward);
    void OnClick();
    int mReward = 0;
    bool mIsDue = false;
    Slot<PrizeCell> mItem{this, "Item"};
    Child<Label> mCount{this, "Count"};
    Node mDot{this, "RedPoint"};
    Click mClick{this, ".", &Box::OnClick};
  };
  struct Winner : GUIGridCell {
    Child<Label> mName{this, "Name"}, mPrize{this, "Prize"}, mTier{this, "Tier"};
  };
  Row<StdJackpotActivity> Rules() const;
  bool IsRunning() const { return mRun && !mRun->IsOver(); }
  void ShowPool();
  void ShowPrice();
  void ShowWinners();
  void OnDraw();
  void OnHit(const PROTO_JACKPOT::TSM_JACKPOT_HIT& hit);
  void Light(int place);
  Routine Run(int place, Row<StdJackpotItem> prize);

  std::uint32_t mActivity = 0;   // 0: none is on
  std::optional<Routine> mRun;   // the light
  Child<Label> mPool{this, "PoolNum"}, mLuck{this, "Luck"};
  Child<Texture> mPoolPicture{this, "PoolPicture"}, mPoolIcon{this, "PoolIcon"};
  Child<ProgressBar> mLuckBar{this, "LuckBar"};
  GUIGrid<Prize> mPrizes{this, "Prizes", "Prize"};
  GUIGrid<Box> mBoxes{this, "Boxes", "Box"};
  Child<Label> mTop{this, "TopRole"};
  GUIGrid<Winner> mWinners{this, "Winners", "Winner"};
  Click mDraw{this, "DrawButton", &JackpotBoard::OnDraw, "ID_Lottery_Darw"};
  Child<Label> mPrice{this, "DrawPrice"};
  Child<Texture> mPriceIcon{this, "DrawIcon"};
  std::string mRead;        // what a draw costs
  Node mWon{this, "Won"};   // the pool
  Child<Label> mWonTitle{this, "WonTitle", "ID_JACKPOT_JJ_name"}, mWonNum{this, "WonNum"};
  Click mWonButton{this, "WonButton", [this] { mWon.SetActive(false); }, "ID_OK"};
  WhileShown mChanges{this, &JackpotBoard::ReloadDatas, OnJackpotChange};
  WhileShown mHits{this, &JackpotBoard::OnHit, OnJackpotHit};
};
