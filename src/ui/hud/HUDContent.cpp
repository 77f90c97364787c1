// Copies the template when no marker is free.
#include "ui/hud/HUDContent.h"

#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "ui/framework/objects.h"

// Puts points of a 3D scene on the interface and lends out markers for them. Take hands out the
// marker that has been spare longest, or else binds a new copy of the template, which Find has
// hidden; PutBack hides a marker and queues it. Find must run before Take, for it notes the owner.
glm::vec3 PlaceInView(const Camera& camera, glm::vec3 point) {
  const glm::vec3 place = camera.WorldToScreen(point);
  if (place.z <= 0) return {0, 99999, 0};
  return {place.x - gScreenSize.x / 2, place.y - gScreenSize.y / 2, 0};
}

AnyMarkers::~AnyMarkers() = default;

void AnyMarkers::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  mOwner = &owner;
  if (mObject) mObject->SetActive(false);
}

std::unique_ptr<GUIGridCell> AnyMarkers::Take() {
  std::unique_ptr<GUIGridCell> marker;
  if (mPool.empty()) {
    marker = NewMarker();
    marker->Bind(*mOwner, &NewUIObjectInstance(mObject));
  } else {
    marker = std::move(mPool.front());
    mPool.erase(mPool.begin());
  }
  marker->SetRootActive(true);
  return marker;
}

void AnyMarkers::PutBack(std::unique_ptr<GUIGridCell> marker) {
  marker->SetRootActive(false);
  mPool.push_back(std::move(marker));
}

bool AnyMarkers::IsInView(const GUIGridCell& marker) {
  const SceneObject& object = *marker.GetGameObject();
  // Places count from the middle, so one test serves both sides: on a screen 1000 wide, a marker
  // 40 wide is in view up to 520.
  const glm::vec2 place = glm::abs(PlaceOnScreen(object)), half = BoundsOf(object, object).Size() / 2.f;
  const DesignSize screen = InterfaceSize();
  return place.x - half.x <= screen.width / 2 && place.y - half.y <= screen.height / 2;
}
