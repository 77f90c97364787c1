// Draws the chart's marks, and answers touches on it.
#include "battle/hud/chart/BattleMapLogic.h"

#include <cmath>

#include "battle/control/MapSetter.h"
#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/sights/FlagMarkers.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/toasts.h"
#include "data/global/matches/arena.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/framework/objects.h"
#include "ui/gamepad/light.h"
#include "ui/hud/SmallMapZoom.h"

// Runs the sea chart: marks for ships and flags, names, the speed, and what touches do. Init makes
// the chart known to BattleMapController, LoadResource prepares the widgets, ReloadDatas fetches
// what has waited, and OnUpdate then keeps everything in step. Marks are placed in chart
// coordinates, counted from the middle: OnMap makes them from world places and TouchOnMap from
// screen points. bMapZoomed changes with the zoom's callback and decides whether names, quick
// voices and the pointer are served.
constexpr float kKnot = 0.2f;   // units a second
constexpr float kSpeedGap = 0.25f;

BattleMapLogic::~BattleMapLogic() = default;

glm::vec3 BattleMapLogic::OnMap(glm::vec3 place) {
  const auto map = MapSetter::Instance();
  // A normalised 1 lies on the edge, half the chart's size from the middle: on a chart 400 wide,
  // 0.5 gives 100. Without a usable map the place is far outside, where the chart's clipping hides
  // it.
  return map && map->MapSize > 0 ? map->GetNormalizeMapPosition(place) * (MAP_UI_SIZE / 2) : glm::vec3(0, 5000, 0);
}
glm::vec2 BattleMapLogic::TouchOnMap(glm::vec2 touch) const { return PointIn(*mItems, touch); }

void BattleMapLogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  Screen::Init(owner, object);
  BattleMapController::MapInstance().SetBattleMapLogic(*this);
}
void BattleMapLogic::OnDestory() { BattleMapController::ClearMapController(); }

static bool IsWatchedFromAbove() {
  const auto camera = CameraSmoothFollow::Running();
  return camera && camera->IsWatchedFromAbove();
}

void BattleMapLogic::LoadResource() {
  // A second run would add the listeners below once more.
  if (bInitUI) return;
  Screen::LoadResource();
  // The templates stay hidden; each copy made from them is switched on by itself.
  for (const Node* node :
       {&mShipTemplate, &mFlagTemplate, &mPosTarget, &mPosNotice, &mWatchPoint, &mButtons, &mPadPoint})
    node->SetActive(false);
  mMask.SetActive(false);
  Panel& edge = mItems->GetOrAdd<Panel>();   // nothing is drawn beyond the chart
  edge.clipping = true;
  edge.baseClipRegion = {0, 0, MAP_UI_SIZE, MAP_UI_SIZE};
  mMapZoom = GetGameObject()->Get<SmallMapZoom>();
  // Without the zoom the chart still draws its marks, but it hears no touches.
  if (!mMapZoom) return;
  mMapZoom->SetMapBGEventListener(*mMapBG);
  mMapZoom->mClickCallback += {this, &BattleMapLogic::OnSmallmapZoomed};
  mMapZoom->mCallback += {this, &BattleMapLogic::OnMapClickCallback};
  mMapZoom->mDoubleCallback += {this, &BattleMapLogic::OnSmallmapDoubleClick};
  mMapZoom->mSmallMapClick += {this, &BattleMapLogic::OnClickSmallMap};
  SmallMapZoom::IsWatchedFromAbove = ::IsWatchedFromAbove;
}

void BattleMapLogic::ReloadDatas() {
  UpdateBattleSmallMapUpdate();
  BattleMapController::MapInstance().ShowWaitingMarks();
  const List<BattleQuickVoice::Line> lines = BattleQuickVoice::Lines();
  mQuickVoices.Fill(lines.size(), [&](BattleQuickVoice& cell, int i) { cell.Show(lines[i]); });
}

// Ships

ShipMapItem* BattleMapLogic::ItemOf(const ActorController& actor) const {
  for (auto& item : mShipItems)
    if (item->Controller().Get() == &actor) return item.get();
  return nullptr;
}

glm::vec2 BattleMapLogic::GetShipMapItemPos(const ActorController& actor) const {
  const ShipMapItem* item = ItemOf(actor);
  // Zero also means that the actor has no mark, so a caller can't tell the two apart.
  return item ? PlaceOnScreen(*item->GetGameObject()) : glm::vec2(0);
}

