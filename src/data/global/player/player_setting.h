// What this device remembers of the player: how far the tutorial is, and which pop-ups were seen. One file for each
// role.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct PlayerSetting : Facet {
  std::string Annoucement;                  // the day on which the notice board shall stay closed: "20240512"
  std::int64_t StraightUpWelfareTime = 0;   // when the time-limited gift was first offered; 0: not yet
  bool CancleGuide = false;
  int CurrentGuideProcess = 0;                         // 0: none
  List<int> CompletedGuideID, CompletedGuideProcess;   // in the order of their completion
};
}

namespace LocalDeviceDataManager {
void LoadPlayerSetting();    // the role is known
void WritePlayerSetting();   // after each change
void CancleGuide();          // the tutorial; its progress: handlers/player/guide_progress.h
}
