// Seasons form a chain: each names the one before and the one after.
#include "match/seasons/CupSeasonBoards.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdCwCupGlobal.h"
#include "tables/StdCwCupTotal.h"

// A start time that can't be read counts as not begun, so such a season can't be opened.
static bool HasBegun(const StdCwCupTotal& season) {
  const auto begin = ReadTime(season.TimeRange_Start);
  return begin && *begin <= LocalTime(CurServerTime());
}
// An id of 0 or less marks either end of the chain, so walking it stops at an empty row.
static Row<StdCwCupTotal> SeasonOf(int id) { return id > 0 ? FindMetaData<StdCwCupTotal>(id) : Row<StdCwCupTotal>(); }

void CupSeasonBoards::Show() {
  constexpr int kFleets = 2;   // Type
  const DateTime now = LocalTime(CurServerTime());
  // The running season is the first of this type that has begun and whose display time isn't over.
  // If none fits, mCurrent keeps its former value.
  const auto current = FirstRow<StdCwCupTotal>([&](const StdCwCupTotal& season) {
    const auto end = ReadTime(season.DisplayTimeRange_Stop);
    return season.Type == kFleets && HasBegun(season) && end && now < *end;
  });
  if (current) mCurrent = current->Id;
  // mAsked is 0 only on a new visit. The first board then goes back to the middle, since an
  // earlier slide may have left it outside the view.
  if (!mAsked) {
    mShown = 0;
    mFront = 0;
    mBoards[0]->SetRootActive(true);
    mBoards[1]->SetRootActive(false);
    mBoards[0]->GetGameObject()->position.x = 0;
  }
  ListSeasons();
  AskForChampion();
  // On a return within the visit the season asked for last is asked for again, so its ranking is
  // fresh.
  if (const Season season = mAsked ? SeasonOf(mAsked) : current) Ask(season);
}
void CupSeasonBoards::ListSeasons() {
  mSeasons.clear();
  // Walks back to the earliest season, then forward: from 2 in a chain of 1, 2, 3 it goes back to
  // 1 and lists all three. Without a current season the list stays empty.
  Season first = SeasonOf(mCurrent);
  const std::size_t most = EveryRow<StdCwCupTotal>().size();   // a chain that ran in a circle would have no end
  for (std::size_t i = 0; i < most && first && SeasonOf(first->LastId); ++i) first = SeasonOf(first->LastId);
  for (Season season = first; season && mSeasons.size() < most; season = SeasonOf(season->NextId))
    mSeasons.push_back(season);
  ShowTags();
}
void CupSeasonBoards::ShowTags() {
  // The season asked for goes before the current one, so a redraw keeps his choice. One that isn't
  // in the chain gives a place just past the last tab.
  const int place = int(std::ranges::find(mSeasons, mAsked ? mAsked : mCurrent, [](auto& one) { return one->Id; }) -
                        mSeasons.begin());
  mTagUI.SetCurTagIndex(place);
  mTagUI.Fill(mSeasons.size(), [this](SeasonTag& tag, int i) { tag.mLabel->text = mSeasons[i]->Name; });
}

// While a cup is being decided nobody is its champion yet.
void CupSeasonBoards::AskForChampion() {
  mChampion.clear();
  const DateTime now = LocalTime(CurServerTime());
  for (const auto& cup : EveryRow<StdCwCupGlobal>()) {
    const auto open = ReadTime(cup->OpenTime), undecided = ReadTime(cup->UndecidedTime), end = ReadTime(cup->EndTime);
    // Passes over cups that have ended or whose times can't be read. The first one left decides,
    // even when it leads to no request, so the order of the table matters.
    if (!open || !undecided || !end || now > *end) continue;
    if (now <= *undecided && cup->LastCwCup > 0) SendToServerCwcupFleetRecord(std::uint32_t(cup->LastCwCup));
    return;
  }
}
void CupSeasonBoards::OnCwcubFleetRecord(const PROTO_CW_CUP::TSM_CWCUP_FLEET_RECORD& record) {
  // An empty record leaves the name empty, and ShowChampion then puts the text for no champion.
  if (!record.fleetrecord.empty()) mChampion = record.fleetrecord[0]->fleetname;
  ShowChampion();
}
void CupSeasonBoards::ShowChampion() {
  auto& name = mBoards[mFront]->mFirstFleetName;
  // The record and the ranking may come in either order. Both handlers call this, so the name
  // appears on the current season's board whichever is last.
  name.SetActive(mShown == mCurrent);
  name->text = mChampion.empty() ? Localise("ID_CupMatchSeasonNotFirst") : mChampion;
}

// Another season

