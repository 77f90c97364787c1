// Which main feature the next ranks open.
#pragma once
#include <string>

namespace FunctionPreviewHelper {
struct NextFeature {   // once all are open the last one, without a tip
  std::string name, tip;
};
NextFeature GetNextUnlockMainFunctionNameAndTips();
}
