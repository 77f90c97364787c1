// All screens together.
#pragma once
#include <string>

#include "engine/lang/any.h"

bool OpenByName(const std::string& className, const Any& param = nullptr);   // false: it isn't built yet
void ClearAllScreens();
bool IsLoadingScreenShown();
