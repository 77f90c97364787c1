// The rules of a feature, and the box for a line of text.
#include "ui/common/dialogs/HelpUILogic.h"

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "ui/common/help.h"

const TemplateOf<CommonHelpUILogic> kHelp{"CommonHelpPanel"};
const TemplateOf<SimpleInputUILogic> kInput{"SimpleInputFrame"};

// Mind the order: callers give the text before the title, while Param starts with the title.
void ShowHelp(const std::string& desc, const std::string& title, int previewType, const std::string& previewDesc) {
  Open<CommonHelpUILogic>(CommonHelpUILogic::Param{title, desc, previewType, previewDesc});
}
// Only the callback is given, so the defaults of Question apply: no masking, at most 60 letters
// and the common hint.
void AskForText(std::function<void(const std::string& text)> written) {
  Open<SimpleInputUILogic>(SimpleInputUILogic::Question{std::move(written)});
}

static List<std::string> RulesIn(const std::string& text) {
  // The separator is "/r/n" written with slashes, not a real line break. Empty pieces are removed
  // so that they make no blank cells.
  List<std::string> rules = Split(text, "/r/n");
  std::erase(rules, "");
  return rules;
}

void CommonHelpUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  const auto& help = param.Get<Param>();
  mTitle->text = Localise(help.title.empty() ? "ID_Rank_LadderRuleDescription" : help.title);
  const List<std::string> rules = RulesIn(Localise(help.desc));
  mRules.Fill(rules.size(), [&](Rule& cell, int i) {
    cell.mContent->text = rules[i];
    // Each label grows to the height of its text at once, because FitFrame measures the content
    // right after the cells are filled.
    cell.mContent->overflow = Label::Overflow::ResizeHeight;
    cell.mContent->Fit();
  });
  // Set before FitFrame, which uses it to decide whether the foot is needed.
  mPreviewType = help.previewType;
  btnYinDao.SetActive(mPreviewType > 0);
  btnYinDao.SetText(help.previewDesc);
  FitFrame();
  mRules.GetParentScrollView()->ResetPosition();
}

// No higher than its rules need, and without a foot when there is no button.
void CommonHelpUILogic::FitFrame() {
  // The panel may be opened again with other rules, so sizes are changed by the difference from
  // the last fit. If the template shows 400 and the rules need 250, the text part shrinks by 150.
  // If the next rules need 300, room is 250 + 150 = 400 again and lessText is 100 - 150 = -50, so
  // the frame grows by 50.
  constexpr float kLeastText = 50, kFoot = 40;
  const auto scroll = mRules.GetParentScrollView();
  Panel& panel = scroll->GetPanel();
  float& shown = panel.baseClipRegion.w;
  const float room = shown + mUnusedText;
  // Very short rules still get 50, and rules longer than the template's room keep that room and
  // are scrolled.
  const float needed = std::clamp(scroll->ContentBounds().Size().y + 2 * panel.clipSoftness.y, kLeastText, room);
  const float lessText = room - needed - std::exchange(mUnusedText, room - needed);   // than when it was last fitted
  const float foot = mPreviewType > 0 ? 0 : kFoot;
  // Without a button the foot goes too: 150 less text and 40 less foot make the frame 190 lower.
  const float less = lessText + foot - std::exchange(mUnusedFoot, foot);
  shown = needed;
  mRoot->Get<Widget>()->height -= less;
  // The frame shrinks towards its middle, so each edge moves by half: with 190 less, the title and
  // close button go down 95 and the button at the foot goes up 95. The scroll view's own clipping
  // already shrinks both ways, so it moves only by half of the foot, 20.
  for (SceneObject* above : {&mTitle.Object(), &mCloseHelpButton.Object()}) above->position.y -= less / 2;
  scroll->Object().position.y -= (less - lessText) / 2;
  btnYinDao.Object().position.y += less / 2;
}

void CommonHelpUILogic::OnClickYinDao() {
  Close();
  ShowFunctionPreview(mPreviewType);
}

void SimpleInputUILogic::OnOpen(const Any& param) {
  if (!param) return;
  const bool wasPublic = mQuestion.isPublic;
  mQuestion = param.Get<Question>();
  // Between two questions of the same kind, text that was typed but not sent stays in the field.
  if (mQuestion.isPublic != wasPublic) mInput->Set("");   // what he gave up there was meant for others
  mInput->characterLimit = mQuestion.most;
  mInput->defaultText = mQuestion.hint.empty() ? Localise("ID_Chat_Contentinput") : mQuestion.hint;
}
void SimpleInputUILogic::OnOKButton() {
  const std::string text = mInput->Value();
  const std::string allowed = mQuestion.isPublic ? TextContentFilter::Instance().Replace(text) : text;
  // A line that passes is cleared, so the next question starts empty. A line with barred words is
  // replaced by its masked form and the box stays open; pressing OK again sends that form if the
  // filter finds nothing more to change.
  mInput->Set(allowed == text ? "" : allowed);
  if (allowed != text) return ShowToast(Localise("ID_HaveMaskWord"));
  Close();
  // Runs after Close and gets the local copy, since the field has been emptied by now.
  mQuestion.written(text);
}
