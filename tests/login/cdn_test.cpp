// What downloads are made of, and what the client remembers of them.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/account_secrets.h"
#include "core/device/edition.h"
#include "core/device/files.h"
#include "core/versions.h"
#include "engine/device/files.h"
#include "engine/lang/format.h"
#include "login/cdn/check_file.h"
#include "login/cdn/container.h"
#include "login/cdn/install.h"
#include "login/cdn/installed.h"
#include "login/cdn/signature.h"
#include "tests/fixtures/signer.h"

namespace {
// Follows downloads from the check file that lists them to the files on disk. ReadCheckFile parses
// the list, IsGenuine and FaultOf decide whether it is accepted, DecodeCDNFiles unpacks a
// container and InstallCDNFiles writes it out; the tests then give CDNHelper a hash for each type
// to remember. Installed files and hashes lie in the persistent folder, so the fixture points it
// to a temporary one and removes that after each test. gLauncherUrl and gEdition are global, and
// the tests that change them set them back at the end.
struct Downloads : testing::Test {
  Downloads() { SetPersistentFolder(folder); }
  ~Downloads() override { std::filesystem::remove_all(folder); }
  // Members are built in the order of their declaration and before the constructor's body, so
  // folder must stay ahead of resources, which is made from it.
  const std::string folder = testing::TempDir() + "downloads/";
  const std::string resources = folder + "Resources1200010.1.1/";
  std::atomic<float> progress;
};
}

TEST_F(Downloads, ACheckFileHasFourLinesForEachFile) {
  // Mixed line ends, a blank line and a space before the equals sign are accepted. The second hash
  // has no dataSizeByte after it and gives no entry, while the two-line texts below have one and
  // do.
  const auto files =
      ReadCheckFile("md5Hash=AB\r\ndataFileName = 1.bin\n\ndataSize=12 KB\ndataSizeByte=12288\nmd5Hash=CD\nx\n");
  ASSERT_EQ(files.size(), 1u);
  EXPECT_EQ(files[0].md5Hash, "AB");
  EXPECT_EQ(files[0].dataFileName, " 1.bin");   // only names are trimmed
  EXPECT_EQ(files[0].dataSizeByte, 12288);
  // A size that is no number, or is negative, becomes 0, and the entry itself stays.
  EXPECT_EQ(ReadCheckFile("md5Hash=AB\ndataSizeByte=many").at(0).dataSizeByte, 0);
  EXPECT_EQ(ReadCheckFile("md5Hash=AB\ndataSizeByte=-1").at(0).dataSizeByte, 0) << "or it has no end";
  EXPECT_TRUE(ReadCheckFile("\r\n").empty());
}

TEST_F(Downloads, WithAKeyOnlySignedCheckFilesCount) {
  const std::string key =
      "-----BEGIN PUBLIC KEY-----\nMCowBQYDK2VwAyEA4EGoT8JaZCMMqGxzmqQ97RsgyfQQeAB0tuYqYC+hNAw=\n-----END PUBLIC "
      "KEY-----\n";
  const std::string files = "md5Hash=AB\ndataFileName=1.bin\ndataSize=1B\ndataSizeByte=1\n",
                    signature =
                        "signature=n+QmqtVEMciaBUyH9QpMvDyOsdR9gtX9nOdaTcoJWlMD/"
                        "7ZXj18SMzXaMRP0WSBJ3tbwBMM8UZsd++vD8sR/BA==\n";
  const std::string far = "http://cdn.example/check.txt", before = gLauncherUrl;
  // With an empty key the addresses decide: a list fetched over https counts only if the
  // launcher's address is https as well.
  for (const auto& [launcher, isSafe] :
       {std::pair("http://play.example:8000", false), {"https://play.example", true}}) {
    gLauncherUrl = launcher;
    EXPECT_EQ(IsGenuine(files, "https://cdn.example/check.txt", ""), isSafe) << "it was named by " << launcher;
  }
  gLauncherUrl = before;
  EXPECT_FALSE(IsGenuine(files, far, "")) << "anybody on the way could have written it";
  EXPECT_TRUE(IsGenuine(files + signature, far, key));
  EXPECT_EQ(ReadCheckFile(files + signature).size(), 1u);
  // In turn: no signature, a changed hash (the first ten characters are md5Hash=AB), an empty
  // signature, and a signature with no list before it.
  for (const std::string& other :
       {files, "md5Hash=AC" + files.substr(10) + signature, files + "signature=\n", signature})
    EXPECT_FALSE(IsGenuine(other, far, key)) << other;
  EXPECT_FALSE(IsGenuine(files + signature, far, "no key"));
}

