// Sends the name, and goes when the server has taken it.
#include "laboratory/officers/SupportOfficerChangeNameUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "tables/StdSupportOfficer.h"

// OnOpen keeps the officer's row and empties the field, and ReloadDatas shows the price that the
// row gives. The OK button sends the officer's ID with the text, and leaves the screen open until
// the answer comes.
const TemplateOf<SupportOfficerChangeNameUILogic> kTemplate{"SupportOfficer/SupportOfficerChangeNameFrame"};

void SupportOfficerChangeNameUILogic::OnOpen(const Any& param) {
  if (const auto* officer = param.TryGet<Row<StdSupportOfficer>>()) mOfficer = *officer;
  mName->defaultText = Localise("ID_PetChangeNameDefaultText");
  mName->SetQuietly("");
}
void SupportOfficerChangeNameUILogic::ReloadDatas() {
  if (!mOfficer) return;
  // The cell wants an item's id, so the kind of money is first turned into the id of its item.
  mCost->UpdateData(std::uint32_t(GameUtil::GetCurrencyItemID(mOfficer->ChangeNameMoneyType)),
                    ToText(mOfficer->ChangeNameMoneyCons));
}
void SupportOfficerChangeNameUILogic::OnClickOkButton() {
  if (mName->Value().empty()) return ShowToast(Localise("ID_SupportOfficer_NameEmpty"), Refusal);
  SendToServerSUPPORT_OFFICER_CHANGE_NAME(std::uint32_t(mOfficer->ID), mName->Value());
}
