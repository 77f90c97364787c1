/*
 * Holds the screen's three pages and shows one at a time, named by mPage. Show(Page) switches them
 * and ReloadDatas redraws the current one, also when the data changes. While the screen is shown,
 * gManyFingers is off.
 */
#include "events/camps/CampFightUILogic.h"

#include "data/global/activities/activity_entries.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "events/camps/camps.h"

const TemplateOf<CampFightUILogic> kTemplate{"CampFightFrame"};
const TemplateOf<CampFightShop> kShopTemplate{"CampFightFrameSub/Stuff"};

// A battle ends all screens without hiding them, and needs both hands.
CampFightUILogic::~CampFightUILogic() { gManyFingers = true; }

void CampFightUILogic::OnOpen(const Any&) {
  mTitle->text = CampText(1);
  AskBeforeLikesAgain();
  ShowCampSelectPage();
}
void CampFightUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  gManyFingers = false;
  SendToServerCampOpenUI();
  // Leaves the choice when a camp is joined already or the exchange state holds. A screen shown
  // again on another page stays there.
  if (mPage == Select && (HasJoinedCamp() || GetCampFightInExchangeState())) ShowCampHomePage();
}
void CampFightUILogic::HideUI() {
  Screen::HideUI();
  gManyFingers = true;
}
void CampFightUILogic::ReloadDatas() {
  if (mPage == Select) mCampSelect->Show();
  if (mPage == Home) mCampHome->Show();
  if (mPage == Menu) mCampMenu->Show();
}

void CampFightUILogic::Show(Page page) {
  mPage = page;
  mCampSelect->SetRootActive(page == Select);
  mCampHome->SetRootActive(page == Home);
  mCampMenu->SetRootActive(page == Menu);
  ReloadDatas();
}
void CampFightUILogic::ShowCampSelectPage() {
  Show(Select);
  // After Show, so that the sides are active when they start to slide.
  mCampSelect->Begin();
}
void CampFightUILogic::ShowCampHomePage() { Show(Home); }
void CampFightUILogic::ShowCampMenuPage() {
  Show(Menu);
  mCampMenu->Begin();
}
void CampFightUILogic::OnJoined(bool hasJoined) {
  // An answer that comes on another page doesn't move the player.
  if (hasJoined && mPage == Select) ShowCampHomePage();
}

void CampFightUILogic::ShowShop(bool isShown) {
  constexpr int kShop = 8, kUsual = 6;   // the text is its number
  const std::string shop = CampText(kShop);
  // Text "9" opens 9, an empty one 6. Hiding asks IsMade first, so a shop never opened is left
  // alone.
  if (isShown)
    mShop->ShowUI(shop.empty() ? kUsual : ParseOrZero<int>(shop));
  else if (mShop.IsMade())
    mShop->HideUI();
}
