// Which ladder a score or a division is of: StdSports.ranktype, and ladder_type in messages.
#pragma once

enum ELadderType {
  ELadderType_All = 1,   // the only one, unless the season keeps two
  ELadderType_Single,    // of those who fight alone
  ELadderType_Team,
};
