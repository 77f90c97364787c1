// One switch for each kind of news.
#include "settings/PushSettingPanel.h"

#include "core/device/game_prefs.h"
#include "engine/lang/localise.h"

// Draws one tick for each kind of news and stores it in the device's preferences when touched. The
// cell's index ties text, tick and preference together.
const TemplateOf<PushSettingPanel> kTemplate{"PushSettingPanel"};

// The order must match the numbered texts: index 0, the building, takes the text that ends in 1.
static constexpr PrefsType kKinds[] = {PrefsType_PushNotification_Building, PrefsType_PushNotification_Research,
                                       PrefsType_PushNotification_Harvest, PrefsType_PushNotification_HorseRaceLamp};

void PushSettingPanel::ReloadDatas() {
  mGrid.Fill(std::size(kKinds), [](PushSettingCell& cell, int i) {
    cell.mLabel->text = Localise(Format("ID_PushNotification_Setting_Text{0}", i + 1));
    // A kind the player never touched counts as wanted.
    cell.mPushToggle->SetQuietly(GamePrefs::GetBoolValue(kKinds[i], true));
  });
}
void PushSettingPanel::PushSettingCell::OnClickToggle() {
  GamePrefs::SetBoolValue(kKinds[Index()], mPushToggle->Value());
}
