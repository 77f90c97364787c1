// Engages commanders.
#include "crew/commanders/CommanderOffer.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/crew/commander_offers.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "handlers/crew/crew.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/prices.h"

// Shows how an unengaged commander can be had, and engages him. Show keeps the row and decides
// between a price and a line of text; OnClickGoButton later works from that kept row, so Show has
// to come first. Items are checked before anything is sent, and only a purchase for money asks the
// player to confirm.
static std::string ConditionOf(const StdMemberProp& commander) {
  if (commander.AcquisitionMode != Commander::ForItems) return ToText(commander.GetDescription);
  const auto item = GetMetaData<StdItem_Stuff>(commander.GetCondition);
  return item ? Format("{0}×{1}", item->item_name, commander.GetConditionalValues) : "";
}

void CommanderOffer::Show(const Row<StdMemberProp>& commander) {
  mCommander = commander;
  const bool isForMoney = commander->AcquisitionMode == Commander::ForMoney;
  mGetNodeBuy.SetActive(isForMoney);
  mCondition.SetActive(!isForMoney);
  // This relies on the order of the Commander constants: modes from ForMoney through ForItems get
  // the button, those outside that range show their text alone.
  mGoButton.SetActive(commander->AcquisitionMode >= Commander::ForMoney &&
                      commander->AcquisitionMode <= Commander::ForItems);
  mCondition->text = ConditionOf(*commander);
  if (isForMoney) ShowPrice(Cost(commander->GetCondition, commander->GetConditionalValues), *mPrice, *mCurrency);
}

void CommanderOffer::OnClickGoButton() {
  const CostItem items{mCommander->GetCondition, mCommander->GetConditionalValues};
  const auto item = mCommander->AcquisitionMode == Commander::ForItems ? GetMetaData<StdItem_Stuff>(items.itemId)
                                                                       : Row<StdItem_Stuff>();
  // The row is empty for other modes, so this check touches only exchanges for items.
  if (item && !items.IsInStore())
    return ShowToast(Localise("ID_Commander_NoEnoughExchageItem", ToText(item->item_name)), Refusal);
  // The id is copied, because the dialog may run this after the cell has been given another
  // commander.
  const auto engage = [id = std::uint32_t(mCommander->memberid)] { SendToServerMemberCommanderBuy(id); };
  if (mCommander->AcquisitionMode != Commander::ForMoney) return engage();
  const std::string price = Format("{0} {1}", GameUtil::SpiltMoney(mCommander->GetConditionalValues),
                                   GameUtil::GetCurrencyText(mCommander->GetCondition));
  ShowDialog(DialogData(Localise("ID_Commander_AskPrice", price, ToText(mCommander->member_name)), Localise("ID_OK"),
                        engage, Localise("ID_Cancel")));
}
