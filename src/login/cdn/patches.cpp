// Checks and loads the same bytes: a file could be another one by the time that it is loaded.
#include "login/cdn/patches.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "core/device/path_manager.h"
#include "core/device/services.h"
#include "core/versions.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "login/cdn/installed.h"
#include "login/cdn/signature.h"

namespace {
struct LoadedPatch {
  void* library;
  int memory;   // open as long as it is loaded: its number is the library's name
};
}
static Dict<std::string, LoadedPatch> sLoaded;   // by the script's name
constexpr const char* kSignature = ".sig";

static std::string KindOf(std::string script) {   // empty: no patch is called so
  static const Dict<std::string, std::string> kinds{{"Assembly-CSharp.patch.bytes", "script1"},
                                                    {"Assembly-CSharp-firstpass.patch.bytes", "script2"},
                                                    {"Proto.patch.bytes", "script3"},
                                                    {"ProtoPrecompiled.patch.bytes", "script4"}};
  if (script.find(".dll") != script.npos) script = Replace(script, "dll", "patch.bytes");
  const std::string* kind = kinds.TryGet(script);
  return kind ? *kind : "";
}
std::string CDNCodeProvider::PatchFile(std::string name) {
  const bool isSignature = name.ends_with(kSignature);
  const std::string script = isSignature ? name.substr(0, name.size() - std::string_view(kSignature).size()) : name;
  const std::string patch = CDNHelper::CodePatchFile(KindOf(script));
  return patch.empty() ? PathManager::GetPersistentPath() + "TMP/" + name : patch + (isSignature ? kSignature : "");
}

static bool IsSigned(const std::string& kind, const std::string& file, const std::string& library) {
  const std::string key = Services::Value("patches"), seal = ReadFile(file + kSignature).value_or("");
  const std::string number = seal.substr(0, seal.find('\n')),
                    signature = seal.substr(std::min(number.size() + 1, seal.size()));
  if (key.empty()) {
    LogWarn(Assets, "{0} is not loaded: this client runs no downloaded code", file);
    return false;
  }
  const std::string pem = Format("-----BEGIN PUBLIC KEY-----\n{0}\n-----END PUBLIC KEY-----\n", key);
  if (!IsSignedBy(pem, Format("{0}\n{1}\n{2}\n", VERSION, kind, number) + library, signature)) {
    LogError(Assets, "{0} is not loaded: it isn't signed for this client", file);
    return false;
  }
  if (!IsNewest(kind, number)) {
    LogError(Assets, "{0} is not loaded: a newer one has run here", file);
    return false;
  }
  return KeepNumber(kind, number);
}

static void* Load(const std::string& library, int memory) {
  const bool isWhole = write(memory, library.data(), library.size()) == ssize_t(library.size());
  const bool isSealed = fcntl(memory, F_ADD_SEALS, F_SEAL_WRITE | F_SEAL_GROW | F_SEAL_SHRINK | F_SEAL_SEAL) == 0;
  return isWhole && isSealed ? dlopen(Format("/proc/self/fd/{0}", memory).c_str(), RTLD_NOW) : nullptr;
}
void CDNCodeProvider::LoadScript(const std::string& scriptName) {
  const std::string kind = KindOf(scriptName), file = PatchFile(scriptName);
  if (kind.empty() || sLoaded.Contains(scriptName)) return;
  const auto library = ReadFile(file);
  if (!library || !IsSigned(kind, file, *library)) return;
  const int memory = memfd_create("patch", MFD_CLOEXEC | MFD_ALLOW_SEALING);
  if (void* loaded = Load(*library, memory)) {
    sLoaded[scriptName] = {loaded, memory};
    return LogInfo(Assets, "{0} is loaded", file);
  }
  const char* why = dlerror();
  LogError(Assets, "{0} can't be loaded: {1}", file, why ? why : "there is no memory for it");
  close(memory);
}
void CDNCodeProvider::ReloadScript(const std::string& scriptName) {
  if (const LoadedPatch* loaded = sLoaded.TryGet(scriptName)) {
    dlclose(loaded->library);
    close(loaded->memory);
    sLoaded.Remove(scriptName);
  }
  LoadScript(scriptName);
}
void CDNCodeProvider::LoadScript() {
  for (const char* name : {"Assembly-CSharp.dll", "Assembly-CSharp-firstpass.dll"}) LoadScript(name);
}
