/*
 * Fills the card player's info screen and the small notice about given beans. ReloadDatas writes
 * the player's own page and the list of ranks together, so switching pages only changes what is
 * visible. The notice is independent of that screen: ShowGivenBeans opens it with the number of
 * beans as its parameter.
 */
#include "minigames/cards/LandInfoUILogic.h"

#include "core/doors/card_game.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZRank.h"

const TemplateOf<LandInfoUILogic> kTemplate{"LandInfoFrame"};
const TemplateOf<PokerGameGiftsBeanUILogic> kGiftTemplate{"PokerGameGiftsBeanFrame"};

void LandInfoUILogic::OnOpen(const Any&) { ChangeInfoPanel(true); }
void LandInfoUILogic::ReloadDatas() {
  mFace->Show();
  const auto role = Datas<Player>().PlayerInfo;
  // Without player data the name stays empty.
  mName->text = role ? ToText(role->Name) : "";
  mBeans->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_DDZ_Bean)));
  const auto ranks = EveryRow<StdDDZRank>();
  mRanks.Fill(ranks.size(), [&](Rank& cell, int i) { cell.mTitle->text = ToText(ranks[i]->RankDescribe); });
}
void LandInfoUILogic::ChangeInfoPanel(bool isMine) {
  mPnlMyInfo.SetActive(isMine);
  mPnlDetailInfo.SetActive(!isMine);
  // Only the button to the other page is offered.
  mBtnMyInfo.SetActive(!isMine);
  mBtnDetailInfo.SetActive(isMine);
}

// The cast matters: OnOpen looks for an int in the parameter, and an unsigned number wouldn't be
// found.
void ShowGivenBeans(std::uint32_t beans) { Open<PokerGameGiftsBeanUILogic>(int(beans)); }
void PokerGameGiftsBeanUILogic::OnOpen(const Any& param) {
  const int* beans = param.TryGet<int>();
  // Without a number the texts stay as they are.
  if (!beans) return;
  mLblDouNum->text = Localise("ID_PokerGameGiftsBean_douzimiaoshu", *beans);
  mLblContext->text = Localise("ID_PokerGameGiftsBean_Context", *beans);
}
