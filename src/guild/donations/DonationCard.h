// One of the things that members give: what it brings, how many the player has, and how many he gives. Fragment
// `FleetGoods`.
#pragma once
#include "data/global/guild/science.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "guild/stores/GuildStepper.h"

class GuildScienceDonateItem : public GUIGridCell {
 public:
  void Init() override;
  void Begin();   // with the first way to give, and one step of it
  void UpdataInfo(int science, const DonationChoice& choice, int place);   // 0: for the guild's level; keeps the count

 private:
  const Donation& Chosen() const { return mIsSecond ? mChoice.second : mChoice.first; }
  void ShowGoods();
  void ShowCount();
  void OnClickSelectToggle();
  void OnClickDonateButton();

  Child<Sprite> mBackground{this, "BGSprite"}, mCurrencyIcon{this, "CurrencyIcon"};
  Child<Texture> mFlagOrdinary{this, "FlagOrdinary"};
  Child<Label> mFlagDonateTitle{this, "FlagDonateTitle"}, mExpVelue{this, "ItemExpVelue"},
      mExpLabel{this, "ItemExpLabel", "ID_Guild_EXP"}, mGuildCoinVelue{this, "GuildCoinVelue"},
      mHaveLabel{this, "HaveLabel", "ID_Guild_CurOwn"}, mHaveVelue{this, "HaveVelue"},
      mDonateCountLabel{this, "DonateCount"}, mGetWayLabel{this, "GetWayLabel"};
  Click mSelectToggle{this, "SelectPushButton", &GuildScienceDonateItem::OnClickSelectToggle, "ID_Change"};
  Click mDonateButton{this, "DonateButton", &GuildScienceDonateItem::OnClickDonateButton, "ID_Guild_Donate"};
  Slot<GuildStepper> mCount{this, "."};
  int mScience = 0;
  DonationChoice mChoice;
  bool mIsSecond = false;
};
