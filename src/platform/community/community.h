// The maker's community beside the game, as far as the platform has one: its pages, and the news that it reports.
#pragma once
#include <functional>

#include "data/global/store.h"

struct CommunityPage {
  enum { Tactic = 1, Match, Spread, Shop = 7, Club, Live, Pray, Activity, Help };   // as the platform counts them
  int kind;
  const char *caption, *isThere, *show;   // the platform's methods; none: the publisher's own link
  int feature;                            // of StdFunctionUnlock
};
List<const CommunityPage*> CommunityPages();   // that this player can open now
bool HasCommunityNews(int kind);
bool HasCommunity();   // any of them
bool HasAnyCommunityNews();
void OpenCommunityPage(const CommunityPage& page);
inline Notification<> OnCommunityChanged;

namespace PrivateDomainReport {   // the publisher's chat groups: the service "community"
void ReportData(std::function<void(const std::string& link)> answered);
void ReportPoint(const std::string& event);   // "EVENT_crmShow"
}
