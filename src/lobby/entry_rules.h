// Which of the lobby's buttons are due, and which have news: questions to the player's state that change nothing.
// entries.cpp says which belongs to which button.
#pragma once
#include <cstdint>
#include <string>

// Due, as far as not only its feature decides
bool IsInShowTime(int activityType);   // an activity of that type
bool IsDailyRechargeDue();
bool IsHandBookDue();
bool IsCarnivalDue();   // one that players invite each other to
bool IsThreeDayRewardDue();
bool IsDiamondBattleDue();
bool IsNewExchangeDue();
bool IsAdviserDue();
bool IsBattleLabDue();
bool IsOneKeyDue();   // a reward of one of many kinds can be taken
bool IsHomePortDue();
bool IsWorldBossDue();
bool IsFestivalBattleDue();
bool IsPlayerDrawDue();   // any kind of draw that players open themselves
bool IsNavigationDue();
bool IsGuildInvitationDue();
bool IsThe8DayDue();
bool IsCastingDue();
bool IsPeriodDue();   // the new players' voyage
bool IsWebShopDue();
bool IsNoReview();   // no store looks at the client
bool IsTaskChainDue();
bool IsNewcomer();   // in the first days of the role
bool IsFirstWeekDue();
bool IsLimitTimeGiftDue();
bool IsPeakBattleDue();
bool IsCupSeasonDue();
bool IsSuddenBattleDue();   // the player holds the item that opens it
bool IsRechargeTipDue();    // recharge_tip.cpp has an offer that suits the player

// News
bool HasTaskNews();
bool HasActivityNews();
bool HasCastingNews();
bool HasSkillNews();
bool HasStorageNews();
bool HasResearchNews();
bool HasRoleTitleNews();
bool HasHandBookNews();
bool HasCarnivalNews();
bool HasThreeDayRewardNews();
bool HasFriendNews();
bool HasMailNews();
bool HasChatNews();
bool HasShopNews();
bool HasPetNews();
bool HasWorldMapNews();
bool HasBattleLabNews();
bool HasNavigationNews();
bool HasArmsDealerNews();
bool HasChainPackNews();
bool HasSmallGameNews();
bool HasPlayerDrawNews();
bool HasThe8DayNews();
bool HasNewExchangeNews();
bool HasPeriodNews();
bool HasEndLessNews();
bool HasWorldBossNews();
bool HasVipNews();
bool HasWeaponNews();   // the chosen ship can be taken further
bool HasTaskChainNews();
bool HasNewcomerNews();
bool HasFirstWeekNews();
bool HasWelfareNews();
bool HasLimitTimeGiftNews();
bool HasPeakBattleNews();
bool HasSpringNews();
bool HasRegressionNews();
bool HasCampFightNews();
bool HasMilitarySuppliesNews();
bool HasDayTaskNews();
bool HasMemberNews();
bool HasGuildNews();
bool HasPortNews();
bool HasRechargeTipNews();

// Of friends alone, for other screens too
bool ApplyFriendPoint();            // fuel or an application waits
bool ApplySocialFriendPoint();      // an application of the other list
bool ApplyFriendPointIgnoreOil();   // an application waits

// Names that change
std::string FirstWeekName();
std::string DiamondBattleName();
std::string PeriodName();
std::string StarMapName();
std::string CupSeasonName();
std::string PlayButtonName();
std::string RechargeTipText();
std::string TaskChainTip();   // what the main task asks for; empty: the player has switched that off

// Convoys on the world map
bool IsEscorting();
bool IsEscortTime();   // the player may sail or plunder one now

// How long offers last
std::string WeekCardTime();
std::string LimitTimeGiftTime();
std::string SuddenBattleTime();
void ForgetEndedGifts();   // once a second: the next one's time follows

std::uint32_t OnlyCarnivalGroup();   // the group of invitations that is on; 0: none
std::string PlayButtonTip();         // when the next great battle opens; empty: nothing to tell
