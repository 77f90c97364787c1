// The first steps of a run, before anything else of the game is there.
#pragma once
#include <string>

struct BootSettings {
  std::string dataFolder;   // that the client may write to; made when it is missing
  std::string launcher;     // its address
  std::string packages;     // the server's folder with packages of assets; empty: none
};

// What earlier versions left in the data folder goes, then the root is made, then the login begins.
namespace UpdateStateEntrance {
void Start(const BootSettings& settings);
void DeleteOtherResource();
}
