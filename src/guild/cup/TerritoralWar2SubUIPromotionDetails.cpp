/*
 * Draws a knockout bracket in three rows of one, two and four matches, and lets the player watch a
 * match that is being fought. ReloadDatas picks the rounds and match numbers for the current view,
 * a group or the late rounds, and each cell looks up its two fleets in the cup's data by round,
 * match and side. OnUpdate then lengthens the lines from the winners upwards, timed from mShownAt.
 * ShowUI asks the server for the data, and its answers come back as calls of ReloadDatas, so the
 * drawing copes with fleets that are not known yet.
 */
#include "guild/cup/TerritoralWar2SubUIPromotionDetails.h"

#include "core/doors/territorial_war.h"
#include "data/global/guild/clan_war_cup.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "guild/cup/cup_rules.h"
#include "handlers/matches/watching.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_ROOM_WATCH.h"
using namespace PROTO_CW_CUP;

const TemplateOf<TerritoralWar2SubUIPromotionDetails> kTemplate{"TerritoralWar2SubUIPromotionDetails"};
using Bracket = TerritoralWar2SubUIPromotionDetails;
void OpenCupRounds() { Open<Bracket>(int(Bracket::UI)); }

constexpr int kGroupRounds = 3;   // that eight fleets fight among themselves

// Dereferences at once: CwcubInfo must be set before any of this is drawn.
static const TSM_CWCUB_INFO& Cup() { return *Datas<ClanWarCup>().CwcubInfo; }
// Three rounds are used up by one group of eight. A cup of five rounds has 32 places and so four
// groups; one of three or fewer fits into a single view.
static bool HasGroups() { return int(Cup().roundsmax) > kGroupRounds; }

void ReturnFromCupBattle(bool hasWon) {   // each "back" leads one screen further
  OpenByName("DepotMainUILogic");
  // The cup's room is put in between only after a win in a cup that has no champion yet. The
  // result comes last, so it is opened over the bracket.
  if (hasWon && Cup().championfleetid.Get().empty()) OpenCupRoom();
  Open<Bracket>(int(Bracket::Battle));
  if (Datas<ClanWarCup>().CwcupWinOrLose) ShowCupResult();
}

void Bracket::OnOpen(const Any& param) {
  const int* type = param.TryGet<int>();
  mGroup = 0;
  // Opened without a parameter it behaves as with UI: the late rounds first.
  mWantsOwn = type && *type == Battle;
}
void Bracket::ShowUI(const Any& param) {
  SendServerCwcubInfo();
  SendServerCwcubNeedArenaData(true);
  SendServerCwcubArenaList();
  // Each showing starts the growth of the lines afresh.
  mShownAt = gClock.seconds;
  Screen::ShowUI(param);
}
void Bracket::ShowGroup(int group) {
  // The wish for the own group is dropped first; otherwise the redraw below could replace the
  // group just chosen.
  mWantsOwn = false;
  mGroup = group;
  mShownAt = gClock.seconds;
  ReloadDatas();
}
// From a group one step back leads to the late rounds, and from there, or in a small cup, the
// screen closes. mLeave closes from either view.
void Bracket::OnClose() { HasGroups() && mGroup > 0 ? ShowGroup(0) : Close(); }
void Bracket::ShowOwnGroup() {
  // Tried on each redraw until the fleet is found in round 1, since the cup's data may arrive
  // after the screen has opened.
  if (!mWantsOwn) return;
  for (const auto& fleet : Cup().fleetinfo)
    if (fleet->rounds == 1 && ToText(fleet->fleetid) == OwnFleet()) {
      mWantsOwn = false;
      // In round 1 the groupid is the match number, and four matches make a group: matches 1 to 4
      // give (1 + 3) / 4 = 1 to 7 / 4 = 1, match 5 gives 2. Once the group rounds are past, the
      // view stays on the late ones.
      if (int(Cup().currounds) <= kGroupRounds) mGroup = int(fleet->groupid + 3) / 4;
    }
}

