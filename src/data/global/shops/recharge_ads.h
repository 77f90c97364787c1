// Pictures that advertise offers in the lobby, each only so often a day.
#pragma once
#include "data/global/store.h"

namespace PROTO_RECHARGE_IMAGE {
struct TImageInfo;
}

inline namespace GlobalDatas {
struct RechargeAds : Facet {
  List<Ref<PROTO_RECHARGE_IMAGE::TImageInfo>> RechargeAdInfoList;

  List<Ref<PROTO_RECHARGE_IMAGE::TImageInfo>> ShowRechargeAdList() const;   // that may be shown now, in their order
  void AddRechargeAdTodayShowCount() const;                                 // they were shown
};

bool IsBoughtOut(const PROTO_RECHARGE_IMAGE::TImageInfo& ad);   // it goes for good

// Remembered between runs, for all accounts of this device
int GetTodayShowCount(const std::string& id);
void SetTodayShowCount(const std::string& id, int count);
}
