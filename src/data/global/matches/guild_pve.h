// PVE of guilds: a room for each stage, in which a small team gathers.
#pragma once
#include "data/global/store.h"

namespace PROTO_PVE_ROOM {
struct TChallengeCount;
struct TMemberInfo;
struct TSM_ADD_TEAM_MEMBER;
struct TSM_CHANGE_CAPTAIN;
struct TSM_KICK_TEAM_MEMBER;
struct TSM_PVE_INFO;
struct TSM_QUIT_TEAM_MEMBER;
struct TSM_REMOVE_CD;
struct TSM_REMOVE_TEAM;
struct TSM_UPDATE_CHALLEGE;
struct TSM_UPDATE_JOB;
struct TSM_UPDATE_JOIN_PVE;
struct TSM_UPDATE_PVE_CD;
struct TSM_UPDATE_PVE_STATUS;
struct TSM_UPDATE_REDAY;
struct TSM_UPDATE_WARSHIP;
}

inline namespace GlobalDatas {
struct PveInfo;

// Keeps the stages in a dictionary by id, beside one challenge count and the id of the stage that
// the player has joined. The first group of methods takes one server message each, by const
// reference; the second answers questions and is const throughout. The message types are only
// declared here, so whoever looks into one needs its own header as well.
struct GuildPve : Facet {
  GuildPve();

  // What the server tells
  void UpdatePveInfo(const PROTO_PVE_ROOM::TSM_PVE_INFO& info);
  void PveAddTeamMember(const PROTO_PVE_ROOM::TSM_ADD_TEAM_MEMBER& data);
  void PveQuitTeamMember(const PROTO_PVE_ROOM::TSM_QUIT_TEAM_MEMBER& data);
  void PveKickTeamMember(const PROTO_PVE_ROOM::TSM_KICK_TEAM_MEMBER& data);
  void PveUpdateWarShip(const PROTO_PVE_ROOM::TSM_UPDATE_WARSHIP& data);
  void PveUpdateReaday(const PROTO_PVE_ROOM::TSM_UPDATE_REDAY& data);
  // Gives back the member himself, so the caller can tell at once who leads now. Test the Ref
  // before use.
  Ref<PROTO_PVE_ROOM::TMemberInfo> PveChangeCaptain(   // the new one; none: nothing changed
      const PROTO_PVE_ROOM::TSM_CHANGE_CAPTAIN& data);
  // Takes the message and drops it, so it can be called like its neighbours.
  void PveUpdateJob(const PROTO_PVE_ROOM::TSM_UPDATE_JOB&) {}   // nobody asks for it
  void PveRemoveTeam(const PROTO_PVE_ROOM::TSM_REMOVE_TEAM& data);
  void PveUpdatePveCd(const PROTO_PVE_ROOM::TSM_UPDATE_PVE_CD& data);
  void PveRemoveCD(const PROTO_PVE_ROOM::TSM_REMOVE_CD& data);
  void PveUpdateChallege(const PROTO_PVE_ROOM::TSM_UPDATE_CHALLEGE& data);
  void PveUpdatePveStatus(const PROTO_PVE_ROOM::TSM_UPDATE_PVE_STATUS& data);
  void PveUpdateUpdateJoinPve(const PROTO_PVE_ROOM::TSM_UPDATE_JOIN_PVE& data);

  // By the stage's id
  const Dict<std::uint32_t, Ref<PveInfo>>& GetAllPveInfos() const { return mPveInfos; }
  Ref<PveInfo> GetPveInfo(std::uint32_t id) const;
  // As 0 stands for no stage, test for it before passing the result to GetPveInfo.
  std::uint32_t GetCurMyJoinPveId() const { return mCurMyJoinPveId; }   // 0: none
  bool InThePveTeam(std::uint32_t pveid) const;                         // the player
  bool IsPveReady(std::uint32_t pveid) const;
  bool PveIHaveShip(std::uint32_t pveid) const;
  bool IsPveCaptain(std::uint32_t pveid, const std::string& roleid) const;

  std::uint32_t GetAllChallageCount() const;   // that are left
  std::uint32_t GetPveBuyChallage() const;

 private:
  // GetAllPveInfos lends this out read-only, but its Refs lead to the shared records, which can
  // still be changed through them.
  Dict<std::uint32_t, Ref<PveInfo>> mPveInfos;
  Ref<PROTO_PVE_ROOM::TChallengeCount> mChallageCount;
  std::uint32_t mCurMyJoinPveId = 0;
};
}
