// Draws what the server has told of it.
#include "shop/welfare/WelfareSubscription.h"

#include "data/global/activities/funds.h"
#include "engine/lang/localise.h"
#include "handlers/shops/subscription.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "shop/welfare/WelfareHub.h"
#include "ui/cells/prizes.h"
#include "ui/common/help.h"

// Draws the subscription's state and its reward from what Funds holds, and changes nothing there
// itself. The draw button is enabled only while a reward waits, and its handler relies on that
// when it reads the reward's index.
const TemplateOf<WelfareSubscription> kTemplate{"WelfareFrameSub/Subscription"};
const WelfareTab kTab{SUBCRIPTION, "ID_FuLi_DingYue_Ship", typeid(WelfareSubscription)};

void WelfareSubscription::ReloadDatas() {
  // The values of the reward's status: 0 waits, 1 is taken.
  enum { Waits, Taken };
  const Funds& store = Datas<Funds>();
  // Tested one by one, so a status that is neither 1 nor 0 hides both nodes.
  mSubed.SetActive(store.mSubcriptionStatus == 1);
  mUnSub.SetActive(store.mSubcriptionStatus == 0);
  const auto reward = store.mSubcriptionReward;
  List<CostItem> prizes;
  if (reward)
    for (const auto& prize : reward->list) prizes.push_back({int(prize->item), int(prize->num)});
  ShowPrizes(mItems, prizes);
  // Without a reward the caption is the one for receiving, but the next line locks the button.
  mDrawButton.SetText(Localise(reward && reward->status == Taken ? "ID_Task_StatusFinished" : "ID_Receive"));
  mDrawButton->isEnabled = reward && reward->status == Waits;
}
void WelfareSubscription::OnClickSubDrawButton() {
  SendToServerSubcriptionGetReward(Datas<Funds>().mSubcriptionReward->index);
}
void WelfareSubscription::OnClickSubHelpButton() { ShowHelp("ID_FuLi_DingYue_HelpInfo", "ID_FuLi_DingYue_HelpTitle"); }
