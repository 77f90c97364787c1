// What a skill of ships, weapons or crews gives at a level, rank and star, and its description with these values.
#pragma once
#include "engine/lang.h"

struct StdSkill;

class ASkillProperty {
 public:
  ASkillProperty(Row<StdSkill> skill, int level, int rank, int star, bool isArena);   // isArena: without description

  std::string MFinalDes;
  float GetPropValue(int id) const;   // of the skill's own properties, as far as the description names them; else 0
  std::string Fill(const std::string& text);   // the values that it names

 private:
  struct Item {
    std::string mSign;   // "Ⓢ": a property of the skill, "Ⓑ": of the buff that it applies, others: parts of a formula
    float mId = 0;
  };
  static List<Item> ReadItems(const std::string& part);
  std::optional<float> ValueOf(const List<Item>& items);
  std::optional<float> ValueOfPair(const Item& first, const Item& second) const;
  float ValueOfFormula(const List<Item>& items) const;
  float SetValue(int group);
  std::string Filled(const std::string& part);

  Row<StdSkill> mSkill;
  int mSkillLevel, mSkillRank, mSkillStar;
  Dict<int, float> mPropValue;
};

namespace ASkill {
std::string GetSkillDesc(int skillId, int level, int rank, int star);     // empty: there is no such skill
std::string GetSketch(const Row<StdSkill>& skill, int level, int rank);   // the short form that battles show
}

// One property of a skill in battle; -1: it has none like it.
class ASkillArenaProperty {
 public:
  ASkillArenaProperty(Row<StdSkill> skill, int level, int rank, int id);
  int GetID() const { return mID; }
  float GetValue() const { return mValue; }

 private:
  int mID;
  float mValue = -1;
};
