// Versions of the client, as servers and folders name them.
#pragma once

inline constexpr const char* VERSION = "1200010.1.1";
inline constexpr const char* CODE_VERSION = "40824";
inline constexpr const char* RESOURCE_VERSION = "1200010.1.1";
inline constexpr const char* CACKDATAVERSION = "4.0.2_DABASE";   // of the rules' tables
inline constexpr const char* SERVER_VERSION = "1200010.1.1-40824";

inline const char* gBuild = "unknown";   // the commit that the program was made from: main tells it
