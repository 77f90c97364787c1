/*
 * Keeps one drawn prize until it is told, and listens to OnToast for word that the server has told
 * it already. AwaitPrize begins a draw, KeepPrize stores its result, and TellPrize starts a short
 * wait that ends in TellNow. They share sAwaited, so AwaitPrize must come first: called after
 * KeepPrize, it would tell a prize at once that nobody has told.
 */
#include "ui/common/rewards/prize_news.h"

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/ui_base.h"

namespace {
struct Awaited : Tracked {   // its page may have gone before it is told
  Awaited() { OnToast += {this, &Awaited::OnGain}; }
  void OnGain(const ToastData& toast) { isTold |= bool(toast.mItemToastData); }
  bool isTold = false;
  Ref<ItemToastData> prize;   // that nobody has told of yet
} sAwaited;
}

static void TellNow() {
  // Emptied before anything else, so a second call finds no prize and stays silent.
  const auto prize = std::exchange(sAwaited.prize, nullptr);
  const auto item = prize && !sAwaited.isTold ? FindMetaData<StdItem_Stuff>(prize->itemId) : Row<StdItem_Stuff>();
  if (!item) return;
  const ToastData news{.mDesc = Localise("ID_Info_GainStuff", item->item_name, prize->mNumber),
                       .mMsgType = Positive,
                       .mTime = kToastToRead,
                       .mItemToastData = prize};
  WhenAshore([news] { ShowToast(news); });
}
void AwaitPrize() {
  TellNow();
  sAwaited.isTold = false;
}
void KeepPrize(int item, int count) { sAwaited.prize = ItemToastData{.itemId = item, .mNumber = count}; }

static Routine TellSoon(Ref<ItemToastData> prize) {
  constexpr float kPatience = 0.6f;   // some servers give it once the light stands
  co_await RealSeconds(kPatience);
  // If the prize was told or replaced during the wait, this one is no longer ours to tell.
  if (prize == sAwaited.prize) TellNow();
}
void TellPrize() {
  if (sAwaited.prize) TellSoon(sAwaited.prize);
}

Routine HoldToasts(Weak<UIBase> page, std::function<bool()> isTurning) {
  const std::function<bool()> isOver = [=] { return !page->IsVisible() || (!IsPaying() && !isTurning()); };
  SetPauseToast(true);
  co_await Until(isOver);
  SetPauseToast(false);
}
