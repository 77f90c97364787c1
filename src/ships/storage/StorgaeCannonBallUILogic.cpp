// The storage's tab of special ammunition.
#include "ships/storage/StorgaeCannonBallUILogic.h"

#include "core/lookups/feature_switches.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/storage.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "ships/storage/CannonBallInfoDialog.h"
#include "ships/storage/StorageUILogic.h"

// Lists the stacks of special ammunition, filtered by type and by 3 to 5 stars. The toggles
// themselves hold the star filter: Stars() reads them at every redraw, and mAllToggle outweighs
// the three single ones. OnAllStars and OnStar first put the toggles in order and then redraw, so
// neither leaves a filter without stars.
const TemplateOf<StorgaeCannonBallUILogic> kTemplate{"StorageFrameSub/CannonBallSub"};
const TabOf<StorageUILogic> kTab{CannonBallSub,
                                 "CannonBallButton",
                                 "ID_CannonBall",
                                 typeid(StorgaeCannonBallUILogic),
                                 [] { return Datas<Ammunition>().StorageCannonBallRedPoint; },
                                 [] { Datas<Ammunition>().StorageCannonBallRedPoint = false; },
                                 [] { return GameUtil::IsFunctionActive(FunctionSwitch::SpecialAmmunition); }};

void StorgaeCannonBallUILogic::OnOpen(const Any&) {
  mBallType->mAllLast = true;
  mBallType->Choose(-1);
  mAllToggle->SetQuietly(true);
  for (int i = 0; i < 3; ++i) {
    mStarToggles[i]->SetQuietly(false);
    GetUIComponet<Label>(mStarToggles[i].Object(), "Label")->text = Localise("ID_LevelStar", i + 3);
  }
}

List<int> StorgaeCannonBallUILogic::Stars() const {
  List<int> stars;
  // Index 0 stands for 3 stars: with only the last two toggles on the result is 4 and 5, with
  // mAllToggle on it is 3, 4 and 5.
  for (int i = 0; i < 3; ++i)
    if (mAllToggle->Value() || mStarToggles[i]->Value()) stars.push_back(i + 3);
  return stars;
}

void StorgaeCannonBallUILogic::ReloadDatas() {
  const List<CannonBallStack> stacks = GetCannonBallStacks(mBallType->Type(), Stars());
  mCannonBallGrid.Fill(stacks.size(),
                       [&](ItemCell& cell, int i) { cell.Show(stacks[i].ballId, ToText(stacks[i].count)); });
  mBallType->ReloadDatas();
  // The hint speaks of the search, so a list left empty by the filters alone does not show it.
  mSearchTips.SetActive(stacks.empty() && !Datas<Storage>().StrogeSearchString.empty());
}

void StorgaeCannonBallUILogic::ItemCell::OnClickIcon() { Open<CannonBallInfoDialog>().SetBallId(BallId()); }

void StorgaeCannonBallUILogic::OnAllStars() {
  mAllToggle->SetQuietly(true);
  for (auto& toggle : mStarToggles) toggle->SetQuietly(false);
  ReloadDatas();
}

// The last star that is taken out brings all of them back.
void StorgaeCannonBallUILogic::OnStar() {
  // Must be off before Stars() is asked, which would otherwise report all three and hide an empty
  // choice.
  mAllToggle->SetQuietly(false);
  if (Stars().empty()) mAllToggle->SetQuietly(true);
  ReloadDatas();
}
