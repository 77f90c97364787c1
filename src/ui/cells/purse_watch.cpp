// Listens as long as the bar is seen.
#include "ui/cells/purse_watch.h"

#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "engine/scene/scene_tree.h"

namespace {
// Calls a bar's draw method when the bar is enabled and at each change of the purse until it is
// disabled, and words the amounts for it.
struct PurseWatch : Component {
  Notification<> draw;

  void OnEnable() override {
    OnPurseChange += {this, &PurseWatch::Draw};
    Draw();
  }
  void OnDisable() override { OnPurseChange -= {this, &PurseWatch::Draw}; }
  void Draw() { draw(); }
};
}

void WatchPurse(SceneObject& bar, const Notification<>::Method& draw) {
  auto& watch = bar.Add<PurseWatch>();
  watch.draw += draw;
  // Once the component runs, its OnEnable came before `draw` had a listener, so the first drawing
  // has to be made here.
  if (watch.IsRunning()) watch.Draw();
}
std::string AmountText(int type) {
  const auto& purse = Datas<Currencies>();
  const bool isTold = purse.CurrencyDic.Contains(type);
  // A type that the purse hasn't been told of may be an item, so the general count is asked.
  return GameUtil::SpiltMoney(isTold ? purse.GetAmount(type) : GameUtil::GetCurrencyOrItemNum(type));
}
