// A home port as it is shown, the player's own or one that he visits.
#pragma once
#include "data/global/store.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPBuildingData;
struct NPRewardBuffData;
struct NPWorkData;
}
namespace PROTO_NAVALPORTROLE {
struct TSM_NP_NAVALPORT_INFO;
}

struct PortView {
  using Building = PROTO_NAVALPORTBUILDING::NPBuildingData;
  using Work = PROTO_NAVALPORTBUILDING::NPWorkData;
  using Buff = PROTO_NAVALPORTBUILDING::NPRewardBuffData;
  struct Marks {
    bool isLevelUp = false, isScienceUp = false, isProducing = false, isHarvest = false;
    std::uint32_t level = 1, skin = 0;
  };

  bool isOwn = true;
  std::string roleId;
  Dict<std::uint32_t, Ref<Building>> buildings;
  List<Ref<Work>> works;
  List<Ref<Buff>> buffs;   // those that last

  Ref<Building> BuildingOf(int buildingId) const;
  Marks MarksOf(int buildingId) const;
  // The player's own that are under way; a friend's can still be liked when they are done.
  List<Ref<Work>> Upgrades() const;      // buildings and science
  List<Ref<Work>> Productions() const;   // and all else

 private:
  bool IsListed(const Work& work) const;
};
PortView OwnPort();
PortView PortOf(const PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO& told);

// How far a work is. One without any length counts as done.
struct WorkClock {
  std::int64_t start = 0, due = 0;   // by the servers' clock
  explicit WorkClock(const PROTO_NAVALPORTBUILDING::NPWorkData& work);
  std::int64_t Left() const;   // seconds, at least 0
  bool IsDue() const { return Left() == 0; }
  float Done(std::int64_t saved = 0) const;   // 0 to 1; as if so many seconds were saved
};
