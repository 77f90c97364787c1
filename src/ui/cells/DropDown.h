// A button with a list of choices below it; a touch beside the list closes it. `Slot<DropDown> mLevel{this, "Level"};`,
// fragment `DropDown`, or `LongDropDown` for more choices than fit.
#pragma once
#include <optional>

#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class DropDown : public GUIGridCell {
 public:
  std::function<bool()> mayOpen;       // tells the player why not; none: he may
  std::function<void(int)> onChosen;   // hears of a touch: what is shown only changes with the next Show
  void Show(const std::string& text, const List<std::string>& choices, int chosen);   // chosen -1: none of them
  void Close() { Open(false); }

 private:
  struct Choice : GUIGridCell {
    void OnClick() { Owner<DropDown>().OnChoice(Index()); }
    Click mTouch{this, ".", &Choice::OnClick};
    Child<Label> mLabel{this, "Label"};
    Node mSelect{this, "Select"};
  };
  void OnButton();
  void OnChoice(int index);
  void Open(bool isOpen);
  void StayOnScreen();
  std::optional<float> mBelowButton;   // where a short list begins

  Click mButton{this, "Button", &DropDown::OnButton};
  Child<Label> mText{this, "Button/Label"};
  Node mArrow{this, "Button/Arrow"}, mBox{this, "Box"}, mRows{this, "Box/Rows?"};
  Child<Sprite> mGround{this, "Box/Ground"};
  GUIGrid<Choice> mChoices{this, "Box/List"};
  Click mBeside{this, "Box/Beside", &DropDown::Close};
};
