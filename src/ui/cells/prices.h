// A price beside a button: its currency's icon, and the amount, red when the player has less.
#pragma once
#include "data/global/items/cost.h"

class Label;
class Sprite;

void ShowPrice(const Cost& cost, Label& amount, Sprite& icon);   // a step that the rules don't know says so