// Only what was installed counts, and only for its own kind: whoever holds an old list could block all updates.
TEST_F(Downloads, ASignedListIsTakenForItsOwnKindUntilALaterOneIsInstalled) {
  const Signer signer;
  // Returns the reason for a refusal, or an empty string when the list is accepted. The signature
  // covers all lines before it, so kind and number are signed along with the files.
  const auto faultOf = [&](const std::string& end, const std::string& kind = "data") {
    const std::string text = "md5Hash=AB\ndataFileName=1.bin\ndataSize=1B\ndataSizeByte=1\n" + end;
    const std::string list = text + "signature=" + ToBase64(signer.Sign(text)) + "\n";
    EXPECT_EQ(ReadCheckFile(list).size(), 1u);
    return FaultOf(list, kind, "http://cdn.example/check.txt", signer.KeyFile());
  };
  EXPECT_EQ(faultOf("kind=data\nnumber=40\n", "ResMini"), "its signed list has no line kind=ResMini");
  EXPECT_EQ(faultOf("kind=data\nnumber=40\n"), "");
  EXPECT_EQ(faultOf("kind=data\nnumber=7\n"), "") << "the other was offered, no more";
  EXPECT_TRUE(KeepNumber("list_data", "7"));
  for (const char* installer : {VERSION, "1200010.1.0"}) {   // the client may have been updated since
    // The record holds the installer's version and the number, with a space between them. The 7
    // must count under either version.
    WriteFileAtomically(PersistentFolder() + "patched_list_data", Format("{0} 7", installer));
    // A list without a number is refused once one is on record, and the same number may come
    // again. Numbers are compared by value: as text, 10 would sort before 7 and be refused.
    for (const auto& [number, isTaken] :
         {std::pair("number=6\n", false), {"", false}, {"number=7\n", true}, {"number=10\n", true}})
      EXPECT_EQ(faultOf(std::string("kind=data\n") + number).empty(), isTaken) << installer << " " << number;
  }
  // 1 is lower than the 7 kept for data, but ResMini has no number on record.
  EXPECT_EQ(faultOf("kind=ResMini\nnumber=1\n", "ResMini"), "");
}

TEST_F(Downloads, ContainersAreReadWholeOrNotAtAll) {
  const CDNFiles files{{std::string(200, 'n'), "x"}, {"b", std::string(70000, 'y')}};
  const std::string bytes = EncodeCDNFiles(files);
  // The name's length follows four bytes of count. 200 is 1 * 128 + 72: the low seven bits, 72, go
  // first with the high bit set as a sign that more follows, giving C8, and then comes 01.
  EXPECT_EQ(bytes.substr(4, 2), "\xC8\x01");   // 200, seven bits a byte
  for (const std::string& served : {bytes, GameUtil::GZipMemory(bytes), bytes + "more"}) {
    const auto read = DecodeCDNFiles(served);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->At("b"), files.At("b"));
  }
  // The cuts fall in different fields: 3 within the count, 5 within the name's length, 150 within
  // the name. Count, length and name take 4 + 2 + 200 = 206 bytes and the size four more, so 210
  // ends just before "x"; 300 and 70000 end within the second file.
  for (const std::size_t length : {0, 3, 5, 150, 210, 300, 70000})
    EXPECT_FALSE(DecodeCDNFiles(bytes.substr(0, length))) << length;
  // One file named "a" whose size is four FF bytes, with no content behind it. The length 10 is
  // given because the literal contains zero bytes.
  EXPECT_FALSE(DecodeCDNFiles(std::string("\1\0\0\0\1a\xFF\xFF\xFF\xFF", 10)));
}

TEST_F(Downloads, ResourcesComeInTwoKindsOfPacks) {
  const std::string md5 = GameUtil::GetMd5Hash("new");
  // This pack lists its files in a Manifest and stores each content under its hash. The next one
  // has a Version.txt and keeps its files under a version folder. Both end up in the same
  // resources folder.
  ASSERT_TRUE(InstallCDNFiles("resource", *DecodeCDNFiles(EncodeResources({{"Gui/a.asset", "new"}})), progress));
  ASSERT_TRUE(
      InstallCDNFiles("resource", {{"7/Version.txt", "7 Gui/b.asset " + md5}, {"7/Gui/b.asset", "new"}}, progress));
  for (const char* name : {"Gui/a.asset", "Gui/b.asset"}) EXPECT_EQ(ReadFile(resources + name), "new") << name;
  // The two kinds share one Manifest, where lines from a versioned pack keep their version in
  // front. That tells which files go when version 8 replaces 7.
  EXPECT_EQ(ReadFile(resources + "Manifest"), "Gui/a.asset " + md5 + "\n7 Gui/b.asset " + md5);
  ASSERT_TRUE(
      InstallCDNFiles("resource", {{"8/Version.txt", "8 Gui/c.asset " + md5}, {"8/Gui/c.asset", "new"}}, progress));
  EXPECT_FALSE(GameUtil::FileExsit(resources + "Gui/b.asset")) << "the older version's";
  EXPECT_TRUE(GameUtil::FileExsit(resources + "Gui/c.asset"));

  // Each of these packs is refused: one has no list, one has content that doesn't match its hash,
  // and one has a path that leads out of its folder. The file installed earlier keeps its content.
  EXPECT_FALSE(InstallCDNFiles("resource", {{"Gui/a.asset", "no list"}}, progress));
  EXPECT_FALSE(InstallCDNFiles("resource", {{"Manifest", "Gui/a.asset " + md5}, {md5, "other"}}, progress));
  EXPECT_FALSE(InstallCDNFiles("data", {{"../x", "new"}}, progress));
  EXPECT_EQ(ReadFile(resources + "Gui/a.asset"), "new");
}

