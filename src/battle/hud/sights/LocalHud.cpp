// What each bar says of its ship.
#include "battle/hud/sights/LocalHud.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_prefs.h"
#include "core/text/colours.h"
#include "core/text/numbers.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdShieldType.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
#include "ui/hud/HUDContent.h"

// Keeps a bar for each ship and decoy but the player's own, and fills it each frame with names,
// hit points, shields, distance and gunfire. LocalHudManager gives every ship a bar through HudOf,
// updates them all, then places the names, and twice a second sorts them by distance. In a bar,
// UpdateLocalHud first decides whether it is shown at all. Only then does it settle whether she is
// aimed at, which the hit points and shield read to choose their numbers.
constexpr float kUnitsPerKilometre = 20;
constexpr Colour4 kTeam{0.56f, 0.91f, 0.99f, 1}, kEnemy{1, 0.63f, 0.39f, 1}, kInRange{1, 0.59f, 0.2f, 1};

// AimedAt is otherwise called only when the aim changes. Without this call a new bar would keep
// the template's height and frame until she is first aimed at.
void LocalHud::Init() { AimedAt(false); }
void LocalHud::Follow(ShipController& ship) { mOwner = &ship; }
bool LocalHud::IsShown() const { return GetGameObject()->IsActive(); }

bool LocalHud::IsToBeSeen() const {
  const ShipController& ship = *mOwner;
  const auto own = PlayerShipController::GetMainPlayerController();
  if (ship.IsMainActor() || ship.IsDie() || ship.NetFlagEnable(kHidden) || (own && own->NetFlagEnable(kBlinded)))
    return false;
  const auto spectator = GameWatchController::GetGameWatchController();
  const auto watched = spectator ? spectator->GetTargetShipController()
                       : own     ? own->GetGameWatchTargetController()
                                 : nullptr;
  if (watched == mOwner) return false;   // she has the lower edge of the screen
  // In a campaign neither sight nor detection matters: a ship shows unless her owner is dead.
  // Elsewhere she must be visible, and an enemy must be detected too.
  if (IsCampaign() && !Datas<Arena>().IsGameWatch) return !ship.Owner() || !ship.Owner()->IsDie();
  return ship.IsVisible() && (ship.IsTeam() || ship.IsUnderDetection());
}

void LocalHud::UpdateLocalHud() {
  SceneObject& root = *GetGameObject();
  const bool wasShown = root.IsActive();
  // The order matters: IsToBeSeen reads through mOwner, which is empty once the ship is gone, and
  // a bar that isn't to be seen needs no place.
  root.SetActive(mOwner && IsToBeSeen() && FindPlace());
  if (!root.IsActive()) return;
  if (!wasShown) {
    mIsNew = true;
    // So that UpdateDistance writes a fresh figure at once, not one left from when she was last
    // shown.
    mUpdateDistanceTime = 0;
  }
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAimedAt = own && own->IsAimedAt(*mOwner);
  if (isAimedAt != bAimedAt) AimedAt(isAimedAt);
  UpdatePlayerName();
  UpdateHealthValue();
  UpdateShield();
  UpdateDistance();
  UpdateLight();
  mSigns->Update(*mOwner);
}

// Names

static std::string NameOf(const ShipController& ship) {   // hidden where players mustn't know each other
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const bool isSecret = battle && battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season;
  return isSecret ? "" : Localise(ship.GetPlayerRoleName(false));
}

static std::string ShipNameOf(const ShipController& ship) {   // "cruiser Seagull"
  if (IsCampaign()) return "";
  const std::string name = ship.ShipData()->name;
  return ShipPlayer::GetShipTypeStr(ship.GetShipType()) + " " + name;
}

