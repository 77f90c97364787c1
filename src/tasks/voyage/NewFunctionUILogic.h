// A feature that a task of the voyage has opened. `NewFunctionUILogic::Show(task)`
#pragma once
#include "data/global/activities/main_tasks.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

class NewFunctionUILogic : public OneByOne<PopUp> {
 public:
  static void Show(const MainTasks::Stop& task) { Open<NewFunctionUILogic>(task); }
  void OnOpen(const Any& param) override;

 private:
  Child<Texture> mIcon{this, "texFunction"};
  Child<Label> mName{this, "lblFunctionName"}, mContent{this, "lblFunctionContent"};
  Click mSkip{this, "btnSkip", &NewFunctionUILogic::Close, "ID_OK"};
};
