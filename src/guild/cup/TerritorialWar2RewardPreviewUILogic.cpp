/*
 * Shows the cup's prizes on two pages, one for fleets by final place and one for captains by
 * round. OnOpen goes to the first tab, and ReloadDatas makes the tabs, reads which one is current
 * and fills only that page. Places come from the shared rank rewards, while rounds are put
 * together from table rows, where a win and a defeat are separate rows. Both pages draw their
 * items through ShowPrizes.
 */
#include "guild/cup/TerritorialWar2RewardPreviewUILogic.h"

#include "core/doors/territorial_war.h"
#include "core/lookups/feature_switches.h"
#include "data/global/matches/rank_rewards.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdCwCupRoundsReward.h"
#include "ui/cells/prizes.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"

const TemplateOf<TerritorialWar2RewardPreviewUILogic> kTemplate{"TerritorialWar2RewardPreview"};
void OpenCupRewards() { Open<TerritorialWar2RewardPreviewUILogic>(); }

void TerritorialWar2RewardPreviewUILogic::OnOpen(const Any&) { mTabs.SetCurTagIndex(0); }
void TerritorialWar2RewardPreviewUILogic::ReloadDatas() {
  constexpr const char* kTabs[] = {"ID_TerritorialWar2RewardPreview_btnRewardFleet",
                                   "ID_TerritorialWar2RewardPreview_btnRewardPersonal"};
  // While personal rewards are switched off no tabs are made at all, so there is none to lead to
  // the captains' page.
  mTabs.Fill(GameUtil::IsFunctionFinished(FunctionSwitch::PersonalCupRewards) ? std::size(kTabs) : 0,
             [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kTabs[i]); });
  const bool isFleet = mTabs.CurTagIndex() == 0;
  mFleetPage.SetActive(isFleet);
  mOwnPage.SetActive(!isFleet);
  mDesc->text = Localise(isFleet ? "ID_Tw2RewardPreviewDesc" : "ID_Tw2RewardPreviewPersonalDesc");
  isFleet ? ShowPlaces() : ShowRounds();
}

void TerritorialWar2RewardPreviewUILogic::ShowPlaces() {
  constexpr int kCupRanking = PROTO_RANKING::eRankingType_FleetCWCup_BattleScore;
  const auto bands = Datas<RankRewards>().GetStdRankRewardsByType(kCupRanking);
  mPlaces.Fill(bands.size(), [&](TW2FleetRewardsItem& cell, int i) {
    const auto& band = *bands[std::size_t(i)];
    List<CostItem> prizes;
    // Entries without an item or with a count of 0 are left out, so they take up no cell.
    for (const auto& item : band.ShareReward)
      if (item->StdItemId && item->Count) prizes.push_back({int(item->StdItemId), int(item->Count)});
    // RankMax is the number written first: with RankMax 5 and RankMin 8 the text gets "5-8". A
    // band of a single place gets just that number.
    const std::string places =
        band.RankMin == band.RankMax ? ToText(band.RankMax) : Format("{0}-{1}", band.RankMax, band.RankMin);
    cell.mPlace->text = Localise("ID_Rank_DiJiMing", places);
    // Goes by the row and not by the place numbers, so the champions' band must come first in the
    // list.
    cell.mGlory.SetActive(i == 0);
    ShowPrizes(cell.mPrizes, prizes);
  });
}
void TerritorialWar2RewardPreviewUILogic::TW2FleetRewardsItem::Init() {
  AddPressCallback(mGlory, {this, &TW2FleetRewardsItem::OnPress});
}
void TerritorialWar2RewardPreviewUILogic::TW2FleetRewardsItem::OnPress(SceneObject& pressed, bool isPressed) {
  // Acts on the press only; the release also comes here and is passed over.
  if (isPressed)
    ShowSixStarShipSkillTip({Localise("ID_CubMatchBuffName"), Localise("ID_CubMatchBuffDesc"), "", Tip_Bottom},
                            &pressed);
}

static std::string NameOfRound(int number) {   // a language may have a text for each
  // For round 3 the key ending in "round3" is tried first. If the language lacks it, the general
  // text is used with 3 filled in.
  constexpr const char* kRound = "ID_TerritorialWarPersonallReward_round";
  const std::string own = kRound + ToText(number);
  return HasLocalText(own) ? Localise(own) : Localise(kRound, number);
}
void TerritorialWar2RewardPreviewUILogic::ShowRounds() {   // the last one first
  struct Round {
    Row<StdCwCupRoundsReward> won, lost;
  };
  // Keyed by round, so that the two rows of a round meet in one entry, and sorted downwards. Rows
  // for rounds 1, 2 and 3 are listed as 3, 2, 1.
  std::map<int, Round, std::greater<>> rounds;
  // Only rows marked to be shown count. If two rows have the same round and result, the later one
  // replaces the earlier.
  for (const auto& row : RowsWhere<StdCwCupRoundsReward>([](const auto& one) { return one.isShow == 1; }))
    (row->isWin == 1 ? rounds[row->round].won : rounds[row->round].lost) = row;
  // A map can't be indexed by position, so the iterator moves on by one for each cell. This needs
  // Fill to visit every cell once, in order.
  auto next = rounds.begin();
  mRounds.Fill(rounds.size(), [&](PersonallItem& cell, int) {
    const auto& [number, round] = *next++;
    cell.mRound->text = NameOfRound(number);
    ShowPrizes(cell.mWon, PrizesIn(round.won, "rewardId{0}", "rewardNum{0}"));
    ShowPrizes(cell.mLost, PrizesIn(round.lost, "rewardId{0}", "rewardNum{0}"));
  });
}
