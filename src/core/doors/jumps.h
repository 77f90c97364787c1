// Jumps from anywhere.
#pragma once
#include <string>

void OpenQuickUI(int panel, const std::string& parameter);   // a screen by its number in the rules
void OpenCurrencyShop(int currencyType);                     // where the player can buy it
