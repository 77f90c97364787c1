// Groups the prizes as the rules list them.
#include "events/supply_office/LotteryShipJackpotPreviewUILogic.h"

#include "data/global/activities/lottery_core.h"
#include "engine/lang/localise.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreShow.h"

const TemplateOf<LotteryShipJackpotPreviewUILogic> kTemplate{"LotteryShipJackpotPreviewFrame"};

static List<List<Row<StdLotteryCoreShow>>> GroupsOf(const Row<StdLotteryCore>& lottery) {
  List<List<Row<StdLotteryCoreShow>>> groups;
  for (const auto& prize : GetStdLotteryCoreShow(lottery)) {
    if (groups.empty() || groups.back()[0]->Quality != prize->Quality) groups.push_back({});
    groups.back().push_back(prize);
  }
  return groups;
}
static int WeightOf(const List<Row<StdLotteryCoreShow>>& prizes) {
  int weight = 0;
  for (const auto& prize : prizes) weight += prize->Weight;
  return weight;
}

void LotteryShipJackpotPreviewUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  const int* id = param.TryGet<int>();
  const auto lottery = id ? GetMetaData<StdLotteryCore>(*id) : Row<StdLotteryCore>();
  if (!lottery) return;
  const int all = std::max(1, WeightOf(GetStdLotteryCoreShow(lottery)));
  const auto groups = GroupsOf(lottery);
  mGroups.Fill(groups.size(), [&](Group& cell, int i) {
    const std::string chance = Format("{0:F1}%", 100.f * float(WeightOf(groups[i])) / float(all));
    cell.mTitle->text = Localise(Format("ID_colorAdd_hongsegailv_{0}", groups[i][0]->Quality), chance);
    cell.mItems.Fill(groups[i].size(), [&](Common2023Item& item, int j) {
      item.UpdateData(std::uint32_t(groups[i][j]->ItemId), ToText(groups[i][j]->ItemCnt));
    });
  });
}
