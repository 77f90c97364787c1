// The skill bar: the fire button with the state of the guns behind it, the ship's other weapons and skills round it,
// and the buttons of the camera.
#pragma once
#include "battle/hud/Hears.h"
#include "battle/hud/news/BattleVoiceRecordPlay.h"
#include "battle/hud/skills/BattleChooseSkill.h"
#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/hud/skills/CommonSkillState.h"
#include "battle/hud/skills/key_captions.h"
#include "ui/framework/screen.h"

class ShipController;

class BattleSkillLogic : public Screen {
 public:
  static inline Notification<> onDeleteGuideStep;   // a guide waits until the view was zoomed

  BattleSkillLogic();
  ~BattleSkillLogic() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void SetPlayerDie(bool isDead);
  void GameLoseFocus();                                      // every finger is up
  void EnableRightCamZoom(bool right);                       // the hand that looks round
  void CheckVoiceRecord() { mVoiceRecord->ReloadDatas(); }   // the setting has changed
  void HideSomeFuncForGuide();                               // what a first battle can do without
  void ShowOrHide(bool show);                                // out of view; everything on it goes on
  Weak<BattleSkillButton> ButtonOf(int skillId) const;       // none: it has no place
  int GetInitiavateSkillCount() const;                       // places for found skills that are taken

  // Seen through their sight, guns flash at the edge of the screen behind which they stand.
  void FireAntiAircraftGunUIEffect(glm::vec3 muzzle, glm::vec3 aim);

  void OnClickCameraZoom();
  void OnClickTopView();
  void OnClickBulletView();
  void OnClickSwitchAirforceView();
  void OnClickShowHelper();
  void OnClickOpenAircraftGun();
  void OnClickAntiAircraftZoom();
  void OnClickCloseAircraftGun();

 private:
  // Binding
  void InitSkills(ShipController& ship);
  int SlotFor(const SkillBase& skill, const ShipController& ship);
  void BindRoyale(Weak<SkillBase> skill);
  void BindWeaponState(Weak<SkillBase> skill, const ShipController& ship);

  void PlaceCaptions();

  // What changes while the battle goes on
  void CreateSkill(const Any& skill);
  void CreateAt(int slot, const Any& skill);   // in place of what is there
  void Create10Skill(const Any& skill) { CreateAt(11, skill); }
  void Create8Skill(const Any& skill) { CreateAt(9, skill); }
  void ResetBindSkillButton(const Any& skill);
  void CreateFoundSkill(const Any& skill);
  void DeleteSkill(const Any& id);
  void SwapSkill();
  void ChangePos();
  void CreateSkill1(const Any& skill);
  void InitABSkill();
  void UseABInfoSkill(const Any& use);
  void EmpSkillChange(const Any& mode);
  void ShowUsesLeft(const Any& skill);
  void ShowChooseSkillUI(const Any& offer) { mBattleChooseSkill->Show(offer.Get<SkillOffer>()); }
  void ShowPair();
  void ShowGunView(bool isOpen);
  void ShowCamZoom();

