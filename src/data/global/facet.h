// The player's state lies in facets, one for each topic: Datas<Ammunition>() is the current one. Each is made when it is
// first asked for, and forgotten when another login begins.
#pragma once
#include "engine/lang.h"

struct Facet {
  virtual ~Facet() = default;
};
void KeepUntilLogin(std::unique_ptr<Facet>& facet);
void ForgetPlayer();

template <std::derived_from<Facet> T>
T& Datas() {
  static std::unique_ptr<Facet> facet;
  if (!facet) facet = std::make_unique<T>(), KeepUntilLogin(facet);
  return static_cast<T&>(*facet);
}
