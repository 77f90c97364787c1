// Shows and hides objects as the quality changes.
#include "core/scenes/quality_parts.h"

#include "core/device/game_quality.h"
#include "engine/assets/templates.h"

// A component switches its own object on or off by the quality level, once in Awake and again at
// each change. It listens from Awake to OnDestroy, not just while active, so an object that it has
// hidden can come back with the next change.
void ObjectOptimized::Awake() {
  GameQuality::OnQualityChanged += {this, &ObjectOptimized::UpdateQuality};
  UpdateQuality();
}
void ObjectOptimized::OnDestroy() { GameQuality::OnQualityChanged -= {this, &ObjectOptimized::UpdateQuality}; }

void ObjectOptimized::UpdateQuality() {
  const EQuality level = GameQuality::Quality();
  // Levels above Quality_High share its flag, and a level without a flag shows the object.
  Object().SetActive(level >= Quality_High     ? High
                     : level == Quality_Middle ? Middle
                     : level == Quality_Low    ? Low
                                               : true);
}

static const ComponentWord kWord{"ObjectOptimized", [](SceneObject& object, const TemplateSettings& settings) {
                                   ObjectOptimized& part = object.Add<ObjectOptimized>();
                                   // A missing setting counts as 1, so templates name only the
                                   // levels that hide it.
                                   part.High = settings.Number("high", 1) != 0;
                                   part.Middle = settings.Number("middle", 1) != 0;
                                   part.Low = settings.Number("low", 1) != 0;
                                 }};
