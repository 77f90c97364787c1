// The player's mail box.
#pragma once
#include "data/global/store.h"

namespace PROTO_EMAIL {
struct TEmail;
struct TItemInfo;
struct TSM_LIST;
struct TSM_TOTALCOUNT;
}

enum MailTemplate {   // of StdMailTemplate
  Mail_ReportUpheld = 71,
  Mail_ReportDropped = 72,
  Mail_MarketBought = 279,
  Mail_MarketSold = 280,
  Mail_MarketReturned = 281
};

inline namespace GlobalDatas {
struct Mail : Facet {
  Ref<PROTO_EMAIL::TSM_LIST> EmailList;               // none: not asked for yet
  Ref<PROTO_EMAIL::TSM_TOTALCOUNT> EmailTotalCount;   // read or not; the server keeps count

  Ref<PROTO_EMAIL::TEmail> GetEmail(std::uint32_t emailId) const;
  void AddEmail(const Ref<PROTO_EMAIL::TEmail>& mail);
  bool RemoveEmail(std::uint32_t emailId);   // false: it isn't there
  void EmailSort();                          // unread ones first, then the newest
};

// What is enclosed. Letters of the market tell it by their values: the item first, its count last.
List<Ref<PROTO_EMAIL::TItemInfo>> EnclosedIn(const PROTO_EMAIL::TEmail& mail);
bool HoldsPrizes(const PROTO_EMAIL::TEmail& mail);      // to be claimed yet
std::int64_t SentAt(const PROTO_EMAIL::TEmail& mail);   // Unix seconds; 0: it can't be read
}

// For the lobby's button, and whoever else asks
bool HasMailNews();