TEST_F(Downloads, OnlyWhatALanguageBroughtGoesWithIt) {
  const auto install = [&](const char* type, const CDNFiles& files) {
    ASSERT_TRUE(InstallCDNFiles(type, *DecodeCDNFiles(EncodeResources(files)), progress));
    CDNHelper::SetMD5Config(type, type);
  };
  // Both types put a file into Loading, so removing the whole folder with the language would also
  // take the picture that LoadingImg brought.
  install("LoadingImg", {{"Loading/1.asset", "sea"}});
  install("ResMultiLang", {{"Loading/2.asset", "words"}, {"Sounds/hello.asset", "hello"}});
  CDNHelper::CheckNewestResource("ResMultiLang", "md5Hash=another language");
  EXPECT_EQ(CDNHelper::GetMD5ByType("ResMultiLang"), "");
  for (const auto& [name, isThere] :
       {std::pair("Loading/1.asset", true), {"Loading/2.asset", false}, {"Sounds/hello.asset", false}})
    EXPECT_EQ(GameUtil::FileExsit(resources + name), isThere) << name;
}

TEST_F(Downloads, WhoseFilesGoWithTheResourcesComesAnew) {
  for (const SDKType edition : {Normal, SouthAfrica}) {
    VeridaSDKTypeDefine::gEdition = edition;
    for (const char* type : {"resource", "ResMini"}) {
      // Comparing with a std::string compares the text; two plain char pointers would be compared
      // by address.
      const std::string name = type == std::string("resource") ? "Gui/DepotPrefab/a.asset" : "Gui/b.asset";
      ASSERT_TRUE(InstallCDNFiles(type, *DecodeCDNFiles(EncodeResources({{name, type}})), progress));
      CDNHelper::SetMD5Config(type, type);
    }
    CDNHelper::CheckNewestResource("resource", "md5Hash=another");
    EXPECT_FALSE(GameUtil::FileExsit(resources + "Gui/DepotPrefab/a.asset"));
    // In the Normal edition a new resource hash also takes ResMini's files and its remembered
    // hash; in SouthAfrica both stay.
    EXPECT_EQ(GameUtil::FileExsit(resources + "Gui/b.asset"), edition != Normal);
    EXPECT_EQ(CDNHelper::GetMD5ByType("ResMini"), edition == Normal ? "" : "ResMini");
  }
  VeridaSDKTypeDefine::gEdition = Normal;
}

TEST_F(Downloads, WhatIsGoneFromTheDiskCountsAsMissing) {
  CDNHelper::SetMD5Config("script1", "AB");
  CDNHelper::SetMD5Config("data", "CD;EF");
  // The hash is on record, but script1 counts only while its file is there. Once that is
  // installed, the same record answers AB without being set again.
  EXPECT_EQ(CDNHelper::GetMD5ByType("script1"), "");
  ASSERT_TRUE(InstallCDNFiles("script1", {{"Assembly-CSharp.dll", "patch"}}, progress));
  EXPECT_TRUE(GameUtil::FileExsit(Format("{0}TMP/{1}.AC.bin", folder, VERSION)));
  EXPECT_EQ(CDNHelper::GetMD5ByType("script1"), "AB");
  EXPECT_EQ(CDNHelper::GetMD5ByType("data"), "CD;EF");
  // The file starts with a byte order mark and ends its lines with CR LF. Removing the last
  // entries removes the file too.
  EXPECT_EQ(ReadFile(folder + "ResourceMD5.txt"), "\uFEFFscript1=AB\r\ndata=CD;EF\r\n");
  CDNHelper::DeleteMD5Configs({"script1", "data"});
  EXPECT_FALSE(GameUtil::FileExsit(folder + "ResourceMD5.txt"));
}

TEST_F(Downloads, SizesAreReadable) {
  // Halves go to the even digit: 1536 is 1.5 KB and 2560 is 2.5 KB, and both give 2KB. 1310720 is
  // 1.25 MB and gives 1.2MB, while a whole number such as 35MB has no decimal.
  const std::pair<double, const char*> sizes[] = {{1023, "1023B"},    {1536, "2KB"},      {2560, "2KB"},
                                                  {1310720, "1.2MB"}, {35 << 20, "35MB"}, {5368709120, "5GB"}};
  for (const auto& [size, text] : sizes) EXPECT_EQ(CDNHelper::HumanReadableFilesize(size), text);
}
