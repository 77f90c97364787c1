// Fills the board from what the server said is to be loaded.
#include "battle/hud/NewBattleLoadingInfo.h"

#include <ranges>

#include "battle/hud/loading_boss.h"
#include "battle/hud/loading_sides.h"
#include "battle/hud/modes.h"
#include "core/device/path_manager.h"
#include "core/lookups/battle_names.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/where.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/assets/templates.h"
#include "engine/widgets/tween.h"
#include "handlers/matches/arena.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdFrame.h"
#include "tables/StdMapIcon.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipMedal.h"
using namespace PROTO_ARENA_LOADING;

// Stands in the loading screen's template, and makes the board when a battle is what is loaded.
namespace {
// Ties the board's life to the object in the loading screen: the board is made in Start and goes
// with the component.
struct BattleLoadingBoard : Component {
  void Awake() override;
  void Start() override { mBoard = std::make_unique<NewBattleLoadingInfo>(Object()); }
  std::unique_ptr<NewBattleLoadingInfo> mBoard;
  BattleLoadingBoard() = default;
  // A board can't be copied, and belongs to one object anyway. A copy of the template therefore
  // begins without one and makes its own in Start.
  BattleLoadingBoard(const BattleLoadingBoard&) : Component() {}
};
}
// The board reads ArenaLoadingInfo without asking whether it is there, so the object is switched
// off unless there is one and a battle is on.
void BattleLoadingBoard::Awake() {
  const bool isBattle = Datas<Arena>().ArenaLoadingInfo && IsInBattle();
  if (!isBattle) Object().SetActive(false);
}
const ComponentWord kWord{"BattleLoadingBoard", AddPlain<BattleLoadingBoard>};

// Rows

// Of the other side only onlookers learn these.
static bool IsRevealed(bool isOfTeam) {
  using namespace PROTO_ROOM_WATCH;
  // Empty when nobody is watching; then only the player's own side is revealed. Of those who
  // watch, just these two kinds learn about the others.
  const auto watched = Datas<Arena>().GameWatch;
  return isOfTeam ||
         (watched && (watched->watch_type == EWatchType_GlobalRoom || watched->watch_type == EWatchType_Item));
}

static std::string NameOf(const ArenaPlayer& player, bool isOfTeam, int place) {
  // In the season's contests nobody knows whom he meets.
  const bool isSecret =
      Datas<Arena>().ArenaLoadingInfo->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season &&
      !isOfTeam;
  // The number is filled up to three digits: place 7 asks for ID_ESports_hongfang007. Names go
  // through Localise as well, since some may be text keys.
  return isSecret ? Localise(Format("ID_ESports_hongfang{0:000}", place)) : Localise(player.rolename.Get());
}

// Fills a whole row from one player, who must not be null. Rows can be filled again, so each part
// is set or cleared here whatever it showed before.
void NewLoadingInfoItem::Show(const Ref<ArenaPlayer>& player, bool isOfTeam, int place) {
  mIndex = player->index;
  // Compared by the name that the server sent, not by the one shown, which may be a substitute.
  const bool isViewer = player->rolename.Get() == ViewersName();
  mPlayerName->text = NameOf(*player, isOfTeam, place);
  mPlayerName->color = isViewer ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{};
  mFleetName->text = player->TeamName.Get();
  mFace->spriteName = "avatar/" + mPlayerName->text;   // where he has no picture
  mHeadTexture->path = GameUtil::GetOwnHeadIcon(player->headicon);
  const auto frame = FindMetaData<StdFrame>(int(player->FrameStdID));
  mUserFrame->path = frame ? PathManager::GetUserFramePath(frame->rectangle1) : "";
  mBG->spriteName = isViewer || player->KeepsakeStdID ? "rowface/own" : "rowface";
  ShowShip(*player);
  ShowCommander(*player, IsRevealed(isOfTeam));
  ShowBadges(*player, IsRevealed(isOfTeam));
  // The lamp may be lit from the start: computer players count as ready at once, and so does
  // whoever finished before this board was made.
  SetProcees(player->completed || player->procees >= 100 || player->is_ai);
}

