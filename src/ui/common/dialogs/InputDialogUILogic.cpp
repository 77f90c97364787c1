/*
 * Turns a dialog into one that takes a line of text: opening it provides a record, asking sets up
 * the field, and each update copies the field's content into the record's mInputString, where the
 * callbacks of the answer can read it.
 */
#include "ui/common/dialogs/InputDialogUILogic.h"

#include "engine/lang/localise.h"

const TemplateOf<InputDialogUILogic> kInputDialog{"InputDialogFrame"};

InputDialogData::~InputDialogData() = default;

void InputDialogUILogic::OnOpen(const Any& param) {
  if (param) return NewDialogUILogic::OnOpen(param);
  // Ask needs an InputDialogData, so opening without a parameter builds a stock question instead
  // of leaving the record null.
  const auto any =
      New<InputDialogData>(Localise("ID_Chat_Contentinput"), Localise("ID_OK"), Callback(), Localise("ID_Cancel"));
  NewDialogUILogic::OnOpen(Ref<DialogData>(any));
}
void InputDialogUILogic::Ask() {
  NewDialogUILogic::Ask();
  const auto question = mData.As<InputDialogData>();
  const bool hasText = question->mOpenType != InputDialogData::Input;
  mDescription.SetActive(hasText);
  mInput.SetActive(question->mOpenType != InputDialogData::Text);
  // With Input the description is hidden, so the question itself becomes the hint in the field.
  mInput->defaultText = hasText ? question->mInputDesc : question->mDesc;
  mInput->characterLimit = question->mCharLimit;
  // The field would otherwise still hold the answer to the previous question.
  mInput->Set("");
}
void InputDialogUILogic::OnUpdate() {
  NewDialogUILogic::OnUpdate();
  if (const auto question = mData.As<InputDialogData>()) question->mInputString = mInput->Value();
}
