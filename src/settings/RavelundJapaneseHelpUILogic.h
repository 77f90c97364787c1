// Where players of a regional publisher find help: its pages, and its account on a social network.
#pragma once
#include "ui/framework/screen.h"

// "?w=1&c=a+b", and the same without the "?".
std::string ConvertURLParams(const Dict<std::string, std::string>& params);
std::string ConvertHttpParams(const Dict<std::string, std::string>& params);

class RavelundJapaneseHelpUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct RavelundJapaneseHelpCell : GUIGridCell {
    void OnClickCellButton();
    Click mButton{this, "Button", &RavelundJapaneseHelpCell::OnClickCellButton};
    void (*mOpen)() = nullptr;
    const char* mSite = "";
  };
  GUIGrid<RavelundJapaneseHelpCell> mGrid{this, "Grid"};
  Click mCloseButton{this, "CloseButton", &RavelundJapaneseHelpUILogic::OnClose};
};
