// The rules say which tabs there are; one whose page isn't built yet is left out.
#include "shop/gifts/NewAllWelfareUILogic.h"

#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/Std_ALLGift_Classify.h"
#include "ui/common/QuickUI.h"

const TemplateOf<NewAllWelfareUILogic> kTemplate{"NewAllWelfareFrame"};

static std::map<GiftKind, const std::type_info*>& AllPages() {
  static std::map<GiftKind, const std::type_info*> pages;
  return pages;
}
GiftPage::GiftPage(GiftKind kind, const std::type_info& page) { AllPages()[kind] = &page; }

static void Jump(const Any& argument) {   // none, "kind", "kind|pack" or "kind,pack"
  std::string path = QuickUI::TextIn(argument);
  std::ranges::replace(path, ',', '|');
  const List<std::string> numbers = Split(path, "|");
  const auto number = [&](std::size_t i) { return i < numbers.size() ? ParseOrZero(numbers[i]) : 0; };
  Open<NewAllWelfareUILogic>(path.empty() ? Any() : Any(GiftPath{GiftKind(number(0)), number(1)}));
}
const QuickUI::Jump kJump{QuickUI_LiBao, Jump};

static bool IsShown(const Row<Std_ALLGift_Classify>& tab) {
  return AllPages().contains(GiftKind(tab->TertiaryType)) && IsGiftTabOpen(tab);
}
static Any ParamOf(const Row<Std_ALLGift_Classify>& tab, int pack) {   // a gift of its own, or a shop of the mall
  return tab->ShopID > 0 ? Any(GiftShop{tab, pack}) : Any(pack);
}
void NewAllWelfareUILogic::ShowUI(const Any& Param) {
  if (const auto* path = Param.TryGet<GiftPath>()) {
    const auto pack = GetReallyIDStd_ALLGift_Classify(path->pack);
    for (const auto& tab : GetAllPrimaryStd_ALLGift_Classify())
      if (GiftKind(tab->TertiaryType) == path->kind && (!pack || pack->PrimaryType == tab->PrimaryType)) {
        mTab = tab->id, mParam = pack ? Any(pack) : path->pack ? ParamOf(tab, path->pack) : Any();
        break;
      }
  }
  OfferHub::ShowUI(Param);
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
