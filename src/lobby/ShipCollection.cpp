// A new ship fills the bar in two seconds, a lost one empties it.
#include "lobby/ShipCollection.h"

#include "core/lookups/feature_switches.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"

void ShipCollection::UpdateShipCollectEffect(bool isLobbyOnTop) {
  constexpr int kEffect = 105;   // in StdFunctionSwitch
  const auto role = Datas<Player>().PlayerInfo;
  if (!role || !role->warcollect) return;
  const std::uint32_t count = role->warcollect->count;
  if (!mShipCollectCount || !Datas<WholeDatas>().GuideFinish) mShipCollectCount = count;
  if (mSecondsLeft > 0 && (mSecondsLeft -= gClock.delta) <= 0) mGroup.SetActive(false);
  if (count == mShipCollectCount || !isLobbyOnTop || !GameUtil::IsFunctionActive(kEffect)) return;

  const bool isGain = count > *mShipCollectCount;
  if (!mGroup.IsActive()) mFill = isGain ? 0 : 1;
  mGroup.SetActive(true);
  mFill = std::clamp(mFill + gClock.delta * (isGain ? 0.5f : -0.5f), 0.f, 1.f);
  mShipCollectPro->Set(mFill);
  mCount->text = Localise("ID_ShipCollectTwoNum", *mShipCollectCount, role->warcollect->total);
  if (mFill != (isGain ? 1 : 0)) return;
  mShipCollectCount = count, mSecondsLeft = 2;
  mCount->text = Localise("ID_ShipCollectTwoNum", count, role->warcollect->total);
  mGain.SetActive(isGain);
}
