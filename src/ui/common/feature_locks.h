// Leads to a feature, or tells the player why it is locked. Features go by their ids in StdFunctionUnlock.
#pragma once

namespace FunctionPreviewHelper {
void ShowFunciton(int functionId);   // opens it, or tells why not
void ShowFunctionLockedTips(int functionId);
bool TellRankLock(int functionId);   // true: it told that the rank is too low
}
