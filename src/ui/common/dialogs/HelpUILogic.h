// The rules of a feature, and the box for a line of text.
#pragma once
#include "ui/common/PopUp.h"
#include "ui/framework/asks_player.h"

class CommonHelpUILogic : public PopUp {
 public:
  struct Param {
    std::string title, desc;
    int previewType;
    std::string previewDesc;
  };
  void OnOpen(const Any& param) override;   // a Param

 private:
  struct Rule : GUIGridCell {
    Child<Label> mContent{this, "ContentLabel"};
  };
  void OnClickYinDao();
  void FitFrame();
  Child<Label> mTitle{this, "RuleDescriptionLabel"};
  GUIGrid<Rule> mRules{this, "Rules"};
  Click btnYinDao{this, "BtnYinDao", &CommonHelpUILogic::OnClickYinDao};
  Click mCloseHelpButton{this, "HelpCloseButton", &CommonHelpUILogic::Close};
  int mPreviewType = 0;
  float mUnusedText = 0, mUnusedFoot = 0;   // by so much the frame is lower than its template
};

class SimpleInputUILogic : public PopUp, public AsksPlayer {
 public:
  using Written = std::function<void(const std::string& text)>;
  struct Question {
    Written written;
    bool isPublic = false;
    int most = 60;      // letters
    std::string hint;   // in the empty field; none: the common one
  };
  // Barred words are masked first, and the player may look at the line again before he sends it.
  static void AskForPublicText(Written written, int most, const std::string& hint) {
    Open<SimpleInputUILogic>(Question{std::move(written), true, most, hint});
  }
  void OnOpen(const Any& param) override;   // a Question

 private:
  void OnOKButton();
  Child<InputField> mInput{this, "Input"};
  Click mOKButton{this, "OKButton", &SimpleInputUILogic::OnOKButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &SimpleInputUILogic::Close};
  Question mQuestion;
};