// A ship that the tables don't know still gets a row: an error text for its name, class 1 for its
// type, and the picture is left as it was.
void NewLoadingInfoItem::ShowShip(const ArenaPlayer& player) {
  const auto ship = GetMetaData<StdWarship>(int(player.StdWarShipID));
  mShipName->text = ship ? std::string(ship->name) : Localise("ID_Data_Exception");
  mShipType->spriteName = Format("class/{0}", ship ? int(ship->type) : 1);
  mShipElite.SetActive(ship && player.EliteWarship == 1);
  const auto medal = PlayerShipHelper::MedalOfShip(player.WarshipMedal, player.StdWarShipID);
  mMedal.SetActive(medal && !medal->SpecialEffectName.empty());
  if (ship) mShipIcon->path = PathManager::GetShipIconPath(ship->icon_id);
}

void NewLoadingInfoItem::ShowCommander(const ArenaPlayer& player, bool isRevealed) {
  // For a hidden commander the row stays empty, so the steps below treat him like one who isn't
  // there.
  const auto commander = isRevealed ? FindMetaData<StdMemberProp>(int(player.commanderid)) : Row<StdMemberProp>();
  // The table counts from one, the player's rank from zero: rank 0 reads row 1.
  const auto rank = FindMetaData<StdMemberRank>(int(player.commanderidRank) + 1);
  // Hidden gives a text that says so; revealed but unknown gives an empty line.
  std::string line = !isRevealed ? Localise("ID_NewBattleLoadingMemberNone")
                     : commander ? std::string(commander->member_name)
                                 : "";
  const std::string pattern = rank ? std::string(rank->RankLoadingShow) : "";
  // The rank's pattern is wrapped around the name, and only around a real one: the text for hidden
  // commanders stays plain.
  if (commander && !pattern.empty()) line = Format(pattern, line);
  mMemberName->text = GameUtil::IsFunctionActive(FunctionSwitch::CommandersWhileLoading) ? line : "";
  mSkillIcon.SetActive(isRevealed && GameUtil::IsFunctionActive(FunctionSwitch::SkillsWhileLoading));
  // Skill tree 1 has badge 1; any other value gets badge 2.
  mSkillIcon->spriteName = Format("badge/{0}", player.skilltree == 1 ? 1 : 2);
}

void NewLoadingInfoItem::ShowBadges(const ArenaPlayer& player, bool isRevealed) {
  using namespace WARSHIP;
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  constexpr std::uint32_t kRanked[] = {emBattleType_Die, emBattleType_Crystal, emBattleType_Moba,
                                       emBattleType_ESportsSeason};
  // The ladder's sign belongs to these four kinds of battle only. The count is 0 or 1 here and
  // serves as yes or no.
  mSingerLadderSprite.SetActive(isRevealed && std::ranges::count(kRanked, battle->map_type));
  const int score = int(player.LadderScore), ladder = int(player.LadderScoreType);
  mSingerLadderSprite->spriteName = PlayerShipHelper::GetSprotsIconName(score, ladder);
  const std::string grade = PlayerShipHelper::GetLadderParagraphName(score, ladder);   // the last division has none
  mLadderGrade->spriteName = grade;
  // Asks whether the sign is active, so it has to come after the line that switches the sign.
  mLadderGrade.SetActive(mSingerLadderSprite.IsActive() && !grade.empty());
  mHonorType.SetActive(player.HonorType != 0 && GameUtil::IsShowHonorInMatchMode(int(battle->map_mode)));
  mHonorType->spriteName = GameUtil::GetShipHonorTypeSprite(int(player.HonorType));
  constexpr std::uint32_t kGoldHonour = 3;
  if (player.HonorType == kGoldHonour)
    GameUtil::CreateParticle(&mHonorType.Object(), "YRLA_ui_ShipHonorTypeRankPanelHonorTypeSp_HonorTypeSp");
}

// The board passes every report to every row; the index picks the one it is meant for. Anything
// below 100 leaves the lamp unlit, since there is no state in between.
void NewLoadingInfoItem::UpdatePlayerInfo(const TSM_LOADING_SYN& progress) {
  if (progress.index == mIndex) SetProcees(progress.procees >= 100);
}
void NewLoadingInfoItem::SetProcees(bool isReady) {
  mState->color = isReady ? Colour4{0.39f, 0.85f, 0.55f, 1} : Colour4{0.3f, 0.36f, 0.42f, 1};
}

// The board

constexpr float kListHeight = 470, kRowHeight = 47;

