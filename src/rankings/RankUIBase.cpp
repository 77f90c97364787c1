// Draws the rows, and asks for more of them in time.
#include "rankings/RankUIBase.h"

#include "core/assets/resources.h"
#include "core/doors/profile.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/text/colours.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/tables/ladder_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "rankings/RankMainUILogic.h"
#include "tables/Stdranking.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/rank_badges.h"

// Turns one ranking into rows and fetches it page by page. AskForRanks requests the next page; the
// answer goes into mRanking, and if that accepts it, ShowNews redraws the page and then the main
// screen around it. A row draws itself from a RankRow and the columns of its list. The player's
// own row takes the same path before its exceptions are laid over it. Rows find their list and
// ranking through the page that owns them.
struct RankItemBase::RewardsItem : ItemCell {
  RewardsItem() : ItemCell({"Texture", "Name?", "Value", "Star?", "Limit?", "LimitValue?"}) {}
  void ReloadDatas(const PROTO_RANKING::TItem& item) { ShowItem(item.StdItemId, Format("{0}", item.Count)); }
};

RankItemBase::RankItemBase()
    : mRewards(std::make_unique<GUIGrid<RewardsItem>>(this, "FleetRewardsPanel/Grid?", "Item")) {}
RankItemBase::~RankItemBase() = default;
const RankList& RankItemBase::OfList() const { return Owner<RankUIBase>().OfList(); }

// The row is stored first because the ground is chosen from it and a later touch reads it. The
// name must be written before the badges, as a guild's arms are named after the text of that
// label.
void RankItemBase::ReloadDatas(const RankRow& row) {
  mShown = row;
  mNameValue->text = ToText(row.role_name);
  for (const RankColumn& column : OfList().columns)
    if (const auto label = GetUIComponet<Label>(*mRoot, column.node)) label->text = column.text(row);
  ShowBadges(row);
  CheckRewardItem(row.rank);
  SetTopThreeRank(row.rank);
  ShowGround();
}
void RankItemBase::ShowGround() {
  const auto* screen = FindOwner<RankMainUILogic>();
  // A place of 0 never counts as the player's own, or an unplaced player would match any row
  // without a place. An open menu wins the choice of sprite, but the paler alpha still follows the
  // own row.
  const bool isOwn = mShown->rank > 0 && mShown->rank == Owner<RankUIBase>().Data().OwnRank(),
             isTouched = screen && screen->IsMenuOpenFor(ToText(mShown->role_id));
  mBGSprite->spriteName = isTouched ? "结算高亮" : isOwn ? "物品颜色_金" : "背景分割条";
  mBGSprite->SetAlpha(isOwn ? 0.62f : 1);
}

// Some lists end at the last place that they show.
static bool HasOwnPlace(const RankList& list, const Ranking& ranking) {
  if (list.family == T_ShipScore_ID && ranking.OwnRow()->value1 == 0) return false;   // no ship was entered
  // In these lists a place number alone is not enough: the player's row must also be among those
  // shown, else he is treated as not listed.
  const bool ends = list.family == T_TeamSeason_ID || std::string_view(list.panel) == "SortRank";
  return ranking.OwnRank() > 0 && (!ends || ranking.IsOwnShown());
}
static bool KnowsOwnFigures(const RankList& list) {   // the first servers don't send them with these lists
  const bool isOfScores =
      list.family == T_PersonSeason_ID || list.family == T_TeamSeason_ID || list.family == T_Sort_ID;
  return !isOfScores || Datas<Servers>().GetCurClientVersion() > 0;
}
void RankItemBase::SetOwnRankUIData(const Ranking& ranking) {
  SetRootActive(bool(ranking.OwnRow()));
  if (!ranking.OwnRow()) return;
  // A copy, so that the name filled in below stays out of the ranking's own row.
  RankRow own = *ranking.OwnRow();
  const auto guild = Datas<Guild>().GuildInfo;
  const auto role = Datas<Player>().PlayerInfo;
  if (OfList().traits.isOfGuilds)
    own.role_name = guild ? ToText(guild->name) : Localise("ID_Friends_NoTeamName");
  else if (role)
    own.role_name = role->Name;
  // The ordinary drawing comes first because it writes the labels and badges that the lines below
  // correct. Any later, it would turn the not-listed text back into a number.
  ReloadDatas(own);
  mBGSprite->spriteName = "物品颜色_金";
  mBGSprite->SetAlpha(1);
  if (!KnowsOwnFigures(OfList()))
    for (const RankColumn& column : OfList().columns)
      if (const auto label = GetUIComponet<Label>(*mRoot, column.node); label && !column.ifNotListed) label->text = "-";
  if (HasOwnPlace(OfList(), ranking)) return;
  mRankingValue->text = Localise("ID_Rank_NotListed");
  mRankingValue.SetActive(true);
  mRankingSprite.SetActive(false);
  mFirstThreeBGSprite.SetActive(false);
  for (const RankColumn& column : OfList().columns)
    if (const auto label = GetUIComponet<Label>(*mRoot, column.node); label && column.ifNotListed)
      label->text = column.ifNotListed(*ranking.OwnRow());
  // Without a place, the badge follows the score in the player's own data, replacing whatever the
  // row gave.
  if (role && OfList().traits.ladder == ELadderType_Single) ShowLadderBadge(int(role->LadderScore_single));
  if (role && OfList().traits.ladder == ELadderType_Team) ShowLadderBadge(int(role->LadderScore_team));
}

