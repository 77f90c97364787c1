/*
 * Runs the page of a guild war's battle: a paged list of arenas to support, the player's own
 * results, the fleets' standings and the buying of further supports. ShowUI asks the server for
 * the data and starts a loop that keeps asking for rankings; HideUI stops it. Clicks mostly just
 * send a message, and the page changes when the answer has reached the shared ClanWar data and a
 * delegate triggers a redraw. When the war's state moves on to showing results, a short countdown
 * leaves the page.
 */
#include "guild/war/TerritorialWarBattleUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "guild/GuildDialog.h"
#include "guild/war/TerritorialWarPostwarUILogic.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdClanWarsArea.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarBattleUILogic> kTemplate{"TerritorialWarBattleFrame"};
constexpr int PAGE_SIZE = 10;

// mEnd and mRankings each have a handler of their own, as neither needs the full redraw that the
// other news gets.
TerritorialWarBattleUILogic::TerritorialWarBattleUILogic()
    : WarPage("ID_TerritorialWarBattle", "ID_TerritorialWarBattleHelpInfo"),
      mEnd(this, &TerritorialWarBattleUILogic::OnWarChange, OnDelegateReceiveClanWarsInfo,
           OnDelegateOnReceiveClanWarStateUpdate),
      mRankings(this, &TerritorialWarBattleUILogic::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData) {}

void TerritorialWarBattleUILogic::LoadResource() {
  // Without this, the repeated callbacks of the page buttons would be added once more on each
  // call.
  if (IsInitUI()) return;
  WarPage::LoadResource();
  AddRepreatedCallback(mFront, {this, &TerritorialWarBattleUILogic::OnClickFront});
  AddRepreatedCallback(mNext, {this, &TerritorialWarBattleUILogic::OnClickNext});
}
void TerritorialWarBattleUILogic::OnOpen(const Any&) { mCurrentPage = 0; }
void TerritorialWarBattleUILogic::ShowUI(const Any& param) {
  // In round one AskForRankings doesn't ask for the fleets, so nothing would replace an old
  // ranking.
  if (Datas<ClanWar>().ClanWarsZoneRound <= 1) mGuildRankData = nullptr;   // of the war before
  // An empty mJump lets OnWarChange start a new countdown.
  mJump.reset();
  WarPage::ShowUI(param);
  // Starts the flow of arena data; mClosed sends the matching false.
  SendToServerClanWarNeedArenaData(true);
  SendToServerClanWarBattleScore();
  SendToServerClanWarGetArenaList();
  // ShowUI may come again without a HideUI between, and two loops would then ask side by side.
  if (mAsking) mAsking->Stop();
  mAsking = AskForRankings();
}
void TerritorialWarBattleUILogic::HideUI() {
  // A countdown left running would call Leave on a page that is no longer shown.
  for (auto* running : {&mJump, &mAsking}) {
    if (*running) (*running)->Stop();
    running->reset();
  }
  WarPage::HideUI();
}
void TerritorialWarBattleUILogic::ReloadDatas() {
  mTarget->UpdataInfo();
  ShowArenas();
  ShowResult();
  ShowStandings();
  ShowSupports();
  mJoined.SetActive(Datas<ClanWar>().ClanWarsIsJoinCW);
}
void TerritorialWarBattleUILogic::OnUpdate() {
  // Time and target are refreshed here because they change without any news from the server.
  mTime->UpdataTime();
  mTarget->UpdataInfo();
}

// The end: results come when the last fights are told

void TerritorialWarBattleUILogic::OnWarChange() {
  // The state can be told several times while it lasts; the check on mJump keeps it to one
  // countdown.
  if (WarState() == EClanWarsState_ShowAfter && !mJump) mJump = JumpToShowAfter();
}
Routine TerritorialWarBattleUILogic::JumpToShowAfter() {
  constexpr int kUsual = 5;   // seconds
  // The pause comes from the variables table, with 5 seconds passed as the fallback.
  co_await Seconds(float(GameUtil::GetStdGlobalVariablesInt(Variable::TerritorialWarPause, kUsual)));
  Leave();
}
void TerritorialWarBattleUILogic::GoOn() { Open<TerritorialWarPostwarUILogic>(); }

// Arenas

