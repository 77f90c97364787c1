#include "core/doors/guide.h"
#include "engine/lang.h"

void StartTutorialBattle() { NOT_BUILT_YET("the tutorial battle"); }
void DoGuidTask(int id) { NOT_BUILT_YET(Format("guide task {0}", id)); }

// Asked all the time: no guide runs, since none is there.
int ForcedGuideStep() { return 0; }
void UpdateGuide() {}
bool IsMainTaskGuiding() { return false; }
