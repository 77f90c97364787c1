// Draws the chart's marks, and answers touches on it.
#include "battle/hud/BattleMapLogic.h"

#include "battle/control/MapSetter.h"
#include "battle/hud/BattleMapController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/particle_effect.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/common/toasts.h"
#include "ui/framework/objects.h"
#include "ui/hud/SmallMapZoom.h"
using namespace PROTO_ARENA_LOGIC;

constexpr int kAutoSail = 10007;   // its row says how long to wait between two orders
// Seconds between two refreshes of the speed figure.
constexpr float kSpeedGap = 0.25f;

BattleMapLogic::~BattleMapLogic() = default;

// Scales the normalised place by half the chart's width, which OnSmallmapDoubleClick undoes. With
// no map, or one of size 0, the mark is put 5000 units up instead.
glm::vec3 BattleMapLogic::OnMap(glm::vec3 place) {
  const auto map = MapSetter::Instance();
  return map && map->MapSize > 0 ? map->GetNormalizeMapPosition(place) * (MAP_UI_SIZE / 2) : glm::vec3(0, 5000, 0);
}
glm::vec2 BattleMapLogic::TouchOnMap(glm::vec2 touch) const { return PointIn(*mMarks, touch); }

void BattleMapLogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  Screen::Init(owner, object);
  // The controller holds on to this screen from here until OnDestory clears it.
  BattleMapController::MapInstance().SetBattleMapLogic(*this);
}
void BattleMapLogic::OnDestory() { BattleMapController::ClearMapController(); }

void BattleMapLogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  // The templates stay hidden, so each mark copied from one is turned on by the code that makes
  // it.
  for (const Node* node : {&mShipTemplate, &mFlagTemplate, &mPointTemplate, &mPosTarget, &mPosNotice, &mNameButtons})
    node->SetActive(false);
  mMask.SetActive(false);
  mMapZoom = GetGameObject()->Get<SmallMapZoom>();
  // Without the zoom part the chart still draws its marks, but no touches are connected.
  if (!mMapZoom) return;
  mMapZoom->SetMapBGEventListener(*mMapBG);
  mMapZoom->mClickCallback += {this, &BattleMapLogic::OnSmallmapZoomed};
  mMapZoom->mCallback += {this, &BattleMapLogic::OnMapClickCallback};
  mMapZoom->mDoubleCallback += {this, &BattleMapLogic::OnSmallmapDoubleClick};
}

void BattleMapLogic::ReloadDatas() {
  UpdateBattleSmallMapUpdate();
  OnFlagsChanged();
}

// Ships

static bool Shows(const std::unique_ptr<ShipMapItem>& item, const Weak<ActorController>& actor) {
  return item->Controller() == actor;
}

void BattleMapLogic::UpdateBattleSmallMapUpdate() {
  // Leaves before TakeActors is called, so a hidden chart does not take actors that it can't draw.
  if (!IsVisible() || !MapSetter::Instance()) return;
  for (const Weak<ActorController>& actor : BattleMapController::MapInstance().TakeActors()) {
    if (!actor || actor->RemoteIndex < 0) continue;
    // Looks for the actor's own mark first, so one reported twice does not get two; then for a
    // mark left free; and makes a new one last.
    auto item = std::find_if(mShipItems.begin(), mShipItems.end(), [&](auto& one) { return Shows(one, actor); });
    if (item == mShipItems.end())   // a mark whose ship has gone serves again
      item = std::find_if(mShipItems.begin(), mShipItems.end(), [](auto& one) { return !one->Controller(); });
    if (item == mShipItems.end()) {
      mShipItems.push_back(std::make_unique<ShipMapItem>());
      // push_back may move the vector's storage, so the iterator is taken afresh.
      item = mShipItems.end() - 1;
      SceneObject& mark = NewUIObjectInstance(mShipTemplate);
      mark.SetActive(true);
      (*item)->Bind(*this, &mark);
      (*item)->SetNames(mbShowTeamName, mbhowEnemyName), (*item)->ZoomMap(bMapZoomed);
    }
    (*item)->SetReInit(*actor);
  }
}

