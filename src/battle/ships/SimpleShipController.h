// Ships on show outside of battles: in draws, shops and reveals. Any number of them have a key that the caller chose,
// and one has none and is used again and again. All end with their scene.
//   if (const auto ship = CreateSimpleWarship("obtain11001", warship, &stand)) ship->SetPostionAndRoation({}, {0, 90,
//   0});
#pragma once
#include "battle/ships/ShipController.h"
#include "battle/ships/Swell.h"

class AWarship;

class SimpleShipController : public ShipController {
 public:
  // None: not even the ship that stands in for unknown ones is there.
  static std::unique_ptr<SimpleShipController> CreateSimpleShipController(const Ref<AWarship>& warship,
                                                                          const std::string& modelRes = "");

  const Ref<AWarship>& Warship() const { return mAWarship; }
  void SetWarship(const Ref<AWarship>& warship) { mAWarship = warship; }
  void RefleshPainting();
  Weak<SceneObject> FrontObj() const { return GetSubTransform("DeckParticlePos001"); }   // on deck, at her bow
  Weak<SceneObject> BackObj() const { return GetSubTransform("DeckParticlePos003"); }
  bool IsTeam() const override { return true; }

  void SetShipParent(Weak<SceneObject> parent);   // at its place, unturned
  void SetPostionAndRoation(glm::vec3 place, glm::vec3 degrees);
  void SetScele(float scale);
  void SetActive(bool active);
  bool Actvie() const { return GetTransform() && GetTransform()->IsActive(); }
  void OnLateUpdateWave();   // once a frame, by who wants her on the swell

 private:
  Ref<AWarship> mAWarship;
  Swell mSwell;
};

// One that shows the same ship already stays as she is. A painting doesn't bring another model here.
Weak<SimpleShipController> CreateSimpleWarship(const std::string& index, const Ref<AWarship>& shipMD,
                                               Weak<SceneObject> parent = nullptr);
Weak<SimpleShipController> GetSimpleShipController(const std::string& index);
void DestroySimpleWarship(const std::string& index);   // empty: all of them

// The one without a key
Weak<SimpleShipController> NewSimpleShipController(const Ref<AWarship>& warship);
Weak<SimpleShipController> GetCurSimpleShipInstance();
void DestorySimpleShipInstance();
