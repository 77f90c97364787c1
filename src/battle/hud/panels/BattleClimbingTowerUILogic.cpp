/*
 * Shows the pause between two storeys of the tower: the next boss with its skills, the players
 * with their state, and the time left. OnOpen keeps the data that the server sent, ReloadDatas
 * fills the screen from it, and OnUpdate counts down by the clock. Closing starts a short wait
 * before the battle goes on. A player whose ship is sunk is also offered a return at a price,
 * taken from the same data.
 */
#include "battle/hud/panels/BattleClimbingTowerUILogic.h"

#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/handlers/combat.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/PlayerShipController.h"
#include "core/text/enumeration.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdSkill.h"
#include "tables/StdTowerBuyChallege.h"
#include "tables/StdTowerShip.h"
#include "tables/StdTowerboss.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;

const TemplateOf<BattleClimbingTowerUILogic> kTemplate{"BattleClimbingTower"};

void BattleClimbingTowerUILogic::OnOpen(const Any& tower) {
  if (const auto* next = tower.TryGet<Ref<TSM_TOWER_CLIMBING_DATA>>(); next && *next) {
    mTower = *next;
    // LastTime is a span and is turned into a moment: 30 seconds received at clock 50 end at 80. A
    // call without data keeps the former tower and its end.
    mEnds = gClock.seconds + mTower->LastTime;
  }
}
void BattleClimbingTowerUILogic::HideUI() {   // the clock has stood still meanwhile
  Screen::HideUI();
  Datas<BattleState>().BattleSceneStatus = BattleSceneStatus_NULL;
  // IsReady finds nobody ready without these states, so the ticks of this pause don't carry over
  // to the next one.
  Datas<BattleState>().BattleClimbingPlayerState = nullptr;
  GetUI<BattleUILogic>().GetBattleJoystick().ShowOrHide(true);
}

static Routine SailSoon(Weak<SceneObject>) {   // as long as the battle's screen is there
  constexpr int kWaits = 5;                    // seconds
  Battle().PlayerGameReady(kWaits);
  Battle().SetReady(false);
  co_await Seconds(kWaits);
  Battle().ContinueBattle(kWaits);
  Battle().SetReady(true);
}
void BattleClimbingTowerUILogic::OnClose() {
  Close();
  // The wait hangs on the object of the battle's screen, because this screen has just been closed
  // and the wait has to outlast it.
  SailSoon(GetUI<BattleUILogic>().GetGameObject());
}

void BattleClimbingTowerUILogic::ReloadDatas() {
  if (!mTower) return;
  const auto storey = FindMetaData<StdGlobalPVE>(int(mTower->MapId));
  mTitle->text = storey ? std::string(storey->Name) : "";
  const auto boss = FindMetaData<StdTowerShip>(int(mTower->WarshipID));
  mAttribute->text = boss ? std::string(boss->WaishipAI1_describe) : "";
  List<Row<StdSkill>> skills;
  // Ids without a row are dropped, so the lines below count through skills and not through
  // SkillId.
  for (const std::uint32_t id : mTower->SkillId)
    if (const auto skill = FindMetaData<StdSkill>(int(id))) skills.push_back(skill);
  mSkills.Fill(skills.size(), [&](SkillUI& line, int i) {
    line.mText->text = Labelled(skills[i]->name, ASkill::GetSkillDesc(int(skills[i]->id), 1, 0, 0));
  });
  ShowPlayers();
}

void BattleClimbingTowerUILogic::OnUpdate() {
  const double left = mEnds - gClock.seconds;
  // Rounded up, so that 4.2 seconds read as 5 and the last second as 1; at zero the text goes
  // blank.
  mTime->text = left > 0 ? Localise("ID_ClimbingTower_Countdown", WholePart(std::ceil(left))) : "";
}

// Players

void BattleClimbingTowerUILogic::BattleClimbingTowerItem::Show(const PROTO_ARENA_LOADING::ArenaPlayer& player,
                                                               bool isReady, bool isSunk) {
  const auto ship = FindMetaData<StdWarship>(int(player.StdWarShipID));
  mName->text = player.rolename.Get();
  mShip->text = ship ? std::string(ship->name) : "";
  // Sunk outweighs ready, so a row shows at most one of the two marks.
  mReady.SetActive(isReady && !isSunk);
  mSunk.SetActive(isSunk);
}

static bool IsReady(std::uint32_t index) {
  const auto states = Datas<BattleState>().BattleClimbingPlayerState;
  if (!states) return false;
  // Players are matched by their index in the battle, not by their place in the list, which may
  // differ.
  const auto one = std::ranges::find_if(states->state, [&](auto& state) { return state->role_index == index; });
  return one != states->state.end() && (*one)->state == 1;
}
static bool IsSunk(std::uint32_t index) {
  const auto ship = Battle().GetNetPlayerShipController(int(index));
  // A player who has no ship controller counts as not sunk.
  return ship && ship->IsDie();
}

void BattleClimbingTowerUILogic::ShowPlayers() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle) return;
  const auto& players = battle->players;
  mPlayers.Fill(players.size(), [&](BattleClimbingTowerItem& row, int i) {
    row.Show(*players[i], IsReady(players[i]->index), IsSunk(players[i]->index));
  });
  // Comes along with the rows, so that the offer to return rests on the same state of the ships as
  // their marks.
  ShowRevive();
}

// Each return costs more than the one before.
void BattleClimbingTowerUILogic::ShowRevive() {
  const auto own = std::uint32_t(Battle().GetMainPlayerIndex());
  mRelive.SetActive(IsSunk(own));
  if (!mTower || !mRelive.IsActive()) return;
  const auto boss = FindMetaData<StdTowerboss>(int(mTower->MapId));
  const int most = boss ? boss->ResurrectionNub : 0;
  int used = 0;
  for (const auto& revive : mTower->Revive)
    if (revive->role_index == own) used = int(revive->revive_count);
  // The rows of prices are read backwards: with 3 returns allowed, the first is priced by row 4,
  // the second by row 3. If there is no such row, the texts stay as they were.
  const auto price = FindMetaData<StdTowerBuyChallege>(most + 1 - used);
  if (!price) return;
  mReliveInfo->text = Localise("ID_ClimbingTower_ResurrectionTime", used);
  mRelivePrice->text = Format("{0}", price->CurrencyNum);
  mReliveCurrency->spriteName = GameUtil::GetCurrencyIcon(price->CurrencyType);
}

void BattleClimbingTowerUILogic::OnClickReliveNow() {
  // The click just sends the wish; the marks and the offer here stay until ShowPlayers runs again.
  OnSendToServerRelivePlayerNow(0);
  Battle().Relive.HeroReliveCD = -1;
}
void BattleClimbingTowerUILogic::OnClickStand() {
  // The other answer to the same offer: it names the player by his index and sets the same
  // countdown to -1.
  OnSendToServerTowerClimbinStand(std::uint32_t(Battle().GetMainPlayerIndex()));
  Battle().Relive.HeroReliveCD = -1;
}
