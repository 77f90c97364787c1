// The player's guild, which the game calls his fleet.
#pragma once
#include <cstdint>

enum EGuildTagType {   // tabs of its screen
  T_Home_ID,
  T_Shop_ID,
  T_Welfare_ID,
  T_Donate_ID,
  T_Member_ID,
  T_Duplicate_Id,
  T_FleetScience_Id,
  T_FleetBoss,
  T_Count   // none
};
// Who is in no guild finds one there. `raid`: which of the raids is shown on their tab; 0: the one of before.
void OpenGuild(EGuildTagType tab = T_Home_ID, std::uint32_t raid = 0);
void ShowBossTeamUILogic();   // the room of the player's team against the guild's boss
void UpdateGuildRedPoints();
