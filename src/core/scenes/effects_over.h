// Effects that the rules name, in the middle of a picture: no larger than it, and below the words and buttons that
// follow it.
#pragma once
#include <string>

class Widget;

namespace GameUtil {
void ShowEffectOver(const Widget& picture, const std::string& effect);   // in place of the last one; empty: none
}
