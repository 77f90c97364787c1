// The jumps that only open a screen, by its name. Others stand beside their screens (QuickUI::Jump), and go first.
#pragma once
#include "ui/framework/screen.h"

struct Road {
  using Parameter = Any (*)(const Any& argument, int number);
  int key;   // QuickUIType
  const char* screen;
  Parameter parameter = nullptr;
  int number = 0;
  bool (*mayOpen)() = nullptr;
  void Go(const Any& argument) const;
};
const Road* FindRoad(int key);
