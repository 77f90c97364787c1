// What scripted battles tell.
#include "../opener.h"
#include "battle/story/BattlePveDialogUILogic.h"
#include "battle/story/GuideStepTipsUILogic.h"
#include "guide/tasks/UIGuideUILogic.h"
#include "tables/StdGuid.h"
#include "tables/StdPveDialog.h"
#include "tables/StdPvePicture.h"

// Ties the names of story screens to functions that show them with fixed table rows. For the
// dialogue, one row is copied, changed and stored under two new ids, then shown twice in a row.
// The others hand over a row, or a text from it, as it stands.
static void Answer() {   // both speak, below a banner
  StdPveDialog words = *GetMetaData<StdPveDialog>(21020);
  words.Provit = 0;
  words.CloseTime = 0;
  for (const int place : {1, 2}) {
    // Gives 990001 at position 1 and 990002 at position 2. With a shared id the second SetMetaData
    // would meet the first one's row.
    words.Id = 990000 + place;
    words.DialogPos = place;
    SetMetaData(words);
    GetUI<BattlePveDialogUILogic>().Show(GetMetaData<StdPveDialog>(words.Id));
  }
}
static const Opener kOpeners[] = {
    {"BattlePveDialogUILogic", Answer},
    {"BattlePveDialogGuideUILogic",
     [] { GetUI<BattlePveDialogGuideUILogic>().Show(GetMetaData<StdPveDialog>(21010)); }},
    {"GuideStepTipsUILogic", [] { GetUI<GuideStepTipsUILogic>().Show(GetMetaData<StdPvePicture>(21011)); }},
    {"UIGuideUILogic", [] { GetUI<UIGuideUILogic>().Show(ToText(GetMetaData<StdGuid>(2100001)->story1)); }}};
