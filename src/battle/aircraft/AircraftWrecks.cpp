// Pieces, and the field that they leave.
#include "battle/aircraft/AircraftWrecks.h"

#include <cmath>
#include <memory>

#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/Attached.h"
#include "battle/skills/SeaCircle.h"
#include "core/assets/resources.h"
#include "core/random.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

// A lost group is shown by a scene object of its own that goes through two stages. Burning pieces
// drop first; once a set time has passed, wreckage is strewn over the water, with a ring round it
// and a mark on the chart. The unit number ties this together: it is kept on the wreck, keys the
// mark and lets the end find both again. The lists hold weak references, because the pieces belong
// to the wreck's object.
constexpr float kField = 10;   // units

namespace {
class Wreck : public Component {
 public:
  int unit = 0;
  void Fall(glm::vec3 place) {
    constexpr int kPieces = 5;
    constexpr float kSpread = 5;
    mPlace = place;
    // Falling at 8 units a second, a piece covers 12 units before the wreckage appears; one from
    // higher up is still coming down then.
    mFloatsAt = gClock.seconds + 1.5;
    for (int i = 0; i < kPieces; ++i) {
      const glm::vec2 off = RandomInCircle() * kSpread;
      if (const auto piece = AddPiece(place + glm::vec3(off.x, RandomRange(0.f, kSpread), off.y))) {
        mFalling.push_back(piece);
        ParticleManager::SpawnOn("YRLA_fx_yanhuo", *piece, Play_NotRecycleSelf);
      }
    }
  }
  void Update() override {
    constexpr float kFalls = 8, kTurns = 100;   // units and degrees a second
    for (auto& piece : mFalling) {
      piece->position.y -= kFalls * gClock.smoothDelta;
      piece->SetAngles(piece->Angles() + glm::vec3(0, 10, kTurns) * gClock.smoothDelta);
      if (piece->position.y < 0) Destroy(piece);
    }
    std::erase_if(mFalling, [](auto& piece) { return !piece; });
    if (mFloating.empty() && gClock.seconds >= mFloatsAt) Float();
    // The index shifts the phase by one radian a piece, so that they don't bob in unison.
    for (std::size_t i = 0; i < mFloating.size(); ++i)
      mFloating[i]->position.y = 0.1f * std::sin(float(gClock.seconds) + float(i));
  }

 private:
  Weak<SceneObject> AddPiece(glm::vec3 place) {
    auto model = ResourceManagerSubsystem::LoadResourceInstance("Models/Bomb/AirforceBomb");
    if (!model) return nullptr;
    model->position = place;
    model->scale = glm::vec3(2);   // larger than life, like all that floats
    model->SetAngles({0, RandomRange(0.f, 360.f), 0});
    return &Object().Adopt(std::move(model));
  }
  void Float() {
    constexpr int kFlotsam = 13;
    for (int i = 0; i < kFlotsam; ++i) {
      const glm::vec2 off = RandomInCircle() * (kField * 0.9f);
      if (const auto piece = AddPiece({mPlace.x + off.x, 0, mPlace.z + off.y})) mFloating.push_back(piece);
    }
    mRing->Show(mPlace, kField, {0.56f, 1, 0.01f, 1});
    BattleMapController::MapInstance().ShowMark(ChartMark::Wreck, unit, {.place = mPlace});
    // Puts the next call out of reach. If no model could be loaded, mFloating stays empty, and
    // Update would otherwise come here in every frame.
    mFloatsAt = 1e9;
  }
  glm::vec3 mPlace{0};
  double mFloatsAt = 0;   // by the clock
  List<Weak<SceneObject>> mFalling, mFloating;
  std::shared_ptr<SeaCircle> mRing = std::make_shared<SeaCircle>();
};
List<Weak<Wreck>>& Wrecks() {
  static List<Weak<Wreck>> wrecks;
  // Empty references are dropped at each access, so callers may dereference what they get.
  std::erase_if(wrecks, [](auto& wreck) { return !wreck; });
  return wrecks;
}
}

void AircraftWrecks::Fall(int unit, glm::vec3 place) {
  Wreck& wreck = Scene().NewObject("AirforceBombSelfSign").Add<Wreck>();
  wreck.unit = unit;
  wreck.Fall(place);
  Wrecks().push_back(&wreck);
}
void AircraftWrecks::End(int unit) {
  for (auto& wreck : Wrecks())
    if (wreck->unit == unit) Destroy(Weak<SceneObject>(&wreck->Object()));
  BattleMapController::MapInstance().HideMark(ChartMark::Wreck, unit);
}
