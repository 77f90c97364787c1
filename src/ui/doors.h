// Ways from here into features that stand above: they fill these in, or define the function beside their screen.
#pragma once

// The tutorial
inline bool (*gIsForcedGuideStep)() = nullptr;          // true: only what it points at may be touched
inline bool (*gOnBackKey)() = nullptr;                  // true: it has answered the back key itself

// The lobby
inline void (*gShowFunctionPreview)(int feature) = nullptr;
