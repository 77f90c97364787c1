// What lies bare takes no touch for a moment.
#include "ui/common/late_touches.h"

#include <utility>

#include "core/game_manager.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

void LateTouches::Note(const UIBase& question) {
  mAreComing = GameManager::UIManager().GetTopUI().Get() == &question;   // else he touches what covers it
}
void LateTouches::Spare() {
  const auto below = GameManager::UIManager().GetTopUI();
  if (std::exchange(mAreComing, false) && below && below->GetGameObject()) LayBare(*below->GetGameObject());
}
