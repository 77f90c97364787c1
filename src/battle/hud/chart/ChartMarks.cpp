// Hidden marks serve the next thing that comes.
#include "battle/hud/chart/ChartMarks.h"

#include <cmath>

#include "battle/aircraft/AirUnit.h"
#include "battle/control/MapSetter.h"
#include "battle/hud/chart/BattleMapLogic.h"
#include "battle/ships/PlayerShipController.h"
#include "core/scenes/scene_objects.h"
#include "ui/framework/objects.h"

// Keeps a pool of marks for the sea chart, each found by its kind and number, or by the craft it
// follows. Show and Follow get theirs through Take, which returns the known mark, wakes a hidden
// one or copies the template; Hide and Leave only put it to sleep. Things that lie somewhere stay
// where Show put them, while Update moves and colours those that follow a craft and fits the signs
// to the chart's size.
constexpr float kLarge = 0.45f;   // of their size on the small chart

namespace {
// A size of 0 is for kinds that get theirs from a radius. The colour of enemies is read only for
// kinds that follow a craft.
struct Look {
  ChartMark kind;
  const char* sprite;
  float size;
  Colour4 colour, ofEnemies;
};
constexpr Colour4 kWhite{}, kOwn{1, 0.81f, 0.36f, 1}, kTeam{0.36f, 0.78f, 1, 1}, kEnemy{1, 0.42f, 0.33f, 1},
    kOrange{1, 0.6f, 0.1f, 1};
constexpr Look kLooks[] = {
    {ChartMark::AirDrop, "crate", 16, kWhite, kWhite},
    {ChartMark::BuffCircle, "morale", 16, kWhite, kWhite},
    {ChartMark::Wreck, "fire", 16, kWhite, kWhite},
    {ChartMark::Collect, "star", 18, kWhite, kWhite},
    {ChartMark::SkillPackage, "chartcrate", 13, kWhite, kWhite},
    {ChartMark::WaterBomb, "chartcrate", 13, {0.25f, 0.78f, 0.32f, 1}, kWhite},
    {ChartMark::Fighter, "chartship/plane", 18, kTeam, kEnemy},
    {ChartMark::Seaplane, "chartship/plane", 16, kTeam, kEnemy},
    {ChartMark::SubmarineAircraft, "chartship/plane", 16, kTeam, kEnemy},
    {ChartMark::OpenSkyTorpedo, "chartship/torpedo", 18, kTeam, kEnemy},
    {ChartMark::Camera, "chartship/camera", 18, kWhite, kWhite},
    {ChartMark::Bomber, "chartship/plane", 22, kOrange, kOrange},
    {ChartMark::SupplyAircraft, "chartship/plane", 22, kWhite, kWhite},
    {ChartMark::BombTarget, "gunmark", 16, kOrange, kOrange},
    {ChartMark::Explosion, "fire", 20, kWhite, kWhite},
    {ChartMark::Area, "area_round", 0, kWhite, kWhite},
    {ChartMark::SafeCircle, "chartrange", 0, kWhite, kWhite},
    {ChartMark::PoisonCircle, "chartrange", 0, {0.75f, 0.45f, 1, 1}, kWhite},
};
// The result of the search is used unchecked, so each ChartMark needs its row in kLooks.
const Look& LookOf(ChartMark kind) {
  return *std::find_if(std::begin(kLooks), std::end(kLooks), [&](const Look& look) { return look.kind == kind; });
}
}

struct ChartMarks::Mark : GUIGridCell {
  ChartMark kind{};
  int unit = 0;
  bool isUsed = false;
  Weak<ActorController> craft;   // that it moves with
  std::string effectName;
  Child<Sprite> sprite{this, "."};
};

ChartMarks::ChartMarks() = default;
ChartMarks::~ChartMarks() = default;
void ChartMarks::Init() { mTemplate.SetActive(false); }

ChartMarks::Mark* ChartMarks::Find(ChartMark kind, int unit) {
  for (auto& mark : mMarks)
    if (mark->isUsed && mark->kind == kind && mark->unit == unit) return mark.get();
  return nullptr;
}

