// Works of the port in words.
#pragma once
#include <string>

std::string WhatIsDoneAt(int buildingId, int workType);   // "Arsenal: producing"; empty: nothing that has a name
std::string WorkName(int buildingId, int workType);       // "Production"
