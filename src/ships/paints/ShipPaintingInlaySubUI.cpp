// Shows the places of one paint, and asks the server to draw for them.
#include "ships/paints/ShipPaintingInlaySubUI.h"

#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/text/colours.h"
#include "core/text/enumeration.h"
#include "data/gains/AProperty.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/skins.h"
#include "data/prices/shops.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "ships/paints/inlays.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tables/StdPainting.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using PROTO_SKIN::TSkinInlayData;

// Shows the inlay places of one paint, draws new inlays for them and raises their levels. mSkinId
// and mPosition say which place is meant, and ReloadDatas rebuilds the whole screen from them and
// from the records in Skins. A record holds the inlay in force in inlay_prop and a drawn one that
// awaits a decision in rand_prop. While the latter is there, the choice screen is opened and a
// further draw is refused. That screen reads the same place through its owner and sends the id of
// whichever inlay is kept.
const TemplateOf<ShipPaintingInlaySubUI> kTemplate{"ShipPaintFrameSub/InlaySubUI"};

// An empty row is allowed and shows the place as free. Rarity 1 gets the full background, and
// rarity 2 gets the coloured name.
void InlayRow::Show(const Row<StdInlayGroup>& inlay) {
  const int rarity = inlay ? inlay->IsRare : 0;
  mSprBG->SetAlpha(rarity == 1 ? 1 : 0.6f);
  mLblName->text = inlay ? InlayName(*inlay) : Localise("ID_ID_PaintingInlay_CanInlay");
  mLblName->color = rarity == 2 ? ColourOf(255, 220, 18) : Colour4{};
}

// The places

InlayPlace ShipPaintingInlaySubUI::Place() const {
  const auto shown = DepotShipController::GetDepotShipController();
  const std::uint32_t ship = shown && shown->Warship() ? shown->Warship()->StdWarshipID() : 0;
  return {ship, std::uint32_t(mSkinId), std::uint32_t(mPosition)};
}
Ref<TSkinInlayData> ShipPaintingInlaySubUI::Chosen() const {
  return Datas<Skins>().GetSkinInlayDataBySkinId(std::uint32_t(mSkinId), std::uint32_t(mPosition));
}
static Ref<TSkinInlayData> InlaidAt(int skin, int position) {
  return Datas<Skins>().GetSkinInlayDataBySkinId(std::uint32_t(skin), std::uint32_t(position));
}
// With three places and a LevelMax of 5, levels 5, 2 and a free place give 2. Levels 5, 2 and 1
// give 1, and if all are at 5 the answer is 0.
int ShipPaintingInlaySubUI::FirstFreePlace(const StdInlay& rules) const {   // else the first that can still rise
  for (int i = 0; i < rules.InlayNum; ++i)
    if (const auto place = InlaidAt(mSkinId, i); !place || !InlayOf(place->inlay_prop)) return i;
  // The first loop has found an inlay in each place, which is why this one reads the levels
  // without checking.
  for (int i = 0; i < rules.InlayNum; ++i)
    if (int(InlaidAt(mSkinId, i)->inlay_prop->lv) < rules.LevelMax) return i;
  return 0;
}

void ShipPaintingInlaySubUI::OnOpen(const Any& param) {
  if (const int* skin = param.TryGet<int>()) Take(*skin);
}
// The workshop's list is switched before this screen is shown and switched back after it is
// hidden. The two calls must stay paired.
void ShipPaintingInlaySubUI::ShowUI(const Any& param) {
  Owner<ShipPaintingUILogic>().ListForInlays(true);
  Screen::ShowUI(param);
}
void ShipPaintingInlaySubUI::Take(int skin) {
  mSkinId = skin;
  // A paint without inlay rules keeps the old position, which doesn't matter, as ReloadDatas then
  // closes the screen.
  if (const auto rules = FindMetaData<StdInlay>(mSkinId)) mPosition = FirstFreePlace(*rules);
}
void ShipPaintingInlaySubUI::ShowPaint(int skin) {
  Take(skin);
  ReloadDatas();
}
void ShipPaintingInlaySubUI::HideUI() {
  Screen::HideUI();
  Owner<ShipPaintingUILogic>().ListForInlays(false);
}

