// Which layers (core/game_manager.h) stop what. Rays and lines take these masks.
#pragma once
#include <cstdint>

#include "core/game_manager.h"
#include "core/scenes/layers.h"

constexpr std::uint32_t MaskOf(auto... layers) { return (0u | ... | (1u << int(layers))); }

constexpr std::uint32_t kLandMask = MaskOf(LAYER_BUNKER), kAimMask = MaskOf(LAYER_PLAYER_ADDTION_COLLISION),
                        kShellMask = 0x3C700,   // ground, land, all ships
    kPlaneMask = 0x3C300;                       // the same without the own ship
// What a hull may run into; one that has dived passes below the ships.
constexpr std::uint32_t kDivedHullMask = MaskOf(LAYER_BUNKER, LAYER_BUNKER_VIRTUAL),
                        kHullMask = kDivedHullMask | MaskOf(LAYER_PLAYER_TEAM, LAYER_PLAYER_OTHER);
