// What a draw has brought is told once: by the server that gives it, or else by the page whose light stands on it.
#pragma once
#include "core/doors/toasts.h"

class PrizeNews : public Tracked {
 public:
  PrizeNews() { OnToast += {this, &PrizeNews::OnGain}; }
  void Begin();                     // a draw
  void Tell(int item, int count);   // in a moment, unless the server has

 private:
  void OnGain(const ToastData& toast) { mIsTold |= bool(toast.mItemToastData); }
  void TellNow();
  bool mIsTold = false;
  Ref<ItemToastData> mPrize;   // that nobody has told of yet
};
