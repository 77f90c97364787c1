// The corner of a battle's screen that tells what a full screen hides: signal, clock and battery.
#pragma once
#include "engine/lang.h"

class Label;
class Sprite;

void UpdateMobleInfo(Weak<Sprite> net, Weak<Label> time, Weak<Sprite> battery);   // each may be missing
