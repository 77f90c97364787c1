// Shows how far a ship's enhancement is.
#include "ships/enhancement/EnhancementScreen.h"

#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/enhancements.h"
#include "data/global/ships/warship_increase.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "ships/enhancement/WarshipIncreaseMapUILogic.h"
#include "tables/StdShipIncreaseMaster.h"
#include "tables/StdSkill.h"
#include "ui/common/help.h"

// Shows what a ship has gained and what a new map costs, and leads to the map. ShowUI asks the
// server for the map and the properties, and the handlers redraw when the answers come. A click
// either opens the unfinished map or requests a new one; mIsAsked ties that request to its answer,
// so that WarshipIncreaseMaster appears just for a map that was asked for here. A click there
// opens the map itself.
void EnhancementScreen::ShowUI(const Any& param) {
  mIsAsked = false;
  Screen::ShowUI(param);
  // A page that is restored keeps its panel as it was; one that is opened anew starts without it.
  if (!IsShowUIRestored()) mMaster->HideUI();
  SendWarshipIncreaseInfo(ShipId());
  SendWarshipIncreasePropertys(ShipId());
}
void EnhancementScreen::HideUI() {
  // An answer that arrives after the page is hidden must not bring up the panel.
  mIsAsked = false;
  Screen::HideUI();
}

void EnhancementScreen::ReloadDatas() {
  const std::uint32_t ship = ShipId();
  const auto goals = EnhancementGoalsOf(ship);
  mGoals.Fill(goals.size(), [&](WarshipIncresaePropItem& cell, int i) {
    const EnhancementGoal& goal = goals[i];
    const float now = GainedOf(ship, goal);
    cell.mIcon->path = goal.Icon();
    cell.mName->text = goal.Name();
    cell.mValue->text = Format("{0}/{1}", goal.Shown(now), goal.Text(goal.most));
    cell.mBar->SetQuietly(goal.most > 0 ? now / goal.most : 0);
  });
  // One of three states holds: full, on a map, or ready for a new one. The cost is shown in the
  // last alone.
  const bool isFull = Datas<WarshipIncrease>().IsIncreaseFinish(ship), isOnMap = !isFull && IsEnhancing(ship);
  mFull.SetActive(isFull);
  mReDevelop.SetActive(isOnMap);
  mDevelop.SetActive(!isFull && !isOnMap);
  mCostArea.SetActive(!isFull && !isOnMap);
  const auto skill = SkillOfEnhancement(ship);
  mSkill->text = skill ? Localise(isFull ? "ID_Increase_ActiveSkill" : "ID_Increase_ActiveSkillDesc", skill->name,
                                  ASkill::GetSkillDesc(skill->id, 1, 1, 0))
                       : "";
  ShowCosts(mCosts, CostOfEnhancement(ship));
}

void EnhancementScreen::ClickDevelop() {
  if (IsEnhancing(ShipId())) return void(Open<WarshipIncreaseMapUILogic>(int(ShipId())));
  mIsAsked = true;
  SendWarshipDevelop(ShipId());
}
void EnhancementScreen::OnReciveIncreaseInfo(std::uint32_t ship) {
  if (ship != ShipId()) return;
  ReloadDatas();
  // The order of the test matters: mIsAsked is cleared only once a map is there, so an answer
  // without one leaves the request pending.
  if (IsEnhancing(ship) && std::exchange(mIsAsked, false)) mMaster->ShowUI(int(ship));
}
void EnhancementScreen::ClickHelp() { ShowHelp("ID_StdShipIncrease_Help1"); }

// A new map

void WarshipIncreaseMaster::ShowUI(const Any& param) {
  mShip = std::uint32_t(param.Get<int>());
  Screen::ShowUI(param);
}
void WarshipIncreaseMaster::ReloadDatas() {
  enum { kSilver = 2, kGold };
  const auto map = ValueAt(Datas<WarshipIncrease>().WarshipIncreaseInfos, mShip);
  const auto master = map ? FindMetaData<StdShipIncreaseMaster>(int(map->MasterID)) : Row<StdShipIncreaseMaster>();
  if (!master) return;
  mName->text = ToText(master->Name);
  mNum->text = ToText(map->IncreaseTotalCnt);
  // In the order of mChances. A weight counts hundredths of a percent and is cut to whole ones:
  // 2550 shows 25%.
  const int weights[] = {master->GreenWeight, master->BlueWeight, master->OrangeWeight, master->RedWeight};
  for (int i = 0; i < 4; ++i)
    mChances[i]->mText->text =
        Format("{0}[ABD9EF]{1}%[-]", Localise(Format("ID_Increase_DevelopProbability{0}", i + 1)), weights[i] / 100);
  mChances[3]->SetRootActive(master->RedWeight > 0);
  mSilver.SetActive(map->MasterID == kSilver);
  mGold.SetActive(map->MasterID == kGold);
}
void WarshipIncreaseMaster::ClickCountiune() {
  HideUI();
  Open<WarshipIncreaseMapUILogic>(int(mShip));
}
