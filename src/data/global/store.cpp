// The facets in use since the last login.
#include "data/global/store.h"

#include "core/text/server_time.h"

static List<std::unique_ptr<Facet>*>& InUse() {
  static List<std::unique_ptr<Facet>*> facets;
  return facets;
}
void KeepUntilLogin(std::unique_ptr<Facet>& facet) { InUse().push_back(&facet); }
void ForgetPlayer() {
  ForgetServerTime();
  for (auto* facet : std::exchange(InUse(), {})) facet->reset();
}