void CupSeasonBoards::Ask(const Season& season) {
  // Set before sending, because OnReciveDatas compares the answer with it. Asking for another
  // season thereby makes an earlier answer that is still on its way count for nothing.
  mAsked = season->Id;
  SendToServerHeadRankingDataSimple3(season->RankId, 1, season->RankShowCount, {std::uint32_t(season->Id)});
}
void CupSeasonBoards::SelectedTag(int index) {
  const Season season = mSeasons[index];
  if (season->Id == mShown) return;
  if (HasBegun(*season)) return Ask(season);
  ShowToast(Localise("ID_CupMatchSeasonNotOpen"), Refusal);
  ShowTags();   // the mark goes back to the season that is shown
}
void CupSeasonBoards::Leaf(int by) {
  const int to = mTagUI.CurTagIndex() + by;
  // Before the first season nothing happens; past the last one, or at one that hasn't begun, he is
  // told why.
  if (to < 0) return;
  if (to >= int(mSeasons.size())) return ShowToast(Localise("ID_CupMatchSeasonEnd"), Refusal);
  if (!HasBegun(*mSeasons[to])) return ShowToast(Localise("ID_CupMatchSeasonNotOpen"), Refusal);
  mTagUI.Selected(to);
}
void CupSeasonBoards::Update() {   // a finger leafs once, until it is lifted
  constexpr float kWay = 120;      // pixels
  const auto fingers = FingersDown();
  if (fingers.empty()) mHasLeafed = false;
  // A second finger forgets where the swipe began but leaves mHasLeafed alone, so lifting it again
  // can't leaf twice.
  if (fingers.size() != 1) return mSwipeFrom.reset();
  const float at = fingers[0].point.x;
  if (!mSwipeFrom) mSwipeFrom = at;
  // From 500 to 380 is exactly 120 and not enough; 379 leafs on to the next season, as a move to
  // the left goes forward.
  if (mHasLeafed || std::abs(at - *mSwipeFrom) <= kWay) return;
  mHasLeafed = true;
  Leaf(at > *mSwipeFrom ? -1 : 1);
}

void CupSeasonBoards::OnReciveDatas(const Ranking& ranking) {
  constexpr float kWay = 1300;   // pixels
  // Drops answers for a season he has since left; the ranking type is checked next because other
  // pages hear this event too.
  if (ranking.params.empty() || int(ranking.params[0]) != mAsked) return;
  if (int(ranking.ranking_type) != SeasonOf(mAsked)->RankId) return;   // another page's
  const int before = std::exchange(mShown, mAsked);
  // The first ranking of a visit and a refresh of the same season are drawn in place, without a
  // slide.
  if (before && before != mShown) {
    // Going from season 5 to 4, the old board leaves from 0 to 1300 and the new one comes from
    // -1300 to 0. This takes a lower id to be the earlier season.
    const float to = mShown < before ? kWay : -kWay;
    mBoards[mFront]->SlideTo(0, to);
    // Swapped before Show below, so that the ranking fills the board that comes in and the one
    // going out keeps its old rows.
    mFront = 1 - mFront;
    mBoards[mFront]->SlideTo(-to, 0);
  }
  mBoards[mFront]->Show(ranking, SeasonOf(mShown));
  ShowTags();
  ShowChampion();
}
void CupSeasonBoards::Board::SlideTo(float from, float to) {
  SetRootActive(true);
  SceneObject& board = *GetGameObject();
  // Placed at its start at once, or the board would appear for a moment where its last slide
  // ended.
  board.position.x = from;
  TweenPosition::Begin(board, 0.3f, {to, board.position.y, 0});
}
void CupSeasonBoards::Board::Show(const Ranking& ranking, const Season& season) {
  // Without a season row 2 places move up, and picture and dates stay as they were.
  const int limit = season ? season->YearMatchRankLimit : 2;
  mRanks.Fill(ranking.row.size(), [&](RankItem& cell, int i) { cell.Show(*ranking.row[i], limit); });
  if (!season) return;
  if (!season->BG.empty()) mSeasonBG->path = PathManager::GetNewTerritorialWarPath(season->BG);
  const auto begin = ReadTime(season->TimeRange_Start), end = ReadTime(season->TimeRange_Stop);
  constexpr const char* kDay = "yyyy/MM/dd";
  if (begin && end) mStartAndEndTime->text = Format("{0} - {1}", ToText(*begin, kDay), ToText(*end, kDay));
}
void CupSeasonBoards::RankItem::Show(const PROTO_RANKING::TSheetRow& row, int limit) {
  const auto value = [&](std::size_t i) { return i < row.value.size() ? ToText(row.value[i]) : std::string(); };
  // A place that can't be read becomes 0 and gets no arrow. With a limit of 2, ranks 1 and 2 have
  // one and 3 has none.
  const int rank = ParseOrZero(value(0));
  mRankingValue->text = value(0);
  mFleetNameValue->text = value(1);
  std::int64_t score = 0;
  // A score that isn't a number is shown as it came.
  mCurScore->text =
      Localise("ID_SeasonRankCurScore") + (TryParse(value(2), score) ? view::GroupedNumber(score) : value(2));
  mGoUp.SetActive(rank > 0 && rank <= limit);
}
void CupSeasonBoards::RankItem::OnPressIcon() { ShowToast(Localise("ID_CupMatchSeasonIconDesc")); }
