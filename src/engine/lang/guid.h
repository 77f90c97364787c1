// Names that nobody else gives.
#pragma once
#include <string>

std::string NewGuid();   // random, as a version 4 UUID: "3f2b…-…", 36 letters
