// Colours, type and spacing of the whole interface. Screens use these names, never plain numbers.
#pragma once
#include "engine/view/canvas.h"

namespace view::theme {

constexpr float GAP = 8, MARGIN = 20, RADIUS = 10;

constexpr Colour INK = 0x07111cff, GLASS = 0x0d1c2ccc, GLASS_LOW = 0x081422e0;
constexpr Colour RAISED = 0x1b3550ff, RAISED_LOW = 0x132639ff;
constexpr Colour LINE = 0x9cc8ec38, LINE_STRONG = 0x9cc8ec80, SHADOW = 0x02070d90;
constexpr Colour TEXT = 0xf3f7fbff, TEXT_SOFT = 0xb4c6d6ff, TEXT_FAINT = 0x7c93a8ff;
constexpr Colour GOLD = 0xffcf5cff, GOLD_LOW = 0xf08f24ff, GOLD_INK = 0x3a1c02ff;
constexpr Colour CYAN = 0x58d6ecff, CYAN_LOW = 0x1f8fb4ff;
constexpr Colour ALLY = 0x5cc8ffff, ENEMY = 0xff6a55ff;
constexpr Colour GOOD = 0x63d98cff, GOOD_LOW = 0x2c9c62ff, BAD = 0xff6452ff, BAD_LOW = 0xc92f35ff;

// common, fine, rare, epic, legendary
constexpr Colour RARITY[] = {0x8ea4b8ff, 0x4fc28aff, 0x4a9dffff, 0xab74ffff, 0xffa23cff};

// Dawnsea, Northstar, Redsail, Greenbay, Frostmark, Goldsands; flags, ships' bands and territories
constexpr Colour COUNTRY[] = {0x3b8cf5ff, 0x9468f0ff, 0xec5340ff, 0x2fb873ff, 0xb4d8eaff, 0xeeb238ff};

constexpr TextStyle CAPTION{13, TEXT_SOFT}, BODY{15, TEXT}, LABEL{17, TEXT, true}, HEADING{21, TEXT, true};
constexpr TextStyle TITLE{28, TEXT, true};
constexpr TextStyle NUMBER{17, TEXT, true, 0x07111ccc};   // on pictures: with a dark outline

}
