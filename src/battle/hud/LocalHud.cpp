// Keeps each bar over its ship's mast.
#include "battle/hud/LocalHud.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_prefs.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
#include "ui/hud/HUDContent.h"

// Gives the other ships a floating bar each and keeps it current. LocalHudManager::OnUpdate first
// sees to it that each ship has a bar, then lets all bars update, and twice a second puts them in
// order by the depth they noted. A bar first decides whether it is to be seen and where; names,
// hit points, shield and distance are filled in only if it is.
constexpr int kBlinded = 2292;      // a fight flag
constexpr float kOverMast = 0.6f;   // of the height that hulls are measured with
constexpr float kUnitsPerKilometre = 20;
constexpr glm::vec3 kOutOfView{0, 99999, 0};
constexpr Colour4 kTeam{0.36f, 0.78f, 1, 1}, kEnemy{1, 0.42f, 0.33f, 1}, kInRange{1, 0.59f, 0.2f, 1};

// Besides dead and hidden ships this leaves out the one that is being watched, and all of them
// while the player's own ship is blinded. With no own ship the last two don't apply.
bool LocalHud::IsToBeSeen() const {
  const ShipController& ship = *mOwner;
  if (ship.IsMainActor() || ship.IsDie() || !ship.IsVisible() || ship.NetFlagEnable(kHidden)) return false;
  const auto own = PlayerShipController::GetMainPlayerController();
  return !own || (own->GetGameWatchTargetController() != mOwner && !own->NetFlagEnable(kBlinded));
}

void LocalHud::UpdateLocalHud() {
  SceneObject& root = *GetGameObject();
  const Camera& camera = ActorController::GetCachedCamera();
  const bool isSeen = mOwner && IsToBeSeen();
  glm::vec3 place = kOutOfView;
  if (isSeen) {
    const glm::vec3 mast =
        mOwner->GetPosition() + glm::vec3(0, mOwner->MeshComponent()->GetBodyHeight() * kOverMast, 0);
    // Noted only while the ship is seen; a hidden bar is sorted by its last depth.
    mDepth = camera.WorldToViewport(mast).z;
    place = PlaceInView(camera, mast);
  }
  root.SetActive(isSeen && place.y < 5000);
  // What follows uses mOwner unasked. That holds only because an active bar has passed the test of
  // mOwner above.
  if (!root.IsActive()) return;
  root.position = place + glm::vec3(0, 16, 0);
  UpdateNames();
  UpdateHealthValue();
  UpdateShield();
  UpdateDistance();
}

void LocalHud::UpdateNames() {
  const bool isTeam = mOwner->IsTeam();
  const std::string ship = mOwner->ShipData()->name;
  const bool isNamed = GamePrefs::GetBoolValue(PrefsType_GameShowPlayerName, true);
  // With names switched off the ship's name moves up to the first line and the second stays empty.
  mUIName->text = isNamed ? mOwner->GetPlayerRoleName(false) : ship;
  mUIName->color = isTeam ? kTeam : kEnemy;
  mUIShipName->text = isNamed ? ship : "";
  const auto info = mOwner->Player().NetInfo;
  mLevel->text = info && info->Role->level ? Format("{0}", info->Role->level) : "";
  mLevelBox.SetActive(!mLevel->text.empty());
  mLevelBox->spriteName = isTeam ? "levelbox/ally" : "levelbox/enemy";
}

void LocalHud::UpdateHealthValue() {
  ShipPlayer& stats = mOwner->Player();
  // The lower bound of 1 keeps a ship without a maximum yet from dividing by zero; points below
  // zero count as none.
  const float part = float(std::max(stats.CurHp(), 0)) / std::max(stats.MaxHp(), 1);
  const float shown = Ease(mHealthBar->fillAmount, part, gClock.delta * 5);
  // Easing only creeps towards its end, so within half a percent the bar jumps there.
  mHealthBar->fillAmount = std::abs(shown - part) < 0.005f ? part : shown;
  mHealthBar->spriteName = mOwner->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mUIHealthValue->text = view::GroupedNumber(std::max(stats.CurHp(), 0));
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAimedAt = own && own->IsAimedAt(*mOwner);
  mAimFrame.SetActive(isAimedAt);
  mAimFrame->spriteName = mOwner->IsTeam() ? "aimframe/ally" : "aimframe/enemy";
}

// The fullest shield counts, not their sum: 50 of 100 beside 30 of 40 shows 0.75. Shields without
// a maximum are passed over, and with none left the bar is hidden.
void LocalHud::UpdateShield() {
  const ShipPlayer& stats = mOwner->Player();
  float part = 0;
  for (const ShipShieldData& shield : stats.GetShieldDatas())
    if (shield.mMaxValue > 0) part = std::max(part, float(shield.mCurValue) / shield.mMaxValue);
  mShieldBar.SetActive(part > 0);
  mShieldBar->fillAmount = std::min(part, 1.f);
  mArmorBar.SetActive(stats.Armor_value > 0 && stats.Armor_max > 0);
  if (mArmorBar.IsActive()) mArmorBar->fillAmount = std::min(float(stats.Armor_value) / stats.Armor_max, 1.f);
}

void LocalHud::UpdateDistance() {
  // It starts at 0, so a new bar gets its distance at the first update, then every half second.
  mUpdateDistanceTime -= gClock.delta;
  if (mUpdateDistanceTime >= 0) return;
  mUpdateDistanceTime = 0.5f;
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!eyes || eyes->IsDie()) return void(mDistanceValue->text = "");
  const float units = glm::distance(eyes->GetDectectionPostion(), mOwner->GetPosition());
  // Cut, not rounded: 259 units are 12.95 km, thus 129 tenths, and read 12.9.
  const int tenths = int(units / kUnitsPerKilometre * 10);
  mDistanceValue->text = Localise("ID_FireDistance", Format("{0}.{1}", tenths / 10, tenths % 10));
  mDistanceValue->color = !mOwner->IsTeam() && units <= eyes->Player().MaxFiringRange() ? kInRange : Colour4{};
}

// All of them

LocalHudManager::~LocalHudManager() = default;

void LocalHudManager::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
}

// Looks for the ship's own bar first, else it could get a second one; then for a bar whose ship is
// gone; only then is a new one made. So there are never more bars than were needed at once.
LocalHud& LocalHudManager::HudOf(ShipController& ship) {
  auto hud = std::find_if(sHuds.begin(), sHuds.end(), [&](auto& one) { return one->Ship().Get() == &ship; });
  if (hud == sHuds.end()) hud = std::find_if(sHuds.begin(), sHuds.end(), [](auto& one) { return !one->Ship(); });
  if (hud == sHuds.end()) {
    sHuds.push_back(std::make_unique<LocalHud>());
    // The list may have moved as it grew, so the iterator is taken anew.
    hud = sHuds.end() - 1;
    (*hud)->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  (*hud)->Follow(ship);
  return **hud;
}

void LocalHudManager::OnUpdate() {
  for (auto& ship : Battle().GetAllShips())
    if (!ship->IsMainActor()) HudOf(*ship);
  for (auto& hud : sHuds) Guard("a ship's bar", [&] { hud->UpdateLocalHud(); });
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = 0.5f;
  // Farthest first: the nearest ship gets the highest order and lies on top. Only the pointers
  // change places, the bars stay where they are.
  Sort(sHuds, [](auto& a, auto& b) { return a->Depth() > b->Depth(); });
  for (std::size_t i = 0; i < sHuds.size(); ++i) sHuds[i]->SetOrder(int(i));
}
