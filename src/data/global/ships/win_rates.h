// How ships rank by the battles that they win, for each type of ship; and how the guide to them writes properties.
#pragma once
#include "data/global/guides/winning_rate.h"
#include "data/global/store.h"

struct PropDetail;
struct StdWinningRate;

inline namespace GlobalDatas {
List<Row<StdWinningRate>> GetWinningRateDataList(int shipType);      // the best first
Row<StdWinningRate> GetWinningRateData(int shipType, int ranking);   // 1: the best

float GetPropNumber(const Ref<PropDetail>& detail, WinningRatePropertyType type);
std::string GetPropSymbol(const Ref<PropDetail>& detail, WinningRatePropertyType type);
std::string GetPropText(float number, const std::string& symbol);   // "+2.5 %"
}
