// Leads to where the player gets more of a currency (ECurrencyType; 0 is fuel).
#pragma once
#include <string>

#include "core/callback.h"

class SceneObject;
enum TipsType : int;

namespace GameUtil {
// Where to get more: a shop, or a toast that tells.
void JumpCurrencyAcquisitionClick(int currencyType, const std::string& loc = "");
// Asks first. False when the rules know no way, and nothing was shown.
bool JumpCurrencyAcquisitionClick(int currencyType, Callback func, const std::string& loc = "");
std::string AboutCurrency(int currencyType);   // where it comes from, and what it buys
// Explains the currency beside `obj`, as long as it is held.
void JumpCurrencyAcquisitionPress(int currencyType, Weak<SceneObject> obj, bool press, const std::string& loc,
                                  TipsType tipsType);
}
