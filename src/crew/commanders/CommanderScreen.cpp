// Finds him again after each change.
#include "crew/commanders/CommanderScreen.h"

#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/CameraEffectManager.h"
#include "crew/commanders/CommanderBattleUILogic.h"
#include "data/global/crew/members.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdWarship.h"

// Holds the commander being shown in mWho and keeps that record current while the screen is open.
// OnOpen takes a new one only from a CommanderInfoShowInfo, so other parameters leave the last one
// standing. ReloadDatas swaps the record for the crew's own by its id, and an added member of the
// same kind turns an offer into an engaged commander.
void CommanderScreen::OnOpen(const Any& param) {
  if (const auto* who = param.TryGet<CommanderInfoShowInfo>()) mWho = *who;
}
void CommanderScreen::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::ZhiHuiGuan);
}
void CommanderScreen::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

// The server may have told the whole crew anew. Whom somebody else shows isn't among them.
void CommanderScreen::ReloadDatas() {
  if (!Member()) return;
  if (const auto own = Datas<Members>().GetMemberProp(ToText(Member()->obj_id))) mWho.mMember = own;
  mWho.mPropStdId = int(Member()->std_id);
}
Row<StdMemberProp> CommanderScreen::Kind() const { return GetMetaData<StdMemberProp>(mWho.mPropStdId); }
int CommanderScreen::Stage() const { return Member() ? int(Member()->stage) : 0; }
int CommanderScreen::Level() const { return Member() ? int(Member()->level) : 1; }
std::string CommanderScreen::RankName() const {
  // Rank rows count from 1 and stages from 0: stage 0 reads row 1.
  const auto rank = FindMetaData<StdMemberRank>(Stage() + 1);
  return rank ? ToText(rank->rank_name) : "";
}

static void OfferShips(const PROTO_MEMBER::TMemberProp& newcomer, const std::string& name) {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  const int type = ship ? ship->GetStdWarship()->type : Ship_Type_XunYangJian;
  // The id and the type are copied, since the button runs after this function has returned and
  // newcomer is only a reference.
  ShowDialog(DialogData(
      Localise("ID_Commander_Joined", name, GameUtil::GetShipTypeName(type)), Localise("ID_Commander_GoBattle"),
      [id = ToText(newcomer.obj_id), type] { CommanderBattleUILogic::SendAboard(id, type); }, Localise("ID_Cancel")));
}
void CommanderScreen::OnReceiveServerMemberAdd(const PROTO_MEMBER::TSM_MEMBER_ADD& added) {
  // The exchange stands last in the condition, so mWho changes only for a commander of this kind
  // in the player's own view. It yields the former member: the ships are offered if there was
  // none, and a repeated message just renews the record.
  for (const auto& member : added.members)
    if (int(member->std_id) == mWho.mPropStdId && mWho.mIsSelf && !std::exchange(mWho.mMember, member))
      OfferShips(*member, ToText(Kind()->member_name));
  ReloadDatas();
}