void ShipPaintingInlaySubUI::ReloadDatas() {
  const auto paint = FindMetaData<StdPainting>(mSkinId);
  const auto rules = FindMetaData<StdInlay>(mSkinId);
  if (!paint || !rules) return Close();
  mPaint->InitPainting(*paint);
  mPaint->ShowOnShip(Owner<ShipPaintingUILogic>().Filter().ship);
  mOrdinaryPrice->Show(*rules, false);
  mSeniorPrice->Show(*rules, true);
  mPlaces.Fill(std::size_t(rules->InlayNum), [&](PrefabInlayPorpertyItem& cell, int i) {
    const auto place = InlaidAt(mSkinId, i);
    const auto inlay = place ? InlayOf(place->inlay_prop) : Row<StdInlayGroup>();
    cell.mLblName->text = inlay ? InlayName(*inlay) : Localise("ID_ID_PaintingInlay_CanInlay");
    cell.mLblNum->text = inlay ? InlayValue(*inlay, int(place->inlay_prop->lv)) : "...";
    cell.mFlag.SetActive(i == mPosition);
  });
  ShowLevels(*rules);
  ShowCandidates(*paint, *rules);
  // Runs on each reload, so selecting a place with an undecided draw brings up the choice at once.
  AskToChoose();
}
// Tells whether a draw awaits a decision, even if the choice is open already. The check for
// visibility keeps repeated reloads from pushing the same screen twice.
bool ShipPaintingInlaySubUI::AskToChoose() {
  const auto chosen = Chosen();
  const bool isDue = chosen && InlayOf(chosen->rand_prop);
  if (isDue && !mChoose->IsVisible()) PushUIBase(&*mChoose);
  return isDue;
}
void ShipPaintingInlaySubUI::ResetSelectInlayProperty(int position) {
  mPosition = position;
  ReloadDatas();
}

// What a draw costs

void ShipPaintingInlaySubUI::Price::Show(const StdInlay& rules, bool isSenior) {
  constexpr int kFull = 100;
  // Discounts are percentages of the full price, with 100 for none. For 80 the tag is given 80 *
  // 10 / 100 = 8, and 85 gives 8 too, as the division drops the rest.
  const int discount = isSenior ? rules.AdvancedDiscount : rules.CommonDiscount, price = InlayPrice(rules, isSenior);
  mIcon->spriteName = GameUtil::GetCurrencyIcon(rules.CurrencyType);
  mFull->text = Format("x{0}", isSenior ? rules.AdvancedConsume : rules.CommonConsume);
  mLast->text = Format("x{0}", price);
  mDiscount->text = DiscountText("ID_Shop_Rebate", discount * 10 / kFull);
  mLast.SetActive(discount != kFull);
  mRedLine.SetActive(discount != kFull);
  // Has to follow the setting of mFull's text, since the line is as wide as the printed price.
  mRedLine->width = mFull->PrintedSize().x;
  mTag.SetActive(discount != kFull);
}
void ShipPaintingInlaySubUI::Draw(bool isSenior) {
  if (AskToChoose()) return;   // another draw would take the place of one that is paid for
  const auto rules = GetMetaData<StdInlay>(mSkinId);
  const int price = InlayPrice(*rules, isSenior), money = rules->CurrencyType;
  // Place, currency and price are fixed before the question is asked, so the draw that is sent is
  // the one the player agreed to, whatever is selected by then.
  AskUnlessNotToday("PaintingInlayCostTipsFlag",
                    Format("{0} {1} {2} {3}", Localise("ID_ID_PaintingInlay_InlayTipsCostDesLeft"), price,
                           GameUtil::GetCurrencyText(money), Localise("ID_ID_PaintingInlay_InlayTipsCostDesRight")),
                    [place = Place(), isSenior, money, price] {
                      SendToServerSkinInlay(place, isSenior ? PROTO_SKIN::EAdvancedInlay : PROTO_SKIN::ECommonInlay,
                                            std::uint32_t(money), std::uint32_t(price));
                    });
}

// What it is now, and what else may come

void ShipPaintingInlaySubUI::ShowLevels(const StdInlay& rules) {
  const auto place = Chosen();
  const auto inlay = place ? InlayOf(place->inlay_prop) : Row<StdInlayGroup>();
  mInlaid.SetActive(bool(inlay));
  if (inlay) {
    const int level = int(place->inlay_prop->lv);
    const bool isFull = level >= rules.LevelMax;
    mNow->Show(inlay);
    mNext->Show(inlay);
    mNow->mLblTitle->text = Labelled(Localise("ID_PaintingInlay_CurPropertyTitle"), ToText(level));
    mNow->mLblNum->text = InlayValue(*inlay, level);
    mNext->mLblTitle->text = Localise("ID_PaintingInlay_NextPropertyTitle");
    mNext->mLblNum->text = InlayValue(*inlay, level + 1);
    mNext.SetActive(!isFull);
    mUpIcon.SetActive(!isFull);
    mUpPrice.SetActive(!isFull);
    mUpLevel.SetText(Localise(isFull ? "ID_PaintingInlay_PropMaxLevel" : "ID_LevelUp"));
    mUpLevel->isEnabled = !isFull;
    mUpIcon->spriteName = GameUtil::GetCurrencyIcon(rules.CurrencyType);
    mUpPrice->text = Format("x{0}", rules.LevelConsume);
  }
  // Needed even for a free place, because hiding mInlaid changes the height of the table's
  // content.
  mTable->Reposition();
}
void ShipPaintingInlaySubUI::OnBtnUpGradeClick() {
  const auto rules = GetMetaData<StdInlay>(mSkinId);
  // The cost is the same LevelConsume at each level, as ShowLevels shows it.
  SendToServerSkinInlayUpGrade(Place(), std::uint32_t(rules->CurrencyType), std::uint32_t(rules->LevelConsume));
}

