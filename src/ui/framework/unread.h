// For screens that tell what the player has got. If a battle begins before he has closed one, it opens again after it.
#pragma once
#include "engine/lang.h"

class Unread {
 public:
  virtual ~Unread() = default;
  virtual List<Any> ToTellAgain(const Any& param) const { return {param}; }   // with what it is pushed then
};
