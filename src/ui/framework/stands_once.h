// For screens of which one is enough, as news are: while one stands on the stack, also below others, whatever is pushed
// for it next comes to its OnPushedAgain.
#pragma once

class StandsOnce {
 public:
  virtual ~StandsOnce() = default;
};
