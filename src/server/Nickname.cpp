#include "server/Nickname.h"

#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/StringFilterSTO.h"
#include "item/ItemInventory.h"

namespace Tovalen {

bool NicknameSystem::IsEnoughChangeTicket() {
  const SettingSTO& setting = SettingSTO::GetInstance();
  return ItemInventoryCheckSystem::IsEnoughItem(setting.NickanmeChangeNeedItemKey, setting.NickanmeChangeNeedAmount);
}

bool NicknameSystem::IsSameNickname(std::string_view nickname) {
  const std::string& current = GetData::UserInfo().DisplayNickname;
  return !current.empty() && current == nickname;
}

bool StringFilterSystem::IsStringFilterPassTrue(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return std::ranges::none_of(StringFilterSTO::GetInstance().FilterList,
                              [&](const FilterRowData& row) { return lower.find(row.Filter) != std::string::npos; });
}

}  // namespace Tovalen
