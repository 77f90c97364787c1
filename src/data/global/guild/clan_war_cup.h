// The cup of the guilds' war: rounds, fights, and the player's team.
#pragma once
#include "data/global/store.h"

namespace PROTO_CW_CUP {
struct TFightUnit;
struct TSM_CWCUB_ARENALIST;
struct TSM_CWCUB_INFO;
struct TSM_CWCUB_INFO_SIMPLE;
struct TSM_CWCUB_SHIPLIST;
struct TSM_CWCUB_SHIP_INFO;
struct TSM_CWCUB_TEAM;
struct TSM_CWCUP_RANK;
struct TSM_CWCUP_WIN_OR_LOSE;
struct TTeamMember;
}

inline namespace GlobalDatas {
struct ClanWarCup : Facet {
  // The last message of each kind; handlers change them in place.
  Ref<PROTO_CW_CUP::TSM_CWCUB_ARENALIST> CwcubArenalist;
  Ref<PROTO_CW_CUP::TSM_CWCUB_INFO> CwcubInfo;
  Ref<PROTO_CW_CUP::TSM_CWCUB_INFO_SIMPLE> CwcubInfoSimple;   // of the player's guild
  Ref<PROTO_CW_CUP::TSM_CWCUB_TEAM> CucubTeamInfo;
  Ref<PROTO_CW_CUP::TSM_CWCUB_SHIPLIST> CwcubShipList;
  Ref<PROTO_CW_CUP::TSM_CWCUB_SHIP_INFO> CwcubShipInfo;   // ships that are lost
  Ref<PROTO_CW_CUP::TSM_CWCUP_RANK> CwCupRank;
  Ref<PROTO_CW_CUP::TSM_CWCUP_WIN_OR_LOSE> CwcupWinOrLose;   // until it was shown

  ClanWarCup();
  void ApendCwcubArea(const Ref<PROTO_CW_CUP::TFightUnit>& fightUnit);
  void RemoveCwcubArea(const std::string& fightUnitId);
  Ref<PROTO_CW_CUP::TFightUnit> GetFightUnit(std::uint32_t rounds, std::uint32_t groupid) const;
  bool CwcubSelectShipIsNull() const;   // despite its name: a ship is chosen
  bool bIsCwcubDestroyShip(std::uint32_t shipId) const;
  bool IsCwcubTeamCaptain(const std::string& roleId) const;
  Ref<PROTO_CW_CUP::TTeamMember> GetCwcubMemberInfo(const std::string& roleId) const;
};
}
