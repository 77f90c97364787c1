// Shows its sign and its name.
#include "tasks/voyage/NewFunctionUILogic.h"

#include "core/device/path_manager.h"
#include "engine/lang/localise.h"
#include "tables/StdTaskMainLine.h"

// Fills the pop-up for a newly opened feature from the voyage task it was opened with, taking
// picture, name and description from that task's row.
const TemplateOf<NewFunctionUILogic> kTemplate{"TaskChainFunctionFrame"};

void NewFunctionUILogic::OnOpen(const Any& param) {
  const auto& task = param.Get<MainTasks::Stop>();
  mIcon->path = PathManager::GetTaskChainTexturePath(task->functionsIcon);
  mName->text = Localise(task->functionsName);
  mContent->text = Localise(task->functionsDes);
}
