// Lays out two tracks or three in the same room; levels are recycled.
#include "events/passes/PassLevels.h"

#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "ui/lists/reading.h"

// FirstLevel, HiddenLength and ScrollTo all turn levels into distance with kStep, so it must match
// the spacing of the columns in the frame.
static constexpr float kRoom = 282, kStep = 116;   // height of all tracks; from level to level
static constexpr int kInRange = 5;                 // levels

void PassLevels::LoadResource() {
  // Read before the base call, so it tells the state before this load. On later loads a list that
  // has been moved must not become mStart, and OnScroll must not be added twice.
  const bool isNew = !bInitUI;
  Screen::LoadResource();
  if (!isNew) return;
  const auto scroll = mLevels.GetParentScrollView();
  mStart = scroll->Object().position.x;
  scroll->GetPanel().onClipMove += Notification<>::Method(this, &PassLevels::OnScroll);
}

// Jumps to the start level only for another group, for the first news of the pass, or when the
// first claimable level enters another range. Other updates leave the reader where he is. Each
// exchange stands first in its condition, so the new value is stored whatever the rest says.
void PassLevels::ShowPass(int group) {
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(group));
  const bool isOther = std::exchange(mGroup, group) != group;
  const bool isJustTold = !std::exchange(mIsTold, bool(pass)) && pass;
  // Rounds up to ranges of five: due 0 gives 0, 1 to 5 give 1, 6 gives 2. Moving from due 3 to 5
  // therefore causes no jump, but from 3 to 6 does.
  const int due = GetCarnivalCanRewardLevel(std::uint32_t(group)), range = (due + kInRange - 1) / kInRange;
  const bool isNextDue = std::exchange(mDueRange, range) != range && range > 0;
  if (isOther || isJustTold || isNextDue) ReadFromStart(*mRoot);
  mStartLevel = due > 0 ? due : pass ? int(pass->Level) : 1;
  ShowUI();
}

static void Spread(const AnyGrid& grid, std::size_t tracks) {   // about the middle of their room
  const auto lines = grid->Get<Grid>();
  constexpr std::size_t kLarge = 3;   // more of them are shown smaller
  const float scale = float(kLarge) / float(std::max(tracks, kLarge));
  lines->pivot = Pivot::Centre;
  // Dividing by the scale makes up for the shrinking below. Two tracks get 141 each and three get
  // 94; four get 94 at scale 0.75, which is 70.5 on screen and again 282 in all. One track is
  // spaced like two.
  lines->cellHeight = kRoom / float(std::max<std::size_t>(tracks, 2)) / scale;
  grid->scale = glm::vec3(scale);
}
void PassLevels::ReloadDatas() {
  mTracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  mTop = GetCarnivalInvitationMaxLevel(mGroup);
  Spread(mPacks, mTracks.size());
  Spread(mNext, mTracks.size());
  mPacks.Fill(mTracks.size(), [&](PeaksCombatPackItem& pack, int i) { pack.UpdateItem(*mTracks[i]); });
  // Behind the top level comes a prize that repeats. Whoever is there finds it beside the levels.
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  mGoesOn = AnyOf(mTracks, [&](auto& track) { return bool(AwardAt(track->ID, mTop + 1)); });
  mRepeats = mGoesOn && pass && int(pass->Level) >= mTop;
  const bool begins = IsReadFromStart(mLevels.Object());
  // The repeating prize gets a column of its own until the player reaches the top. With a top of
  // 50 that makes 51 columns, and 50 once he is there.
  mLevels.Fill(std::size_t(mTracks.empty() ? 0 : mTop + (mGoesOn && !mRepeats)));
  mRanges->items.clear();
  for (int level = 1; level <= mTop; level += kInRange) mRanges->items.push_back(RangeOf(level));
  begins ? ScrollTo(std::min(mStartLevel, mTop)) : ShowNext();
}