ChartMarks::Mark& ChartMarks::Take(ChartMark kind, int unit) {
  // A known mark comes back as it is, without the resets below. So a later Show that gives no
  // heading, colour, sprite or radius leaves the former ones in place.
  if (Mark* known = Find(kind, unit)) return *known;
  auto mark = std::find_if(mMarks.begin(), mMarks.end(), [](auto& one) { return !one->isUsed; });
  if (mark == mMarks.end()) {
    mMarks.push_back(std::make_unique<Mark>());
    // Adding to the list may move it, so the iterator is taken afresh.
    mark = mMarks.end() - 1;
    (*mark)->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  Mark& taken = **mark;
  const Look& look = LookOf(kind);
  taken.kind = kind;
  taken.unit = unit;
  taken.isUsed = true;
  // A mark that served before still has its old craft, look, turn and effect; all of them must go
  // before it shows something else.
  taken.craft = nullptr;
  taken.sprite->spriteName = look.sprite;
  taken.sprite->color = look.colour;
  taken.sprite->width = taken.sprite->height = look.size;
  taken.GetGameObject()->SetAngles({0, 0, 0});
  taken.GetGameObject()->scale = glm::vec3(1);
  if (!std::exchange(taken.effectName, "").empty()) GameUtil::CreateParticle2(taken.GetGameObject(), "");
  taken.SetRootActive(true);
  return taken;
}

void ChartMarks::Show(ChartMark kind, int unit, const ChartPlace& place) {
  const auto map = MapSetter::Instance();
  if (!map || map->MapSize <= 0) return;
  // The erasure also forgets the number, so this skips one showing; a later wreck with the same
  // number appears.
  if (kind == ChartMark::Wreck && std::erase(mWrecksGoneEarly, unit)) return;
  Mark& mark = Take(kind, unit);
  SceneObject& object = *mark.GetGameObject();
  object.position = BattleMapLogic::OnMap(place.place);
  // A heading of 0 turns the sign by 90 degrees, one of 90 leaves it unturned.
  if (place.heading) object.SetAngles({0, 0, 90 - *place.heading});
  if (place.colour) mark.sprite->color = *place.colour;
  if (!place.sprite.empty()) mark.sprite->spriteName = place.sprite;
  if (place.radius > 0) Resize(kind, unit, place.radius);
  // Changes the effect only when its name differs, so that moving a mark doesn't start it again.
  // Unlike the other settings, an empty name counts as a change here.
  if (std::exchange(mark.effectName, place.effect) != place.effect) GameUtil::CreateParticle2(&object, place.effect);
}

void ChartMarks::Resize(ChartMark kind, int unit, float radius) {
  const auto map = MapSetter::Instance();
  Mark* mark = Find(kind, unit);
  // The chart spans twice MapSize, so this is the diameter: a radius of 200 with a MapSize of 1000
  // gives 50 of the 250 units.
  if (mark && map && map->MapSize > 0)
    mark->sprite->width = mark->sprite->height = std::floor(radius / map->MapSize * BattleMapLogic::MAP_UI_SIZE);
}

void ChartMarks::Free(Mark& mark) {
  mark.isUsed = false;
  mark.SetRootActive(false);
}
void ChartMarks::Hide(ChartMark kind, int unit) {
  Mark* mark = Find(kind, unit);
  if (!mark && kind == ChartMark::Wreck) mWrecksGoneEarly.push_back(unit);
  if (mark) Free(*mark);
}

// A flight may get its number only once it is in the air.
ChartMarks::Mark* ChartMarks::Of(const ActorController& craft) {
  for (auto& mark : mMarks)
    if (mark->isUsed && mark->craft.Get() == &craft) return mark.get();
  return nullptr;
}
void ChartMarks::Follow(ChartMark kind, ActorController& craft) {
  // Following a craft twice keeps its first mark and kind. The fresh number makes Take give out a
  // mark of its own instead of one in use.
  if (!Of(craft)) Take(kind, ++mFollowed).craft = &craft;
}
void ChartMarks::Leave(const ActorController& craft) {
  if (Mark* mark = Of(craft)) Free(*mark);
}

static Colour4 ColourOf(const ActorController& craft, const Look& look) {
  const auto* aircraft = dynamic_cast<const AirUnit*>(&craft);
  const auto ship = PlayerShipController::GetActivePlayerController();
  // Only an AirUnit can be the player's own; other craft are coloured by their side.
  const bool isOurs = aircraft && ship && aircraft->Ship().Get() == ship.Get();
  return isOurs ? kOwn : craft.IsTeam() ? look.colour : look.ofEnemies;
}

void ChartMarks::Update(bool isLarge) {
  for (auto& mark : mMarks) {
    if (!mark->isUsed) continue;
    SceneObject& object = *mark->GetGameObject();
    // Kinds with a radius keep their scale, since they cover a stretch of sea. The others shrink:
    // a crate of 16 units takes 7.2 on the large chart.
    if (LookOf(mark->kind).size > 0) object.scale = glm::vec3(isLarge ? kLarge : 1);
    // Relies on the order of ChartMark: Fighter to Camera follow a craft. A mark of these kinds
    // without one is moved out of view below, so they must come through Follow.
    if (mark->kind < ChartMark::Fighter || mark->kind > ChartMark::Camera) continue;
    const bool isSeen = mark->craft && !mark->craft->IsDie() && mark->craft->IsVisibleOnMap();
    // An unseen craft keeps its mark, far above the chart, and returns to it once she is seen
    // again.
    object.position = isSeen ? BattleMapLogic::OnMap(mark->craft->GetPosition()) : glm::vec3(0, 5000, 0);
    if (!isSeen) continue;
    object.SetAngles({0, 0, 90 - mark->craft->GetBodyRotation().y});
    mark->sprite->color = ColourOf(*mark->craft, LookOf(mark->kind));
  }
}
