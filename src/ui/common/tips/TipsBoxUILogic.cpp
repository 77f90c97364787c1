// What is in a box. A box inside it takes its place.
#include "ui/common/tips/TipsBoxUILogic.h"

#include "core/doors/shops.h"
#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "data/global/shops/shops.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_SHOP;

const TemplateOf<TipsBoxUILogic> kTemplate{"TipsBoxFrame"};

void GameUtil::GetTipsBoxItemList(int itemId) {
  // Set before the request goes out, so that the mark already stands when the answer comes. HideUI
  // sets it back to the default.
  Datas<Shops>().mEItemRequestType = EItemRequestType::ERequsetType_TipsBox;
  SendToServerShopAllItem(itemId);
}

void TipsBoxUILogic::HideUI() {
  PopUp::HideUI();
  Datas<Shops>().mEItemRequestType = EItemRequestType::ERequsetType_Default;
}

void ShowBoxContents(const TSM_SHOP_ALLITEM& box) {
  auto& screen = GetUI<TipsBoxUILogic>();
  // A screen that is open already is filled anew in place and not pushed a second time. That is
  // how a box inside a box replaces the outer one.
  screen.IsVisible() ? screen.Show(box) : PushUI(screen, Ref<TSM_SHOP_ALLITEM>(box));
}

void TipsBoxUILogic::OnOpen(const Any& param) {
  if (const auto* box = param.TryGet<Ref<TSM_SHOP_ALLITEM>>()) Show(**box);
}

static int QualityOf(std::uint32_t itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  // An unknown item gets -1 and so sorts behind those of quality 0.
  return item ? item->item_quality : -1;
}
// Picks the items of one type and puts the highest quality first. The box itself keeps its order.
static List<Ref<TFleetItem>> ContentsOf(const TSM_SHOP_ALLITEM& box, std::uint32_t type) {
  List<Ref<TFleetItem>> contents;
  for (auto& item : box.Items)
    if (item->ItemType == type) contents.push_back(item);
  Sort(contents, [](auto& a, auto& b) { return QualityOf(a->ItemID) > QualityOf(b->ItemID); });
  return contents;
}

static void Fill(GUIGrid<Common2023Item>& grid, const Child<Label>& heading, const List<Ref<TFleetItem>>& items) {
  // A part with no items hides its heading along with its grid, so no title stands over nothing.
  heading.SetActive(!items.empty());
  grid.SetActive(!items.empty());
  grid.Fill(items.size(),
            [&](Common2023Item& cell, int i) { cell.UpdateData(items[i]->ItemID, ToText(items[i]->ItemCount)); });
}

void TipsBoxUILogic::Show(const TSM_SHOP_ALLITEM& box) {
  // Compared with the ItemType of the message, so the order counts: 0 is guaranteed, 1 is random.
  // Items of another type aren't shown.
  enum { Guaranteed, Random };
  const auto item = GetMetaData<StdItem_Stuff>(box.ItemID);
  if (!item) return;
  mMainQuality->spriteName = GameUtil::GoodsFrame(item->item_quality);
  mMainIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mMainName->text = item->item_name;
  mRandomDesc->text = item->item_desc;
  Fill(mMust, mMustDesc, ContentsOf(box, Guaranteed));
  Fill(mRandom, mRandomDesc, ContentsOf(box, Random));
  // Only after both grids are filled, since their sizes and whether they are shown decide the
  // layout. Then the view goes back to its start, as an earlier box may have been scrolled.
  mTable->Reposition();
  mMust.GetParentScrollView()->ResetPosition();
}
