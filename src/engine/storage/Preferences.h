// Small settings that belong to the device, not to a player.
#pragma once

#include "engine/storage/LaterWrites.h"

namespace Tovalen {

// Typed values under text keys, in one readable file. Setters don't wait for the disk; reads never write.
// A value of another type counts as absent. Lines of the file that can't be read are logged and stay in it.
class Preferences {
 public:
  explicit Preferences(std::string path);
  ~Preferences() { Finish(); }

  bool Has(const std::string& key) const { return values.contains(key); }
  int GetInt(const std::string& key, int absent = 0) const;
  float GetFloat(const std::string& key, float absent = 0) const;
  std::string GetString(const std::string& key, const std::string& absent = "") const;

  void SetInt(const std::string& key, int value);
  void SetFloat(const std::string& key, float value);
  void SetString(const std::string& key, const std::string& value);
  void Delete(const std::string& key);
  void DeleteAll();

  void Finish();  // when it returns, all that was set is on the disk
  bool HasRoom() const;  // for other files beside this one; false: the device is full or locked

 private:
  void Write();
  void TellFailure();

  std::string path;
  std::map<std::string, std::variant<int, float, std::string>> values;
  std::vector<std::string> unreadLines;
  LaterWrites writes;
};

}  // namespace Tovalen
