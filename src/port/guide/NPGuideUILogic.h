// What the harbour master says over the bay, and his hints.
#pragma once
#include "guide/tasks/UIGuideUILogic.h"

class NPGuideUILogic : public UIGuideUILogic {};
