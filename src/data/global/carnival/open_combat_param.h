// What the screens of war orders and their rankings are opened with.
#pragma once

struct OpenCombatParam {
  enum OpenCombatParamType { Season, Ladder, Theme };
  int groupId = 0;    // of StdInvitationGroup
  int stageId = -1;   // none
  bool refershUI = true, isGlobal = true;
  OpenCombatParamType type = Season;
};
