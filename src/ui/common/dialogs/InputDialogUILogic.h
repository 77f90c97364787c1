// A question that is answered with a line of text: `Open<InputDialogUILogic>(Ref<DialogData>(question));`
#pragma once
#include "engine/widgets/controls.h"
#include "ui/common/dialogs/DialogUILogic.h"

struct InputDialogData : DialogData {
  enum OpenType { Text, Input, InputAndText };   // with Input the question stands in the field
  using DialogData::DialogData;
  ~InputDialogData() override;
  OpenType mOpenType = Input;
  std::string mInputDesc;     // stands in the empty field below a question
  int mCharLimit = 18;        // letters
  std::string mInputString;   // what he has written so far
};

class InputDialogUILogic : public NewDialogUILogic {
 public:
  void OnOpen(const Any& param) override;   // none: any question
  void OnUpdate() override;

 private:
  void Ask() override;
  Child<InputField> mInput{this, "Input"};
};
