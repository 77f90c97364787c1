// A feature that a task of the voyage has opened. `NewFunctionUILogic::Show(task)`
#pragma once
#include "data/global/activities/main_tasks.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"
#include "ui/framework/keeps_param.h"

class NewFunctionUILogic : public OneByOne<PopUp>, public KeepsParam {
 public:
  static void Show(const MainTasks::Stop& task) { Open<NewFunctionUILogic>(task); }
  void ShowUI(const Any& param) override;

 private:
  Child<Texture> mIcon{this, "texFunction"};
  Child<Label> mName{this, "lblFunctionName"}, mContent{this, "lblFunctionContent"};
  Click mSkip{this, "btnSkip", &NewFunctionUILogic::Close, "ID_OK"};
};
