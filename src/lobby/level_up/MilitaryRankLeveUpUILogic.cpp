// Fills both halves of the promotion: now, and next.
#include "lobby/level_up/MilitaryRankLeveUpUILogic.h"

#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/guide.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/server_time.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/shops/gifts.h"
#include "data/tables/card_reward_ids.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "tables/StdCardReward.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdLevelupPack.h"
#include "tables/StdRoleRank.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"
using namespace MilitaryRankHelper;

// Tells of every rank gained since the last one the player was told of, and of what comes next.
// ReloadDatas collects these ranks, ShowGains sums up what they bring, and ShowNext lists the
// features they open or else the gains of the rank to come. The mask and the feature buttons both
// leave through EndNews, which marks the rank as told; the mask then goes on to offers of a pack
// and cards.
static const TemplateOf<MilitaryRankLeveUpUILogic> kTemplate{"MilitaryRankLevelUpFrame"};

void MilitaryRankLeveUpUILogic::ShowUI(const Any& param) {
  constexpr int kFanfare = 81;   // of StdUiSound
  Screen::ShowUI(param);
  UISoundPlayer::PlayUISound(kFanfare);
}
// The list is never empty, which ShowNext needs for ranks.back(). Told of 3 and now at 6, he gets
// 4, 5 and 6; told of 6 already, he gets 6 once more.
static List<int> NewRanks(int rank) {   // one battle may have brought several
  List<int> ranks;
  for (int one = std::min(ToldRank(), rank - 1) + 1; one <= rank; ++one) ranks.push_back(one);
  return ranks;
}
void MilitaryRankLeveUpUILogic::ReloadDatas() {
  const int rank = Datas<Player>().MilitaryRank();
  if (const auto row = GetMetaData<StdRoleRank>(rank)) {
    mRankIcon->path = PathManager::GetMilitaryRankIconPath(row->iconname);
    mRankLabel->text = row->rankname;
    mBoxlTextLabel1->text = row->awardinfo;
  }
  const List<int> ranks = NewRanks(rank);
  ShowGains(ranks);
  ShowNext(ranks);
}

template <class Cell>
static void Fill(GUIGrid<Cell>& grid, const List<MilitaryRankItem>& items) {
  grid.Fill(items.size(), [&](Cell& cell, int i) {
    // A count of 0 leaves the number away.
    cell.UpdateData(items[i].itemId, items[i].itemCount ? ToText(items[i].itemCount) : "");
  });
}

// Gains of the same item become one cell, placed where the item first came up: 100 from one rank
// and 50 from the next show as 150.
static List<MilitaryRankItem> Summed(const List<int>& ranks, List<MilitaryRankItem> (*bring)(int rank)) {
  List<MilitaryRankItem> all;
  for (const int rank : ranks)
    for (const MilitaryRankItem& gain : bring(rank)) {
      const auto known = std::ranges::find(all, gain.itemId, &MilitaryRankItem::itemId);
      if (known == all.end())
        all.push_back(gain);
      else
        known->itemCount += gain.itemCount;
    }
  return all;
}

// What ranks bring, and the text above it.
static List<MilitaryRankItem> GainsOf(const List<int>& ranks, Label& heading, const char* items, const char* ships) {
  List<MilitaryRankItem> gains = Summed(ranks, GetRewardItems);
  const bool hasItems = !gains.empty();
  // Ships are looked up only if none of the ranks brings an item, so a single item among them
  // hides the ships of all.
  if (!hasItems) gains = Summed(ranks, GetUnlockShipItems);
  heading.text = Localise(hasItems ? items : !gains.empty() ? ships : "ID_MilitaryRankLevelUp_NoReward");
  return gains;
}

void MilitaryRankLeveUpUILogic::ShowGains(const List<int>& ranks) {
  Fill(mRewardGrid,
       GainsOf(ranks, *mBoxlTextLabel, "ID_ID_MilitaryRankLevelUp_Supply", "ID_MilitaryRankLevelUp_RankUnlock"));
}

// The lower half shows one of three things: that the last rank is reached, the features just
// opened, or the gains of the next rank. In the first two cases gains stays empty, and filling the
// grid with it clears what stood there before.
void MilitaryRankLeveUpUILogic::ShowNext(const List<int>& ranks) {
  const bool isLast = GetIsMaxMilitaryRank(ranks.back());
  List<int> features;
  // The features of the newest rank come first.
  for (const int rank : std::views::reverse(ranks))   // he has reached for the last one's
    for (const int feature : isLast ? List<int>() : FunctionPreviewHelper::GetAllUnlockFunction(rank))
      features.push_back(feature);
  List<MilitaryRankItem> gains;
  if (isLast)
    mNextRewardLabel->text = Localise("ID_MilitaryRankLevelUp_MaxRank");
  else if (!features.empty())
    mNextRewardLabel->text = Localise("ID_NavalPortsLevelUp_LockFunc");
  else
    gains = GainsOf({ranks.back() + 1}, *mNextRewardLabel, "ID_MilitaryRankLevelUp_NextRank_Get",
                    "ID_MilitaryRankLevelUp_NextRank_Unlock");
  Fill(mNextRewardGrid, gains);
  mFunctionGrid.SetActive(!features.empty());
  mFunctionGrid.Fill(features.size(), [&](FunctionCell& cell, int i) {
    cell.mFunctionId = features[i];
    cell.mFuncButton.SetText(GetMetaData<StdFunctionUnlock>(features[i])->funcName);
  });
}

void MilitaryRankLeveUpUILogic::FunctionCell::OnClickFuncitonButton() {
  // The news is closed and marked as told before the feature comes up, and no offers follow on
  // this way.
  Owner<MilitaryRankLeveUpUILogic>().EndNews();
  FunctionPreviewHelper::ShowFunciton(mFunctionId);
}
void MilitaryRankLeveUpUILogic::EndNews() {   // also of a rank that was told once more while he read
  Close();
  Datas<Player>().MMilitaryRankLevelUp = false;
  // NewRanks starts after the rank stored here: with 6 stored, a rise to 8 tells of 7 and 8.
  RememberToldRank(Datas<Player>().MilitaryRank());
}

static void OfferPack(int rank) {
  const auto pack = Datas<Gifts>().NowLevelUpPackData;
  const bool isOn = pack && pack->ExpireTime > CurServerTime();   // he may have left the promotion open overnight
  const auto row = isOn ? FindMetaData<StdLevelupPack>(int(pack->ID)) : Row<StdLevelupPack>();
  // Only the pack of exactly this rank is offered: one for rank 5 is passed over if he has come to
  // 6 in the meantime.
  if (row && row->rank == rank) Congratulate(row->wendrell, [] { OpenByName("RankPromotionPackUILogic"); });
}
static void OfferCards(int rank) {
  // Each card is checked on its own, so a rank that unlocks two of them opens both.
  for (const auto& [rule, jump] : {std::pair(int(CardReward::WeekCard), QuiickUI_XinShouKa),
                                   {CardReward::NewCaptainsCard, QuiickUI_ZhouKa},
                                   {CardReward::MemberCard, QuiickUI_ChengYuanKa}})
    if (const auto row = FindMetaData<StdCardReward>(rule); row && row->Unlocktime == rank) QuickUI::ShowQuickUI(jump);
}
void MilitaryRankLeveUpUILogic::OnClose() {
  // The promotion has to be closed before an offer opens.
  EndNews();
  const int rank = Datas<Player>().MilitaryRank();
  OfferPack(rank);
  OfferCards(rank);
}
