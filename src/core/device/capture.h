// Pictures of the screen, to be shared.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/routine.h"
#include "engine/view/image.h"

inline std::function<view::Image()> gTakeScreen;   // the client's window gives it; none: there is nothing to see

namespace GameUtil {
// At the end of the frame, so that a screen can hide its buttons first: saves a part of the screen, in pixels from the
// upper left, and tells the file. No size: up to the far edge. Nothing is told when it fails.
Routine GetCapture(std::function<void(const std::string& file)> action, int left = 0, int top = 0, int width = 0,
                   int height = 0);
void DeleteCapture(const std::string& file);   // which the platform has taken; others' files stay
view::Image Cut(const view::Image& image, int left, int top, int width, int height);
}
