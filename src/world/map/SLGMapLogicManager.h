// Which marches are drawn: ten at most, the player's own first, then his country's.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSCM_SLGWAR_MOVE_ALL;
}

class SLGMapLogicManager : public Tracked {
 public:
  SLGMapLogicManager();
  void AddMoveLine(const std::string& mapTeamId);
  void RemoveLine(const std::string& mapTeamId);
  List<std::string> Shown() const;

 private:
  struct Line {
    std::string team;   // of the map
    bool isShown = false;
  };
  void OnReciveAddMoveLineList(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MOVE_ALL& all);
  Line* Latest(bool isShown, bool weakest);
  List<Line> mLines;   // in the order of their last change
};
