// Fills the board from what the server said is to be loaded.
#include "battle/hud/NewBattleLoadingInfo.h"

#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/lookups/battle_names.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "handlers/arena.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOADING;

// Stands in the loading screen's template, and makes the board when a battle is what is loaded.
namespace {
struct BattleLoadingBoard : Component {
  void Awake() override;
  void Start() override { mBoard = std::make_unique<NewBattleLoadingInfo>(Object()); }
  std::unique_ptr<NewBattleLoadingInfo> mBoard;
  BattleLoadingBoard() = default;
  BattleLoadingBoard(const BattleLoadingBoard&) : Component() {}
};
}
void BattleLoadingBoard::Awake() {
  const bool isBattle =
      Datas<Arena>().ArenaLoadingInfo && GameManager::StageManager().GetCurStageType() == StageType_Arena;
  if (!isBattle) Object().SetActive(false);
}
const ComponentWord kWord{"BattleLoadingBoard", AddPlain<BattleLoadingBoard>};

static std::string ViewersName() {
  const auto watched = Datas<Arena>().GameWatch;
  if (watched && watched->battle_info) return watched->battle_info->role_name.Get();
  const auto me = Datas<Player>().PlayerInfo;
  return me ? me->Name.Get() : "";
}

// Rows

void NewLoadingInfoItem::Show(const Ref<ArenaPlayer>& player, bool isOfTeam) {
  mIndex = player->index;
  const bool isViewer = player->rolename.Get() == ViewersName();
  mPlayerName->text = player->rolename.Get();
  mPlayerName->color = isViewer ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{};
  mFleetName->text = player->TeamName.Get();
  mHeadTexture->path = GameUtil::GetHeadIcon(int(player->headicon), true);
  mBG->spriteName = isViewer ? "rowface/own" : "rowface";
  const auto ship = GetMetaData<StdWarship>(int(player->StdWarShipID));
  mShipName->text = ship ? std::string(ship->name) : Localise("ID_Data_Exception");
  mShipType->spriteName = Format("class/{0}", ship ? int(ship->type) : 1);
  if (ship) mShipIcon->path = PathManager::GetShipIconPath(ship->icon_id);
  const auto commander = isOfTeam ? GetMetaData<StdMemberProp>(int(player->commanderid), false) : Row<StdMemberProp>();
  mMemberName->text = commander ? std::string(commander->member_name) : "";   // of the others it stays secret
  SetProcees(player->completed || player->procees >= 100 || player->is_ai);
}
void NewLoadingInfoItem::UpdatePlayerInfo(const TSM_LOADING_SYN& progress) {
  if (progress.index == mIndex) SetProcees(progress.procees >= 100);
}
void NewLoadingInfoItem::SetProcees(bool isReady) {
  mState->color = isReady ? Colour4{0.39f, 0.85f, 0.55f, 1} : Colour4{0.3f, 0.36f, 0.42f, 1};
}

// The board

NewBattleLoadingInfo::NewBattleLoadingInfo(SceneObject& board) {
  mRoot = &board;
  BindMembers();
  UpdatePlayerInfos(*Datas<Arena>().ArenaLoadingInfo);
  OnDelegateReveiveLoadingInfoSYN += {this, &NewBattleLoadingInfo::OnUpdateArenaPlayerInfo};
}
NewBattleLoadingInfo::~NewBattleLoadingInfo() = default;

// Carriers first, then submarines, battleships, cruisers and the rest.
static int PlaceOf(const Ref<ArenaPlayer>& player) {
  const auto ship = GetMetaData<StdWarship>(int(player->StdWarShipID), false);
  static constexpr int places[] = {5, 4, 5, 3, 1, 2};
  return ship && ship->type >= 0 && ship->type < 6 ? places[ship->type] : 5;
}

static std::uint32_t ViewersCamp(const TSM_LOADING_INFO& battle) {
  constexpr std::uint32_t kOnlooker = 999;
  const std::string name = ViewersName();
  for (auto& player : battle.players)
    if (player->rolename.Get() == name && player->rolecamp != kOnlooker) return player->rolecamp;
  return battle.players.empty() ? 0 : std::uint32_t(battle.players[0]->rolecamp);
}

void NewBattleLoadingInfo::UpdatePlayerInfos(const TSM_LOADING_INFO& battle) {
  const std::uint32_t camp = ViewersCamp(battle);
  Players team, others;
  for (auto& player : battle.players)
    if (!(player->is_ai == 1 && player->AISource == 1)) (player->rolecamp == camp ? team : others).push_back(player);
  for (Players* side : {&team, &others}) Sort(*side, [](auto& a, auto& b) { return PlaceOf(a) < PlaceOf(b); });
  mLeftPlayerGrid.Fill(team.size(), [&](NewLoadingInfoItem& row, int i) { row.Show(team[i], true); });
  mRightPlayerGrid.Fill(others.size(), [&](NewLoadingInfoItem& row, int i) { row.Show(others[i], false); });
  mLoadingMapName->text = Localise(battle.map_name.Get());
  const int rules = battle.map_type == WARSHIP::emBattleType_FlagDefine ? int(camp) : 0;
  mLoadingMapWinDesc->text = GameUtil::GetBattleModeDesc(int(battle.map_type), rules);
  if (const auto map = GetMetaData<StdMapIcon>(int(battle.map_id), false))
    mLoadingMapIcon->path = PathManager::GetBattleLoadingMiniMapPath(map->Mapicon);
}

void NewBattleLoadingInfo::OnUpdateArenaPlayerInfo(const TSM_LOADING_SYN& progress) {
  for (auto* grid : {&mLeftPlayerGrid, &mRightPlayerGrid})
    for (int i = 0; i < grid->Size(); ++i) (*grid)[i].UpdatePlayerInfo(progress);
}
