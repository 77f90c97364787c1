// Things that some quality levels leave out. Templates say ObjectOptimized(low=0); "high" counts for ultra, too.
#pragma once
#include "engine/scene/scene_object.h"

class ObjectOptimized : public Component {
 public:
  bool High = true, Middle = true, Low = true;   // it is shown there
  void Awake() override;
  void OnDestroy() override;
  void UpdateQuality();
};
