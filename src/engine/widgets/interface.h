// The interface as a whole: what is drawn in which order, what lies under a finger, where input goes.
#pragma once
#include <optional>

#include "engine/widgets/events.h"
#include "engine/widgets/widget.h"

// Shows what stands below its own object. Several lie over each other: the higher depth is in front. An object on layer
// 0 counts to the layer of what it stands below.
class UICamera : public Component {
 public:
  int depth = 0;
  std::uint32_t cullingMask = ~0u;         // one bit a layer: whose panels are shown
  std::uint32_t eventReceiverMask = ~0u;   // whose objects can be touched

  void OnEnable() override;
  void OnDisable() override;
};

struct DesignSize {
  float width = 1280, height = 720;
};
DesignSize InterfaceSize();                  // in units; the height is always 720
void SetScreenSize(int width, int height);   // pixels; tells OnScreenResized
glm::ivec2 ScreenPixels();
struct CoveredSides {
  float left = 0, right = 0;
};   // units of the screen that a camera or a round corner takes
CoveredSides ScreenCover();
void SetScreenCover(CoveredSides cover);   // anchors keep clear of it; tells OnScreenResized
inline Notification<> OnScreenResized;

void DrawInterface(view::Canvas& canvas);   // all cameras, panels and widgets in their order

// Input in units of the interface, from the window or from a script; both take the same road.
Weak<SceneObject> ObjectAt(glm::vec2 point);    // the topmost collider
bool CanBeTouched(const SceneObject& object);   // its camera takes touches for its layer
bool HasControlAt(glm::vec2 point);             // also one that can't be touched at the moment
// Where a click reaches an object, or something below it. None while it is hidden, covered, off, or still resting from
// the last click.
std::optional<glm::vec2> ClickPoint(const SceneObject& object);
inline bool gManyFingers = true;   // false: a second finger counts for nothing
void PointerDown(int finger, glm::vec2 point);
void PointerMoved(int finger, glm::vec2 point);   // one that isn't down hovers
void PointerUp(int finger, glm::vec2 point);
void PointerScrolled(glm::vec2 point, float delta);   // steps of the wheel, up is more than 0
void KeyPressed(int key);                             // to the selected object
void TextTyped(std::string_view text);
struct TouchPoint {
  int id;
  glm::vec2 point;
};
List<TouchPoint> FingersDown();              // for what stands behind the interface
inline Notification<float> OnScrolledPast;   // the wheel, where the interface has nothing
void ForgetTouches();                        // the window lost the input: all fingers are up, without clicks

glm::vec2 LastHitPoint();
Weak<SceneObject> HoveredObject();
inline Weak<SceneObject> gKeyFocus;   // lit for keys and gamepads: it has a ring
Weak<SceneObject> SelectedObject();   // the one that hears keys
void SelectObject(Weak<SceneObject> object);
bool IsPressed(const SceneObject& object);
void PassTouchOn(const SceneObject& from, SceneObject& to);   // the finger on one object holds the other from now on
glm::vec2 PlaceOnScreen(const SceneObject& object);
glm::vec2 PointIn(const SceneObject& object, glm::vec2 point);   // from a place on screen to one relative to the object
Bounds BoundsOnScreen(const SceneObject& object);                // what a finger can touch of it, or its widget
float ScreenScale(const SceneObject& object);   // of the screen that the object belongs to; 1 outside of any
