// It changes with each fight: every visit asks anew.
#include "guild/boss/GuildBossFleetRankUILogic.h"

#include "engine/view/controls.h"

// Shows the damage ranking of guilds through a RankUIBase that is set up by the constant kFleets.
// The list is created at the first ReloadDatas(), kept in mRanks and pushed as a sub-UI. OnOpen()
// pops what lies on top, so that the next reload clears the list and pushes it again.
const TemplateOf<GuildBossFleetRankUILogic> kTemplate{"GuildFrameSub/GuildBossFleetRank"};

template <std::size_t n>
static std::string Word(const RankRow& row) {
  // One test serves both Word<1> and Word<3>: with three values or fewer both columns show a dash,
  // even though value 1 may exist.
  return row.values.size() > 3 ? ToText(row.values[n]) : "-";
}
static std::string Damage(const RankRow& row) { return view::GroupedNumber(std::int64_t(row.value1)); }
constexpr RankColumn kColumns[] = {{"ServerNameValue", Word<1>}, {"PlayerNameValue", Word<3>}, {"HurtValue", Damage}};
static const RankList kFleets{PROTO_RANKING::eRankingType_FleetBoss_Damage,
                              0,
                              T_Sort_ID,
                              "ID_GuildBossRankTitle",
                              "GuildBossFleets",
                              RankMenuKind::None,
                              kColumns,
                              {.isOfGuilds = true, .ifEmpty = "ID_GuildBossFleetRankNull"}};

void GuildBossFleetRankUILogic::OnOpen(const Any&) { PopAllUI(); }
void GuildBossFleetRankUILogic::ReloadDatas() {
  // While the list is up, a reload must not clear it or push it a second time.
  if (GetSubTopUI()) return;
  if (!mRanks) {
    mRanks = std::make_unique<RankUIBase>(kFleets);
    mRanks->Create(*this, *mRanksObj);
  }
  mRanks->Forget();
  PushUIBase(&*mRanks);
}
