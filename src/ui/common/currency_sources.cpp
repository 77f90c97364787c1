// Shops, exchanges and, where there is neither, a text.
#include "ui/common/currency_sources.h"

#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrencyJump.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"

using namespace WARSHIP;

// Shares the int parameter with ECurrencyType, so fuel needs its own entry in the shop list and in
// Explanation.
constexpr int kFuel = 0;   // is no currency

// Types listed here go straight to OpenCurrencyShop. The click handler asks this first, so for
// them it never looks at the StdCurrencyJump row or at `loc`.
static bool IsSoldInShops(int type) {
  static constexpr int types[] = {kFuel,
                                  ECurrencyType_Diamond,
                                  ECurrencyType_SuperDiamond,
                                  ECurrencyType_GashaponCurrency,
                                  ECurrencyType_GashaponCurrency_1,
                                  ECurrencyType_BlackGold};
  return std::find(std::begin(types), std::end(types), type) != std::end(types);
}
// Gives a key, not a text, so the caller still has to localise it. The row's Source wins if it has
// a local text, then the caller's `loc`, then the common notice. `row` may be null.
static std::string WayTo(const StdCurrencyJump* row, const std::string& loc) {
  if (row && HasLocalText(row->Source)) return row->Source;
  return loc.empty() ? "ID_ECurrencyType_WayNavigation" : loc;
}

// The lock is checked before the jump, so a player without the feature reads that it is locked and
// no screen opens.
static void OpenGoldExchange() {
  if (FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::MuJiJunZi))
    OpenQuickUI(QuickUI_MuJiJunZi, "");
  else
    FunctionPreviewHelper::ShowFunctionLockedTips(FunctionPreviewHelper::MuJiJunZi);
}

// Tries three ways in order: the shop, the types handled by the switch, then the StdCurrencyJump
// table. The first match returns, so a table row for a type in the switch has no effect here.
// `loc` matters only when the table gives no jump either.
void GameUtil::JumpCurrencyAcquisitionClick(int type, const std::string& loc) {
  if (IsSoldInShops(type)) return OpenCurrencyShop(type);
  switch (type) {
    case ECurrencyType_Gold: return OpenGoldExchange();
    case ECurrencyType_GashaponDebris:
    case ECurrencyType_GashaponDebris_1: return ShowToast(Localise("ID_ECurrencyType_GashaponDebris"));
    case ECurrencyType_RichMan_Score: return ShowToast(Localise("ID_ECurrencyType_WayNavigation"));
    case ECurrencyType_Military: return OpenQuickUI(QuickUI_BuJiShangDian, "");
  }
  const auto row = FindMetaData<StdCurrencyJump>(type);
  // Without a row, or with one that names no target, the player gets a toast. Past this line `row`
  // is set and LotteryJump isn't empty, which the split relies on.
  if (!row || row->LotteryJump.empty()) return ShowToast(Localise(WayTo(row ? &*row : nullptr, loc)));
  // "82_11010" opens key 82 with the parameter "11010"; "82" alone passes an empty parameter.
  // Pieces after a second underscore are dropped.
  const List<std::string> target = Split(row->LotteryJump, "_");   // a panel, and what it shall show
  OpenQuickUI(ParseOrZero(target[0]), target.size() > 1 ? target[1] : "");
}

// The row supplies the question's text, so even a type that is sold in shops needs one here. On OK
// `func` runs first and the jump follows; on cancel neither happens.
bool GameUtil::JumpCurrencyAcquisitionClick(int type, Callback func, const std::string& loc) {
  const auto row = FindMetaData<StdCurrencyJump>(type);
  if (!row) return false;
  // The answer comes after this call has returned, so the lambda holds copies of `func`, `type`
  // and `loc`.
  ShowDialog(DialogData(
      Localise(row->unEnoughNotice), Localise("ID_OK"),
      [=] {
        func();
        JumpCurrencyAcquisitionClick(type, loc);
      },
      Localise("ID_Cancel")));
  return true;
}

// Gives a key like WayTo does, but from fixed types instead of the table. A type with its own case
// ignores `loc`, and so does ECurrencyType_RichMan_Score in the default branch; other types use
// `loc` unless it is empty.
static std::string Explanation(int type, const std::string& loc) {
  switch (type) {
    case kFuel: return "ID_DisplayFuel";
    case ECurrencyType_Diamond: return "ID_DisplayGoldCoin";
    case ECurrencyType_Gold: return "ID_DisplaySilverCoin";
    case ECurrencyType_Score: return "ID_DisplayMilitary";
    case ECurrencyType_Honor: return "ID_DisplayHonor";
    case ECurrencyType_AthleticsPoint: return "ID_DisplayCompetitive";
    case ECurrencyType_SuperDiamond: return "ID_DisplayDiamond";
    case ECurrencyType_DiamondBattle: return "ID_DisplayDiamondBattleScore";
    case ECurrencyType_GashaponCurrency:
    case ECurrencyType_GashaponCurrency_1: return "ID_ECurrencyType_Gashapon";
    case ECurrencyType_GashaponDebris:
    case ECurrencyType_GashaponDebris_1: return "ID_ECurrencyType_GashaponDebris";
    case ECurrencyType_BlackGold: return "ID_StdItem_Stuff_2282miaoshu";
    default: return type == ECurrencyType_RichMan_Score || loc.empty() ? "ID_ECurrencyType_WayNavigation" : loc;
  }
}
// The description of the currency's item serves as `loc`, so it shows only for types that have no
// text of their own in Explanation. Without an item the common notice remains.
std::string GameUtil::AboutCurrency(int type) {
  const auto item = FindMetaData<StdItem_Stuff>(GameUtil::GetCurrencyItemID(type));
  return Localise(Explanation(type, item ? item->item_desc.key : ""));
}
// Has to be called for both press and release: the release is what hides the tip again.
void GameUtil::JumpCurrencyAcquisitionPress(int type, Weak<SceneObject> object, bool isPressed, const std::string& loc,
                                            TipsType side) {
  if (isPressed)
    ShowBattleTip({.Desc = Localise(Explanation(type, loc)), .mType = side}, object);
  else
    HideBattleTip();
}
