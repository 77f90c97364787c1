// A page of a screen with tabs: the way back closes the screen as a whole, not the page alone.
#pragma once
#include "ui/framework/screen.h"

class TabPage : public Screen {
 public:
  void OnClose() override { UIBase::OnClose(); }
};
