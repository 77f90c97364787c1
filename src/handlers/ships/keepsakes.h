// Exclusive equipment, which the servers call keepsakes: what a ship has, how far she is with the tasks for it, and how
// it grows. A keepsake goes by its KeepsakeID; all of them stand in Datas<Keepsakes>().
#pragma once
#include "engine/lang.h"

struct KeepsakeRefinement;
namespace PROTO_KEEPSAKE {
struct TKeepsake;
struct TSCM_TASK_INFO;
}
namespace PROTO_WARSHIP {
struct TSM_CHANGE_KEEPSAKE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_KEEPSAKE::TSCM_TASK_INFO&> OnReceiveServerExclusiveTaskInfo;
inline Notification<> OnReceiveServerExclusiveKeepsakeInfo;   // any of them has changed, came or went
using KeepsakeGrown = Notification<const Ref<PROTO_KEEPSAKE::TKeepsake>&>;
inline KeepsakeGrown OnReceiveServerExclusiveKeepsakeStarUpInfo, OnReceiveServerExclusiveKeepsakeRankUpInfo,
    OnReceiveServerExclusiveKeepsakeLevelUpInfo, OnReceiveServerKeepsakeLock;
inline Notification<const std::string&> OnDelegateReciveKeepsakeInherit, OnReceiveServerKeepsakeRemove;
inline Notification<const PROTO_WARSHIP::TSM_CHANGE_KEEPSAKE&> OnReceiveServerKeepsakeEquip;
inline Notification<const KeepsakeRefinement&> OnReceiveServerKeepsakeRefine;

void SendServerTaskInfo(std::uint32_t ship, std::uint32_t checkType);
void SendServerFreshTask(std::uint32_t ship);
void SendServerKeepsakeReward(std::uint32_t ship);
void SendServerKeepsakeInfo(std::uint32_t ship);
void SendServerKeepsakeList();

void SendServerKeepSakeStarUp(const std::string& keepsake);
void SendServerKeepSakeRankUp(const std::string& keepsake);
void SendServerKeepSakeLevelUp(const std::string& keepsake);
void SendServerKeepSakeOneKeyOneKeyLevelUp(const std::string& keepsake, std::uint32_t level);
void SendServerKeepSakeInherit(const std::string& from, const std::string& to);
void SendServerKeepsakeDeCompose(const List<std::string>& keepsakes);
void SendServerKeepsakeActive(const std::string& keepsake, bool isActive);
void SendServerKeepsakeLock(const std::string& keepsake, bool isLock);
void SendServerKeepsakeRefine(const std::string& keepsake, const List<std::uint32_t>& properties);
void SendServerKeepsakeEquip(const std::string& keepsake, std::uint32_t ship);
void SendServerKeepsakeDeEquip(std::uint32_t ship);
}
