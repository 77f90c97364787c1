/*
 * Turns the pad under the finger into steering for the craft in each frame, and parks the rest of
 * the screen from ShowUI until HideUI gives it back.
 */
#include "battle/hud/panels/BattleCameraCntUILogic.h"

#include "battle/ships/PlayerShipController.h"
#include "ui/framework/touch.h"

const TemplateOf<BattleCameraCntUILogic> kTemplate{"BattleCameraCnt"};

void BattleCameraCntUILogic::LoadResource() {
  // A second call would hook OnPress to the pads again.
  if (bInitUI) return;
  Screen::LoadResource();
  for (const Node* pad : {&mUp, &mDown, &mLeft, &mRight})
    AddPressCallback(&pad->Object(), {this, &BattleCameraCntUILogic::OnPress});
}
void BattleCameraCntUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mParking.Park(*GetGameObject()->Parent());
}
void BattleCameraCntUILogic::HideUI() {
  mParking.Return();
  mHeld = nullptr;
  Screen::HideUI();
}

void BattleCameraCntUILogic::OnPress(SceneObject& pad, bool isDown) {
  // Letting go of a pad that is no longer held changes nothing: press Up, press Left, release Up,
  // and Left still steers.
  if (isDown || mHeld.Get() == &pad) mHeld = isDown ? &pad : nullptr;
}
void BattleCameraCntUILogic::OnUpdate() {   // keys and stick fly it by themselves
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own || !mHeld) return;
  const auto is = [this](const Node& pad) { return float(mHeld.Get() == &pad.Object()); };
  own->SteerCraft({is(mLeft) - is(mRight), is(mUp) - is(mDown)});
}
void BattleCameraCntUILogic::OnClose() {
  const auto own = PlayerShipController::GetMainPlayerController();
  if (own && own->FliesCamera()) own->ControlTheCamera();
}
