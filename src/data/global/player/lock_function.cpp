// Features have ids of their own in the rules of ranks; the rules of VIP levels list the numbers as they are.
#include "data/global/player/lock_function.h"

#include "data/global/player/feature_unlocks.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdVip.h"
using namespace FunctionPreviewHelper;

// Answers from which level a feature opens, by two separate routes. For ranks the number is first
// translated into a feature id, whose row holds the level. For VIP levels the number itself is
// searched for in the lists of the rows. Either way -1 means that nothing was found.
static int FeatureOf(LockedFunc func) {
  switch (func) {
    case LockPaint: return TuZhuang;
    case LockSkill: return JiNeng;
    case LockZuDui: return ZuiDui;
    case LockMember: return ChengYuan;
    case LockZhanDui: return JianDui;
    case LockLimitChallenge: return TiaoZhan;
    case LockOilLottery: return XingYunDaBa;
    case LockTianTi: return TianTi;
    case LockBattleRoom: return Fangjian;
    case LockDiamondBattle: return DiamondBattle;
    case LockPveCarrer: return Carrer;
    case LockEsports: return Esports;
    case LockSecretary: return Secretary;
  }
  // Reached only by numbers outside the enum; GetLockdFunLevel turns it into -1.
  return 0;
}

int LockFunction::GetLockdFunLevel(LockedFunc func) {
  const int feature = FeatureOf(func);
  return feature ? GetFunctionUnlockLevel(feature) : -1;
}
int LockFunction::GetLockdFunVIPLevel(LockedFunc func) {
  const auto opens = [func](const StdVip& level) {   // "3|5"
    for (const std::string& number : Split(level.open_function1, "|"))
      if (ParseOrZero(number) == int(func)) return true;
    return false;
  };
  const auto level = FirstRow<StdVip>(opens);
  return level ? level->vipLv : -1;
}
