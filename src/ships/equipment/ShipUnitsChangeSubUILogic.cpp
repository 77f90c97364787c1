// Compares parts, and fits the one that the player likes.
#include "ships/equipment/ShipUnitsChangeSubUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/part_properties.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ships/equipment/ShipUnitsAllProperSubUILogic.h"
#include "tables/StdExtraPart.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/framework/objects.h"

// Lists the parts for one place beside the one that is fitted there, and swaps them on request.
// Replace sends the removal and the fitting as two requests, and OnExtraChangeUpdate hears of the
// changes that follow. mSound carries the state between them: above 0 a choice is waiting for its
// part to arrive, and -1 means that none is. Once the place is filled, the sound and the effects
// are played and, if so set up, the screen closes after a short delay.
const TemplateOf<ShipUnitsChangeSubUILogic> kTemplate{
    "Cultivate/ShipPartSelectFrame"};   // also a part of ShipUnitsFrame

void ShipUnitsChangeSubUILogic::OnOpen(const Any& param) {
  if (const auto* place = param.TryGet<PartPlace>()) mPlace = *place;
}
void ShipUnitsChangeSubUILogic::ShowUI(const Any& param) {
  // Forgets a choice left waiting from an earlier visit, so that its sound does not play for some
  // other change.
  mSound = -1;
  Screen::ShowUI(param);
  mCompared.SetActive(false);
}
void ShipUnitsChangeSubUILogic::ReloadDatas() {
  mFitted->InitSubPart(mPlace.Part(), mPlace);
  mOffers = PartsFor(mPlace);
  mItems.Fill(mOffers.size());
  mJump.SetActive(mOffers.empty());
}
void ShipUnitsChangeSubUILogic::OnClickJump() {
  constexpr int kWays = 6;   // in Stdshopskip
  MemberGetApproachUILogic::ShowSkipShopUI(GetSkipData(kWays, MaterialType::Other));
}

// A place must be free before it takes another part. Should the second request be refused, it stays empty.
void ShipUnitsChangeSubUILogic::Replace(const Unit& part, SubPartRelpaceItem& cell) {
  constexpr int kFitted = 50;   // of StdUiSound
  // The cell is remembered because the effect has to wait for the server's answer.
  mChosen = &cell;
  mSound = kFitted;
  if (const Ref<Unit> fitted = mPlace.Part()) SendToServerExtraPartDisChange(fitted->partid, mPlace.shipId);
  SendToServerExtraPartEquip(part.partid, mPlace.shipId);
}
void ShipUnitsChangeSubUILogic::OnExtraChangeUpdate() {
  ReloadDatas();
  // In a swap the removal may be reported first, with the place empty. Leaving here keeps mSound
  // for the update that brings the new part.
  if (!mPlace.Part()) return;   // the other one follows
  if (mSound > 0) {
    constexpr float kSeen = 0.6f;   // seconds
    // Taking the sound and setting -1 in one step makes it play once per choice. It also lets
    // CloseFitted see a new one: choosing again within the 0.6 seconds sets 50, and the screen
    // stays open.
    UISoundPlayer::PlayUISound(std::exchange(mSound, -1));
    if (closesWhenFitted) RegisteAndStartTimer(kSeen, {this, &ShipUnitsChangeSubUILogic::CloseFitted});
  }
  mFitted->PlayEffect();
  if (mChosen) mChosen->PlayEffect();
  Replay(mCompared);
}
void ShipUnitsChangeSubUILogic::CloseFitted() {
  if (IsVisible() && mSound < 0) OnClose();   // unless he has chosen another one
}

// One part

void ShipUnitsChangeSubUILogic::SubPartRelpaceItem::InitSubPart(const Ref<Unit>& part, const PartPlace& place) {
  const auto row = part ? FindMetaData<StdExtraPart>(int(part->stdpartid)) : Row<StdExtraPart>();
  const Ref<Unit> fitted = place.Part();
  const auto now = fitted ? FindMetaData<StdExtraPart>(int(fitted->stdpartid)) : Row<StdExtraPart>();
  const bool isFitted = part && part == fitted;
  mPart = part;
  mProperties->Show(part);
  mView.SetActive(bool(row));
  mChange.SetActive(row && !isFitted);
  if (!row) {
    ShowNothing();
    return void(mName->text = Localise("ID_CanEquip"));
  }
  mChange.SetText(Localise(fitted ? "ID_ReplaceButton" : "ID_CommanderEquip_3"));
  ShowThing({.name = ToText(row->name),
             .icon = PathManager::GetExtraPartIconPath(row->icon),
             .rank = int(part->rank),
             .stars = row->level,
             .highestRank = row->qualitymax,
             .isMounted = isFitted,
             .isSuitable = isFitted || place.Suits(*row)});
  // Must come after ShowThing, because IsSuitable reads the mask set there. The sign needs another
  // part in the place to compare with, and more stars than that one has.
  mBetter.SetActive(!isFitted && now && row->level > now->level && IsSuitable() &&
                    ShipUnitsUtil::UpdateReplaceUnitsRedPoint(place.type, now->level));
}
void ShipUnitsChangeSubUILogic::SubPartRelpaceItem::OnClickReplace() {
  const auto row = GetMetaData<StdExtraPart>(int(mPart->stdpartid));
  if (IsSuitable()) return Owner<ShipUnitsChangeSubUILogic>().Replace(*mPart, *this);
  // The limit is named only if it makes sense: 3 to 5 gives the message about stars, while 0 to 5
  // or 5 to 3 gives the one about parameters.
  const bool isKnown = row->WarshipMinStar && row->WarshipMaxStar && row->WarshipMinStar <= row->WarshipMaxStar;
  ShowToast(Localise(isKnown ? "ID_eError_ExtraPart_StarLimit" : "ID_eError_ExtraPart_ParameteError"));
}
void ShipUnitsChangeSubUILogic::SubPartRelpaceItem::OnClickView() {
  Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{mPart});
}
