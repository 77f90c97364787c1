// Builds the marks on the sea and keeps them up to date.
#include "battle/control/ArenaFlags.h"

#include <cmath>

#include "battle/control/side_colours.h"
#include "battle/hud/chart/BattleMapController.h"
#include "core/assets/resources.h"
#include "core/lookups/match_modes.h"
#include "core/text/calendar.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/buoy.h"
#include "engine/world/camera.h"
#include "engine/world/light_ring.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kBuoyScale = 0.1f;   // its picture has metres
constexpr float kWhole = 18;         // units: nearer ones are smaller
constexpr float kSwell = 0.06f, kRedPackageHeight = 15;

static bool ShowsRedPackages() {   // in common battles round the new year
  // Null while no arena has been loaded; the flags then go without packages.
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle && battle->map_type == WARSHIP::emBattleType_CTF && battle->map_mode == emMatchMode_Normal &&
         GameUtil::IsNewYear();
}

CampFlag::CampFlag(const Data& data) : mData(data) {
  SceneObject& flag = Scene().NewObject("ArenaFlag" + data.name);
  flag.position = data.place;
  // Has to stay the first child: SetOwner and UpdateFlag reach the buoy as Child(0). That is why
  // the package is adopted after it.
  SceneObject& buoy = flag.NewChild("Buoy");
  buoy.scale = glm::vec3(kBuoyScale);
  buoy.Add<ModelRenderer>();
  flag.Add<LightRing>().radius = data.radius;
  mFlag = &flag;
  if (ShowsRedPackages())
    if (auto package = ResourceManagerSubsystem::LoadResourceInstance("RedPacage/FBXhongbao")) {
      mRedPackage = &flag.Adopt(std::move(package));
      mRedPackage->position = {0, kRedPackageHeight, 0};
    }
  // Comes last because it needs mFlag and the buoy's renderer. It gives the buoy its first model,
  // in the colour of nobody's side.
  SetOwner(0);
}

// Ends any taking that is under way: with no camp and no seconds the ring is empty, and being
// suspended keeps UpdateFlag from counting on. The stage may stay as it was, since Progress is 0
// without a camp.
void CampFlag::SetOwner(int camp) {
  mOwner = camp;
  mCampID = 0;
  mProgress = 0;
  mIsSuspended = true;
  mFlag->Child(0)->Get<ModelRenderer>()->model = view::Buoy(SideColour(camp));
}

void CampFlag::UpdateProgress(int camp, float seconds, int stage, bool isSuspended) {
  mCampID = camp;
  mProgress = seconds;
  mStage = stage;
  // Camp 0 means that nobody takes it, so the clock must stand still even if the report doesn't
  // say suspended.
  mIsSuspended = isSuspended || camp == 0;
}

float CampFlag::Progress() const {
  const int last = int(mData.seconds.size()) - 1;
  // The stage is held within the list, so a number past the end uses the last stage's time. With
  // times of 10 and 20 seconds, stage 1 and 5 seconds done, the ring is a quarter full. An empty
  // list gives 0 and avoids the division below.
  const float whole = last < 0 ? 0 : mData.seconds[std::clamp(mStage, 0, last)];
  return mCampID && whole > 0 ? std::min(mProgress / whole, 1.f) : 0;
}

void CampFlag::UpdateFlag() {
  if (!mFlag) return;   // the scene has gone
  // Counts on between reports so that the ring fills evenly; the next report overwrites the sum,
  // so errors don't pile up.
  if (!mIsSuspended) mProgress += gClock.delta;
  LightRing& ring = *mFlag->Get<LightRing>();
  ring.colour = glm::vec4(SideColour(mOwner), 1);
  ring.filling = glm::vec4(SideColour(mCampID), 1);
  ring.filled = Progress();
  SceneObject& buoy = *mFlag->Child(0);
  // The index shifts the phase, so neighbouring buoys don't rock in step.
  const float sway = float(gClock.seconds) + float(mData.index);
  const auto camera = Camera::Main();   // right before it the flag would hide the sea
  // With no camera the distance counts as kWhole, which gives full size.
  const float away = camera ? glm::distance(camera->Object().WorldPosition(), mData.place) : kWhole;
  // At 9 units the buoy has half its size, a scale of 0.05. Under 5.4 units it shrinks no further
  // than 0.3 of it.
  buoy.scale = glm::vec3(kBuoyScale * glm::clamp(away / kWhole, 0.3f, 1.f));
  buoy.position.y = kSwell * std::sin(sway * 1.3f);
  buoy.SetAngles({4 * std::sin(sway * 1.1f), 0, 5 * std::sin(sway * 0.9f)});
  if (mRedPackage) mRedPackage->SetAngles({0, sway * 40, 0});
}

