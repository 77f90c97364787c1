/*
 * Reports the guild's red points as not built, changing nothing.
 */
#include "core/doors/guild.h"
#include "engine/lang.h"

void UpdateGuildRedPoints() { NOT_BUILT_YET("the guild's red points"); }
