// What pops up after a login, one after another: adverts, the announcement, notices, the digger, gifts. The chain goes
// on whenever the lobby comes up and whenever one of its screens closes. What pops up later: pop_ups.cpp.
#pragma once
#include <cstdint>

void AddGameLobbyFirstLoginEvents();   // once for each login
void ShowRechargeUILogic();            // the first step
void GetLoginAdPopup(int = 0);         // the second; adverts call it when they close
void NoticeLogic();
std::uint32_t CheckNoticePopup();   // notes which notices count as shown; the id of the first new one, 0: none
