// The rules of a feature, and the box for a line of text.
#include "ui/common/dialogs/HelpUILogic.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "ui/common/help.h"
#include "ui/doors.h"

const TemplateOf<CommonHelpUILogic> kHelp{"CommonHelpPanel"};
const TemplateOf<SimpleInputUILogic> kInput{"SimpleInputFrame"};

void ShowHelp(const std::string& desc, const std::string& title, int previewType, const std::string& previewDesc) {
  Open<CommonHelpUILogic>(CommonHelpUILogic::Param{title, desc, previewType, previewDesc});
}
void AskForText(std::function<void(const std::string& text)> written) {
  Open<SimpleInputUILogic>(SimpleInputUILogic::Written(std::move(written)));
}

static List<std::string> RulesIn(const std::string& text) {
  List<std::string> rules = Split(text, "/r/n");
  std::erase(rules, "");
  return rules;
}

void CommonHelpUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto& help = param.Get<Param>();
  mTitle->text = Localise(help.title.empty() ? "ID_Rank_LadderRuleDescription" : help.title);
  const List<std::string> rules = RulesIn(Localise(help.desc));
  mRules.Fill(rules.size(), [&](Rule& cell, int i) {
    cell.mContent->text = rules[i];
    cell.mContent->overflow = Label::Overflow::ResizeHeight;
    cell.mContent->Fit();
  });
  mRules.GetParentScrollView()->ResetPosition();
  mPreviewType = help.previewType;
  btnYinDao.SetActive(mPreviewType > 0);
  btnYinDao.SetText(help.previewDesc);
}

void CommonHelpUILogic::OnClickYinDao() {
  Close();
  if (gShowFunctionPreview) gShowFunctionPreview(mPreviewType);
}

void SimpleInputUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mWritten = param.Get<Written>();
}
void SimpleInputUILogic::OnOKButton() {
  Close();
  mWritten(mInput->Value());
  mInput->Set("");
}