  Node mButtonsObj{this, "Buttons"}, mButtleButtons{this, "MainBattleButtons"};
  Node mHelps{this, "Helps"};   // the courses of torpedoes are shown
  Node mAntiAircraftGunButtons{this, "AntiAircraftGunButtons"};
  Slot<BattleSkillButton> mSkillButtons[16]{
      {this, "CommonFireNode"},     {this, "SkillFire1Node"},  {this, "SkillFire2Node"},  {this, "SkillFire3Node"},
      {this, "SkillFire4Node"},     {this, "SkillFire5Node"},  {this, "SkillFire51Node"}, {this, "SkillFire6Node"},
      {this, "SkillFire7Node"},     {this, "SkillFire8Node"},  {this, "SkillFire9Node"},  {this, "SkillFire10Node"},
      {this, "RallyFireSkillNode"}, {this, "DefendSkillNode"}, {this, "SkillFire11Node"}, {this, "SkillFire12Node"}};
  Slot<BattleSkillButton> mArenaItemSkillButtons[5]{{this, "ArenaItemSkill1Node"},
                                                    {this, "ArenaItemSkill2Node"},
                                                    {this, "ArenaItemSkill3Node"},
                                                    {this, "ArenaItemSkill4Node"},
                                                    {this, "ArenaItemSkill5Node"}};
  Slot<BattleSkillButton> mPetSkillButton{this, "PetSkillFireNode"};
  Slot<BattleSkillButton> mAntiAircraftGunButton{this, "AntiAircraftGunFireNode"};
  Slot<BattleVoiceRecordPlay> mVoiceRecord{this, "VoiceButtonNode"};
  Slot<BattleChooseSkill> mBattleChooseSkill{this, "ChooseSkill"};
  Slot<CommonSkillState> mSkillStates[3]{
      {this, "BatterySkillState"}, {this, "FishSkillState"}, {this, "SpecialSkillState"}};
  Slot<CommonSkillState> mAntiAircraftGunSkillStage{this, "AntiAircraftGunSkillState"};
  Click mCamZoom{this, "CamZoom", &BattleSkillLogic::OnClickCameraZoom};
  Click mCamZoomL{this, "CamZoomL", &BattleSkillLogic::OnClickCameraZoom};
  Click mTopView{this, "TopView", &BattleSkillLogic::OnClickTopView};
  Click mBulletView{this, "BulletView", &BattleSkillLogic::OnClickBulletView};
  Click mAirforceView{this, "AirforceView", &BattleSkillLogic::OnClickSwitchAirforceView};
  Child<Label> mAirforceViewName{this, "AirforceViewName"};
  Click mHelperView{this, "HelperView", &BattleSkillLogic::OnClickShowHelper};
  Click mOpenAntiAircraftGun{this, "OpenAntiAircraftGun", &BattleSkillLogic::OnClickOpenAircraftGun};
  Click mAntiAircraftZoom{this, "AntiAircraftZoom", &BattleSkillLogic::OnClickAntiAircraftZoom};
  Click mAntiAircraftZoomL{this, "AntiAircraftZoomL", &BattleSkillLogic::OnClickAntiAircraftZoom};
  Click mCloseAntiAircraftGun{this, "CloseAntiAircraftGun", &BattleSkillLogic::OnClickCloseAircraftGun};

  Hears mCreated[5]{{this, MsgCmd_BattleCreateSkill, &BattleSkillLogic::CreateSkill},
                    {this, MsgCmd_FestivalPVEDropSkill, &BattleSkillLogic::CreateFoundSkill},
                    {this, MsgCmd_Create10SkillPos, &BattleSkillLogic::Create10Skill},
                    {this, MsgCmd_Create8SkillPos, &BattleSkillLogic::Create8Skill},
                    {this, MsgCmd_ResetBindSkillButton, &BattleSkillLogic::ResetBindSkillButton}};
  Hears mStolen{this, MsgCmd_BattleCreateSkill1, &BattleSkillLogic::CreateSkill1};
  Hears mPairs[3]{{this, MsgCmd_InitABSkill, &BattleSkillLogic::InitABSkill},
                  {this, MsgCmd_UseABInfo, &BattleSkillLogic::UseABInfoSkill},
                  {this, MsgCmd_EmpABSkillChange, &BattleSkillLogic::EmpSkillChange}};
  Hears mOffered{this, MsgCmd_ShowChooseSkillUI, &BattleSkillLogic::ShowChooseSkillUI};
  Hears mDeleted{this, MsgCmd_BattleDeleteSkill, &BattleSkillLogic::DeleteSkill};
  Hears mSwapped{this, MsgCmd_SwapSkill, &BattleSkillLogic::SwapSkill};
  Hears mMoved{this, MsgCmd_ChangeSkillButtonPos, &BattleSkillLogic::ChangePos};
  Hears mUsed{this, MsgCmd_FestivalPVEDropSkill_UseCount, &BattleSkillLogic::ShowUsesLeft};

  Weak<ShipController> mShown;   // whose skills the buttons have
  Weak<SkillBase> mViceGuns;     // fire in place of the main guns at times: their state shows only then
  static constexpr int kFirstOfPair = 7, kSecondOfPair = 8;   // buttons that share a place
  int mInFront = kFirstOfPair;
  KeyCaptions mCaptions;
  float mCaptionTime = 0;   // seconds until they are placed again
  int mSkillCount = 0;
  int mWeaponGroups = 0;                    // on the bar, in a battle of all against all
  int mNextOrdinary = 0, mNextOfShip = 0;   // slots, while they are handed out
};
