// Bars of the currencies that a screen names, and the title bar of newer screens.
//   Slot<NewPlayerGoldDimaondUI> mMoney{this, "Money"};   then   mMoney->SetAllCurrency({2, 11});
#pragma once
#include "core/callback.h"
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
class Texture;

// One currency: a touch leads to where it comes from; held down, it explains itself.
class CurrencyCell : public GUIGridCell {
 public:
  void Init() override;

 protected:
  void ShowCurrency(int currencyType, const std::string& icon);   // its path; empty: that of its item

 private:
  void OnClick();
  void OnPress(SceneObject& pressed, bool isPressed);
  Child<Texture> mIcon{this, "Icon"};
  int mCurrencyType = 0;
  std::string mItemSource, mItemDesc;   // keys
};

// Its cells are copies of "Member", made when a currency is first asked for.
class NewPlayerGoldDimaondUI : public GUIGridCell {
 public:
  // Numbers of pivots; any other: all cells stay where the template put them
  enum { LeftToRight = 3, RightToLeft = 5 };
  NewPlayerGoldDimaondUI();
  ~NewPlayerGoldDimaondUI() override;
  void Init() override;
  void SetPivot(int pivot) { mPivot = pivot; }
  void SetAllCurrency(const List<int>& currencyTypes);                // these and no others; less than 0 counts as none
  void UpdateGoldDiamondAll();                                        // by itself when the purse changes
  void UpdateGoldDiamond(int currencyType, bool isPos, bool isEnd);   // isPos: next to the one before; isEnd: the last

 private:
  struct CurrencyUI;
  CurrencyUI* Find(int currencyType) const;
  CurrencyUI& Add(int currencyType);
  Node mMember{this, "Member"};
  List<std::unique_ptr<CurrencyUI>> mCurrencies;   // in the order in which they were made, and stand
  int mPivot = RightToLeft;
  float localPositionX = 0;   // of the next cell
};

// The same as a list: its cells are copies of "CurrencyItem".
class NewCurrencyUI : public GUIGridCell {
 public:
  void UpdateCurrency(const List<std::uint32_t>& currencys);

 private:
  struct NewCurrencyItem : CurrencyCell {
    void UpdateItem(int currencyType);
    Child<Sprite> mBg{this, "Bg?"};
    Child<Label> mNum{this, "Label"};
  };
  GUIGrid<NewCurrencyItem> mCurrencyItems{this, ".", "CurrencyItem"};
};

// Home, help, close, a title and a time. Without an action of its own, home leads to the lobby, close closes, and help
// isn't there.
class TopBarUI : public GUIGridCell {
 public:
  void Init() override;
  void Init(const std::string& title);
  void InitTime(const std::string& time);
  void EventHomeButton(Callback action) { OnClickHomeButton = std::move(action); }
  void EventHelpButton(Callback action) {
    OnClickHelpButton = std::move(action);
    btn_HelpButton.SetActive(true);
  }
  void EventCloseButton(Callback action) { OnClickCloseButton = std::move(action); }
  void SetActive(bool active) { SetRootActive(active); }

 private:
  void ClickHomeButton(SceneObject& pressed, bool state);
  void ClickHelpButton() { OnClickHelpButton(); }
  void ClickCloseButton();
  Callback OnClickHomeButton, OnClickHelpButton, OnClickCloseButton;
  Node btn_HomeButton{this, "btn_HomeButton?"};
  Click btn_HelpButton{this, "btn_HelpButton?", &TopBarUI::ClickHelpButton};
  Click btn_CloseButton{this, "btn_CloseButton?", &TopBarUI::ClickCloseButton};
  Child<Label> lbl_Title{this, "lbl_Title?"}, lbl_Time{this, "lbl_Time?"};
};
