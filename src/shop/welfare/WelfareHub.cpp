// Keeps one page open, and draws the tabs anew when anything has changed.
#include "shop/welfare/WelfareHub.h"

#include "data/global/shops/cards.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"

static std::map<int, const WelfareTab*>& AllTabs() {
  static std::map<int, const WelfareTab*> tabs;
  return tabs;
}
WelfareTab::WelfareTab(WELFARE_TAG tag, const char* caption, const std::type_info& page)
    : tag(tag), caption(caption), page(page) {
  AllTabs()[tag] = this;
}
static const WelfareTab& TabOf(int tag) { return *AllTabs().at(tag); }

WelfareHub::~WelfareHub() = default;

void WelfareHub::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  if (const auto* page = Param.TryGet<WelfarePage>()) {
    mTab = page->tag;
    mParam = page->param ? Any(page->param) : Any();
  }
  PopAllUI();
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  SendToServerSubcriptionOpen();
  SendToServerTryDriveGetCount();
}
void WelfareHub::HideUI() {
  PopAllUI();
  Datas<Cards>().MonthCardShopJump = false;
  Screen::HideUI();
}

void WelfareHub::OnClose() {
  const auto page = GetSubTopUI();
  const auto window = page ? page->GetSubTopUI() : nullptr;
  window ? window->OnClose() : Close();
}

void WelfareHub::ReloadDatas() {
  mShown = Tabs();
  const auto chosen = std::find(mShown.begin(), mShown.end(), mTab);
  mTags.SetCurTagIndex(chosen == mShown.end() ? -1 : int(chosen - mShown.begin()));
  mTags.Fill(mShown.size(), [&](WelfareTagCell& tag, int i) { tag.Show(TabOf(mShown[i]), mShown[i] == mTab); });
  mTitle->text = Localise(TabOf(mTab).caption);
  ShowPage();
}
void WelfareHub::ShowPage() {
  auto& page = mMadePages[mTab];
  if (!page) page = NewPage(TabOf(mTab).page, *mPages, this);
  if (page->IsVisible()) return page->ReloadDatas();
  PopAllUI();
  PushUIBase(page.get(), std::exchange(mParam, Any()));
}
void WelfareHub::OnTag(int index) {
  mTab = mShown[index];
  ReloadDatas();
}

void WelfareHub::WelfareTagCell::Show(const WelfareTab& tab, bool isChosen) {
  mLabel->text = Localise(tab.caption);
  mRedPoint.SetActive(HasWelfareTabNews(tab.tag));
  if (!mBadge) return;
  const char* kind = tab.tag == FOREVERCARD ? "FuLi" : tab.tag == NEWWELFARE ? "JiQiao" : "RongYu";
  mBadge->spriteName = Format("Icon_Badge{0}_{1}", kind, isChosen ? "Purchased" : "NotPurchas");
  mBadge->color = IsWelfareCardRunning(tab.tag) ? Colour4{} : Colour4{0.45f, 0.5f, 0.58f, 1};
}