bool TerritorialWarBattleUILogic::Pace::MayAct() {
  constexpr double STICKY_DURATION = 0.2;
  // A press at 10.0 sets next to 10.2, so one at 10.1 is refused with a message. A refused press
  // doesn't move next, so pressing on doesn't lengthen the wait.
  if (gClock.seconds < next) {
    ShowMessageError("ID_TerritorialWarBattle_ActionSpeedLock");
    return false;
  }
  next = gClock.seconds + STICKY_DURATION;
  return true;
}
void TerritorialWarBattleUILogic::ShowArenas() {
  const auto& war = Datas<ClanWar>();
  const int pages = war.CalcClanWarsArenaPageNum(PAGE_SIZE);
  // The page buttons pass on numbers unchecked, and arenas may vanish while a late page is open.
  // With 5 pages, -1 becomes 0 and 5 becomes 4.
  mCurrentPage = std::clamp(mCurrentPage, 0, pages - 1);
  // All ten cells are filled on each page. Page 2, cell 3 takes arena 23; where there is no arena
  // the cell is blanked.
  mArenas.Fill(PAGE_SIZE,
               [&](TeamCell& cell, int i) { cell.ReloadData(war.ClanWarsArena(mCurrentPage * PAGE_SIZE + i)); });
  mPage->text = Format("{0}/{1}", mCurrentPage + 1, pages);
  // Any type other than ECWSupportType_Aoto is shown as manual.
  const bool isManual = war.ClanWarsSupportType != ECWSupportType_Aoto;
  mSwitchOn.SetActive(!isManual);
  mSwitchOff.SetActive(isManual);
  mSupportMode->text =
      Localise(isManual ? "ID_TerritorialWarBattle_ManualSupport" : "ID_TerritorialWarBattle_AutoSupport");
}
// Cells are used again for other pages, so a null arena must clear everything: the texts and the
// id become empty, and both buttons are hidden.
void TerritorialWarBattleUILogic::TeamCell::ReloadData(const Ref<TArena>& arena) {
  const auto text = [&](std::uint32_t value) { return arena ? view::GroupedNumber(value) : ""; };
  mArena = arena ? ToText(arena->arenaid) : "";
  mNumber->text = text(arena ? arena->num : 0);
  mAttackNum->text = text(arena ? arena->numattact : 0);
  mAttackPower->text = text(arena ? arena->ceattact : 0);
  mDefenceNum->text = text(arena ? arena->numdefine : 0);
  mDefencePower->text = text(arena ? arena->cedefine : 0);
  // The supported state comes from the shared data, not from the last click, so the buttons switch
  // only once the news is in.
  const bool isSupported = arena && Datas<ClanWar>().GetClanWarsArenaSupported(mArena);
  mGoSupport.SetActive(arena && !isSupported);
  mSupporting.SetActive(isSupported);
}
void TerritorialWarBattleUILogic::TeamCell::OnClickGoSupport() {
  if (mPace.MayAct()) SendToServerClanWarSupport(mArena);
}
void TerritorialWarBattleUILogic::TeamCell::OnClickSupporting() {
  if (mPace.MayAct()) SendToServerClanWarUnsupport(mArena);
}
void TerritorialWarBattleUILogic::TurnTo(int page) {
  mCurrentPage = page;
  ShowArenas();
}
void TerritorialWarBattleUILogic::OnClickTail() { TurnTo(Datas<ClanWar>().CalcClanWarsArenaPageNum(PAGE_SIZE) - 1); }

void TerritorialWarBattleUILogic::OnClickJoin() {
  // The message depends on the joined state known at the click. mJoinPace keeps quick presses from
  // sending a string of them before that state is updated.
  if (mJoinPace.MayAct()) Datas<ClanWar>().ClanWarsIsJoinCW ? SendToServerClanWarQuitCW() : SendToServerClanWarJoinCW();
}
void TerritorialWarBattleUILogic::OnClickSupportType() {
  if (mSwitchPace.MayAct())
    SendToServerClanWarSetSupportType(
        Datas<ClanWar>().ClanWarsSupportType == ECWSupportType_Aoto ? ECWSupportType_Manual : ECWSupportType_Aoto);
}

// How it stands

