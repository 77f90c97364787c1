// Adds up the lists of the report.
#include "reports/awards.h"

#include <algorithm>

#include "messages/PROTO_MATCH.h"
using namespace PROTO_MATCH;

using Sums = std::array<std::int64_t, 4>;
constexpr std::uint32_t kNothing = 99999;   // a year card that is active, but gave nothing

static Sums SumOf(std::initializer_list<const List<Ref<TValueAward>>*> lists) {
  Sums sums{};
  for (const auto* list : lists)
    for (const auto& award : *list)
      if (award->Type < sums.size()) sums[award->Type] += award->Count;
  return sums;
}

// A factor of 1.5 is half as much again; none, 0 and 1 add nothing. Those of honour add up, and raise only awards that
// are there for its bonus.
static Sums BonusOf(const TReportPlayer& player, Sums base) {
  constexpr std::uint32_t kForHonour = 4;   // Type of a TValueAward
  base[AwardType_Honour] = 0;
  for (const auto& award : player.Awards)
    if (award->Type == kForHonour) base[AwardType_Honour] += award->Count;
  std::array<double, 4> factors{};
  for (const auto& award : player.Mul_Awards)
    if (award->Type < factors.size())
      factors[award->Type] = award->Value + (award->Type == AwardType_Honour ? factors[AwardType_Honour] : 0);
  Sums bonus{};
  for (std::size_t type = 0; type < bonus.size(); ++type)
    if (factors[type] != 0) bonus[type] = std::int64_t((factors[type] - 1) * double(base[type]));
  return bonus;
}

static BattleAwards::Amounts Whole(std::initializer_list<Sums> parts) {
  BattleAwards::Amounts whole{};
  for (std::size_t type = 0; type < whole.size(); ++type) {
    std::int64_t sum = 0;
    for (const Sums& part : parts) sum += part[type];
    whole[type] = std::uint32_t(std::clamp<std::int64_t>(sum, 0, UINT32_MAX));
  }
  return whole;
}

BattleAwards AddUp(const TReportPlayer& player) {
  const Sums base = SumOf({&player.Awards}), mvp = SumOf({&player.MVP_Awards});
  const Sums member = SumOf({&player.MCard_Awards});
  Sums year = SumOf({&player.YCard_Awards});
  for (const auto& award : player.YCard_Awards)
    if (award->Type == AwardType_Experience && award->Count == kNothing) year[AwardType_Experience] -= kNothing;
  const Sums bonus = BonusOf(player, base);
  const Sums more = SumOf({&player.Team_Awards, &player.VIP_Awards, &player.Ex_Awards, &player.FleetScience_Awards,
                           &player.Companion_Awards, &player.title_Awards, &player.Pokemon_Awards});
  const Sums yearGold{0, year[AwardType_Gold], 0, 0};   // its experience has a line of its own
  BattleAwards awards{.all = Whole({base, mvp, member, year, bonus, more}),
                      .base = Whole({base}),
                      .mvp = Whole({mvp}),
                      .other = Whole({bonus, more, yearGold}),
                      .memberCard = Whole({member})[AwardType_Gold]};
  for (const auto& award : player.YCard_Awards)
    if (award->Type == AwardType_Experience) awards.yearCard = award->Count;   // kNothing too: the card is active
  return awards;
}
