// Asks in the settings of the quick chat: for a line of text, or whether something is to be bought.
#pragma once
#include "ui/common/dialogs/DialogUILogic.h"

struct BattleChatSettingDialogData : DialogData {
  enum OpenType { Text, Input } mOpenType = Text;
  // Of an input the description stands in the field until he writes.
  BattleChatSettingDialogData(OpenType type, std::string desc, Callback ok, int charLimit = 18);
  int mCharLimit;
  std::string mInputString;   // what he has written, once he said OK
};
void ShowBattleSettingDialog(Ref<BattleChatSettingDialogData> data);

class BattleChatSettingDialogUILogic : public NewDialogUILogic {
 protected:
  void Ask() override;
  void OnClickOKButton() override;

 private:
  Ref<BattleChatSettingDialogData> Question() const;
  Node mScroll{this, "ScrollView"};
  Child<InputField> mInput{this, "Input"};
};
