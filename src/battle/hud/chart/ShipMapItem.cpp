// Keeps a mark where its ship is, turned as she is.
#include "battle/hud/chart/ShipMapItem.h"

#include <cmath>

#include "battle/control/MapSetter.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/hud/chart/BattleMapLogic.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/tower_types.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROOM_WATCH.h"

// Shows one ship or aircraft on the sea chart: her sign, name, buff effect and, for the player's
// own ship, range, view and aim. SetReInit ties the item to an actor, and Update then reads
// everything from her anew. Names are placed in a second step: Update sets the text, then
// KeepNameClearOf finds room for it among the bounds already taken, so it must run after Update.
constexpr int kLevelBuff = 353, kMotherZombie = 1;
// Hidden items are moved here instead of being switched off; MarkPlace knows them by this height.
constexpr glm::vec3 kOutOfView{0, 5000, 0};
constexpr float kLarge = 0.45f;   // of their size on the small chart
constexpr Colour4 kOwn{1, 0.81f, 0.36f, 1}, kTeam{0.36f, 0.78f, 1, 1}, kEnemy{1, 0.42f, 0.33f, 1},
    kThirdSide{0.95f, 0.81f, 0.31f, 1}, kZombie{0.71f, 1, 0.82f, 1}, kSunk{0.5f, 0.5f, 0.5f, 1};

static void Turn(const Child<Sprite>& mark, float heading) { mark.Object().SetAngles({0, 0, 90 - heading}); }

// Keeps the depth and the height of the name as they were laid out, because SetReInit and
// KeepNameClearOf change both.
void ShipMapItem::Init() {
  mDepth = mShipSprint->depth;
  mNamePlace = mShipName->Object().position.y;
}

// Who it is

static std::string KindOf(const ActorController& actor) {
  // Asked before IsAirforce, else a torpedo plane that counts as aircraft would get the plain
  // sign.
  if (actor.WeaponType == Ship_Weapon_TorpedoFly) return "torpedoplane";
  if (actor.IsAirforce()) return "plane";
  const auto* ship = dynamic_cast<const ShipController*>(&actor);
  switch (ship ? ship->GetShipType() : 0) {
    case Ship_Type_XunYangJian: return "cruiser";
    case Ship_Type_QuZhuJian: return "destroyer";
    case Ship_Type_ZhanLieJian: return "battleship";
    case Ship_Type_HangMu: return "carrier";
    case Ship_Type_QianTing: return "submarine";
    case kUpperTower:
    case kMainTower:
    case kLowerTower: return "tower";
    case kFirstTransport:
    case kSecondTransport: return "transport";
    default: return "cruiser";
  }
}
static bool IsMotherZombie(const ActorController& actor) {
  const auto* ship = dynamic_cast<const ShipController*>(&actor);
  const auto info = ship ? ship->Player().NetInfo : nullptr;
  return info && info->Role->zombie_type == kMotherZombie;
}

// An item may have served another actor, so all that depends on who she is gets set again, also
// the parts that only the own ship shows.
void ShipMapItem::SetReInit(ActorController& actor) {
  mController = &actor;
  blAimTargetVisable = false;
  const bool isOwn = actor.IsMainActor();
  for (const Child<Sprite>* part : {&mRange, &mViewSprint, &mTargetViewSprint}) part->SetActive(isOwn);
  mTargetAimtSprite.SetActive(false);
  // Counts from the remembered depth, so that repeated calls don't raise her further and further.
  mShipSprint->depth = mDepth + isOwn;   // she lies over the others
  const bool isZombie = IsMotherZombie(actor);
  mShipSprint->spriteName = isZombie ? "octopus" : "chartship/" + KindOf(actor);
}

// Where she is

static bool SeesAll() {   // spectators that don't sit with one of the sides
  using namespace PROTO_ROOM_WATCH;
  const auto watch = Datas<Arena>().GameWatch;
  return watch && (watch->watch_type == EWatchType_Item || watch->watch_type == EWatchType_GlobalRoom);
}

bool ShipMapItem::IsShown() const {
  if (!mController || mController->IsDestoryed()) return false;
  // A sunk ship stays on the chart whether or not she was visible, except in DiamondBattle; a lost
  // aircraft disappears.
  if (mController->IsDie()) return !mController->IsAirforce() && BattleMode() != WARSHIP::emBattleType_DiamondBattle;
  return SeesAll() || mController->IsVisibleOnMapNew();
}

