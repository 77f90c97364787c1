// What the screens of war orders and their rankings are opened with.
#pragma once

struct OpenCombatParam {
  int groupId = 0;    // of StdInvitationGroup
  int stageId = -1;   // none
  bool isGlobal = true, isTheme = false;
};
