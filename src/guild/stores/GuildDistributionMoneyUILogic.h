// How much of the guild's money, or how many of its supplies, a member gets.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/stores/GuildStepper.h"

// The stepper holds the count that is sent, and the input field is a second way to set it. Each
// writes its changes to the other.
class GuildDistributionMoneyUILogic : public GuildDialog {
 public:
  // What the caller passes to Open: who receives, and the item to hand out. The item may also be
  // the guild's money.
  struct Gift {
    std::string roleId;
    std::uint32_t item = 0;
  };
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a Gift
  void ReloadDatas() override;

 private:
  std::uint64_t Held() const;
  void ShowCount();
  void OnSubmitInputValue();
  void OnClickOKButton();

  Child<Label> mTitleLabel{this, "TitleLabel"}, mDescription{this, "Description"}, mMoneyLabel{this, "MoneyLabel"},
      mMoneyValue{this, "MoneyValue"};
  Child<Sprite> mMoneyTypeSprite{this, "MoneyTypeSprite"};
  Slot<GuildStepper> mCount{this, "Stepper"};
  Child<InputField> mInput{this, "Input"};
  Click mOKButton{this, "OKButton", &GuildDistributionMoneyUILogic::OnClickOKButton, "ID_OK"};
  Click mCancelButton{this, "CancelButton", &GuildDistributionMoneyUILogic::OnClose, "ID_Cancel"};
  Click mCloseButton{this, "CloseButton", &GuildDistributionMoneyUILogic::OnClose};
  // News of the shared items runs ReloadDatas, which sets the limit anew.
  WhileShown mChanges{this, &GuildDistributionMoneyUILogic::ReloadDatas, DelegateOnReceiveGuildUpdateShareItem};
  // Kept as a member because ReloadDatas and the OK button need it after OnOpen has returned.
  Gift mGift;
};
