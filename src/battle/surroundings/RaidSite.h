// A place that a raid may lay in ruins. The chart shows how it stands.
#pragma once
#include "engine/scene/scene_object.h"

struct RaidSite : Component {
  bool isRuined = false;
};
