/*
 * Extends the common dialog to show either a text or a field to write in: Ask switches between the
 * two by the question's type, and the click on OK puts what was written into the question's data.
 */
#include "settings/BattleChatSettingDialog.h"

#include "engine/lang/localise.h"

const TemplateOf<BattleChatSettingDialogUILogic> kTemplate{"BattleChatSettingDialogFrame"};

BattleChatSettingDialogData::BattleChatSettingDialogData(OpenType type, std::string desc, Callback ok, int charLimit)
    : DialogData(std::move(desc), Localise("ID_OK"), std::move(ok), Localise("ID_Cancel")),
      mOpenType(type),
      mCharLimit(charLimit) {}

void ShowBattleSettingDialog(Ref<BattleChatSettingDialogData> data) {
  Open<BattleChatSettingDialogUILogic>(Ref<DialogData>(std::move(data)));
}

Ref<BattleChatSettingDialogData> BattleChatSettingDialogUILogic::Question() const {
  return mData.As<BattleChatSettingDialogData>();
}
void BattleChatSettingDialogUILogic::Ask() {
  NewDialogUILogic::Ask();
  const auto question = Question();
  // Data of another type gives null here; then the dialog stays as the base has set it up.
  if (!question) return;
  const bool isInput = question->mOpenType == BattleChatSettingDialogData::Input;
  mInput.SetActive(isInput);
  mScroll.SetActive(!isInput);
  if (!isInput) return;
  mInput->characterLimit = question->mCharLimit;
  mInput->defaultText = question->mDesc;
  mInput->SetQuietly("");
}
void BattleChatSettingDialogUILogic::OnClickOKButton() {
  // Comes before the base handles the click, because the callback for OK reads mInputString.
  if (const auto question = Question(); question && mInput.IsActive()) question->mInputString = mInput->Value();
  NewDialogUILogic::OnClickOKButton();
}
