// The button of a draw: what it costs, whether it is free, and where more of that can be had. Fragment `LotteryDraw`.
//   GUIGrid<CellLotteryDrawBtn> mDraws{this, "grdDraw"};   cell.ReloadData(lottery, isSingle, draw, true);
#pragma once
#include <functional>

#include "core/callback.h"
#include "ui/cells/SimpleItemBase.h"

struct DrawPrice;
struct StdLotteryCore;

class CellLotteryDrawBtn : public GUIGridCell {
 public:
  using Draw = std::function<void(bool isSingle, std::uint32_t voucher)>;
  void ReloadData(const Row<StdLotteryCore>& lottery, bool isSingle, Draw draw, bool isWorking);
  void SetBtnText(const std::string& caption);   // empty: its own
  void Rest() { mDraw->isEnabled = false; }      // until it is filled again

 private:
  int Consume() const;   // the id of its price
  DrawPrice Price() const;
  void RefleshUI();
  void ClickDraw();
  void Buy();

  struct Part : GUIGridCell {   // of the price
    Child<Texture> mIcon{this, "goItemCost"};
    Child<Label> mCount{this, "lblNumber"};
  };
  GUIGrid<Part> mCost{this, "Cost", "Part"};
  Child<Label> mFree{this, "lblFree", "ID_Free"}, mDiscount{this, "lblDiscount?"};
  Click mDraw{this, "btnDraw", &CellLotteryDrawBtn::ClickDraw};
  Row<StdLotteryCore> mLottery;
  Draw mClickAct;
  std::string mRead;   // of the price
  bool mIsSingle = true;
};

std::string ReducedText(int before, int now);      // "100", behind what it was if that was more
std::string CostInWords(const DrawPrice& price);   // "3 Supply Orders and 1960 diamonds", and its voucher
std::string VoucherText(int item, int held);       // "调拨五折券 ×2"

// He hasn't enough for a draw. The lottery's own offer changes just enough money and goes on with the draw; without one
// he is asked, and led to where more can be had.
void OfferMoreDraws(const StdLotteryCore& lottery, const DrawPrice& price, Callback draw);
