// The servers judge the words themselves.
#include "guild/guild_names.h"

#include "core/text/role_names.h"
#include "engine/lang/localise.h"

// Returns the message for the first fault found, in the order empty, too long, failing IsLegible,
// and an empty string for a name that passes all three.
std::string FaultOfGuildName(const std::string& name) {
  const int letters = NameManager::GetStringLength(name, false);
  if (letters == 0) return Localise("ID_Guild_FindDefaultInput");
  if (letters > NameManager::GetNameLengthLimit) return Localise("ID_Name_MaxLength", NameManager::GetNameLengthLimit);
  return NameManager::IsLegible(name) ? "" : Localise("eError_NameInvalid");
}