// Those of the senior draw, without what the paint gives already.
void ShipPaintingInlaySubUI::ShowCandidates(const StdPainting& paint, const StdInlay& rules) {
  // The paint may have no attributes of its own, and then no candidate is left out.
  const auto own = ShipPaintingHelp::GetPaintProperty(paint.combat_attributes);
  const auto isGiven = [&](int property) {
    if (own)
      for (const auto& [place, detail] : own->MProperDic)
        if (int(detail->mId) == property) return true;
    return false;
  };
  List<Row<StdInlayGroup>> rows = RowsWhere(&StdInlayGroup::PropertyGroupID, rules.AdvancedGroup);
  std::erase_if(rows, [&](auto& row) { return isGiven(row->PropID); });
  // Rarer ones come first: 2, then 1, then 0.
  Sort(rows, [](auto& a, auto& b) { return a->IsRare > b->IsRare; });
  mCandidates.Fill(rows.size(), [&](Candidate& cell, int i) {
    cell.Show(rows[i]);
    // Kept in the cell for the tip, which is shown later, on a press.
    cell.mDesc = ToText(rows[i]->PropertyName);
  });
}
void ShipPaintingInlaySubUI::Candidate::Init() { AddPressCallback(mRoot, {this, &Candidate::OnPress}); }
// The tip lasts as long as the press. Releasing hides it, and so does pressing a candidate without
// a description.
void ShipPaintingInlaySubUI::Candidate::OnPress(SceneObject& pressed, bool isPressed) {
  if (isPressed && !mDesc.empty())
    ShowBattleTip({mDesc, Tip_Left}, &pressed);
  else
    HideBattleTip();
}
// The table must be laid out again, or the parts below would keep their old positions.
void ShipPaintingInlaySubUI::Fold(const Node& content) {
  content.SetActive(!content.IsActive());
  mTable->Reposition();
}
void ShipPaintingInlaySubUI::OnClickHelp() {
  ShowHelp("ID_ID_PaintingInlay_InlayHelpDes", Localise("ID_ID_PaintingInlay_InlayHelpTitle"));
}

// The choice

void ShipPaintingInlayPropChoose::OnOpen(const Any&) {
  const auto place = Owner<ShipPaintingInlaySubUI>().Chosen();
  mIsNew = !place || !InlayOf(place->inlay_prop);
}
void ShipPaintingInlayPropChoose::ReloadDatas() {
  const auto place = Owner<ShipPaintingInlaySubUI>().Chosen();
  const auto drawn = place ? InlayOf(place->rand_prop) : Row<StdInlayGroup>();
  // Without a drawn inlay there is nothing left to decide, for instance once the record no longer
  // holds one.
  if (!drawn) return Close();
  const auto old = InlayOf(place->inlay_prop);
  mOld.SetActive(bool(old));
  if (old) {
    mOld->Show(old);
    mOld->mLblLv->text = Localise("ID_UtilityLV_2", place->inlay_prop->lv);
  }
  // Comes after mOld is shown or hidden, so that a new inlay without a rival is placed properly.
  mHalves->Reposition();
  mNew->Show(drawn);
  mNew->mLblLv->text = Localise("ID_UtilityLV_2", place->rand_prop->lv);
  // Passes the present selection back in, so a reload redraws the marks without undoing the
  // player's choice.
  Select(mIsNew);
}
void ShipPaintingInlayPropChoose::Select(bool isNew) {
  mIsNew = isNew;
  mOld->mFlag.SetActive(!isNew);
  mNew->mFlag.SetActive(isNew);
}
void ShipPaintingInlayPropChoose::Half::OnClick() {
  auto& choice = Owner<ShipPaintingInlayPropChoose>();
  // Both halves share this handler, and the address tells which one was touched.
  choice.Select(this == &*choice.mNew);
}
void ShipPaintingInlayPropChoose::OnBtnConfirmClick() {
  const auto& inlays = Owner<ShipPaintingInlaySubUI>();
  // Keeping the old inlay is sent as well, with its own id, since that too is a decision about the
  // draw. If the record is gone, the screen just closes.
  if (const auto place = inlays.Chosen())
    SendToServerSkinInlayProperty(inlays.Place(), (mIsNew ? place->rand_prop : place->inlay_prop)->id);
  Close();
}
