// The player's mail box.
#pragma once
#include "data/global/store.h"

namespace PROTO_EMAIL {
struct TEmail;
struct TSM_LIST;
struct TSM_TOTALCOUNT;
}

inline namespace GlobalDatas {
struct Mail : Facet {
  Ref<PROTO_EMAIL::TSM_LIST> EmailList;               // none: not asked for yet
  Ref<PROTO_EMAIL::TSM_TOTALCOUNT> EmailTotalCount;   // read or not; the server keeps count

  Ref<PROTO_EMAIL::TEmail> GetEmail(std::uint32_t EmailId) const;
  void AddEmail(const Ref<PROTO_EMAIL::TEmail>& mail);
  bool RemoveEmail(std::uint32_t EmailId);   // false: it isn't there
};
}

// For the lobby's button, and whoever else asks
bool HasMailNews();
