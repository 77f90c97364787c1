// Knows each tab's caption, page and badge.
#include "shop/welfare/WelfareHub.h"

#include "data/global/shops/cards.h"
#include "engine/lang/localise.h"

// Keeps the welfare pages by their tags and makes from them the offers that the hub lists. Each
// page's WelfareTab enters itself while it is constructed, and OfferOf finds it later by tag, so
// each tag from Tabs needs a registered page. The map is created at the first call and therefore
// exists in whatever order the files' constants are constructed.
static std::map<int, const WelfareTab*>& AllTabs() {
  static std::map<int, const WelfareTab*> tabs;
  return tabs;
}
WelfareTab::WelfareTab(WELFARE_TAG tag, const char* caption, const std::type_info& page)
    : caption(caption), page(page) {
  // Only the address is kept, so a WelfareTab must live as long as the map. A second one with the
  // same tag replaces the first.
  AllTabs()[tag] = this;
}

void WelfareHub::OnOpen(const Any& param) {
  if (const auto* page = param.TryGet<WelfarePage>()) {
    mTab = page->tag;
    // A page without a parameter clears the old one, so that it can't reach the newly chosen tab.
    mParam = page->param ? Any(page->param) : Any();
  }
}
void WelfareHub::ShowUI(const Any& param) {
  OfferHub::ShowUI(param);
  SendToServerSubcriptionOpen();
  SendToServerTryDriveGetCount();
}
void WelfareHub::ReloadDatas() {
  OfferHub::ReloadDatas();
  // A page that is open without having a tab gives the screen its own caption; otherwise the
  // screen's name stands.
  mTitle->text = Localise(!mOpen || Tabs().Contains(mOpen) ? mName : AllTabs().at(mOpen)->caption);
}

List<OfferHub::Offer> WelfareHub::Offers() {
  List<Offer> offers;
  for (const int tag : Tabs()) offers.push_back(OfferOf(tag));
  return offers;
}
OfferHub::Offer WelfareHub::OfferOf(int tag) const {
  const WelfareTab& tab = *AllTabs().at(tag);
  // Makes the middle of the sprite's name: FOREVERCARD gives "Icon_BadgeFuLi_Purchased" while it
  // is the chosen tab.
  const char* badge = tag == FOREVERCARD ? "FuLi" : tag == NEWWELFARE ? "JiQiao" : "RongYu";
  return {.id = tag,
          .caption = Localise(tab.caption),
          .page = &tab.page,
          .hasNews = HasWelfareTabNews(tag),
          .badge = Format("Icon_Badge{0}_{1}", badge, tag == mTab ? "Purchased" : "NotPurchas"),
          .isLit = IsWelfareCardRunning(tag)};
}
// The subscription has none; a first recharge that is over isn't shown while there are others, unless its reward waits.
std::optional<OfferHub::Offer> WelfareHub::OfferWithoutTab(int tag) {
  const bool isOver = tag == FIRSTRECHARGE && !Tabs().empty() && !IsFirstRewardWaiting();
  return !isOver && AllTabs().contains(tag) ? std::optional(OfferOf(tag)) : std::nullopt;
}
