// All rankings come through here. Screens keep what they show: data/global/matches/ranking.h.
#pragma once
#include "engine/lang.h"

namespace PROTO_RANKING {
struct TSM_RANKING_RESULT;
struct TSM_RANKING_RESULT_TEMPLATE_1;
struct TSM_RANKING_RESULT_TEMPLATE_2;
struct TSM_RANKING_RESULT_TEMPLATE_3;
struct TSM_UPDATE_CUSTOM_CONTENT;
}

inline namespace NetDataReceiver_Depot {
// Places from BeginRank on, the first being 1; `Type` is an ERankingType.
void SendToServerHeadRankingData(int type, int beginRank, int count, bool showWaitingUI = true);
inline Notification<const PROTO_RANKING::TSM_RANKING_RESULT&> OnReceiveRankData;

inline Notification<> OnReceiveRankError;   // to any of these questions; the player has been told

// A part of a list, such as the first ones to reach something
void SendToServerHeadRankingData(int type, int childID);
inline Notification<const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_1&> OnReceiveRankDataSimple;

// Sheets: rows of texts. The third kind can be narrowed, to one stage or one cup.
void SendToServerHeadRankingDataSimple2(int type, int beginRank, int count);
inline Notification<const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_2&> OnReceiveRankDataSimple2;
void SendToServerHeadRankingDataSimple3(int Type, int BeginRank, int Count, const List<std::uint32_t>& param = {});
inline Notification<const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3&> OnReceiveRankDataSimple3;

// What the player himself writes into a list
void SenToServerModifyCustomContent(int type, const std::string& customValue, std::uint32_t index);
inline Notification<const PROTO_RANKING::TSM_UPDATE_CUSTOM_CONTENT&> OnReceiveRankUpdateCustomContent;
}
