// Keeps a bar of money true: it is drawn when it comes into view, and at each change of the purse while it is there.
//   void MoneyBar::Init() { …; WatchPurse(*mRoot, {this, &MoneyBar::UpdateGoldDiamond}); }
#pragma once
#include <string>

#include "engine/lang.h"

class SceneObject;

void WatchPurse(SceneObject& bar, const Notification<>::Method& draw);
std::string AmountText(int type);   // all that the player has of a currency, or of an item: "41,0000,0000"