void BattleMapLogic::SetAimTarget(const ActorController& actor, bool visible, float size) {
  // An actor without a mark changes nothing.
  for (auto& item : mShipItems)
    if (item->Controller().Get() == &actor) item->SetAimTarget(visible, size);
}

void BattleMapLogic::OnUpdate() {
  for (auto& item : mShipItems) Guard("a mark of the sea chart", [&] { item->Update(); });
  // Seconds since the last sailing order; the double tap checks them against its wait.
  mAutoMapSpan += gClock.delta;
  ShowSpeed(gClock.delta);
}

void BattleMapLogic::ShowSpeed(float seconds) {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  mPosTarget.SetActive(ship->AutoMoveType() == AutoMove_MoveToTarget);
  mUpdateSpeedTime -= seconds;
  if (mUpdateSpeedTime >= 0) return;
  mUpdateSpeedTime = kSpeedGap;
  // Works in whole tenths, rounded at the second decimal: a speed of 1.238 gives 6.19, plus 0.05
  // is 6.24, so 62 tenths, shown as 6.2. Astern shows without a minus sign.
  const int tenths = int((std::abs(ship->GetShipMoveSpeed()) / 0.2f + 0.05f) * 10);
  mMoveSpeed->text = bMapZoomed ? "" : Format("{0}.{1}", tenths / 10, tenths % 10);
  mMoveSpeedUnits->text = bMapZoomed ? "" : Localise("ID_ShipUnits");
}

// Flags and what else lies on the sea

void BattleMapLogic::ShowFlag(int index, glm::vec3 place, float range, const std::string& name) {
  // Adds one mark at most, so the index may not run more than one past the last; OnFlagsChanged
  // counts up from 0.
  if (index >= int(mFlags.size())) {
    mFlags.push_back(std::make_unique<Flag>());
    SceneObject& mark = NewUIObjectInstance(mFlagTemplate);
    mark.SetActive(true);
    mFlags.back()->Bind(*this, &mark);
  }
  Flag& flag = *mFlags[index];
  flag.GetGameObject()->position = OnMap(place);
  // The map is not checked here; the caller has done so. A range of 500 on a map of 10000 is a
  // twentieth of the chart's width, cut to a whole number.
  flag.mRange->width = flag.mRange->height = float(int(range / MapSetter::Instance()->MapSize * MAP_UI_SIZE));
  flag.mName->text = Localise(name);
}

void BattleMapLogic::OnFlagsChanged() {
  if (!bInitUI || !MapSetter::Instance()) return;
  const BattleMapController& map = BattleMapController::MapInstance();
  int index = 0;
  for (auto& flag : map.Flags())
    ShowFlag(index++, {flag->position_x, 0, flag->position_z}, flag->range, flag->Name.Get());
  // The index runs on from the first list, so both kinds share one row of marks without
  // overwriting each other.
  for (auto& flag : map.FlagsMultistage())
    ShowFlag(index++, {flag->position_x, 0, flag->position_z}, flag->range, flag->Name.Get());
}

static const char* SignOf(ChartPoint kind) {
  switch (kind) {
    case ChartPoint::Drop: return "crate";
    case ChartPoint::BuffCircle: return "morale";
    case ChartPoint::Wreck: return "fire";
    default: return "star";
  }
}

