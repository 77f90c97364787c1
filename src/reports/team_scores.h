// What both sides of a battle have gained.
#pragma once
#include "core/lookups/report_fields.h"

struct TeamScores {
  int own = 0, other = 0;
  bool areThere = false;   // the server counts them in such a battle
};

// Servers may tell of a camp in several records, and of camps that don't score.
template <class Camps>
TeamScores TeamScoresOf(const Camps& camps, int ownCamp) {
  int gained[2] = {}, lost[2] = {};
  TeamScores scores;
  for (const auto& camp : camps)
    for (const auto& field : camp->Fields) {
      const bool isOther = int(camp->Camp) != ownCamp;
      if (int(field->id) == EReportField_DeathModeLossValue) lost[isOther] = field->value;
      if (int(field->id) != EReportField_DeathModeValue) continue;
      gained[isOther] = field->value;
      scores.areThere = true;
    }
  scores.own = gained[0] - lost[0];
  scores.other = gained[1] - lost[1];
  return scores;
}
