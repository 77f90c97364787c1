// What the server reports of both sides.
#include "battle/hud/camp_scores.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/report_fields.h"
#include "core/lookups/ship_grades.h"
#include "data/global/battle/battle_state.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

// Fills the score board in two ways: Update reads pips, line-ups and the bounty from the players
// again and again, while the two handlers change kills and points when a report comes. The mode
// decides what the counters of both sides mean: points where HasScores says so, bounties in a
// bounty battle, otherwise kills. Pips and line-ups both start from FightersOf, so they leave out
// the same units.
constexpr Colour4 kZombie{0.71f, 1, 0.82f, 1}, kSunk{0.25f, 0.3f, 0.36f, 1};

static bool HasBounty() { return BattleMode() == emBattleType_Bounty; }
static bool HasLineUps() { return HasScores() || BattleMode() == emBattleType_Zombie; }

void CampScores::Init() {
  mTeamCounter->text = mEnemyCounter->text = "0";
  mToWin->text = "";
  mTeamPoints->text = mEnemyPoints->text = "";
  mPlayerKillerCount->text = mHelpKillerCount->text = "0";
  mTeamScoreFore->fillAmount = mEnemyScoreFore->fillAmount = 0;
  mLineUps.SetActive(HasLineUps());
  mSides.SetActive(BattleMode() != emBattleType_Zombie);   // ships change sides, and nobody counts what they sink
  const Arena& arena = Datas<Arena>();
  mModeName->text = BattleMode() == emBattleType_Head ? Localise("ID_HeadMode_Desc", arena.ArenaBattleKillCounter())
                    : HasBounty()                     ? Localise("ID_RewardMode_Desc", arena.ArenaBattlebountyCount())
                                                      : "";
}

void CampScores::Update(ShipController&) {
  ShowPips(mTeamPips, true);
  ShowPips(mEnemyPips, false);
  if (HasLineUps()) {
    ShowLineUp(mTeamLineUp, true);
    ShowLineUp(mEnemyLineUp, false);
  }
  UpdateMoneyRewardCount();
}

// Ships

static bool IsSunk(const NetPlayerInfo& player) { return !player.Controller || player.Controller->IsDie(); }

// Towers, transports and the like, also before they are in view.
static bool IsPartOfMode(const NetPlayerInfo& player) {
  constexpr int kFirst = 50, kLast = 55;   // StdWarship.type
  const auto row =
      player.Warship ? FindMetaData<StdWarship>(int(player.Warship->Warship->StdWarShipID)) : Row<StdWarship>();
  // Without a ship or a row in the table the player isn't taken for a part of the mode.
  return row && row->type >= kFirst && row->type <= kLast;
}

List<Ref<NetPlayerInfo>> FightersOf(bool ofTeam) {
  List<Ref<NetPlayerInfo>> players = Battle().GetCampPlayers(ofTeam);
  std::erase_if(players, [](const Ref<NetPlayerInfo>& player) {
    // These last tests need a controller. A unit that only they can tell stays in the list until
    // its controller is there, so the number of fighters may change during a battle.
    const auto ship = player->Controller;
    // Both must hold: other computer players count as fighters.
    const bool isSummoned = player->Role->is_ai == 1 && player->Role->ai_source == 1;
    return isSummoned || IsPartOfMode(*player) ||
           (ship && (ship->OctopusBossFiag() || ship->IsMobaTower() || ship->IsMobaThirdPart()));
  });
  return players;
}

void CampScores::ShowPips(GUIGrid<Member>& grid, bool ofTeam) {
  const List<Ref<NetPlayerInfo>> players = FightersOf(ofTeam);
  // Cells are made anew only when the number changes. The loop below relies on there being as many
  // cells as players.
  if (int(players.size()) != grid.Size()) grid.Fill(players.size(), [](Member&, int) {});
  // A player without a controller is drawn as sunk.
  for (int i = 0; i < grid.Size(); ++i)
    grid[i].mPip->spriteName = std::string(ofTeam ? "pip/ally" : "pip/enemy") + (IsSunk(*players[i]) ? "/sunk" : "");
}

void CampScores::CampLineUpItem::UpdateInfo(const NetPlayerInfo& player, bool isOfTeam) {
  const bool isZombie = player.Role->zombie_type == 1, isSunk = IsSunk(player);
  mIcon.SetActive(!isZombie);
  mZombieIcon.SetActive(isZombie);
  mZombieIcon->color = isSunk ? kSunk : kZombie;
  // Without a controller the type isn't known; the mark is then that of type 1, and sunk.
  const int type = player.Controller ? player.Controller->GetShipType() : 1;
  mIcon->spriteName = Format("shipmark/{0}/{1}{2}", isOfTeam ? "ally" : "enemy", type, isSunk ? "/sunk" : "");
}

