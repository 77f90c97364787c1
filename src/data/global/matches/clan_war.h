// The war of guilds for areas of the sea: sign-up, preparation, fights in arenas, and what happened.
#pragma once
#include "data/global/store.h"

class Text;
namespace PROTO_FLEET_CLANWARS {
struct TArea;
struct TArena;
struct TBuff;
struct TDynamicNode;
struct TSM_CLANWARS_BATTLESCORE;
struct TSM_CLANWARS_INFO;
struct TSM_CLANWARS_LABA;
struct TSM_CLANWARS_READYINFO;
struct TSM_CLANWARS_REWARD;
struct TTeam;
struct TWarship;
struct TWeapon;
struct TWeaponShop;
}
namespace PROTO_RANKING {
struct TSM_RANKING_RESULT;
}

inline namespace GlobalDatas {
struct ClanWar : Facet {
  using Arena = PROTO_FLEET_CLANWARS::TArena;
  using Node = PROTO_FLEET_CLANWARS::TDynamicNode;
  static constexpr int CLAN_WARS_LOG_SIZE = 50;

  Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_INFO> ClanWarsInfo;             // the areas, and how far the war is
  Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_READYINFO> ClanWarsReadyInfo;   // ships, weapons, buffs and teams
  Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_REWARD> ClanWarsReward;
  Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_BATTLESCORE> ClanWarsBattleScore;
  Ref<PROTO_RANKING::TSM_RANKING_RESULT> mClanWarFleetRankData;
  std::uint32_t ClanWarsBattleRank = 0;                          // the guild's
  std::uint32_t ClanWarsZoneRound = 0, ClanWarsZoneSecond = 0;   // the countdown
  bool ClanWarsIsJoinCW = false;
  bool ClanWarsFakeReturnBattle = false;   // the lobby opens the war's screen of battles

  // Arenas, by their number
  void SetClanWarsArenaList(const List<Ref<Arena>>& list);
  void AddClanWarsArena(const List<Ref<Arena>>& list);
  void UpdateClanWarsArena(const List<Ref<Arena>>& list);
  void DeleteClanWarsArena(const List<Text>& ids);
  int ClanWarsArenaCount() const { return int(mClanWarsArenaList.size()); }
  Ref<Arena> ClanWarsArena(int index) const;          // none behind the last
  int CalcClanWarsArenaPageNum(int pageSize) const;   // at least 1

  // Support
  int ClanWarsSupportType = 0;   // ECWSupportType; 0: by itself
  std::uint32_t ClanWarsSupportCount = 0, ClanWarsBuySupportCount = 0;
  void SetClanWarsSupportList(const List<Text>& list);
  void CleanClanWarsSupportList() { mClanWarsSupportList.clear(); }
  bool GetClanWarsArenaSupported(const std::string& arenaId) const;

  // What happened, the newest first
  const List<Ref<Node>>& GetClanWarsLogList() const { return mClanWarsLogList; }
  void InitClanWarsLogList(const List<Ref<Node>>& list);
  void AddClanWarsLog(const Ref<Node>& log);

  const Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA>& GetClanWarsLaba() const { return mClanWarsLaba; }
  void SetClanWarsLaba(const Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA>& L) { mClanWarsLaba = L; }

  // The preparation
  Ref<PROTO_FLEET_CLANWARS::TWarship> GetClanWarChosseShip(bool pos) const;   // true: the main one
  Ref<PROTO_FLEET_CLANWARS::TBuff> GetClanWarBuff(std::uint32_t buffid) const;
  List<Ref<PROTO_FLEET_CLANWARS::TTeam>> GetClanWarTeamData() const;
  Ref<PROTO_FLEET_CLANWARS::TTeam> GetClanWarTeamDataById(const std::string& id) const;
  bool InClanWarTeam(const std::string& teamId, const std::string& memberId) const;
  bool InClanWarOtherTeam(const std::string& teamId, const std::string& memberId) const;
  bool IsTheClanWarTeamCaptain(const std::string& teamId, const std::string& memberId) const;
  List<Ref<PROTO_FLEET_CLANWARS::TWeapon>> GetClanWarWeaponList() const;
  Ref<PROTO_FLEET_CLANWARS::TWeapon> GetClanWarWeaponInfo(const std::string& weaponId) const;
  Ref<PROTO_FLEET_CLANWARS::TWeapon> GetClanWarWeaponInfoByRole(const std::string& roleId) const;
  bool ClarWarAlreadyAssignedWeapon(const std::string& id, const std::string& memberId) const;
  List<Ref<PROTO_FLEET_CLANWARS::TWeaponShop>> GetClarWarWeaponShopList() const;
  Ref<PROTO_FLEET_CLANWARS::TWeaponShop> GetClarWarWeaponShopById(std::uint32_t id) const;

  // Areas and who holds them
  Ref<PROTO_FLEET_CLANWARS::TArea> GetClanWarAreaInfo(std::uint32_t areaId) const;
  bool bClanWarsAreaLastIsEmpty(std::uint32_t areaid) const;
  bool IsClanWarsOccupyGuild() const;                                             // the player's guild holds one
  bool IsClanWarAreanOwner(std::uint32_t areaid) const;                           // that one
  std::uint32_t GetClanWarsOccupyGuildAreaid(const std::string& fleetid) const;   // 0: none

 private:
  void SortAndResizeClanWarsLogList();

  List<Ref<Arena>> mClanWarsArenaList;
  List<std::string> mClanWarsSupportList;
  List<Ref<Node>> mClanWarsLogList;
  Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA> mClanWarsLaba;
};
}
