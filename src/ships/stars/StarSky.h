// The night sky, as somebody sees it who turns his head. Templates write StarSky(yaw=30 pitch=-45).
#pragma once
#include <optional>

#include "engine/widgets/widget.h"

struct SkyView {   // degrees; a pitch below 0 looks up
  float yaw = 0, pitch = -45;

  // Where a place round the viewer is seen: units from the middle of the screen, and how far ahead it lies. None: it is
  // behind him.
  std::optional<glm::vec3> ToScreen(glm::vec3 place) const;
  bool operator==(const SkyView&) const = default;
};

class StarSky : public Widget {
 public:
  SkyView view;
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;
};
