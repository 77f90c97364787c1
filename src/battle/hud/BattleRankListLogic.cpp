// Drawn anew every half second while it is open: the battle goes on.
#include "battle/hud/BattleRankListLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/camp_scores.h"
#include "battle/hud/modes.h"
#include "battle/ships/ShipController.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdWarship.h"

// Builds a ranking of both sides and keeps it current. ReloadDatas restarts the timer and has
// ShowSide sort each side's fighters and pass them to UpdateInfos, row by row; OnUpdate runs the
// timer down and calls it again. Between two redraws OnVolumes moves the voice meters alone, by
// the role that UpdateInfos left in each row. Which players are shielded is kept in
// ChatBlacklists, outside the rows, so it outlasts every redraw until OnDestory empties it.
const TemplateOf<BattleRankListLogic> kTemplate{"Rank"};

constexpr float kRefresh = 0.5f;
constexpr Colour4 kGhostly{0.71f, 1, 0.82f, 1};

static bool IsAmongGhosts() { return BattleMode() == WARSHIP::emBattleType_Zombie; }   // where all hear all

void BattleRankListLogic::ReloadDatas() {
  // Set here and not in OnUpdate, so a redraw asked for by OnClickShieldA also starts a full half
  // second.
  mUpdateTime = kRefresh;
  ShowSide(mTeam, true);
  ShowSide(mEnemies, false);
  const bool hasTowers = BattleMode() == WARSHIP::emBattleType_Moba;
  mShieldA.SetActive(LiveVoice::EnableRecord());
  mCloseLine.SetActive(!LiveVoice::IsListenOpen());
  mTeamTower.SetActive(hasTowers);
  mEnemyTower.SetActive(hasTowers);
  if (hasTowers) {
    mTeamTower->Update(true);
    mEnemyTower->Update(false);
  }
}
void BattleRankListLogic::OnClickShieldA() {
  // The present state is the argument: while listening is open, true mutes everybody; while it is
  // closed, false lets them be heard again. The reload then reads the state anew for the line
  // across the button.
  LiveVoice::SDKMuteAllRemoteAudioStreams(LiveVoice::IsListenOpen());
  ReloadDatas();
}
void BattleRankListLogic::OnUpdate() {
  mUpdateTime -= gClock.delta;
  if (mUpdateTime < 0) ReloadDatas();
}
void BattleRankListLogic::OnDestory() {   // in the next battle they may be enemies, who have no button here
  Datas<ChatBlacklists>().BattleShieldPlayerInfo.Clear();
}

void BattleRankListLogic::OnVolumes() {
  for (int i = 0; i < mTeam.Size(); ++i) ShowVolume(*mTeam[i].mVoice, mTeam[i].role);
  // The mode is tested in the loop's condition, so outside the ghost battle no enemy row is
  // touched. This matches isHeard in UpdateInfos.
  for (int i = 0; IsAmongGhosts() && i < mEnemies.Size(); ++i) ShowVolume(*mEnemies[i].mVoice, mEnemies[i].role);
}

void BattleRankListLogic::ShowSide(GUIGrid<BattleRankPlayerItem>& rows, bool isOfTeam) {
  List<Ref<NetPlayerInfo>> players = FightersOf(isOfTeam);
  Sort(players, NetPlayerInfo::IsBetter);
  // Places count from 1. A row belongs to a place and not to a player, so after a new sort it may
  // show somebody else, and UpdateInfos has to set all that depends on the player.
  rows.Fill(players.size(), [&](BattleRankPlayerItem& row, int i) { row.UpdateInfos(*players[i], isOfTeam, i + 1); });
}

static bool IsShielded(const std::string& name) {
  // A name without an entry counts as not shielded.
  const bool* shielded = Datas<ChatBlacklists>().BattleShieldPlayerInfo.TryGet(name);
  return shielded && *shielded;
}

// Some modes hide it: in the season's contest nobody knows whom he meets.
static std::string NameOf(const NetPlayerInfo& player, bool isOfTeam, int place) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // The number is the place in the ranking, so it moves with it: an enemy in place 7 reads
  // ID_ESports_hongfang007, and ID_ESports_hongfang003 once he has climbed to 3. Without loading
  // info the real name is shown.
  if (!isOfTeam && battle && battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season)
    return Localise(Format("ID_ESports_hongfang{0:000}", place));
  return player.Controller ? player.Controller->GetPlayerRoleName(false) : Localise(player.Role->Name.Get());
}

void BattleRankListLogic::BattleRankPlayerItem::UpdateInfos(const NetPlayerInfo& player, bool isOfTeam, int place) {
  const bool isOwn = player.Role->RoleID.Get() == Datas<Player>().RoleId();
  // A fighter without a controller counts as sunk. His ship row is empty too, so the mark falls
  // back to type 1 and the ship's name stays blank.
  const bool isSunk = !player.Controller || player.Controller->IsDie();
  const auto ship = player.Controller ? player.Controller->ShipData() : Row<StdWarship>();
  // The plain name and role are kept for the buttons and the voice meter; what NameOf shows may be
  // an alias.
  name = player.Role->Name.Get();
  role = player.Role->RoleID.Get();
  mBG->spriteName = isOwn ? "rowface/own" : "rowface";
  mShip->spriteName =
      Format("shipmark/{0}/{1}{2}", isOfTeam ? "ally" : "enemy", ship ? int(ship->type) : 1, isSunk ? "/sunk" : "");
  const bool isFirstGhost = IsAmongGhosts() && player.Role->zombie_type == 1;
  if (isFirstGhost) mShip->spriteName = "beast";
  // The colour is set back for the others, since the row may have held the ghost before.
  mShip->color = isFirstGhost ? kGhostly : Colour4();
  const std::string elite = GameUtil::GetWarShipEliteStatus(ship, player.Role->Elite == 1);
  mElite.SetActive(!elite.empty());
  mElite->spriteName = elite;
  mName->text = NameOf(player, isOfTeam, place);
  mTeamName->text = player.Role->Team_Name.Get();
  // Without a fleet the name moves to height 0. The other height was read once in Init, because
  // this line overwrites it.
  mName.Object().position.y = mTeamName->text.empty() ? 0 : mBesideFleet;
  mName->SetAlpha(isSunk ? 0.5f : 1);
  mShipName->text = ship ? std::string(ship->name) : "";
  mKillCounter->text = Format("{0}", player.GetPlayerKillCount());
  mHelpCounter->text = Format("{0}", player.GetPlayerZhuGongCount());
  mDamageNumber->text = view::GroupedNumber(player.GetPlayerDamageCount());
  const bool isHeard = isOfTeam || IsAmongGhosts();
  mTalk.SetActive(isHeard && LiveVoice::EnableRecord());
  if (isHeard) ShowVoice(*mVoice, role);
  mShield.SetActive(isOfTeam && !isOwn);
  mShielded.SetActive(isOfTeam && IsShielded(name));
}

void BattleRankListLogic::BattleRankPlayerItem::OnClickShield() {
  // The first touch finds no entry and stores true, the next stores false.
  Datas<ChatBlacklists>().BattleShieldPlayerInfo[name] = !IsShielded(name);
  mShielded.SetActive(IsShielded(name));
}
