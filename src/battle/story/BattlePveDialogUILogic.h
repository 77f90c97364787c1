// Stories of battles against the computer: somebody speaks at the top or at the bottom, and banners tell what is
// coming.
#pragma once
#include "battle/story/BattleZombieTipUILogic.h"
#include "battle/story/StoryPanel.h"

class BattlePveDialogUILogic : public Screen {
 public:
  Routine Show(Row<StdPveDialog> row, float left = 0);   // seconds, for a countdown; 0: as the row says

 private:
  Slot<StoryPanel> mTop{this, "TweenTop"}, mBottom{this, "TweenBottom"};
  Slot<BattleZombieTipUILogic> mBanners{this, "TweenZombie"};
};

// In the courses for newcomers the adjutant has a panel of her own.
class BattlePveDialogGuideUILogic : public Screen {
 public:
  Routine Show(Row<StdPveDialog> row);

 private:
  Slot<StoryPanel> mPanel{this, "Tween"};
};
