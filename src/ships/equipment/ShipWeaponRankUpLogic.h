// A weapon that a ship carries, beside the ship: what she does, and all that makes her better. Pushed with a
// WeaponPlace by whatever screen has a node for it: `Part<ShipWeaponRankUpLogic> mWeapon{this, "WeaponRankUp"};`
#pragma once
#include "data/global/ships/weapon_places.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/warships.h"
#include "handlers/ships/weapon_refits.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ships/storage/weapon_rise.h"
#include "ui/common/purchases/HeldButton.h"

// Shows one weapon place and offers the steps that improve what is mounted there. Its own state is
// small: the place, and the sound that waits for an answer. Data comes in through two
// subscriptions, one that just redraws and one that also celebrates a rise. The host screen hears
// through onHide that the panel has gone, and through onReplace that the player wants another
// weapon, which the host has to arrange.
class ShipWeaponRankUpLogic : public Screen {
 public:
  // The host screen stays in view, as this panel stands beside its ship.
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  // Closing takes away the confirmation first if it is open, and the panel itself on the next
  // call.
  void OnClose() override { mConfirm->IsVisible() ? mConfirm->Close() : Close(); }
  void ReloadDatas() override;
  // 0 while hidden, although mPlace still keeps the last place.
  std::uint32_t ShownSlot() const { return IsVisible() ? mPlace.slot : 0; }

  Notification<> onHide;
  Notification<const WeaponPlace&> onReplace;   // the player wants another weapon there; unheard: he can't

 private:
  void ShowWeapon(const AWeapon& weapon);
  void ShowStep(const AWeapon& weapon);
  void ShowButtons(const AWeapon& weapon);
  void ShowTarget();
  Cost CostOfStep() const;
  void OnClickRankup();
  // Takes the cost from the caller, so that the request after the confirmation carries the price
  // that was checked on the click.
  void RankUp(const AWeapon& weapon, const Cost& cost);
  void OnClickOneKeyLevelUpButton();
  void OnClickReplaceWeapon() { onReplace(mPlace); }
  void OnClickWeaponUpStarButton();
  void OnClickRefit();
  void ClickUnEquip();
  // Compares the argument with Weapon_Levelled to pick the effect.
  void OnRefreshWeapon(int rise);

  Child<Label> mName{this, "WeaponResearchName"}, mRank{this, "WeaponResearchRank"}, mLevel{this, "WeaponLV"},
      mPower{this, "WeaponFightCapacity"}, mNext{this, "StageUpLevel"},
      mHighest{this, "TopLevelSprite", "ID_WeaponMaxLevel"}, mMost{this, "WeaponResearchMaxRank", "ID_MaxArrvial"},
      mMostLevel{this, "WeaponResearchMaxLV"};
  Child<Sprite> mStage{this, "WeaponStage"}, mRankSign{this, "WeaponRank"}, mStars{this, "WeaponLevel"},
      mStarSlot{this, "WeaponLevelSlot"}, mShipType{this, "Weapontype"}, mMostSign{this, "WeaponResearchMaxRankSprite"};
  Child<Texture> mIcon{this, "WeaponIcon"};
  Slot<WeaponFigures> mFigures{this, "Weapon"};
  Slot<WeaponSlots> mSlots{this, "BallSlotNode"};
  Click mUnequip{this, "btnUnEquip", &ShipWeaponRankUpLogic::ClickUnEquip, "ID_UnequipAllSlot"};
  Slot<WeaponRefitProperties> mRefit{this, "RefitProperty"};
  Click mRefitButton{this, "RefitButton", &ShipWeaponRankUpLogic::OnClickRefit, "ID_StdWeaponChange2"};
  Slot<WeaponStepCost> mCost{this, "Costs"};

  Node mNeed{this, "NeedLabel"}, mSteps{this, "ResearchButtonObj"}, mOneKey{this, "OneKey"};
  // The interval ignores its argument, so a held button repeats at an even pace of 0.3.
  HeldButton mRankUp{this, "WeaponResearchButton", &ShipWeaponRankUpLogic::OnClickRankup, [](int) { return 0.3f; }};
  // The same node as mRankUp: that member handles the holding, and this one sets the caption and
  // whether the button is enabled.
  Child<Button> mRankUpButton{this, "WeaponResearchButton"};
  // Sits on the panel's own node. Its Rank() is 0 as long as no target is chosen.
  Slot<WeaponRankChoice> mTarget{this, "."};
  Click mOneKeyButton{this, "OneKeyLevelUpButton", &ShipWeaponRankUpLogic::OnClickOneKeyLevelUpButton};
  Click mReplace{this, "WeaponReplaceButton", &ShipWeaponRankUpLogic::OnClickReplaceWeapon, "ID_Member_Replace"};
  Node mBetter{this, "WeaponReplaceButton/RedPoint"};
  Click mUpStar{this, "WeaponUpStarButton", &ShipWeaponRankUpLogic::OnClickWeaponUpStarButton, "ID_WeaponUpStar"};
  Click mMask{this, "Mask", &ShipWeaponRankUpLogic::Close};
  // The first plays for a plain level, the second for any other rise.
  Node mRaised{this, "YRLA_ui_hecheng_2"}, mRaisedFar{this, "YRLA_ui_hecheng_2_shengji"};
  Part<WeaponRankUpConfirm> mConfirm{this, "WeaponRankUpConfirmDialog"};

  // Costs, ship, slots and ammunition all appear on this panel, so any of these notifications
  // redraws it as a whole. They are heard only while it is shown.
  WhileShown mChanges{this,
                      &ShipWeaponRankUpLogic::ReloadDatas,
                      OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo,
                      OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveWeaponListUpdate,
                      OnDelegateReceiveWeaponUpdateChangeProps,
                      OnDelegateReceiveEquipSlotChangeWeaponResult,
                      OnDelegateReceiveMessageWarShipWeaponFight,
                      OnReceiveHandleWeaponChangeCannonBallDelegate,
                      OnReceiveHandleWeaponSlotOpenDelegate};
  // Kept apart from mChanges because a rise also brings effects and a sound; OnRefreshWeapon calls
  // ReloadDatas itself.
  WhileShown mRises{this, &ShipWeaponRankUpLogic::OnRefreshWeapon, OnDelegateReceiveWeaponRankUp};
  // Names the place and not the weapon, so after an exchange the panel shows what is mounted there
  // now.
  WeaponPlace mPlace;
  // Above 0 while an answer is awaited. ShowUI and the first OnRefreshWeapon after the request set
  // it back to -1.
  int mSound = -1;   // of the step that the server was asked for
};
