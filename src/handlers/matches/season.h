// The season of players and fleets: Datas<Season>().mSeasonInfo.
#pragma once

inline namespace NetDataReceiver_Depot {
void SendToServerAskSeason();
}
