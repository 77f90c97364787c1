// The rules say which tabs there are; one whose page isn't built yet is left out.
#include "shop/gifts/NewAllWelfareUILogic.h"

#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/Std_ALLGift_Classify.h"
#include "ui/common/QuickUI.h"

// Gathers the gift tabs from the table and gives each the page that was registered for its kind.
// GiftPage constants fill the map in AllPages at start-up, and Offers lists the tabs that have a
// page and are open. A jump from elsewhere becomes a GiftPath, which OnOpen turns into a tab and a
// parameter through TabOf and ParamOf; without a path or a matching tab, mTab and mParam stay as
// they were.
const TemplateOf<NewAllWelfareUILogic> kTemplate{"NewAllWelfareFrame"};

// The map lives inside the function because GiftPage constants in other source files may be built
// in any order. The first call creates it, so it exists whichever of them comes first.
static std::map<GiftKind, const std::type_info*>& AllPages() {
  static std::map<GiftKind, const std::type_info*> pages;
  return pages;
}
GiftPage::GiftPage(GiftKind kind, const std::type_info& page) { AllPages()[kind] = &page; }

static void Jump(const Any& argument) {   // none, "kind", "kind|pack" or "kind,pack"
  std::string path = QuickUI::TextIn(argument);
  // Both separators end up the same: "3,12" becomes "3|12", which is kind 3 and pack 12. "3" alone
  // leaves the pack at 0, for which ParamOf passes no parameter.
  std::ranges::replace(path, ',', '|');
  const List<std::string> numbers = Split(path, "|");
  const auto number = [&](std::size_t i) { return i < numbers.size() ? ParseOrZero(numbers[i]) : 0; };
  Open<NewAllWelfareUILogic>(path.empty() ? Any() : Any(GiftPath{GiftKind(number(0)), number(1)}));
}
const QuickUI::Jump kJump{QuickUI_LiBao, Jump};

static bool IsShown(const Row<Std_ALLGift_Classify>& tab) {
  return AllPages().contains(GiftKind(tab->TertiaryType)) && IsGiftTabOpen(tab);
}
// Of some kinds there is one tab at a time, the latest; their number is never a pack's.
static bool HasLatestTab(GiftKind kind) {
  return kind == GiftKind::FirstMall || kind == GiftKind::SelfChosen || kind == GiftKind::Linked;
}
static Row<Std_ALLGift_Classify> PackOf(const GiftPath& path) {
  return HasLatestTab(path.kind) ? Row<Std_ALLGift_Classify>() : GetReallyIDStd_ALLGift_Classify(path.pack);
}
static Row<Std_ALLGift_Classify> TabOf(const GiftPath& path) {
  const auto pack = PackOf(path);
  // A known pack also narrows the search to tabs of its own PrimaryType; without one, the kind
  // alone decides.
  const auto tabs = Where(GetAllPrimaryStd_ALLGift_Classify(), [&](auto& tab) {
    return GiftKind(tab->TertiaryType) == path.kind && (!pack || pack->PrimaryType == tab->PrimaryType);
  });
  const auto open = Where(tabs, IsShown);
  const auto& found = open.empty() ? tabs : open;   // what it offers may come later
  return found.empty() ? Row<Std_ALLGift_Classify>() : HasLatestTab(path.kind) ? found.back() : found[0];
}
static Any ParamOf(const Row<Std_ALLGift_Classify>& tab, const GiftPath& path) {
  if (path.pack == 0) return Any();
  // A shop tab needs its own row along with the number. For other tabs the number is sent as a
  // table row if it names one, and otherwise as it is.
  if (tab->ShopID > 0) return GiftShop{tab, path.pack};
  const auto pack = PackOf(path);
  return pack ? Any(pack) : Any(path.pack);
}
void NewAllWelfareUILogic::OnOpen(const Any& param) {
  const auto* path = param.TryGet<GiftPath>();
  if (const auto tab = path ? TabOf(*path) : Row<Std_ALLGift_Classify>()) {
    mTab = tab->id;
    mParam = ParamOf(tab, *path);
  }
  mTitle->text = Localise("ID_MysteryTitle");
}

static std::string NameOf(const Row<Std_ALLGift_Classify>& tab) {   // a shop of the mall has its own
  const auto& mall = Datas<WebShop>();
  const auto way = tab->ShopID > 0 ? mall.GetWebShopEnterance(tab->ShopID) : nullptr;
  const auto shop = way ? mall.GetWebShopUnit(way->ShopID) : nullptr;
  return shop ? ToText(shop->name) : Localise(ToText(tab->Name));
}
List<OfferHub::Offer> NewAllWelfareUILogic::Offers() {
  List<Offer> offers;
  for (const auto& tab : GetAllPrimaryStd_ALLGift_Classify())
    if (IsShown(tab))
      offers.push_back({.id = tab->id,
                        .caption = NameOf(tab),
                        .page = AllPages().at(GiftKind(tab->TertiaryType)),
                        .hasNews = HasGiftTabNews(tab),
                        .param = tab,
                        .isNew = IsGiftTabNew(tab)});
  return offers;
}
