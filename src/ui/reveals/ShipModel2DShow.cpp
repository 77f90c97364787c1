// Makes a picture or a figure of each thing, and moves it as its kind moves.
#include "ui/reveals/ShipModel2DShow.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/lookups/theme_paintings.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/tween.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdPainting.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdWarship.h"
#include "ui/cells/PersonCard.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/cells/ship_pictures.h"

// Builds one child below a stage and fills it according to the kind of thing. ShowModel clears the
// stage, makes the child, and lets one Show function read the table row and add pictures, figures,
// tweens or particles. Afterwards it lifts the widgets over the stage and returns the child, or
// destroys it if no component was added. The helpers therefore report an unknown id simply by
// adding nothing. Hide finds the child again by this name, so whatever is made here must carry it.
constexpr const char* kName = "ShownModel";

// Square at first; ShowShip widens its picture afterwards.
static Texture& AddPicture(SceneObject& model, float edge) {
  Texture& picture = model.Add<Texture>();
  picture.width = picture.height = int(edge);
  return picture;
}

// A ship, three wide to two high
static void ShowShip(SceneObject& model, std::uint32_t id, const List<std::uint32_t>& paints, float height) {
  const auto ship = FindMetaData<StdWarship>(int(id));
  if (!ship) return;
  Texture& picture = AddPicture(model, height);
  // A height of 300 gives a picture of 450 by 300.
  picture.width = int(height * 1.5f);
  SnapShotResManager::SetSnapshotTextureRes(*ship, picture);
  // The suffix goes behind the path as it stands after the snapshot was set, so this has to come
  // second. Paints 7 and 9 append "_7_9"; their order in the list counts.
  for (const std::uint32_t paint : paints) picture.path += Format("_{0}", paint);
}

template <class Tween>
static Tween& Move(SceneObject& model, glm::vec3 from, glm::vec3 to, float seconds, Tweener::Style style) {
  Tween& tween = model.Add<Tween>();
  tween.from = from;
  tween.to = to;
  tween.duration = seconds;
  tween.style = style;
  return tween;
}
// Distances are shares of the height, so the movement fits stages of different sizes. Kinds
// without a case stay still.
static void MoveAs(SceneObject& model, int kind, float height) {
  switch (kind) {
    case Paint_Battery:
    case Paint_Vice:   // it flies past, rising and falling
      // With a height of 300 it goes from (-300, -90) to (300, 30). The rotation below has the
      // same duration and style, so that the tilt starts over together with the flight; change
      // both or neither.
      Move<TweenPosition>(model, {-height, -height * 0.3f, 0}, {height, height * 0.1f, 0}, 1.2f, Tweener::Style::Loop);
      return void(Move<TweenRotation>(model, {0, 0, 25}, {0, 0, -20}, 1.2f, Tweener::Style::Loop));
    case Paint_Torped:
      return void(Move<TweenPosition>(model, {-height, 0, 0}, {height, 0, 0}, 4, Tweener::Style::Loop));
    case Paint_Airforce: return void(Move<TweenRotation>(model, {0, 0, -5}, {0, 0, 5}, 2, Tweener::Style::PingPong));
    case Paint_Mine:
    case Paint_Chimney:
    case Paint_Pendant:
      // Bobs gently: at a height of 300 it swings between 15 and 0 in 2 seconds each way.
      return void(Move<TweenPosition>(model, {0, height * 0.05f, 0}, {0, 0, 0}, 2, Tweener::Style::PingPong));
    default: return;
  }
}
static void ShowPaint(SceneObject& model, std::uint32_t id, float height) {
  const auto paint = FindMetaData<StdPainting>(int(id));
  if (!paint) return;
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  // The picture also depends on the ship the player has selected; without one, 0 is passed as its
  // id. The paint itself gets nine tenths of the height, 270 of 300.
  ShowPaintPicture(AddPicture(model, height), int(id), ship ? int(ship->StdWarshipID()) : 0, int(height * 0.9f));
  MoveAs(model, paint->type, height);
}

