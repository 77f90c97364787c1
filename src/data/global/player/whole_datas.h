// Small things that the client itself keeps from one login to the next.
#pragma once
#include <glm/glm.hpp>

#include "data/global/store.h"

namespace PROTO_SETTING {
struct TCltSetting;
}

inline namespace GlobalDatas {
struct WholeDatas : Facet {
  bool GuideFinish = false;   // the tutorial is over: until then it gets the clicks
  int TW2WinCount = 0, TW2RaceCount = 0;

  // From a battle to its report, in Unix seconds; 0: none.
  bool ShowReport = false;   // the report was shown
  int QuitArenaTime = 0, ReceveReportTime = 0;

  bool NPGuideFinish();   // the home port's guide is over
  // Whether a saved guide setting, "index,guide id|...", says that the guide of that index is over.
  static bool GetGuideStatusByIndex(int index, const Ref<PROTO_SETTING::TCltSetting>& sg);

  // Where the player put the skill buttons, by their nodes; 0, 0, 0 for those that stand where they always do.
  void AddSkillPosByName(const std::string& nameIndex, glm::vec3 pos);
  glm::vec3 GetSkillPosByName(const std::string& nameIndex) const;

 private:
  bool mNPGuideFinish = false;
  Dict<std::string, glm::vec3> mBattleSkillPos;
};

// Seconds for a voice message, and until the next one; in rooms where one speaks at a time, the pause is another.
float MAX_RECORD_TIME();
float MAX_RECORD_TIME_CD();
float MAX_RECORD_TIME_CD_ROOM();
}
