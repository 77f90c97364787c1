// Shows one suit at a time, and what can be done with it.
#include "ships/paints/ShipPaintingSuitUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/colours.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/paint_suits.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/paid_once.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuitNew.h"
#include "tables/StdPropShow.h"
#include "tables/StdPropertyPool.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using PROTO_WARSHIP::TNewSkinSuit;

// Shows one suit of the selected ship, with its four pieces, its bonuses and the properties that
// can be drawn for it. ShowUI lists the suits when the ship has changed, and ReloadDatas then
// draws the suit at mIndex, comparing it with the suit data the server holds for the ship. Buttons
// send requests or open sub-windows and change nothing on the screen themselves; the result
// appears when a change event calls ReloadDatas again.
const TemplateOf<ShipPaintingSuitUILogic> kTemplate{"ShipPaintSuitFrame"};

constexpr const char* kUnknown = "???";
static std::string OrUnknown(const std::string& text) { return text.empty() ? kUnknown : text; }
static std::string Lit(const std::string& text, bool isLit) { return isLit ? Marked(true, text) : text; }

void ShipPaintingSuitUILogic::ShowUI(const Any& param) {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  const std::uint32_t id = ship ? ship->StdWarshipID() : 0;
  // The exchange stores the new id and compares the old one in one step. The same ship keeps its
  // list and the suit last looked at; another ship starts at 0, as its list may be shorter than
  // the old index.
  if (std::exchange(mShipId, id) != id) {
    mSuits = GetSuitsFor(id);
    mIndex = 0;
  }
  Screen::ShowUI(param);
}
Row<StdPaintingSuitNew> ShipPaintingSuitUILogic::Shown() const {
  // With an empty list 0 < 0 fails, so a ship without suits gives an empty row, which ReloadDatas
  // tests before it reads anything.
  return mIndex < int(mSuits.size()) ? mSuits[mIndex] : Row<StdPaintingSuitNew>();
}
void ShipPaintingSuitUILogic::ShowSuit(int index) {
  mIndex = index;
  ReloadDatas();
}

void ShipPaintingSuitUILogic::ShowMoney() {
  mSkinMoney->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin)));
}

void ShipPaintingSuitUILogic::ReloadDatas() {
  ShowMoney();
  const auto suit = Shown();
  mSuit.SetActive(bool(suit));
  mPool.SetActive(bool(suit));
  mNone.SetActive(!suit);
  // Everything below reads through suit, so the screen stops here when the ship has none.
  if (!suit) return;
  const TNewSkinSuit worn = GetChosenShipsSuit();
  const bool isActive = int(worn.StdNewSuitId) == suit->id;
  // The order has to match mPieces: paint, decal, flag, special.
  const int pieces[] = {suit->skin1, suit->skin2, suit->skin3, suit->skin4};
  for (int i = 0; i < 4; ++i) mPieces[i]->Show(pieces[i]);
  mChangeButton.SetActive(mSuits.size() > 1);
  mBindButton.SetText(Localise(isActive ? "ID_SuitHaveActive" : "ID_SuitActive"));
  mBindButton->normalSprite = isActive ? "secondary" : "primary";
  // The three common pieces are enough here, and the special one is not asked for. The condition
  // is the same for starting and for ending a suit.
  mBindButton->isEnabled = GetOwnedPieces(*suit).common == 3;
  ShowThree(*suit, isActive);
  ShowFour(*suit, worn, isActive);
  const auto rows = RowsWhere(&StdPropertyPool::properpool_id, suit->properpool_id);
  mProperties.Fill(rows.size(), [&](PropTemp& cell, int i) {
    const auto show = FindMetaData<StdPropShow>(rows[i]->Propid);
    // The description is kept in the cell because it appears as a tip while the cell is pressed.
    cell.mName->text = show ? ToText(show->Name) : "";
    cell.mDesc = ToText(rows[i]->des);
  });
}

