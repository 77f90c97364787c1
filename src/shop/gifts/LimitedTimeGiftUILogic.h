// Pops up with each new gift that is on offer for a short time, and once with what newcomers can buy at once.
#pragma once
#include "handlers/shops/limited_gifts.h"
#include "ui/framework/screen.h"

class LimitedTimeGift;
class StraightUpWelfare;

class LimitedTimeGiftUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the first gift of GiftInfoQueue
  void ShowUI(const Any& param) override;
  void OnClose() override;   // the next one follows

 private:
  void ShowGift();
  void OnGifts();   // this one was bought, or is over
  Page<LimitedTimeGift> mGiftPage{this, "Page"};
  Page<StraightUpWelfare> mWelfarePage{this, "Page"};
  Click mClose{this, "Close", &LimitedTimeGiftUILogic::OnClose},
      mCloseButton{this, "CloseButton", &LimitedTimeGiftUILogic::OnClose};
  WhileShown mGifts{this, &LimitedTimeGiftUILogic::OnGifts, OnDelegateReceiveGIFT_LISTSuccess,
                    OnDelegateReceiveGIFT_BUYSuccess};
  int mGift = 0;
};
