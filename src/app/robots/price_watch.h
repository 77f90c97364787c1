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
  void OnLobbyIsBack();
  void Compare();
  bool Stood(const List<std::int64_t>& parts) const;   // alone or together

  struct Look {
    std::string button;
    std::set<std::int64_t> numbers;   // that could be read
  };
  struct Payment {
    List<std::int64_t> parts;   // one price may be taken in several
    std::string button;
    int touches = 0;   // since its first part: the others may be on their way
  };
  List<Look> mLooks;                // the latest last: a price may stand in front of a question
  Dict<int, std::int64_t> mPurse;   // by ECurrencyType
  Dict<int, Payment> mPaid;         // what isn't explained yet
  double mLogin = 0;                // seconds
};
