// The laboratory's training maps and their talents.
#pragma once
#include "engine/lang.h"

namespace PROTO_LABORATORY {
struct TLaboratorySelectChart;
struct TSM_LABORATORY_CHART_LV_UP;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<TrainingMaps>(); these say what has changed.
inline Notification<> OnReceiveTrainingMapList;
inline Notification<const PROTO_LABORATORY::TSM_LABORATORY_CHART_LV_UP&> OnReceiveTrainingMapTalentLevelUp;
inline Notification<std::uint32_t> OnReceiveTrainingMapRankUp, OnReceiveTrainingMapDecompos;   // the map
inline Notification<const Ref<PROTO_LABORATORY::TLaboratorySelectChart>&> OnReceiveTrainingMapFuncSelect;

void SendLABORATORY_INFO();   // what was chosen for the types of ships
void SendLABORATORY_LIST();   // the maps that the player has
void SendLABORATORY_CHART_LV_UP(std::uint32_t talent, std::uint32_t itemCount);
void SendLABORATORY_CHART_RANK_UP(std::uint32_t map);
void SendLABORATORY_CHART_BREAK(std::uint32_t map, int type);   // gives back what was spent on it
void SendLABORATORY_CHART_SELECT(std::uint32_t shipType, const List<std::uint32_t>& maps, std::uint32_t shown);
}
