// The bay's own models, and what lies in it.
#pragma once

float TownHeading(int buildingId);   // degrees: its front looks at the water
