// A look is tried on at a touch; only those that the chosen title can take are ever offered.
#include "profile/looks/NewTitleUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/player/role_titles.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLETITLE.h"
#include "tables/StdRoleTitle.h"
#include "ui/common/help.h"

// Lets the chosen title try on looks of other titles and buy one. The title list comes from
// TitleList; ShowChosen adds the looks, the plate that wears the one tried on, and the price. A
// touched look changes mStyle and runs ShowChosen again, and nothing goes to the server before
// OnBuy has been confirmed.
const TemplateOf<NewTitleUILogic> kTemplate{"NewTitleFrame"};

void NewTitleUILogic::OnOpen(const Any& param) {
  // Cleared before the base opens, so a look tried on last time is not carried over; ShowChosen
  // then falls back to the applied one.
  mStyle = 0;
  TitleList::OnOpen(param);
}
void NewTitleUILogic::ShowChosen() {
  TitleList::ShowChosen();
  const Title title = ChosenTitle();
  // Another title drops the look that was tried, while a touch on a look leaves mStyleOf equal and
  // keeps it. With 12 tried on title 7, going to title 9 starts from the look of 9.
  if (std::exchange(mStyleOf, mSelected) != mSelected) mStyle = 0;
  mStyles = Datas<RoleTitles>().GetCanChangeTitles(mSelected);
  // ShowLook reads the rows without a check, so empty ones must go; id 0 goes too, as mStyle uses
  // 0 for none.
  std::erase_if(mStyles, [](const auto& row) { return !row || !row->id; });
  const bool isOffered =
      std::ranges::any_of(mStyles, [this](const auto& row) { return std::uint32_t(row->id) == mStyle; });
  const std::uint32_t applied = Datas<RoleTitles>().LookOf(mSelected);
  if (!isOffered) mStyle = applied;
  mPlate->Show(mStyle);
  // ShowLook reads mStyles and mStyle, so both must be settled by now.
  mLooks.Fill(mStyles.size());
  const auto style = FindMetaData<StdRoleTitle>(int(mStyle));
  // The look must differ from the applied one and the title itself must be owned; a title he lacks
  // can still try looks on.
  const bool isForSale = title && style && mStyle != applied && Datas<RoleTitles>().HaveGetRoleTitle(mSelected);
  mPrice.SetActive(isForSale);
  mBuy.SetActive(isForSale);
  if (!isForSale) return;
  mPriceIcon->spriteName = GameUtil::GetCurrencyIcon(style->currencyType);
  mPriceText->text = ToText(style->count);
  mPriceText->color = GameUtil::GetPriceColor(style->count, style->currencyType);
}
void NewTitleUILogic::ShowLook(NewRoleTitleChangeItem& cell, int row) {
  const std::uint32_t id = cell.mLook = std::uint32_t(mStyles[row]->id);
  const bool isOwnLook = id == mSelected, isApplied = id == Datas<RoleTitles>().LookOf(mSelected);
  cell.mPlate->Show(id);
  cell.mGround->spriteName = id == mStyle ? "滑动底板3" : "滑动底板1";
  cell.mMark.SetActive(isApplied || isOwnLook);
  // A look that is both applied and the title's own is marked as applied.
  cell.mMark->spriteName = isApplied ? "chenghaojiaobiao1" : "chenghaojiaobiao2";
  cell.mMarkText->text = Localise(isApplied ? "ID_NewRoleTitleChangeItemCur" : "ID_NewRoleTitleChangeItemDefault");
}
void NewTitleUILogic::NewRoleTitleChangeItem::OnClickItemBtn() {
  Owner<NewTitleUILogic>().mStyle = mLook;
  Owner<NewTitleUILogic>().ShowChosen();
}

void NewTitleUILogic::OnBuy() {
  const auto style = FindMetaData<StdRoleTitle>(int(mStyle));
  const Title title = ChosenTitle(), look = Datas<RoleTitles>().GetRoleTitleData(mStyle);
  if (!style || !title || !look) return;
  if (!GameUtil::GetCanAffordPrice(style->count, style->currencyType))
    return ShowToast(Localise("ID_NewTitleChangeBuyCurrencyNotEnough"), UnPositive);
  // Both ids are copied as text when the dialog opens, so OK sends the pair he was asked about.
  ShowDialog(DialogData(
      Localise("ID_NewTitleChangeBuySure", style->count, GameUtil::GetCurrencyText(style->currencyType)),
      Localise("ID_OK"),
      [id = ToText(title->titleid), as = ToText(look->titleid)] { SendToServerRoleTitleChangeShow(id, as); },
      Localise("ID_Cancel")));
}
void NewTitleUILogic::OnHelp() { ShowHelp("ID_ID_NewTitleHelp"); }
