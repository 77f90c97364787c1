// A fight of the world map in words, round by round: sea war, raids, the board of voyages. Fragment `FightLog`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_SOCIAL_SLG_FIGHT {
struct TActionData;
struct TSCM_FIGHT_DATA;
}

std::string FightLine(const PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA& fight,
                      const PROTO_SOCIAL_SLG_FIGHT::TActionData& action);
bool IsFightWon(const PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA& fight);   // by the player

class FightLog : public GUIGridCell {
 public:
  void Show(const PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA& fight, const std::string& title);

 private:
  Child<Label> mTitle{this, "FightTitle"}, mRounds{this, "FightRounds"};
  Child<ScrollView> mScroll{this, "FightScroll"};
};