// All of them

Ref<CampFlag> ArenaFlags::GetCampFlag(int index) const {
  for (auto& flag : mFlags)
    if (flag->GetFlagIndex() == index) return flag;
  return nullptr;
}

// A template, since both kinds of message carry these fields under the same names. The times
// differ, so the callers fill in the seconds.
static CampFlag::Data DataOf(const auto& flag) {
  constexpr float kOverWater = 0.1f;
  return {.index = int(flag.UnitIndex),
          .name = flag.Name.Get(),
          .place = {flag.position_x, kOverWater, flag.position_z},
          .radius = std::clamp<float>(flag.range, 0, 1000)};
}

// After a reconnection they are told again: whose they are may have changed meanwhile.
void ArenaFlags::CreateFlag(const Ref<TSM_INIT_FLAG>& flag) {
  // Only the owner is taken over from a repeated message. Place, radius and times stay, and the
  // map gets no second mark.
  if (const auto known = GetCampFlag(int(flag->UnitIndex))) return known->SetOwner(int(flag->BelongCampID));
  CampFlag::Data data = DataOf(*flag);
  // The server counts in thousandths: 15000 becomes one stage of 15 seconds.
  data.seconds = {flag->TimeCount / 1000.f};
  mFlags.push_back(New<CampFlag>(data));
  mFlags.back()->SetOwner(int(flag->BelongCampID));
  BattleMapController::MapInstance().AddBattleFlag(flag);
}
void ArenaFlags::CreateFlag(const Ref<TSM_INIT_FLAG_MULTISTAGE>& flag) {
  if (const auto known = GetCampFlag(int(flag->UnitIndex))) return known->SetOwner(int(flag->CampInit));
  CampFlag::Data data = DataOf(*flag);
  // One entry for each stage, in the order sent, because Progress picks the time by the stage's
  // number.
  for (const auto time : flag->TimeCount) data.seconds.push_back(time / 1000.f);
  mFlags.push_back(New<CampFlag>(data));
  mFlags.back()->SetOwner(int(flag->CampInit));
  BattleMapController::MapInstance().AddBattleFlagMultistage(flag);
}

void ArenaFlags::UpdateFlag(const TSM_FLAG_UPDATE& update) {
  const auto flag = GetCampFlag(int(update.UnitIndex));
  // A report that names the present owner is dropped, or the ring would fill for a camp that
  // already has the zone. Reports with camp 0 still pass, as they stop the clock.
  const bool isHolder = flag && update.CampID != 0 && int(update.CampID) == flag->Owner();   // he takes nothing
  if (flag && !isHolder) flag->UpdateProgress(int(update.CampID), update.progress / 1000.f, 0, update.suspended);
}
// Here the owner's own camp passes too, and the stage comes from the server. Reports for unknown
// units are ignored.
void ArenaFlags::UpdateFlag(const TSM_FLAG_UPDATE_MULTISTAGE& update) {
  if (const auto flag = GetCampFlag(int(update.UnitIndex)))
    flag->UpdateProgress(int(update.CampID), update.progress / 1000.f, int(update.stage), update.suspended);
}
void ArenaFlags::UpdateBelong(const TSM_FLAG_BELONG& owner) {
  if (const auto flag = GetCampFlag(int(owner.UnitIndex))) flag->SetOwner(int(owner.CampID));
}

void ArenaFlags::UpdateFlags() {
  for (auto& flag : mFlags) flag->UpdateFlag();
}
