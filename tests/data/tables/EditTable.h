// For tests that need other rows than those of the game.
#pragma once

namespace Tovalen {

// EditTable<StageSTO> stages; stages->StageSettingInfoData.Stage_Max_Level = 100;   // until the test ends
template <class T>
class EditTable {
 public:
  EditTable() : table(const_cast<T&>(T::GetInstance())), before(table) {}
  ~EditTable() { table = std::move(before); }
  EditTable(const EditTable&) = delete;
  EditTable& operator=(const EditTable&) = delete;

  T* operator->() { return &table; }

 private:
  T& table;
  T before;
};

}  // namespace Tovalen
