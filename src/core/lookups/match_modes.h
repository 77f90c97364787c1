// Kinds of matches, as servers number them.
#pragma once

// Values count up from 0 by position: emMatchMode_WorldBoss is 8. A mode inserted in between would
// shift all later ones.
enum MATCH_MODE {
  emMatchMode_NULL,
  emMatchMode_Normal,
  emMatchMode_Athletics,
  emMatchMode_FleetPVE,
  emMatchMode_GlobalPVE,
  emMatchMode_FleetBoss,
  emMatchMode_DiamondBattle,
  emMatchMode_MyCareer,
  emMatchMode_WorldBoss,
  emMatchMode_ESports,
  emMatchMode_NewPlayerGuide,
  emMatchMode_FestivalPVE,
  emMatchMode_FestivalWeekPVE,
};
