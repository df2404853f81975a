#include "engine/storage/PlainFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <system_error>

#include "engine/Log.h"

namespace Tovalen {

namespace {
[[noreturn]] void Fail(const std::string& what, int reason = errno) {
  throw std::system_error(reason, std::generic_category(), what);
}

struct Descriptor {
  explicit Descriptor(int number) : Number(number) {}
  ~Descriptor() { close(Number); }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;

  const int Number;
};

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    const ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return false;
    text.remove_prefix(written);
  }
  return true;
}

// The first name that is free, or that of a file which may be replaced. On a disk that breaks everything it is the last.
std::string NameAside(const std::string& path, const std::function<bool(const std::string& file)>& isReplaced) {
  constexpr int greatestNumber = 9;
  std::string aside = path + ".broken";
  std::error_code error;
  for (int number = 2; number <= greatestNumber; ++number) {
    if (!std::filesystem::exists(aside, error) || isReplaced(aside)) break;
    aside = path + ".broken" + std::to_string(number);
  }
  return aside;
}
}  // namespace

std::optional<std::string> PlainFile::Read(const std::string& path) {
  const int number = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (number < 0 && errno == ENOENT) return std::nullopt;
  if (number < 0) Fail("Can't read " + path);
  const Descriptor file(number);

  struct stat status {};
  if (fstat(number, &status) != 0) Fail("Can't read " + path);
  std::string text(status.st_size + 1, '\0');  // the byte more finds the end without growing
  size_t length = 0;
  while (true) {
    if (length == text.size()) text.resize(text.size() * 2);
    const ssize_t count = read(number, text.data() + length, text.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) Fail("Can't read " + path);
    if (count == 0) break;
    length += count;
  }
  text.resize(length);
  return text;
}

void PlainFile::Write(const std::string& path, std::string_view text) {
  const std::string folder = std::filesystem::path(path).parent_path().string();
  if (!folder.empty()) MakeFolder(folder);
  WriteSynced(path + ".new", text);
  Move(path + ".new", path);
  SyncFolder(folder);
}

void PlainFile::WriteSynced(const std::string& path, std::string_view text) {
  const int number = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (number < 0) Fail("Can't write " + path);
  const Descriptor file(number);
  if (WriteAll(number, text) && (!IsSynced || fsync(number) == 0)) return;
  const int reason = errno;
  unlink(path.c_str());
  Fail("Can't write " + path, reason);
}

void PlainFile::Move(const std::string& from, const std::string& to) {
  if (rename(from.c_str(), to.c_str()) != 0) Fail("Can't rename " + from + " to " + to);
}

void PlainFile::SyncFolder(const std::string& folder) {
  if (!IsSynced) return;
  const int number = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (number < 0) Fail("Can't open the folder " + folder);
  const Descriptor file(number);
  const bool isSynced = fsync(number) == 0 || errno == EINVAL;  // some file systems can't and needn't
  if (!isSynced) Fail("Can't write the folder " + folder);
}

void PlainFile::SetAside(const std::string& path) {
  const std::string aside = NameAside(path, [](const std::string&) { return false; });
  const bool isMoved = rename(path.c_str(), aside.c_str()) == 0;
  Log::Error(path + " can't be used. " + (isMoved ? "It is kept as " + aside : "It can't be renamed, either"));
}

std::vector<std::string> PlainFile::FilesIn(const std::string& folder) {
  std::vector<std::string> files;
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
    if (entry.is_regular_file(error)) files.push_back(entry.path().string());
  }
  std::ranges::sort(files);
  return files;
}

void PlainFile::KeepCopy(const std::string& path) {
  try {
    const std::string text = Read(path).value();
    const std::string aside = NameAside(path, [&](const std::string& kept) { return Read(kept) == text; });
    Write(aside, text);
    Log::Error("A part of " + path + " can't be used. A copy is kept as " + aside);
  } catch (const std::exception& error) {
    Log::Error("A part of " + path + " can't be used, and no copy can be kept: " + error.what());
  }
}

void PlainFile::Delete(const std::string& path) {
  if (unlink(path.c_str()) != 0 && errno != ENOENT) Fail("Can't delete " + path);
}

void PlainFile::MakeFolder(const std::string& folder) {
  std::filesystem::create_directories(folder);
}

}  // namespace Tovalen
