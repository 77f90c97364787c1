// What the festival's score unlocks, tier by tier.
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/festival_pve.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "tables/StdFestivalPVEBuff.h"
#include "ui/framework/screen.h"

// Both grids come from the same table: mBonuses has a cell for each row, mTiers one for each
// different DisplayScale.
class SpringFestivalPVEBuffUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Bonus : GUIGridCell {
    Child<Label> mScore{this, "TaskName"}, mText{this, "TaskCondition"};
    Child<Sprite> mLevel{this, "Level"};
    Node mMask{this, "Mask"};
  };
  struct Tier : GUIGridCell {
    Child<Sprite> mDark{this, "Level1"}, mBright{this, "Level2"};
    Node mLight{this, "Background2"};
  };
  Child<Label> mTitle{this, "TitleName", "ID_FestivalPve_increase"},
      mTips{this, "TipsText", "ID_FestivalPve_IntegralDescribe"}, mTag{this, "TagText", "ID_FestivalPve_increasing"},
      mTotal{this, "TotalScore"};
  GUIGrid<Tier> mTiers{this, "ToggleGird", "ToggleMember"};
  GUIGrid<Bonus> mBonuses{this, "Grid"};
  Click mClose{this, "Close", &SpringFestivalPVEBuffUILogic::Close};
  WhileShown mChanges{this, &SpringFestivalPVEBuffUILogic::ReloadDatas, OnDelegateReceiveSpringFestivalPVEInfo};
};
const TemplateOf<SpringFestivalPVEBuffUILogic> kTemplate{"SpringFestivalPVEBuff"};

void SpringFestivalPVEBuffUILogic::ShowUI(const Any& param) {
  // The request goes out before the screen is shown, but its answer comes later through mChanges.
  // Until then the score already stored is drawn.
  SendServerSpringFestivalPVEInfo();
  Screen::ShowUI(param);
}
void SpringFestivalPVEBuffUILogic::ReloadDatas() {
  const auto& info = Datas<FestivalPve>().FestivalPveInfo;
  // Before the first info arrives the score counts as 0, so bonuses that need more than 0 are
  // masked.
  const int score = info ? int(info->ScoreGet) : 0;
  // The order by ID decides more than the order of the bonuses: the tiers are picked from these
  // rows too, in the order of their first appearance.
  const auto rows = SortedBy(&StdFestivalPVEBuff::ID, EveryRow<StdFestivalPVEBuff>());
  const auto picture = [](int tier) { return Format("cunjie_jie{0}", tier); };
  mTotal->text = Localise("ID_FestivalPve_Integral", score);
  List<int> tiers;
  // Rows with the scales 1, 1, 2, 3, 3 give the tiers 1, 2, 3.
  for (const auto& row : rows)
    if (!tiers.Contains(row->DisplayScale)) tiers.push_back(row->DisplayScale);
  mTiers.Fill(tiers.size(), [&](Tier& cell, int i) {
    // Both sprites get the same picture, so the state of a tier is told by mLight alone.
    cell.mDark->spriteName = cell.mBright->spriteName = picture(tiers[i]);
    // Reaching the tier's score exactly is enough to light it.
    cell.mLight.SetActive(ScoreOfFestivalTier(tiers[i]) <= score);
  });
  mBonuses.Fill(rows.size(), [&](Bonus& cell, int i) {
    const StdFestivalPVEBuff& row = *rows[std::size_t(i)];
    cell.mLevel->spriteName = picture(row.DisplayScale);
    cell.mScore->text = Localise("ID_FestivalPve_UnlockIntegral", row.ScoreGet);
    cell.mText->text = row.SkillDescription;
    // The mask keeps to the same border as the tiers: a bonus for 100 is masked at 99 and free at
    // 100.
    cell.mMask.SetActive(score < row.ScoreGet);
  });
}
