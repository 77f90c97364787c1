// Where the welfare screens open, WelfareUILogic and WelfareCardUILogic: each takes one of these.
#pragma once

enum WELFARE_TAG { FIRSTRECHARGE = 1, FOREVERCARD, MONTHCARD, NEWWELFARE, SUBCRIPTION, FUND, NEWWELFARE1, DAILYRECHARGE };

struct WelfarePage {
  WELFARE_TAG tag = FIRSTRECHARGE;
  int param = 0;   // which fund
  bool operator==(const WelfarePage&) const = default;
};