void ShipPaintingSuitUILogic::ShipPaintSuitItem::Show(int paint) {
  const auto row = FindMetaData<StdPainting>(paint);
  // A paint id without a row hides its whole cell, so that cell cannot be clicked either.
  SetRootActive(bool(row));
  if (!row) return;
  const bool isOwned = IsOwnedForEver(paint);
  InitAlone(*row);
  // A piece that is not owned for ever is darkened to 0.35 in each colour channel but stays
  // opaque.
  mPaintTex->color = isOwned ? Colour4{} : Colour4{0.35f, 0.35f, 0.35f, 1};
  mProgress.SetActive(isOwned);
}

void ShipPaintingSuitUILogic::ShowThree(const StdPaintingSuitNew& suit, bool isActive) {
  const bool isWhole = GetOwnedPieces(suit).common == 3, counts = isActive && isWhole;
  mThreeTitle->text = Localise(counts ? "ID_SuitThreePropActive" : "ID_SuitThreePropDisActive");
  mThreeDesc->text = isWhole ? Lit(GetSuitBonus(3, suit.combat_attributes3), counts) : kUnknown;
}

// The property that was drawn stays with the ship: while no suit is active, each of hers shows it.
void ShipPaintingSuitUILogic::ShowFour(const StdPaintingSuitNew& suit, const TNewSkinSuit& worn, bool isActive) {
  const SuitPieces owned = GetOwnedPieces(suit);
  const bool isWhole = owned.common == 3 && owned.hasSpecial, counts = isActive && isWhole;
  // If suit 5 is active, the drawn property shows on suit 5 and not on suit 6. If no suit is
  // active and a property was drawn, isHers is true for whichever suit is shown.
  const bool isHers = isActive || (!worn.StdNewSuitId && worn.StdExtraPropId);
  const auto drawn = isHers ? FindMetaData<StdPropertyPool>(int(worn.StdExtraPropId)) : Row<StdPropertyPool>();
  const std::string candidate = isHers ? GetDrawnProperty(worn.StdFreshExtraPropId, 1) : "";
  std::string text = drawn                 ? GetDrawnProperty(worn.StdExtraPropId, worn.ExtraPropLevel)
                     : isActive || isWhole ? GetSuitBonus(4, suit.combat_attributes4)
                                           : "";
  mFourTitle->text = Localise(counts ? "ID_SuitFourPropActive" : "ID_SuitFourPropDicActie");
  if (drawn) mFourTitle->text += " " + Localise("ID_UtilityLV_1", worn.ExtraPropLevel);
  mFourDesc->text = Lit(OrUnknown(text), counts);
  mHaveGetDesc->text = OrUnknown(candidate);
  // With max_level 10, level 9 can still be raised, while level 10 disables the button and changes
  // its text.
  const bool isFull = drawn && int(worn.ExtraPropLevel) >= drawn->max_level;
  mUpButton->isEnabled = counts && drawn && !isFull;
  mUpButton.SetText(Localise(isFull ? "ID_GuildScience_MaxLevel" : "ID_LevelUp"));
  // Needs a nonzero status and something to swap: a waiting candidate to take, or a drawn property
  // to give up for the suit's own.
  mReplaceButton->isEnabled = worn.ExtraPropIdStatus != 0 && (drawn || !candidate.empty());
  mRefreshButton->isEnabled = counts;
  // A waiting candidate makes Replace primary. With neither candidate nor drawn property, Refresh
  // is primary. With a drawn property and no candidate, both are secondary.
  mReplaceButton->normalSprite = candidate.empty() ? "secondary" : "primary";   // one golden step at a time
  mRefreshButton->normalSprite = candidate.empty() && !drawn ? "primary" : "secondary";
}

void ShipPaintingSuitUILogic::PropTemp::Init() { AddPressCallback(mRoot, {this, &PropTemp::OnPress}); }
void ShipPaintingSuitUILogic::PropTemp::OnPress(SceneObject& pressed, bool isPressed) {
  // Letting go takes the second branch, and so does a press on a cell without a description, so no
  // empty tip comes up.
  if (isPressed && !mDesc.empty())
    ShowBattleTip({mDesc, Tip_Left}, &pressed);
  else
    HideBattleTip();
}

