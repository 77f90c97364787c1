// Scripts that are typed while they play.
#include "app/robots/script.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

TEST(ScriptTest, PipePlaysOnAfterAFault) {
  const std::string path = std::filesystem::temp_directory_path() / "typed";
  // A pipe left by an earlier run would make mkfifo fail.
  std::filesystem::remove(path);
  ASSERT_EQ(mkfifo(path.c_str(), 0600), 0);
  std::vector<std::string> shots;
  Script script(path, [&](const std::string& file, bool) { shots.push_back(file); });
  // Opened for reading and writing, which on Linux does not wait for the other end and keeps the
  // pipe from ending between two texts.
  std::fstream pipe(path);
  const auto type = [&](const char* text) {
    // Without the flush the text could still lie in the stream's buffer when the script takes its
    // step.
    pipe << text << std::flush;
    script.Step();
  };

  // The first line has a fault, yet the shot after it in the same text is still taken.
  type("wait soon\nshot after.png\n");
  EXPECT_THAT(shots, testing::ElementsAre("after.png"));
  EXPECT_FALSE(script.IsOver());
  // A quote that is never closed must not swallow the line after it, nor change the status at the
  // end.
  type("\"open\n");
  type("quit\n");
  EXPECT_TRUE(script.IsOver());
  EXPECT_EQ(script.Status(), 0);
}
