// How large the window is at the start, and where it stands.
#pragma once
#include <glm/glm.hpp>

namespace view {

struct ScreenArea {   // pixels, from above
  glm::ivec2 place{0}, size{0};
};

// By how much a window of that size may grow on this desktop, so that its texts are read as easily as on others.
float GetDPIScale(glm::ivec2 desktop, int dpi, glm::vec2 window);
// That size, or the largest of its shape that fits the display.
glm::ivec2 GetStandardSmallWindowSize(glm::vec2 display, glm::ivec2 window);
// The part of a window that is drawn: screens need 16:9 or more, so narrower windows get bars above and below.
glm::ivec2 PictureSize(glm::ivec2 window);
glm::ivec2 CentrePlace(const ScreenArea& workArea, glm::ivec2 window);   // of its upper left corner
// A window of that size, or the largest of its shape that the work area holds together with a title bar, in the middle.
ScreenArea WindowOn(const ScreenArea& workArea, glm::ivec2 wished);

}
