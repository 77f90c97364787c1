/*
 * Fills the board of a loading screen from the arena's loading message, then ticks off players as
 * their progress comes in. A component builds the board on Start if that message is there; the
 * constructor binds the nodes, fills both sides and then begins to listen. Each row keeps its
 * player's index, by which later progress finds it. Against the computer a boss panel may take the
 * place of the right-hand list. Filling a list also stores that side's average score in
 * BattleState.
 */
#include "battle/hud/BattleLoadingInfo.h"

#include "battle/hud/loading_boss.h"
#include "core/lookups/battle_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "handlers/matches/arena.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOADING;

namespace {
struct ClassicLoadingBoard : Component {
  void Start() override {
    // The board's constructor dereferences the loading info, so without it no board is made.
    if (Datas<Arena>().ArenaLoadingInfo) mBoard = std::make_unique<BattleLoadingInfo>(Object());
  }
  std::unique_ptr<BattleLoadingInfo> mBoard;
  ClassicLoadingBoard() = default;
  // A unique_ptr can't be copied, so a copied component starts without a board and makes its own
  // in Start.
  ClassicLoadingBoard(const ClassicLoadingBoard&) : Component() {}
};
}   // namespace
const ComponentWord kWord{"ClassicLoadingBoard", AddPlain<ClassicLoadingBoard>};

BattleLoadingInfo::BattleLoadingInfo(SceneObject& board) {
  mRoot = &board;
  // Must come before the filling, which writes through the bound members.
  BindMembers();
  UpdatePlayerInfos(*Datas<Arena>().ArenaLoadingInfo);
  OnDelegateReveiveLoadingInfoSYN += {this, &BattleLoadingInfo::OnUpdateArenaPlayerInfo};
}
BattleLoadingInfo::~BattleLoadingInfo() = default;

// A ship that is not in the tables still gets her row, with an error text for a name and no type
// picture.
void BattleLoadingInfo::LoadingInfoItem::Show(const Ref<ArenaPlayer>& player, int place) {
  mIndex = player->index;
  const bool isOwn = player->rolename.Get() == ViewersName();
  const auto ship = FindMetaData<StdWarship>(int(player->StdWarShipID));
  mBG->spriteName = isOwn ? "rowface/own" : "rowface";
  mPlayerName->text = player->rolename.Get();
  mPlayerName->color = isOwn ? Colour4{0.93f, 0.72f, 0.23f, 1} : Colour4{};
  mTeamName->text = player->TeamName.Get().empty() ? "--" : player->TeamName.Get();
  mShipName->text = ship ? std::string(ship->name) : Localise("ID_Data_Exception");
  // Odd places are darkened. The left list counts from 0 and the right from 1, so the stripes
  // alternate across the board as well as down it.
  mBG->color = place % 2 ? Colour4{0.5f, 0.5f, 0.5f, 1} : Colour4{};
  mShipType->spriteName = ship ? PlayerShipHelper::GetShipType(ship->type, int(player->EliteWarship)) : "";
  mShipElite.SetActive(ship && player->EliteWarship == 1);
  mState.SetActive(player->completed);
}
void BattleLoadingInfo::LoadingInfoItem::UpdatePlayerInfo(const TSM_LOADING_SYN& progress) {
  // Progress below 100 changes nothing, and a tick once set is not taken back here.
  if (progress.index == mIndex && progress.procees == 100) mState.SetActive(true);
}

void BattleLoadingInfo::UpdatePlayerInfos(const TSM_LOADING_INFO& battle) {
  const LoadingSides sides = SidesOf(battle);
  mMapName->text = Localise(battle.map_name.Get());
  mConditionDesc->text = GameUtil::GetBattleModeDesc(int(battle.map_type), int(sides.camp));
  mLeftGrid.Fill(sides.team.size(), [&](LoadingInfoItem& row, int i) { row.Show(sides.team[i], i); });
  Datas<BattleState>().TianTiMyTeamScore = AverageScore(sides.team);
  const bool hasBoss = IsAgainstComputer(battle) && BossOf(battle);
  mPveRight.SetActive(hasBoss);
  mRightGrid->SetActive(!hasBoss);
  // What follows concerns the list of enemies, which a boss battle does not show.
  if (hasBoss) return ShowBoss(battle);
  mRightGrid.Fill(sides.others.size(), [&](LoadingInfoItem& row, int i) { row.Show(sides.others[i], i + 1); });
  Datas<BattleState>().TianTiEnemyTeamScore = AverageScore(sides.others);
  if (battle.map_type == WARSHIP::emBattleType_FlagDefine) ShowAttackers(sides.camp);
}
void BattleLoadingInfo::ShowAttackers(std::uint32_t camp) {
  constexpr Colour4 kAttack{1, 0.45f, 0.36f, 1}, kDefence{0.39f, 0.85f, 0.55f, 1};
  // Camp 1 attacks and any other camp defends. The colour goes with the role, not the side: the
  // own team is red when it attacks and green when it defends.
  const bool isAttacker = camp == 1;
  mTmT->text = Localise(isAttacker ? "ID_AttackTeam" : "ID_DefendTeam");
  mTmT->color = isAttacker ? kAttack : kDefence;
  mEmT->text = Localise(isAttacker ? "ID_DefendTeam" : "ID_AttackTeam");
  mEmT->color = isAttacker ? kDefence : kAttack;
}
void BattleLoadingInfo::ShowBoss(const TSM_LOADING_INFO& battle) {
  mEmT->text = Localise("ID_BattleEasyInfo");
  const auto boss = BossOf(battle);
  if (!boss) return;
  mPveBossName->text = boss->name;
  mPveAreDesc->text = boss->info;
  // A title that merely repeats the name is left blank.
  mPveAreTitle->text = boss->title == boss->name ? "" : boss->title;
  mPveBossShip->path = boss->picture;
}
// Progress names no side, so the rows of both lists are tried.
void BattleLoadingInfo::OnUpdateArenaPlayerInfo(const TSM_LOADING_SYN& progress) {
  for (auto* grid : {&mLeftGrid, &mRightGrid})
    for (int i = 0; i < grid->Size(); ++i) (*grid)[i].UpdatePlayerInfo(progress);
}
