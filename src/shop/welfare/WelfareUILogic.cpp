// Who has taken the first recharge's reward, or came too late for it, sees the daily packs or the month cards first.
#include "shop/welfare/WelfareUILogic.h"

#include "data/global/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "ui/common/QuickUI.h"

const TemplateOf<WelfareUILogic> kTemplate{"WelfareFrame"};

template <WELFARE_TAG tab>
static void OpenAt(const Any&) {
  Open<WelfareUILogic>(WelfarePage{tab});
}
const QuickUI::Jump kJumps[]{{QuickUI_FirstRechanrge, OpenAt<FIRSTRECHARGE>}, {QuiickUI_YueKa, OpenAt<MONTHCARD>}};

void WelfareUILogic::OnOpen(const Any& param) {
  const auto* page = param.TryGet<WelfarePage>();
  const auto first = Datas<Cards>().mFirstRecharge;
  const bool isTaken = first && first->status == PROTO_DIAMOND::ERewardStatus_finish;
  const bool isOver = isTaken || !(HasFirstRechargeOffer() || IsFirstRewardWaiting());
  const bool wantsFirst = (page ? page->tag : mTab) == FIRSTRECHARGE;
  WelfareHub::OnOpen(wantsFirst && isOver ? Any(WelfarePage{IsDailyRechargeOpen() ? DAILYRECHARGE : MONTHCARD})
                                          : param);
}
