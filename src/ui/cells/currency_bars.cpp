// Cells that stand side by side, each as wide as its amount.
#include "ui/cells/currency_bars.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/game_manager.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "engine/widgets/controls.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrency.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/purse_watch.h"
#include "ui/common/currency_sources.h"
#include "ui/framework/objects.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_manager.h"

using namespace WARSHIP;

// Fills and lays out cells that show a currency's icon and amount, and runs the title bar.
// CurrencyCell is what both kinds of cell share: ShowCurrency keeps the type and the text keys
// that the touch handlers pass on later. SetAllCurrency chooses the cells of
// NewPlayerGoldDimaondUI that are seen, then UpdateGoldDiamondAll walks through them, each leaving
// the place of the next in localPositionX; a change of the purse starts the same walk.
// NewCurrencyUI fills its cells through a grid instead.
void CurrencyCell::Init() {
  AddClickCallback(mRoot, {this, &CurrencyCell::OnClick});
  AddPressCallback(mRoot, {this, &CurrencyCell::OnPress});
}

// A path from the caller wins; otherwise it is the item's picture, or the coin icon for the score.
// Both keys become empty when no item is found, so that a cell used again doesn't keep those of
// its last currency.
void CurrencyCell::ShowCurrency(int currencyType, const std::string& icon) {
  mCurrencyType = currencyType;
  const bool hasItem = currencyType != ECurrencyType_DiamondBattle;   // a score that no item stands for
  const auto item = FindMetaData<StdItem_Stuff>(hasItem ? GameUtil::GetCurrencyItemID(currencyType) : 0);
  mItemSource = item ? item->item_source.key : "";
  mItemDesc = item ? item->item_desc.key : "";
  if (!icon.empty())
    mIcon->path = icon;
  else
    mIcon->path = hasItem ? GameUtil::GetItemTexture2DPath(item) : PathManager::GetCoinIconPath(currencyType);
}

void CurrencyCell::OnClick() { GameUtil::JumpCurrencyAcquisitionClick(mCurrencyType, mItemSource); }
void CurrencyCell::OnPress(SceneObject& pressed, bool isPressed) {
  GameUtil::JumpCurrencyAcquisitionPress(mCurrencyType, &pressed, isPressed, mItemDesc, Tip_Bottom);
}

// The bar that a screen configures

struct NewPlayerGoldDimaondUI::CurrencyUI : CurrencyCell {
  explicit CurrencyUI(int type) : type(type) {}
  void Init() override;
  void Refresh(Pivot pivot);
  float PlaceLeftwards(float x);   // and where the next one begins
  float PlaceRightwards(float x);
  // Without any gaps: the Place methods add their own, and the touch area has none.
  float Span() const { return mIcon->width + std::trunc(mValue->width); }
  void SetHitArea(float centre);

  const int type;
  Child<Label> mValue{this, "Label"};
  // This mIcon hides the private one of CurrencyCell. Both name the node "Icon": here it is a
  // Widget, read for its width, there a Texture that gets the path.
  Child<Widget> mIcon{this, "Icon"}, mLine{this, "Icon (1)?"}, mSprite{this, "Sprite?"};
  Node mFlash{this, "Flash?"};
};

// Both stand here, where CurrencyUI is complete: destroying the list of unique_ptr needs the
// definition, and the header has only the declaration.
NewPlayerGoldDimaondUI::NewPlayerGoldDimaondUI() = default;
NewPlayerGoldDimaondUI::~NewPlayerGoldDimaondUI() = default;
void NewPlayerGoldDimaondUI::Init() { WatchPurse(*mRoot, {this, &NewPlayerGoldDimaondUI::UpdateGoldDiamondAll}); }

void NewPlayerGoldDimaondUI::CurrencyUI::Init() {
  CurrencyCell::Init();
  mValue->overflow = Label::Overflow::ResizeFreely;
  mFlash.SetActive(type == ECurrencyType_Diamond || type == ECurrencyType_Gold || type == ECurrencyType_SuperDiamond);
  const auto currency = FindMetaData<StdCurrency>(type);
  // A currency without a row passes an empty path, which makes ShowCurrency choose the picture
  // itself.
  ShowCurrency(type, currency ? PathManager::GetItemIconPath(currency->Icon) : "");
}

void NewPlayerGoldDimaondUI::CurrencyUI::Refresh(Pivot pivot) {
  mValue->pivot = pivot;
  mValue->text = AmountText(type);
  // Has to come before the width is read, both in the next line and in the Place methods, which
  // run after Refresh.
  mValue->Fit();
  mSprite.Set(&Widget::width, mValue->width);
}

void NewPlayerGoldDimaondUI::CurrencyUI::SetHitArea(float centre) {
  const auto box = mRoot->Get<BoxCollider>();
  if (box) {
    box->center.x = centre;
    box->size.x = Span();
  }
}

// With the label at 0, an amount 80 wide and an icon 40 wide, the icon goes to 0 - 80 - 40 - 6 =
// -126, the touch area is 120 wide around -60, and the next cell begins 120 + 20 = 140 further to
// the left.
float NewPlayerGoldDimaondUI::CurrencyUI::PlaceLeftwards(float x) {
  glm::vec3& icon = mIcon.Object().position;
  icon.x = mValue.Object().position.x - mValue->width - mIcon->width - 6;
  if (mLine) mLine.Object().position = icon - glm::vec3(int(mIcon->width) / 2, 0, 0);
  SetHitArea(-Span() / 2);
  return x - Span() - 20;
}
// Here the icon stays where it is. With the same 80 and 40 the line stands 95 to the right of the
// label's place, the touch area is centred on 60 - 25 = 35, and the next cell begins 135 further
// to the right.
float NewPlayerGoldDimaondUI::CurrencyUI::PlaceRightwards(float x) {
  if (mLine) mLine.Object().position.x = mValue.Object().position.x + mValue->width + 15;
  SetHitArea(Span() / 2 - 25);
  return x + Span() + 15;
}

