#include "engine/storage/SaveFileStore.h"

#include <zlib.h>

#include <cctype>
#include <cstdio>
#include <filesystem>

#include "engine/Log.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

namespace {
constexpr size_t headerSize = 24;

// The first line of a file: what follows it, so that half of a text is never taken for a whole one.
std::string HeaderOf(std::string_view text) {
  std::array<char, headerSize + 1> header;
  const uint32_t checksum = crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
  std::snprintf(header.data(), header.size(), "SAVE %08x %09zu\n", checksum, text.size());
  return std::string(header.data(), headerSize);
}

// The text of a file, when the file is there and whole.
std::optional<std::string> ReadWhole(const std::string& path) {
  std::optional<std::string> file;
  try {
    file = PlainFile::Read(path);
  } catch (const std::exception&) {
    return std::nullopt;
  }
  if (!file || file->size() < headerSize) return std::nullopt;
  const std::string header = file->substr(0, headerSize);
  file->erase(0, headerSize);
  if (header != HeaderOf(*file)) return std::nullopt;
  return file;
}

// What can't be looked at may be there.
bool IsThere(const std::string& path) {
  std::error_code error;
  return std::filesystem::status(path, error).type() != std::filesystem::file_type::not_found;
}

// At every moment either the file or the one before it is whole.
void WriteFile(const std::string& path, std::string_view text) {
  const std::string folder = std::filesystem::path(path).parent_path();
  PlainFile::MakeFolder(folder);  // somebody may have deleted it
  PlainFile::WriteSynced(path + ".new", HeaderOf(text).append(text));
  if (ReadWhole(path)) {
    PlainFile::Move(path, path + ".before");
  } else if (IsThere(path)) {
    PlainFile::SetAside(path);
  }
  PlainFile::Move(path + ".new", path);
  PlainFile::SyncFolder(folder);
}
}  // namespace

SaveFileStore::SaveFileStore(std::string folder) : folder(std::move(folder)), writes(&WriteFile) {
  try {
    PlainFile::MakeFolder(this->folder);
    for (const auto& entry : std::filesystem::directory_iterator(this->folder)) {
      if (entry.path().extension() == ".new") PlainFile::Delete(entry.path().string());
    }
  } catch (const std::exception& error) {
    Log::Error(error.what());  // the first save tells it again
  }
}

SaveFileStore::~SaveFileStore() = default;

std::string SaveFileStore::PathOf(const std::string& key) const {
  const bool isSafe = !key.empty() && std::ranges::all_of(key, [](unsigned char letter) {
    return std::isalnum(letter) || letter == '@' || letter == '_' || letter == '-';
  });
  if (!isSafe) throw std::invalid_argument("Not a key for a save file: \"" + key + "\"");
  return folder + "/" + key;
}

bool SaveFileStore::Exists(const std::string& key) {
  const std::string path = PathOf(key);
  return writes.Find(path) || IsThere(path) || IsThere(path + ".before");
}

std::vector<std::string> SaveFileStore::Keys() {
  writes.WaitForAll();
  std::set<std::string> keys;
  for (const std::string& path : PlainFile::FilesIn(folder)) {
    const std::filesystem::path file = path;
    if (file.extension().empty() || file.extension() == ".before") keys.insert(file.stem().string());
  }
  return {keys.begin(), keys.end()};
}

size_t SaveFileStore::Size(const std::string& key) {
  return Load(key).Text.size();
}

LoadResult SaveFileStore::Load(const std::string& key, const std::function<bool(const std::string&)>& isUsable) {
  const std::string path = PathOf(key);
  if (std::optional<std::string> text = writes.Find(path)) return {LoadState::Found, std::move(*text)};
  bool isNewestLost = false;
  for (const std::string& file : {path, path + ".before"}) {
    if (!IsThere(file)) continue;
    std::optional<std::string> text = ReadWhole(file);
    if (!text || (isUsable && !isUsable(*text))) {
      isNewestLost = true;
      continue;
    }
    if (isNewestLost) PlainFile::SetAside(path);  // else the next save would put it in the place of the one before
    return {LoadState::Found, std::move(*text)};
  }
  if (!isNewestLost) return {};
  Log::Error(path + " can't be read, and there is no other that can");
  return {LoadState::Unreadable, {}};
}

void SaveFileStore::Save(const std::string& key, std::string_view text) {
  const std::string path = PathOf(key);
  writes.Release(path);
  WriteFile(path, text);
}

void SaveFileStore::SaveLater(const std::string& key, std::string text) {
  writes.Add(PathOf(key), std::move(text));
}

void SaveFileStore::WaitForSaves() {
  writes.WaitForAll();
}

std::vector<std::string> SaveFileStore::TakeFailures() {
  return writes.TakeFailures();
}

bool SaveFileStore::IsSaved(const std::string& key) {
  return writes.IsSaved(PathOf(key));
}

int64_t SaveFileStore::CountOf(const std::string& key) {
  return writes.CountOf(PathOf(key));
}

bool SaveFileStore::IsOnItsWay(const std::string& key, int64_t number) {
  return writes.IsOnItsWay(PathOf(key), number);
}

bool SaveFileStore::IsSaved(const std::string& key, int64_t number) {
  return writes.IsSaved(PathOf(key), number);
}

void SaveFileStore::Delete(const std::string& key) {
  const std::string path = PathOf(key);
  writes.Release(path);
  PlainFile::Delete(path + ".before");  // first, so that it never comes back in place of the newer one
  PlainFile::Delete(path);
  PlainFile::SyncFolder(folder);
}

void SaveFileStore::SetAside(const std::string& key) {
  const std::string path = PathOf(key);
  writes.Release(path);
  for (const std::string& file : {path, path + ".before"}) {
    if (IsThere(file)) PlainFile::SetAside(file);
  }
}

void SaveFileStore::KeepCopy(const std::string& key) {
  const std::string path = PathOf(key);
  PlainFile::KeepCopy(IsThere(path) ? path : path + ".before");
}

bool SaveFileStore::Rename(const std::string& key, const std::string& newKey) {
  const std::string from = PathOf(key), to = PathOf(newKey);
  writes.WaitForAll();
  SetAside(newKey);
  try {
    for (const char* const generation : {"", ".before"}) {
      if (IsThere(from + generation)) PlainFile::Move(from + generation, to + generation);
    }
    PlainFile::SyncFolder(folder);
    return true;
  } catch (const std::exception& error) {
    Log::Error(error.what());
    return false;
  }
}

}  // namespace Tovalen
