// The rules of a feature, and the box for a line of text.
#pragma once
#include "ui/framework/screen.h"

// Declares two small screens that leave the one beneath them visible and get their content through
// ShowUI's Any. The first shows a title and a grid of rules, with a button of its own beside the
// one that closes it; the second takes a line of text and has a callback for it.
class CommonHelpUILogic : public Screen {
 public:
  // previewType has no default: Param{title, desc} makes it 0, but a plain "Param p;" leaves it
  // undefined until it is set.
  struct Param {
    std::string title, desc;
    int previewType;
    std::string previewDesc;
  };
  CommonHelpUILogic();
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;   // a Param

 private:
  struct Rule : GUIGridCell {
    Child<Label> mContent{this, "ContentLabel"};
  };
  void OnClickYinDao();
  Child<Label> mTitle{this, "RuleDescriptionLabel"};
  GUIGrid<Rule> mRules{this, "Rules"};
  Click btnYinDao{this, "BtnYinDao", &CommonHelpUILogic::OnClickYinDao};
  Click mCloseHelpButton{this, "HelpCloseButton", &CommonHelpUILogic::Close};
  int mPreviewType = 0;
};

// The caller passes the callback itself as the parameter. Whatever it captures by reference must
// still exist when it is called, which can be long after the screen was opened.
class SimpleInputUILogic : public Screen {
 public:
  using Written = std::function<void(const std::string& text)>;
  SimpleInputUILogic();
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;   // a Written

 private:
  void OnOKButton();
  Child<InputField> mInput{this, "Input"};
  Click mOKButton{this, "OKButton", &SimpleInputUILogic::OnOKButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &SimpleInputUILogic::Close};
  Written mWritten;
};
