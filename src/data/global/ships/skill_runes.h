// Runes for the skills of ships. Each skill that can carry one has a slot with stars of its own.
#pragma once
#include "data/global/store.h"

struct CostItem;
struct StdRunes;
struct StdRunesSkill;
namespace PROTO_SKILL_RUNES {
struct TRunesInfo;
struct TRunesSlotInfo;
struct TSM_SKILL_RUNES_DOWN;
struct TSM_SKILL_RUNES_INFO;
struct TSM_SKILL_RUNES_INLAY;
struct TSM_SKILL_RUNES_LOCK;
struct TSM_SKILL_RUNES_SOLT_STAR_UP;
}

inline namespace GlobalDatas {
struct SkillRunes : Facet {
  using TRunesInfo = PROTO_SKILL_RUNES::TRunesInfo;
  using TRunesSlotInfo = PROTO_SKILL_RUNES::TRunesSlotInfo;

  Dict<std::uint32_t, Ref<TRunesSlotInfo>> RunesSlotInfos;   // by StdRunesSkill
  Dict<std::string, Ref<TRunesInfo>> RunesInfos;             // by RunesSID

  void ReceiveSKILL_RUNES_INFO(const PROTO_SKILL_RUNES::TSM_SKILL_RUNES_INFO& msg);
  // The server tells them anew
  void ForgetAll() {
    RunesSlotInfos.Clear();
    RunesInfos.Clear();
  }
  void UpdateRunesSlotInfo(const Ref<TRunesSlotInfo>& slot);
  void AddRunes(const Ref<TRunesInfo>& rune);
  void SetRunesLock(const PROTO_SKILL_RUNES::TSM_SKILL_RUNES_LOCK& msg);
  void SetRunesApply(const PROTO_SKILL_RUNES::TSM_SKILL_RUNES_INLAY& msg);   // into a slot
  void SetRunesDown(const PROTO_SKILL_RUNES::TSM_SKILL_RUNES_DOWN& msg);     // out of it
  void SetRunesSlotInfo(const PROTO_SKILL_RUNES::TSM_SKILL_RUNES_SOLT_STAR_UP& msg);

  Ref<TRunesSlotInfo> GetSlotInfoWithSkillID(int skillId) const;   // StdSkill
  Ref<TRunesSlotInfo> GetSlotInfoWithRunesID(int id) const;        // StdRunesSkill
  Ref<TRunesInfo> EquipRunes(int skillId) const;                   // the one in it
  Ref<TRunesInfo> EquipRunesWithRunesSkillID(int id) const;
  List<Ref<TRunesInfo>> RunesFor(int skillId) const;   // all that fit; the one in it comes first

 private:
  Ref<TRunesSlotInfo> SlotFor(std::uint32_t id);   // made when it isn't there
};
Row<StdRunesSkill> GetRunesSkill(int skillId);
List<int> GetRuneKinds(const StdRunesSkill& skill);    // RunesType of those that fit
std::string GetRunesIcon(const StdRunes& rune);        // the path of what it makes of a skill
List<CostItem> GetRuneRemains(const StdRunes& rune);   // of one that is broken up

enum class RuneSetting { MostStars = 3, MostBroken, MinRank, MinLevel };
int GetRuneSetting(RuneSetting setting);
List<CostItem> CostOfSlotStar(const StdRunesSkill& skill, int star);   // to reach it; empty: it can't be
}