// Finds the fleet on one side of a match, where an odd groupindex is the left side. A null result
// means that nobody has reached that place yet.
static Ref<TFleetInfo> FleetOf(int round, int match, bool isLeft) {
  for (const auto& fleet : Cup().fleetinfo)
    if (int(fleet->rounds) == round && int(fleet->groupid) == match && (fleet->groupindex % 2 == 1) == isLeft)
      return fleet;
  return nullptr;
}
void Bracket::ReloadDatas() {
  ShowOwnGroup();
  const auto& info = Datas<ClanWarCup>().CwcubInfoSimple;
  const int rounds = int(Cup().roundsmax);
  const bool isGroup = HasGroups() && mGroup > 0;
  mMask.SetActive(info && info->tatus == ECwCStatus_End);
  mNoDraw.SetActive(rounds == 0);
  mCup->text = info ? CupName(info->stdid) : "";

  // The rounds shown run from last down to first. A cup of five rounds shows 5, 4 and 3 in its
  // late view and 3, 2 and 1 in a group; a cup of two shows 2 and 1, and its third row is hidden.
  const int last = HasGroups() && !isGroup ? rounds : std::min(rounds, kGroupRounds);
  const int first = std::max(last - int(std::size(mRows)) + 1, 1);
  // The cell advances through hidden rows too, so row 0 keeps cell 0, row 1 cells 1 and 2, and row
  // 2 cells 3 to 6.
  for (int row = 0, cell = 0; row < int(std::size(mRows)); ++row) {
    const int round = last - row, matches = 1 << row;
    mRows[row].SetActive(round >= first);
    // The matches of earlier groups are skipped. Group 2 has matches 1 * 2 + 1 = 3 and 4 in round
    // 2, and 5 to 8 in round 1.
    for (int i = 1; i <= matches; ++i, ++cell)
      if (round >= first) mMatches[cell]->Show(round, (isGroup ? mGroup - 1 : 0) * matches + i, round == 1);
  }

  // Whoever won a group stands in round 4: group 1 on the left of match 1, group 2 on its right,
  // group 3 on the left of match 2.
  const auto winner = isGroup ? FleetOf(kGroupRounds + 1, (mGroup + 1) / 2, mGroup % 2 == 1) : nullptr;
  const std::string name = isGroup ? (winner ? ToText(winner->fleetname) : "") : ToText(Cup().championfleetname);
  mGroupName->text = isGroup ? GroupName(mGroup) : Localise("ID_Rank_CubMatch");
  mChampion->text = !name.empty()
                        ? name
                        : Localise(isGroup ? "ID_TerritoralWar2_WaitPromotionFleet" : "ID_TerritoralWar2_WaitChampion");
  // Sets the lines now, so that a new view does not show those of the last one for a frame.
  OnUpdate();
}
void Bracket::OnUpdate() {   // the ways to the next round grow, row by row
  constexpr float kSeconds = 0.5f;
  const float passed = float(gClock.seconds - mShownAt) / kSeconds;
  // The active row with the highest index holds the earliest round, and its lines grow first.
  int earliest = 0;
  for (int row = 0; row < int(std::size(mRows)); ++row)
    if (mRows[row].IsActive()) earliest = row;
  for (int cell = 0, row = 0; cell < int(std::size(mMatches)); ++cell) {
    // Moves on at cells 1 and 3, where cell + 1 reaches 2 and then 4.
    if (cell + 1 >= 2 << row) ++row;
    // A row takes half a second and waits for the one below it. With three rows, row 2 grows from
    // 0 to 0.5 seconds, row 1 to 1 and row 0 to 1.5.
    mMatches[cell]->ShowWay(std::clamp(passed - float(earliest - row), 0.f, 1.f));
  }
}
// The full lengths are taken from the layout here, before ShowWay shortens the sprites; read later
// they would be wrong.
void Bracket::PromotionMatchItme::Init() {
  mRiseLength = mRise->height;
  mRunLength = mRun->width;
  mEnterLength = mEnter->height;
}
void Bracket::PromotionMatchItme::ShowWay(float part) {
  // The line has three pieces, a third of the time for each. A part of 0.5 gives 1.5: the rise is
  // full, the run half long and the last piece hidden. Without a winner there is no line.
  const float way = mLeft->mHasWon || mRight->mHasWon ? part * 3 : 0;
  mRise->height = mRiseLength * std::clamp(way, 0.f, 1.f);
  mRun->width = mRunLength * std::clamp(way - 1, 0.f, 1.f);
  mEnter->height = mEnterLength * std::clamp(way - 2, 0.f, 1.f);
  mRise.SetActive(way > 0);
  mRun.SetActive(way > 1);
  mEnter.SetActive(way > 2);
}

