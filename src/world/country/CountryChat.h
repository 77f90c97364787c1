// What the people of the player's country say, and a line to join in. A place that is named in it leads there, on the
// map. Fragment `CountryTalk`.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/gui_grid.h"

class CountryChat : public GUIGridCell {
 public:
  CountryChat();
  void Refresh();   // to its end

 private:
  void OnTalk();
  void ShowLines();
  void Send();
  void ClickLabel();
  Child<Label> mLines{this, "ChatMessageItem"};
  Child<ScrollView> mScroll{this, "ChatTable"};
  Child<InputField> mChatContentInput{this, "ChatContentInput"};
  Click mSend{this, "SendButton", &CountryChat::Send, "ID_Chat_SendButton"},
      mLook{this, "ChatMessageItem", &CountryChat::ClickLabel};
  WhileShown mTalk;
};

void GoToPlaceInText(const Label& label);   // that the player touched: "jumppos:53037"
