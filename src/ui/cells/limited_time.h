// How long something that is only lent stays: a ship, a bonus.
#pragma once
#include <string>

std::string LimitedTimeLeft(float end);   // a time of GameTime(); in the last minute it says that it ends soon
