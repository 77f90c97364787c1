// Keeps each bar over its ship's mast.
#include "battle/hud/sights/LocalHud.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_prefs.h"
#include "core/text/colours.h"
#include "core/text/numbers.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdShieldType.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
#include "ui/hud/HUDContent.h"

constexpr float kOverMast = 0.6f;   // of the height that hulls are measured with
constexpr float kUnitsPerKilometre = 20;
constexpr glm::vec3 kOutOfView{0, 99999, 0};
constexpr float kFarAbove = 5000;
constexpr float kOverShip = 16, kFarthest = 170;
constexpr float kNear = 50;                         // units: friend or foe, one has to know her
constexpr Bounds kRoom{-90, -26, 137, 29, false};   // that a bar and its distance take, round the bar's middle
constexpr Colour4 kTeam{0.56f, 0.91f, 0.99f, 1}, kEnemy{1, 0.63f, 0.39f, 1}, kInRange{1, 0.59f, 0.2f, 1};

void LocalHud::Init() { AimedAt(false); }
void LocalHud::Follow(ShipController& ship) { mOwner = &ship; }
bool LocalHud::IsShown() const { return GetGameObject()->IsActive(); }

bool LocalHud::IsToBeSeen() const {
  const ShipController& ship = *mOwner;
  const auto own = PlayerShipController::GetMainPlayerController();
  if (ship.IsMainActor() || ship.IsDie() || ship.NetFlagEnable(kHidden) || (own && own->NetFlagEnable(kBlinded)))
    return false;
  if (IsCampaign() && !Datas<Arena>().IsGameWatch) return !ship.Owner() || !ship.Owner()->IsDie();
  if (!ship.IsVisible() || (!ship.IsTeam() && !ship.IsUnderDetection())) return false;
  const auto spectator = GameWatchController::GetGameWatchController();
  const auto watched = spectator ? spectator->GetTargetShipController()
                       : own     ? own->GetGameWatchTargetController()
                                 : nullptr;
  return watched != mOwner;   // she has the lower edge of the screen
}

static float OverShip(const ShipController& ship) {
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isZoomed = own && own->GetCamFollow() && own->GetCamFollow()->CameraKickoffMode();
  return kOverShip + (isZoomed ? 36 : 0) + (ship.IsMobaTower() ? isZoomed ? 72 : 18 : 0);
}

// Over her mast, or where only a part of her is in view, over that.
void LocalHud::FindPlace() {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec2 edge = gScreenSize / 2.f;
  glm::vec3 mast = mOwner->GetPosition() + glm::vec3(0, mOwner->MeshComponent()->GetBodyHeight() * kOverMast, 0);
  if (const auto row = mOwner->ShipData(); row && row->LimitingHeight) mast.y = float(row->LimitingHeight);
  mDepth = std::max(camera.WorldToViewport(mast).z, 0.1f);
  const glm::vec3 keel = AheadOf(*mOwner->GetActorBody()) * mOwner->GetBodySize();
  for (const float part : {0.f, 0.2f, -0.2f, 0.4f, -0.4f}) {
    const glm::vec3 place = PlaceInView(camera, mast + keel * part);
    const bool isInView = std::abs(place.x) < edge.x && std::abs(place.y) < kFarAbove;
    if (part == 0 || isInView) mPlace = place + glm::vec3(0, OverShip(*mOwner), 0);
    if (isInView) break;
  }
  if (mPlace.y > kFarAbove || std::abs(mPlace.x) > edge.x + kRoom.right) return;
  mPlace.x = glm::clamp(mPlace.x, -edge.x - kRoom.left, edge.x - kRoom.right);   // the bar stays whole
  if (mDepth < kNear) mPlace.y = std::min(mPlace.y, edge.y - kRoom.top);         // she rises over the upper edge
}

