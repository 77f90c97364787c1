/*
 * Lets the player try, wear, take off, buy or renew the skins of one building. OnOpen fixes the
 * building and the list, and each choice runs ReloadDatas, which also puts the chosen skin on the
 * building in the bay. Wearing and taking off are requests to the server: the page redraws when
 * the port's data reports the change. OnUpdate keeps the remaining time current, and HideUI ends
 * the trying.
 */
#include "port/looks/DecorationUI.h"

#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "port/looks/NavalPortDecorationUILogic.h"
#include "port/place/NavalPortController.h"
#include "tables/StdNPSkinBuild.h"

static PortBuildings& Port() { return Datas<PortBuildings>(); }

void DecorationUI::OnOpen(const Any& building) {
  mBuildId = building.Get<int>();
  mSelectIndex = 0;
  // Comes after mBuildId, which CalcSkinList reads.
  mSkinList = CalcSkinList();
}
void DecorationUI::HideUI() {
  // The owner also hides this page when it isn't up, and then there is nothing to end.
  if (IsVisible()) NavalPortController::GetController().EndTrying();
  Screen::HideUI();
}

// Worn, owned, and all others that can be had
List<Row<StdNPSkinBuild>> DecorationUI::CalcSkinList() const {
  auto skins = RowsWhere(&StdNPSkinBuild::functionID, mBuildId);
  // A skin that is no longer offered stays in the list for those who own it.
  std::erase_if(skins, [](auto& skin) { return !skin->show && !Port().HaveNavalportSkin(skin->id); });
  std::ranges::stable_sort(skins, std::greater(), [](auto& skin) {
    // The worn skin scores 2, an owned one 1 and the rest 0. The sort is stable, so equal ones
    // keep the order they came in.
    return Port().HaveNavalportSkin(skin->id) + Port().IsUsingNavalportSkin(skin->id);
  });
  return skins;
}
// Gives an empty row when the building has no skins, which ReloadDatas and OnUpdate check for.
Row<StdNPSkinBuild> DecorationUI::Chosen() const {
  return mSelectIndex < int(mSkinList.size()) ? mSkinList[mSelectIndex] : Row<StdNPSkinBuild>();
}

void DecorationUI::ReloadDatas() {
  const auto skin = Chosen();
  mTitle->text = GetBuildingNameWithBuildingId(mBuildId);
  mSkins.Fill(mSkinList.size(),
              [&](DecorationCell& cell, int i) { cell.ReloadData(*mSkinList[i], i == mSelectIndex); });
  mInfo.SetActive(bool(skin));
  if (!skin) return;
  // Runs on every reload, so the skin being tried is put on again after a change from the server,
  // too.
  NavalPortController::GetController().TryOn(*skin);
  const bool isOwned = Port().HaveNavalportSkin(skin->id), isWorn = Port().IsUsingNavalportSkin(skin->id);
  mName->text = ToText(skin->skinName);
  mAbout->text = ToText(skin->EffectDes);
  mPrice->Show(*skin);
  mTimeNode.SetActive(isOwned);
  // Worn is tested before owned, because a worn skin is owned as well and would otherwise offer to
  // be put on again.
  mUse.SetText(Localise(isWorn         ? "ID_NavalPort_Skin_TakeOffSkin"
                        : isOwned      ? "ID_NavalPort_Skin_UseSkin"
                        : skin->canBuy ? "ID_NavalPort_Skin_BuySkin"
                                       : "ID_NavalPort_Skin_NotOpen"));
  mUse->isEnabled = isOwned || skin->canBuy;
  // Renewing makes sense only for a skin that is owned, runs out and can still be bought.
  mPay.SetActive(isOwned && skin->time && skin->canBuy);
  mPay->isEnabled = skin->show != 0;
  // Shows the time of the newly chosen skin at once, not a frame later.
  OnUpdate();
}
void DecorationUI::DecorationCell::ReloadData(const StdNPSkinBuild& skin, bool isChosen) {
  mName->text = ToText(skin.skinName);
  mIcon->path = PathManager::GetNavalSkinIconPath(ToText(skin.skinicon));
  mState->text = Localise(Port().IsUsingNavalportSkin(skin.id) ? "ID_NavalPort_SkinState_Busy"
                          : Port().HaveNavalportSkin(skin.id)  ? "ID_NavalPort_SkinState_Free"
                                                               : "ID_NavalPort_SkinState_Locked");
  mChosen.SetActive(isChosen);
}
void DecorationUI::OnUpdate() {
  Screen::OnUpdate();
  const auto skin = Chosen();
  const auto owned = skin ? Port().GetNavalportSkinData(skin->id) : nullptr;
  if (!owned) return;
  // Signed, so that a date gone by gives a negative number and doesn't wrap: due at 1000, it is -5
  // at 1005, and the text is left empty.
  const std::int64_t left = std::int64_t(owned->duetime) - CurServerTime();
  mTime->text = !skin->time ? Localise("ID_AllDay") : left >= 0 ? GameUtil::RefreshTimeString(left, true) : "";
}

// Follows the same order as the button's label: not owned leads to payment, worn is taken off,
// owned is put on.
void DecorationUI::OnClickUse() {
  const auto skin = Chosen();
  if (!Port().HaveNavalportSkin(skin->id)) return OnClickPay();
  const std::uint32_t id = std::uint32_t(skin->id);
  Port().IsUsingNavalportSkin(skin->id) ? SendToServerNavalPortSkinUnEquip(id) : SendToServerNavalPortSkinEquip(id);
}
void DecorationUI::OnClickPay() { Owner<NavalPortDecorationUILogic>().ShowRenewal(Chosen()->id); }
// The owner closes this page, since it also has to bring its list of buildings back.
void DecorationUI::OnClickClose() { Owner<NavalPortDecorationUILogic>().OnClose(); }
