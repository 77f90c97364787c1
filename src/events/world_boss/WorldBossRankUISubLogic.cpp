/*
 * Collects the pages of the world boss ranking and draws them as a full list, a short one and the
 * player's own row. Forget starts with a new Ranking, AskForRanks requests the next page, and
 * OnReceiveRankData adds each answer and redraws through ShowRanks. Every row on show, his own
 * included, is drawn by WorldBossRankItem::Show.
 */
#include "events/world_boss/WorldBossRankUISubLogic.h"

#include "core/text/colours.h"
#include "data/global/guild/bosses.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "tables/StdWarship.h"
using namespace PROTO_RANKING;

void WorldBossRankUISubLogic::Forget() {
  mRanking = Ranking(eRankingType_WorldBoss);
  // His own row stays hidden until an answer brings one.
  mOwn->SetRootActive(false);
  OpenOrClose(false);
}
void WorldBossRankUISubLogic::OpenOrClose(bool isOpen) {
  mIsOpen = isOpen;
  mWBossRankTwP->Play(isOpen);
  mArrow->scale.x = isOpen ? -1 : 1;
}

void WorldBossRankUISubLogic::ShowRanks() {
  constexpr std::size_t kBest = 10;
  mRanks.Fill(mRanking.Rows().size());
  // With 4 rows there are 4 cells, with 50 there are 10. The full list above needs only the count,
  // since it was given ShowRank when it was built.
  mBest.Fill(std::min(mRanking.Rows().size(), kBest), [this](WorldBossRankItem& cell, int i) { ShowRank(cell, i); });
  const auto& boss = Datas<WorldBoss>().WorldBossInfo;
  const std::string killer = boss ? ToText(boss->killername) : "";
  mKiller->text = killer;
  mKillTitle.SetActive(!killer.empty());
}
void WorldBossRankUISubLogic::AskForRanks(int) {
  // A count of 0 means there is nothing to ask for, and no message goes out.
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingData(eRankingType_WorldBoss, page.begin, page.count);
}
void WorldBossRankUISubLogic::OnReceiveRankData(const TSM_RANKING_RESULT& answer) {
  // An answer that the ranking does not accept leaves everything on show as it was.
  if (!mRanking.AddRankDatas(answer)) return;
  const auto& own = mRanking.OwnRow();
  mOwn->SetRootActive(bool(own));
  if (own) mOwn->Show(*own, true);
  if (own)
    mOwn->mName->text = ToText(Datas<Player>().PlayerInfo->Name);   // the server leaves it out until he is listed
  // This must follow Show, which has just written the bare 0 into the label.
  if (own && own->rank == 0) mOwn->mSort->text = Localise("ID_Rank_NotListed");
  ShowRanks();
}

void WorldBossRankUISubLogic::WorldBossRankItem::Show(const Ranking::Row& row, bool isOwn) {
  constexpr Colour4 kTop = ColourOf(255, 245, 159), kDown = ColourOf(190, 198, 215);
  // Place 0 means not listed, so it must not count as one of the top three.
  const bool isTop = row.rank >= 1 && row.rank <= 3;
  mSortSprite.SetActive(isTop);
  mSort.SetActive(!isTop);
  if (isTop) mSortSprite->spriteName = Format("paiming_{0}", row.rank);
  if (!isOwn) {
    // Places from 4 on share one background: 2 gives "paiming_2_bj", 17 gives "paiming_4_bj". His
    // own row keeps the background and colours it has.
    mBG->spriteName = Format("paiming_{0}_bj", isTop ? row.rank : 4);
    for (auto* label : {&mSort, &mName, &mServer, &mHurt}) (*label)->color = isTop ? kTop : kDown;
  }
  mSort->text = ToText(row.rank);
  mName->text = ToText(row.role_name);
  mHurt->text = view::GroupedNumber(std::int64_t(row.value2));
  const auto ship = FindMetaData<StdWarship>(int(row.value3));
  mServer->text = ship ? ToText(ship->name) : "";
}