bool Bracket::PromotionMatchItme::MayWatch() const {
  const auto left = FleetOf(mRound, mMatch, true), right = FleetOf(mRound, mMatch, false);
  return left && right && MayWatchCup(ToText(left->fleetid), ToText(right->fleetid));
}
// The final has no later round to show that it is past, so a known champion ends it.
static bool IsOver(int round) { return round < int(Cup().currounds) || !Cup().championfleetid.Get().empty(); }
void Bracket::PromotionMatchItme::Show(int round, int match, bool isFirst) {
  mRound = round;
  mMatch = match;
  const auto left = FleetOf(round, match, true), right = FleetOf(round, match, false);
  const bool leadsOn = round == kGroupRounds + 1;
  for (const bool isLeft : {true, false}) {
    PromotionItem& side = isLeft ? *mLeft : *mRight;
    // The reverse of the search for a group's winner in ReloadDatas: match 2 of round 4 leads to
    // group 3 on the left and 4 on the right. It must be set before side.Show, which reads it for
    // the mLeads sign.
    side.mGroup = leadsOn ? 2 * match - (isLeft ? 1 : 0) : 0;
    side.Show(isLeft ? left : right,
              leadsOn ? GroupName(side.mGroup) : Localise("ID_TerritoralWar2_WaitPromotionFleet"), IsOver(round));
  }
  const bool isFought = left && right && Datas<ClanWarCup>().GetFightUnit(std::uint32_t(round), std::uint32_t(match));
  // The larger number of the two counts; a match of a single game shows no score. A side that is
  // still empty gives 0, which also keeps the line for mScore from touching a null fleet.
  const std::uint32_t games = left && right ? std::max(left->botimes, right->botimes) : 0;
  // The letters start again in each group: matches 1 to 4 are A to D, match 5 is A.
  mPair->text = isFirst ? std::string(1, char('A' + (match - 1) % 4)) : "";
  mScore->text = games > 1 ? Format("{0} : {1}", left->wincount, right->wincount) : "";
  mIsFought.SetActive(isFought);
  mWatch.SetActive(isFought && MayWatch());
}
void Bracket::PromotionItem::Show(const Ref<Fleet>& fleet, const std::string& unknown, bool isOver) {
  constexpr std::uint32_t kWon = 1, kLost = 2, kOut = 3;
  constexpr Colour4 kOwn{1, 0.69f, 0.2f, 1}, kPlain, kGone{0.67f, 0.67f, 0.67f, 0.7f};
  const bool isOwn = fleet && ToText(fleet->fleetid) == OwnFleet();
  const bool hasLost = fleet && (fleet->status == kLost || fleet->status == kOut);
  mHasWon = fleet && fleet->status == kWon;
  mName->text = fleet ? ToText(fleet->fleetname) : unknown;
  // The own colour comes before the grey, so the player's fleet stands out even after it has lost.
  mName->color = isOwn ? kOwn : hasLost || !fleet ? kGone : kPlain;
  // The winner's plate waits until the round is over, while mHasWon alone is enough for the line
  // to grow.
  mGround->spriteName = mHasWon && isOver ? "名牌2" : "名牌1";
  mFailed.SetActive(fleet && fleet->status == kOut);
  mLeads.SetActive(mGroup > 0);
}

// Looking on

void Bracket::PromotionMatchItme::OnWatch() {
  // The fight is looked up again at the click, since it may have ended after the button was drawn.
  const auto fight = Datas<ClanWarCup>().GetFightUnit(std::uint32_t(mRound), std::uint32_t(mMatch));
  if (!fight || !MayWatch()) return mWatch.SetActive(false);   // his tickets may have gone meanwhile
  SendToServerWatchGameBattle(fight->fightunitid, fight->arenaip, fight->arenaport, PROTO_ROOM_WATCH::EWatchType_Item);
}
