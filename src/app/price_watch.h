// Money that leaves the purse must have stood on the screen before: the log tells each price that nobody was told.
#pragma once
#include <set>

#include "engine/lang.h"

class PriceWatch : public Tracked {
 public:
  PriceWatch();
  void Press(const std::string& button);   // before it goes down

 private:
  void OnChange();
  void Compare() const;

  struct Look {
    std::string button;
    std::set<std::int64_t> numbers;   // that could be read
  };
  List<Look> mLooks;                     // the latest last: a price may stand in front of a question
  Dict<int, std::int64_t> mPurse;        // by ECurrencyType
  Dict<int, List<std::int64_t>> mPaid;   // since the last press: one price may be taken in parts
  double mLogin = 0;                     // seconds
};
