/*
 * Sends a row to one of three places: Provit from 1000 up goes to the banners, the rest to the top
 * or the bottom panel by DialogPos. The routine handed back is that place's own, so whoever waits
 * for it waits for that place alone.
 */
#include "battle/story/BattlePveDialogUILogic.h"

#include "tables/StdPveDialog.h"

const TemplateOf<BattlePveDialogUILogic> kTemplate{"PveDialog"};
const TemplateOf<BattlePveDialogGuideUILogic> kGuideTemplate{"BattlePveDialogGuideFrame"};

Routine BattlePveDialogUILogic::Show(Row<StdPveDialog> row, float left) {
  enum { kTop = 1, kBottom, kTopTip, kBottomTip };   // DialogPos
  constexpr float kUntilNext = -1, kUntilOther = -2;
  constexpr int kFirstBanner = 1000;   // Provit
  ShowUI();
  if (row->Provit >= kFirstBanner) {
    PlayVoice(*row);
    return mBanners->Show(row, left);
  }
  const bool isTop = row->DialogPos == kTop || row->DialogPos == kTopTip;
  StoryPanel &own = isTop ? *mTop : *mBottom, &other = isTop ? *mBottom : *mTop;
  for (StoryPanel* panel : {&*mBottom, &*mTop})
    if (panel->StaysFor() == kUntilNext) {
      panel->Hide();
      break;
    }
  // The own panel needs no such check, since its Show first hides what it held.
  if (other.StaysFor() == kUntilOther) other.Hide();
  const bool isTip = row->DialogPos == kTopTip || row->DialogPos == kBottomTip;
  return own.Show(row, isTip ? StoryPanel::Form::Tip : StoryPanel::Form::Speaker);
}

Routine BattlePveDialogGuideUILogic::Show(Row<StdPveDialog> row) {
  ShowUI();
  return mPanel->Show(row);
}