void RankItemBase::SetTopThreeRank(std::uint32_t rank) {
  const RankBadge badge = GetRankSpriteAndColor(rank);
  const auto rules = FindMetaData<Stdranking>(OfList().type);
  // Two separate tests: a badge with a ground replaces the number, while shownum decides the
  // colour and the sprite. With a shownum of 100, place 250 gets the muted colour and no sprite. A
  // type without a table row counts as listed.
  const bool isFirst = !badge.ground.empty(), isListed = !rules || int(rank) <= rules->shownum;
  mRankingValue->text = Format("{0}", rank);
  mRankingValue->color = isListed ? badge.colour : ColourOf(198, 203, 213);
  mRankingSprite->spriteName = badge.sprite;
  mFirstThreeBGSprite->spriteName = badge.ground;
  mRankingValue.SetActive(!isFirst);
  mRankingSprite.SetActive(isListed);   // the player's own place may lie beyond the list
  mFirstThreeBGSprite.SetActive(isFirst);
}

void RankItemBase::ShowLadderBadge(int points) {
  const std::string badge = PlayerShipHelper::GetSprotsIconName(points, OfList().traits.ladder);
  mLadderSprite->spriteName = badge;
  mLadderSprite.SetActive(!badge.empty());
}
void RankItemBase::ShowBadges(const RankRow& row) {
  const bool isFleet = OfList().traits.isOfGuilds;   // it shows its arms, a player his country's flag
  mFlagIcon.SetActive(isFleet || (!GameUtil::IsDomesticArea() && row.country != 0));
  mFlagIcon->spriteName =
      isFleet ? "arms:" + mNameValue->text : GameUtil::GetFlagName(int(row.country), CountryType_Small);
  mLadderSprite.SetActive(false);
  if (OfList().traits.ladder && !row.values_int.empty()) ShowLadderBadge(int(row.values_int[0]));
  if (!mVipPanel) return;
  const int vip = row.custom_values.size() > 4 ? ParseOrZero(ToText(row.custom_values[3])) : 0;
  mVipPanel.SetActive(vip != 0);
  mVipSprite->spriteName = GameUtil::GetVIPQuality(vip);
  mVipLabel->text = GameUtil::GetVipName(vip);
}

void RankItemBase::CheckRewardItem(std::uint32_t rank) {
  if (!*mRewards) return;
  const auto band = Datas<RankRewards>().GetStdRankReward(rank, OfList().type, OfList().traits.activity);
  // Items without an id or a count are dropped. A place outside the bands still fills the grid,
  // with nothing, so that a row drawn again loses its earlier prizes.
  const auto items = band ? Where(band->Reward, [](auto& item) { return item->StdItemId && item->Count; })
                          : List<Ref<PROTO_RANKING::TItem>>();
  mRewards->Fill(items.size(), [&](RewardsItem& cell, int i) { cell.ReloadDatas(*items[i]); });
}

void RankItemBase::OnClickItem() {
  if (!mShown || OfList().menu == RankMenuKind::None) return;
  // Comparing places also catches the own row below the list, even when both are 0.
  if (mShown->rank == Owner<RankUIBase>().Data().OwnRank() || ToText(mShown->role_id).empty()) return;
  const auto& numbers = mShown->values_int;   // the third one of a ladder: of which servers he is
  const std::uint64_t group = OfList().traits.ladder && numbers.size() > 2 ? numbers[2] : 0;
  const RankedPerson person{ToText(mShown->role_id), ToText(mShown->role_name), std::uint32_t(group)};
  if (auto* screen = FindOwner<RankMainUILogic>()) return screen->ShowMenu(person, OfList().menu, *mRoot);
  ShowProfile(person.roleId, person.group);   // elsewhere there is no menu
}

RankUIBase::RankUIBase(const RankList& list) : mList(list), mRanking(list.type, list.traits.param) {}
RankUIBase::~RankUIBase() = default;