// A skeletal figure wins over a still picture, which is used only if no figure is named. With both
// names empty nothing is added here.
static void ShowFigure(SceneObject& model, const std::string& figure, const std::string& picture, float height) {
  if (figure.empty()) {
    if (!picture.empty()) AddPicture(model, height).path = picture;
    return;
  }
  SkeletalFigure& alive = model.Add<SkeletalFigure>();
  alive.width = alive.height = int(height);
  alive.figure = figure;
  alive.Play("idle", true);
}
static void ShowHead(SceneObject& model, std::uint32_t id, float height) {
  const auto skin = FindMetaData<StdHeadSkin>(int(id));
  if (!skin) return;
  // ResourcesName2 is preferred, and ResourcesNameBig stands in when it is empty. If both are
  // empty, no path is built, since a path made from an empty name would no longer be empty and
  // ShowFigure would add a picture for it.
  const std::string& icon = skin->ResourcesName2.empty() ? skin->ResourcesNameBig : skin->ResourcesName2;
  ShowFigure(model, skin->SpinAnimation, icon.empty() ? "" : PathManager::GetIconHeadPath(icon), height);
  GameUtil::CreateParticleGameObject(&model, skin->SkinInSpcEffects1);
}
static void ShowMascot(SceneObject& model, std::uint32_t id, float height) {
  if (const auto skin = FindMetaData<StdPokemonSkinBase>(int(id)))
    ShowFigure(model, skin->GifName, skin->Bigpicture.empty() ? "" : PathManager::GetPokemonPath(skin->Bigpicture),
               height);
}
// Takes no height: the particles keep the size that they bring along.
static void ShowEffect(SceneObject& model, std::uint32_t id) {
  if (const auto effect = FindMetaData<StdArenaSpecialEffect>(int(id)))
    GameUtil::CreateParticle(&model, effect->EffectName);
}
static void ShowTitle(SceneObject& model, std::uint32_t id) {
  auto object = ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/ShowSub/TitleInfo");
  if (!object) return;
  struct Stage : MemberOwner {};
  // The banner and its owner live only for this call. They fill in the title once, while the
  // adopted object stays below the model. The owner is declared first, so that it is destroyed
  // after the banner bound to it.
  Stage stage;
  RoleTitleBanner banner;
  banner.Bind(stage, &model.Adopt(std::move(object)));
  banner.Show(int(id));
}

void ShipModel2DShow::Hide(SceneObject& stage) {
  // Walks a list of weak references made beforehand, so that destroying a child can't disturb the
  // loop.
  for (const auto& child : List<Weak<SceneObject>>(GameUtil::FindSubGameObjects(&stage, kName))) Destroy(child);
}
Weak<SceneObject> ShipModel2DShow::ShowModel(ModelType type, std::uint32_t id, SceneObject& stage,
                                             const List<std::uint32_t>& paints) {
  Hide(stage);
  constexpr float kHeight = 300;
  const auto room = stage.Get<Widget>();
  // A stage without a widget, or one at most 10 high, counts as having no size: a height of 10
  // gives 300, a height of 11 gives 11.
  const float height = room && room->height > 10 ? float(room->height) : kHeight;
  SceneObject& model = stage.NewChild(kName);
  model.layer = stage.layer;
  switch (type) {
    case ModelType::Ship: ShowShip(model, id, paints, height); break;
    case ModelType::Paint: ShowPaint(model, id, height); break;
    case ModelType::CharacterSkin: ShowHead(model, id, height); break;
    case ModelType::MascotSkin: ShowMascot(model, id, height); break;
    case ModelType::Title: ShowTitle(model, id); break;
    case ModelType::KillBroadcast:
    case ModelType::KillSpecialEffects: ShowEffect(model, id); break;
  }
  // Runs after the switch, because the widgets exist only then. Adding the same amount to each
  // keeps their order among themselves: on a stage of depth 5, depths 0 and 1 become 6 and 7.
  for (const auto& widget : model.GetBelow<Widget>(true))   // over the stage's own ground
    if (room) widget->depth += room->depth + 1;
  // Nothing was added, for instance because the table has no such row. The empty child is removed,
  // and callers see null.
  if (model.GetBelow<Component>(true).empty()) {
    Destroy(Weak<SceneObject>(&model));
    return nullptr;
  }
  return &model;
}
