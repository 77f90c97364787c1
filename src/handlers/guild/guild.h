// The player's guild: who is in it, what it can do, and what its members ask of the server. It stands in
// Datas<Guild>().
#pragma once
#include "engine/lang.h"
#include "engine/lang/any.h"

namespace PROTO_CLIENT_FLEET {
struct TJoinLimit;
struct TSM_ADD_DAY_RECORD;
struct TSM_ADD_DYNAMIC;
struct TSM_DAY_RECORD;
struct TSM_DYNAMIC;
struct TSM_FIND_FLEET_RESULT;
struct TSM_FLEET_RECOMMEND_RESULT;
struct TSM_FLEET_REDPACKAGE;
struct TSM_LEVEL_UP;
struct TSM_UPDATE_DONATECHANGE;
struct TSM_UPDATE_FLEET_RANK;
struct TSM_VOICE;
}

// What the guild's screen has to draw anew.
enum class ERefreshUI {
  R_Notice_ID,
  R_Approval_ID,
  R_Home_ID,
  R_Donate_ID,
  R_Member_ID,
  R_Quit,
  R_RedPoint_ID,
  R_GuildInfo,
  R_Disband
};

inline namespace NetDataReceiver_Depot {
// R_Home_ID and R_Donate_ID bring "AddEXP" when the guild has gained experience.
inline Notification<ERefreshUI, const Any&> DelegateOnReceiveGuildRefreshUI;
inline Notification<> DelegateOnReceiveGuildChangeName, DelegateOnReceiveGuildInvitationTime,
    DelegateOnReceiveGuildUpdateShareItem, DelegateOnReceiveGuildUpdateScience, DelegateOnReceiveFleetRedPackageInfo,
    OnReceiveGuildDrawItem;
inline Notification<const PROTO_CLIENT_FLEET::TSM_DYNAMIC&> DelegateOnReceiveGuildDynamic;
inline Notification<const PROTO_CLIENT_FLEET::TSM_ADD_DYNAMIC&> DelegateOnReceiveAddDynamic;
inline Notification<const PROTO_CLIENT_FLEET::TSM_DAY_RECORD&> DelegateOnReceiveGuildDayRecord;
inline Notification<const PROTO_CLIENT_FLEET::TSM_ADD_DAY_RECORD&> DelegateOnReceiveGuildAddDayRecord;
inline Notification<const PROTO_CLIENT_FLEET::TSM_VOICE&> DelegateOnReceiveFleetVoice;
inline Notification<const PROTO_CLIENT_FLEET::TSM_FIND_FLEET_RESULT&> DelegateOnReceiveGuildFindResult;
inline Notification<std::uint32_t> OnReceiveGuildRefusal;   // EErrorCode; the player has been told
inline Notification<const PROTO_CLIENT_FLEET::TSM_FLEET_RECOMMEND_RESULT&> DelegateOnReceiveGuildRecommendResult;
inline Notification<const PROTO_CLIENT_FLEET::TSM_LEVEL_UP&> DelegateOnReceiveGuildLevelUp;
inline Notification<const PROTO_CLIENT_FLEET::TSM_UPDATE_FLEET_RANK&> DelegateOnReceiveGuildRank;
inline Notification<const PROTO_CLIENT_FLEET::TSM_UPDATE_DONATECHANGE&> DelegateOnReceiveGuildDonateChange;
inline Notification<const PROTO_CLIENT_FLEET::TSM_FLEET_REDPACKAGE&> DelegateOnUpdateFleetRedPackageInfo;

// Membership. Roles and guilds go by their ids.
void OnSendToServerCreateGuild(const std::string& name, int joinLimit);
void OnSendToServerCreateGuild(const std::string& name, const List<Ref<PROTO_CLIENT_FLEET::TJoinLimit>>& limits);
void OnSendToServerApplyJoinGuild(const std::string& guildId);
void OnSendToServerGuildApplyHandle(bool isAgree, const List<std::string>& roleIds);
void OnSendToServerGuildAutoApplyHandle(bool isAuto);
void OnSendToServerGuildAppointJob(int job, const std::string& roleId);   // EFleetJob
void OnSendToServerGuildKick(const std::string& roleId);
void OnSendToServerGuildQuit();
void OnSendToServerGuildDisband();

// What it is called and says of itself
void OnSendToServerGuildChangeName(const std::string& name);
void OnSendToServerGuildChangeNotice(int type, const std::string& text);   // ENoticeType
void OnSendToServerGuildChangeSetting(int playerLevel, int vipLevel);
void OnSendToServerGuildChat(const std::string& content);   // bad words are masked
void OnSendServerFleetVoice(const std::string& clip);

// Questions
void OnSendToServerGuildInfo();
void OnSendToServerGuildAskDynamic(int startIndex, int askCount);
void OnSendToServerGuildAskDayRecord(int type, int startIndex, int askCount);   // EDynamicType
void OnSendToServerGuildAskRankList(int startIndex, int askCount);
void OnSendToServerGuildASKRecommendFleet(int startIndex, int askCount);
void OnSendToServerGuildFind(const std::string& name);
void OnSendToServerGuildRank(int type);   // RankType

// Gifts
void OnSendToServerGuildDonate(int id, int num);
void OnSendToServerGuildDonateChangeType(std::uint32_t scienceId);   // what donations go to; 0: the guild's level
// What is given is an item, a currency or the guild's own money (EDonateTYpe), `list` its column of the rules.
void OnSendToServerFleetScienceAddExp(std::uint32_t scienceId, std::uint32_t what, int count, std::uint32_t type,
                                      std::uint32_t list);
void OnSendToServerGuildShareItem(std::uint32_t itemStdId, std::uint64_t count, const std::string& roleId);
void OnSendServerFleetRedPackageInfo();
void OnSendServerFleetReciveRedPackage(std::uint32_t id);
}
