// The registry of jumps: keys, locks, captions.
#include "ui/common/QuickUI.h"

#include "core/doors/jumps.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/touch_count.h"
#include "messages/WARSHIP.h"
#include "ui/common/jumps/openers.h"
#include "ui/common/purchases.h"

namespace {
// Opens screens by jump key and remembers the last key that was asked for. A jump first passes the
// rank lock, is then noted in LastJump, and only after that looks for its target: an opener
// registered under the key, or else a row that FindRoad knows. The text form, the task jumps and
// the currency shops that have a key end in the same function.
struct LastJump : Facet {
  int key = QuickUI_Normal;
};
}

// Built on the first call, so a registration that runs while another file's static objects are
// being set up finds the dictionary ready.
static Dict<int, QuickUI::Opener>& Openers() {
  static Dict<int, QuickUI::Opener> openers;
  return openers;
}

void QuickUI::RegisteQuickUI(int key, Opener opener) {
  // The first opener of a key stays; a second one is logged and dropped.
  if (Openers().Contains(key)) return LogError(Ui, "QuickUIType {0} Not Uniqui", key);
  Openers().Add(key, std::move(opener));
}

bool QuickUI::HasQuickUI(int key) { return Openers().Contains(key) || FindRoad(key); }

// Three features may be jumped to before the player's rank opens them.
static bool LockFuncktion(int key) {
  static const Dict<int, int> kFeatures{{QuickUI_TuZhuang, FunctionPreviewHelper::TuZhuang},
                                        {QuickUI_JiNeng, FunctionPreviewHelper::JiNeng},
                                        {QuickUI_DayTask, FunctionPreviewHelper::TiaoZhan}};
  const int* feature = kFeatures.TryGet(key);
  // A key outside the map asks for rank -1, which a rank of 0 or more meets, so it passes without
  // a toast.
  const int rank = feature ? FunctionPreviewHelper::GetFunctionUnlockLevel(*feature) : -1;
  if (Datas<Player>().MilitaryRank() >= rank) return false;
  ShowToast(Localise("ID_LockFunc_Level_Militray", GameUtil::GetMilitaryRankName(rank)));
  return true;
}

void QuickUI::ShowQuickUI(int key, const Any& argument) {
  if (LockFuncktion(key)) return;
  // Noted before the target is looked up: QuickEnum also reports a key that nothing opens, while a
  // key stopped by the rank lock leaves the former one in place.
  Datas<LastJump>().key = key;
  if (!HasQuickUI(key)) return;
  // The other branch can use FindRoad without a null check, because HasQuickUI has just found the
  // key in one of the two places.
  if (const Opener* own = Openers().TryGet(key))
    (*own)(argument);
  else
    FindRoad(key)->Go(argument);
}

// "12_3" is key 12 with the text "3"; parts after the second are ignored. A plain "12" passes an
// empty string, whereas OpenQuickUI turns empty text into no argument at all.
void QuickUI::ShowQuickUI(const std::string& jump) {
  const List<std::string> parts = Split(jump, "_");
  ShowQuickUI(ParseStrict(parts[0]), parts.size() > 1 ? parts[1] : std::string());
}
void QuickUI::GoToTask(int key, const Any& argument) {
  if (!gIsUnread) ShowQuickUI(key, argument);
}
void QuickUI::GoToTask(const std::string& jump) {
  if (!gIsUnread) ShowQuickUI(jump);
}
void OpenQuickUI(int panel, const std::string& parameter) {
  QuickUI::ShowQuickUI(panel, parameter.empty() ? Any() : Any(parameter));
}

void OpenCurrencyShop(int currencyType) {
  constexpr int kFuel = 0;   // is no currency
  switch (currencyType) {
    case kFuel: return QuickUI::ShowQuickUI(QuickUI_TiLiGouMai);
    case WARSHIP::ECurrencyType_Diamond: return ShowQuickExchangeGoldDialog(0);
    case WARSHIP::ECurrencyType_GashaponCurrency:
    case WARSHIP::ECurrencyType_GashaponCurrency_1: return ShowQuickExchangeGoldDialog(0, Converter::CapsuleCoins);
    // The 1 picks black diamonds on the recharge screen; without an argument, as in the default
    // case, its road falls back to 0.
    case WARSHIP::ECurrencyType_BlackGold: return QuickUI::ShowQuickUI(QuickUI_ChongZhi, 1);
    default: return QuickUI::ShowQuickUI(QuickUI_ChongZhi);
  }
}

std::string QuickUI::GetQuickUILoc(int jumpType, const std::string& jumpParam) {
  const std::string general = Format("ID_QuickUIJump_{0}", jumpType);
  // Type 12 with "3,4" looks for ID_QuickUIJump_12_3_4 and, if there is no such text, takes
  // ID_QuickUIJump_12.
  const std::string exact = general + "_" + Replace(jumpParam, ",", "_");
  return Localise(HasLocalText(exact) ? exact : general);
}

bool QuickUI::MayOpen(int feature) {
  const bool may = FunctionPreviewHelper::GetIsFunctionUnlock(feature);
  if (!may) ShowToast(Localise("ID_QuickUI_Fail"));
  return may;
}

int QuickUI::QuickEnum() { return Datas<LastJump>().key; }
void QuickUI::ResetQuickEnum() { Datas<LastJump>().key = QuickUI_Normal; }

// An argument that isn't an int is read as a std::string; a missing one gives empty text.
std::string QuickUI::TextIn(const Any& argument) {
  if (const int* number = argument.TryGet<int>()) return ToText(*number);
  return argument ? argument.Get<std::string>() : "";
}
// `ifNone` replaces only a missing argument. Text that is there goes through ParseOrZero, even
// when it is empty.
int QuickUI::NumberIn(const Any& argument, int ifNone) { return argument ? ParseOrZero(TextIn(argument)) : ifNone; }
