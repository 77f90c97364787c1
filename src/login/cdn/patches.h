// Patches: code that was downloaded and changes this client while it runs, if whoever operates it has signed it.
//
// A patch is a shared library, built from this source. Its static objects make the change when it is loaded, and take
// it back when it is unloaded. It comes in a pack of its kind, "script1" as Assembly-CSharp.patch.bytes, with its seal
// beside it: a number, and an Ed25519 signature over the client's version, the kind, that number and the library. After
// a patch no lower number is taken. tools/pack_update says how to make both.
// The operator names his public key, in base 64, as `patches`; without one no downloaded code ever runs.
#pragma once
#include <string>

namespace CDNCodeProvider {
void LoadScript(const std::string& scriptName);   // "Assembly-CSharp.dll": nothing when there is none, or it is loaded
void ReloadScript(const std::string& scriptName);   // after an update
void LoadScript();                                  // all that the client starts with
std::string PatchFile(std::string name);            // where what a pack calls so lies on the disk
}