void BattleMapLogic::UpdateBattleSmallMapUpdate() {
  // Must come before TakeActors, which empties the list: while the chart is hidden or there is no
  // map, the actors go on waiting.
  if (!IsVisible() || !MapSetter::Instance()) return;
  for (const Weak<ActorController>& actor : BattleMapController::MapInstance().TakeActors())
    if (actor && actor->RemoteIndex >= 0) ShowShip(*actor);
}
void BattleMapLogic::ShowShip(ActorController& actor) {
  ShipMapItem* item = ItemOf(actor);
  // Her own mark goes first, then the first one without an actor, and only then is a new one made.
  for (auto& one : mShipItems)   // a mark whose ship has gone serves again
    if (!item && !one->Controller()) item = one.get();
  if (!item) {
    mShipItems.push_back(std::make_unique<ShipMapItem>());
    item = mShipItems.back().get();
    SceneObject& mark = NewUIObjectInstance(mShipTemplate);
    mark.SetActive(true);
    item->Bind(*this, &mark);
    // The zoom tells the marks only when it changes, so one made while the chart is large must
    // learn it here.
    item->ZoomMap(bMapZoomed);
  }
  item->SetReInit(actor);
}

void BattleMapLogic::OnUpdate() {
  for (auto& item : mShipItems) Guard("a mark of the sea chart", [&] { item->Update(); });
  if (MapSetter::Instance()) ShowFlags();
  mMarks->Update(bMapZoomed);
  if (!IsWatchedFromAbove()) mWatchPoint.SetActive(false);
  if (bMapZoomed) {
    ShowNames();
    FollowPointer();
    for (int i = 0; i < mQuickVoices.Size(); ++i) mQuickVoices[i].Update();
  }
  // Time since the last course was set by touch; OnSmallmapDoubleClick measures its wait by it.
  mAutoMapSpan += gClock.delta;
  ShowSpeed(gClock.delta);
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isSunk = own && own->IsDie();
  // Only the moment of sinking closes the chart, so the player may open it again afterwards. The
  // next line clears the note once he has a ship that is afloat.
  if (isSunk && !std::exchange(mIsSunk, isSunk)) OnClose();   // she needs the rest of the screen
  mIsSunk = isSunk;
}
void BattleMapLogic::ShowNames() {
  List<Bounds> taken;
  // All marks are gathered before the first name is placed, or a name could come to lie on a mark
  // later in the list.
  for (auto& item : mShipItems)
    if (const auto mark = item->MarkPlace()) taken.push_back(*mark);
  for (auto& flag : mFlags) taken.push_back(MarkAround(flag->GetGameObject()->position));
  for (auto& item : mShipItems) {
    item->SetNames(mShowTeam->Value(), mShowEnemy->Value());
    item->KeepNameClearOf(taken);
  }
}

void BattleMapLogic::ShowSpeed(float seconds) {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  // Stands before the timer, so the target shows and goes at once and not just four times a
  // second.
  mPosTarget.SetActive(ship->AutoMoveType() == AutoMove_MoveToTarget);
  mUpdateSpeedTime -= seconds;
  if (mUpdateSpeedTime >= 0) return;
  mUpdateSpeedTime = kSpeedGap;
  // A speed of 2.473 is 12.365 knots; with 0.05 added and times ten that is 124, shown as 12.4.
  // Going astern reads the same as going ahead.
  const int tenths = int((std::abs(ship->GetShipMoveSpeed()) / kKnot + 0.05f) * 10);   // rounded
  const bool isTold = !bMapZoomed && ship->IsMainActor() && !ship->IsDie();            // beside the lever
  mMoveSpeed->text = isTold ? Format("{0}.{1}", tenths / 10, tenths % 10) : "";
  mMoveSpeedUnits->text = isTold ? Localise("ID_ShipUnits") : "";
  mSpeedSign.SetActive(isTold && !ship->IsCameraLookAtShip());   // he looks elsewhere: this is still his ship's
}

// Flags: their zones, in the colour of whoever holds them

void BattleMapLogic::ShowFlags() {
  const auto& flags = Battle().GetArenaFlag().GetAllFlags();
  // Mark i belongs to flag i, so marks are added until there is one for each flag.
  while (mFlags.size() < flags.size()) {
    mFlags.push_back(std::make_unique<Flag>());
    SceneObject& mark = NewUIObjectInstance(mFlagTemplate);
    mark.SetActive(true);
    mFlags.back()->Bind(*this, &mark);
  }
  for (std::size_t i = 0; i < flags.size(); ++i) {
    Flag& flag = *mFlags[i];
    flag.GetGameObject()->position = OnMap(flags[i]->Position());
    // This is the width of the whole zone, as MapSize covers half the chart: a radius of 50 with a
    // MapSize of 1000 on a chart 400 wide gives 20.
    flag.mRange->width = flag.mRange->height =
        std::floor(flags[i]->Radius() / MapSetter::Instance()->MapSize * MAP_UI_SIZE);
    flag.mRange->color = FlagColour(flags[i]->Owner());
    flag.mName->text = flags[i]->FlagIcon();
    flag.mName.Object().scale = glm::vec3(bMapZoomed ? 0.6f : 1);
  }
}

