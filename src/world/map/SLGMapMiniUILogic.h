// All waters at once: a flag for each country, and a ring where the player looks. A touch on a flag, or two beside
// them, lead there.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TCountryInfo;
}

class SLGMapMiniUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct CountryFlag : GUIGridCell {
    void UpdateItem(const PROTO_SOCIAL_SLG_WAR::TCountryInfo& country);
    void ClickItem();
    Child<Label> mCountryName{this, "CountryName"};
    Child<Sprite> mBg{this, "Bg"}, mFlag{this, "Flag"};
    Click mTouch{this, ".", &CountryFlag::ClickItem};
    int mCapital = 0;
  };
  void LoadResource() override;
  void ClickMap();

  GUIGrid<CountryFlag> mMapItems{this, "MapMini", "MiniCountryItem"};
  Node mMap{this, "MapMini"}, mPoint{this, "MyPoint"};
  Child<Label> mTitle{this, "Title", "ID_SLGWAR_MiniMap"}, mTips{this, "TipsLabel", "ID_SLGWAR_DituShuoming"};
  Click mClose{this, "Close", &SLGMapMiniUILogic::OnClose};
};
