// The tabs of the two welfare screens, WelfareUILogic and WelfareCardUILogic: which are there, and which have news.
#pragma once
#include "engine/lang/list.h"

enum WELFARE_TAG {
  FIRSTRECHARGE = 1,
  FOREVERCARD,
  MONTHCARD,
  NEWWELFARE,
  SUBCRIPTION,
  FUND,
  NEWWELFARE1,
  DAILYRECHARGE
};

struct WelfarePage {   // where either screen opens
  WELFARE_TAG tag = FIRSTRECHARGE;
  int param = 0;   // which fund
  bool operator==(const WelfarePage&) const = default;
};

inline namespace GlobalDatas {
List<int> WelfareTabs();        // of the first screen, in their order
List<int> WelfareCardTabs();    // of the second
bool HasFirstRechargeOffer();   // this role was made in time for it
bool IsDailyRechargeOpen();
bool HasWelfareTabNews(int tab);
bool IsWelfareCardRunning(int tab);   // or it is a bargain for now
}
