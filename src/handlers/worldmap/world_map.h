// The war on the world map: what the server tells about grids, teams and fights, and what it is asked. The stores are
// Datas<WarMap>, WarMarches, WarTeams and WarReports; they change only while the player looks at the map.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_FIGHT {
struct TSCM_FIGHT_DATA;
}
namespace PROTO_SOCIAL_SLG_WAR {
struct TGridInfo;
struct TSCM_SLGWAR_FIGHT_RECORD_APPEND;
struct TSCM_SLGWAR_MAPTEAM_INFO;
struct TSCM_SLGWAR_MAP_AREA;
struct TSCM_SLGWAR_MOVE_ALL;
struct TSLGWarTeam;
}

inline namespace NetDataReceiver_SLG {
inline Notification<> OnReceiveSLGRoleInfo, OnReceiveSLGCountryInfo, OnReceiveSLGCountryInfoUpdate;
inline Notification<> OnReceiveSLGRoleTeamList, OnReceiveSLGWarhipList;
inline Notification<const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam&> OnReceiveSLGRoleTeamUpdate;

inline Notification<const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MAP_AREA&> OnReceiveSLGGridInfo;
inline Notification<const PROTO_SOCIAL_SLG_WAR::TGridInfo&> OnReceiveSLGGridInfoUpdate, OnReceiveSLGGridOccupied;
inline Notification<> OnReceiveSLGGridGiveUp;
inline Notification<std::uint32_t> OnReceiveSLGStationed, OnReceiveSLGStationedRemove;   // on which grid

inline Notification<const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MOVE_ALL&>
    OnReceiveSLGMoveInfoAll;   // the last of its first data
inline Notification<const std::string&> OnReceiveSLGMoveInfoAdd, OnReceiveSLGMoveInfoRemove;   // of which map team
inline Notification<const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MAPTEAM_INFO&> OnReceiveSLGMapTeamInfo;

inline Notification<> OnReceiveSLGWarFightRecordList;
inline Notification<const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_FIGHT_RECORD_APPEND&> OnReceiveSLGWarFightRecordAppend;
inline Notification<const PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA&> OnReceiveSLGWarFightDataAppend;
inline Notification<> OnReceiveSLGWarUseItem;

void SendSLGStageEnter();
void SendSLGStageExit();
void SendSLGGetRoleInfo();
void SendSLGGetCountryInfo();
void SendSLGGetWarhipList();
void SendSLGGetRoleTeamList();
void SendSLGMapMoveArenAll();
void SendSLGMapArean(const List<std::uint32_t>& grids);   // those that weren't asked for yet

void SendSLGGetRoleTeamUpdate(const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team);   // saves it
void SendSLGTeamRecover(std::uint32_t warItem, const List<std::string>& teams);
void SendSLGTeamRecoverGridIDs(std::uint32_t warItem, const List<std::uint32_t>& grids);
void SendSLGTeamMoveStationed(const List<std::string>& teams, std::uint32_t grid);
void SendSLGTeamAttack(const List<std::string>& teams, std::uint32_t grid);
void SendSLGTeamKick(const std::string& team, std::uint32_t grid);
void SendSLGTeamExit(const List<std::string>& teams);
void SendSLGTeamReturnCity(std::uint32_t grid);
void SendSLGGridGiveup(std::uint32_t grid);
void SendSLGGetMapWarTeamInfo(const std::string& mapTeam);
void SendSLGWarGetFightRecordList();
void SendSLGWarGetFightData(const std::string& fight);
void SendSLGwarGetStationedReward();
}
