// Finds the layout for a battle.
#include "data/global/player/button_layouts.h"

#include <ranges>

#include "messages/PROTO_SETTING.h"

constexpr std::uint32_t kDiamondBattle = 11;   // the only battle with layouts of its own

void ButtonLayouts::ResiveSettingButtonSave(const Ref<Layout>& layout) {
  const auto isSame = [&](const Ref<Layout>& old) {
    return old->ArenaType == layout->ArenaType && old->WarshipType == layout->WarshipType;
  };
  const auto old = std::ranges::find_if(ButtonSettings, isSame);
  if (old != ButtonSettings.end())
    *old = layout;
  else
    ButtonSettings.push_back(layout);
}

// Ordinary battles share one, stored as type 0. Earlier clients stored it under the battle that was running.
Ref<ButtonLayouts::Layout> ButtonLayouts::GetSettingButton(int shipType, bool isDiamondBattle) const {
  Ref<Layout> earlier;
  for (const Ref<Layout>& layout : ButtonSettings) {
    if (int(layout->WarshipType) != shipType || (layout->ArenaType == kDiamondBattle) != isDiamondBattle) continue;
    if (isDiamondBattle || layout->ArenaType == 0) return layout;
    if (!earlier) earlier = layout;
  }
  return earlier;
}
