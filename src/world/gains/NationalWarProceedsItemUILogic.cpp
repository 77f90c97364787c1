/*
 * Adds up what the stationed teams have earned and shows one cell for each kind of item. Teams
 * whose held periods come to 0 are passed over.
 */
#include "world/gains/NationalWarProceedsItemUILogic.h"

#include "data/global/worldmap/war_teams.h"
#include "data/global/worldmap/war_yields.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"

const TemplateOf<NationalWarProceedsItemUILogic> kTemplate{"NationalWarProceedsItemFrame"};

void NationalWarProceedsItemUILogic::ReloadDatas() {
  List<WarYield> sums;   // in the order in which they first come
  for (const auto& team : Datas<WarTeams>().GetRoleTeamListByStatusType(TeamIsStationed))
    if (const std::int64_t periods = PeriodsHeld(*team))
      for (const WarYield& yield : YieldsOf(int(team->GridID), periods)) {
        // Goods are merged by item: 30 of one from one place and 20 from another make a single
        // cell of 50.
        const auto known = std::ranges::find(sums, yield.item, &WarYield::item);
        if (known == sums.end())
          sums.push_back(yield);
        else
          known->count += yield.count;
      }
  mGoodsGrid.Fill(sums.size(),
                  [&](SimpleItemBase& cell, int i) { cell.UpdateData(sums[i].item, ToText(sums[i].count)); });
}
