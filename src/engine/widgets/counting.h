// Numbers that grow run up to their new value, in the picture.
#pragma once
#include <string>

struct Counting {
  enum class Way { No, Growth, FromZero };   // FromZero: anew whenever it comes into view
  Way way = Way::No;
  std::string Show(const std::string& text);   // at this moment

 private:
  std::string mFrom, mTo;
  double mSince = -1000, mSeen = -1000;
};

// Of two texts that differ in one number, which grows from the first to the second; an empty first one counts as 0. Any
// others: the second.
std::string CountedBetween(const std::string& from, const std::string& to, float part);
