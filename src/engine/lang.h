// The language layer: what game code uses in place of raw pointers, so that a fault ends one callback, never the game.
#pragma once
#include "engine/lang/fault.h"
#include "engine/lang/format.h"
#include "engine/lang/list.h"
#include "engine/lang/log.h"
#include "engine/lang/notification.h"
#include "engine/lang/ref.h"
#include "engine/lang/tracked.h"
