// The server announces a new division; how the score changed is in the report of the battle.
#include "match/seasons/LadderRankUpFrameUILogic.h"

#include "core/doors/match.h"
#include "core/doors/profile.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/item_columns.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdSports.h"
using PROTO_LADDER::TSM_LADDER_RANK_UP;

static const TemplateOf<LadderRankUpFrameUILogic> kTemplate{"LadderRankUpFrame"};

constexpr float kEntrance = 0.3f, kShown = 2;   // seconds

// Both the request in ShowUI and the filter in OnReceiveRankData go through this mapping, so the
// answer is matched against the same list that was asked for. Every ladder type other than Team
// falls to the role ranking.
static int RankingOf(int ladder) {
  using namespace PROTO_RANKING;
  return ladder == ELadderType_Team ? eRankingType_Ladder_Rank_Team : eRankingType_Ladder_Rank_Role;
}
// A parameter of another type leaves mChange as it was; if it is still empty, ShowUI closes the
// frame at once.
void LadderRankUpFrameUILogic::OnOpen(const Any& param) {
  if (const auto* change = param.TryGet<Ref<TSM_LADDER_RANK_UP>>()) mChange = *change;
}
// Puts the frame back to its blank state before a telling starts: all that the two routines reveal
// is hidden, the prize grid is emptied, the count stands still and closing is blocked. Only then
// is one of the routines started, so a second showing begins like the first.
void LadderRankUpFrameUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  if (!mChange) return Close();
  const int ladder = int(mChange->ladderType), score = int(mChange->newRankScore);
  // The division belongs to the new score, not the old one. It may be missing, which is why the
  // name, the count and the prizes each check it.
  mDivision = FindMetaData<StdSports>(PlayerShipHelper::GetSportsIdByScore(score, ladder));
  mSprotsIcon->spriteName = PlayerShipHelper::GetSprotsIconName(score, ladder);
  mRankName->text = mDivision ? ToText(mDivision->name) : "";
  // This text stands until OnReceiveRankData brings a place, and stays if the player has none.
  mAddScore->text = Localise("ID_BattleValueRankingNoRanking");
  const bool hasPlaces = ladder == ELadderType_Single || ladder == ELadderType_Team;
  mPlace.SetActive(hasPlaces);
  if (hasPlaces) SendToServerHeadRankingData(RankingOf(ladder), 1, 2);
  for (const Node* node : {&mAnimaterObj, &mNoUpRankAnimaterObj, &mScore}) node->SetActive(false);
  for (const auto* label : {&mTitleLabel, &mRankName, &mRewardDesc}) label->SetActive(false);
  mSprotsIcon.SetActive(false);
  mRewards.Fill(0, [](auto&, int) {});
  mTime = -1;
  LetClose(false);
  // A routine left running from an earlier showing would go on revealing nodes and could allow
  // closing too early for the new one.
  if (mTelling) mTelling->Stop();   // it was covered meanwhile
  mTelling = IsPromotion() ? TellRankUp() : TellScore();
}
// The flag and the tip change together, so the tip is seen just when OnClose will accept a touch.
void LadderRankUpFrameUILogic::LetClose(bool mayClose) {
  mCanClose = mayClose;
  mCloseTip.SetActive(mayClose);
}
// Any difference between the two rank ids selects TellRankUp; equal ids select TellScore, however
// far the score moved.
bool LadderRankUpFrameUILogic::IsPromotion() const { return mChange->oldRank != mChange->newRank; }

void LadderRankUpFrameUILogic::DropBadge() {   // large, and settles
  mSprotsIcon.SetActive(true);
  mRankName.SetActive(true);
  // The tween ends at scale 1 after a quarter of a second. Setting its start afterwards makes the
  // badge begin at double width and height.
  TweenScale::Begin(mSprotsIcon.Object(), 0.25f, glm::vec3(1)).from = {2, 2, 1};
}

// The same division: the score moves

Routine LadderRankUpFrameUILogic::TellScore() {
  co_await Seconds(kEntrance);
  // An unchanged score counts as up, so exactly one of the two arrows is shown.
  const bool isUp = mChange->newRankScore >= mChange->oldRankScore;
  DropBadge();
  mNoUpRankAnimaterObj.SetActive(true);
  mScore.SetActive(true);
  mUp.SetActive(isUp);
  mDown.SetActive(!isUp);
  mTime = 0;
  co_await Seconds(kShown - kEntrance);
  LetClose(true);
}
// Moves the score in a straight line from old to new. The count lasts one second, so mTime is both
// the seconds passed and the share of the way. From 1200 to 1260 with mTime at 0.5 the label shows
// 1230; if the division runs from 1200 to 1300, the bar stands at 0.3.
void LadderRankUpFrameUILogic::OnUpdate() {
  if (mTime < 0 || !mDivision) return;
  // The cap makes the last step land on exactly 1, so the final frame shows the new score itself.
  mTime = std::min(mTime + gClock.delta, 1.f);
  const float from = float(mChange->oldRankScore), to = float(mChange->newRankScore);
  const float score = from + (to - from) * mTime;
  mNoUpRankScore->text = Format("{0}/{1}", int(score), mDivision->mark);
  // At least 1, so that a division whose mark equals its minimum does not divide by zero.
  const float span = float(std::max(mDivision->mark - mDivision->min, 1));
  // The old score may lie outside the range of the new score's division, so the share is held
  // between 0 and 1.
  mExpProgressBar->Set(std::clamp((score - float(mDivision->min)) / span, 0.f, 1.f));
  // Set only after the last value is drawn; from then on OnUpdate returns at its first line.
  if (mTime >= 1) mTime = -1;
}
void LadderRankUpFrameUILogic::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& ranking) {
  if (!mChange || int(ranking.ranking_type) != RankingOf(int(mChange->ladderType))) return;   // another page's
  // A rank of 0 means the player has no place in the list.
  mAddScore->text = ranking.own_rank ? ToText(ranking.own_rank) : Localise("ID_BattleValueRankingNoRanking");
}

