// Asks the lobby now and then whether a table was found.
#include "minigames/cards/LandClassicMatchingWaitUI.h"

#include "core/text/durations.h"
#include "data/global/minigames/landlord.h"
#include "engine/scene/clock.h"
#include "handlers/minigames/card_lobby.h"
#include "minigames/cards/LandClassicLogic.h"

// Sets everything back, since the panel can be opened again for a later search.
void LandClassicMatchingWaitUI::OnOpen(const Any&) {
  mSeconds = 0;
  mSince = gClock.seconds;
  mMayAsk = true;
  mLblTime->text = "00:00";
}
void LandClassicMatchingWaitUI::OnUpdate() {
  constexpr int kFirstQuestion = 20, kBetween = 5, kPatience = 90;
  // Adds at most one second per update. After a stall the clock catches up step by step, so no
  // multiple of five is jumped over below.
  if (gClock.seconds - mSince <= mSeconds + 1) return;
  ++mSeconds;
  mLblTime->text = GameUtil::FormatTimerStringMinuteSecond(mSeconds);
  // Asks at 20, 25, 30 seconds and so on until FoundTable clears mMayAsk. It asks once each time,
  // because this point is reached only when mSeconds has just risen.
  if (mSeconds >= kFirstQuestion && mSeconds % kBetween == 0 && mMayAsk) OnSendToServerDDZMATCHInfo();
  // First true at 91 seconds, and only for a LandOpenType other than 0.
  if (mSeconds > kPatience && Datas<Landlord>().LandOpenType != 0) Owner<LandClassicLogic>().DDZCancelEnter();
}
// Only sends the wish. The table's DDZCancelEnter is bound to the server's answer.
void LandClassicMatchingWaitUI::OnBtnCannelMatchting() { OnSendToServerDDZCancelEnter(); }
