// Where the player put the buttons of the battle screen, for each type of ship.
#pragma once
#include "data/global/store.h"

namespace PROTO_SETTING {
struct TButtonSetting;
}

inline namespace GlobalDatas {
struct ButtonLayouts : Facet {
  using Layout = PROTO_SETTING::TButtonSetting;

  List<Ref<Layout>> ButtonSettings;

  void ResiveSettingButtonSave(const Ref<Layout>& layout);   // takes the place of the one for that battle and ship
  Ref<Layout> GetSettingButton(int shipClass, bool isDiamondBattle) const;   // none: as the client keeps it
};
}
