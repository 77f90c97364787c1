// What stands side by side, set apart as the player's language does.
#pragma once
#include <string>

#include "engine/lang/list.h"

std::string Enumerate(const List<std::string>& names);                     // "主炮、鱼雷", "Main gun, Torpedo"
std::string EnumerateAll(const List<std::string>& names);                  // "金币和钻石", "gold, fuel and diamonds"
std::string Labelled(const std::string& label, const std::string& text);   // "价格：30", "Price: 30"
std::string Counted(const std::string& name, const std::string& count);    // "主炮x3", "Main gun x3"
std::string Numbered(int number, const std::string& text);                 // "1、主炮", "1. Main gun"
