/*
 * Presents the outcome of one raid: Show stores the result in the screen and opens it, and
 * ReloadDatas turns it into background, coloured headline and either the goods won or a line about
 * the failure.
 */
#include "world/raids/PlunderResultInfoUILogic.h"

#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

const TemplateOf<PlunderResultInfoUILogic> kTemplate{"DazuZaVareSubUI/DazuZaVarePlunderResult"};

void PlunderResultInfoUILogic::Show(const Ref<TSCM_ESCORT_PLUNDER_RESULT>& result) {
  GetUI<PlunderResultInfoUILogic>().mResult = result;
  Open<PlunderResultInfoUILogic>();
}
void PlunderResultInfoUILogic::ReloadDatas() {
  if (!mResult) return;
  const bool isWon = mResult->IsWin;
  mGround->spriteName = isWon ? "yayunchenggong_di" : "yayunshibai_di";
  mResultLabel->text =
      isWon ? "[FFEB04]" + Localise("ID_SLG_PlunderResultWin") : "[FF0000]" + Localise("ID_SLG_PlunderResultFailed");
  mDesc->text = isWon ? "" : Localise("ID_SLG_PlunderResultFailedDesc");
  mScrollView.SetActive(isWon);
  // The rewards are counted on a win only; a lost raid fills the grid with no cells.
  mGoods.Fill(isWon ? mResult->RewardItem.size() : 0, [&](SimpleItemBase& cell, int i) {
    const auto& item = *mResult->RewardItem[std::size_t(i)];
    cell.UpdateData(item.ItemStdID, ToText(item.ItemNum));
  });
}
