// Opens what the title screen has beside the way into the game.
#include "login/LoginSideButtons.h"

#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/switches.h"
#include "engine/lang/localise.h"
#include "login/LoginUILogic.h"
#include "login/cdn/installed.h"

// Runs again whenever the connect info arrives, as the notice and the switches may change with it.
// The grid is repositioned last, so that hidden buttons leave no gaps.
void LoginSideButtons::ReloadDatas() {
  mGongGaoBtn.SetActive(!gLoginNotice.empty());
  mCustomerServiceBtn.SetActive(SDKConnectorManager::HasCustomerService());
  const bool isPhone = !SDKConnectorManager::AskPlatform("GetChannelCode").empty();   // it has a camera
  mQRLoginBtn.SetActive(isPhone && gSwitches.QRCodeOpenFlag);
  mGrid->Reposition();
}

void LoginSideButtons::OnClickNotice() { Owner<LoginUILogic>().ShowNotice(); }
void LoginSideButtons::OnClickAccount() { Owner<LoginUILogic>().ShowAccount(); }

// Nothing is deleted until the player confirms; then the cache goes first and the game quits.
void LoginSideButtons::OnClickRepair() {
  const auto clear = [] {
    CDNHelper::DeleteCDNCache();
    GameManager::QuiteGame();
  };
  AskBeforeLosing(Localise("ID_ClearAllCache_Des"), clear);
}
