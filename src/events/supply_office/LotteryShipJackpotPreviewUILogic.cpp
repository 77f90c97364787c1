// Groups the prizes as the rules list them.
#include "events/supply_office/LotteryShipJackpotPreviewUILogic.h"

#include "core/text/numbers.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreShow.h"

// Fills a pop-up with the prizes of one lottery, in groups titled with their chance. OnOpen takes
// the lottery's id, fetches its prizes, and has them grouped either as ships, by three qualities,
// or as chests, by runs of equal quality. Both ways weigh a group against all the prizes together.
const TemplateOf<LotteryShipJackpotPreviewUILogic> kTemplate{"LotteryShipJackpotPreviewFrame"};

using Prizes = List<Row<StdLotteryCoreShow>>;
namespace {
struct PrizeGroup {
  std::string title;
  Prizes prizes;
};
}
static int WeightOf(const Prizes& prizes) {
  int weight = 0;
  for (const auto& prize : prizes) weight += prize->Weight;
  return weight;
}

// Ships come in three groups; the last one takes whatever the others don't.
static List<PrizeGroup> ShipGroups(const Prizes& all) {
  enum { Common = 1, Rare, Legendary };   // Quality
  const auto group = [&](int quality, const char* name) {
    const Prizes prizes = Where(all, [=](const auto& prize) {
      // Any quality other than 2 or 3 counts as Common, so each prize lands in exactly one group.
      return quality == (prize->Quality == Rare || prize->Quality == Legendary ? prize->Quality : Common);
    });
    // A weight of 5 in a total of 200 gives 2.5. The max avoids a division by zero when there is
    // no weight at all; an empty group stays listed, at 0%.
    const float chance = 100.f * float(WeightOf(prizes)) / float(std::max(1, WeightOf(all)));
    return PrizeGroup{Format("{0}  [B4C6D6]{1}%[-]", Localise(name), GameUtil::Round(chance, 2)), prizes};
  };
  return {group(Legendary, "ID_Dajunxu_choukayulan_chuanqi"), group(Rare, "ID_Dajunxu_choukayulan_xiyou"),
          group(Common, "ID_Dajunxu_choukayulan_putong")};
}
static List<PrizeGroup> ChestGroups(const Prizes& all) {
  List<PrizeGroup> groups;
  for (const auto& prize : all) {
    // Only neighbours are compared, so the order of the rows decides: qualities 3, 3, 2 make two
    // groups, but 3, 2, 3 make three. The test for empty has to come first, as back() needs an
    // element.
    if (groups.empty() || groups.back().prizes[0]->Quality != prize->Quality) groups.push_back({});
    groups.back().prizes.push_back(prize);
  }
  for (PrizeGroup& group : groups) {
    const float chance = 100.f * float(WeightOf(group.prizes)) / float(std::max(1, WeightOf(all)));
    group.title = Localise(Format("ID_colorAdd_hongsegailv_{0}", group.prizes[0]->Quality), Format("{0:F1}%", chance));
  }
  return groups;
}

void LotteryShipJackpotPreviewUILogic::OnOpen(const Any& param) {
  constexpr int kPoolsOfShips = 5;   // StyleTableType
  const int* id = param.TryGet<int>();
  const auto lottery = id ? GetMetaData<StdLotteryCore>(*id) : Row<StdLotteryCore>();
  // Without an int or a row for it, the groups are left unfilled.
  if (!lottery) return;
  const Prizes all = GetStdLotteryCoreShow(lottery);
  const auto groups = lottery->StyleTableType1 == kPoolsOfShips ? ShipGroups(all) : ChestGroups(all);
  mGroups.Fill(groups.size(), [&](Group& cell, int i) {
    const Prizes& prizes = groups[i].prizes;
    cell.mTitle->text = groups[i].title;
    cell.mItems.Fill(prizes.size(), [&](Common2023Item& item, int j) {
      item.UpdateData(std::uint32_t(prizes[j]->ItemId), ToText(prizes[j]->ItemCnt));
    });
  });
}