// Touches

void BattleMapLogic::TurnMap() {
  if (mMapZoom) mMapZoom->DoOnZoomClick(true);
}
void BattleMapLogic::OnClose() {
  if (bMapZoomed) OnClickCloseMap();
}

void BattleMapLogic::OnSmallmapZoomed(bool zoomed) {
  bMapZoomed = zoomed;
  // Makes the next ShowSpeed write at once: the speed is told on the small chart only and must not
  // linger on the large one.
  mUpdateSpeedTime = 0;
  for (auto& item : mShipItems) item->ZoomMap(zoomed);
  mMask.SetActive(zoomed);
  mButtons.SetActive(zoomed && !Datas<Arena>().GameWatch);
  zoomed ? mOthers.Park(*GetGameObject()) : mOthers.Return();
  // Comes after the buttons, because the pointer is shown only while they are active.
  ShowPointer();
}

// A gamepad has no finger to touch the chart with.
void BattleMapLogic::ShowPointer() {
  const bool hasPad = gHand == Hand::Pad;
  const auto own = PlayerShipController::GetMainPlayerController();
  mPadPoint.SetActive(hasPad && mButtons->IsActive());
  mHowTo->text = Localise(hasPad ? "ID_Pad_Chart" : "ID_Battle_ChartTouches");
  // The pointer starts at the player's ship, or in the middle when he has none.
  mPointer.Begin(*mPadPoint, own ? OnMap(own->GetPosition()) : glm::vec3(0));
}
void BattleMapLogic::FollowPointer() {
  // Goes back to a screen point, since the double click expects one; so a pad sets a course by the
  // same rules as a finger.
  if (mPadPoint->IsActive() && mPointer.Update(MAP_UI_SIZE / 2)) OnSmallmapDoubleClick(PlaceOnScreen(*mPadPoint));
}

void BattleMapLogic::OnMapClickCallback(glm::vec2 touch) {
  if (!bMapZoomed) return;
  // The notice is sent in chart coordinates. UpdatePosNoticePosition expects the same, for it
  // passes them on unchanged.
  const glm::vec3 place(TouchOnMap(touch), 0);
  SendToServerMapNotice(place);
  ShowNotice(place);
}
void BattleMapLogic::UpdatePosNoticePosition(const Any& place) { ShowNotice(place.Get<glm::vec3>()); }
void BattleMapLogic::ShowNotice(glm::vec3 place) {
  if (!bInitUI) return;
  mPosNotice->position = {place.x, place.y, 0};
  Replay(mPosNotice);
}

void BattleMapLogic::OnSmallmapDoubleClick(glm::vec2 touch) {
  const auto rule = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::AutoSail);
  // With 5 seconds between courses and 3.2 gone by, 1.8 are left and the touch is refused. Without
  // an open rule there is no wait.
  const float wait = rule && rule->isOpen == 1 ? float(rule->special) - mAutoMapSpan : 0;
  if (wait > 0) return ShowToast(Localise("ID_Battle_AutoMapCDTips", std::round(wait * 10) / 10), Refusal);
  // Reached only by a course that is accepted: a refused touch doesn't start the wait again.
  mAutoMapSpan = 0;
  const glm::vec2 place = TouchOnMap(touch);
  // Only places the sign. ShowSpeed shows it while the ship really sails to a target.
  mPosTarget->position = {place, 0};
  const auto ship = PlayerShipController::GetMainPlayerController();
  const auto map = MapSetter::Instance();
  // The reverse of OnMap: dividing by half the chart's size gives the normalised place again.
  if (ship && map) ship->SetAutoMoveToTargetPosition(map->GetWorldPosition({place / (MAP_UI_SIZE / 2), 0}));
}

void BattleMapLogic::WatchPlace(glm::vec2 onMap) {
  const auto map = MapSetter::Instance();
  // IsWatchedFromAbove is false without a camera, so Running can be used below.
  if (!map || !IsWatchedFromAbove()) return;
  mWatchPoint->position = {onMap, 0};
  mWatchPoint.SetActive(true);
  CameraSmoothFollow::Running()->SetWatchHandleCamera(true, map->GetWorldPosition({onMap / (MAP_UI_SIZE / 2), 0}));
}
