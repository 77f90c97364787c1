// One bar for each occasion.
#include "social/teams/operations/SocialPveRewardIntroduceFrame.h"

#include "engine/lang/localise.h"
#include "social/teams/operations/operations.h"
#include "tables/StdGlobalPVE.h"

// Lists the rewards of one battle, a bar for each entry of RewardsOf with its items in a grid
// inside. The id must come as an int; without one, or with an id that names no battle, the window
// has a general title and no bars but still tells today's hot hours.
static const TemplateOf<SocialPveRewardIntroduceFrame> kTemplate{"SocialPveRewardIntroduce"};

void SocialPveRewardIntroduceFrame::OnOpen(const Any& param) {
  const auto* id = param.TryGet<int>();
  const auto battle = id ? OperationOf(std::uint32_t(*id)) : Row<StdGlobalPVE>();
  mTitle->text = battle ? ToText(battle->Name) : Localise("ID_SocialPveAward");
  mHotTimeDesc->text = Localise("ID_SocialPveHotTimeDesc") + "  " + HotHoursToday();
  const auto rewards = battle ? RewardsOf(*battle) : List<OperationReward>();
  mBars.Fill(rewards.size(), [&](SocialPveRewardBar& bar, int i) {
    bar.mRewardName->text = rewards[i].title;
    bar.mNomalDesc->text = rewards[i].about;
    bar.mRewardGrid.Fill(rewards[i].items.size(), [&](SocialPveRewardItem& cell, int n) {
      const SocialPveRewardData& item = rewards[i].items[n];
      cell.UpdateData(item.id, std::to_string(item.count));
      // Cells are filled by index, so the mark is set both ways rather than only switched on.
      cell.mHotProbability.SetActive(item.isHot);
    });
  });
}
