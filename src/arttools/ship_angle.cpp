// Where her target lies, as seen from the ship: ahead or astern, on which side, and how far she would have to turn.
#include "arttools/stage_ship.h"
#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "core/console_command.h"
#include "engine/widgets/label.h"

static std::string Place(const ShipController& ship) {
  const auto target = ship.GetTarget();
  if (!target) return "angle : -";
  // Her bow points along her model's own z axis, which the rotation turns into the scene.
  const glm::vec3 ahead = ship.GetTransform()->rotation * glm::vec3(0, 0, 1);
  const glm::vec3 way = Normalized(target->GetPosition() - ship.GetPosition());
  // Both directions have length 1, so the dot product is the cosine of the angle between them, and
  // the height of the cross product tells the side. A target on her level, 60 degrees to the
  // right, gives 0.50 and 0.87; to the left, 0.50 and -0.87.
  const float dot = glm::dot(way, ahead), side = glm::cross(ahead, way).y;
  return Format("{0} dot: {1:0.00}\n{2} cross.y: {3:0.00}\nangle : {4:0.0}",
                dot > 0   ? "前"
                : dot < 0 ? "后"
                          : "中",
                dot,
                side > 0   ? "右"
                : side < 0 ? "左"
                           : "中",
                side, AngleBetween(way, ahead));
}
namespace {
class ShipAngle : public Component {
 public:
  void Update() override {
    // The ship is asked for in each frame, so the window follows when another takes the stage.
    // With no ship the last text stays.
    if (const auto ship = StageShip()) Object().GetBelow<Label>()[0]->text = Place(*ship);
  }
};
}
const ConsoleCommand kAngle{"ShipAngle", "Angle and side of the ship's target; once more: hides them.",
                            [](const List<std::string>&) {
                              // A call that closes the window returns none, so only a freshly
                              // opened one gets the component.
                              if (const auto window = ToggleWindow("ShipAngle")) window->Add<ShipAngle>();
                            }};
