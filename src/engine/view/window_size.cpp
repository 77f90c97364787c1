// Sums with the sizes of desktop and window.
#include "engine/view/window_size.h"

#include <algorithm>

constexpr int kUsualDpi = 96, kBesideWindow = 80;   // pixels that stay free at the usual density

float view::GetDPIScale(glm::ivec2 desktop, int dpi, glm::vec2 window) {
  // The usual density says nothing about the screen, so its width decides: 2560 / 1920 gives 1.33.
  // Another density decides by itself: 144 / 96 gives 1.5.
  float scale = dpi == kUsualDpi ? desktop.x / 1920.f : dpi / float(kUsualDpi);
  const float widest = desktop.x - kBesideWindow * (dpi == kUsualDpi ? 1 : scale);
  if (scale * window.x > widest) scale = widest / window.x;
  if (scale * window.y > desktop.y) scale = desktop.y / window.y;
  // A desktop of size zero, or one narrower than the free strip, ends at zero or below.
  return scale > 0 ? scale : 1;
}

glm::ivec2 view::GetStandardSmallWindowSize(glm::vec2 display, glm::ivec2 window) {
  if (display.x >= window.x && display.y >= window.y) return window;
  // The larger ratio shrinks both sides: 1600x900 on 1280x800 has 1.25 and 1.125, hence 1280x720.
  return glm::vec2(window) / std::max(window.x / display.x, window.y / display.y);
}

// Adding 15 rounds up: a width of 1366 gives 769, not 768.
glm::ivec2 view::PictureSize(glm::ivec2 window) { return {window.x, std::min(window.y, (window.x * 9 + 15) / 16)}; }

glm::ivec2 view::CentrePlace(const ScreenArea& workArea, glm::ivec2 window) {
  return workArea.place + (workArea.size - window) / 2;
}

view::ScreenArea view::WindowOn(const ScreenArea& workArea, glm::ivec2 wished) {
  constexpr int kTitleBar = 40;   // with the lower border; most are lower
  const ScreenArea free{workArea.place, workArea.size - glm::ivec2(0, kTitleBar)};
  const glm::ivec2 size = GetStandardSmallWindowSize(free.size, wished);
  return {CentrePlace(free, size), size};
}
