// Where everything in the interface stands at this moment, in the order of drawing. Drawing and touches go by it; it
// holds plain pointers and is good until the scene changes.
#pragma once
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"

struct FlatPlace {   // of an object on screen: turned, scaled, moved
  glm::mat2 axes{1};
  glm::vec2 move{0};

  glm::vec2 operator()(glm::vec2 point) const { return axes * point + move; }
  glm::vec2 Inverse(glm::vec2 point) const;
  FlatPlace Below(const SceneObject& object) const;   // of an object that stands directly below this one
  FlatPlace Below(const SceneObject& object, glm::vec2 scale) const;   // as if it had that scale
};
FlatPlace PlaceOf(const SceneObject& object);   // relative to its camera

glm::vec4 WithoutRoomForFingers(const BoxCollider& box);   // as large as the control looks

struct PlacedThing {
  SceneObject* object;
  Widget* widget;   // this, or the collider, may be none
  BoxCollider* collider;
  FlatPlace place;
  glm::vec2 scale;   // that it has, or will have when its tweens are through
  float alpha;
  int depth;
  bool canBeTouched;   // its camera takes touches for its layer
};

struct PlacedPanel {
  const Panel* panel = nullptr;   // none: what stands in no panel
  ScrollView* scroll = nullptr;
  int camera = 0;                    // its place among the cameras
  int screen = 0, screenDepth = 0;   // that it belongs to: its place, the depth of its own panel
  float screenZ = 0, z = 0;          // screens that lie over others stand nearer
  bool isPage = false;               // on screen, and hides the screens behind it
  bool clipping = false;
  glm::vec4 region{-1e6f, -1e6f, 1e6f, 1e6f};   // left, bottom, right, top
  float softness = 0;
  List<PlacedThing> things;

  bool Shows(glm::vec2 point) const;
};
List<PlacedPanel> Arrange();
List<PlacedPanel> ArrangePicture();   // with what is still coming or going
// Only what stands below an object, as if that stood in the middle of the screen, at this scale.
List<PlacedPanel> ArrangeBelow(const SceneObject& object, glm::vec2 scale);
void DrawPanels(view::Canvas& canvas, const List<PlacedPanel>& panels);

struct Hit {
  Weak<SceneObject> object;
  List<Weak<ScrollView>> scrolls;   // that a drag from here may move, the innermost first
};
Hit HitAt(glm::vec2 point);
Hit HitIn(const List<PlacedPanel>& panels, glm::vec2 point);
// Where a finger reaches an object: at its middle or, where something else stands there, beside that. None while it is
// hidden, covered, or out of view. `fits` may refuse what is hit.
std::optional<glm::vec2> ReachPoint(const SceneObject& object, const List<PlacedPanel>& panels = Arrange(),
                                    bool (*fits)(const SceneObject& hit) = nullptr);
// What a finger at an object's middle reaches in its place. None: it reaches the object, there or beside what stands on
// it; or the object isn't in view.
Weak<SceneObject> CoverOf(const SceneObject& object, const List<PlacedPanel>& panels = Arrange());

List<Weak<UICamera>> Cameras();   // that are on, by depth
