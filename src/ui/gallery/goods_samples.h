// Goods of the rules, for whoever shows what a screen looks like with some.
#pragma once
#include "core/doors/toasts.h"

List<int> SampleGoods(std::size_t count);         // of many kinds
List<ToastData> SampleGains(std::size_t count);   // twelve of each
