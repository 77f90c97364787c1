// Experience counts from the beginning of the level; a strip leads from one group of ranks to the next.
#include "profile/RankStrip.h"

#include "core/lookups/player_names.h"
#include "data/tables/meta_data.h"
#include "engine/view/controls.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"

// Draws a captain's progress on a strip: a cursor for the experience within his level, and marks
// for the ranks that lead to the next group. Show writes the figures and passes the level's begin
// and length to ShowSteps, which places the ranks that StepsAlong picks. The lvexp values are
// running totals while Exp starts anew with each level, so one must be shifted by the level's
// lvexp before they are compared.
constexpr float kLength = 726;               // of the strip, as its template has it
enum { kBeginsGroup = 1, kMilestone = 2 };   // targetrank

static Row<StdRoleRank> RankRow(int rank) { return FindMetaData<StdRoleRank>(rank); }
static bool Is(int rank, int kind) { return RankRow(rank) && RankRow(rank)->targetrank == kind; }
// Walks down to the rank that begins the group, or to the lowest row if none is marked.
static int GroupBegin(int rank) {
  while (!Is(rank, kBeginsGroup) && RankRow(rank - 1)) --rank;
  return rank;
}
static int GroupEnd(int rank) {   // the first rank of the next group, or the last one there is
  while (RankRow(rank + 1))
    if (Is(++rank, kBeginsGroup)) break;
  return rank;
}
static List<int> StepsAlong(int rank) {
  const int end = GroupEnd(rank);
  int begin = GroupBegin(rank);
  // Happens when the last rank begins a group itself. With groups from 4 and 7, and 7 the last,
  // the strip runs from 4 to 7 instead of having no length.
  if (begin == end && RankRow(begin - 1)) begin = GroupBegin(begin - 1);
  List<int> steps{begin};
  for (int step = begin + 1; step < end; ++step)
    if (Is(step, kMilestone)) steps.push_back(step);
  if (end != begin) steps.push_back(end);
  return steps;
}

void RankStrip::Show(const PROTO_ROLE::TcltRoleInfo& role) {
  const int rank = int(role.MilitaryRank), exp = int(role.Exp);
  const auto rankRow = RankRow(rank);
  const auto level = FindMetaData<StdRoleInfo>(int(role.Level));
  if (!rankRow || !level) return;
  const bool isLast = !RankRow(rank + 1);
  const float part = isLast ? 1 : std::clamp(float(exp) / float(std::max(level->lvup_exp, 1)), 0.0f, 1.0f);
  // With exp 300, a level from 5000 and a rank from 4500, this shows 800.
  mWithinRank->text = Format("{0}/{1}", exp + level->lvexp - rankRow->lvexp, rankRow->exp);
  mExp->text = view::GroupedNumber(isLast ? level->lvup_exp : exp);
  mLevelLength->text = "/" + view::GroupedNumber(level->lvup_exp);
  mProgress->Set(part);
  mCursor->position = {part * kLength, 0, 0};
  mRankIcon->path = GameUtil::GetMilitaryRankIcon(rank);
  mMaxTips->text = isLast ? Localise("ID_Military_Max_Tips") : "";
  ShowSteps(rank, level->lvexp, level->lvup_exp);
}

void RankStrip::ShowSteps(int rank, int levelBegin, int levelLength) {
  const List<int> steps = StepsAlong(rank);
  const int begin = RankRow(steps[0])->lvexp;
  // The strip ends where the level does: from 4000 to 5000 + 1200 is 2200, so a rank at 5100
  // stands halfway, at 363. Later ranks are held at the end.
  const float length = float(std::max(levelLength + levelBegin - begin, 1));
  mSteps.Fill(steps.size(), [&](RankCell& cell, int i) {
    const auto row = RankRow(steps[i]);
    cell.mMRIcon->path = GameUtil::GetMilitaryRankIcon(row->rank);
    cell.mMRLabel->text = ToText(row->rankname);
    cell.mMREXPLabel->text = view::GroupedNumber(std::max(row->lvexp - levelBegin, 0));
  });
  for (int i = 0; i < mSteps.Size(); ++i)   // the grid has put them side by side
    mSteps[i].GetGameObject()->position = {
        std::clamp(float(RankRow(steps[i])->lvexp - begin) / length, 0.0f, 1.0f) * kLength, 0, 0};
}
