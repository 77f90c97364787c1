/*
 * Holds the lobby's GiftShowUI flag true from ShowUI until the pop-up is hidden or destroyed, and
 * on closing calls the depot screen if that is open.
 */
#include "shop/gifts/PackPopUp.h"

#include "data/global/player/lobby_state.h"
#include "lobby/DepotMainUILogic.h"

// A battle ends all screens without hiding them.
PackPopUp::~PackPopUp() { Datas<LobbyState>().GiftShowUI = false; }

void PackPopUp::ShowUI(const Any& param) {
  Datas<LobbyState>().GiftShowUI = true;
  PopUp::ShowUI(param);
}
void PackPopUp::HideUI() {
  PopUp::HideUI();
  Datas<LobbyState>().GiftShowUI = false;
}
void PackPopUp::OnClose() {
  Close();
  if (IsOpenByName("DepotMainUILogic")) GetUI<DepotMainUILogic>().LiBaoButtonPlayTX();
}
