/*
 * Gives the war's pages their common frame: it asks for the war's state when shown, and on news
 * either redraws the page or leaves it, as the derived IsOver decides.
 */
#include "guild/war/WarPage.h"

#include "core/game_manager.h"
#include "guild/war/TerritorialWarGuildRewardUILogic.h"
#include "guild/war/TerritorialWarMapUILogic.h"
#include "guild/war/TerritorialWarPersonScoreUILogic.h"
#include "guild/war/TerritorialWarRewardPreviewLogic.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"

WarPage::WarPage(const char* title, const char* help) : mTitle(this, "Title", title), mHelp(help) {}

void WarPage::ShowUI(const Any& param) {
  SendToServerClanWarsInfo();
  Screen::ShowUI(param);
}
void WarPage::OnWar() { IsOver() ? Leave() : ReloadDatas(); }
void WarPage::Leave() {
  GameManager::UIManager().PopAllWinsowUI();
  // GoOn comes last, so that the page it opens isn't popped along with the old ones.
  Close();
  GoOn();
}

void WarPage::ClickArea() { Open<TerritorialWarMapUILogic>(); }
void WarPage::ClickRewardPreview() { Open<TerritorialWarRewardPreviewLogic>(); }
void WarPage::ClickGuildReward() { Open<TerritorialWarGuildRewardUILogic>(); }
void WarPage::ClickMemberScores() { Open<TerritorialWarPersonScoreUILogic>(); }
void WarPage::ClickHelp() { ShowHelp(mHelp); }
