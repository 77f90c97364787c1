// Shows all that is in a package.
#include "mall/purchase/WebShopNormalMuchUILogic.h"

#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"

// Fills the dialog of a package from its record, with one cell for each inner item. The base class
// calls ShowGoods and TimeText when it redraws; a successful purchase closes the dialog, a failed
// one leaves it open.
const TemplateOf<WebShopNormalMuchUILogic> kTemplate{"WebShop/WebShopNormalMuchFrame"};

void WebShopNormalMuchUILogic::ShowGoods(const webShopGoodsUnit& goods) {
  mName->text = goods.title;
  mDes->text = goods.node;
  mDiscountMark.SetActive(!goods.GetDisCoutStr().empty());
  mDiscount->text = goods.GetDisCoutStr();
  const List<itemVo> things = goods.GetInnerItem();
  mThings.Fill(things.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(std::uint32_t(things[i].itemId), GameUtil::SpiltMoney(std::uint32_t(things[i].itemAmount)));
  });
}
std::string WebShopNormalMuchUILogic::TimeText(const webShopGoodsUnit& goods) const {
  // A single span with a known end goes before the other texts and is shown as two dates; an end
  // of 0 falls through.
  if (goods.IsOfOneSpan() && goods.cycleEndTime)
    return Labelled(Localise("ID_ActivityTime"), DatesOf(goods.cycleStartTime, goods.cycleEndTime));
  return goods.IsPreTimeState() ? goods.GetStartTimeStr() : goods.IsUnNeedShowTime() ? "" : goods.GetActiveTimeStr();
}
void WebShopNormalMuchUILogic::OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result) {
  if (result.IsSuccess) Close();
}
