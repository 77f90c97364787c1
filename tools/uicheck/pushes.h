// Opens and closes the client's screens again and again, with a player who is logged in.
#pragma once
#include <functional>

#include "engine/lang.h"

struct PushReport {
  int screens = 0;
  List<std::string> withoutOpener;   // left out: they can't be opened without anything
  List<std::string> faults;          // what failed, what stayed on the stack, objects and memory that grew in number
};
struct Share {   // every so many-th screen
  int first = 1, of = 1;
};
// All registered screens that are built, or those whose names contain one of the parts.
// `shown` is called while one is open, for its picture.
PushReport PushScreens(const List<std::string>& names, int rounds,
                       std::function<void(const std::string& name)> shown = {}, Share share = {});
void PourNoise(int frames);   // while a screen is shown: any messages, three a frame. Then the player logs in again
