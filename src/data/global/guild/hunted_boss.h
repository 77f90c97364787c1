// The beast that the guild hunts now.
#pragma once
#include "data/tables/meta_data.h"

struct StdFleetBossRandom;
struct StdTeamMode;

Row<StdFleetBossRandom> HuntedBoss();   // none: the server hasn't told
Row<StdTeamMode> HuntersShips();        // which may come; none: any
int HuntedLayer();                      // 0: it hasn't
