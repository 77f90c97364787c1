// The player: role, ranks, and what waits to be told about them. What the player can pay with is in currencies.h.
#pragma once
#include "data/global/store.h"

namespace PROTO_ROLE {
struct TcltRoleInfo;
}
namespace PROTO_STAMINA {
struct TSM_STAMINA;
struct TSM_STAMINA_BUY_INFO;
}

inline namespace GlobalDatas {
struct Player : Facet {
  Ref<PROTO_ROLE::TcltRoleInfo> PlayerInfo;   // none before the server has told; its money is that of the login
  Ref<PROTO_STAMINA::TSM_STAMINA> PlayerStaminaInfo;               // how fuel comes back
  Ref<PROTO_STAMINA::TSM_STAMINA_BUY_INFO> PlayerStaminaBuyInfo;   // what the next portion costs
  int PlayerVIPLevel = -1;                                         // -1: not told yet
  int PlayerStdHeadIconID = 0;                                     // of StdSundrel_Head
  bool HaveArriveDepotSence = false;                               // the lobby was shown since the login

  // The lobby has yet to show it.
  bool NavalPortsLevelUp = false, MMilitaryRankLevelUp = false;

  std::string RoleId() const;   // empty: not told yet
  int MilitaryRank() const;     // 1 to 60; 0: not told yet
};

// What each captain on this machine has chosen for himself. Until he has, the choice that all of them once shared
// holds.
int OwnChoice(const std::string& name, int usual = 0);
void KeepOwnChoice(const std::string& name, int choice);
// Of guides and introductions: a set that is kept like that.
bool HasSeen(const std::string& set, const std::string& what);
void NoteSeen(const std::string& set, const std::string& what);

// The rank of the last promotion that he has read about, kept between runs. 0: this machine doesn't know.
int ToldRank();
void RememberToldRank(int rank);

// Experience within the military rank.
struct RankProgress {
  int exp = 0, needed = 0;   // needed 0: there is nothing above, or the rules lack the rank
};
RankProgress GetRankProgress();

// Who speaks, in voice channels: the moment in which the role was made. 0: no such role.
std::uint32_t PlayerVoiceUid();   // the player's own
std::uint32_t GetPlayerVoiceId(const std::string& playerId);
}
