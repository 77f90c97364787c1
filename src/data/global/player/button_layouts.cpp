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

Ref<ButtonLayouts::Layout> ButtonLayouts::GetSettingButton(int shipType, bool isDiamondBattle) const {
  for (const Ref<Layout>& layout : ButtonSettings)
    if (int(layout->WarshipType) == shipType && (!isDiamondBattle || layout->ArenaType == kDiamondBattle))
      return layout;
  return nullptr;
}
