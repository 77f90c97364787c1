// Downloaded code runs only if the operator has signed just that code for just this client.
#include "login/cdn/patches.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "core/device/services.h"
#include "core/versions.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "login/cdn/install.h"
#include "tests/fixtures/signer.h"

namespace {
// The library under test sets PATCHED when it is loaded and unsets it when it is unloaded, so the
// environment tells what CDNCodeProvider has done. The fixture names its signer's key as the
// trusted one in a services file. A test seals code with Seal, lays it down with Install, calls
// LoadScript or ReloadScript and then asks IsPatched. The order matters: the key and the files
// have to be there before the provider is called.
struct Patches : testing::Test {
  Patches() {
    SetPersistentFolder(folder);
    Trust(signer.PublicKey());
  }
  ~Patches() override {
    Services::Read("");
    std::filesystem::remove_all(folder);
  }
  void Trust(const std::string& publicKey) {
    WriteFileAtomically(folder + "services", "patches=" + publicKey, true);
    Services::Read(folder + "services");
  }
  // The signature covers version, kind and number, a line for each, and then the code. The number
  // stands once more in front, outside the signature: Seal(code, 2) gives "2", a line break and
  // the signature of "<version>\nscript1\n2\n<code>".
  std::string Seal(const std::string& code, int number = 1, const std::string& kind = "script1",
                   const std::string& version = Format("{0}", VERSION)) const {
    return Format("{0}\n", number) + signer.Sign(Format("{0}\n{1}\n{2}\n", version, kind, number) + code);
  }
  // As a download brings it.
  void Install(const std::string& code, const std::string& signature) {
    CDNFiles files{{"Assembly-CSharp.dll", code}};
    if (!signature.empty()) files["Assembly-CSharp.dll.sig"] = signature;
    // Without this a signature from an earlier call could still lie there and vouch for code that
    // comes without one.
    std::filesystem::remove_all(folder + "TMP");
    ASSERT_TRUE(InstallCDNFiles("script1", files, progress));
  }
  static bool IsPatched() { return std::getenv("PATCHED"); }

  const std::string folder = testing::TempDir() + "patches/", script = "Assembly-CSharp.dll";
  const std::string library = ReadFile(HALLS "/libpatch_here.so").value();
  const Signer signer;
  std::atomic<float> progress;
};
}

TEST_F(Patches, OnlyWhatIsSignedForThisClientIsLoaded) {
  std::string changed = library;
  // The length stays the same, so nothing but the signature can tell the difference.
  changed.back() ^= 1;
  const std::string genuine = Seal(library);
  // Each row spoils one thing and leaves the rest genuine. In the fourth the leading "1" becomes
  // "9" while the signed text still says 1.
  const struct {
    const char* what;
    std::string code, signature;
  } refused[]{
      {"one byte is another", changed, genuine},
      {"of another version", library, Seal(library, 1, "script1", "1200010.1.0")},
      {"of another kind", library, Seal(library, 1, "script2")},
      {"with another number", library, "9" + genuine.substr(1)},
      {"without a signature", library, ""},
  };
  for (const auto& [what, code, signature] : refused) {
    Install(code, signature);
    CDNCodeProvider::LoadScript();
    EXPECT_FALSE(IsPatched()) << what;
  }
  Install(library, genuine);
  Trust("");
  CDNCodeProvider::LoadScript();
  EXPECT_FALSE(IsPatched()) << "nobody is trusted";
}

TEST_F(Patches, AnUpdateTakesTheOldOneBack) {
  // If the 99 counted here, number 1 would be refused as an earlier one.
  WriteFileAtomically(folder + "patched_script1", "1200010.1.0 99");   // each version of the client counts anew
  Install(library, Seal(library));
  CDNCodeProvider::LoadScript();
  EXPECT_TRUE(IsPatched());
  // Signature and number are good, but the code can't be loaded, so the reload takes the old
  // library out and puts nothing in its place.
  Install("no library", Seal("no library", 2));
  CDNCodeProvider::LoadScript(script);
  EXPECT_TRUE(IsPatched()) << "it stays until it is loaded anew";
  CDNCodeProvider::ReloadScript(script);
  EXPECT_FALSE(IsPatched());
  Install(library, Seal(library, 3));
  CDNCodeProvider::ReloadScript(script);
  EXPECT_TRUE(IsPatched());
  std::filesystem::remove_all(folder + "TMP");
  CDNCodeProvider::ReloadScript(script);
  EXPECT_FALSE(IsPatched());
  // Number 3 was accepted before, so a genuine 2 is refused, even with the files of 3 gone.
  Install(library, Seal(library, 2));
  CDNCodeProvider::ReloadScript(script);
  EXPECT_FALSE(IsPatched()) << "an earlier one doesn't come back";
}
