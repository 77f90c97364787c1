/*
 * Holds the prize of a draw back for a moment and then shows it as a toast, unless a toast that
 * carries an item has come since the draw began.
 */
#include "ui/common/rewards/PrizeNews.h"

#include "core/game_manager.h"
#include "core/timers.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "tables/StdItem_Stuff.h"

void PrizeNews::Begin() {
  // A prize still waiting from the last draw is settled first, while mIsTold still speaks of that
  // draw.
  TellNow();
  mIsTold = false;
}
void PrizeNews::Tell(int item, int count) {
  constexpr float kPatience = 0.6f;   // some servers give it once the light stands
  mPrize = ItemToastData{.itemId = item, .mNumber = count};
  GameManager::TimeManager().RegisteTime(kPatience, {this, &PrizeNews::TellNow});
}
void PrizeNews::TellNow() {
  // Taking the prize out means that a timer which comes later finds nothing to repeat.
  const auto prize = std::exchange(mPrize, nullptr);
  const auto item = prize && !mIsTold ? FindMetaData<StdItem_Stuff>(prize->itemId) : Row<StdItem_Stuff>();
  if (item)
    ShowToast({.mDesc = Localise("ID_Info_GainStuff", item->item_name, prize->mNumber),
               .mMsgType = Positive,
               .mItemToastData = prize});
}