void LocalHud::UpdatePlayerName() {
  const ShipController& ship = *mOwner;
  const bool isAfloat = ship.Player().CurHp() > 0, isTeam = ship.IsTeam();
  const std::string name = NameOf(ship), shipName = ShipNameOf(ship);
  // A ship without a captain bears her own ship's name as the player's name. Her type and name
  // then move up to the first line and the second stays empty, as they do when the player has
  // turned names off. In a campaign ShipNameOf is empty, so the name is kept even if it equals the
  // ship's. A secret name is empty and counts as a captain's: the first line is blank, the ship's
  // name below it.
  const bool hasCaptain = name != ToText(ship.ShipData()->name);   // some ships sail without one
  const bool isNamed = (hasCaptain || shipName.empty()) && GamePrefs::GetBoolValue(PrefsType_GameShowPlayerName, true);
  mUIName->text = !isAfloat ? "" : isNamed ? name : shipName;
  mUIShipName->text = isAfloat && isNamed ? shipName : "";
  mUIName->color = BattleMode() == WARSHIP::emBattleType_DiamondBattle ? Colour4{} : isTeam ? kTeam : kEnemy;
  mBriefName->text = mUIName->text;
  mBriefName->color = mUIName->color;
  const auto info = ship.Player().NetInfo;
  mLevel->text = info && info->Role->level ? Format("{0}", info->Role->level) : "";
  mLevelBox.SetActive(!mLevel->text.empty());
  mLevelBox->spriteName = isTeam ? "levelbox/ally" : "levelbox/enemy";
}

// Hit points and shields

void LocalHud::AimedAt(bool aim) {   // she is shown larger, with numbers
  bAimedAt = aim;
  mHealthBar->height = aim ? 16 : 7;   // its end is seen behind them
  mAimFrame.SetActive(aim);
}

void LocalHud::PlaceAimFrame() {   // round her hull
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 centre = mOwner->GetCenterPos();
  // Screen units for one unit of the world at her distance, on a view 720 high. With a field of
  // view of 60 degrees and a depth of 200 it is 360 / 0.577 / 200, about 3.1, so a body of 40 gets
  // a frame about 125 wide and 50 high. The lower limit of 1 keeps a very near ship from dividing
  // by zero.
  const float perUnit = 360 / std::tan(glm::radians(camera.fieldOfView / 2)) / std::max(mDepth, 1.f);
  mAimFrame.Object().position = PlaceInView(camera, centre) - GetGameObject()->position;
  mAimFrame->width = glm::clamp(mOwner->GetBodySize() * perUnit, 70.f, 360.f);
  mAimFrame->height = glm::clamp(mAimFrame->width * 0.4f, 44.f, 110.f);
}

void LocalHud::UpdateHealthValue() {
  ShipPlayer& stats = mOwner->Player();
  const int hp = std::max(stats.CurHp(), 0), whole = std::max(stats.MaxHp(), 1);
  const float part = float(hp) / whole, shown = Ease(mHealthBar->fillAmount, part, gClock.delta * 5);
  // Easing only creeps up on its goal, so the last hundredth is jumped.
  mHealthBar->fillAmount = std::abs(shown - part) < 0.01f ? part : shown;
  mHealthBar->spriteName = mOwner->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mAimFrame->spriteName = mOwner->IsTeam() && !mOwner->IsTeammatesCanAttack() ? "aimframe/ally" : "aimframe/enemy";
  if (mOwner->IsGuildBoss() && hp > 0)
    mUIHealthValue->text = GameUtil::ConvertUnit(hp) + "/" + GameUtil::ConvertUnit(whole);
  else
    mUIHealthValue->text = bAimedAt && hp > 0 ? Format("{0}/{1}", hp, whole) : "";
  // Has to come after the hit points, as it writes over their bar and text, and before the small
  // bar, which copies the result. A ghost with 4.5 of 10 seconds left shows 0.45 of the bar and
  // "4.5s".
  UpdateGhostShipTime();
  mBriefBar->fillAmount = mHealthBar->fillAmount;
  mBriefBar->spriteName = mHealthBar->spriteName;
}

void LocalHud::UpdateGhostShipTime() {
  const float left = float(mOwner->Signs.ghostEnds - gClock.seconds);
  if (left <= 0 || !mOwner->IsGhostState()) return;
  mHealthBar->fillAmount = std::min(left / mOwner->Signs.ghostSeconds, 1.f);
  mUIHealthValue->text = Format("{0:F1}s", left);
}

