// Opens a list that is as high as its choices.
#include "ui/cells/DropDown.h"

void DropDown::Show(const std::string& text, const List<std::string>& choices, int chosen) {
  constexpr float kRow = 50, kEdge = 12, kMost = 412;   // pixels
  mText->text = text;
  mChoices.Fill(choices.size(), [&](Choice& cell, int i) {
    cell.mLabel->text = choices[i];
    cell.mSelect.SetActive(i == chosen);
  });
  mGround->height = kRow * float(choices.size()) + kEdge;
  if (mRows) mGround->height = std::min(mGround->height, kMost);
  mArrow.SetActive(choices.size() > 1);
  if (choices.size() < 2) Close();
}

void DropDown::Open(bool isOpen) {
  mBox.SetActive(isOpen);
  mArrow->scale.y = isOpen ? -1.f : 1.f;
}
void DropDown::OnButton() {
  if (mBox.IsActive()) return Close();
  if (!mayOpen || mayOpen()) Open(mChoices.Size() > 1);
}
void DropDown::OnChoice(int index) {
  Close();
  if (onChosen) onChosen(index);
}
