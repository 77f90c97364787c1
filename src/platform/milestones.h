// How far players come whom adverts have brought.
#pragma once
#include <string>

void ReachGuide(int guide, int kind);
void ReachPurchase(const std::string& product, float price, const std::string& currency);   // in the phone's own store
