// Light on a control that somebody speaks of.
#pragma once

void PointAtControl(int effect);   // StdPveEffects; 0: none
