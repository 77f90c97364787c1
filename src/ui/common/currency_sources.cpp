// Shops, exchanges and, where there is neither, a text.
#include "ui/common/currency_sources.h"

#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdCurrencyJump.h"
#include "ui/common/feature_locks.h"

static bool IsSoldInShops(int type) {
  static constexpr int types[] = {0, 1, 11, 17, 21, 26};
  return std::find(std::begin(types), std::end(types), type) != std::end(types);
}
static std::string WayTo(const StdCurrencyJump* row, const std::string& loc) {
  if (row && HasLocalText(row->Source)) return row->Source;
  return loc.empty() ? "ID_ECurrencyType_WayNavigation" : loc;
}

static void OpenGoldExchange() {
  if (FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::MuJiJunZi))
    OpenQuickUI(8, "");
  else
    FunctionPreviewHelper::ShowFunctionLockedTips(FunctionPreviewHelper::MuJiJunZi);
}

void GameUtil::JumpCurrencyAcquisitionClick(int type, const std::string& loc) {
  if (IsSoldInShops(type)) return OpenCurrencyShop(type);
  switch (type) {
    case 2: return OpenGoldExchange();
    case 18:
    case 22: return ShowToast(Localise("ID_ECurrencyType_GashaponDebris"));
    case 24: return ShowToast(Localise("ID_ECurrencyType_WayNavigation"));
    case 27: return OpenQuickUI(92, "");
  }
  const auto row = FindMetaData<StdCurrencyJump>(type);
  if (!row || row->LotteryJump.empty()) return ShowToast(Localise(WayTo(row ? &*row : nullptr, loc)));
  const List<std::string> target = Split(row->LotteryJump, "_");   // a panel, and what it shall show
  OpenQuickUI(ParseOrZero(target[0]), target.size() > 1 ? target[1] : "");
}

bool GameUtil::JumpCurrencyAcquisitionClick(int type, Callback func, const std::string& loc) {
  const auto row = FindMetaData<StdCurrencyJump>(type);
  if (!row) return false;
  ShowDialog(DialogData(
      Localise(row->unEnoughNotice), Localise("ID_OK"),
      [=] {
        func();
        JumpCurrencyAcquisitionClick(type, loc);
      },
      Localise("ID_Cancel")));
  return true;
}

static std::string Explanation(int type, const std::string& loc) {
  switch (type) {
    case 0: return "ID_DisplayFuel";
    case 1: return "ID_DisplayGoldCoin";
    case 2: return "ID_DisplaySilverCoin";
    case 4: return "ID_DisplayMilitary";
    case 7: return "ID_DisplayHonor";
    case 8: return "ID_DisplayCompetitive";
    case 11: return "ID_DisplayDiamond";
    case 15: return "ID_DisplayDiamondBattleScore";
    case 17:
    case 21: return "ID_ECurrencyType_Gashapon";
    case 18:
    case 22: return "ID_ECurrencyType_GashaponDebris";
    case 26: return "ID_StdItem_Stuff_2282miaoshu";
    default: return type == 24 || loc.empty() ? "ID_ECurrencyType_WayNavigation" : loc;
  }
}
void GameUtil::JumpCurrencyAcquisitionPress(int type, Weak<SceneObject> object, bool isPressed, const std::string& loc,
                                            TipsType side) {
  if (isPressed)
    ShowBattleTip({.Desc = Localise(Explanation(type, loc)), .mType = side}, object);
  else
    HideBattleTip();
}
