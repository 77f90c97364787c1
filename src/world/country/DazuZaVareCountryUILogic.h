// The hall of the player's country: a tile for each thing that she offers, her chat, and ways to his team and nobility.
#pragma once
#include "ui/framework/screen.h"
#include "world/country/CountryChat.h"

struct StdSLGfunction;

// ShowUI asks for data and ReloadDatas fills the tiles, flag and nobility from what has arrived.
// ReloadDatas may also close the screen, when the player's role no longer has a country.
class DazuZaVareCountryUILogic : public Screen {
 public:
  DazuZaVareCountryUILogic();
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  // Also brings back the earlier music, so the close button and ReloadDatas both come through
  // here.
  void OnClose() override;

 private:
  // A cell of mTiles. Show has to run before a click can be handled, because OnClick reads
  // mFunctionInfo without testing it.
  struct Tile : GUIGridCell {
    void Show(const Row<StdSLGfunction>& function);
    void OnClick();
    Child<Sprite> mFace{this, "Face"}, mSprite{this, "FunctionIcon"};
    Child<Label> mCountryLabel{this, "FunctionName"}, mLockDesc{this, "FunctionLockDesc"};
    Node mLock{this, "FunctionLock"}, mRedPoint{this, "RedPoint"};
    // The path "." makes the whole tile the button.
    Click mTouch{this, ".", &Tile::OnClick, nullptr, "SLGClick"};
    Row<StdSLGfunction> mFunctionInfo;
  };
  void ShowNobility();
  void ClickDesc();
  void ClickHelp();
  void OnClickFormationButton();
  void OnClickNobleBtn() { OpenByName("NobleUILogic"); }
  void OnClickShopBtn() { OpenByName("RichManGameShopUILogic"); }

  Child<Sprite> mFlag{this, "Flag"};
  Child<Label> mTitle{this, "Title"}, mNobleDetails{this, "NobleDetails"};
  // Has no fill method of its own; ReloadDatas passes one along with the count.
  GUIGrid<Tile> mTiles{this, "Grid", "CountryFunctionItem"};
  Slot<CountryChat> mChatUI{this, "Chat"};
  Click mClose{this, "CloseButton", &DazuZaVareCountryUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVareCountryUILogic::ClickHelp, nullptr, "SLGClick"},
      mDesc{this, "DescBtn", &DazuZaVareCountryUILogic::ClickDesc, "ID_SLG_CountrysTitle", "SLGClick"},
      mFormation{this, "FormationButton", &DazuZaVareCountryUILogic::OnClickFormationButton, "ID_SLGWAR_MyTeam",
                 "SLGClick"},
      mNoble{this, "NobleBtn", &DazuZaVareCountryUILogic::OnClickNobleBtn, "ID_SLG_nobilityRank", "SLGClick"},
      mShop{this, "ShopBtn", &DazuZaVareCountryUILogic::OnClickShopBtn, "ID_RichManShop", "SLGClick"};
  // Ties ReloadDatas to the server's replies listed in the constructor.
  WhileShown mNews;
};
