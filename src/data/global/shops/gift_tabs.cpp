// Reads the welfare screen's tabs.
#include "data/global/shops/gift_tabs.h"

#include "core/lookups/feature_switches.h"
#include "data/global/player/server_time.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "lobby/feature_unlocks.h"
#include "tables/Std_ALLGift_Classify.h"
using Tab = Row<Std_ALLGift_Classify>;

List<Tab> GlobalDatas::GetAllPrimaryStd_ALLGift_Classify() {
  return SortedBy(&Std_ALLGift_Classify::sort, RowsWhere<Std_ALLGift_Classify>([](const Std_ALLGift_Classify& tab) {
    return tab.PrimaryType > 0 && tab.SecondaryType == 0 && tab.ReallyID == 0 && tab.BeginShow != 0;
  }));
}
Tab GlobalDatas::GetReallyIDStd_ALLGift_Classify(int reallyId) {
  enum { kChainPack = 1 };   // TertiaryType
  const auto tabs = reallyId > 0 ? RowsWhere(&Std_ALLGift_Classify::ReallyID, reallyId) : List<Tab>();
  const auto found = Where(tabs, [](auto& tab) { return tab->TertiaryType == kChainPack; });
  return found.empty() ? Tab() : found[0];
}
bool GlobalDatas::Std_ALLGift_ClassifyIsOpen(const Tab& tab) {
  if (!tab || tab->BeginShow == 0) return false;
  return tab->BeginShow < 0 || (tab->BeginShow <= CurServerTime() && CurServerTime() <= tab->EndShow);
}
bool GlobalDatas::IsFuliOpen() {
  constexpr int kSwitch = 17, kFeature = 5007;
  return GameUtil::IsFunctionActive(kSwitch) && FunctionPreviewHelper::GetIsFunctionVisible(kFeature);
}
bool GlobalDatas::IsLiBaoMonthCardOpen() {
  enum { kMonthCard = 6 };   // TertiaryType
  const auto tabs = GetAllPrimaryStd_ALLGift_Classify();
  return std::any_of(tabs.begin(), tabs.end(), [](auto& tab) { return tab->TertiaryType == kMonthCard; });
}
