// The skill bar: the fire button, the ship's other weapons and skills round it, and the buttons of the camera.
#pragma once
#include "battle/hud/BattleSkillButton.h"
#include "ui/framework/screen.h"

// Declares the ring of battle buttons and ties it to one ship's skills. Nodes, button slots and
// clicks are bound by name to objects of this screen, and the clicks run the public handlers.
// BattleUILogic drives it from outside: it calls the two flak handlers for the keyboard, passes on
// the loss of focus and hides the ring while a torpedo is steered.
class ShipController;
class SkillManager;

class BattleSkillLogic : public Screen {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void SetPlayerDie(bool isDead);
  void GameLoseFocus();   // every finger is up

  void OnClickCameraZoom();
  void OnClickTopView();
  void OnClickBulletView();
  void OnClickOpenAircraftGun();
  void OnClickCloseAircraftGun();

 private:
  void InitSkills(ShipController& ship);
  int SlotFor(SkillBase& skill, ShipController& ship);
  void ShowGunView(bool isOpen);
  void Bind(BattleSkillButton& button, Weak<SkillBase> skill);

  Node mButtonsObj{this, "Buttons"}, mButtleButtons{this, "MainBattleButtons"};
  Node mAntiAircraftGunButtons{this, "AntiAircraftGunButtons"};
  // An index isn't the number in the node's name: SkillFire51Node takes index 6, so SkillFire6Node
  // is 7, and SkillFire11Node is 14, after the rally and defend buttons.
  Slot<BattleSkillButton> mSkillButtons[16]{
      {this, "CommonFireNode"},     {this, "SkillFire1Node"},  {this, "SkillFire2Node"},  {this, "SkillFire3Node"},
      {this, "SkillFire4Node"},     {this, "SkillFire5Node"},  {this, "SkillFire51Node"}, {this, "SkillFire6Node"},
      {this, "SkillFire7Node"},     {this, "SkillFire8Node"},  {this, "SkillFire9Node"},  {this, "SkillFire10Node"},
      {this, "RallyFireSkillNode"}, {this, "DefendSkillNode"}, {this, "SkillFire11Node"}, {this, "SkillFire12Node"}};
  Slot<BattleSkillButton> mAntiAircraftGunButton{this, "AntiAircraftGunFireNode"};
  Click mCamZoom{this, "CamZoom", &BattleSkillLogic::OnClickCameraZoom};
  Click mTopView{this, "TopView", &BattleSkillLogic::OnClickTopView};
  Click mBulletView{this, "BulletView", &BattleSkillLogic::OnClickBulletView};
  Click mOpenAntiAircraftGun{this, "OpenAntiAircraftGun", &BattleSkillLogic::OnClickOpenAircraftGun};
  Click mCloseAntiAircraftGun{this, "CloseAntiAircraftGun", &BattleSkillLogic::OnClickCloseAircraftGun};

  // Weak, so the buttons don't keep the ship alive; test it before use.
  Weak<ShipController> mShown;   // whose skills the buttons have
  int mSkillCount = 0;
  int mNextOrdinary = 0, mNextOfShip = 0;   // slots, while they are handed out
};
