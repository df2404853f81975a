#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "FullDisk.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/PlainFile.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFileStore.h"

namespace Tovalen {
namespace {

// A folder that is gone after the test.
struct StorageTest : testing::Test {
  StorageTest() : Folder(testing::TempDir() + "storage-" + std::to_string(getpid())) {
    std::filesystem::remove_all(Folder);
  }
  ~StorageTest() override { std::filesystem::remove_all(Folder); }

  void Damage(const std::string& name) const {
    std::string file = PlainFile::Read(Folder + "/" + name).value();
    file.back() ^= 1;
    PlainFile::Write(Folder + "/" + name, file);
  }

  std::vector<std::string> Files() const {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(Folder)) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
  }

  const std::string Folder;
  const std::string Key = "PlayerData@3";
  LogCapture Lines;
};

// A state that shows when a part of it is missing or comes from another one.
std::string StateOf(int number) {
  return std::to_string(number) + std::string(5000 + number % 7 * 100, static_cast<char>('a' + number % 26));
}

using SaveFileStoreTest = StorageTest;

TEST_F(SaveFileStoreTest, KeepsOneTextUnderEachKey) {
  SaveFileStore store(Folder);
  EXPECT_FALSE(store.Exists(Key));
  EXPECT_EQ(store.Load(Key).State, LoadState::Absent);
  store.Save(Key, "one");
  store.Save(Key, "two and more");
  store.Save("UserInfoData", "");

  SaveFileStore later(Folder);
  EXPECT_EQ(later.Load(Key).Text, "two and more");
  EXPECT_EQ(later.Size(Key), 12u);
  EXPECT_EQ(later.Load("UserInfoData").State, LoadState::Found);
  later.Delete(Key);
  later.Delete(Key);
  EXPECT_FALSE(later.Exists(Key));
  for (const char* key : {"", "../x", "a/b", "a.before", "é"}) EXPECT_THROW(store.Save(key, ""), std::invalid_argument);
}

TEST_F(SaveFileStoreTest, FallsBackToTheOneBeforeAndKeepsWhatIsBroken) {
  SaveFileStore store(Folder);
  store.Save(Key, "one");
  store.Save(Key, "two");
  Damage(Key);
  EXPECT_EQ(store.Load(Key).Text, "one");
  store.Save(Key, "three");
  EXPECT_EQ(Files(), (std::vector<std::string>{Key, Key + ".before", Key + ".broken"}));
  Damage(Key);
  Damage(Key + ".before");
  EXPECT_EQ(store.Load(Key).State, LoadState::Unreadable);  // and stays there, to be tried again
  store.SetAside(Key);
  EXPECT_EQ(store.Load(Key).State, LoadState::Absent);
  EXPECT_EQ(Files(), (std::vector<std::string>{Key + ".before.broken", Key + ".broken", Key + ".broken2"}));

  store.Save(Key, "four");
  store.Save(Key, "no sense");
  EXPECT_EQ(store.Load(Key, [](const std::string& text) { return text != "no sense"; }).Text, "four");
  EXPECT_TRUE(std::filesystem::exists(Folder + "/" + Key + ".broken3"));

  // What a save leaves that is killed between its two renames.
  PlainFile::Write(Folder + "/" + Key + ".new", "half");
  SaveFileStore later(Folder);
  EXPECT_TRUE(later.Exists(Key));
  EXPECT_EQ(later.Load(Key).Text, "four");
  later.Save(Key, "six");
  EXPECT_TRUE(later.Rename(Key, Key + "-of-me"));
  EXPECT_FALSE(later.Exists(Key));
  Damage(Key + "-of-me");
  EXPECT_EQ(later.Load(Key + "-of-me").Text, "four");
}

TEST_F(SaveFileStoreTest, SavesAgainWhenItsFolderWasDeleted) {
  SaveFileStore store(Folder);
  store.Save(Key, "one");
  std::filesystem::remove_all(Folder);
  store.Save(Key, "two");
  EXPECT_EQ(store.Load(Key).Text, "two");
}

TEST_F(StorageTest, AFolderIsLockedForOneAtATime) {
  std::filesystem::create_directories(Folder);
  {
    const FolderLock first(Folder);
    EXPECT_FALSE(first.IsTaken());
    EXPECT_TRUE(FolderLock(Folder).IsTaken());
  }
  EXPECT_FALSE(FolderLock(Folder).IsTaken());
}

TEST_F(SaveFileStoreTest, FindsTheLastStateAfterTheWriterWasKilled) {
  Random random(1);
  int last = 0;
  for (int round = 0; round < 100; ++round) {
    int reports[2];
    ASSERT_EQ(pipe(reports), 0);
    const pid_t writer = fork();
    if (writer == 0) {
      SaveFileStore store(Folder);
      for (int number = last; write(reports[1], &number, sizeof(number)) > 0;) store.Save(Key, StateOf(++number));
      _exit(1);
    }
    close(reports[1]);

    // Any moment of the second save, however busy the machine is: the first one tells how long it takes.
    ASSERT_GT(read(reports[0], &last, sizeof(last)), 0);
    const auto begin = std::chrono::steady_clock::now();
    ASSERT_GT(read(reports[0], &last, sizeof(last)), 0);
    std::this_thread::sleep_for((std::chrono::steady_clock::now() - begin) * random.Value());
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    while (read(reports[0], &last, sizeof(last)) > 0) continue;
    close(reports[0]);

    // The one that was being written may be there already.
    SaveFileStore store(Folder);
    const std::string text = store.Load(Key).Text;
    if (text == StateOf(last + 1)) ++last;
    ASSERT_EQ(text, StateOf(last)) << "round " << round;
    for (const std::string& name : Files()) ASSERT_FALSE(name.ends_with(".new")) << name;
  }
}

TEST_F(SaveFileStoreTest, KeepsTheOldStateWhenTheDiskIsFull) {
  SaveFileStore store(Folder);
  store.Save(Key, "old");
  {
    const FullDisk full;
    EXPECT_THROW(store.Save(Key, StateOf(1)), std::runtime_error);
    store.SaveLater(Key, StateOf(2));
    store.WaitForSaves();
  }
  const std::vector<std::string> failures = store.TakeFailures();
  ASSERT_EQ(failures.size(), 1u);
  EXPECT_NE(failures[0].find("Can't write " + Folder + "/" + Key), std::string::npos) << failures[0];
  EXPECT_TRUE(store.TakeFailures().empty());
  EXPECT_FALSE(store.IsSaved(Key));
  EXPECT_EQ(store.Load(Key).Text, "old");
  EXPECT_EQ(Files(), std::vector<std::string>{Key});
  store.SaveLater(Key, "new");
  store.WaitForSaves();
  EXPECT_TRUE(store.IsSaved(Key));
}

TEST_F(SaveFileStoreTest, SavesLaterInOrder) {
  {
    SaveFileStore store(Folder);
    for (int number = 0; number < 50; ++number) {
      store.SaveLater("UserInfoData", std::to_string(number));
      store.SaveLater(Key, StateOf(number));
      ASSERT_EQ(store.Load(Key).Text, StateOf(number));
      if (number % 10 != 5) continue;
      store.Save(Key, "at once");
      ASSERT_EQ(store.Load(Key).Text, "at once");
    }
    store.SaveLater("Gone", "x");
    store.Delete("Gone");
  }
  SaveFileStore store(Folder);
  EXPECT_EQ(store.Load(Key).Text, StateOf(49));
  EXPECT_EQ(store.Load("UserInfoData").Text, "49");
  EXPECT_FALSE(store.Exists("Gone"));
}

using PreferencesTest = StorageTest;

TEST_F(PreferencesTest, KeepTypedValues) {
  const std::string path = Folder + "/preferences.txt", odd = "tab\t line\n back\\slash";
  Preferences first(path);
  EXPECT_EQ(first.GetInt("PushDNDStart", 23), 23);
  EXPECT_FALSE(std::filesystem::exists(path));
  first.SetInt("LastConnectServerNo", -3);
  first.SetFloat("BGMVolumeFloat", 0.1f);
  first.SetString(odd, odd);
  first.SetString("Gone", "");
  first.Delete("Gone");
  first.Finish();

  Preferences second(path);
  EXPECT_EQ(second.GetInt("LastConnectServerNo"), -3);
  EXPECT_EQ(second.GetFloat("BGMVolumeFloat"), 0.1f);
  EXPECT_EQ(second.GetString(odd), odd);
  EXPECT_EQ(second.GetString("LastConnectServerNo", "absent"), "absent");
  EXPECT_FALSE(second.Has("Gone"));
  second.DeleteAll();
  second.Finish();
  EXPECT_FALSE(Preferences(path).Has("LastConnectServerNo"));
}

TEST_F(PreferencesTest, KeepWhatCanBeReadOfABrokenFile) {
  const std::string path = Folder + "/preferences.txt";
  PlainFile::Write(path, "int\tTermsAgreeIntBool\t1\nint\tPushDND\t1x\ngarbage\nstring\tLanguage\tKorean");
  Preferences preferences(path);
  EXPECT_EQ(Lines.Lines.size(), 2u);
  EXPECT_TRUE(Lines.Contains("line 2"));
  EXPECT_EQ(preferences.GetInt("TermsAgreeIntBool"), 1);
  EXPECT_EQ(preferences.GetString("Language"), "Korean");

  {
    const FullDisk full;
    preferences.SetString("DisplayName", std::string(200, 'x'));
    preferences.Finish();
  }
  EXPECT_TRUE(Lines.Contains("aren't kept"));
  EXPECT_EQ(Preferences(path).GetInt("TermsAgreeIntBool"), 1);
  preferences.SetInt("PushDND", 1);
  preferences.Finish();
  EXPECT_NE(PlainFile::Read(path)->find("garbage"), std::string::npos);
  EXPECT_EQ(Preferences(path).GetString("DisplayName").size(), 200u);
}

}  // namespace
}  // namespace Tovalen
