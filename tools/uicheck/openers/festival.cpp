// What the festival's long battle pays.
#include "../opener.h"
#include "data/global/carnival/festival_rules.h"
#include "ui/framework/screen.h"

static void ShowPrizes() { OpenByName("FestivalPVERewardIntroduceUILogic", int(FestivalMode::Survival)); }
const Opener kPrizes{"FestivalPVERewardIntroduceUILogic", ShowPrizes};