// What the player does

void ShipPaintingSuitUILogic::ReceiveChangeNewsuit() {
  constexpr int kWearSound = 48;
  ReloadDatas();
  UISoundPlayer::PlayUISound(kWearSound);
  Replay(mChanged);
}
void ShipPaintingSuitUILogic::OnClickPaint(int paint) {
  constexpr int kSold = 1, kFirstSpecial = 3;   // painting_display; type
  const auto row = GetMetaData<StdPainting>(paint);
  // The order of the checks decides the answer: an owned piece leads to the list of suits, a
  // special one gets its own message whatever its display value, and what remains must be on sale
  // before the buy window opens.
  if (IsOwnedForEver(paint)) return OnClickChange();
  if (row->type >= kFirstSpecial) return ShowToast(Localise("ID_Suit_HaveNot"));
  if (row->painting_display != kSold) return ShowToast(Localise("ID_Suit_CannotBuy"));
  PushUIBase(&*mBuy, paint);
}
void ShipPaintingSuitUILogic::OnClickChange() {
  if (mSuits.size() > 1) PushUIBase(&*mChange);
}

// A ship has one active suit at most: it ends before another begins.
void ShipPaintingSuitUILogic::OnClickBind() {
  // Looks at whether any suit is active, not whether the shown one is. With suit 5 active and suit
  // 6 shown, the click asks to end suit 5; a further click, once that is done, asks to start suit
  // 6.
  const bool ends = GetChosenShipsSuit().StdNewSuitId != 0;
  const std::uint32_t suit = std::uint32_t(Shown()->id);
  // Ship, suit and direction are copied now, because the player answers the dialog later and the
  // screen's members may have changed by then.
  const auto send = [ship = mShipId, suit, ends] {
    ends ? SendToServerDisActiveSkinSuit(ship) : SendToServerActiveSkinSuit(ship, suit);
  };
  ShowDialog(DialogData(Localise(ends ? "ID_SuitDisActiveConfirmTips" : "ID_SuitActiveConfirmTips"), Localise("ID_OK"),
                        send, Localise("ID_Cancel")));
}
// With nothing drawn, the suit's own property comes back.
void ShipPaintingSuitUILogic::OnClickRepalceButton() {
  if (MustWait()) return;
  const TNewSkinSuit worn = GetChosenShipsSuit();
  const std::string candidate = GetDrawnProperty(worn.StdFreshExtraPropId, 1);
  const std::string own = GetSuitBonus(4, Shown()->combat_attributes4);
  // The dialog shows what the player will end up with: the candidate if one waits, else the suit's
  // own bonus. The request is the same in both cases and names just the ship.
  ShowDialog(DialogData(
      Format("{0}\n\n{1}",
             Localise(candidate.empty() ? "ID_ReplaceButtonReductionTips" : "ID_ReplaceButtonExistingTips"),
             Lit(candidate.empty() ? own : candidate, true)),
      Localise("ID_OK"), [ship = mShipId] { SendToServerRePlaceSkinSuitProp(ship); }, Localise("ID_Cancel")));
}
void ShipPaintingSuitUILogic::OnClickHelp() { ShowHelp("ID_SuitNew_Help", Localise("ID_SuitUITitle")); }

void SuitChangeSubUI::ReloadDatas() {
  const auto& screen = Owner<ShipPaintingSuitUILogic>();
  mGrid.Fill(screen.Suits().size(), [&](ShipPaintChangeItem& cell, int i) {
    const auto& suit = screen.Suits()[i];
    cell.mPaintName->text = suit->name;
    cell.mPaintTex->path = PathManager::GetPaintIconPath(suit->icon);
    cell.mHightlight.SetActive(i == screen.Index());
  });
}
void SuitChangeSubUI::ShipPaintChangeItem::OnClick() {
  // The index has to change before the list reloads, since the highlight is set by comparing with
  // Index(). The list stays open, so several suits can be looked at in turn.
  Owner<ShipPaintingSuitUILogic>().ShowSuit(Index());
  Owner<SuitChangeSubUI>().ReloadDatas();
}
