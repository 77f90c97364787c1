// Holds the page that the gifts' screen has too.
#include "shop/daily/DailyRechargeUILogic.h"

#include "messages/WARSHIP.h"

// Stacks the daily packs page on a screen as its sub-window, and clears that stack when the screen
// hides.
const TemplateOf<DailyRechargeUILogic> kTemplate{"DailyRechargeFrame"};

void DailyRechargeUILogic::ShowUI(const Any& param) {
  using namespace WARSHIP;
  PopAllUI();
  Screen::ShowUI(param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  PushUIBase(&*mPage);
}
void DailyRechargeUILogic::HideUI() {
  PopAllUI();
  Screen::HideUI();
}
void DailyRechargeUILogic::OnClose() {
  // The screen itself closes only when no window is left on the page.
  const auto window = mPage->GetSubTopUI();
  window ? window->OnClose() : Close();
}
