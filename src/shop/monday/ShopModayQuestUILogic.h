// One question a day. The right answer makes the chosen goods of the Monday shop cheaper.
#pragma once
#include "ui/framework/screen.h"

class ShopModayQuestUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct Answer : GUIGridCell {
    void OnClickSelectAnswer();
    Child<Label> mLabel{this, "Label"};
    Child<Sprite> mResult{this, "Result"};
    Node mSelected{this, "Selected"};
    Click mTouch{this, ".", &Answer::OnClickSelectAnswer};
    int mNumber = 0;   // 1 is the right one
  };
  void OnClickQuestAnswer();

  Child<Label> mTitle{this, "Title", "ID_ShopModayQuestTitle"}, mTips{this, "Tips", "ID_ShopModayQuestTips"};
  Child<Label> mQuestLabel{this, "QuestLabel"};
  GUIGrid<Answer> mAnswers{this, "AnswerGrid"};
  Click mAnswerBtn{this, "AnswerBtn", &ShopModayQuestUILogic::OnClickQuestAnswer, "ID_ShopMondayQuestSure"};
  int mQuest = 0, mSelectedAnsId = 0;   // 0: none is picked
};