std::string ShipMapItem::NameText() const {
  const auto* ship = dynamic_cast<const ShipController*>(mController.Get());
  const bool isWanted = mController->IsTeam() ? mShowTeamName : mShowEnemyName;
  // Names appear only on the large chart, for living ships whose side is switched on. The
  // controller must exist here: Update asks only after IsShown.
  if (!ship || !mZoom || !isWanted || ship->IsDie()) return "";
  const std::string name = Localise(ship->GetPlayerRoleName(false));
  const auto level = mController->ABufferManager().GetBufferLayerCount(kLevelBuff);
  return level ? name + " " + Localise("ID_UtilityLV_3", level) : name;
}

void ShipMapItem::Update() {
  if (!MapSetter::Instance()) return;
  const bool isShown = IsShown();
  GetGameObject()->position = isShown ? BattleMapLogic::OnMap(mController->GetPosition()) : kOutOfView;
  // With an empty text, KeepNameClearOf reserves no room for her.
  if (!isShown) return void(mShipName->text = "");
  // Only ever switches the line off, when the chart is small; KeepNameClearOf decides whether it
  // is needed.
  mNameLine.SetActive(mZoom && mNameLine.IsActive());
  ShowColour(mController.Get() == PlayerShipController::GetActivePlayerController().Get());
  const auto* ship = dynamic_cast<const ShipController*>(mController.Get());
  // A tower gets heading 90, which leaves its sign upright.
  Turn(mShipSprint, ship && ship->IsMobaTower() ? 90 : mController->GetBodyRotation().y);
  mShipName->text = NameText();
  mShipName->color = mController->IsTeam() ? kTeam : kEnemy;
  mShipSprint.Object().scale = mBossShip.Object().scale = glm::vec3(mZoom ? kLarge : 1);
  mBossShip.SetActive(mController->IsMobaBoss());
  ShowBuff();
  if (auto* own = dynamic_cast<PlayerShipController*>(mController.Get())) ShowOwnView(*own);
}

void ShipMapItem::ShowColour(bool isOurs) {
  const ActorController& actor = *mController;
  // The first match wins: a sunk ship is grey even if she is the player's own, and a mother zombie
  // has her colour on either side.
  mShipSprint->color = actor.IsDie()                                       ? kSunk
                       : isOurs                                            ? kOwn
                       : IsMotherZombie(actor)                             ? kZombie
                       : actor.IsMobaThirdPart() && !actor.IsMobaPveBoss() ? kThirdSide
                       : actor.IsTeam()                                    ? kTeam
                                                                           : kEnemy;
  mBossShip->color = actor.IsDie() ? kSunk : Colour4{};
}

constexpr float kMark = 4;   // half of one on the large chart
Bounds MarkAround(glm::vec2 place) {
  return {place.x - kMark, place.y - kMark, place.x + kMark, place.y + kMark, false};
}
std::optional<Bounds> ShipMapItem::MarkPlace() const {
  const glm::vec2 ship = GetGameObject()->position;
  // Nothing for a hidden item, so that it takes no room from names.
  return ship.y < kOutOfView.y ? std::optional(MarkAround(ship)) : std::nullopt;
}

// Over her, else under or beside her; in a crowd further away, in rings.
static List<glm::vec2> PlacesRoundAMark(float over, float beside) {
  constexpr int kRings = 8, kWays = 16;
  List<glm::vec2> places{{0, over}, {0, -over}, {beside, 0}, {-beside, 0}};
  for (int ring = 1; ring <= kRings; ++ring)
    for (int way = 0; way < kWays; ++way) {
      // Sixteen ways are 22.5 degrees apart. With over 10 and beside 20, the first ring is 7
      // further out: its first place is (27, 0), its fifth (0, 17).
      const float turn = glm::radians(way * 360.f / kWays), further = ring * over * 0.7f;
      places.push_back({std::cos(turn) * (beside + further), std::sin(turn) * (over + further)});
    }
  return places;
}
// Adds the place it chose to the taken ones, so names that come earlier get the nearer places.
void ShipMapItem::KeepNameClearOf(List<Bounds>& taken) {
  mNameLine.SetActive(false);
  if (mShipName->text.empty()) return;
  const glm::vec2 half = mShipName->PrintedSize() / 2.f, ship = GetGameObject()->position;
  // Beside her, the name needs half its width, half a mark and one unit of space: a name 30 wide
  // has its middle at 20.
  const List<glm::vec2> places = PlacesRoundAMark(mNamePlace, half.x + kMark + 1);
  const auto boundsAt = [&](glm::vec2 place) {
    const glm::vec2 low = ship + place - half, high = ship + place + half;
    return Bounds{low.x, low.y, high.x, high.y, false};
  };
  const auto isFree = [&](glm::vec2 place) {
    return std::none_of(taken.begin(), taken.end(), [&](auto& other) { return Overlap(boundsAt(place), other); });
  };
  const auto free = std::find_if(places.begin(), places.end(), isFree);
  // With all 132 places taken, the name goes over her and overlaps something.
  const glm::vec2 place = free == places.end() ? places[0] : *free;
  taken.push_back(boundsAt(place));
  mShipName.Object().position = glm::vec3(place, 0);
  // The first four places touch her closely enough to need no line. A name that found no room also
  // passes, and ShowNameLine then judges by the distance.
  if (free - places.begin() >= 4) ShowNameLine(place, half);
}
void ShipMapItem::ShowNameLine(glm::vec2 name, glm::vec2 half) {   // to the nearest point of her name
  const glm::vec2 end = glm::clamp(glm::vec2(0), name - half, name + half);
  mNameLine.SetActive(glm::length(end) > kMark);
  mNameLine->width = glm::length(end);
  mNameLine->color = mShipName->color;
  mNameLine.Object().SetAngles({0, 0, glm::degrees(std::atan2(end.y, end.x))});
}

