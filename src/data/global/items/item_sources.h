// Where the player gets an item that is lacking.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
enum class MaterialType { None, Silver, Other };
struct SkipData {
  int skipID = 0;        // as OpenQuickUI takes it, with jumpStr
  std::string skipDes;   // as the screen describes it
  std::string jumpStr;
};
List<SkipData> GetSkipData(int skipID, MaterialType type);   // of Stdshopskip; only what the player may open
}
