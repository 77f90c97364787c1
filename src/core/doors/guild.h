// Guilds.
#pragma once

void UpdateGuildRedPoints();
