// The rules of the boss that a whole server fights, and what each place of its ranking brings.
#include "data/global/matches/rank_rewards.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_RANKING.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

// Fills a page of fixed texts with one row for each reward band of the world boss ranking.
// ReloadDatas fetches the bands and gives each row a badge, the places it covers and a nested grid
// of what it brings. It keeps nothing between calls, so another call builds the rows anew from the
// tables.
class WorldBossHelpSubLogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct WorldBossRankRewardItem : GUIGridCell {
    Child<Label> mRankRewardsLabel{this, "RankRewardsLabel"};
    Child<Sprite> mRewardBG{this, "RewardBGSprite"};
    GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  Child<Label> mTitle{this, "RankTitleLabel", "ID_WorldBossRankAward"},
      mDesc{this, "RankTitleDesc", "ID_WorldBossRankAwardDesc"}, mHelp{this, "HelpLabel", "ID_Help"},
      mContent{this, "ContentLabel", "ID_WorldBossHelpDesc"};
  GUIGrid<WorldBossRankRewardItem> mBands{this, "RewardsGrid", "RewardsItem"};
  Click mClose{this, "RewardCloseButton", &WorldBossHelpSubLogic::Close};
};
const TemplateOf<WorldBossHelpSubLogic> kTemplate{"WorldBossSub/WorldBossHelpSub"};

void WorldBossHelpSubLogic::ReloadDatas() {
  const auto bands = Datas<RankRewards>().GetStdRankRewardsByType(PROTO_RANKING::eRankingType_WorldBoss);
  mBands.Fill(bands.size(), [&](WorldBossRankRewardItem& row, int i) {
    const auto& band = *bands[std::size_t(i)];
    // The badge goes by the position in the list, not by RankMax: the first three bands get
    // "Hpaiming_1" to "Hpaiming_3", all later ones the same picture.
    row.mRewardBG->spriteName = i < 3 ? Format("Hpaiming_{0}", i + 1) : "tubiao_bj";
    // RankMax comes first: 4 and 10 give "4-10", while a band of one place shows just its number.
    row.mRankRewardsLabel->text =
        Localise("ID_Rank_DiJiMing",
                 band.RankMax == band.RankMin ? ToText(band.RankMax) : Format("{0}-{1}", band.RankMax, band.RankMin));
    // Entries without an id or a count are dropped first, so that no cell stays empty; n counts in
    // this shorter list, not in band.Reward.
    List<Ref<PROTO_RANKING::TItem>> items;
    for (const auto& item : band.Reward)
      if (item->StdItemId && item->Count) items.push_back(item);
    row.mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int n) {
      const auto& item = *items[std::size_t(n)];
      cell.ReloadDatas(int(item.Count), int(item.StdItemId));
    });
  });
}
