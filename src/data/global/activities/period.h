// The voyage of new and returning players: stages that are reached by sailing, each with tasks, events and a reward.
#pragma once
#include "data/global/store.h"

struct StdPeriod;
struct StdPeriodEvent;
struct StdPeriodPic;
struct StdTaskManage;
namespace PROTO_PERIODACTIVITY {
struct TPeriodInfo;
}

inline namespace GlobalDatas {
enum class PeriodActivityGroupType { NewPlayer = 101, OldPlayer };

struct PeriodActivity : Facet {
  Dict<std::uint32_t, Ref<PROTO_PERIODACTIVITY::TPeriodInfo>> PeriodInfoDict;   // by stdid
  int PeriodSailScore = 0;
  std::uint32_t PeriodSelectSkillType = 0;   // the team of skills that the player chose
  std::uint32_t PeriodCurSelectShipId = 0;

  Ref<PROTO_PERIODACTIVITY::TPeriodInfo> GetPeriodInfoById(std::uint32_t id) const;   // PeriodActivityGroupType
  bool CanGetAwards(PeriodActivityGroupType type) const;
  bool WaitsForHim(PeriodActivityGroupType type) const;   // a chest, or what happens after it
};

List<Row<StdPeriodPic>> GetPeriodPics(int id);
List<Row<StdTaskManage>> GetPeriodTask(int id);
Row<StdPeriodEvent> GetPeriodEvent(int eventAction);
// Why the player may not go, in his words; empty: he may.
std::string PeriodActivityLimit(int type, int value1, int value2, int value3);
std::string PeriodLack(const StdPeriod& period);   // the same, of both limits
}

// For the lobby's button, and whoever else asks
bool IsPeriodDue();   // the new players' voyage
std::string PeriodName();
bool HasPeriodNews();
