// Brings a science on: how far it is, and what members can give.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/donations/DonationCard.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"

// Declares the dialog in which members donate to a science, whose id comes with the opening and is
// kept in mScienceId. Besides the science itself, it listens to the guild's shared items, the
// player's storage and his currencies, as any of these can change what the cards should show; all
// of them lead to a full ReloadDatas.
class GuildScienceUp : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the science's id
  void ReloadDatas() override;

 private:
  Child<Texture> mIcon{this, "Icon"};
  Child<Label> mNameLabel{this, "NameLabel"}, mLevelLabel{this, "LevelLabel"}, mEffectLabel{this, "EffectLabel"},
      mProgressLabel{this, "ProgressLabel"};
  Child<ProgressBar> mCurProgressBar{this, "CurProgressBar"};
  GUIGrid<GuildScienceDonateItem> mCards{this, "ScienceDonateGrid", "ScienceDonateItem"};
  Click mCloseButton{this, "BuyCloseButton", &GuildScienceUp::OnClose};
  WhileShown mChanges{this,
                      &GuildScienceUp::ReloadDatas,
                      DelegateOnReceiveGuildUpdateScience,
                      DelegateOnReceiveGuildUpdateShareItem,
                      OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  int mScienceId = 0;
};
