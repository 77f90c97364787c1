// The server list of the last run, so that there is one before the login server answers.
#pragma once
#include <string>

std::string ServerListFile();
void LoadServerList();   // nothing while the servers' own list is there, or when the file can't be read
