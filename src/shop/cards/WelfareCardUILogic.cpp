// Leads to each card.
#include "shop/cards/WelfareCardUILogic.h"

#include "ui/common/QuickUI.h"

// Registers the jumps that open the card hub on a chosen tab, and supplies its tab list, which can
// grow but never shrink.
const TemplateOf<WelfareCardUILogic> kTemplate{"WelfareCardFrame"};

template <WELFARE_TAG tab>
static void OpenAt(const Any&) {
  Open<WelfareCardUILogic>(WelfarePage{tab});
}
const QuickUI::Jump kJumps[]{{QuiickUI_ZhouKa, OpenAt<NEWWELFARE>},
                             {QuiickUI_XinShouKa, OpenAt<FOREVERCARD>},
                             {QuiickUI_ChengYuanKa, OpenAt<NEWWELFARE1>}};

List<int> WelfareCardUILogic::Tabs() {
  // New tabs go to the end, so the others keep their places.
  for (const int tab : WelfareCardTabs())
    if (!mKnown.Contains(tab)) mKnown.push_back(tab);
  return mKnown;
}
