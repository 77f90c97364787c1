// The lists on which other screens open the rankings: what QuickUI's jumps to them take.
#pragma once

namespace RankCommon {
enum EClientRankTypeID : int {
  T_Player_ID = 1,
  T_Teams_ID,
  T_PersonSeason_ID,
  T_TeamSeason_ID,
  T_Sort_Kill_ID,
  T_Sort_WinRate_ID,
  T_Sort_Harm_ID,
  T_Sort_MVP_ID,
  T_Sort_QuZhu_ID,
  T_Sort_XunYang_ID,
  T_Sort_ZhanLie_ID,
  T_Sort_HangMu_ID,
  T_Sort_QianTing_ID,
  T_Ladder_ID,
  T_DianJin = 17,   // diamonds spent on gold
  T_RedPacket_ID,
  T_Territorial_Player_id,
  T_Territorial_Guild_id,
  T_ShipCollect_ID,
  T_CastShipFinsh_ID,
  T_GoldExChange,   // gold got for diamonds at once
  T_MyCarrer,
  T_ZombieScore,
  T_ShipScore_ID,
  T_Sort_Special_ID,
};
}
