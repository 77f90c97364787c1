// What a member or commander gives to ships at a level, as screens list it.
#pragma once
#include "engine/lang.h"

struct StdMemberProp;
namespace PROTO_MEMBER {
struct TEquipProp;
struct TMemberProp;
}

struct MemberProperty {
  enum E_Type { Buff, Property };
  enum E_Mark_Type { Percent = 1, Stage, Level };
  static constexpr int BUFFER_SKILL_BORDER = 10000;   // above: PropShowId is a StdSkill

  E_Type type = Property;
  int PropShowId = 0;   // of StdPropShow
  float Value = 0;
  std::string Description, Display;                        // the property's name, and its unit
  int UnlockRank = 0, UnlockStage = 0, UnlockBreach = 0;   // the level, stage and breakthrough that it needs
  int MaxRankLimit = 0;                                    // the last level at which it counts
  E_Mark_Type MarkType = Percent;
  bool IsExtera = false;   // from a breakthrough
  bool IsNew = false;

  std::string UIValue() const;   // "+12.346"
};

namespace MemberHelp {
List<MemberProperty> GetMemberProperty(Row<StdMemberProp> member, std::uint32_t level);
List<MemberProperty> GetMemberBuff(Row<StdMemberProp> member, std::uint32_t breakthrough);   // of stages: skills too
// What all of them give the ship that they serve on: summed by unit.
List<MemberProperty> GetWarshipProperty(const List<Ref<PROTO_MEMBER::TMemberProp>>& crew);
// It rises with the breakthroughs, unless one asks for those of another rank.
int GetMemberMaxlevel(const PROTO_MEMBER::TMemberProp& member, std::uint32_t pormoteRank = 0);
// What a commander adds to all trainings in the port's academy, in ten-thousandths; 0: he doesn't help there yet.
int GetAcademyHelp(const PROTO_MEMBER::TMemberProp& commander);
}

float GetMemberEquipPropValue(const PROTO_MEMBER::TEquipProp& equipProp, std::uint32_t star);   // of commanders
