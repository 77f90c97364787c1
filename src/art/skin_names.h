// What a picture's name says about it: names are English or Chinese in Latin letters, with numbers between.
#pragma once
#include <string>
#include <string_view>

#include "engine/lang.h"

struct PictureName {
  List<std::string> words;   // lower case, without numbers: "button_hong01" gives button, hong
  int number = -1;           // the last one in the name

  bool Has(std::string_view word) const { return words.Contains(std::string(word)); }
};
PictureName ReadName(std::string_view name);
std::string IconFor(std::string_view name);          // a picture's name, or the name itself for a badge
int RarityIn(const PictureName& name);               // 0 to 4 from a colour word; -1: none
std::uint32_t StableNumber(std::string_view name);   // the same in every run