void LocalHud::UpdateLocalHud() {
  SceneObject& root = *GetGameObject();
  const bool wasShown = root.IsActive();
  mPlace = kOutOfView;
  if (mOwner && IsToBeSeen()) FindPlace();
  root.SetActive(mPlace.y < kFarAbove);
  if (!root.IsActive()) return;
  if (!wasShown) mIsNew = true, mUpdateDistanceTime = 0;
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

static Bounds Moved(Bounds place, glm::vec2 by) { return place.left += by.x, place.right += by.x, Raised(place, by.y); }

// Up or down; aside where that is much nearer, as for a ship that fills the sight.
glm::vec2 LocalHud::FindWay(const Bounds& room, const List<Bounds>& panels, const List<Bounds>& taken) {
  constexpr float kClose = 60, kLoyal = 40, kNowhere = 1000;   // units; it would rather stay where it is
  const float edge = InterfaceSize().width / 2;
  glm::vec2 best{0};
  float least = 1e9f;
  for (const float aside : {0.f, 80.f, -80.f, 160.f, -160.f, 240.f, -240.f}) {
    const Bounds there = Moved(room, {aside, 0});
    if (aside != 0 && (least < kClose || there.left < -edge || there.right > edge)) continue;
    List<Bounds> others = taken;
    const float lift = FindRoom(there, panels, others);
    const bool isBelowScreen = there.bottom + lift < -gScreenSize.y / 2;
    const float cost =
        std::abs(lift) + std::abs(aside) - (aside == mAside ? kLoyal : 0) + (isBelowScreen ? kNowhere : 0);
    if (cost < least) best = {aside, lift}, least = cost;
  }
  return mAside = best.x, best;
}

// Where her hull is seen. Others' names on it would seem to be hers.
std::optional<Bounds> LocalHud::HullInView() const {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 keel = AheadOf(*mOwner->GetActorBody()) * mOwner->GetBodySize() / 2.f,
                  middle = mOwner->GetCenterPos();
  const glm::vec3 bow = PlaceInView(camera, middle + keel), stern = PlaceInView(camera, middle - keel);
  if (std::max(bow.y, stern.y) > kFarAbove) return std::nullopt;
  const float water = std::min(bow.y, stern.y), mast = mPlace.y - OverShip(*mOwner);
  return Bounds{std::min(bow.x, stern.x), water, std::max(bow.x, stern.x), glm::mix(water, mast, 0.6f), false};
}

void LocalHud::KeepClearOf(const List<Bounds>& panels, List<Bounds>& taken, List<Bounds>& hulls) {
  const float bounty = BattleMode() == WARSHIP::emBattleType_Bounty ? 44 : 0;   // stands behind the bar
  const Bounds room{mPlace.x + kRoom.left, mPlace.y + kRoom.bottom, mPlace.x + kRoom.right + bounty,
                    mPlace.y + kRoom.top + mSigns->TitleHeight(), false};
  List<Bounds> others = taken;
  others.insert(others.end(), hulls.begin(), hulls.end());
  const glm::vec2 way = FindWay(room, panels, others);
  const bool hasRoom = bAimedAt || mDepth < kNear || std::abs(way.y) < kFarthest;
  const glm::vec2 onWay = mIsNew ? way : glm::mix(mMoved, way, std::min(gClock.delta * 8, 1.f));
  const auto isInTheWay = [&, seen = Moved(room, onWay)](const Bounds& other) { return Overlap(seen, other); };
  const bool jumps = std::ranges::any_of(others, isInTheWay) || std::ranges::any_of(panels, isInTheWay);
  mMoved = jumps ? way : onWay;
  if (hasRoom) taken.push_back(Moved(room, mMoved));
  if (const auto hull = mDepth < kNear ? HullInView() : std::nullopt) hulls.push_back(*hull);
  mIsNew = !hasRoom;
  GetGameObject()->position = hasRoom ? mPlace + glm::vec3(mMoved, 0) : kOutOfView;
  if (bAimedAt) PlaceAimFrame();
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
  const bool isNamed =
      shipName.empty() || (name != ToText(ship.ShipData()->name) &&   // some ships sail without a captain
                           GamePrefs::GetBoolValue(PrefsType_GameShowPlayerName, true));
  mUIName->text = !isAfloat ? "" : isNamed ? name : shipName;
  mUIShipName->text = isAfloat && isNamed ? shipName : "";
  mUIName->color = BattleMode() == WARSHIP::emBattleType_DiamondBattle ? Colour4{} : isTeam ? kTeam : kEnemy;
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
  const float perUnit = 360 / std::tan(glm::radians(camera.fieldOfView / 2)) / std::max(mDepth, 1.f);
  mAimFrame.Object().position = PlaceInView(camera, centre) - GetGameObject()->position;
  mAimFrame->width = glm::clamp(mOwner->GetBodySize() * perUnit, 70.f, 360.f);
  mAimFrame->height = glm::clamp(mAimFrame->width * 0.4f, 44.f, 110.f);
}

void LocalHud::UpdateHealthValue() {
  ShipPlayer& stats = mOwner->Player();
  const int hp = std::max(stats.CurHp(), 0), whole = std::max(stats.MaxHp(), 1);
  const float part = float(hp) / whole, shown = Ease(mHealthBar->fillAmount, part, gClock.delta * 5);
  mHealthBar->fillAmount = std::abs(shown - part) < 0.01f ? part : shown;
  mHealthBar->spriteName = mOwner->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mAimFrame->spriteName = mOwner->IsTeam() && !mOwner->IsTeammatesCanAttack() ? "aimframe/ally" : "aimframe/enemy";
  if (mOwner->IsGuildBoss() && hp > 0)
    mUIHealthValue->text = GameUtil::ConvertUnit(hp) + "/" + GameUtil::ConvertUnit(whole);
  else
    mUIHealthValue->text = bAimedAt && hp > 0 ? Format("{0}/{1}", hp, whole) : "";
  UpdateGhostShipTime();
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
  const List<ShipShieldData> shields = stats.GetShieldDatas();
  for (const ShipShieldData& shield : shields) {
    const auto type = GetMetaData<StdShieldType>(shield.mShieldType);
    if (shield.mCurValue < 1 || shield.mMaxValue < 1 || !type || (best && type->Sort >= bestType->Sort)) continue;
    best = &shield, bestType = type;
  }
  mShieldBar.SetActive(best != nullptr), mShieldBack.SetActive(best != nullptr);
  if (best) {
    mShieldBar->spriteName = bestType->Icon, mShieldBack->spriteName = bestType->IconBG;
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
  const int tenths = WholePart(units / kUnitsPerKilometre * 10);
  mDistanceValue->text = Localise("ID_FireDistance", Format("{0}.{1}", tenths / 10, tenths % 10));
  mDistanceValue->color = !mOwner->IsTeam() && units <= eyes->Player().MaxFiringRange() ? kInRange : Colour4{};
}

void LocalHud::UpdateLight() {   // a flash beside the bars of enemies, not for every salvo
  constexpr float kFlash = 0.8f, kBetween = 5;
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
  HudPlaces& places = HudPlaces::Around(*GetGameObject());
  List<Bounds> taken = places.TakenFor(Floating::ShipBars);
  const std::size_t others = taken.size();
  List<Bounds> hulls;
  for (const bool isAimedAt : {true, false})       // whom the player aims at comes first,
    for (std::size_t i = sHuds.size(); i-- > 0;)   // then the nearest
      if (sHuds[i]->IsShown() && sHuds[i]->IsAimedAt() == isAimedAt)
        sHuds[i]->KeepClearOf(places.Panels(), taken, hulls);
  places.Float(Floating::ShipBars, {taken.begin() + others, taken.end()});
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = 0.5f;
  Sort(sHuds, [](auto& a, auto& b) { return a->Depth() > b->Depth(); });
  for (std::size_t i = 0; i < sHuds.size(); ++i) sHuds[i]->SetOrder(int(i));
}
