// Lists the gains of a map.
#include "ships/enhancement/WarshipIncreaseResult.h"

#include "data/global/records.h"
#include "data/global/ships/enhancements.h"
#include "data/global/ships/warship_increase.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
using PROTO_WARSHIP_INCREASE::TIncreaseProp;

void WarshipIncreaseResult::OnOpen(const Any& param) { mShip = std::uint32_t(param.Get<int>()); }
void WarshipIncreaseResult::ReloadDatas() {
  const auto gains = Datas<WarshipIncrease>().GetLastIncreaseProps(mShip);
  const auto gainOf = [&](const EnhancementGoal& goal) {
    return FindBy(gains, &TIncreaseProp::PropID, std::uint32_t(goal.property));
  };
  const auto goals = Where(EnhancementGoalsOf(mShip), [&](const EnhancementGoal& goal) { return bool(gainOf(goal)); });
  mGains.Fill(goals.size(), [&](Gain& cell, int i) {
    cell.mIcon->path = goals[i].Icon();
    cell.mName->text = goals[i].Name();
    cell.mValue->text = "+" + goals[i].Text(gainOf(goals[i])->PropValue);
  });
}
// It goes on when there is something left to try; else the map is done with, too.
void WarshipIncreaseResult::ClickCountiune() {
  const bool isOver = !IsEnhancing(mShip) || Datas<WarshipIncrease>().IsIncreaseFinish(mShip);
  HideUI();
  if (isOver) GetOwner()->OnClose();
}
