// The player's state: one facet a topic, each in its own header. Datas<Ammunition>() is the current one; across frames
// keep ids, not what it gives.
#pragma once
#include <memory>

#include "engine/lang.h"

struct Facet {
  virtual ~Facet() = default;
};
void KeepUntilLogin(std::unique_ptr<Facet>& facet);
void ForgetPlayer();   // at every login: all facets are made afresh

template <std::derived_from<Facet> T>
T& Datas() {
  static std::unique_ptr<Facet> facet;
  if (!facet) {
    facet = MakeAs<Facet, T>();
    KeepUntilLogin(facet);
  }
  return static_cast<T&>(*facet);
}
