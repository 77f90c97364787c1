// The rules name the first list of each season; those by type of ship follow it.
#include "rankings/peak/NewPeakBattleRankUILogic.h"

#include "data/global/guild/guild.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "rankings/RankUIBase.h"
#include "rankings/peak/NewPeakBattleRankingRewardUILogic.h"
#include "tables/StdESportsSeasonParam.h"
#include "ui/common/help.h"

// Chooses one list by two sets of tags, the season and the kind, and shows its page. ChosenType
// turns the two indexes into a list type, ListOf finds or makes the page for it, and ReloadDatas
// swaps pages only when that page isn't the one on show. Touches on either set of tags end in
// ReloadDatas too. Pages stay in mLists by type, so coming back to a tag finds the same page.
const TemplateOf<NewPeakBattleRankUILogic> kTemplate{"NewPeakBattle/NewPeakBattleRankFrame"};

enum { ThisSeason, LastSeason };
struct PeakTag {
  const char* caption;
  int list;   // counted from the season's first one
};
// In the order of the tags, which isn't that of the types: the third tag has offset 3 and the
// fourth 2. If a season's first list were 100, the third tag would mean 103.
constexpr PeakTag kTags[] = {{"ID_NewPeakBattleRank_ALL", 0},     {"ID_NewPeakBattleRank_XunYang", 1},
                             {"ID_NewPeakBattleRank_ZhanLie", 3}, {"ID_NewPeakBattleRank_QuZhu", 2},
                             {"ID_NewPeakBattleRank_HangMu", 4},  {"ID_NewPeakBattleRank_QianTing", 5}};
// One past the end of kTags, so test for it before using a tag's index there.
constexpr int kTimed = int(std::size(kTags));   // of this season only

// A table value above 0 wins. Without one, this season falls back to a fixed type, and the last
// season counts as missing.
static int FirstListOf(int season) {   // 0: there is no such season
  const auto row =
      FindMetaData<StdESportsSeasonParam>(season == ThisSeason ? PROTO_ESPORTS_SEASON::ESeasonParam_NextSeasonID
                                                               : PROTO_ESPORTS_SEASON::ESeasonParam_LastSeasonID);
  if (row && row->value > 0) return row->value;
  return season == ThisSeason ? int(PROTO_RANKING::eRankingType_ESports_Season) : 0;
}

static std::string Points(const RankRow& row) { return Format("{0}", row.value2); }
template <std::size_t n>
static std::string Word(const RankRow& row) {   // fleet, server
  return row.values.size() == 2 ? ToText(row.values[n]) : "-";
}
static std::string Dash(const RankRow&) { return "-"; }
static std::string OwnFleet(const RankRow&) {
  const auto guild = Datas<Guild>().GuildInfo;
  return guild ? ToText(guild->name) : "-";
}
constexpr RankColumn kColumns[] = {
    {"PartValue", Word<0>, OwnFleet}, {"ServerValue", Word<1>, Dash}, {"IntegralValue", Points, Dash}};

struct NewPeakBattleRankUILogic::PeakList {
  explicit PeakList(int type)
      : list{type,
             0,
             T_Ladder_ID,
             "",
             "NewPeakBattleRank",
             RankMenuKind::None,
             kColumns,
             {.ifEmpty = type == PROTO_RANKING::eRankingType_ESports_Season_Limit ? "ID_TimeLimitAll_NullRankDataTips"
                                                                                  : nullptr}},
        page(list) {}
  // Must stay above page, which is built from it: members are built in the order they are
  // declared.
  const RankList list;
  RankUIBase page;
};
// Both are defined here because mLists destroys PeakLists, and that type is complete only in this
// file.
NewPeakBattleRankUILogic::NewPeakBattleRankUILogic() = default;
NewPeakBattleRankUILogic::~NewPeakBattleRankUILogic() = default;

void NewPeakBattleRankUILogic::OnOpen(const Any&) {
  mTags.SetCurTagIndex(0);
  mSeasons.SetCurTagIndex(ThisSeason);
  // Makes the next ReloadDatas push a page even if it is the one shown before.
  mShown = nullptr;
}

int NewPeakBattleRankUILogic::ChosenType() const {
  const int tag = mTags.CurTagIndex();
  return tag == kTimed ? PROTO_RANKING::eRankingType_ESports_Season_Limit
                       : FirstListOf(mSeasons.CurTagIndex()) + kTags[tag].list;
}
NewPeakBattleRankUILogic::PeakList& NewPeakBattleRankUILogic::ListOf(int type) {
  auto& list = mLists[type];
  if (!list) {
    list = std::make_unique<PeakList>(type);
    list->page.Create(*this, *mPages);
  }
  return *list;
}

void NewPeakBattleRankUILogic::ReloadDatas() {
  const bool isNow = mSeasons.CurTagIndex() == ThisSeason;
  mSeasons.Fill(FirstListOf(LastSeason) ? 2 : 1, [](Tag& tag, int i) {
    tag.mLabel->text = Localise(i == ThisSeason ? "ID_NewPeakBattleRank_CurSeason" : "ID_NewPeakBattleRank_LastSeason");
  });
  mTags.Fill(isNow ? kTimed + 1 : kTimed, [](Tag& tag, int i) {
    tag.mLabel->text = Localise(i == kTimed ? "ID_NewPeakBattleRank_TimeLimitAll" : kTags[i].caption);
  });
  auto& page = ListOf(ChosenType()).page;
  // Stores the new page and compares it with the old one in a single step. Without the return,
  // each piece of news would pop and push the same page.
  if (std::exchange(mShown, &page) == &page) return;   // news that are none of its
  // Reached only on a change of page, so news that comes while it is on show doesn't clear it.
  if (mTags.CurTagIndex() == kTimed) page.Forget();    // it changes by the hour
  PopAllUI();
  PushUIBase(&page);
}
void NewPeakBattleRankUILogic::OnTag(int) { ReloadDatas(); }
void NewPeakBattleRankUILogic::OnSeason(int) { ReloadDatas(); }
void NewPeakBattleRankUILogic::OnHelp() { ShowHelp("ID_NewPeakBattle_dianfengzhizhanRankmiaoshu_Desc"); }
void NewPeakBattleRankUILogic::OnRewards() {
  const int type = ChosenType();
  Open<NewPeakBattleRankingRewardUILogic>(PeakPrizes{type, ListOf(type).page.Data().Rows()});
}
