// The action is set whenever the wardrobe draws itself, so a touch never does what was offered before.
#include "profile/looks/Wardrobe.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "engine/lang/localise.h"

void Wardrobe::Offer(const Click& button, const std::string& caption, std::function<void()> action) {
  button.SetText(caption);
  button->isEnabled = bool(action);
  mAction = std::move(action);
}
void Wardrobe::OnUse() {
  if (const auto action = mAction) action();
}
void Wardrobe::OnUpdate() {
  if (std::exchange(mSecond, CurServerTime()) != CurServerTime()) ShowTime();
}
std::string Wardrobe::TimeLeft(std::int64_t end) {
  return end ? GameUtil::RefreshTimeString(std::max<std::int64_t>(end - CurServerTime(), 0), true)
             : Localise("ID_Skins_Permanent");
}
