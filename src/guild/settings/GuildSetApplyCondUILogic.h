// Who may apply to the guild, and whether he is taken in at once.
#pragma once
#include "guild/GuildDialog.h"

class GuildSetApplyCondUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;

 private:
  // The values index mSetCondItems, so their order must match its initialisers; Count, being last,
  // gives the array its size.
  enum E_ConditionType { VIPLv, PlayerLv, Count };
  struct SettingConditionItem : GUIGridCell {
    void Show(const std::string& caption, int min, int max, int level);
    // A level already above mMax stays put instead of being pulled down: with mMax 5, level 4 goes
    // to 5, and level 7 stays at 7.
    void OnClickAddButton() { RefreshConditionlv(std::min(mLevel + 1, std::max(mMax, mLevel))); }
    // The mirror of adding: with mMin 1, level 2 goes to 1, while level 0, already below, stays at
    // 0.
    void OnClickDisButton() { RefreshConditionlv(std::max(mLevel - 1, std::min(mMin, mLevel))); }
    void RefreshConditionlv(int level);
    int Level() const { return mLevel; }
    Child<Label> mConditionLabel{this, "ConditionLabel"}, mValueLabel{this, "ValueLabel"};
    Click mAddButton{this, "AddButton", &SettingConditionItem::OnClickAddButton};
    Click mDisButton{this, "DisButton", &SettingConditionItem::OnClickDisButton};
    // Equal bounds until Show sets the real ones.
    int mMin = 0, mMax = 0, mLevel = 0;
  };
  void OnClickOKButton();

  Slot<SettingConditionItem> mSetCondItems[Count]{{this, "VIPCondition"}, {this, "PlayerCondition"}};
  Child<Toggle> mAutoCheckToggle{this, "AutoCheckToggle"};
  Click mOKButton{this, "OKButton", &GuildSetApplyCondUILogic::OnClickOKButton, "ID_OK"};
  Click mCancelButton{this, "CancelButton", &GuildSetApplyCondUILogic::OnClose, "ID_Cancel"};
  Click mCloseButton{this, "CloseButton", &GuildSetApplyCondUILogic::OnClose};
};
