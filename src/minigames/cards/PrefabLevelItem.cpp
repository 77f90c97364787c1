/*
 * Fills the tile of one room from its table row and covers it with a lock when the player has too
 * few beans. Show stores the room's id, from which CanPlay and SetRoomNum find the row again, so
 * it has to come first.
 */
#include "minigames/cards/PrefabLevelItem.h"

#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZArena.h"

void PrefabLevelItem::Show(const StdDDZArena& room) {
  mRoom = room.id;
  mSignLabel->spriteName = Format("meishuzi_{0}", room.Picture1);
  mTxtBg->path = Format("Gui/Textures/DDZ/{0}", room.Picture2);
  mTxtBackground->path = Format("Gui/Textures/DDZ/doudizhu_fangjian_{0}", room.Picture1);
  mDesc->text = ToText(room.WinDescribe);
  mScoreRange->text = GameUtil::SpiltMoney(std::uint32_t(room.BeanMin));
  mScore->text = Localise("ID_DDZ_userDescribe_002") + ToText(room.BaseScore);
  mBaseBean->text = Localise("ID_DDZ_userDescribe_012", GameUtil::SpiltMoney(std::uint32_t(room.ArenaBeanMax)));
  mFee->text = Localise("ID_DDZ_TableFee", GameUtil::SpiltMoney(std::uint32_t(room.ServiceCharge)));
  mDoubleDescribe.Set(&Label::text, Localise(room.DoubleDescribe));
  // Just an empty label gets the 0, so showing the room again does not wipe out a streak set
  // before.
  if (mSuccess->text.empty()) SetSuccessNum(0);
  mLockMask.SetActive(!CanPlay());
}
// Exactly BeanMin is enough.
bool PrefabLevelItem::CanPlay() const {
  return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_DDZ_Bean) >= GetMetaData<StdDDZArena>(mRoom)->BeanMin;
}
// Unless the row has IfRealNumber at 1, question marks stand in for the count.
void PrefabLevelItem::SetRoomNum(std::uint32_t players) {
  mPlayers->text = GetMetaData<StdDDZArena>(mRoom)->IfRealNumber == 1 ? ToText(players) : "??";
}
void PrefabLevelItem::HideNews() {
  mPlayersNode.SetActive(false);
  mSuccessDesc.SetActive(false);
  mSuccess.SetActive(false);
}
