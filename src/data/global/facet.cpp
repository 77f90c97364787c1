// The facets that have been made since the last login.
#include "data/global/facet.h"

static List<std::unique_ptr<Facet>*> gFacets;

void KeepUntilLogin(std::unique_ptr<Facet>& facet) { gFacets.push_back(&facet); }

void ForgetPlayer() {
  for (auto* facet : std::exchange(gFacets, {})) facet->reset();
}