void LocalHud::UpdateShield() {
  const ShipPlayer& stats = mOwner->Player();
  const ShipShieldData* best = nullptr;
  Row<StdShieldType> bestType;
  // Kept in a variable because best points into it until the end of the method.
  const List<ShipShieldData> shields = stats.GetShieldDatas();
  for (const ShipShieldData& shield : shields) {
    const auto type = GetMetaData<StdShieldType>(shield.mShieldType);
    // Only one shield is shown: the one with the lowest Sort that has at least 1 point left and a
    // known type. Of equals the first stays: with Sort 3, 1, 1 it is the second in the list.
    if (shield.mCurValue < 1 || shield.mMaxValue < 1 || !type || (best && type->Sort >= bestType->Sort)) continue;
    best = &shield;
    bestType = type;
  }
  mShieldBar.SetActive(best != nullptr);
  mShieldBack.SetActive(best != nullptr);
  if (best) {
    mShieldBar->spriteName = bestType->Icon;
    mShieldBack->spriteName = bestType->IconBG;
    mShieldBar->fillAmount = std::min(float(best->mCurValue) / best->mMaxValue, 1.f);
    mShieldBar->color =
        GameUtil::StringToColor(mOwner->IsTeam() ? bestType->MyTeamColor : bestType->EnemyTeamColor, '|');
  }
  mUIShieldValue->text = best && bAimedAt ? Format("{0}", best->mCurValue) : "";
  mArmorBar.SetActive(stats.Armor_value > 0 && stats.Armor_max > 0);
  if (mArmorBar.IsActive()) mArmorBar->fillAmount = std::min(float(stats.Armor_value) / stats.Armor_max, 1.f);
}

// How far away she is, and whether she fires

void LocalHud::UpdateDistance() {
  mUpdateDistanceTime -= gClock.delta;
  if (mUpdateDistanceTime >= 0) return;
  mUpdateDistanceTime = 0.5f;
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!eyes || eyes->IsDie()) return void(mDistanceValue->text = "");
  const float units = glm::distance(eyes->GetDectectionPostion(), mOwner->GetPosition());
  // Counted in whole tenths, then split: 250 units are 12.5 kilometres, 125 tenths, written as 12
  // and 5.
  const int tenths = WholePart(units / kUnitsPerKilometre * 10);
  mDistanceValue->text = Localise("ID_FireDistance", Format("{0}.{1}", tenths / 10, tenths % 10));
  mDistanceValue->color = !mOwner->IsTeam() && units <= eyes->Player().MaxFiringRange() ? kInRange : Colour4{};
}

void LocalHud::UpdateLight() {   // a flash beside the bars of enemies, not for every salvo
  constexpr float kFlash = 0.8f, kBetween = 5;
  // Salvoes within 5 seconds of the last flash are passed over, not saved up. After a flash at 10
  // one fired at 12 shows nothing, one at 15.5 does. The light then fades evenly and is at half
  // strength after 0.4 seconds.
  if (mOwner->Signs.firedAt > mFlashedAt + kBetween) mFlashedAt = mOwner->Signs.firedAt;
  const auto age = float(gClock.seconds - mFlashedAt);
  mLight.SetActive(!mOwner->IsTeam() && age < kFlash);
  mLight->SetAlpha(1 - age / kFlash);
}

// All of them

LocalHudManager::~LocalHudManager() = default;

void LocalHudManager::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
}

// Looks for the bar that already follows this ship, then for one whose ship is gone, and only then
// makes a new one. So the list grows no longer than the most ships there were at once, and its
// order doesn't matter here.
LocalHud& LocalHudManager::HudOf(ShipController& ship) {
  auto hud = std::find_if(sHuds.begin(), sHuds.end(), [&](auto& one) { return one->Ship().Get() == &ship; });
  if (hud == sHuds.end()) hud = std::find_if(sHuds.begin(), sHuds.end(), [](auto& one) { return !one->Ship(); });
  if (hud == sHuds.end()) {
    sHuds.push_back(std::make_unique<LocalHud>());
    hud = sHuds.end() - 1;
    (*hud)->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  (*hud)->Follow(ship);
  return **hud;
}

void LocalHudManager::OnUpdate() {
  for (auto& ship : Battle().GetAllShips())
    if (!ship->IsMainActor()) HudOf(*ship);
  for (auto& decoy : Battle().GetAllDecoys()) HudOf(*decoy);
  for (auto& hud : sHuds) Guard("a ship's bar", [&] { hud->UpdateLocalHud(); });
  PlaceNames();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = 0.5f;
  // The nearest gets the highest order: depths of 80, 300 and 150 become 2, 0 and 1.
  Sort(sHuds, [](auto& a, auto& b) { return a->Depth() > b->Depth(); });
  for (std::size_t i = 0; i < sHuds.size(); ++i) sHuds[i]->SetOrder(int(i));
}