// With a top of 11, level 8 gives "6-10" and level 11 gives "11" alone. The colour marks are part
// of the text.
std::string PassLevels::RangeOf(int level) const {
  const int first = (level - 1) / kInRange * kInRange + 1, last = std::min(first + kInRange - 1, mTop);
  const std::string text = first == last ? ToText(first) : Format("{0}-{1}", first, last);
  return IsRangeCarnivalRewardRecived(std::uint32_t(mGroup), first, last) ? Format("[688FA8]{0}[-]", text) : text;
}
void PassLevels::OnRange() {
  const auto& ranges = mRanges->items;
  const auto chosen = std::find(ranges.begin(), ranges.end(), mRanges->Value());
  // The place in the list gives the level: the second entry, at index 1, scrolls to level 6. A
  // text that isn't in the list does nothing.
  if (chosen != ranges.end()) ScrollTo(int(chosen - ranges.begin()) * kInRange + 1);
}

void PassLevels::ShowLevel(Level& cell, int row) {
  const int level = row + 1;
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  cell.mLabel->text = level > mTop ? Localise("ID_PeaksCombat_ExteraReward", mTop) : ToText(level);
  cell.mReached.SetActive(pass && int(pass->Level) >= level);
  Spread(cell.mSteps, mTracks.size());
  cell.mSteps.Fill(mTracks.size(), [&](PassStep& step, int i) { step.Show(*mTracks[i], level); });
}

void PassLevels::ShowWhatComesBack() {
  mNext.Fill(mTracks.size(), [&](PassStep& step, int i) { step.Show(*mTracks[i], mTop + 1); });
  // The first track with a prize behind the top supplies the text, and the return ends the search.
  for (const auto& track : mTracks)
    if (const auto prize = AwardAt(track->ID, mTop + 1))
      return void(mNextLevel->text = Localise("ID_CarnivalActivity_ExteraDesc", prize->level, prize->SpaceLevel));
}
// The next great prize of each track behind what is in view.
void PassLevels::ShowNext() {
  // OnScroll compares against this value, so it has to be renewed with each drawing.
  mFirst = FirstLevel();
  if (mTop > 0) mRanges->SetQuietly(RangeOf(IsAtEnd() ? mTop : mFirst));
  if (mRepeats || (mGoesOn && IsAtEnd())) return ShowWhatComesBack();
  int level = 0;
  mNext.Fill(mTracks.size(), [&](PassStep& step, int i) {
    const auto award =
        GetCarnialNerlyReward(std::uint32_t(mGroup), std::uint32_t(mTracks[i]->ID), std::uint32_t(mFirst));
    if (award) level = award->level;
    // A track with no further prize is shown with level 0. The label below takes its level from
    // the last track that has one.
    step.Show(*mTracks[i], award ? award->level : 0);
  });
  mNextLevel->text = level ? Localise("ID_UtilityLV_1", level) : "";
}

int PassLevels::FirstLevel() const {
  const float moved = mStart - mLevels.GetParentScrollView()->Object().position.x;
  // Rounds to the nearest column: moved by 50 it is still level 1, by 60 it is level 2. The upper
  // bound is at least 1 because clamp needs its limits in order, even for a pass without levels.
  return std::clamp(int(moved / kStep + 0.5f) + 1, 1, std::max(mTop, 1));
}
bool PassLevels::IsAtEnd() const {   // the last levels are in view: there is no way on to the first of them
  const auto scroll = mLevels.GetParentScrollView();
  // One unit of slack absorbs rounding. A list that fits whole has nothing hidden and doesn't
  // count as being at its end.
  return mStart - scroll->Object().position.x >= HiddenLength() - 1 && HiddenLength() > 0;
}
// Can be negative when all levels fit into the view; ScrollTo raises it to 0 before using it as a
// limit.
float PassLevels::HiddenLength() const {
  return kStep * float(mTop) - mLevels.GetParentScrollView()->GetPanel().FinalClipRegion().z;
}
// Runs at each move of the clip, but redraws only when another level has become the first.
void PassLevels::OnScroll() {
  if (IsVisible() && FirstLevel() != mFirst) ShowNext();
}
void PassLevels::ScrollTo(int level) {
  const auto scroll = mLevels.GetParentScrollView();
  mLevels.ShowFromStart();
  // The move is relative, hence the return to the start before it. With a top of 20 and a view 580
  // wide, level 11 moves 1160, while level 20 would need 2204 and stops at 1740.
  scroll->MoveRelative({-std::clamp(kStep * float(level - 1), 0.f, std::max(HiddenLength(), 0.f)), 0, 0});
  // Called directly because OnScroll does nothing when the first level is the same as before.
  ShowNext();
}
