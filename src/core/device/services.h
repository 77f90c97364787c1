// What whoever runs this client has named for it: the store or game hall that its players come from, addresses, ids and
// keys. They stand in a file, a line name=value each, that only its owner may read; the launcher tells where:
// SERVICES=FILE. Nothing is built in. What isn't named is off.
#pragma once
#include <string>

namespace Services {
void Read(const std::string& file);   // in place of what was named before; empty: nothing is
std::string Fault();   // what is wrong in the file: nobody logs in with it; empty: nothing, or there is none
std::string Value(const std::string& name);   // empty: it isn't named, or its line is wrong
// Of a service, with `path` behind it. Empty: there is none, or somebody on the way could change what it says.
std::string Address(const std::string& name, const std::string& path = "");
}
