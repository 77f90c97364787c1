/*
 * Shows one of two buttons for a ship: her place in the ranking of her type, or the way to enter
 * her. Show asks the server when an offered ship differs from the last one asked for, and draws at
 * once from what is known; OnReceiveRankData draws again when the answer is there. Until then she
 * counts as not entered. After a withdrawal Ask runs again for the same ship.
 */
#include "ships/page/ScoreRankLink.h"

#include "core/doors/dialogs.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "engine/widgets/layout.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"

// Ship types count from 1 and their rankings follow one another: type 1 gives the first, type 3
// the one two further on.
static int RankingOf(int shipType) { return PROTO_RANKING::eRankingType_Warship_FightCapacity_XunYang + shipType - 1; }

void ScoreRankLink::Show(const AWarship& ship, bool isOffered) {
  mIsOffered = isOffered;
  const auto id = std::uint32_t(ship.StdWarshipID());
  // The exchange runs only for an offered ship. One that isn't offered is not remembered, so she
  // is still asked for once she is.
  if (isOffered && id != std::exchange(mShip, id)) {
    mType = ship.GetStdWarship()->type;
    mIsEntered = false;
    Ask();
  }
  Draw();
}
void ScoreRankLink::Ask() {
  if (mShip) SendToServerHeadRankingData(RankingOf(mType), 1, 1, false);
}
void ScoreRankLink::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer) {
  // Answers for other rankings arrive here too.
  if (int(answer.ranking_type) != RankingOf(mType)) return;
  const auto& own = answer.own_row;
  // The player's row may belong to another ship of the same type, so value2 must be this one's id.
  mIsEntered = own && own->value2 == mShip && own->value1 != 0;
  // Rank 0 has a text of its own, without a number.
  if (mIsEntered)
    mRanked.SetText(own->rank ? Localise("ID_zhanlipaihang003", own->rank) : Localise("ID_zhanlipaihang002"));
  Draw();
}
void ScoreRankLink::Draw() {
  mRanked.SetActive(mIsOffered && mIsEntered);
  mJoin.SetActive(mIsOffered && !mIsEntered);
  if (const auto grid = GetGameObject()->Get<Grid>()) grid->Reposition();
}

void ScoreRankLink::OnClickShipScoreRankUp() {
  // The id is copied at the click, so the answer to the dialog concerns that ship even if another
  // is shown by then.
  ShowDialog(DialogData(
      Localise("ID_zhanlipaihang004"), Localise("ID_OK"), [ship = mShip] { SendCancelShipEnterRank(ship); },
      Localise("ID_Cancel")));
}
void ScoreRankLink::OnClickScoreRankQuickUI() { QuickUI::ShowQuickUI(QuickUI_ShipScoreRank); }