// The root must be set before the members are bound, for they are found beneath it. The board
// listens for progress last, when there are rows to receive it.
NewBattleLoadingInfo::NewBattleLoadingInfo(SceneObject& board) {
  mRoot = &board;
  BindMembers();
  UpdatePlayerInfos(*Datas<Arena>().ArenaLoadingInfo);
  PlayVS();
  OnDelegateReveiveLoadingInfoSYN += {this, &NewBattleLoadingInfo::OnUpdateArenaPlayerInfo};
}
NewBattleLoadingInfo::~NewBattleLoadingInfo() = default;

// Large fleets stand closer.
template <class Grid>
static void FitInto(Grid& grid, float height, float row) {
  // Ten rows of 47 fill the 470 exactly. Fifteen want 705 and shrink to two thirds, in width as
  // well; fewer than ten keep their size. The bound of 1 covers an empty list, which would divide
  // by zero.
  const float wanted = grid.Size() * row;
  grid->scale = glm::vec3(std::min(1.f, height / std::max(wanted, 1.f)));
}

// Fills the left side, the map and the goal, then the right side with either a boss or a list. The
// scores of both sides are left in BattleState for others to read.
void NewBattleLoadingInfo::UpdatePlayerInfos(const TSM_LOADING_INFO& battle) {
  const auto& [team, others, camp] = SidesOf(battle);
  mLeftPlayerGrid.Fill(team.size(), [&team = team](NewLoadingInfoItem& row, int i) { row.Show(team[i], true, i); });
  FitInto(mLeftPlayerGrid, kListHeight, kRowHeight);
  Datas<BattleState>().TianTiMyTeamScore = AverageScore(team);
  mLoadingMapName->text = Localise(battle.map_name.Get());
  mLoadingMapWinDesc->text = GameUtil::GetBattleModeDesc(int(battle.map_type), int(camp));
  if (const auto map = FindMetaData<StdMapIcon>(int(battle.map_id)))
    mLoadingMapIcon->path = PathManager::GetBattleLoadingMiniMapPath(map->Mapicon);
  const bool hasBoss = IsAgainstComputer(battle) && BossOf(battle);   // else its ships are listed
  mPveRight.SetActive(hasBoss);
  mRightPlayerGrid->SetActive(!hasBoss);
  // Ends here with a boss: the right list isn't filled and the enemy's average score keeps its
  // former value.
  if (hasBoss) return ShowBoss(battle);
  // Places count from 1 on this side, because NameOf may turn them into a number that is shown. On
  // the left they go unused.
  mRightPlayerGrid.Fill(others.size(),
                        [&others = others](NewLoadingInfoItem& row, int i) { row.Show(others[i], false, i + 1); });
  FitInto(mRightPlayerGrid, kListHeight, kRowHeight);
  Datas<BattleState>().TianTiEnemyTeamScore = AverageScore(others);
}

// Must run after the goal was set from the battle's mode, since a boss with a goal of his own
// replaces that text.
void NewBattleLoadingInfo::ShowBoss(const TSM_LOADING_INFO& battle) {
  const auto boss = BossOf(battle);
  if (!boss) return;
  mEmT->text = boss->title.empty() ? "" : Localise("ID_BattleEasyInfo");
  mPveBossName->text = boss->name;
  mPveAreDesc->text = boss->info;
  // A title that only repeats the name is dropped rather than shown twice.
  mPveAreTitle->text = boss->title == boss->name ? "" : boss->title;
  mPveBossShip->path = boss->picture;
  if (!boss->goal.empty()) mLoadingMapWinDesc->text = boss->goal;
}

void NewBattleLoadingInfo::PlayVS() {   // bursts in once the board stands
  mVs->scale = glm::vec3(0);
  // Half a second unseen, then up to one and a half times its size and back to normal, 0.15
  // seconds each: 0.8 in all.
  TweenValue::Begin(*mVs).Wait(0.5f).Scale(*mVs, glm::vec3(1.5f), 0.15f).Scale(*mVs, glm::vec3(1), 0.15f);
}

void NewBattleLoadingInfo::OnUpdateArenaPlayerInfo(const TSM_LOADING_SYN& progress) {
  for (auto* grid : {&mLeftPlayerGrid, &mRightPlayerGrid})
    for (int i = 0; i < grid->Size(); ++i) (*grid)[i].UpdatePlayerInfo(progress);
}
