// Buttons of the lobby that need more than a screen to be opened. entries.cpp says which belongs to which.
#pragma once

void OpenResearch(int shipType);   // EWarShipType
void OnClickShowResearchTree();
void OnClickShowShop();
void OnClickShowWebShop();
void OnClickShowWeaponUpdateUI();
void OnClickComposeButton();
void OnClickShowPet();
void OnClickShowUserInfo();
void OnClickShowFriendUI();
void OnClickShowDayTaskUI();
void OnClickGuildButton();
void OnClickNavalPortButton();
void OnClickAdviserButton();
void OnClickBattleLabMainButton();
void OnClickEndLessPveButton();
void OnClickVIPButton();
void OnClickReceiveThreeDayReward();
void OnClickDiamondBattleButton();
void OnClickSLG();
void OnClickSmallGameButton();
void OnClickYaojiangButton();
void OnClickThe7DayButton();
void OnClickCarnivalInvationButton();
void OnClickPeriodActivityButton();
void OnClickLimitTimeGiftButton();
void OnClickFuLiButton();
void OnClickRechargeTipButton();
void OnClickDianFengButton();
void OnClickCupMatchSeasonButton();
void OnClickTriggerGlobalPVEButton();
void OpenWorldMapWhenKnown();   // in each frame: the country record that OnClickSLG asked for may have come
