// Tells what a change of looks brings and costs; the server does it.
#include "ships/paints/restyle.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "handlers/ships/skins.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"

// Leads a change of looks through three views: the two places in the workshop, the question with
// its price, and the result. A touched place asks the workshop to choose for it, Show sets which
// place is being filled, and Take puts the paint there. The button checks the pair and hands it to
// the workshop to confirm; after a second dialog, Send passes ids and price to the server. The
// result view gets its pair through InitUI.
const TemplateOf<PaintFantasticUILogic> kResult{"PaintFantasticFrame"};

static int ChosenShip() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  return ship ? int(ship->StdWarshipID()) : 0;
}
static std::string NameOf(int paint) {
  const auto row = FindMetaData<StdPainting>(paint);
  return row ? ToText(row->name) : "";
}

// The two places

void RestyleSlots::Clear() {
  mChosen = {};
  mKept->Show(0, false);
  mLook->Show(0, true);
}
void RestyleSlots::Show(PaintFilter::Purpose purpose) {
  SetRootActive(purpose != PaintFilter::ToWear);
  mPurpose = purpose;
  mKept->mMark.SetActive(purpose == PaintFilter::ToKeep);
  mLook->mMark.SetActive(purpose == PaintFilter::ToLookLike);
}
// Fills the place that the last Show named; any purpose but ToLookLike counts as the kept one.
void RestyleSlots::Take(int paint) {
  const bool isLook = mPurpose == PaintFilter::ToLookLike;
  (isLook ? mChosen.look : mChosen.kept) = paint;
  (isLook ? mLook : mKept)->Show(paint, isLook);
}
// An id without a row, such as the 0 from Clear, empties the place and shows the sign for adding
// instead.
void RestyleSlots::Half::Show(int paint, bool isOriginal) {
  const auto row = FindMetaData<StdPainting>(paint);
  mItem.SetActive(bool(row));
  mAdd.SetActive(!row);
  if (!row) return;
  mItem->InitPainting(*row, isOriginal);
  mItem->ShowOnShip(ChosenShip());
}
void RestyleSlots::Half::OnClick() {
  const auto& slots = Owner<RestyleSlots>();
  // Both places share this class, so its own address tells which one was touched.
  const bool isLook = this == &*slots.mLook;
  // The kept paint comes first, because the list of looks depends on it.
  if (isLook && !slots.mChosen.kept) return ShowToast(Localise("ID_Fantastic_Select_PropPaint_First"));
  Owner<ShipPaintingUILogic>().ChooseFor(isLook ? PaintFilter::ToLookLike : PaintFilter::ToKeep);
}
void RestyleSlots::OnClickFantasticButton() {
  const auto [kept, look] = mChosen;
  if (!kept && !look) return;
  if (!look) return ShowToast(Localise("ID_Fantastic_Error_NeedSrc_Paint"));
  if (!kept) return ShowToast(Localise("ID_Fantastic_Error_NeedDes_Paint"));
  const auto skin = Datas<Skins>().GetSkinItemByID(std::uint32_t(kept));
  // The same paint twice is a request for its own looks, which makes sense only if it wears
  // others: 12 and 12 is refused while skin 12 still shows 12, but goes on if it shows 30.
  if (kept == look && skin && skin->show_std_id == skin->skin_std_id)
    return ShowToast(Localise("ID_Fantastic_Error_Same_Paint"));
  Owner<ShipPaintingUILogic>().ConfirmRestyling(mChosen);
}

// The question

void ShipPaintFantasticUI::OnOpen(const Any& param) {
  if (const auto* asked = param.TryGet<Restyling>()) mAsked = *asked;
}
void ShipPaintFantasticUI::ReloadDatas() {
  const auto kept = GetMetaData<StdPainting>(mAsked.kept), look = GetMetaData<StdPainting>(mAsked.look);
  // Without both rows there is neither a price nor a picture, so the question closes before they
  // are read.
  if (!kept || !look) return Close();
  // The price stands in the row of the kept paint; the one that lends its looks costs nothing
  // here.
  mGoldNeedIcon->spriteName = GameUtil::GetCurrencyIcon(kept->currency_type);
  mGoldCount->text = ToText(kept->currency_num);
  mGoldCount->color = GameUtil::GetPriceColor(kept->currency_num, kept->currency_type);
  mKept->InitPaintInfo(*kept, PaintFacts::Kept);
  mShowPaint->InitPainting(*look, true);
  mShowPaint->ShowOnShip(ChosenShip());
  mWarnLabel->text = kept->id == look->id ? Localise("ID_Fantastic_Warnning2", NameOf(kept->id))
                                          : Localise("ID_Fantastic_Warnning1", NameOf(kept->id), NameOf(look->id));
}
void ShipPaintFantasticUI::OnClickFantasticButton() {
  const auto kept = GetMetaData<StdPainting>(mAsked.kept);
  // Nothing is sent until this second dialog is accepted, as Send hangs on its OK.
  ShowDialog(DialogData(
      Localise("ID_Fantastic_Cost_Ensure", kept->currency_num, GameUtil::GetCurrencyText(kept->currency_type)),
      Localise("ID_OK"), {this, &ShipPaintFantasticUI::Send}, Localise("ID_Cancel")));
}
void ShipPaintFantasticUI::Send() {
  const auto kept = GetMetaData<StdPainting>(mAsked.kept);
  SendToServerChangeShowSkin(std::uint32_t(mAsked.kept), std::uint32_t(mAsked.look), std::uint32_t(kept->currency_type),
                             std::uint32_t(kept->currency_num));
  Close();
}

// The result

void PaintFantasticUILogic::ReloadDatas() {
  const auto paint = FindMetaData<StdPainting>(mDone.kept);
  // Equal ids mean that the paint got its own looks back.
  mTitleLabel->text = Localise(mDone.kept == mDone.look ? "ID_Fantastic_Revert_Succeed" : "ID_Fantastic_Go_Succeed");
  if (!paint) return;
  mItem->InitPainting(*paint);
  mItem->ShowOnShip(ChosenShip());
}