// Destroyers, cruisers, battleships, submarines, then the rest.
static int PlaceOf(const Ref<NetPlayerInfo>& player) {
  // Indexed by ship type: 2 comes first, then 1, 3 and 5. Types 0 and 4, one beyond the array and
  // a player without a controller share the last place.
  static constexpr int places[] = {5, 2, 1, 3, 5, 4};
  const int type = player->Controller ? player->Controller->GetShipType() : 0;
  return type >= 0 && type < int(std::size(places)) ? places[type] : 5;
}
// Among zombies everybody keeps his place, whichever side he is on by now.
static List<Ref<NetPlayerInfo>> HalfOfAll(bool isFirst) {
  constexpr std::size_t kOfARow = 10;
  List<Ref<NetPlayerInfo>> all = FightersOf(true);
  for (const auto& other : FightersOf(false)) all.push_back(other);
  Sort(all, [](auto& a, auto& b) { return a->Role->Index < b->Role->Index; });
  // The first ten make one row and the next ten the other: 14 players give rows of 10 and 4, and
  // of 25 the last five are left out. With fewer than ten the second row is empty.
  const std::size_t middle = std::min(all.size(), kOfARow), end = std::min(all.size(), 2 * kOfARow);
  return isFirst ? List<Ref<NetPlayerInfo>>(all.begin(), all.begin() + middle)
                 : List<Ref<NetPlayerInfo>>(all.begin() + middle, all.begin() + end);
}
void CampScores::ShowLineUp(GUIGrid<CampLineUpItem>& grid, bool ofTeam) {
  // With scores ofTeam means the side; among zombies it only picks the upper or lower half of the
  // common order.
  List<Ref<NetPlayerInfo>> players = HasScores() ? FightersOf(ofTeam) : HalfOfAll(ofTeam);
  if (HasScores()) Sort(players, [](auto& a, auto& b) { return PlaceOf(a) < PlaceOf(b); });
  if (int(players.size()) != grid.Size()) grid.Fill(players.size(), [](CampLineUpItem&, int) {});
  const std::uint32_t mine = Datas<Arena>().GetMyLoadingCamp();
  // The colour follows the player's present camp and not the row, since a row of HalfOfAll may
  // hold both sides.
  for (int i = 0; i < grid.Size(); ++i) grid[i].UpdateInfo(*players[i], players[i]->Role->Camp == mine);
}

// Kills

void CampScores::UpdateKillCount() {
  const ShipController* own = PlayerShipController::GetMainPlayerController().Get();   // also once she is sunk
  // Without a ship of the player's own the active one is counted; with neither, both labels show
  // 0.
  const ShipController* ship = own ? own : PlayerShipController::GetActivePlayerController().Get();
  const auto player = ship ? ship->Player().NetInfo : nullptr;
  mPlayerKillerCount->text = Format("{0}", player ? player->GetPlayerKillCount() : 0);
  mHelpKillerCount->text = Format("{0}", player ? player->GetPlayerZhuGongCount() : 0);
}

void CampScores::UpdateTeamKillCount(const Any& body) {
  const auto& kills = body.Get<List<int>>();
  // Goes before the return, because the player's own kills are shown in every mode, also where the
  // side counters hold something else.
  UpdateKillCount();
  if (HasScores() || HasBounty()) return;
  ShowCounter(*mTeamCounter, kills[0]);
  ShowCounter(*mEnemyCounter, kills[1]);
}

void CampScores::ShowCounter(Label& counter, int count) {
  const std::string text = Format("{0}", count);
  // The new text is set in any case, but only a changed one makes the counter jump to 1.4 times
  // its size and shrink back within 0.3 seconds.
  if (text == std::exchange(counter.text, text)) return;
  counter.Object().scale = glm::vec3(1.4f);
  TweenScale::Begin(counter.Object(), 0.3f, glm::vec3(1));
}

// Points

int CampScores::TotalScore() const {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // At least 1, because ShowScores divides by it. 1 also stands for no known goal, and then no
  // points to win are told.
  return battle ? std::max(int(battle->win_value), 1) : 1;
}

void CampScores::UpdateCampReport(const Any& body) {
  const auto& report = *body.Get<Ref<TSM_CAMP_REPORT_UPDATE>>();
  // A report is about one side, so the other one's values stay as they were.
  const int side = std::uint32_t(report.CampID) == Datas<Arena>().GetMyLoadingCamp() ? 0 : 1;
  for (auto& field : report.Report) {
    // A field that isn't in the report keeps its last value too. Once points have come, mHasPoints
    // stays set and later reports go on to ShowScores.
    if (field->ID == EReportField_DeathModeValue) {
      mValues[side] = int(field->Value);
      mHasPoints = true;
    }
    if (field->ID == EReportField_DeathModeLossValue) mLosses[side] = int(field->Value);
  }
  if (HasBounty()) {
    // The sums come from BattleState and not from the report, which here only gives the occasion
    // to show them.
    ShowCounter(*mTeamCounter, Datas<BattleState>().TeamBountyScore);
    ShowCounter(*mEnemyCounter, Datas<BattleState>().EnemyBountyScore);
  } else if (mHasPoints || HasScores())
    ShowScores();
}
void CampScores::ShowScores() {
  // With 300 points, 50 lost and 1000 to win, the counter shows 250 and the bar is filled to 0.25.
  // Should the losses be greater, the counter falls below zero while the bar stays empty.
  const int ours = mValues[0] - mLosses[0], theirs = mValues[1] - mLosses[1];
  ShowCounter(HasScores() ? *mTeamCounter : *mTeamPoints, ours);
  ShowCounter(HasScores() ? *mEnemyCounter : *mEnemyPoints, theirs);
  mToWin->text = mSides.IsActive() && TotalScore() > 1 ? Localise("ID_Battle_PointsToWin", TotalScore()) : "";
  const float whole = float(TotalScore());
  mTeamScoreFore->fillAmount = glm::clamp(ours / whole, 0.f, 1.f);
  mEnemyScoreFore->fillAmount = glm::clamp(theirs / whole, 0.f, 1.f);
}

// The price on the player's head, and what he is called for it.
void CampScores::UpdateMoneyRewardCount() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  mBounty.SetActive(HasBounty() && ship);
  // Also returns when there is no active ship, so the next line can rely on one.
  if (!mBounty.IsActive()) return;
  const NetPlayerInfo& player = *ship->Player().NetInfo;
  const auto title = FindMetaData<StdRoleTitle>(int(player.Role->RoleTitleStdID));
  mBountyNum->text = Format("{0}", player.mBounty);
  mBountyTitle->text = title ? std::string(title->BountyName) : "";
}