void RankUIBase::Create(UIBase& owner, SceneObject& parent) {
  const std::string path = Format("Gui/DepotPrefab/RankFrameSub/{0}", mList.panel);
  Init(&owner, &parent.Adopt(ResourceManagerSubsystem::LoadResourceInstance(path)));
}

void RankUIBase::ShowUI(const Any& Param) {
  constexpr std::size_t kMany = 30;   // so many rows are worth keeping
  // A short ranking is fetched afresh at each showing: 29 rows are forgotten, 30 stay with the
  // page.
  if (mRanking.Rows().size() < kMany) Forget();
  Screen::ShowUI(Param);
}

// Clears the data, the error and the state of asking together; a leftover error would make the
// emptied ranking look answered. It draws nothing itself, which is why AskAnew exists for a page
// in view.
void RankUIBase::Forget() {
  mRanking = Ranking(mList.type, mList.traits.param);
  mIsRefused = false;
  mRanks.AskAnew();
}

void RankUIBase::ShowHeads() {   // servers may name the columns
  if (!mList.traits.isHeadedByServer || !mHeads) return;
  const auto& names = mRanking.Columns();
  const auto heads = mHeads->GetBelow<Label>();
  // The shorter side decides: six names for four labels fill four, and surplus labels keep their
  // text.
  for (std::size_t i = 0; i < std::min(names.size(), heads.size()); ++i) heads[i]->text = Localise(names[i]);
}
void RankUIBase::ReloadDatas() {
  // Known means that the own row or an error has come. Until then the text for an empty list stays
  // blank and the panel hidden, so that waiting is not mistaken for emptiness.
  const bool isKnown = mRanking.OwnRow() || mIsRefused;
  if (mHeading && mList.traits.heading) mHeading->text = Localise(mList.traits.heading);
  if (mIfEmpty && mList.traits.ifEmpty)
    mIfEmpty->text = isKnown && mRanking.Rows().empty() ? Localise(mList.traits.ifEmpty) : "";
  ShowHeads();
  if (mOwnRankItem) mOwnRankItem->SetOwnRankUIData(mRanking);
  mScrollPanel.SetActive(isKnown);   // only then it says that it is empty
  const auto& rows = mRanking.Rows();
  // The list is cut at the first unlisted row, not filtered, so row numbers still match the
  // ranking's.
  const auto end = std::ranges::find_if(rows, [this](const auto& row) { return !IsListed(*row); });
  const std::size_t listed = std::size_t(end - rows.begin());
  // Podium rows are left out here: 50 listed rows with a podium of 3 fill 47. The min keeps 2
  // listed rows from wrapping round in unsigned arithmetic; they fill 0.
  mRanks.Fill(listed - std::min(listed, std::size_t(mList.traits.podium)), listed);
}

void RankUIBase::AskAnew() {
  Forget();
  mRanks.Restart();
  ReloadDatas();
}

void RankUIBase::AskForRanks(int) {
  // The row asked from is ignored: the ranking itself knows which page comes next, and a count of
  // 0 means that nothing is requested.
  const auto page = mRanking.NextPage();
  if (page.count == 0) return;
  const std::uint32_t param = mList.traits.param;
  switch (mList.traits.source) {
    case RankSource::Rows: return SendToServerHeadRankingData(mList.type, page.begin, page.count);
    case RankSource::Sheets:
      return SendToServerHeadRankingDataSimple3(mList.type, page.begin, page.count,
                                                param ? List<std::uint32_t>{param} : List<std::uint32_t>());
    case RankSource::Launches:
      return SendToServerCastShipAskRank(param, PROTO_SOCIAL_CASTSHIP::ECastshipRankID_Castend,
                                         std::uint32_t(page.begin), std::uint32_t(page.count));
  }
}

void RankUIBase::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer) {
  if (mRanking.AddRankDatas(answer)) ShowNews();
}
void RankUIBase::OnReceiveSheet(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& answer) {
  if (mRanking.AddRankDatas3(answer)) ShowNews();
}
void RankUIBase::OnReceiveLaunches(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT& answer) {
  // Launch results are taken only by a page with that source; for the other answers the ranking
  // alone decides whether they are accepted.
  if (mList.traits.source == RankSource::Launches && mRanking.AddLaunches(answer)) ShowNews();
}
void RankUIBase::OnReceiveRankError() {
  mIsRefused = true;
  ReloadDatas();
}
void RankUIBase::ShowNews() {
  // The main screen's reload leaves out the list itself, so the page has to draw its own rows. On
  // other screens there is nothing more to update.
  ReloadDatas();
  if (auto* screen = FindOwner<RankMainUILogic>()) screen->ReloadDatas();
}
