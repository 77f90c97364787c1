// The jumps that only open a screen. Others stand beside their screens (QuickUI::Jump), and go first.
#pragma once
#include "engine/lang/list.h"
#include "ui/common/QuickUI.h"

const Dict<int, QuickUI::Opener>& UsualOpeners();