void BattleMapLogic::UpdatePoint(ChartPoint kind, bool create, int unit, glm::vec3 place) {
  if (!MapSetter::Instance()) return;
  // A point is known by kind and unit together, and hidden marks don't count, since they wait for
  // another use.
  const auto shown = std::find_if(mPoints.begin(), mPoints.end(), [&](auto& point) {
    return point.kind == kind && point.unit == unit && point.object->IsActive();
  });
  if (!create) {
    if (shown != mPoints.end()) return shown->object->SetActive(false);
    // The end of a wreck may arrive before the wreck itself, so its unit is remembered.
    if (kind == ChartPoint::Wreck) mWrecksGoneEarly.push_back(unit);
    return;
  }
  // If unit 7 was noted as gone, the late order to create it uses up the note and draws nothing;
  // std::erase returns how many it removed.
  if (kind == ChartPoint::Wreck && std::erase(mWrecksGoneEarly, unit)) return;
  auto free = std::find_if(mPoints.begin(), mPoints.end(), [](auto& point) { return !point.object->IsActive(); });
  if (free == mPoints.end())
    mPoints.push_back({kind, unit, &NewUIObjectInstance(mPointTemplate)}), free = mPoints.end() - 1;
  free->kind = kind, free->unit = unit;
  free->object->position = OnMap(place);
  free->object->Get<Sprite>()->spriteName = SignOf(kind);
  free->object->SetActive(true);
}

// Touches

void BattleMapLogic::OnClickCloseMap() {
  if (mMapZoom) mMapZoom->DoOnZoomClick(true);
}
void BattleMapLogic::OnClose() {
  if (bMapZoomed) OnClickCloseMap();
}

void BattleMapLogic::OnSmallmapZoomed(bool zoomed) {
  // With the time at 0 the next frame redraws the speed, so its text goes or returns at once and
  // not up to a quarter of a second later.
  bMapZoomed = zoomed, mUpdateSpeedTime = 0;
  for (auto& item : mShipItems) item->ZoomMap(zoomed);
  mMask.SetActive(zoomed), mNameButtons.SetActive(zoomed);
}

void BattleMapLogic::OnMapClickCallback(glm::vec2 touch) {
  if (!bMapZoomed) return;
  const glm::vec2 place = TouchOnMap(touch);
  // Sent in the chart's units, not the world's; y on the chart goes out as position_z.
  Send(CM_MAP_NOTICE, {.position_x = place.x, .position_z = place.y});
  ShowNotice({place, 0});
}
void BattleMapLogic::UpdatePosNoticePosition(const Any& place) { ShowNotice(place.Get<glm::vec3>()); }
// Takes a place in the chart's own units and ignores its z.
void BattleMapLogic::ShowNotice(glm::vec3 place) {
  if (!bInitUI) return;
  mPosNotice->position = {place.x, place.y, 0};
  mPosNotice.SetActive(false), mPosNotice.SetActive(true);   // plays from its begin
}

void BattleMapLogic::OnSmallmapDoubleClick(glm::vec2 touch) {
  const auto rule = GetMetaData<StdFunctionUnlock>(kAutoSail);
  // With a wait of 5 seconds and the last order 3.26 seconds ago, 1.74 are left and the toast says
  // 1.7. If the row is missing or not open there is no wait.
  const float wait = rule && rule->isOpen == 1 ? float(rule->special) - mAutoMapSpan : 0;
  if (wait > 0) return ShowToast(Localise("ID_Battle_AutoMapCDTips", std::round(wait * 10) / 10), MsgType::UnPositive);
  mAutoMapSpan = 0;
  const glm::vec2 place = TouchOnMap(touch);
  mPosTarget->position = {place, 0};
  const auto ship = PlayerShipController::GetMainPlayerController();
  const auto map = MapSetter::Instance();
  // Dividing by half the chart's width gives the normalised place back, the reverse of OnMap.
  if (ship && map) ship->SetAutoMoveToTargetPosition(map->GetWorldPosition({place / (MAP_UI_SIZE / 2), 0}));
}

void BattleMapLogic::OnClickShowTeamNameBtn() {
  mbShowTeamName = !mbShowTeamName;
  // Both flags go to every mark, whichever was pressed; they are kept here so that a new mark can
  // be given them too.
  for (auto& item : mShipItems) item->SetNames(mbShowTeamName, mbhowEnemyName);
}
void BattleMapLogic::OnClickShowEnemyNameBtn() {
  mbhowEnemyName = !mbhowEnemyName;
  for (auto& item : mShipItems) item->SetNames(mbShowTeamName, mbhowEnemyName);
}