// Another one: it brings prizes

Routine LadderRankUpFrameUILogic::TellRankUp() {
  constexpr int kFanfare = 62;   // of StdUiSound
  constexpr float kPrizes = 1.2f, kNext = 0.15f;
  co_await Seconds(kEntrance);
  DropBadge();
  mTitleLabel.SetActive(true);
  mAnimaterObj.SetActive(true);
  UISoundPlayer::PlayUISound(kFanfare);
  co_await Seconds(kPrizes - kEntrance);
  // Must come before the loop, since both the loop and the last wait read the size of the grid
  // that it fills.
  FillRewards();
  for (int i = 0; i < mRewards.Size(); ++i) {
    co_await Seconds(kNext);
    mRewards[i].mTeamObj.SetActive(true);
  }
  co_await Seconds(kShown - kPrizes - kNext * float(mRewards.Size()));
  LetClose(true);
}
// Without a division the list is empty, and the heading is hidden with it. Each cell is filled but
// left with its mTeamObj off, for TellRankUp to switch on in turn.
void LadderRankUpFrameUILogic::FillRewards() {
  const List<CostItem> rewards =
      mDivision ? UntilGap(ItemColumns(*mDivision, "rewardid", "rewardnum")) : List<CostItem>();
  mRewardDesc.SetActive(!rewards.empty());
  mRewards.Fill(rewards.size(), [&](LadderRankUpRewardItem& cell, int i) {
    cell.Show(rewards[i].itemId, rewards[i].mCount);
    cell.mTeamObj.SetActive(false);
  });
}
void LadderRankUpFrameUILogic::LadderRankUpRewardItem::Show(int item, int count) {
  // The item is set first, because the test on the next line asks Item() for it.
  UpdateData(std::uint32_t(item), Format("×{0}", count));
  const bool isExperience = GameUtil::ItemIsExpMember(Item());   // such a member of the crew has no stars
  mExpSprite.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
}

void LadderRankUpFrameUILogic::OnClose() {
  // Touches during the telling are dropped, not remembered; the player has to touch again once the
  // tip shows.
  if (!mCanClose) return;
  Close();
  if (Datas<BattleReports>().MBattleReport) ShowFoundMedals();
}

// After a battle

static bool IsWorthTelling(std::uint32_t before, std::uint32_t after) {
  enum { Never, Gains, Losses, Changes, Always };
  switch (GameUtil::GetStdGlobalVariablesInt(Variable::TellsLadderScore, Always)) {
    case Never: return false;
    case Gains: return after > before;
    case Losses: return after < before;
    case Changes: return after != before;
    default: return true;
  }
}
// Opens the frame for the player's own entry in the last battle report, and returns whether it
// did. The new score is the old one plus both awards: 1200 with 25 and 5 gives 1230. No report, or
// no entry with the player's role id, gives false.
bool ShowUpScore() {
  const auto report = Datas<BattleReports>().MBattleReport;
  if (!report) return false;
  for (const auto& player : report->Players) {
    if (ToText(player->RoleID) != Datas<Player>().RoleId()) continue;
    const int ladder = player->Ladder_Score_Type, before = int(player->Ladder_Score),
              after = before + int(player->Ladder_AwardScore) + int(player->Ladder_AwardNoTeamScore);
    const int oldRank = PlayerShipHelper::GetSportsIdByScore(before, ladder),
              newRank = PlayerShipHelper::GetSportsIdByScore(after, ladder);
    // Nothing is opened for a battle without a ladder type, nor for one that crossed into another
    // division.
    if (!ladder || oldRank != newRank || !IsWorthTelling(std::uint32_t(before), std::uint32_t(after))) return false;
    // Filled in like the server's message so that ShowUI needs no second path. The ranks are equal
    // here, so the frame takes TellScore.
    Open<LadderRankUpFrameUILogic>(Ref<TSM_LADDER_RANK_UP>(TSM_LADDER_RANK_UP{.oldRank = oldRank,
                                                                              .newRank = newRank,
                                                                              .ladderType = std::uint32_t(ladder),
                                                                              .oldRankScore = std::uint32_t(before),
                                                                              .newRankScore = std::uint32_t(after)}));
    return true;
  }
  return false;
}
