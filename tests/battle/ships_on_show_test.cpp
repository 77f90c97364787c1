// Ships outside of battles, found again by their keys.
#include "battle/ships/SimpleShipController.h"
#include "battle/ships/unfinished_ship.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "messages/PROTO_WARSHIP.h"
#include "tests/fixtures/interface.h"

namespace {
// Shows ships outside of battles and checks how they are kept, drawn half built and moved by the
// swell. Ships made under a key stay until that key is given another ship, while one made without
// a key is held apart as the current instance. Both kinds outlive the test that made them, so the
// fixture clears them in two separate calls when it ends. An empty key there stands for every
// keyed ship.
struct ShipsOnShow : Interface, testing::Test {
  ShipsOnShow() { OpenMetaData(); }
  ~ShipsOnShow() {
    DestroySimpleWarship("");
    DestorySimpleShipInstance();
  }
  static Ref<AWarship> Ship(int id) { return AWarship::CreateDefaultWarship(id, false, 0); }
};
}

TEST_F(ShipsOnShow, AKeyKeepsItsShipUntilAnotherIsAskedFor) {
  const auto first = CreateSimpleWarship("a", Ship(11001));
  // A weak reference goes empty with the object, which shows that the old model was really
  // destroyed.
  const Weak<SceneObject> model = first->GetTransform();
  EXPECT_EQ(CreateSimpleWarship("a", Ship(11001))->GetTransform(), model);
  CreateSimpleWarship("b", Ship(11001));
  const auto second = CreateSimpleWarship("a", Ship(11002));
  // The replaced model is gone once a frame has passed.
  Pass(0.1f);
  EXPECT_FALSE(model);
  EXPECT_EQ(second->Warship()->StdWarshipID(), 11002u);

  const auto unnamed = NewSimpleShipController(Ship(11001));
  DestroySimpleWarship("");
  EXPECT_FALSE(GetSimpleShipController("a") || GetSimpleShipController("b"));
  // Clearing the keyed ships leaves the unnamed one alone.
  EXPECT_EQ(GetCurSimpleShipInstance(), unnamed);
}

TEST_F(ShipsOnShow, OfAnUnfinishedShipWhatIsDoneIsSolid) {
  const auto ship = CreateSimpleWarship("a", Ship(11001));
  const auto parts = ship->GetActorBody()->GetBelow<ModelRenderer>();
  // Must be read before the first change of status, which takes parts out of this model.
  const std::size_t whole = parts[0]->model->indices.size();
  // Sets which parts are done and returns the model of the remainder. The finished parts stay in
  // the ship's own model, and either of the two is empty when it has nothing to show.
  const auto shapeOf = [&](const List<std::string>& done) {
    SetSuperShipStatus(*ship, done, {0.7f, 0.8f, 1, 0.5f});
    return GameUtil::FindSubGameObject(ship->GetActorBody(), "Unfinished")->Get<ModelRenderer>()->model;
  };
  const view::Model nothingDone = shapeOf({});
  EXPECT_FALSE(parts[0]->model);
  EXPECT_LT(nothingDone->indices.size(), whole) << "guns are missing";

  const view::Model hullMissing = shapeOf({"ShipBody_JQ", "ShipBody_DL", "ShipBody_LD", parts[0]->turrets[0]->name});
  const std::size_t done = parts[0]->model->indices.size();
  // The hull is merely divided between the two models, so the sum grows by the one turret named as
  // done. It stays below the whole because the other guns are still left out.
  EXPECT_GT(done + hullMissing->indices.size(), nothingDone->indices.size()) << "one gun stands there";
  EXPECT_LT(done + hullMissing->indices.size(), whole);
  // With every piece of the hull done, nothing remains to be drawn as unfinished.
  EXPECT_FALSE(shapeOf(
      {"ShipBody", "ShipBody_CT01", "ShipBody_CT02", "ShipBody_CT03", "ShipBody_JQ", "ShipBody_DL", "ShipBody_LD"}));
}

TEST_F(ShipsOnShow, TheyStandWhereTheyArePutAndRideTheSwell) {
  SceneObject& stand = Scene().NewObject("stand");
  stand.position = {100, 0, 0};
  const auto ship = CreateSimpleWarship("a", Ship(11001), &stand);
  EXPECT_EQ(ship->GetTransform()->WorldPosition(), glm::vec3(100, 0, 0));
  ship->SetPostionAndRoation({0, 0, 5}, {0, 90, 0});
  EXPECT_NEAR(ship->GetTransform()->WorldPosition().z, 5, 0.01f);
  EXPECT_TRUE(ship->FrontObj() && ship->BackObj());
  float lowest = 100, highest = -100;
  // Fifteen seconds of swell. The wave step is called by hand after each frame, and the range of
  // heights must show a movement that is visible but gentle.
  for (int frame = 0; frame < 300; ++frame) {
    Pass(0.05f);
    ship->OnLateUpdateWave();
    const float y = ship->GetTransform()->WorldPosition().y;
    lowest = std::min(lowest, y);
    highest = std::max(highest, y);
  }
  EXPECT_GT(highest - lowest, 0.05f);
  EXPECT_LT(highest - lowest, 0.2f);
}