// What only the player's own ship has

void ShipMapItem::ShowOwnView(PlayerShipController& ship) {
  // Chart units for one unit of the world: 0.125 with a MapSize of 1000, so a range of 400 makes a
  // circle 100 wide.
  const float perUnit = BattleMapLogic::MAP_UI_SIZE / 2 / MapSetter::Instance()->MapSize;
  mRange->width = mRange->height = ship.Player().MaxFiringRange() * perUnit * 2;
  const auto watched = ship.GetGameWatchTargetController();   // through whose eyes the player looks, once sunk
  // Counted from her own mark, so the view sits over the ship that is watched; world z becomes the
  // chart's y.
  const glm::vec3 eyes = watched ? (watched->GetPosition() - ship.GetPosition()) * perUnit : glm::vec3(0);
  mViewSprint.Object().position = {eyes.x, eyes.z, 0};
  mViewSprint.SetActive(watched || (ship.IsCameraLookAtShip() && !ship.IsDie()));
  const bool isAtFlak = ship.IsCameraAntiAircraftGun();
  Turn(mViewSprint, (isAtFlak ? ship.GetCacheAntiAircraftGun()->Angles() : ship.GetViewRotation()).y);
  Turn(mTargetViewSprint, (isAtFlak ? ship.GetCacheAntiAircraftGunAimed()->Angles() : ship.GetFireRotation()).y);
  mTargetAimtSprite.SetActive(blAimTargetVisable);
  // The aim lies where the guns point, as far out as they would fire now.
  const glm::vec3 way = Ahead(ship.GetFireRotation().y) * ship.Player().CurFiringRange() * perUnit;
  mTargetAimtSprite.Object().position = {way.x, way.z, 0};
  // At least 6 units, or a small target would vanish: a size of 2 at 0.125 gives 5 and is raised
  // to 6.
  mTargetAimtSprite->width = mTargetAimtSprite->height = std::max(blAimTargetSize * 20 * perUnit, 6.f);
}
// Keeps only the wish; ShowOwnView applies it at the next Update, and SetReInit takes it back.
void ShipMapItem::SetAimTargetVisable(bool visible, bool isCross) {
  blAimTargetVisable = visible;
  mTargetAimtSprite->spriteName = isCross ? "gunmark" : "chartrange";
}

// Effects

void ShipMapItem::ShowEffect(const std::string& name) {
  // Effects are kept by name and only switched off when hidden, so one that returns is woken. It
  // is made again only if its object is gone.
  Weak<SceneObject>& effect = mEffectDic[name];
  if (!effect && !name.empty()) effect = GameUtil::CreateParticleGameObject(&*mEffects, name);
  if (effect) effect->SetActive(true);
}
void ShipMapItem::HideEffect(const std::string& name) {
  if (const auto* effect = mEffectDic.TryGet(name); effect && *effect) (*effect)->SetActive(false);
}
void ShipMapItem::ShowBuff() {
  const std::string effect = mController->IsDie() ? "" : mController->ABufferManager().GetMapIcon();
  // Runs in each Update, so an unchanged icon must stop here, else its effect would be switched
  // off and on in every frame.
  if (effect == mBuffEffect) return;
  HideEffect(mBuffEffect);
  ShowEffect(effect);
  mBuffEffect = effect;
}
