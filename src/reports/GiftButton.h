// Gives a player of the battle a flower or an egg: one at a touch, more while it is held.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
struct TReportPlayer;
}

enum GiveType : std::uint32_t { GiveType_Flower = 1, GiveType_Egg };

class GiftButton : public GUIGridCell {
 public:
  void Init() override;
  void SetPlayer(const Ref<PROTO_MATCH::TReportPlayer>& player, GiveType type);   // none: he can't get any

 private:
  void OnClickGift();
  void OnPressGift(SceneObject& button, bool isPressed);
  void GiveMore();
  void Give();
  Child<Button> mButton{this, "."};
  Ref<PROTO_MATCH::TReportPlayer> mPlayer;
  GiveType mType = GiveType_Flower;
  Ref<GUITimer> mHeld;
  double mNextTouch = 0;
};
