// The jackpots that are on.
#pragma once
#include "data/global/store.h"

namespace PROTO_JACKPOT {
struct TSM_JACKPOT_INFO;
}

inline namespace GlobalDatas {
struct JackPotData;

struct JackPots : Facet {
  List<std::uint32_t> JackPotActivityList;   // open ones; screens show the first

  Ref<JackPotData> JackPotDatas(std::uint32_t activityID);   // made when it isn't there
  void JackPotDataUpdate(const PROTO_JACKPOT::TSM_JACKPOT_INFO& data);
  bool GetJackPotRedPoint();   // a voucher or a reward waits

 private:
  Dict<std::uint32_t, Ref<JackPotData>> mJackPotData;
};
}
