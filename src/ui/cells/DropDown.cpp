// Opens a list that is as high as its choices.
#include "ui/cells/DropDown.h"

#include "engine/widgets/interface.h"

void DropDown::Show(const std::string& text, const List<std::string>& choices, int chosen) {
  constexpr float kRow = 50, kEdge = 12, kMost = 412;   // pixels
  mText->text = text;
  mChoices.Fill(choices.size(), [&](Choice& cell, int i) {
    cell.mLabel->text = choices[i];
    cell.mSelect.SetActive(i == chosen);
  });
  mGround->height = kRow * float(choices.size()) + kEdge;
  if (mRows) mGround->height = std::min(mGround->height, kMost);
  const bool hasOthers = choices.size() > 1 || (choices.size() == 1 && chosen != 0);
  mArrow.SetActive(hasOthers);
  mArrow->scale.y = mBox.IsActive() ? -1.f : 1.f;   // the screen may have closed it
  if (!hasOthers) Close();
}

void DropDown::Open(bool isOpen) {
  mBox.SetActive(isOpen);
  mArrow->scale.y = isOpen ? -1.f : 1.f;
  if (isOpen) StayOnScreen();
}
void DropDown::StayOnScreen() {   // a list that is too long begins above its button's foot
  constexpr float kEdge = 12;     // pixels
  if (!mBelowButton) mBelowButton = mBox->position.y;
  mBox->position.y = *mBelowButton;
  const float scale = ScreenScale(*mBox), lowest = kEdge - InterfaceSize().height / 2;
  const float end = PlaceOnScreen(*mBox).y - mGround->height * scale;
  mBox->position.y += std::max(lowest - end, 0.f) / scale;
}
void DropDown::OnButton() {
  if (mBox.IsActive()) return Close();
  if (!mayOpen || mayOpen()) Open(mArrow.IsActive());
}
void DropDown::OnChoice(int index) {
  Close();
  if (onChosen) onChosen(index);
}
