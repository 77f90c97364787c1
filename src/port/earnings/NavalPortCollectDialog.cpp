// Rolls the digits by the clock, the first one stops first.
#include "port/earnings/NavalPortCollectDialog.h"

#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "port/earnings/earning_house.h"
#include "tables/StdItem_Stuff.h"

// Shows earnings as rolling digits that settle from left to right, then sends the picture flying
// to the node named in the building's row. OnOpen stores the data and the start time that OnUpdate
// and OnClose work from. OnClose starts the flight, and Leave closes the dialog and runs the taken
// callback once the flight ends.
const TemplateOf<NavalPortCollectDialog> kTemplate{"NavalPortCollectDialogFrame"};

void NavalPortCollectDialog::OnOpen(const Any& param) {
  if (const Earnings* earnings = param.TryGet<Earnings>()) mData = *earnings;
  bCloseUI = false;
  mShown = gClock.seconds;
  mTuoWeiTween.SetActive(false);
}
void NavalPortCollectDialog::ReloadDatas() {
  if (mData.buildingId == 0) return;
  const EarningHouse& house = EarningHouseOf(mData.buildingId);
  mDesLabel->text = Localise(house.waits);
  mMainTexture->path = GameUtil::GetItemTexture2DPath(GetMetaData<StdItem_Stuff>(house.goods()));
  mCollectGrid.Fill(ToText(mData.count).size(),
                    [](CollectItem& digit, int) { digit.mGuoGuang_fangAni.SetActive(false); });
}

void NavalPortCollectDialog::OnUpdate() {
  constexpr double kRolls = 0.45, kNext = 0.12, kPace = 24;   // seconds until the first digit stands, and each next one
  PopUp::OnUpdate();
  const std::string digits = ToText(mData.count);
  const double seconds = gClock.seconds - mShown;
  for (int i = 0; i < mCollectGrid.Size(); ++i) {
    // Digit 0 stands after 0.45 s, digit 2 after 0.45 + 2 * 0.12 = 0.69 s.
    const bool isRolling = seconds < kRolls + i * kNext;
    // The offset of 3 keeps neighbours from showing the same figure: at 0.5 s digit 2 shows (12 +
    // 6) % 10 = 8.
    mCollectGrid[i].mNowValue->text = isRolling ? ToText((int(seconds * kPace) + 3 * i) % 10) : digits.substr(i, 1);
    if (!isRolling) mCollectGrid[i].mGuoGuang_fangAni.SetActive(true);
  }
}

void NavalPortCollectDialog::OnClose() {
  // A second click during the flight ends here, so the flight isn't restarted.
  if (std::exchange(bCloseUI, true)) return;
  const EarningHouse& house = EarningHouseOf(mData.buildingId);
  UISoundPlayer::PlayUISound(house.sound);
  // With no target node or nothing earned there is no flight to wait for, so Leave runs at once.
  if (!house.flightTarget || mData.count == 0) return Leave();
  TweenPosition& flight = *mTuoWeiTween;
  flight.from = mMainTexture.Object().position;
  flight.to = GetUIGameObject(*mRoot, house.flightTarget)->position;
  flight.onFinished = {this, &NavalPortCollectDialog::Leave};
  mTuoWeiTween.SetActive(true);
  flight.ResetToBeginning();
  flight.PlayForward();
}
void NavalPortCollectDialog::Leave() {
  Close();
  mData.taken();
}
