// Compares the price beside a pressed button with what leaves the purse then. The log tells each difference.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class SceneObject;

class PriceWatch : public Tracked {
 public:
  PriceWatch();
  void Press(glm::vec2 point);   // before it goes down
  bool IsOpen() const;           // the servers may still take it: they know of no faster clock

 private:
  struct Price {
    int currency;   // ECurrencyType
    std::int64_t amount;
    std::string button;
  };
  static std::optional<Price> PriceBeside(const SceneObject& button, glm::vec2 point);
  void OnChange();
  void Compare();

  std::optional<Price> mPrice;             // the last that stood beside a button
  Dict<int, std::int64_t> mPurse, mPaid;   // since then
  double mPressed = 0;                     // seconds
};