NewPlayerGoldDimaondUI::CurrencyUI* NewPlayerGoldDimaondUI::Find(int currencyType) const {
  for (const auto& currency : mCurrencies)
    if (currency->type == currencyType) return currency.get();
  return nullptr;
}

// Only for a type that Find doesn't know: of two cells with the same type, Find would return just
// the first.
NewPlayerGoldDimaondUI::CurrencyUI& NewPlayerGoldDimaondUI::Add(int currencyType) {
  mCurrencies.push_back(std::make_unique<CurrencyUI>(currencyType));
  SceneObject& object = NewUIObjectInstance(mMember);
  object.name = ToText(currencyType);
  mCurrencies.back()->Bind(*this, &object);
  return *mCurrencies.back();
}

void NewPlayerGoldDimaondUI::SetAllCurrency(const List<int>& currencyTypes) {
  // All go dark first, so that the loop lights only those that are asked for. The others are kept,
  // and a later call finds them again.
  for (const auto& currency : mCurrencies) currency->SetRootActive(false);
  for (const int type : currencyTypes) {
    if (type < 0) continue;
    CurrencyUI* known = Find(type);
    (known ? *known : Add(type)).SetRootActive(true);
  }
  UpdateGoldDiamondAll();
}

void NewPlayerGoldDimaondUI::UpdateGoldDiamondAll() {
  localPositionX = 0;
  mMember.SetActive(false);
  // False only for the first active cell, which therefore takes the place of "Member"; the
  // exchange turns it true for those that follow.
  bool placed = false;
  for (const auto& currency : mCurrencies)
    if (currency->GetGameObject()->IsActive())
      UpdateGoldDiamond(currency->type, std::exchange(placed, true), currency == mCurrencies.back());
}

void NewPlayerGoldDimaondUI::UpdateGoldDiamond(int currencyType, bool isPos, bool isEnd) {
  CurrencyUI* currency = Find(currencyType);
  if (!currency) return;
  currency->Refresh(Pivot(mPivot));
  glm::vec3& place = currency->GetGameObject()->position;
  if (!isPos) place = mMember->position;
  // With other pivots the amount is fresh, but neither x nor the line nor localPositionX is
  // touched.
  if (mPivot != LeftToRight && mPivot != RightToLeft) return;
  if (isEnd) currency->mLine.SetActive(false);
  if (isPos) place.x = localPositionX;
  localPositionX = mPivot == RightToLeft ? currency->PlaceLeftwards(place.x) : currency->PlaceRightwards(place.x);
}

// The list

void NewCurrencyUI::UpdateCurrency(const List<std::uint32_t>& currencys) {
  mCurrencyItems.Fill(currencys.size(), [&](NewCurrencyItem& item, int i) { item.UpdateItem(int(currencys[i])); });
}

void NewCurrencyUI::NewCurrencyItem::UpdateItem(int currencyType) {
  constexpr float kUsual = 136;   // a longer amount makes the ground wider
  const bool isListed = bool(FindMetaData<StdCurrency>(currencyType));
  ShowCurrency(currencyType, isListed ? PathManager::GetCoinIconPath(currencyType) : "");
  mNum->text = AmountText(currencyType);
  mNum->overflow = Label::Overflow::ResizeFreely;
  mNum->Fit();
  // An amount 150 wide gives a ground of 150 + 136 + 1 = 287; up to 136 the ground's width isn't
  // touched.
  if (mNum->width > kUsual) mBg.Set(&Widget::width, mNum->width + kUsual + 1);
  // At least 136 to the left of the label's place, so the icons of short amounts line up: 80 gives
  // 136, 150 gives 150.
  GetUIGameObject(*mRoot, "Icon")->position.x = mNum.Object().position.x - std::max(kUsual, mNum->width);
}

// The title bar

void TopBarUI::Init() {
  SetRootActive(true);
  // ClickHelpButton calls its action without asking whether there is one, so the button stays
  // hidden until EventHelpButton has set it. Init() has to come before that, or it would hide the
  // button again.
  btn_HelpButton.SetActive(false);
  AddPressCallback(btn_HomeButton, {this, &TopBarUI::ClickHomeButton});
}
void TopBarUI::Init(const std::string& title) { lbl_Title.Set(&Label::text, title); }
void TopBarUI::InitTime(const std::string& time) { lbl_Time.Set(&Label::text, time); }

void TopBarUI::ClickCloseButton() { OnClickCloseButton ? OnClickCloseButton() : Owner<Screen>().Close(); }
// Neither argument is looked at, so an action set by EventHomeButton must bear being called for
// the press and again for the release.
void TopBarUI::ClickHomeButton(SceneObject&, bool) {   // both when it goes down and when it comes up
  if (OnClickHomeButton) return OnClickHomeButton();
  GameManager::UIManager().PopAllUIS();
  OpenByName("DepotMainUILogic");
}
