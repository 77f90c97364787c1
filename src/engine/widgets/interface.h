// The interface as a whole: what is drawn in which order, what lies under a finger, where input goes.
#pragma once
#include "engine/widgets/events.h"
#include "engine/widgets/widget.h"

// Sees the objects of one layer below its own object. Several lie over each other: the higher depth is in front.
class UICamera : public Component {
 public:
  int depth = 0;
};

struct DesignSize { float width = 1280, height = 720; };
DesignSize InterfaceSize();                             // in units; the height is always 720
void SetScreenSize(int width, int height);              // pixels; tells OnScreenResized
inline Notification<> OnScreenResized;

void DrawInterface(Canvas& canvas);                     // all cameras, panels and widgets in their order

// Input in units of the interface, from the window or from a script; both take the same road.
Weak<SceneObject> ObjectAt(glm::vec2 point);            // the topmost collider
void PointerDown(int finger, glm::vec2 point);
void PointerMoved(int finger, glm::vec2 point);
void PointerUp(int finger, glm::vec2 point);
void PointerScrolled(glm::vec2 point, float delta);
void KeyPressed(int key);
void TextTyped(std::string_view text);
glm::vec2 LastHitPoint();
glm::vec2 PlaceOnScreen(const SceneObject& object);
