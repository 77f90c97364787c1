// What the rules say of a ship's enhancement: the properties that it raises, what a new map costs, how likely a node
// is.
#pragma once
#include "data/global/items/cost.h"

struct StdSkill;
namespace PROTO_WARSHIP_INCREASE {
struct TIncreaseProp;
struct TIncreasePropIdx;
}

struct EnhancementGoal {
  int property = 0, mode = 1;   // of StdPropShow; how its values are written
  float most = 0;               // as it is stored
  std::string icon;

  std::string Name() const;
  std::string Icon() const;   // its path
  float Shown(float value) const;
  std::string Text(float value) const;   // "2.5%"
  std::string Unit() const;
};
List<EnhancementGoal> EnhancementGoalsOf(std::uint32_t ship);   // up to four
float GainedOf(std::uint32_t ship, const EnhancementGoal& goal);

Cost CostOfEnhancement(std::uint32_t ship);             // items cost more from half way on
Row<StdSkill> SkillOfEnhancement(std::uint32_t ship);   // once all goals are reached; none: there is none
bool IsEnhancing(std::uint32_t ship);                   // her map has nodes to try, and attempts are left
int ChanceOf(std::uint32_t ship, const PROTO_WARSHIP_INCREASE::TIncreasePropIdx& node);   // per cent
int ConsolationOf(std::uint32_t ship);                                                    // what a failure adds to it
std::string IconOfNode(std::uint32_t ship, int layer, const PROTO_WARSHIP_INCREASE::TIncreasePropIdx& node);
