// The servers' clock with parts of a second: for what moves on the screen. All else takes CurServerTime().
#pragma once

double ServerSeconds();   // Unix seconds
