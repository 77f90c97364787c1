// A new ship fills the bar in two seconds, a lost one empties it.
#include "lobby/ShipCollection.h"

#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionSwitch.h"

static bool IsEffectOn() {
  const auto effect = FindMetaData<StdFunctionSwitch>(FunctionSwitch::CollectionEffect);
  return effect && effect->status >= 1;
}

void ShipCollection::UpdateShipCollectEffect(bool isLobbyQuiet) {
  constexpr float kFirstToOthers = 0.5f;   // seconds: what has a screen of its own comes before it
  const auto role = Datas<Player>().PlayerInfo;
  if (!role || !role->warcollect) return;
  const std::uint32_t count = role->warcollect->count;
  if (!mShipCollectCount || !Datas<WholeDatas>().GuideFinish) mShipCollectCount = count;
  mQuietSeconds = isLobbyQuiet ? mQuietSeconds + gClock.delta : 0;
  if (!isLobbyQuiet && !mIsEnding) mGroup.SetActive(false);   // what covers the lobby stands alone; it begins anew then
  if (count == mShipCollectCount || mIsEnding || mQuietSeconds < kFirstToOthers || !IsEffectOn()) return;

  const bool isGain = count > *mShipCollectCount;
  if (!mGroup.IsActive()) mFill = isGain ? 0 : 1;
  mGroup.SetActive(true);
  mFill = std::clamp(mFill + gClock.delta * (isGain ? 0.5f : -0.5f), 0.f, 1.f);
  mShipCollectPro->Set(mFill);
  const bool isDone = mFill == (isGain ? 1 : 0);
  if (isDone) mShipCollectCount = count;
  mCount->text = Localise("ID_ShipCollectNow", count);   // the bar fills with each one
  if (isDone) End(isGain);
}

// A light goes from the bar to the fleet.
Routine ShipCollection::End(bool isGain) {
  constexpr float kFlight = 0.6f;
  mIsEnding = true;
  (isGain ? mGain : mLoss).SetActive(true);
  co_await Seconds(1.2f);
  mGain.SetActive(false);
  mLoss.SetActive(false);
  mLight->position = mGain->position;
  mLight.SetActive(true);
  TweenPosition::Begin(*mLight, kFlight, mFlash->position);
  co_await Seconds(kFlight);
  mLight.SetActive(false);
  mGroup.SetActive(false);
  mFlash.SetActive(true);
  co_await Seconds(1);
  mFlash.SetActive(false);
  mIsEnding = false;
}
