// The market's gateway: a web service apart from the servers, which lists goods page by page. Queries run beside the
// frames; what they bring stands in Datas<Bourse>().
#pragma once
#include "data/global/market/bourse.h"
#include "engine/lang.h"

// Its answer is there, or none came, which the player was told: draw from the store.
inline Notification<BourseSubUIType> OnDelegateBourseGoodsList;

inline Notification<bool> OnMarketAnswered;   // before that: whether the page has come

// `isDataClear`: what comes takes the place of the tab's goods; else of those with the same numbers.
void RequestBourseGoodsList(const std::string& query, BourseSubUIType tab, bool isDataClear = true);
// False: the gateway refused, and the player was told. Throws when it is damaged.
bool TakeBourseGoods(const std::string& answer, BourseSubUIType tab, bool isDataClear);
std::string GetBourseSign(const std::string& roleId);   // that a query carries
