// What has to be drawn anew when one picture of the interface follows another.
#pragma once
#include "engine/lang/list.h"
#include "engine/view/shape.h"

namespace view {

// The parts of the screen in which two lists of shapes differ, a few at most. They may overlap.
List<Rect> ChangedAreas(const List<Shape>& before, const List<Shape>& after, const Rect& screen);

}