Routine TerritorialWarBattleUILogic::AskForRankings() {
  constexpr int kOwnEvery = 10, kFleetsEvery = 30;   // seconds
  constexpr int kUsualRows = 10;
  // Captains are asked for at 0, 10, 20 seconds and so on, fleets at 0, 30, 60, and those only
  // after round one. The loop has no end of its own; it runs until mAsking is stopped.
  for (int seconds = 0;; seconds += kOwnEvery) {
    SendToServerHeadRankingData(CaptainRanking(SignedArea()), 1, 1, false);
    if (seconds % kFleetsEvery == 0 && Datas<ClanWar>().ClanWarsZoneRound > 1)
      SendToServerHeadRankingData(FleetRanking(SignedArea()), 1,
                                  GameUtil::GetStdGlobalVariablesInt(Variable::TerritorialWarRankings, kUsualRows),
                                  false);
    co_await Seconds(kOwnEvery);
  }
}
void TerritorialWarBattleUILogic::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& result) {
  // The answer carries its ranking type, and only that tells the captains' result from the
  // fleets'. From the captains' the player's own rank is taken, from the fleets' the whole result.
  if (int(result.ranking_type) == CaptainRanking(SignedArea())) Datas<ClanWar>().ClanWarsBattleRank = result.own_rank;
  if (int(result.ranking_type) == FleetRanking(SignedArea())) mGuildRankData = result;
  ShowResult();
  ShowStandings();
}
void TerritorialWarBattleUILogic::ShowResult() {
  constexpr std::uint32_t kLast = 1000;
  const auto& score = Datas<ClanWar>().ClanWarsBattleScore;
  const std::uint32_t rank = Datas<ClanWar>().ClanWarsBattleRank;
  // The order matters: entry i fills the text numbered i + 1, so the rank must stay fourth.
  // Without a score the first three are empty.
  const std::string values[] = {score ? ToText(score->score) : "", score ? ToText(score->kill) : "",
                                score ? ToText(score->damage) : "",
                                rank >= 1 && rank <= kLast ? ToText(rank) : Localise("ID_Rank_NotListed")};
  mInfos.Fill(std::size(values), [&](BattleInfo& info, int i) {
    info.mLabel->text = Localise(Format("ID_TerritorialWarBattle_MyBattle{0}", i + 1), values[i]);
  });
}
void TerritorialWarBattleUILogic::ShowStandings() {
  const std::uint32_t round = Datas<ClanWar>().ClanWarsZoneRound;
  // Only these two states set the title; in any other it keeps its last text.
  if (WarState() == EClanWarsState_battle)
    mStandingsTitle->text =
        Localise(IsRoundFought() ? "ID_TerritorialWarBattle_Combat" : "ID_TerritorialWarBattle_Beginning", round);
  else if (WarState() == EClanWarsState_balance)
    mStandingsTitle->text = Localise("ID_TerritorialWarBattle_Balance");
  auto rows = mGuildRankData ? mGuildRankData->rows : List<Ref<PROTO_RANKING::TRankingResultRow>>();
  // The grid takes the rows by index, so sorting puts the best rank on top whatever order they
  // arrived in.
  Sort(rows, [](const auto& a, const auto& b) { return a->rank < b->rank; });
  mStandings.Fill(rows.size(), [&](Standing& cell, int i) {
    constexpr std::size_t kValues = 4, kBest = 2, kPerson = 3;
    const auto& row = *rows[i];
    // The best and personal scores sit at places 2 and 3. A row without exactly four values leaves
    // both empty, so neither is read past the end.
    const bool isWhole = row.values.size() == kValues;
    cell.mGuild->text = Format("{0}.{1}", row.rank, ToText(row.role_name));
    cell.mScore->text = ToText(row.value1);
    cell.mBest->text = isWhole ? ToText(row.values[kBest]) : "";
    cell.mPerson->text = isWhole ? ToText(row.values[kPerson]) : "";
  });
}

// Supports, which can be bought when none is left

void TerritorialWarBattleUILogic::ShowSupports() {
  constexpr int kPrices = 11;   // beyond them the last one stays
  const auto& war = Datas<ClanWar>();
  const auto area = AreaRow(SignedArea());
  mSupports->text = ToText(war.ClanWarsSupportCount);
  // Buying is hidden both when the area has no row and when it allows no purchases.
  mBuyPart.SetActive(area && area->CanBuyNum > 0);
  if (!area) return;
  // The price shown is that of the next purchase: after 3 bought it is column 4, after 15 it stays
  // at column 11.
  const int bought = int(war.ClanWarsBuySupportCount), next = std::min(bought + 1, kPrices);
  const bool canBuy = bought < area->CanBuyNum;
  mNoMore->text = canBuy ? "" : Localise("ID_ClanWars_No_SupportTime");
  mHaveTime.SetActive(canBuy);
  mBought->text = Format("{0}/{1}", bought, area->CanBuyNum);
  mPrice->text = ToText(NumberedColumn(area, "CurrencyNum", next));
  // Price and currency use the same column number, so they belong to the same purchase.
  mPriceIcon->spriteName = GameUtil::GetNewCurrencyIcon(NumberedColumn(area, "CanBuyType", next));
}
void TerritorialWarBattleUILogic::OnClickBuySupport() {
  // More can be bought only when none is left; otherwise a notice with a single button appears.
  if (Datas<ClanWar>().ClanWarsSupportCount != 0)
    return AskInGuild(DialogData(Localise("ID_ClanWars_BuyForbidTip"), Localise("ID_OK")));
  // Passed as a function and not as a number, so the count can be read afresh whenever it is
  // called.
  const auto bought = [] { return Datas<ClanWar>().ClanWarsBuySupportCount; };   // each costs more than the one before
  AskInGuild(DialogData(Localise("ID_ClanWars_BuySupportTip", mPrice->text), Localise("ID_OK"),
                        AtPrice(bought, {this, SendToServerClanWarBuySupport}), Localise("ID_Cancel")));
}
