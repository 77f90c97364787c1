// Names and places of all that is shown come from the rules.
#include "port/place/BuildingController.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_buildings.h"
#include "data/tables/meta_data.h"
#include "port/place/town_models.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPScienceLevel.h"
#include "tables/StdNPSkinBuild.h"
#include "ui/framework/objects.h"

// Turns a text such as "1,0,2.5" into the place (1, 0, 2.5).
static glm::vec3 PlaceIn(const std::string& text) { return GameUtil::StringToVector(',', text); }
static Row<StdNPBuildingLevel> RowOf(int building,
                                     std::uint32_t level) {   // what isn't built yet looks as it will at first
  return NavalPortHelper::GetBuildLevelData(building, std::max(int(level), 1));
}

BuildingController::BuildingController(SceneObject& navalPort, int buildId, std::uint32_t level, std::uint32_t skinId)
    : mBuildingId(buildId), mRoot(&navalPort.NewChild(Format("Building{0}", buildId))) {
  // The heading is set on the root, so the model, the scaffold and the effects hung on it all turn
  // with it.
  mRoot->layer = LAYER_PLAYER;
  mRoot->SetAngles({0, TownHeading(buildId), 0});
  // There is no body yet, so this first call loads the model even when level and skin are both 0,
  // the values the fields start with.
  ResetBuildingModel(level, skinId);
}
BuildingController::~BuildingController() {
  // The models are children of the root and go with it. The root may already be gone with its
  // scene, hence the test.
  if (mRoot) Destroy(mRoot);
}

// Gives none for an empty name or a model that can't be loaded, and callers must bear that. The
// root takes ownership, so what is returned is a weak reference.
static Weak<SceneObject> NewModel(SceneObject& root, const std::string& name) {
  auto model =
      name.empty() ? nullptr : ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetNavalBuildPath(name));
  if (!model) return nullptr;
  SceneObject& object = root.Adopt(std::move(model));
  SetLayer(object, LAYER_PLAYER);
  return &object;
}

void BuildingController::ResetBuildingModel(std::uint32_t level, std::uint32_t skinId) {
  // Nothing is reloaded when level and skin are as before. A body is required for that, so a model
  // that failed to load is tried again at the next call.
  if (!mRoot || (mBody && level == mLevel && skinId == mSkin)) return;
  mLevel = level;
  mSkin = skinId;
  const auto row = RowOf(mBuildingId, level);
  const auto skin = skinId ? GetMetaData<StdNPSkinBuild>(int(skinId)) : Row<StdNPSkinBuild>();
  if (mBody) Destroy(mBody);
  // A skin goes before the level, for the model here and for the place below. Without either row
  // there is no name, and so no body.
  mBody = NewModel(*mRoot, skin ? skin->SkinModel : row ? row->ArtModel : "");
  // The root is moved, not the body, so that whatever else hangs on it moves along.
  mRoot->position = PlaceIn(skin ? skin->SkinModelPos : row ? row->ArtModelPos : "");
  if (skin && !skin->effect.empty())
    mSkinEffect.Keep(skin->effect, *mRoot);
  else
    mSkinEffect.Hide();
}

glm::vec3 BuildingController::GetPosition() const { return mRoot ? mRoot->WorldPosition() : glm::vec3(0); }
// Relies on the order of the numbers: everything after YI_SHI_TING up to and including
// HUA_GONG_CHANG. Ornaments, with numbers from 3001, must stay outside.
bool BuildingController::CanBuildingProduce() const {
  return mBuildingId > NavalPortHelper::YI_SHI_TING && mBuildingId <= NavalPortHelper::HUA_GONG_CHANG;
}

// Shared by the signs below. An effect is kept when it is wanted, named and has a root to hang on;
// in every other case it is hidden, so callers needn't check a missing row first.
static void Show(Attached& effect, bool isOn, Weak<SceneObject> root, const std::string& name,
                 const std::string& place) {
  if (isOn && root && !name.empty())
    effect.Keep(name, *root, PlaceIn(place));
  else
    effect.Hide();
}

// The row is chosen by mLevel, so ResetBuildingModel must have set the new level before this and
// the other signs are told.
void BuildingController::SetIsLevelUp(bool isOn) {
  mIsLevelUp = isOn;
  const auto row = RowOf(mBuildingId, mLevel);
  Show(mHammer, isOn && row, mRoot, row ? ToText(row->BuildEffectName) : "", row ? row->BuildEffectPos : "");
  // The scaffold is loaded once and then left standing, however often this is called, until the
  // work ends.
  if (isOn && row && mRoot && !mGuard) mGuard = NewModel(*mRoot, row->GuardModel);
  if (!isOn && mGuard) Destroy(mGuard);
}
void BuildingController::SetIsScienceUp(bool isOn) {
  const auto row = isOn ? NavalPortHelper::GetBuildScienceData(mBuildingId, int(mLevel)) : Row<StdNPScienceLevel>();
  Show(mTechnology, bool(row), mRoot, row ? ToText(row->ScienceEffectName) : "", row ? row->ScienceEffectPos : "");
}
void BuildingController::SetIsProducing(bool isOn) {
  const auto row = isOn && CanBuildingProduce() ? RowOf(mBuildingId, mLevel) : Row<StdNPBuildingLevel>();
  Show(mGear, bool(row), mRoot, row ? ToText(row->ProduceEffectName) : "", row ? row->ProduceEffectPos : "");
}

static std::string HarvestEffectOf(int building) {
  using namespace NavalPortHelper;
  switch (building) {
    case SHANG_HUI: return "YRLA_jungang_jianzhu_yinbi";
    case WU_ZI_ZHONG_XIN: return "YRLA_jungang_jianzhu_shuini";
    case HAI_SHI_ZHONG_XIN: return "YRLA_jungang_chuan_tingzhi";
    case HUA_GONG_CHANG: return "YRLA_jungang_jianzhu_qihaihuobi01";
    default: return "YRLA_jungang_shengchan_wancheng";
  }
}
void BuildingController::SetIsHarvest(bool isOn) {
  // The effect's name comes from the switch above, but its place comes from the row, so without a
  // row nothing is shown.
  const auto row = isOn && CanBuildingProduce() ? RowOf(mBuildingId, mLevel) : Row<StdNPBuildingLevel>();
  Show(mHarvest, bool(row), mRoot, HarvestEffectOf(mBuildingId), row ? row->HarvestEffectPos : "");
}

void BuildingController::Puff(const std::string& effect) {
  if (mRoot) ParticleManager::SpawnOn(effect, *mRoot, Play_NotLoop);
}
