// What each length of time brings a team that holds out, with the one marked that the player has earned. Opened with an
// AwardType.
#include "core/text/durations.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/items/items_in_a_row.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdFestivalPVEReward.h"
#include "ui/cells/prizes.h"
#include "ui/framework/screen.h"

// Fills one bar for each reward row of the chosen award type, with its time, its items and a mark
// on the row already earned. OnOpen merely stores the type and ReloadDatas looks the rows up by
// it, so the type has to be there first.
class FestivalPVERewardIntroduceUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct FestivalPVERewardBar : GUIGridCell {
    Child<Label> mName{this, "RewardName"};
    GUIGrid<NewSimpleItemBase> mItems{this, "RewardGrid", "RewardItem"};
    Node mOwn{this, "Own"};
  };
  int mAwardType = 0;
  GUIGrid<FestivalPVERewardBar> mBars{this, "EndlessGrid", "Bar"};
  Click mCloseButton{this, "CloseButton", &FestivalPVERewardIntroduceUILogic::Close};
};
const TemplateOf<FestivalPVERewardIntroduceUILogic> kTemplate{"FestivalPVERewardIntroduce"};

void FestivalPVERewardIntroduceUILogic::OnOpen(const Any& param) {
  // Opened without an int, the screen keeps the type it had, which is 0 at first.
  if (const int* type = param.TryGet<int>()) mAwardType = *type;
}
void FestivalPVERewardIntroduceUILogic::ReloadDatas() {
  const auto own = SurvivalPrize();
  const auto rows = RowsWhere(&StdFestivalPVEReward::AwardType, mAwardType);
  mBars.Fill(rows.size(), [&](FestivalPVERewardBar& bar, int i) {
    const auto& row = rows[std::size_t(i)];
    bar.mName->text = Localise("ID_GlobalPveDefenceAwardDesc", GameUtil::FormatVavUzTimerString(row->Time));
    // Compared by ID, because the two rows come from separate lookups. With nothing earned, own is
    // empty and each bar's mark is switched off.
    bar.mOwn.SetActive(own && own->ID == row->ID);
    ShowPrizes(bar.mItems, ItemsInARow(*row, "RewardItem", "RewardNum"));
  });
}
